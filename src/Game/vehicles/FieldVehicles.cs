/*
 * Changes what the party travels by and keeps three things in step: the player's saved records in
 * Owned, the fleet held by the TransportationController, and the field with its figures, keys and
 * collision. Create links the fleet to its looks and bodies once; on each map Enter places the
 * vehicles and picks the one to arrive by, and MakeRoom later moves waiting fliers apart. Both
 * boarding and getting off run through Change, which hands fliers to field.Flight and seats the
 * party on the rest itself. Corrections are written to Owned first and then passed on with
 * SetData, while OverrideData is called after a change of vehicle.
 */
using System.Numerics;
using Engine;
using Misc;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.UI;
using static Vorn.Map.MapConstants;
using Key = System.Input.Key;

namespace Vorn.Map;

/// <summary>What the party travels by on the field, and the vehicles that wait on the present map.</summary>
public sealed class FieldVehicles(FieldController field, TransportationController transportation, MapManager mapManager)
{
    public TransportationController Fleet => transportation;
    public TransportationInfo? Current => transportation.CurrentTransportation;
    /// <summary>
    /// Without a current vehicle the number of the type Player serves as the id.
    /// </summary>
    public int CurrentId => Current?.id ?? (int)TransportationType.Player;

    /// <summary>
    /// Takes field.Ground as it is when this object is built, so Ground must be there by then, and
    /// a different Ground object set later would not reach it.
    /// </summary>
    readonly Moorings moorings = new(field.Ground, transportation);

    /// <summary>
    /// Looked up anew at each use; the entries are the user's own records, so writing to one
    /// changes the record itself.
    /// </summary>
    static List<OwnedTransportationData> Owned => UserDataManager.Instance.OwnedTransportationList;

    /// <summary>Once, when everybody has a figure.</summary>
    public void Create()
    {
        transportation.Initialize();
        if (field.Party.Player is { } rider)
        {
            rider.OnTransportationTakeoffFinished = () => field.Boarding.TransportationTakeoffFinished();
            rider.OnTransportationLandingFinished = static () => MapUIManager.Instance.HideLandingGuide();
        }
        foreach (var info in transportation.All)
        {
            // A vehicle without an asset row is passed over and gets neither a structure nor a
            // body here.
            if (MasterManager.GetData<FieldCharacterAsset>(info.assetId) is not { } look)
                continue;
            info.Structure = mapManager.GetAssetStructure(look);
            if (ProviderManager.Instance.TransportationEvent.IsRideOnTransportation(info.id, out int front, out int overlay))
                (info.FrontStructure, info.OverlayStructure) = (LookOf(front), LookOf(overlay));
            // Only vehicles that stand on the map as a symbol get a body, and only if their
            // character is among the residents.
            if (info.IsSymbol && field.Party.GetResident(look.CharacterId) is { } body)
                transportation.SetMapObject(info.id, body);
        }
    }

    FieldEntityAssetStructure? LookOf(int assetId) =>
        MasterManager.GetData<FieldCharacterAsset>(assetId) is { } row ? mapManager.GetAssetStructure(row) : null;

    /// <summary>Where the party arrives: a ship needs water enough, and whoever walks needs land. A page may be older than the coast.</summary>
    public Vector3 ArrivalAt(Vector3 place, LoadData? request)
    {
        var cell = FieldGround.Flat(field.ConvertWorldPositionToCellPosition(place));
        // A missing request counts as id 0. Walkers are moved only on a world map and only if the
        // request names neither a point nor a script; any other arrival keeps its cell.
        var free = transportation.GetTransportation(request?.TransportationId ?? 0) switch
        {
            { IsSailing: true } ship => moorings.Afloat(ship, cell),
            { IsOnFoot: true } when field.Ground.IsWorld && request is { Point: < 0, ScriptName: null or "" } => moorings.Ashore(cell),
            _ => cell,
        };
        // An unchanged cell gives back the exact place, not the cell's position. If the place lies
        // in cell (7, 3) and the nearest fit is (8, 3), the result is the world position of (8, 3)
        // with the old Z.
        return free == cell ? place : field.ConvertCellPositionToWorldPosition(new(free, 0)) with { Z = place.Z };
    }

