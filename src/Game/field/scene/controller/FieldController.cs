using Engine;
using Vorn.Camera;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map.Custom;
using Vorn.Map.Renderer;

namespace Vorn.Map;

/// <summary>Owns everything of the field: the drawn map, the player, the party's figures, those who stand on the map, and what watches their steps.</summary>
public sealed partial class FieldController : IMapAccessor, IEntityAccessor, IFilterAccessor, IPlayerAccessor
{
    /// <summary>Numbers of entities for those that belong to no map: people of the party, the player and the companion.</summary>
    public enum PuppetClones
    {
        kResidentPuppetClone1 = -1,
        kResidentPuppetClone2 = -2,
        kResidentPuppetClone3 = -3,
        kResidentPuppetClone4 = -4,
        kResidentPuppetClone5 = -5,
        kEndOfResidentPuppetClone = -1000,
        kPartyPuppetClone1 = -1001,
        kPartyPuppetClone2 = -1002,
        kPartyPuppetClone3 = -1003,
        kPartyPuppetClone4 = -1004,
        kPartyPuppetClone5 = -1005,
        kPlayerPuppetClone = -1010,
        kCompanionClonePuppet = -1020,
    }

    public const int kNotResidentPartyEntityId = -1;

    readonly MapManager mapManager;
    readonly IEventAccessor eventHandle;
    readonly BackdropColorController backdropColor = new();
    readonly FieldTouchAssetsHolder touchAssetHolder = new();
    readonly FootMonitoring footMonitoring = new();
    readonly InteractiveTargetObserver interactiveTargetObserver = new();
    readonly ContentInvalidController contentInvalidController = new();
    readonly FieldNonPlayerControllerManager nonPlayerControllerManager = new();
    FootEvent? footEvent;

    // Those who are on every map.
    readonly LiveMap<int, FieldNonPlayer> residentCharaEntityList = new();

    /// <summary>One for each position in the party.</summary>
    readonly LiveList<FieldNonPlayer> residentPartyEntityList = new();
    readonly LiveList<FieldEntity> residentMapobject = new();
    partial FieldPlayer? player { get; set; }
    partial FieldCompanionEntity? companionEntity { get; set; }
    partial FieldNonPlayer? companionPuppetEntity { get; set; }
    partial FieldScrollDummyEntity? scrollDummy { get; set; }

    // Those of the present map.
    readonly LiveList<FieldEntity> entityList = new();
    readonly LiveList<FieldColliderEntity> colliderEntityList = new();
    readonly LiveList<FieldGimmickAreaEntity> gimmickAreaEntityList = new();

    partial Node? parentTransform { get; set; }
    partial CameraFollowing? cameraFollowing { get; set; }
    partial MainViewMapRenderer? mainViewMapRenderer { get; set; }
    partial WaterViewMapRenderer? waterViewMapRenderer { get; set; }
    MapCustomProperties mainViewCustomProperties = new();

    MapModel? Map => mapManager.CurrentMapModel;

    /// <summary>The map that is being entered.</summary>
    public LoadData? nextMap { get; set; }

    /// <summary>Who reads the keys; one of them at a time.</summary>
    public LiveList<FieldPlayerController> FieldPlayerControllerList { get; } = new();

    // What the field's scene does for it.
    /// <summary>Others are there than before: those whose turn it is have to be chosen anew.</summary>
    public Action? DelegateSwitchTargetUpdateEntity { get; set; }

    /// <summary>All that a step has set off is over; told whether the player was stopped by it. False when something else happens now.</summary>
    public Func<bool, bool>? delegateFootEventFinished { get; set; }
    public Action? ShowMenuAction { get; set; }

    /// <summary>By magic or not, and chosen by the player or not.</summary>
    public Action<bool, bool>? DelegateShowGpsMenu { get; set; }
    public Action<string, string>? ShowMapTitleAction { get; set; }
    public Action? ShowHelpAction { get; set; }

    /// <summary>Waits until the companion stands, then does what it is given.</summary>
    public Action<Action?>? StartWaitMoveCompanionAction { get; set; }
    public Action<FieldPlayerController>? OnSwitchPlayerControllerCallback { get; set; }

