/*
 * Turns a loaded map into one in play, in three stages. LoadMapInit clears script data of the
 * place left behind, registers the player and the map's things, settles where the party arrives
 * and then finishes each entity. SetupEntities follows the map's script and makes room around the
 * player. SetEventEntityGroup can later add a hidden group, and repeats for the new things much of
 * what SetupThings did for the first ones. The stages share nextMap, which tells how the party
 * came here, and the entity lists.
 */
using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Makes a loaded map one that is played on.
partial class FieldController
{
    /// <summary>
    /// Area of the map set up last, and 0 before the first one. EnterArea compares with it and then
    /// overwrites it.
    /// </summary>
    int currentAreaId;

    static UserDataManager Data => UserDataManager.Instance;

    static void Register(Entity.Entities entity) => EntityManager.Instance.RegisterEntity(entity);

    /// <summary>
    /// EnterArea has to run before MapSetup, because it still reads the id of the map being left
    /// from Data.CurrentMapId, which MapSetup replaces. A missing map throws; otherwise the result
    /// is true.
    /// </summary>
    public bool LoadMapInit()
    {
        var map = Ground.Map ?? throw new InvalidOperationException("There is no map to set up");
        EnterArea(map);
        contentInvalidController.UpdateInvalidTarget(map.GetId());
        Data.CurrentlyInvalidContentIds = contentInvalidController.GetContentIdList();
        MapSetup(map);
        Looks.Backdrop.SetColor(map.GetBackdropColor(true));
        return true;
    }

    /// <summary>Scripts forget what they kept for the last map, or for the whole last area.</summary>
    void EnterArea(MapModel map)
    {
        int area = map.GetAreaId();
        // From area 3 to another map of area 3, only map data is cleared. From area 3 to area 5,
        // the area's data is cleared. From 0 to area 5, on the first map, neither happens.
        if (area == currentAreaId)
            DataStorage.Instance.ClearMapLocal(map.GetId());
        else if (currentAreaId > 0)
        {
            DataStorage.Instance.ClearAreaLocal(map.GetId());
            // Whom a scene has taken elsewhere does not find the way back by himself.
            if (Steps.TelepoCache.Peek()?.MapId != Data.CurrentMapId)
                Steps.TelepoCache.RemoveAll();
        }
        currentAreaId = area;
    }

    public void AddMovingContentsInInvalidList(int invalidType) => contentInvalidController.AddMovingContentsInInvalidList(invalidType);

    /// <summary>What the party can't use where it is now.</summary>
    public void SetupCurrentInvalidContent()
    {
        // This comes before the lists are read below, so that the added entries can count in them.
        if (Steps.TelepoCache.GetCacheSize() == 0)
            contentInvalidController.AddMovingContentsInInvalidList((int)InvalidContentMovingType.InvalidAll);
        // The vehicle test comes first, so a save point makes a difference only while
        // Fleet.IsPlayer() holds.
        Data.CurrentlyInvalidContentIds =
            !Vehicles.Fleet.IsPlayer() ? contentInvalidController.GetContentIdListForTransportation()
            : FieldMapProvisionInformation.Instance.IsSavePoint() ? contentInvalidController.GetContentIdListForAvailableSleepingItem()
            : contentInvalidController.GetContentIdList();
    }