    /// <summary>Vehicles stand where the party has left them, and the party arrives by the one that it left with, or that the ground asks for.</summary>
    public void Enter(LoadData? request, Vector3 place)
    {
        if (request?.IsRestoreData() == true)
            transportation.ClearCurrentTransport(); // nobody gets off what he rode before he loaded
        // Comes before SetData, because it corrects the positions in Owned that SetData then
        // passes on.
        moorings.PutShipsRight(Owned);
        transportation.SetData(field, Owned);
        transportation.SetStayMapId(field.Ground.MapId);
        // A missing request, 0 and negative ids all mean on foot, and so does a vehicle that is
        // unknown or not enabled, by the check below.
        int asked = request?.TransportationId is > 0 and var id ? id : transportation.GetPlayerId();
        if (transportation.GetTransportation(asked) is not { Enable: true })
            asked = transportation.GetPlayerId();
        // The ground has the last word on the choice. As a background change this neither restarts
        // the encounter lottery nor plays music.
        Change(transportation.AutomationSelectId(asked, field.Ground.GroundAt(place)), true, true);
    }

    /// <summary>Once all things of the map are there: birds and balloons that wait make room for them.</summary>
    public void MakeRoom(FieldPlayer player)
    {
        // Ships were dealt with in Enter, and the vehicle in use must not be moved away from under
        // the party, so both are left out. CurrentId has to be settled by then, which Enter does.
        var waiting = Owned.FindAll(o =>
            o.Enable
            && o.MapId == field.Ground.MapId
            && o.Id != CurrentId
            && transportation.GetTransportation(o.Id) is { IsSymbol: true, IsSailing: false }
        );
        // The list is new but its entries are those of Owned, so the new positions land in the
        // user's records as well.
        moorings.PutFliersRight(waiting, FieldGround.Flat(field.Ground.CellOf(player)), field.Boarding.IsFree);
        transportation.SetData(field, waiting);
    }

    /// <summary>Below 0 is on foot. In the background nothing is seen or heard of it.</summary>
    public void Change(int transportationId, bool changeCollisionEnable, bool isBackground, ViewType viewType = ViewType.Normal)
    {
        int onFoot = transportation.GetPlayerId();
        // An id of -1, for example, becomes the id for walking, but is remembered as getting off
        // for the check below.
        bool getsOff = transportationId < 0;
        if (getsOff)
            transportationId = onFoot;
        field.Entities.Targets.SwitchTransportationTargetList(transportationId);
        // The && binds first: it ends here without a player, or when somebody on foot is told to
        // get off. Passing the walking id itself goes on and sets everything up again. The target
        // list above is switched in either case.
        if (field.Party.Player is not { } rider || getsOff && transportation.IsPlayer())
            return;
        // Must be read before ChangeTransportation replaces Current; the lottery and OnChange
        // compare with it.
        int before = CurrentId;
        if (transportationId != onFoot)
            field.Companion.Entity?.Hide(0);
        // A result of 0 means that the vehicle was not found. After this check Current is taken to
        // be set.
        if (transportation.ChangeTransportation(field, transportationId, field.Ground.MapId, rider) == 0)
        {
            Log.Error($"Transportation Not Found. > {transportationId}");
            return;
        }

        var (vehicle, rules) = (Current!, ProviderManager.Instance.TransportationEvent);
        int ground = field.Ground.GroundAt(rider.Node.WorldPlace);
        // A submarine counts as diving only by the map it is on, and is then shown through the
        // view from above, like a plane.
        bool dives = vehicle.Kind == TransportationType.Submarine && IsDiving;
        if (!vehicle.IsOnFoot)
        {
            field.Flight.Taxi.Release();
            field.View.SetMapScrollOffsetByCharacter(vehicle.assetId);
        }
        if (vehicle.Kind == TransportationType.Submarine)
            SwitchSubmarineAsset(vehicle.id, dives);
        ShowKeys(vehicle, ground, dives);
        // Planes and diving submarines go up whatever viewType says; others need the Bird view
        // asked for and must be listed for it in the rules.
        if (vehicle.IsPlane || dives || viewType == ViewType.Bird && rules.ContainsBird(vehicle.id))
        {
            // Only a plane in the foreground gets a takeoff that is not in the background.
            // ChangeViewBird calls GetOn in this branch, so it is not called here.
            field.Flight.TakeOff(rider, isBackground || !vehicle.IsPlane);
            if (dives)
                rider.SetSubmarineOffset();
        }
        else
        {
            if (field.View.MapViewType == ViewType.Bird)
                field.Flight.ChangeViewNormal(); // a scene has taken the party out of the air
            if (vehicle.IsOnFoot)
            {
                // The rider leaves the seat before the party's own look is put back.
                if (rider.IsRiging)
                    rider.RideOut();
                field.Party.ChangeAssetOfPlayer();
            }
            else
                transportation.SetupCharaAsset(rider);
            rider.GetOn(vehicle.type, SpeedScaleOf(vehicle), isBackground);
        }
        // Boarding the same vehicle again, getting off and background changes leave the lottery as
        // it is.
        if (vehicle is { IsOnFoot: false } && vehicle.id != before && !isBackground)
            field.Encounters.Lottery.BeginAnew(); // nothing that was due ashore follows aboard
        rules.OnChange(before, vehicle.id, isBackground, ground);
        if (changeCollisionEnable)
        {
            // The ground's collision goes by the vehicle's group, that of the things on the map by
            // its id.
            if (field.Ground.Map is { IsAreaTypeWorld: true } world)
                world.ChangeTransportationCollision(vehicle.groupId);
            FieldEntities.ChangeTransportationCollisionEntity(vehicle.id, field.Entities.All);
        }
        TransportationController.SwitchLandingEnable(vehicle.IsLowFlying, rider);
        UpdateStateSwitchLandable();
        SetupCurrentTransportMappingData(vehicle);
        // Follows all the changes above, so that the records are matched to the new state.
        transportation.OverrideData(field, Owned);
        ProviderManager.Instance.Transportation.ChangeEncount(vehicle.id, field.Ground.Map?.Attribute.EncountData);
        if (!isBackground)
            field.Music.Play();
    }

