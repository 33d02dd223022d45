using Engine;
using Serial;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Makes a loaded map one that is played on.
partial class FieldController
{
    static readonly string[] floorsAbove = [UpperBgLayerName, CeilBgLayerName];

    readonly List<int> historyAreaIdList = [];
    int currentAreaId;

    public bool LoadMapInit()
    {
        var map = Map ?? throw new InvalidOperationException("There is no map to set up");
        EnterArea(map);
        contentInvalidController.UpdateInvalidTarget(map.GetId());
        Data.CurrentlyInvalidContentIds = contentInvalidController.GetContentIdList();
        MapSetup(map);
        backdropColor.SetColor(map.GetBackdropColor(true));
        return true;
    }

    /// <summary>Scripts forget what they kept for the last map, or for the whole last area.</summary>
    void EnterArea(MapModel map)
    {
        int area = map.GetAreaId();
        if (area == currentAreaId)
        {
            DataStorage.Instance.ClearMapLocal(map.GetId());
            return;
        }
        historyAreaIdList.Remove(currentAreaId);
        historyAreaIdList.Insert(0, currentAreaId);
        historyAreaIdList.Remove(area);
        if (currentAreaId > 0)
            DataStorage.Instance.ClearAreaLocal(map.GetId());
        currentAreaId = area;
    }

    public void AddMovingContentsInInvalidList(int invalidType) => contentInvalidController.AddMovingContentsInInvalidList(invalidType);

    /// <summary>What the party can't use where it is now.</summary>
    public void SetupCurrentInvalidContent() =>
        Data.CurrentlyInvalidContentIds =
            !transportation.IsPlayer() ? contentInvalidController.GetContentIdListForTransportation()
            : FieldMapProvisionInformation.Instance.IsSavePoint() ? contentInvalidController.GetContentIdListForAvailableSleepingItem()
            : contentInvalidController.GetContentIdList();

    void MapSetup(MapModel map)
    {
        var (player, companion) = (this.player!, this.companionEntity!);
        SetControlPlayer(player);
        (Data.CurrentAreaType, Data.CurrentAreaId, Data.CurrentMapId) = ((int)map.AreaType, map.GetAreaId(), map.GetId());
        var before = (Data.CurrentArea, Data.CurrentLocation);
        (Data.CurrentArea, Data.CurrentLocation) = (map.GetAreaNameId(), map.GetTitleId());
        (isActivateGimmick, isPlayerFootProcessing) = (false, false);
        footEvent = new();
        footEvent.Initialize();
        footEvent.SetMapAccessor(this);
        footMonitoring.SetEventMonitor(footEvent);

        EntityManager.Instance.RegisterEntity(
            filterManager.UseFilterDefault(map.AssetData.MapRange, map.AssetData.TileInfo?.MapTileGroupData.Property)
        );
        map.SetupCurrentPropertyList(null);
        SetupSteps(map);
        ProviderManager.Instance.TransportationEvent.Setup(GroundAt);
        SetupRenderers(map);
        SetupCamera(map);
        AudioManager.Bind(audio => audio.SetReverbEffect(map.GetReverbFlag()));

        var entities = map.GetEntitysDefault() ?? new();
        EntityManager.Instance.RegisterEntity([.. entities.Living()]);
        map.SetAllEventEntitiesEnable(false);
        if (SetupCompanionEntity())
            entities.Add(companion);
        nonPlayerControllerManager.SetupNonPlayerControllerList([.. entities.Living()], IsCanMoveToDestPosition);
        RegisterResidents();
        SetupCrossoverScreenAirshipEntityList(map.GetId());
        foreach (var entity in entities)
            entityList.Add(entity);
        EntitiesSetup(entities);
        foreach (var wall in map.GetColliderEntityDefault() ?? new())
            colliderEntityList.Add(wall);
        ChangeConditionCollisionEntity();
        SetupGimmickArea();
        interactiveTargetObserver.Setup(
            player,
            [.. Interactive(entities), .. transportation.NeedInteractiveList()],
            [.. entities.Living().OfType<FieldRelayInteraction>()],
            true,
            GetMapArea()
        );
        entityEncountObserver.Setup(entities.Living());
        mapManager.FieldEffectInstanceManager.SetupActivate(false);
        mainViewMapRenderer?.SetupActivateEffect();

        var (place, floor, direction) = Enter(entities, before);
        player.Init(place, floor, direction);
        if (nextMap?.InfoData?.Companion is { } follower)
            companion.Init(
                SaveMapManager.ParseEntityPosition(this, follower.Position) with
                {
                    Z = follower.Position.Z,
                },
                SaveMapManager.ParseEntityLayer(follower.Position),
                follower.Direction
            );
        else
            companion.Init(place, floor, direction);
        EnterWithVehicle(map, place);
        player.SetMovementArea(GetMapArea());
        companion.SetMovementArea(GetMapArea());
        ChangeCameraTarget();

        UpdateAbilityVisiblePitfall();

        FieldMapProvisionInformation.Instance.SetFreeSaveArea(map);
        FieldMapProvisionInformation.Instance.RemoveFootEventEntityAll();
        foreach (var entity in entities)
            if (
                entity is EventTriggerEntity { Property: { ObjectType: not (int)ObjectType.TransportationEventAction } } trigger
                && trigger.Node.WorldPlace.IsNear(place)
            )
                trigger.EntityOverlap();
        DelegateSwitchTargetUpdateEntity?.Invoke();
        foreach (var entity in entityList)
        {
            entity.Registered();
            ApplyMainViewCustomPropertiesToEntity(entity);
            AttachTransparentTexture(entity);
            entity.LateUpdateEntity();
        }
        AttachTransparentTexture(player);
        SetupUpdateLocationEntityList();
        ProviderManager.Instance.MapAction.OnMapSetUpFinished();
    }