    void MapSetup(MapModel map)
    {
        // The player must have been made by now: it is registered and handed to its controllers
        // before the map's own things.
        var player = Party.Player!;
        Register(player);
        Entities.All.Add(player);
        foreach (var controller in FieldPlayerControllerList)
            controller.Init(player);
        if (nextMap is { IsClearSave: true } || nextMap?.IsRestoreData() == true)
            SwitchWalkingController(); // whether taps lead is kept with the game
        (Data.CurrentAreaType, Data.CurrentAreaId, Data.CurrentMapId) = ((int)map.AreaType, map.GetAreaId(), map.GetId());
        Party.ChangeAssetOfPlayer(); // it may dress otherwise here
        // The old names are kept because the next statement overwrites them, and Arrival.Enter
        // needs them further down.
        var before = (Data.CurrentArea, Data.CurrentLocation);
        (Data.CurrentArea, Data.CurrentLocation) = (map.GetAreaNameId(), map.GetTitleId());

        UI.MapUIManager.CacheGpsData(map);
        Looks.Setup(map);
        // No group is named here; SetEventEntityGroup makes the same call with the name of its
        // group.
        map.SetupCurrentPropertyList(null);
        Steps.Setup(map, player);
        Encounters.Setup(map, nextMap?.InfoData);
        Serial.ProviderManager.Instance.TransportationEvent.Setup(Ground.GroundAt);
        View.Setup(map);
        Flight.Setup(map);
        AudioManager.Bind(audio => audio.SetReverbEffect(map.GetReverbFlag()));

        var things = map.GetEntitysDefault() ?? new();
        // The things are registered before Arrival.Enter is given the same list.
        SetupThings(map, things);
        var (place, floor, direction) = Arrival.Enter(this, nextMap, things, before);
        Steps.SetupGimmickArea(); // a saved game has put its own timers in place of all others by now
        // The place can still change here. Player, companion, vehicle and triggers below take this
        // final one, so none of them may move above this line.
        place = Vehicles.ArrivalAt(place, nextMap);
        player.Init(place, floor, direction);
        player.SetMovementArea(Ground.GetMapArea());
        PlaceCompanion(place, floor, direction);
        Vehicles.Enter(nextMap, place);
        ChangeCameraTarget();
        Entities.UpdateAbilityVisiblePitfall();
        Steps.HiddenPassages.UpdateAbilityHiddenPassage(player);
        FieldMapProvisionInformation.Instance.SetFreeSaveArea(map);
        StandOnTriggers(things, place);
        DelegateSwitchTargetUpdateEntity?.Invoke();
        // Runs this late so that it also covers what the steps above have added to Entities.All,
        // the player and the scroll dummy among them.
        foreach (var entity in Entities.All)
        {
            entity.Registered();
            View.ApplyMainViewCustomPropertiesToEntity(entity);
            FieldView.AttachTransparentTexture(entity);
            entity.LateUpdateEntity();
        }
        Placement.SetupUpdateLocationEntityList();
        Serial.ProviderManager.Instance.MapAction.OnMapSetUpFinished();
    }

    /// <summary>All that the map brings, and those who are on every map.</summary>
    void SetupThings(MapModel map, LiveList<FieldEntity> things)
    {
        // The spread makes a list of its own, so adding the companion to things below does not
        // alter what was registered.
        EntityManager.Instance.RegisterEntity([.. things.Living()]);
        // Event groups start switched off; SetEventEntityGroup enables one by name.
        map.SetAllEventEntitiesEnable(false);
        // Once in the list, the companion goes through the steps below together with the map's own
        // things.
        if (Companion.Setup() is { } companion)
            things.Add(companion);
        Entities.Walkers.SetupNonPlayerControllerList([.. things.Living()], Entities.IsCanMoveToDestPosition);
        Party.RegisterFigures();
        if (Companion.Puppet is { } puppet)
            Register(puppet);
        Entities.RegisterResidents();
        if (View.ScrollDummy is { } dummy)
        {
            Register(dummy);
            Entities.All.Add(dummy);
        }
        Entities.SetupCrossoverScreenAirshipEntityList();
        Entities.Add(things, map.GetColliderEntityDefault());
        SetupStairs(things);
        Entities.OpenChests(things);
        Party.ChangeConditionCollisionEntity();
        // Vehicles that need it become targets beside the map's things, though they are not in the
        // list.
        Entities.Targets.Setup(
            Party.Player!,
            [.. FieldEntities.Interactive(things), .. Vehicles.Fleet.NeedInteractiveList()],
            [.. things.Living().OfType<FieldRelayInteraction>()],
            true,
            Ground.GetMapArea()
        );
        Encounters.Monsters.Setup(things.Living());
        mapManager.FieldEffectInstanceManager.SetupActivate(false);
        View.Renderer?.SetupActivateEffect();
        Flight.AddPuppets(things.Living());
    }

    /// <summary>Stairs tell who goes over them.</summary>
    void SetupStairs(LiveList<FieldEntity> things)
    {
        // Only the given list is gone through, which is why an event group needs a call of its
        // own.
        foreach (var entity in things)
            if (entity is SwitchLayerEventEntity stairs)
                stairs.LayerChangedDelegate = OnLayerChanged;
    }