    /// <summary>
    /// Hides the landing guide on foot and aboard vehicles that one can't leave at will. A hidden
    /// guide stays hidden when UpdateStateSwitchLandable runs later, because
    /// MapUIManager.SwitchLandable ignores it then.
    /// </summary>
    static void ShowKeys(TransportationInfo vehicle, int ground, bool dives)
    {
        var screen = MapUIManager.Instance;
        screen.SecondDeed = null;
        if (vehicle.IsOnFoot || NotPossibleVoluntaryGetOffTable.Contains(vehicle.Kind))
            screen.HideLandingGuide();
        // The rules may show a help that fits the ground; only if they report false is the
        // vehicle's general help shown.
        if (!ProviderManager.Instance.TransportationEvent.UpdateTransportationKeyHelp(vehicle.id, ground))
            screen.SetTransportationKeyHelp(vehicle.id);
        if (dives)
            screen.SetTransportationKeyHelp(MapUIManager.kAscend, Key.Action);
    }

    /// <summary>The present map is the floor of the sea.</summary>
    public bool IsDiving => ProviderManager.Instance.TransportationEvent.IsSeabed(@field.Ground.MapId);

    /// <summary>It looks different below the water.</summary>
    void SwitchSubmarineAsset(int transportationId, bool isDiving)
    {
        int asset = ProviderManager.Instance.TransportationEvent.GetSubmarineCharaAssetId(transportationId, isDiving);
        // Without an asset row the present look stays.
        if (LookOf(asset) is { } look)
            transportation.GetTransportation(transportationId)!.Structure = look;
    }

    /// <summary>
    /// Gives 0 when the table is missing or has no row for the vehicle, so 0 stands for having no
    /// scale of its own.
    /// </summary>
    public static float SpeedScaleOf(TransportationInfo vehicle)
    {
        var rows = MiscAssetDescAccessor.Desc?.transportation_unique_speed_scale_list ?? [];
        return Array.Find(rows, r => r.transportation_id == vehicle.id)?.speed_scale ?? 0;
    }

