/*
 * Gives the main script its handlers for places to return to, vehicles and the airship.
 * AddTelepoCache stacks a map and an entry point, and CastTelepo takes one back as a map change
 * that ends the script. The other handlers are wrapped by Do, finish in one clock and go on.
 * Floor, Direction and Start turn script numbers into what the field map takes.
 */
using Engine;
using Serial;
using Vorn.Map;
using static Vorn.Interpreter.Result;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Interpreter.Instructions;

/// <summary>Ways out of caves, vehicles, and the airship when it flies by itself.</summary>
static class Travel
{
    /// <summary>
    /// Vehicle 1 in RideVehicleNPC means getting off; NoMap is passed for a vehicle that is taken
    /// away.
    /// </summary>
    const int OnFoot = 1,
        NoMap = -1;
    /// <summary>
    /// Indexed by the scripts' direction, so the order must stay up, right, down, left, as in
    /// Puppet.
    /// </summary>
    static readonly int[] directionList =
    [
        MapConstants.DirectionBitUp,
        MapConstants.DirectionBitRight,
        MapConstants.DirectionBitDown,
        MapConstants.DirectionBitLeft,
    ];

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["CastTelepo"] = CastTelepo,
        ["AddTelepoCache"] = AddTelepoCache,
        ["RemoveTelepoCache"] = Do(_ => Field.Map.GetTelepoCasheAccessor().RemoveAll()),
        ["InvalidateTelepo"] = Do(c => Field.Map.AddMovingContentsInInvalidList(c.Int(0) == 0 ? 0 : 2)),

        ["SetVehicle"] = Do(c =>
            Field.Map.TransportationEnabled(c.Int(0), true, c.Int(1), new(c.Int(2), c.Int(3)), Floor(c.Int(4)), Direction(c.Int(5)), true)
        ),
        ["LoseVehicle"] = Do(c => Field.Map.TransportationEnabled(c.Int(0), false, NoMap, null, null, null, false)),
        ["SwitchVehicleActive"] = Do(c => Field.Map.SwitchActiveToAllExistingTransportation(c.Int(0) == 0)),
        ["OnTheVehicle"] = Do(c => Field.Map.SetPositionToTransportation(c.Int(0), true)),
        ["RideVehicleNPC"] = Do(c =>
        {
            if (c.Int(0) == OnFoot)
                Field.Entities.RideOutTransportation(c.Int(1));
            else
                Field.Entities.RideOnTransportation(c.Int(1), c.Int(0));
        }),

        ["StartAirShipAutoManipulate"] = Do(_ => Field.Map.StartAirShipAutoManipulate()),
        ["AddAirShipRotateChangeTask"] = Do(c => Field.Map.AddAirShipAutoChangeRotateTask((float)c.Real(0), Start(c), (float)c.Real(1))),
        ["AddAirShipFlightAltitudeChangeTask"] = Do(c =>
            Field.Map.AddAirShipAutoChangeFlightAltitudeTask((float)c.Real(0), Start(c), (float)c.Real(1))
        ),
        ["AddAirShipMoveTask"] = Do(c =>
            Field.Map.AddAirShipAutoMoveTask((float)c.Real(0), new((float)c.Real(1), (float)c.Real(2)), (Speed)c.Int(0))
        ),
    };

    /// <summary>
    /// Exceptions of the deed pass through, so Next is returned only when it has run to its end.
    /// </summary>
    static Func<MainCore, Result> Do(Action<MainCore> deed) =>
        c =>
        {
            deed(c);
            return Next;
        };

    /// <summary>
    /// 0 takes the player's layer, or null without a player; 1 is the bottom layer and 3 lies two
    /// above it.
    /// </summary>
    static Layer? Floor(int floor) =>
        floor != 0 ? (Layer)((int)Layer.BottomLayer + floor - 1) : Field.Entities.GetPlayerEntity()?.Node.Layer;

    /// <summary>
    /// The test gives the interpreter's error rather than an index fault.
    /// </summary>
    static int Direction(int dir) => dir is >= 0 and < 4 ? directionList[dir] : throw new ErrorFactorBase($"There is no direction {dir}");

    /// <summary>Without one it begins as things are now.</summary>
    static float? Start(MainCore c) => c.Int(0) == 1 ? (float)c.Real(2) : null;

    /// <summary>A step back, or out of everything.</summary>
    static Result CastTelepo(MainCore c)
    {
        var places = Field.Map.GetTelepoCasheAccessor();
        // 0 takes the item at index 0 and empties the cache; any other number pops a single place.
        bool isOutside = c.Int(0) == 0;
        var place = (isOutside ? places.GetCacheItem(0) : places.Pop()) ?? throw new ErrorFactorBase("There is no place to go back to");
        // Emptied only once the item has been read and found, since it could not be fetched
        // afterwards.
        if (isOutside)
            places.RemoveAll();
        var request = new LoadData();
        request.NextMapData(place.MapId, place.PointInObjectId, ViewType.Normal);
        Field.Events.EventGotoMap(request, false, false);
        Integrator.Instance!.SetEndCondition(EndCondition.kChangeMap);
        return End;
    }

    static Result AddTelepoCache(MainCore c)
    {
        // Map and point are the third and fourth numbers, yet StackCache takes them before the
        // first two.
        int map = c.Int(2),
            point = c.Int(3);
        // Map and point are both checked before the cache is touched.
        if (map == 0)
            throw new ErrorFactorBase("Invalid AddTelepoCache because TransitionMapId is 「 0 」");
        if (point == 0)
            throw new ErrorFactorBase("Invalid AddTelepoCache because TransitionPointInId is 「 0 」");
        ProviderManager.Instance.TelepoCacheLogic.StackCache(Field.Map.GetTelepoCasheAccessor(), map, point, c.Int(0), c.Int(1));
        return Next;
    }
}
