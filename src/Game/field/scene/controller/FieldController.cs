using System.Numerics;
using Engine;
using Vorn.Interpreter;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>
/// The field: it joins its parts, puts them onto each map, and leads them through a frame. For scripts and events it is the front of all of them.
/// </summary>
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
    readonly FieldTouchAssetsHolder touchAssetHolder = new();
    readonly ContentInvalidController contentInvalidController = new();

    public FieldGround Ground { get; }
    public FieldEntities Entities { get; }
    public FieldParty Party { get; }
    public FieldCompanion Companion { get; }
    public FieldSteps Steps { get; }
    public FieldEncounters Encounters { get; }
    public FieldVehicles Vehicles { get; }
    public FieldBoarding Boarding { get; }
    public FieldFlight Flight { get; }
    public FieldView View { get; }
    public FieldPlacement Placement { get; }
    public FieldMinimap Minimap { get; }
    public FieldPictures Pictures { get; }
    public FieldLooks Looks { get; }
    public FieldMusic Music { get; }
    public FieldArrival Arrival { get; }

    /// <summary>The map that is being entered.</summary>
    public LoadData? nextMap { get; set; }

    /// <summary>Who reads the keys; one of them at a time.</summary>
    public LiveList<FieldPlayerController> FieldPlayerControllerList { get; } = new();

    // What the field's scene does for it.
    /// <summary>Others are there than before: those whose turn it is have to be chosen anew.</summary>
    public Action? DelegateSwitchTargetUpdateEntity { get; set; }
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
        (this.eventHandle, this.mapManager) = (eventHandle, mapManager);
        var transportation = new TransportationController();
        Ground = new(mapManager);
        View = new(Ground, mapManager);
        Placement = new(Ground, View);
        Minimap = new(Ground, View, Placement, mapManager);
        Pictures = new(Ground, View, Placement, Minimap);
        Looks = new(View);
        Entities = new(Ground, View);
        Party = new(mapManager, transportation, View, Entities);
        Companion = new(mapManager, Party, Entities, Placement);
        Vehicles = new(this, transportation, mapManager);
        Boarding = new(this, transportation, eventHandle);
        Flight = new(this, transportation);
        Encounters = new(Ground, this, eventHandle);
        Steps = new(this, eventHandle);
        Music = new(Ground, transportation);
        Arrival = new(Ground, Entities, View, Steps.TelepoCache);

        eventHandle.SetMapAccessor(this);
        eventHandle.SetEntityAccessor(this);
        eventHandle.SetPlayerAccessor(this);
        eventHandle.SetSubmarineController(Flight.Submarine);
        Integrator.Bind(i => (i.ScriptSource, i.mapAccessor, i.entityAccessor, i.filterAccessor) = (this, this, this, this));
        Entities.Walkers.Init(this, this);
        Add<FieldPlayerKeyController>();
        Add<FieldPlayerKeyTwoStepController>();
        Add<FieldPlayerKeyAirshipController>();
        Add<FieldPlayerKeyGroundBirdController>();
        Add<FieldPlayerTouchVectorMoveController>();
        Add<FieldPlayerTouchRouteMoveController>();
        Add<FieldPlayerTouchAirshipController>();
        Add<FieldPlayerTouchGroundBirdController>();
        foreach (var controller in FieldPlayerControllerList)
            controller.SetAccessor(this, this, this, eventHandle);
        SwitchWalkingController();
        void Add<T>()
            where T : FieldPlayerController, new() => FieldPlayerControllerList.Add(new Node(typeof(T).Name, parent).Add<T>());
    }

    /// <summary>Once, for all maps: what draws them, and who is on all of them.</summary>
    public void CreateObjectInstance(Node renderers)
    {
        View.Create(renderers, Party.Create());
        Companion.Create(Steps.OnCompanionHitCollider);
        touchAssetHolder.CreateTapObjectInstance(mapManager.RootObject!);
        TouchRoute?.SetTapResource(touchAssetHolder);
        Looks.Create(mapManager.RootObject!);
        Entities.CreateResidents(mapManager);
        Vehicles.Create();
        Flight.Create(renderers, mapManager.RootObject!);
        Flight.Taxi.CreateShadowObject(mapManager);
    }

    FieldPlayerTouchRouteMoveController? TouchRoute =>
        FieldPlayerControllerList.Find(static c => c is FieldPlayerTouchRouteMoveController) as FieldPlayerTouchRouteMoveController;

    /// <summary>Whoever flies goes on flying; on the ground one walks: with keys, to where a finger taps, or where it pulls.</summary>
    public void SwitchWalkingController()
    {
        if (View.MapViewType == ViewType.Bird && Vehicles.Current is { IsPlane: true })
            Serial.ProviderManager.Instance.PlayerControllerSwitchLogic.OnSwitchBirdView(this, true);
        else if (!SystemConfig.Instance.IsTouchOperation())
            SwitchPlayerController<FieldPlayerKeyController>();
        else if (SaveMapManager.Instance.SaveData.TapMode)
            SwitchPlayerController<FieldPlayerTouchRouteMoveController>();
        else
            SwitchPlayerController<FieldPlayerTouchVectorMoveController>();
    }

    /// <summary>With keys one walks to where one clicks, too, until a key is pressed again.</summary>
    public void WalkWithMouse(bool isWanted)
    {
        switch (ActivePlayerController)
        {
            case FieldPlayerTouchBaseController when !isWanted:
                SwitchWalkingController();
                break;
            case FieldPlayerKeyAirshipController when isWanted:
                SwitchPlayerController<FieldPlayerTouchAirshipController>();
                break;
            case FieldPlayerKeyController when isWanted && View.MapViewType == ViewType.Bird:
                SwitchPlayerController<FieldPlayerTouchVectorMoveController>();
                break;
            case FieldPlayerKeyController when isWanted:
                SwitchPlayerController<FieldPlayerTouchRouteMoveController>();
                break;
        }
    }

    /// <summary>The player has pointed at a place on the map.</summary>
    public void LeadTo(Vector2 place)
    {
        if (View.MapViewType == ViewType.Bird || Vehicles.Current is not { IsOnFoot: true })
            return;
        SaveMapManager.Instance.SaveData.TapMode |= SystemConfig.Instance.IsTouchOperation(); // taps lead from now on, and the button says so
        SwitchPlayerController<FieldPlayerTouchRouteMoveController>();
        TouchRoute?.LeadTo(new(place, 0));
    }

    /// <summary>Who reads the keys now.</summary>
    public FieldPlayerController? ActivePlayerController => FieldPlayerControllerList.Find(c => c.InputEnable);

    /// <summary>From now on only this kind of control listens.</summary>
    public void SwitchPlayerController<T>()
        where T : FieldPlayerController
    {
        FieldPlayerController? active = null;
        foreach (var controller in FieldPlayerControllerList)
        {
            controller.SwitchInputEnable(controller is T);
            if (controller.InputEnable)
                active ??= controller;
        }
        if (active != null)
            OnSwitchPlayerControllerCallback?.Invoke(active);
    }

    /// <summary>For a game that is being saved.</summary>
    public void SaveSetupParameters(bool isClearSave)
    {
        Flight.Taxi.Skip();
        var saved = SaveMapManager.Instance;
        saved.SaveData.MapId = Ground.MapId;
        if (Party.Player is { } player)
            saved.SetPlayerEntity(player, this);
        if (Companion.Entity is { } companion)
            saved.SetCompanionEntity(companion, this);
        (saved.SaveData.TransportationId, saved.SaveData.ViewType) = (Vehicles.CurrentId, (int)View.MapViewType);
        saved.SaveData.MoveCount = Encounters.Lottery.GetMoveCount();
        saved.SaveData.SubtractSteps = Encounters.Lottery.GetSubtractSteps();
        Vehicles.Fleet.OverrideData(this, UserDataManager.Instance.OwnedTransportationList);
        saved.SaveData.TelepoCacheData = isClearSave ? "" : Steps.TelepoCache.GetDataFormat();
        saved.SaveData.PointIn = -1;
        saved.SaveData.SceneGroups =
            saved.SaveData.Scene == "" || Ground.Map is not { } map ? [] : [.. map.ShownGroups.Where(map.IsAnybodyLeft)];
    }

    public void Destroy()
    {
        ResetMap();
        MapClean();
        Vehicles.Fleet.ClearCurrentTransport();
        foreach (var task in fieldEventActionkList)
            TaskManager.Instance.TerminateTask(task);
        fieldEventActionkList.Clear();
        Steps.Monitoring.Destroy();
        Entities.Destroy();
        Looks.Destroy();
        foreach (var controller in FieldPlayerControllerList)
            controller.Node.Destroy();
        Flight.Destroy();
        View.Destroy();
        Minimap.Destroy();
        (
            DelegateSwitchTargetUpdateEntity,
            Steps.Finished,
            ShowMenuAction,
            DelegateShowGpsMenu,
            ShowMapTitleAction,
            ShowHelpAction,
            StartWaitMoveCompanionAction
        ) = (null, null, null, null, null, null, null);
        Integrator.Bind(i => (i.ScriptSource, i.mapAccessor, i.entityAccessor, i.filterAccessor) = (null, null, null, null));
    }
}