    /// <summary>In which directions one can go from each cell with it. Those on foot also go wherever a form of theirs does.</summary>
    void SetupCurrentTransportMappingData(TransportationInfo vehicle)
    {
        // Only the first grid of the vehicle's mapping data is used; with none, or off a world
        // map, the present ways stay.
        if (field.Ground.Map is not { IsAreaTypeWorld: true } map || Ways(vehicle) is not [var ways, ..])
            return;
        // Each enabled form of the kind Content adds its directions by a bitwise or: a cell with
        // 0001 on foot and 0100 for the form ends as 0101.
        if (vehicle.IsOnFoot)
            foreach (var form in transportation.All)
                if (form is { Enable: true, Kind: TransportationType.Content } && Ways(form) is { } more)
                    ways = MapUtility.CombineMappingDataByOr([ways], more)[0];
        // The layers count from BottomLayer, so a player on that layer has index 0. An index
        // outside the list changes nothing.
        int floor = (field.Party.Player?.Node.Layer ?? Layer.GroundLayer) - Layer.BottomLayer;
        if (floor >= 0 && floor < map.CurrentMappingData.Count)
            map.CurrentMappingData[floor] = ways;
        List<int[,]>? Ways(TransportationInfo info) => map.GetTransportationMappingData(MasterManager.GetData<Transportation>(info.id)!);
    }

    /// <summary>The vehicle comes along to another map.</summary>
    public void ChangeTransportationStayMap(int mapId)
    {
        // The nulls keep the recorded position, depth and direction; only the map, the enabled
        // state and the time stamp are renewed.
        if (Current is { IsOnFoot: false } vehicle && (vehicle.IsSymbol || NotPossibleVoluntaryGetOffTable.Contains(vehicle.Kind)))
            TransportationEnabled(vehicle.id, true, mapId, null, null, null);
    }

    /// <summary>
    /// Null for place, layer or direction means that the recorded value stays. An id that the
    /// player doesn't own changes no record.
    /// </summary>
    public void TransportationEnabled(int transportationId, bool enable, int stayMapId, Vector2? mapPos, Layer? layer, int? direction)
    {
        if (Owned.Find(o => o.Id == transportationId) is { } owned)
        {
            (owned.Enable, owned.MapId) = (enable, stayMapId);
            var place = mapPos ?? new(owned.Position.X, owned.Position.Y);
            // A null layer makes the comparison false, so Z is kept, as it is for TileMap and
            // anything below.
            owned.Position = new(place, layer > Layer.TileMap ? MapUtility.GetOnLayerZOrderByLayer(layer.Value) : owned.Position.Z);
            owned.Direction = direction ?? owned.Direction;
            if (enable)
                owned.TimeStampTicks = DateTime.Now.Ticks;
            transportation.SetData(field, owned);
            if (enable && transportation.GetTransportation(transportationId)?.MapObject is IInteractiveEntity thing)
                field.Entities.Targets.TrasnsportationEntityInsert(thing, CurrentId);
        }
        transportation.SetStayMapId(field.Ground.MapId);
    }

    /// <summary>
    /// Moves the figure, the player and the scroll dummy onto the vehicle's body, so that view and
    /// party stay together. All the checks throw before the first of them is moved.
    /// </summary>
    public void SetPositionToTransportation(int destTransportationId, bool callScript)
    {
        var vehicle = transportation.GetTransportation(destTransportationId)
            ?? throw new ArgumentException($"not found transportation_id : {destTransportationId}");
        if (vehicle is not { IsSymbol: true, MapObject: { } body })
            throw new ArgumentException($"is not symbol type transportation_id : {destTransportationId}");
        var figure = callScript ? field.Party.GetPartyPuppetEntity(0) : field.Party.LeaderFigure;
        (figure ?? throw new InvalidOperationException("puppet entity is null")).Node.WorldPlace = body.Node.WorldPlace;
        field.Party.Player?.Node.WorldPlace = body.Node.WorldPlace;
        field.View.ScrollDummy?.Node.WorldPlace = body.Node.WorldPlace;
    }

    /// <summary>For vehicles that land anywhere: guides and shadows tell whether this one can land here.</summary>
    public void UpdateStateSwitchLandable()
    {
        // Seamless vehicles need no sign of where to land, except a submarine while it dives.
        if (Current is not { IsSymbol: true } vehicle || vehicle.IsSeamless && !(vehicle.Kind == TransportationType.Submarine && IsDiving))
            return;
        bool canLand = field.Boarding.CanLand();
        // Where a landing event is due the guide says no, although the shadows below still go by
        // canLand alone.
        MapUIManager.Instance.SwitchLandable(canLand && !ProviderManager.Instance.TransportationEvent.IsLandingEvent(vehicle.id));
        if (vehicle.IsPlane || vehicle.Kind == TransportationType.Submarine)
            field.Flight.View?.SwitchLandable(canLand);
        else if (field.Party.Player is { } rider)
        {
            if (vehicle.IsLowFlying)
                TransportationController.SwitchLandable(canLand, rider);
            field.Boarding.TellOfWayIn(rider);
        }
    }

