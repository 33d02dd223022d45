/*
 * Keeps the party's vehicle and the field in step. SetupTransportation gives vehicles their
 * figures once, EnterWithVehicle picks one at arrival, and both arrival and later changes go
 * through ChangeTransportation, which updates the rider, targets, collisions, landing state and
 * encounters. Where vehicles wait is written by TransportationEnabled to the owned list and then
 * handed to the transportation controller. Walking is treated as a vehicle too, with the id from
 * GetPlayerId.
 */
using System.Numerics;
using Engine;
using Misc;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.UI;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// What the party travels by, and the vehicles that wait on the map.
partial class FieldController
{
    readonly TransportationController transportation = new();

    /// <summary>
    /// With no vehicle chosen yet, the type number of the player serves as the id.
    /// </summary>
    int VehicleId => transportation.CurrentTransportation?.id ?? (int)TransportationType.Player;

    public TransportationInfo? GetTransportation(int id) => transportation.GetTransportation(id);

    public TransportationInfo? GetCurrentTransportation() => transportation.CurrentTransportation;

    public bool IsDuringTakeoffAndLanding => player is { IsDuringTakeoffAndLanding: true };

    /// <summary>Once, when everybody has a figure.</summary>
    void SetupTransportation()
    {
        transportation.Initialize();
        foreach (var info in transportation.All)
        {
            // A vehicle without an asset row gets neither a structure nor a body on the map.
            if (MasterManager.GetData<FieldCharacterAsset>(info.assetId) is not { } look)
                continue;
            info.Structure = mapManager.GetAssetStructure(look);
            if (ProviderManager.Instance.TransportationEvent.IsRideOnTransportation(info.id, out int front, out int overlay))
                (info.FrontStructure, info.OverlayStructure) = (LookOf(front), LookOf(overlay));
            // Only symbol vehicles have a body on the map, taken from the resident figures, which
            // therefore have to exist already.
            if (info.IsSymbol && residentCharaEntityList[look.CharacterId] is { } body)
                transportation.SetMapObject(info.id, body);
        }
    }

    FieldEntityAssetStructure? LookOf(int assetId) =>
        MasterManager.GetData<FieldCharacterAsset>(assetId) is { } row ? mapManager.GetAssetStructure(row) : null;

    /// <summary>Vehicles stand where the party has left them, and the party arrives by the one that it left with, or that the ground asks for.</summary>
    void EnterWithVehicle(MapModel map, Vector3 place)
    {
        // The owned list and the map id go in before any vehicle is asked for, since the choice
        // below depends on which are enabled.
        transportation.SetData(this, Data.OwnedTransportationList);
        transportation.SetStayMapId(map.GetId());
        // The arrival may ask for a vehicle; 0, a negative id or no nextMap means on foot.
        int asked = nextMap?.TransportationId is > 0 and var id ? id : transportation.GetPlayerId();
        // An unknown or disabled vehicle falls back to walking.
        if (transportation.GetTransportation(asked) is not { Enable: true })
            asked = transportation.GetPlayerId();
        // The ground has the last word on the vehicle. Passing true for isBackground matters also
        // on foot: otherwise the early return in ChangeTransportation would skip the setup of the
        // new map.
        ChangeTransportation(transportation.AutomationSelectId(asked, GroundAt(place)), true, true, nextMap?.Type ?? ViewType.Normal);
    }

