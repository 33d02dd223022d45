/*
 * Maps the instruction names that scenes use to functions that board, leave, exchange and move the
 * party's vehicles. GetOn and Transform each make such a function for fixed vehicle numbers. A
 * function answers Next when the scene may go on, Blank while an animation or a flight still runs,
 * and End to close the scene. Nothing is remembered here between two calls: IsFirstClock marks the
 * start, and the figures themselves tell whether the wait is over. Transform and DiveAirShip both
 * leave the actual exchange to TransferTranportationCommon.
 */
using System.Numerics;
using Engine;
using Vorn.Data.User;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>Scenes put the party onto vehicles and take it off again, and turn one vessel into another.</summary>
static class VehicleCalls
{
    /// <summary>
    /// Vehicle numbers first, then map numbers. Being on foot counts as vehicle 1, so getting off
    /// takes the same ChangeTransportation call as boarding; noMap is the map given to a vehicle
    /// that is taken out of the field.
    /// </summary>
    const int onFoot = 1,
        kelpar = 9,
        seabedMap = 29,
        noMap = -1;

    /// <summary>The ship that is seen while one vessel turns into another.</summary>
    const int transformingEntity = -119;

    /// <summary>The figures of vehicles that others turn into.</summary>
    static readonly Dictionary<int, int> transportationAssetTable = new()
    {
        [6] = -103,
        [7] = -108,
        [11] = -107,
        [14] = -106,
        [15] = -114,
        [17] = -116,
        [18] = -117,
        [19] = -118,
    };

    /// <summary>
    /// GetOn and Transform run once per entry, while the table is built. What they return runs in
    /// the scenes and holds only its vehicle numbers and flag, so one function can serve any number
    /// of scenes.
    /// </summary>
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["乗り物に乗る：船"] = GetOn(2),
        ["GetOnCompanionKelpar"] = GetOn(3),
        ["乗り物に乗る：飛竜"] = GetOn(4),
        ["GetOnBlackKelpar"] = GetOn(5),
        ["乗り物に乗る：飛空艇"] = GetOn(6),
        ["乗り物に乗る：飛空艇（第3世界）"] = GetOn(7),
        ["乗り物に乗る：潜水艇"] = GetOn(8),
        ["GetOnKelpar"] = GetOn(kelpar),
        ["乗り物に乗る：火力船"] = GetOn(10),
        ["GetOnAirShipRise"] = GetOn(11),
        ["乗り物に乗る：飛空艇（空中要塞専用）"] = GetOn(12),
        ["乗り物に乗る：潜水艇（第3世界）"] = GetOn(13),
        ["乗り物に乗る：船（飛空艇）"] = GetOn(14),
        ["GetOnShipRise"] = GetOn(15),
        ["乗り物に乗る：船（潜水艇）"] = GetOn(16),
        ["乗り物に乗る：船（第3世界）"] = GetOn(17),
        ["乗り物に乗る：船（飛空艇、潜水艇）"] = GetOn(18),
        ["乗り物に乗る：飛空艇（船、潜水艇）"] = GetOn(19),
        ["乗り物に乗る：飛空艇（0076）"] = GetOn(20),
        ["乗り物に乗る：飛空艇【アニメ・BGMなし】"] = GetOn(6, isBackground: true),
        ["乗り物に乗る：飛空艇（第3世界）【アニメ・BGMなし】"] = GetOn(7, isBackground: true),
        ["GetOnAirShipRiseBackground"] = GetOn(11, isBackground: true),
        ["乗り物に乗る：飛空艇（船、潜水艇）【アニメ・BGMなし】"] = GetOn(19, isBackground: true),
        ["乗り物に乗る：飛空艇（0076）【アニメ・BGMなし】"] = GetOn(20, isBackground: true),
        ["乗り物から降りる"] = GetOn(onFoot),
        ["乗り物から降りる【アニメ・BGMなし】"] = GetOn(onFoot, isBackground: true),

        ["乗り換え：船から飛空艇（第一世界）"] = Transform(14, 6, isToShip: false),
        ["TransfarShipOfAerialFortress"] = Transform(15, 11, isToShip: false),
        ["乗り換え：船から飛空艇（第三世界）"] = Transform(17, 7, isToShip: false),
        ["乗り換え：船から飛空艇（潜航可）"] = Transform(18, 19, isToShip: false),
        ["乗り換え：飛空艇から船（第一世界）"] = Transform(6, 14, isToShip: true),
        ["TransfarAirShipOfAerialFortress"] = Transform(11, 15, isToShip: true),
        ["乗り換え：飛空艇から船（第三世界）"] = Transform(7, 17, isToShip: true),
        ["乗り換え：飛空艇から船（潜航可）"] = Transform(19, 18, isToShip: true),

        ["FlyToStation"] = FlyToStation,
        ["SendPlaneHome"] = static _ =>
        {
            // The setup has to come before the flight. The scene does not wait for the plane: Next
            // is returned in the same call.
            Field.Map.PlaneBackHomeStartSetup();
            Field.Map.PlaneBackHome();
            return Next;
        },

