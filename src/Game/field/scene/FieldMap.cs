/*
 * Builds the field controller in SetUp, hangs the key handling and the menus on its callbacks, and
 * afterwards follows the main game: StateInit, StateUpdate and StateExit get the state and pass it
 * on to the matching part of the field. The Player and Menu states have state machines of their
 * own, updated only while the game is in them. Before SetUp has made the controller and after
 * DestroyInstance, fieldController is null and the updates do nothing. DestroyInstance takes back
 * much of what SetUp has entered in shared managers.
 */
using System.Input;
using Engine;
using Serial;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems.Indicator;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>The field as a part of the main game: it makes the field controller, and tells it in each state of the game what is to move.</summary>
public sealed partial class FieldMap : MainGamePart
{
    public const string ArgumentsKeyMapLoadData = "MapLoadData",
        ArgumentsKeyMapReterunBattle = "MapReterunBattle",
        ArgumentsKeyMapReturnMenu = "MapReturnMenu",
        ArgumentsMenuReturnMonsterLibrary = "MenuReturnMonsterLibrary";

    readonly InputDevice inputDevice = new();
    FieldController? fieldController;
    IEventAccessor? eventProcedure;
    HelpTimerObserver? helpTimerObserver;

    partial Node renderers { get; set; }
    partial Node map { get; set; }
    partial Canvas titles { get; set; }
    partial MapTitle mapTitle { get; set; }
    partial Canvas trouble { get; set; }
    partial Label problem { get; set; }

    protected override ReadOnlySpan<Canvas?> Canvases => new Canvas?[] { titles, trouble };

    static Arguments CreateArguments(string? key, int value = 1)
    {
        var arguments = new Arguments();
        if (key != null)
            arguments.SetInt(key, value);
        return arguments;
    }

    /// <summary>
    /// False is stored as 0, which InitPlayer takes for no return, as it asks for more than 0.
    /// </summary>
    public static Arguments CreateReterunArguments(bool returnBattle) =>
        CreateArguments(ArgumentsKeyMapReterunBattle, returnBattle ? 1 : 0);

    public static Arguments CreateRetruenMenuArguemtns() => CreateArguments(ArgumentsKeyMapReturnMenu);

    /// <summary>
    /// Spread over ticks until the resources are loaded; the rest runs in one go. The controller
    /// comes before all that is joined to it, and the player states must exist before StateInit
    /// first changes to one of them.
    /// </summary>
    protected override IEnumerator<Tick> SetUp()
    {
        var resident = FieldResourceLoader.Instance.Load();
        while (!resident.IsCompleted)
            yield return Tick.Next;

        var maps = MapLoadProcessor.GetMapManager();
        maps.SetRootTransform(map);
        eventProcedure = Game!.GetEventProcedureHandle()!;
        fieldController = new(Node, eventProcedure, maps)
        {
            DelegateSwitchTargetUpdateEntity = () => SwitchTargetUpdateEntity(Game!.CurrentState()),
            ShowMenuAction = ShowMenu,
            DelegateShowGpsMenu = ShowGpsMenu,
            ShowMapTitleAction = mapTitle.Show,
            ShowHelpAction = ShowLessons,
            StartWaitMoveCompanionAction = StartWaitMoveCompanion,
            OnSwitchPlayerControllerCallback = OnSwitchPlayerController,
        };
        // At the end of a step this runs what Request has put aside.
        fieldController.Steps.Finished = ExecuteUiOperationAfterMovingFinished;
        fieldController.CreateObjectInstance(renderers);
        MapScreenShotProcedure.Instance.Init(fieldController.Pictures);
        SaveMapManager.Instance.DelegateSetupParameters = fieldController.SaveSetupParameters;
        foreach (var controller in fieldController.FieldPlayerControllerList)
            inputDevice.AddListener(controller);
        inputDevice.Init(Node);
        inputDevice.MouseLeads = fieldController.WalkWithMouse;
        JoinTitle(fieldController, eventProcedure);
        CreatePlayerStates();
        CreateMenuStates();
        MapUIManager.Instance.Join(fieldController, fieldController);
        helpTimerObserver = new(fieldController, MapUIManager.Instance.ShowHelp);

        // The first map comes from the saved data. It is only left in nextMap here, and its script
        // reserved if there is one; RestoreSaveData must run before ScriptName is read.
        var first = new LoadData();
        first.RestoreSaveData();
        fieldController.nextMap = first;
        if (first.ScriptName is { Length: > 0 } script)
            Interpreter.Integrator.Instance?.ReserveScript(script);
    }

    /// <summary>
    /// Read by JoinTitle and DestroyInstance alike, so whatever is added here is given the map and
    /// also loses it at the end.
    /// </summary>
    static Serial.Template.Map.FieldPlugIn[] TitleRules =>
        [ProviderManager.Instance.MapAction, ProviderManager.Instance.InputDeviceListener, ProviderManager.Instance.TransportationEvent];