    /// <summary>It stands where it can do something: the sign of that is over it.</summary>
    public void ShowDeed(int iconType)
    {
        if (Current?.MapObject is not IInteractiveEntity { InteractiveIcon: { } sign })
            return;
        // The vehicle's own icon is put away before it is replaced, so that HideDeed can bring it
        // back.
        transportation.StashIconType((int)sign.IconType);
        sign.ChangeIconType(iconType);
        field.Party.Player?.SetIconSpriteRenderer(sign);
        MapUIManager.Instance.Deed = sign.IconType;
    }

    public void HideDeed()
    {
        // With nothing put away there is no sign to take back, so a call without a ShowDeed before
        // it does nothing.
        if (!transportation.PopIconType(out int own))
            return;
        (Current?.MapObject as IInteractiveEntity)?.ChangeIconType(own);
        field.Party.Player?.SetIconSpriteRenderer(null);
        MapUIManager.Instance.Deed = FieldInteractiveIcon.InteractiveIconType.None;
    }

    /// <summary>A plane goes to a station by itself, and knows its way home.</summary>
    /// <param name="steered">The plane, or the view with which it goes along.</param>
    public void PlaneTaxi(FieldEntity steered, Vector2 station)
    {
        int floor = (int)(field.Party.Player?.Node.Layer ?? Layer.GroundLayer) - (int)Layer.BottomLayer;
        var start = field.Ground.CellOf(steered) with { Z = floor };
        // Held in a local so that the callback below concerns this plane, even if Current has
        // changed by the time it runs.
        var taxi = Current;
        field.Flight.Taxi.SetTaxiData(taxi?.MapObject, start, station, field, () =>
        {
            if (taxi != null)
                TransportationController.SwitchVisualActive(taxi, true);
            transportation.OverrideData(field, Owned);
        });
        // Start and station share the player's floor as Z, so the route is searched on a single
        // floor.
        var way = MapRouteSearcher.SearchSimple(field, start, new(station, floor));
        steered.MoveTo(way, FieldEntityConstants.FieldSpriteSpeedID.Quadruple);
    }

    /// <summary>Somebody is seen riding.</summary>
    public void RideOnTransportation(FieldEntity? entity, int transportationId)
    {
        if (entity is not FieldCharaEntity rider)
            throw new ArgumentException("Type is not a character!\nplease check object_type.");
        var rules = ProviderManager.Instance.TransportationEvent;
        // Everything is looked up before the rider is touched, so a failure leaves the figure as
        // it was.
        if (
            !rules.IsRideOnTransportation(transportationId, out int front, out int overlay)
            || !rules.RideOnCharaAnimationStructure.TryGetValue(transportationId, out var mount)
            || LookOf(front) is not { } look
        )
            throw new ArgumentException("Can not ride on transportation!please check transportationId.");
        // A seat is made only the first time; later rides use the one that is there.
        if (rider is { RideOnEntity: null, OffsetObject: { } body })
            rider.AddSeat(MapManager.Copy("FieldRideOnEntity", body).Get<FieldRideOnEntity>());
        rider.RideOn(mount, LookOf(overlay)?.SpriteAnimStructure);
        rider.SetAssetStructure(look);
    }

    /// <summary>Whoever stands in deep grass or water is half clear.</summary>
    public void SwitchTransparentBody(FieldEntity targetEntity)
    {
        if (targetEntity is not FieldCharaEntity figure)
            return;
        int ground = field.Ground.GroundAt(figure.Node.WorldPlace);
        // The party's present vehicle decides together with the ground under the figure, even if
        // that figure is somebody else. Without a vehicle the type Player is used.
        if (ProviderManager.Instance.TransportationEvent.IsSemiTransparentBody(Current?.type ?? (int)TransportationType.Player, ground))
            figure.ConversionSemiTransparentBody();
        else
            figure.ConversionOpaqueBody();
    }
}