    /// <summary>Where a game that was saved had left it, or with the player.</summary>
    void PlaceCompanion(System.Numerics.Vector3 place, Layer floor, int direction)
    {
        // Without a saved companion, the player's place, floor and direction are used unchanged.
        if (nextMap?.InfoData?.Companion is { } saved)
        {
            // X and Y come from the parsed position, while Z stays as it was saved.
            place = SaveMapManager.ParseEntityPosition(this, saved.Position) with { Z = saved.Position.Z };
            floor = SaveMapManager.ParseEntityLayer(saved.Position);
            direction = saved.Direction;
        }
        Companion.Place(place, floor, direction, Ground.GetMapArea());
    }

    /// <summary>What lies where one arrives happens only once one has left the cell.</summary>
    static void StandOnTriggers(LiveList<FieldEntity> things, System.Numerics.Vector3 place)
    {
        // Emptied first, so that only triggers of this arrival are marked below.
        FieldMapProvisionInformation.Instance.RemoveFootEventEntityAll();
        // A trigger without a Property does not match, and one of type TransportationEventAction
        // is passed over, so neither is marked as already stood on.
        foreach (var entity in things)
            if (
                entity is EventTriggerEntity { Property: { ObjectType: not (int)ObjectType.TransportationEventAction } } trigger
                && trigger.Node.WorldPlace.IsNear(place)
            )
                trigger.EntityOverlap();
    }

    /// <summary>After the map's script: people and vehicles make room, and what lies under the player is looked at.</summary>
    public bool SetupEntities()
    {
        // Without a player there is nobody to make room for, and the step counts as done.
        if (Party.Player is not { } player)
            return true;
        Entities.Walkers.MoveEntityObstacles(this, player);
        Vehicles.MakeRoom(player);
        // A restored game gets its own setup type; any other arrival, also one without nextMap,
        // counts as a change of map.
        Steps.SetupTriggerObstacles(nextMap?.IsRestoreData() == true ? FootEvent.SetupType.Restore : FootEvent.SetupType.MpaChange);
        return true;
    }

    /// <summary>People and things that were hidden until now come onto the map.</summary>
    public void SetEventEntityGroup(string eventGroup)
    {
        // No map, an unknown group and an empty one all leave the field untouched.
        if (Ground.Map is not { } map || map.GetEntitiesEvent(eventGroup) is not { Count: > 0 } things)
            return;
        // The group is enabled before its entities are registered and handed to the managers
        // below.
        map.SetEntitiesEnable(eventGroup, true);
        EntityManager.Instance.RegisterEntity([.. things.Living()]);
        Entities.Add(things, map.GetColliderEntitiesEvent(eventGroup));
        map.SetupCurrentPropertyList(eventGroup);
        Steps.SetupGimmickArea();
        // Only the newcomers are passed, so people already on the map keep the controllers they
        // have.
        Entities.Walkers.SetupNonPlayerControllerList([.. things.Living()], Entities.IsCanMoveToDestPosition);
        Entities.SetupCrossoverScreenAirshipEntityList();
        Party.ChangeConditionCollisionEntity();
        SetupStairs(things);
        Entities.OpenChests(things);
        mapManager.FieldEffectInstanceManager.SetupActivate(true);
        View.Renderer?.SetupActivateEffect();
        Entities.Targets.AddEventGroup(
            FieldEntities.Interactive(things),
            [.. things.Living().OfType<FieldRelayInteraction>()],
            Vehicles.CurrentId
        );
        Encounters.Monsters.AddEventGroup(things.Living());
        // Reads the current property list, so it has to follow SetupCurrentPropertyList above.
        Encounters.Lottery.AddNonEncountAreas(map.GetCurrentEntityPropertyList<PropertyNonEncountArea>());
        // The vehicle was chosen before these things came, so they are checked against it now.
        // Otherwise a wall meant for another vehicle could stand in the way.
        FieldEntities.ChangeTransportationCollisionEntity(Vehicles.CurrentId, things);
        foreach (var entity in things)
            FieldView.AttachTransparentTexture(entity);
        Flight.AddPuppets(things.Living());
        Placement.SetupUpdateLocationEntityList();
        DelegateSwitchTargetUpdateEntity?.Invoke();
    }
}