        ["飛空艇潜水"] = DiveAirShip,
        ["RepositionKelpar"] = RepositionKelpar,
    };

    static Func<MainCore, Result> GetOn(int vehicle, bool isBackground = false) =>
        _ =>
        {
            Field.Map.ChangeTransportation(vehicle, true, isBackground, ViewType.Normal);
            return Next;
        };

    /// <summary>
    /// Null when the party has no vehicle of this number, so callers test the result before they
    /// read its place.
    /// </summary>
    static OwnedTransportationData? Owned(int vehicle) => UserDataManager.Instance.OwnedTransportationList.Find(o => o.Id == vehicle);

    /// <summary>One vehicle of the party takes the place of another, and the party goes on in it.</summary>
    static void TransferTranportationCommon(int before, int after, bool isBackGround)
    {
        if (Owned(before) is not { } old || Field.Entities.GetTransportation(after) is null)
            return; // what it can't turn into takes nobody's ship away
        // The new vehicle is put on the old one's map and cell, facing the same way, before the
        // party boards it. These values must be read before the last call below, which gives the
        // old vehicle noMap and no place.
        Field.Map.TransportationEnabled(
            after,
            true,
            old.MapId,
            new(old.Position.X, old.Position.Y),
            Layer.GroundLayer,
            old.Direction,
            true
        );
        Field.Map.ChangeTransportation(after, true, isBackGround, ViewType.Normal);
        Field.Map.TransportationEnabled(before, false, noMap, null, null, null, false);
    }

    static Func<MainCore, Result> Transform(int before, int after, bool isToShip) =>
        core =>
        {
            // Without the figure for it the change is not seen.
            var vessel = Field.Entities.GetFieldEntity(transformingEntity);
            // Only the first clock starts the animation; starting it again on later clocks would
            // keep it from ending. The vessel takes the player's exact place before it is shown,
            // and the player is hidden, so that only one of the two is seen.
            if (core.IsFirstClock && vessel != null && Field.Entities.GetPlayerEntity() is { } player)
            {
                vessel.Node.WorldPlace = player.Node.WorldPlace;
                vessel.Show(0);
                player.LookAt(-Vector2.UnitX, true);
                player.Hide(0);
                vessel.PlayAnimation(isToShip ? "ToShip" : "ToAirShip", AnimationPlayMode.One, 1);
                return Blank;
            }
            // Later clocks wait here. Without a vessel the test fails, and the exchange follows at
            // once in the first call.
            if (vessel is { IsPlayingAnim: true })
                return Blank;
            // Turning 14 into 6 shows figure -103, for example. A number without an entry, or a
            // figure that is not on the field, is passed over.
            if (transportationAssetTable.TryGetValue(after, out int figure))
                Field.Entities.GetFieldEntity(figure)?.Show(0);
            vessel?.Hide(0);
            // The direction also decides the background flag: 6 to 14 boards in the background, 14
            // to 6 does not.
            TransferTranportationCommon(before, after, isToShip);
            return Next;
        };

    /// <summary>The scene ends, and the dive begins where the ship is.</summary>
    static Result DiveAirShip(MainCore core)
    {
        const int sailing = 18,
            diving = 13;
        // Both checks come before anything is changed, so a dive that can't happen leaves the
        // vehicles as they were.
        if (Field.Entities.GetPlayerEntity() is not FieldSpriteEntity ship)
            throw new ErrorFactorBase("There is nobody who could dive");
        if (Vorn.Data.Master.MasterManager.GetData<Vorn.Data.Master.Map>(seabedMap) is null)
            throw new ErrorFactorBase($"There is no map {seabedMap} to dive to");
        // The cell is taken before the exchange, while the ship is still what the player steers.
        // The conversion gives the cell, but the height is kept from the world place.
        var cell = Field.Map.ConvertWorldPositionToCellPosition(ship.Node.WorldPlace) with { Z = ship.Node.WorldPlace.Z };
        TransferTranportationCommon(sailing, diving, true);
        Field.Events.EventTransportationDiving(seabedMap, cell, diving, ship);
        // The scene is closed with the transport condition, because the dive event carries on from
        // here.
        Integrator.Instance!.SetEndCondition(EndCondition.kTransport);
        return End;
    }

    /// <summary>The plane in which the party sits flies by itself to the station that was picked: the view flies, and the plane goes along.</summary>
    static Result FlyToStation(MainCore core)
    {
        if (Field.Entities.GetFieldEntity(0) is not { } view || Field.Entities.GetPlayerEntity() is not { } plane)
            throw new ErrorFactorBase("There is nobody who could fly");
        // The pick is read again on each clock, so it has to stay the same until the flight is
        // over.
        int picked = DataStorage.Instance.Get(DataStorage.Category.kItemSelection, 0);
        var station = Serial.ProviderManager.Instance.RideStationProvider.GetRideStationContents().FirstOrDefault(s => s.Id == picked);
        // The taxi is started once; the clocks after that only watch whether the view still moves.
        if (core.IsFirstClock)
            Field.Map.PlaneTaxi(view, station);
        if (view.IsMoving)
            return Blank;
        // When the view has stopped, the plane is set exactly on the station's cell. Its own
        // height is kept, since the cell is given with 0 for it.
        plane.Node.WorldPlace = Field.Map.ConvertCellPositionToWorldPosition(new(station!.CellX, station.CellY, 0)) with
        {
            Z = plane.Node.WorldPlace.Z,
        };
        return Next;
    }

    /// <summary>The bird that waits before a certain door goes aside.</summary>
    static Result RepositionKelpar(MainCore core)
    {
        // The bird is moved only from the three by three cells around (206, 200). Its new cell
        // (206, 198) lies one row outside them, so a second call leaves it there. Map and
        // direction stay as they were.
        if (Owned(kelpar) is { Position: { X: >= 205 and <= 207, Y: >= 199 and <= 201 } } bird)
            Field.Map.TransportationEnabled(kelpar, true, bird.MapId, new(206, 198), Layer.GroundLayer, bird.Direction, true);
        return Next;
    }
}