    void JoinTitle(FieldController field, IEventAccessor events)
    {
        foreach (var rules in TitleRules)
        {
            rules.SetSceneHandle(Game);
            rules.SetEventHandle(events);
            rules.SetMapHandle(field);
            rules.SetEntityHandle(field);
        }
        inputDevice.AddListener(ProviderManager.Instance.InputDeviceListener);
        ProviderManager.Instance.TransportationEvent.Initialize();
    }

    static void SwitchTargetUpdateEntity(State state) =>
        EntityManager.Instance.SwitchCurrentUpdateTargetEntities(SubSceneManagerMainGame.GetEntityAttribute(state), true);

    /// <summary>
    /// False also during Resume, the companion's wait and the quit question, though the game's
    /// state is Player then.
    /// </summary>
    public override bool IsPlayable() => playerStateMachine.Current == PlayerState.Play;

    /// <summary>
    /// A missing part makes this false, for null is equal neither to true nor to false.
    /// </summary>
    bool IsGameUiOperable() =>
        Game?.CurrentState() == State.Player && fieldController?.IsCanPlayerOperation() == true && eventProcedure?.IsRunningAction == false;

    public override void StateInit(State state)
    {
        // Player is left out because InitPlayerStatePlay switches the keys on itself, which after
        // a battle is only after the fade-in.
        if (state != State.Player)
            inputDevice.SetActive(false);
        switch (state)
        {
            case State.ChangeMap:
                InitChangeMap();
                break;
            case State.Player:
                InitPlayer();
                break;
            case State.Menu:
                InitMenu();
                break;
            case State.Event:
                SystemIndicator.Instance?.Hide();
                break;
            // Without a companion no case fits, and only the switch of entities below is done.
            case State.Transport when fieldController?.GetCompanionEntity() is FieldCompanionEntity companion:
                companion.IsStopUpdate = false;
                companion.ResumeMove();
                break;
        }
        SwitchTargetUpdateEntity(state);
    }

    public override void StateUpdate(State state)
    {
        if (fieldController is not { } field)
            return;
        if (state is State.Event or State.Message)
            MapUIManager.Instance.NoteTalk();
        switch (state)
        {
            case State.FieldReady:
                EntityManager.Instance.UpdateEntities();
                Show(field);
                break;
            case State.Player:
                if (Game is { SubScenesReady: true })
                    playerStateMachine.Update();
                break;
            case State.Transport or State.Gimmick or State.Event:
                TimerInstanceManager.Instance.UpdateTimer(state);
                FieldStep(field);
                break;
            // The field moves on while a message is shown, but UpdateTimer is not called, unlike
            // in the case above.
            case State.Message:
                FieldStep(field);
                break;
            case State.Menu:
                menuStateMachine.Update();
                break;
        }
    }

    public override void StateExit(State state)
    {
        switch (state)
        {
            case State.Player:
                mapTitle.Close();
                // Ends whatever the player was doing, so that nothing of Play or of a wait goes on
                // in the next state.
                playerStateMachine.Change(PlayerState.None);
                fieldController?.ExitPlayer();
                break;
            case State.Menu:
                fieldController?.ChangeAssetPartyCharacter(true);
                break;
        }
    }

    protected override void OnLateUpdate() => fieldController?.LateUpdateController();

    protected override void OnFixedStep()
    {
        if (fieldController != null)
            FieldController.FixedUpdateController();
    }

    /// <summary>During battles it is not drawn, but stays where it is.</summary>
    public override void SetEnable(bool isEnable)
    {
        // An empty list means that the field is drawn. Hiding twice returns here: with 5 parts
        // hidden, false == (5 == 0) is true, so the list is not filled again.
        if (isEnable == (hidden.Count == 0))
            return;
        if (isEnable)
        {
            foreach (var part in hidden)
                part.Enabled = true;
            hidden.Clear();
            return;
        }
        // Only parts that were on are noted, so that those which were off before the battle stay
        // off after it.
        foreach (var part in Node.Gather<Component>(asleep: true))
            if (part is Renderer or Graphic && part.Enabled)
            {
                hidden.Add(part);
                part.Enabled = false;
            }
    }

    [MayBeEmpty]
    readonly LiveList<Component> hidden = new();

    public override void DestroyInstance()
    {
        FrontRenderTarget.ClearRenderTex(FrontRenderTarget.Type.kField);
        base.DestroyInstance();
        // What shared managers hold of this field is taken away first, while the controller still
        // exists; then the controller goes, and after it the map manager.
        SaveMapManager.Instance.DelegateSetupParameters = null;
        (MenuManager.s_menu_accessor, MenuManager.s_on_close_action) = (null, null);
        MapUIManager.Instance.Join(null, null);
        helpTimerObserver?.Destroy();
        MapScreenShotProcedure.Instance.Destroy();
        foreach (var rules in TitleRules)
            rules.SetMapHandle(null);
        fieldController?.Destroy();
        fieldController = null;
        MapLoadProcessor.DestroyMapManager();
        uiRemoteControl.Destroy();
        playerStateMachine.Destroy();
        menuStateMachine.Destroy();
    }
}