    void SetControlPlayer(FieldPlayer player)
    {
        Register(player);
        entityList.Add(player);
        ChangeAssetOfPlayer();
        player.ImmediatelyBeforeMoveingCallback = OnImmediatelyBeforeMoveing;
        player.AddDelegateMoveFinished(OnPlayerMoveFinished);
        player.OnHitColliderCallback = OnPlayerHitCollider;
        player.MoveToCallback = IsCanMoveToDestPosition;
        foreach (var controller in FieldPlayerControllerList)
            controller.Init(player);
    }

    void SetupRenderers(MapModel map)
    {
        waterViewMapRenderer?.Setup(map, mapManager.FactoryMapBackground, null);
        EntityManager.Instance.SetRegisteredCallback(null, null);
        mainViewCustomProperties = new();
        mainViewMapRenderer?.Setup(map, mapManager.FactoryMapBackground, mainViewCustomProperties);
        mainViewMapRenderer?.Reset();
        if (mainViewMapRenderer is { } view)
            Register(view);

        // Heads are seen through the tiles of the floors above them; their pictures are made only where there are some.
        for (int floor = 0; floor < floorsAbove.Length; floor++)
        {
            var camera = CommonCamera.Instance!.GetTransparentRTCamera(floor, 0);
            bool exists = Array.Exists(map.AssetData.TileInfo!.MapTileGroupData.MapTileGroupLayerDatas, l =>
                l.LayerName == floorsAbove[floor]
            );
            if (!exists && camera.Node.Active)
                camera.Target?.Clear(Color.Clear);
            camera.Node.Active = exists;
        }
    }

    void SetupCamera(MapModel map)
    {
        if (cameraFollowing is not { } following || mainViewMapRenderer is not { } view)
            return;
        following.SetMapSize(map.AssetData.TileInfo!.TileMap, map.AssetData.MapRange);
        var (across, down) = map.GetIsLoop();
        following.SetIsMapLoop(across, down);
        following.MoveCameraCallback = view.UpdateMapScrollIfNeed;
        following.MoveMapRenderCallback = view.OnMoveTarget;
    }

    void RegisterResidents()
    {
        foreach (var (_, figure) in residentCharaEntityList)
            Register(figure);
        if (companionPuppetEntity is { } puppet)
            Register(puppet);
        foreach (var figure in residentPartyEntityList)
        {
            figure.Hide(0);
            Register(figure);
        }
        foreach (var thing in residentMapobject)
        {
            entityList.Add(thing);
            thing.Init(default, Layer.UpperLayer, DirectionBitDown);
            thing.Hide(0);
            Register(thing);
        }
        if (scrollDummy is not { } dummy)
            return;
        Register(dummy);
        entityList.Add(dummy);
    }