    public FieldController(Node parent, IEventAccessor eventHandle, MapManager mapManager)
    {
        (parentTransform, this.eventHandle, this.mapManager) = (parent, eventHandle, mapManager);
        eventHandle.SetMapAccessor(this);
        eventHandle.SetEntityAccessor(this);
        eventHandle.SetPlayerAccessor(this);
        Integrator.Bind(i => (i.ScriptSource, i.mapAccessor, i.entityAccessor, i.filterAccessor) = (this, this, this, this));
        SetupCameras();

        footMonitoring.SetMapAccessor(this);
        footMonitoring.SetEntityAccessor(this);
        footMonitoring.SetEventAccessor(eventHandle);
        footMonitoring.CacheTelepoPointDelegate = OnCacheTelepoPoint;
        (encounterLot, entityEncountObserver) = (new(this), new(eventHandle));
        nonPlayerControllerManager.Init(this, this);

        FieldPlayerControllerList.Add(new Node(nameof(FieldPlayerKeyController), parent).Add<FieldPlayerKeyController>());
        foreach (var controller in FieldPlayerControllerList)
            controller.SetAccessor(this, this, this, eventHandle);
        SwitchPlayerController<FieldPlayerKeyController>();
    }

    void SetupCameras()
    {
        var cameras = CommonCamera.Instance!;
        cameras.CameraFieldMain.HalfHeight = cameras.CameraFieldTileMap.HalfHeight;
        cameras.ScreenEffectRT.HalfHeight = cameras.CameraFieldMain.HalfHeight;
        for (int floor = 0; floor < 2; floor++)
            cameras.GetTransparentRTCamera(floor, 0).HalfHeight = cameras.CameraFieldTileMap.HalfHeight;
        cameraFollowing = cameras.CameraFieldMain.Node.Get<CameraFollowing>();
    }

    static void Register(Entities entity) => EntityManager.Instance.RegisterEntity(entity);

    /// <summary>For a game that is being saved.</summary>
    public void SaveSetupParameters(bool isClearSave)
    {
        var saved = SaveMapManager.Instance;
        saved.SaveData.MapId = Map?.GetId() ?? 0;
        if (player is { } p)
            saved.SetPlayerEntity(p, this);
        if (HasCompanion && companionEntity is { } companion)
            saved.SetCompanionEntity(companion, this);
        (saved.SaveData.TransportationId, saved.SaveData.ViewType) = (VehicleId, (int)MapViewType);
        (saved.SaveData.MoveCount, saved.SaveData.SubtractSteps) = (encounterLot.GetMoveCount(), encounterLot.GetSubtractSteps());
        transportation.OverrideData(this, Data.OwnedTransportationList);
        saved.SaveData.TelepoCacheData = isClearSave ? "" : telepoCache.GetDataFormat();
        saved.SaveData.PointIn = -1;
    }

    public void Destroy()
    {
        MapClearAll();
        foreach (var task in fieldEventActionkList)
            TaskManager.Instance.TerminateTask(task);
        fieldEventActionkList.Clear();
        footMonitoring.Destroy();
        interactiveTargetObserver.Destroy();
        nonPlayerControllerManager.Destroy();
        filterManager.Destroy();
        backdropColor.Destroy();
        foreach (var controller in FieldPlayerControllerList)
            controller.Node.Destroy();
        foreach (var renderer in new BaseMapRenderer?[] { mainViewMapRenderer, waterViewMapRenderer, miniMapViewMapRenderer })
            renderer?.Node.Destroy();
        (
            DelegateSwitchTargetUpdateEntity,
            delegateFootEventFinished,
            ShowMenuAction,
            DelegateShowGpsMenu,
            ShowMapTitleAction,
            ShowHelpAction,
            StartWaitMoveCompanionAction
        ) = (null, null, null, null, null, null, null);
        Integrator.Bind(i => (i.ScriptSource, i.mapAccessor, i.entityAccessor, i.filterAccessor) = (null, null, null, null));
    }
}