    /// <summary>Below 0 is on foot. In the background nothing is seen or heard of it.</summary>
    public void ChangeTransportation(int transportationId, bool changeCollisionEnable, bool isBackground, ViewType viewType)
    {
        if (transportationId < 0)
            transportationId = transportation.GetPlayerId();
        // Done ahead of the return below, so the target list follows even when nothing else
        // changes.
        interactiveTargetObserver.SwitchTransportationTargetList(transportationId);
        // Leaves without a player, or when a party on foot is to go on foot. In the background the
        // second case still runs through, as arriving on a map needs it.
        if (player is not { } rider || transportation.IsPlayer() && transportationId == transportation.GetPlayerId() && !isBackground)
            return;
        // Read before the change, because OnChange below reports the old and the new vehicle
        // together.
        int before = VehicleId;
        if (transportationId != transportation.GetPlayerId())
            GetCompanionEntity()?.Hide(0);
        // An answer of 0 is logged as not found and ends the change, so the current vehicle can be
        // used below without a null check.
        if (transportation.ChangeTransportation(this, transportationId, Map?.GetId() ?? 0, rider) == 0)
        {
            Log.Error($"Transportation Not Found. > {transportationId}");
            return;
        }

        var vehicle = transportation.CurrentTransportation!;
        int ground = GroundAt(rider.Node.WorldPlace);
        if (vehicle.IsOnFoot)
            ChangeAssetOfPlayer();
        else
        {
            transportation.SetupCharaAsset(rider);
            SetMapScrollOffsetByCharacter(vehicle.assetId);
        }
        // An event may show key help of its own; the general one is set only if it did not.
        if (!ProviderManager.Instance.TransportationEvent.UpdateTransportationKeyHelp(vehicle.id, ground))
            MapUIManager.Instance.SetTransportationKeyHelp(vehicle.id);
        // A vehicle without a row in the speed list passes 0 as its scale.
        rider.GetOn(
            vehicle.type,
            Array
                .Find(MiscAssetDescAccessor.Desc?.transportation_unique_speed_scale_list ?? [], r => r.transportation_id == vehicle.id)
                ?.speed_scale
                ?? 0,
            isBackground
        );
        ProviderManager.Instance.TransportationEvent.OnChange(before, vehicle.id, isBackground, ground);
        if (changeCollisionEnable)
        {
            // Only a world map switches its collision by vehicle group; walls and things are
            // switched one by one on other maps too.
            if (Map is { IsAreaTypeWorld: true } world)
                world.ChangeTransportationCollision(vehicle.groupId);
            ChangeTransportationCollisionEntity(vehicle.id);
        }
        TransportationController.SwitchLandingEnable(vehicle.IsLowFlying, rider);
        UpdateStateSwitchLandable();
        SetupCurrentTransportMappingData(vehicle);
        ProviderManager.Instance.Transportation.ChangeEncount(vehicle.id, Map?.Attribute.EncountData);
        if (!isBackground)
            PlayFieldBgm();
    }

    /// <summary>Walls and things that are there only for some vehicles.</summary>
    public void ChangeTransportationCollisionEntity(int transportationId)
    {
        foreach (var wall in colliderEntityList)
            ChangeTransportationSwitchEntity(transportationId, wall);
        foreach (var entity in entityList)
            ChangeTransportationSwitchEntity(transportationId, entity);
    }

    /// <summary>
    /// Shows or hides one entity for the vehicle. Things whose property names no need for a certain
    /// vehicle are left alone.
    /// </summary>
    static void ChangeTransportationSwitchEntity(int transportationId, FieldEntity entity)
    {
        if (entity.Property is not { } property || !property.CheckIfNeedTargetTransportation())
            return;
        // The state put away at the last change comes back first and is put away again before Show
        // or Hide. Without that order, a thing hidden for one vehicle would be remembered as
        // hidden.
        entity.RestoreCacheActive((int)ActiveCacheIndex.Transportation, true);
        bool isThere = property.CheckTargetTransportationIds(transportationId);
        entity.CacheActive((int)ActiveCacheIndex.Transportation);
        if (isThere)
            entity.Show(0);
        else
            entity.Hide(0);
    }

    /// <summary>In which directions one can go from each cell with it. Those on foot also go wherever a form of theirs does.</summary>
    void SetupCurrentTransportMappingData(TransportationInfo vehicle)
    {
        // Other maps, and vehicles without any mapping data, keep the mapping as it is. Of several
        // tables the first is used.
        if (Map is not { IsAreaTypeWorld: true } map || Ways(vehicle) is not [var ways, ..])
            return;
        // Each enabled form adds to the result so far, so a way open to any one of them ends up
        // open.
        if (vehicle.IsOnFoot)
            foreach (var form in transportation.All)
                if (form is { Enable: true, Kind: TransportationType.Content } && Ways(form) is { } more)
                    ways = MapUtility.CombineMappingDataByOr([ways], more)[0];
        // Layers count from BottomLayer: a player two layers above it replaces entry 2 and no
        // other. Without a player GroundLayer is taken, and a layer outside the list changes
        // nothing.
        int floor = (player?.Node.Layer ?? Layer.GroundLayer) - Layer.BottomLayer;
        if (floor >= 0 && floor < map.CurrentMappingData.Count)
            map.CurrentMappingData[floor] = ways;
        List<int[,]>? Ways(TransportationInfo info) => map.GetTransportationMappingData(MasterManager.GetData<Transportation>(info.id)!);
    }