    /// <summary>Chests that were opened before are open; stairs tell who goes over them.</summary>
    void EntitiesSetup(LiveList<FieldEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (
                entity is FieldTresureBox { Property: PropertyTresureBox box } chest
                && StoryFlag.Get(box.FlagId, DataStorage.Category.kTreasureFlag1) == 1
            )
            {
                chest.Open();
                SearchTileAnimRegionEnitity(box.LinkObjectId)?.ForceUpdateAnimationLastFrame();
            }
            if (entity is SwitchLayerEventEntity stairs)
                stairs.LayerChangedDelegate = OnLayerChanged;
        }
        mainViewMapRenderer?.ReflectUvDatas();
    }

    FieldTileAnimRegionEntity? SearchTileAnimRegionEnitity(int objectId) =>
        objectId == 0
            ? null
            : entityList.Find(e => e is FieldTileAnimRegionEntity && e.Property?.ObjectId == objectId) as FieldTileAnimRegionEntity;

    void SetupGimmickArea()
    {
        gimmickAreaEntityList.Clear();
        FieldEntity[] all = [.. entityList.Living()];
        foreach (var area in all.OfType<FieldGimmickAreaEntity>())
        {
            area.Setup(all);
            (area.ActivateGimmickCallback, area.DeactivateGimmickCallback) = (
                () => isActivateGimmick = true,
                () => isActivateGimmick = false
            );
            if (area is FieldDamageFloorGimmickAreaEntity hurting)
                hurting.ActivateFloorDamage = ForceActivateFloorDamage;
            if (area is FieldSlidingFloorGimmickAreaEntity floor)
                floor.StopAutoMoving = DeactivateAction;
            gimmickAreaEntityList.Add(area);
        }
        damageFloor?.SetDamageFloorAreaEntityList(gimmickAreaEntityList.Living().OfType<FieldDamageFloorGimmickAreaEntity>());
    }

    /// <summary>Those whom one can act on, with their signs.</summary>
    static IInteractiveEntity[] Interactive(LiveList<FieldEntity> entities)
    {
        var all = entities.Living().OfType<IInteractiveEntity>().Distinct().ToArray();
        foreach (var entity in all)
            if (entity.InteractiveIcon is { } icon)
                Register(icon);
        return [.. all.Where(e => e.CanAction || e is FieldCompanionEntity)];
    }

    /// <summary>After the map's script: people make room, and what lies under the player is looked at.</summary>
    public bool SetupEntities()
    {
        if (player is not { } p)
            return true;
        nonPlayerControllerManager.MoveEntityObstacles(this, p);
        footEvent?.SetupTriggerObstacles(
            nextMap?.IsRestoreData() == true ? FootEvent.SetupType.Restore : FootEvent.SetupType.MpaChange,
            p,
            footMonitoring
        );
        return true;
    }

    /// <summary>People and things that were hidden until now come onto the map.</summary>
    public void SetEventEntityGroup(string eventGroup)
    {
        if (Map is not { } map || map.GetEntitiesEvent(eventGroup) is not { Count: > 0 } entities)
            return;
        map.SetEntitiesEnable(eventGroup, true);
        foreach (var entity in entities)
            entityList.Add(entity);
        EntityManager.Instance.RegisterEntity([.. entities.Living()]);
        foreach (var wall in map.GetColliderEntitiesEvent(eventGroup) ?? new())
            colliderEntityList.Add(wall);
        map.SetupCurrentPropertyList(eventGroup);
        SetupGimmickArea();
        nonPlayerControllerManager.SetupNonPlayerControllerList([.. entities.Living()], IsCanMoveToDestPosition);
        if (Map is { } here)
            SetupCrossoverScreenAirshipEntityList(here.GetId());
        ChangeConditionCollisionEntity();
        EntitiesSetup(entities);
        mapManager.FieldEffectInstanceManager.SetupActivate(true);
        mainViewMapRenderer?.SetupActivateEffect();
        interactiveTargetObserver.AddEventGroup(Interactive(entities), [.. entities.Living().OfType<FieldRelayInteraction>()], VehicleId);
        entityEncountObserver.AddEventGroup(entities.Living());
        encounterLot.SetNonEncountPropertyList(entities.Living().Select(e => e.Property).OfType<PropertyNonEncountArea>());
        foreach (var entity in entities)
            AttachTransparentTexture(entity);
        SetupUpdateLocationEntityList();
        DelegateSwitchTargetUpdateEntity?.Invoke();
    }
}