    /// <summary>The vehicle comes along to another map.</summary>
    public void ChangeTransportationStayMap(int mapId)
    {
        // Walking does not count, and neither does a vehicle that has no symbol and can be left at
        // will. The nulls keep its stored place and direction.
        if (
            transportation.CurrentTransportation is { IsOnFoot: false } vehicle
            && (vehicle.IsSymbol || NotPossibleVoluntaryGetOffTable.Contains(vehicle.Kind))
        )
            TransportationEnabled(vehicle.id, true, mapId, null, null, null, false);
    }

    /// <summary>
    /// Writes whether and where an owned vehicle waits. A null position, layer or direction keeps
    /// the stored value, and an id the party does not own changes no record.
    /// </summary>
    public void TransportationEnabled(
        int transportationId,
        bool enable,
        int stayMapId,
        Vector2? mapPos,
        Layer? layer,
        int? direction,
        bool isScript
    )
    {
        if (Data.OwnedTransportationList.Find(o => o.Id == transportationId) is { } owned)
        {
            (owned.Enable, owned.MapId) = (enable, stayMapId);
            var place = mapPos ?? new(owned.Position.X, owned.Position.Y);
            // Comparing a null layer gives false, so Z is kept then, just as for a layer not above
            // TileMap.
            owned.Position = new(place, layer > Layer.TileMap ? MapUtility.GetOnLayerZOrderByLayer(layer.Value) : owned.Position.Z);
            owned.Direction = direction ?? owned.Direction;
            // Only enabling renews the time stamp; disabling keeps the older one.
            if (enable)
                owned.TimeStampTicks = DateTime.Now.Ticks;
            // The record is complete by now, and the lookup below reads the vehicle after this
            // update.
            transportation.SetData(this, owned);
            if (enable && GetTransportation(transportationId)?.MapObject is IInteractiveEntity thing)
                interactiveTargetObserver.TrasnsportationEntityInsert(thing, VehicleId);
        }
        // Done for an id that is not owned as well, with 0 while there is no map.
        transportation.SetStayMapId(Map?.GetId() ?? 0);
    }

    public void SwitchActiveToAllExistingTransportation(bool active) => transportation.SwitchActiveToAllExistingTransportation(active);

    /// <summary>
    /// Puts a figure of the party where the vehicle stands. The vehicle has to exist, be a symbol
    /// and have a body on the map; otherwise this throws before anything is moved.
    /// </summary>
    public void SetPositionToTransportation(int destTransportationId, bool callScript)
    {
        var vehicle = GetTransportation(destTransportationId)
            ?? throw new ArgumentException($"not found transportation_id : {destTransportationId}");
        if (vehicle is not { IsSymbol: true, MapObject: { } body })
            throw new ArgumentException($"is not symbol type transportation_id : {destTransportationId}");
        // A script moves the puppet, any other caller the resident figure of the picked character.
        var figure = callScript ? GetPlayerPuppetEntity() : residentPartyEntityList[GetPickupCharacterCorpsId()];
        (figure ?? throw new InvalidOperationException("puppet entity is null")).Node.WorldPlace = body.Node.WorldPlace;
        // The scroll dummy, if there is one, goes to the same place as the figure.
        scrollDummy?.Node.WorldPlace = body.Node.WorldPlace;
    }

    /// <summary>Only the shadow tells it so far.</summary>
    public void UpdateStateSwitchLandable()
    {
        // Landing is asked about only for a low-flying vehicle with a player; otherwise the last
        // state stays.
        if (transportation.CurrentTransportation is { IsLowFlying: true } && player is { } flyer)
            TransportationController.SwitchLandable(CanLand(), flyer);
    }
}
