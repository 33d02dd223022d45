/*
 * Runs the title as a state machine: CreateState registers the start screen and the menus, and a
 * coroutine adds the windows behind the commands one per frame. OnUpdate drives the current state,
 * and ChangeState moves to another while keeping the game state tracker in step. The start screen
 * waits for a fresh key press, a click or a press remembered from earlier, then Start leads to the
 * main menu. There the menu controller hands the chosen command to SetCommand, which turns it into
 * the next state. Windows cover the title through SetEnableTitleWindow and return to a menu when
 * they close. Initialize must come first, since the machine does not exist before it.
 */
using System.Fade;
using Engine;
using Misc;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.Systems.Network;

namespace Vorn.UI.KeyInput;

/// <summary>The title for keys and pads: the start prompt, the menus, the windows behind their commands, and the way into the game.</summary>
public sealed partial class TitleWindowController : Component
{
    public enum State
    {
        None,
        ShortcutCommand,
        Infomation,
        Select,
        LoadGame,
        NewGame,
        Option,
        Web,
        News,
        Config,
        Extra,
        PictureBook,
        SoundPlayer,
        Gallery,
        License,
        ShoreLog,
        EndGamePopup,
    }

    /// <summary>
    /// The states that the tracker knows as places of their own. A state missing here, such as
    /// Select or News, only takes the former place away.
    /// </summary>
    static readonly Dictionary<State, GameSubStates> places = new()
    {
        [State.LoadGame] = GameSubStates.Title_LoadGame,
        [State.NewGame] = GameSubStates.Title_NewGame,
        [State.Extra] = GameSubStates.Title_Extra,
        [State.Option] = GameSubStates.Title_Options,
        [State.Config] = GameSubStates.Title_Config,
    };

    /// <summary>Where the commands lead.</summary>
    static readonly Dictionary<TitleCommandId, State> goals = new()
    {
        [TitleCommandId.LoadGame] = State.LoadGame,
        [TitleCommandId.NewGame] = State.NewGame,
        [TitleCommandId.Extra] = State.Extra,
        [TitleCommandId.Option] = State.Option,
        [TitleCommandId.PictureBook] = State.PictureBook,
        [TitleCommandId.SoundPlayer] = State.SoundPlayer,
        [TitleCommandId.Gallery] = State.Gallery,
        [TitleCommandId.ExtraBack] = State.Select,
        [TitleCommandId.Config] = State.Config,
        [TitleCommandId.License] = State.License,
        [TitleCommandId.CloudSave] = State.ShoreLog,
        [TitleCommandId.Web] = State.Web,
        [TitleCommandId.Back] = State.Select,
    };

    /// <summary>
    /// Filled over several frames and without the windows that could not be created, so look a
    /// window up before relying on it.
    /// </summary>
    readonly Dictionary<State, ITitleSubScreen> subScreens = [];
    /// <summary>
    /// Null before Initialize, and also while FreezeStateMachine has put the machine aside; updates
    /// and state changes then do nothing to it.
    /// </summary>
    StateMachine<State>? stateMachine;

    /// <summary>All keys were up since the last decision, so that one press does not decide twice.</summary>
    bool keyReleased;

    /// <summary>A key was pressed in the splash, while the picture faded, or before all was loaded.</summary>
    bool isCalledBack;
    /// <summary>
    /// The first tells Start that the main menu's cursor already has its place, the second that the
    /// scene was entered with arguments, the third that a message stands in for the new game
    /// window.
    /// </summary>
    bool cursorInitialized,
        returnedFromOutGame,
        isIncomplete;

    partial TitleWindowView view { get; set; }
    partial TitleMenuCommandController commandController { get; set; }
    partial Node titleScreentParent { get; set; }
    partial Node leave { get; set; }
    partial CommonPopup? notice { get; set; }
    partial Node? subScreenParent { get; set; }
    partial Button screenButton { get; set; }
    public ITitleSceneAccessor? TitleAccessor { get; set; }

    static Arguments? SceneArguments => SceneManager.Instance.GetArguments();
    static SubSceneManagerTitle? SubScene => SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerTitle;

    public void Initialize(Node? subScreenParent)
    {
        this.subScreenParent = subScreenParent;
        view.Initialize();
        commandController.Initialize(new TitleCommandData().Contents, CanOpen);
        CreateState();
        // The machine is passed along because freezing can empty the field while the coroutine
        // still runs; the states then go into the right machine all the same.
        Run(InitializeSubScreen(stateMachine!));
        returnedFromOutGame = SceneArguments is not null;
        // A press made before this scene counts as one made here, so UpdateNone goes on to the
        // menu without another.
        isCalledBack = SceneTitle.IsHurried;
        ChangeState(returnedFromOutGame ? State.ShortcutCommand : State.Infomation);
    }

    /// <summary>The windows behind the commands, each in a frame of its own, so that none of them takes long.</summary>
    IEnumerator<Wait> InitializeSubScreen(StateMachine<State> states)
    {
        foreach (
            var (state, group, name) in ((State, string, string)[])
                [
                    (State.LoadGame, UIResourceLoader.GroupName.LoadGame, "loadGame"),
                    (State.NewGame, UIResourceLoader.GroupName.NewGame, "new_game"),
                    (State.Config, UIResourceLoader.GroupName.Option, "option"),
                    (State.License, UIResourceLoader.GroupName.License, "license_window"),
                    (State.News, UIResourceLoader.GroupName.License, "license_window"),
                    (State.ShoreLog, UIResourceLoader.GroupName.LoadGame, "shore_log"),
                ]
        )
        {
            // Waiting comes before the work, so even the first window is not built in the frame of
            // Initialize.
            yield return Wait.Frame;
            if (subScreenParent is not { } parent || UIResourceLoader.Create<ITitleSubScreen>(group, name, parent) is not { } screen)
            {
                // Other windows may be missing, and CanOpen then answers no for their commands.
                // Without a new game window the state is still added, with a message in its place.
                if (state == State.NewGame)
                    TellWhyNot(states, $"{group}/{name}");
                continue;
            }
            // News and licence share one layout; only the reading put in before Initialize tells
            // them apart.
            if (state == State.News && screen is ReadingWindow window)
                window.Reading = new News();
            screen.Initialize(this);
            subScreens.Add(state, screen);
            // There is no exit action, so a window has to hide itself before or while it leads to
            // another state.
            states.Add(state, () => screen.SetActive(true), screen.UpdateController);
            // Looks up the command that leads to this state: ShoreLog gives CloudSave, so
            // cancelling opens the options with the cursor on CloudSave. First throws if goals has
            // no entry for the state. The news get their way back in OpenNews.
            if (state is not (State.LoadGame or State.NewGame or State.News)) // the others belong to the options
                screen.OnKeyCancel = () => ReturnTo(goals.First(g => g.Value == state).Key);
        }
    }

    /// <summary>Nobody should stand before a title that only beeps.</summary>
    void TellWhyNot(StateMachine<State> states, string missing)
    {
        isIncomplete = true;
        string why = $"{MenuText.Of("MENU_TITLE_INCOMPLETE")}\n{missing}";
        states.Add(
            State.NewGame,
            () => notice = CommonPopup.Tell(why, () => ChangeState(State.Select)),
            () => notice?.UpdateCommand(),
            () => notice?.Close()
        );
    }

    /// <summary>
    /// Holds only the states that need no window of their own; InitializeSubScreen adds the rest to
    /// the same machine.
    /// </summary>
    void CreateState()
    {
        stateMachine = new();
        stateMachine.Add(State.None, InitNone, UpdateNone);
        stateMachine.Add(State.ShortcutCommand, InitShortcutCommand, UpdateShortcutCommand);
        // A mere passage: its first update goes on to the start screen.
        stateMachine.Add(State.Infomation, update: () => ChangeState(State.None));
        stateMachine.Add(State.Select, InitSelect, UpdateSelect);
        stateMachine.Add(State.Option, () => OpenMenu(TitleCommandId.Option), commandController.UpdateController);
        stateMachine.Add(State.Web, OpenWebMenu, commandController.UpdateController);
        stateMachine.Add(State.Extra, () => OpenMenu(TitleCommandId.Extra), commandController.UpdateController);
        // The three extras scenes have no update, so no key is handled here while the scene
        // changes.
        stateMachine.Add(State.PictureBook, () => TitleAccessor?.GotoPictureBook());
        stateMachine.Add(State.SoundPlayer, () => TitleAccessor?.GotoSoundPlayer());
        stateMachine.Add(State.Gallery, () => TitleAccessor?.GotoGallery());
        stateMachine.Add(State.EndGamePopup, InitEndGamePopup);
    }

    /// <summary>Also tells the tracker, from which others learn where the player is.</summary>
    void ChangeState(State state)
    {
        if (GameStateTracker.Instance is { } tracker)
        {
            // Popping before pushing keeps one title place at a time: from Option to Config,
            // Title_Options goes and Title_Config comes. A substate that is not from this table is
            // left alone.
            if (places.ContainsValue(tracker.CurrentSubState))
                tracker.PopSubState();
            if (places.TryGetValue(state, out var place))
                tracker.PushSubState(GameStates.Title, place);
        }
        // Comes after the tracker, so a state's enter action already finds the new place there.
        stateMachine?.Change(state);
    }

    protected override void OnUpdate() => stateMachine?.Update();

    /// <summary>The windows behind the commands cover the title, and bring it back when they close.</summary>
    public void SetEnableTitleWindow(bool isEnable)
    {
        titleScreentParent.Active = isEnable;
        subScreenParent?.Active = !isEnable;
        view.backgroudImage?.Active = !isEnable;
        // Only uncovering changes the state. Covering happens from within the enter action of a
        // window's state, which has to stay current.
        if (isEnable)
            ChangeState(State.Select);
    }

    // The start screen

    void InitNone()
    {
        MiscAssetDescAccessor.Instance.AdvertisementDemo?.Setup(this);
        // Hiding the start prompt also makes UpdateNone take its first step again: it offers the
        // news or shows the prompt and arms the button.
        view.backgroudImage?.Active = view.startParent.Active = view.menuParent.Active = false;
        screenButton.Node.Active = true;
        // The menu's handlers would otherwise outlive the menu, as the same controller serves them
        // all.
        commandController.OnKeyAction = null;
        commandController.OnKeyCancel = null;
    }

    void UpdateNone()
    {
        // Until the fade and the loading are done, presses are only remembered.
        if (!IsReady())
        {
            Hurry();
            return;
        }
        // The prompt is still hidden, so this is the first ready update since the state was
        // entered.
        if (!view.startParent.Active)
        {
            // With a demo present the news never open by themselves. The state on return is None,
            // whose enter action hides the prompt, so this test runs once more.
            if (Notice.OpensByItself && MiscAssetDescAccessor.Instance.AdvertisementDemo is null && subScreens.ContainsKey(State.News))
            {
                OpenNews(State.None);
                return;
            }
            view.startParent.Active = true;
            screenButton.Clicked = Start;
        }
        if (NeedPause())
        {
            keyReleased = isCalledBack = false; // the key that ends the pause does no more
            return;
        }
        // Escape is asked about first, since as a held key it would start the menu. Otherwise
        // either a fresh press starts it, or a remembered one as soon as the picture is faded in.
        if (AsksToQuit())
            ChangeState(State.EndGamePopup);
        else if (keyReleased && Engine.Input.AnyHeld || isCalledBack && FadeManager.Instance!.IsStateFadeIn())
            Start();
        // Set last, so the test above sees the value of the update before. A key held since an
        // earlier screen does nothing; after one update with all keys up, the next press counts.
        keyReleased = !Engine.Input.AnyHeld;
    }

    /// <summary>Whoever presses a key before the title is there does not want to watch it come, but the menu.</summary>
    void Hurry()
    {
        bool isHeld = Engine.Input.AnyHeld;
        if (isHeld && keyReleased)
        {
            // Remembered even when the fade can't be shortened yet; UpdateNone acts on it once the
            // title is ready.
            isCalledBack = true;
            bool isComing = !view.startParent.Active && !FadeManager.Instance!.IsFadeFinish(); // otherwise it fades into the demo
            // Fading in before all is loaded would show an unfinished title.
            if (isComing && PreloadCheck())
                FadeManager.Instance!.FadeIn(SceneTitle.kHurriedFadeTime);
        }
        keyReleased = !isHeld;
    }

    /// <summary>
    /// A missing fade manager gives null, which is not true, so the title then counts as not ready.
    /// </summary>
    static bool IsReady() => FadeManager.Instance?.IsFadeFinish() == true && PreloadCheck();

    /// <summary>
    /// Also false while the current scene is not the title's.
    /// </summary>
    static bool PreloadCheck() => SceneTitle.PreloadIsFinished() && SubScene?.InitTitleCompleteFlag == true;

    /// <summary>
    /// Reached by key, by click or by a remembered press.
    /// </summary>
    void Start()
    {
        // A second click must not start again; UpdateNone sets the handler anew when the prompt
        // next appears.
        screenButton.Clicked = null;
        isCalledBack = false;
        leave.Active = false;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        ChangeState(State.Select);
        // On later visits the cursor is left to the menu controller. This has to follow the change
        // of state, because InitSelect loads the commands among which the cursor is placed.
        if (cursorInitialized)
            return;
        // Starts on loading if there is a saved game to load, otherwise on a new game.
        commandController.SetCursor(CanOpen(TitleCommandId.LoadGame) ? TitleCommandId.LoadGame : TitleCommandId.NewGame);
        cursorInitialized = true;
    }

    // The menus

    void InitSelect()
    {
        screenButton.Node.Active = view.startParent.Active = false;
        view.menuParent.Active = titleScreentParent.Active = true;
        subScreenParent?.Active = false;
        // Back stands for the main menu itself, as it does in goals.
        commandController.SetCommand(TitleCommandId.Back);
        commandController.OnKeyAction = SetCommand;
        // The way back to the start screen exists only where the settings allow it; without
        // settings cancel does nothing.
        commandController.OnKeyCancel = MiscAssetDescAccessor.Desc?.free_idling_title == true ? BackToStart : null;
    }

    void BackToStart()
    {
        MenuSound.Play(SystemSeDefine.CancelId);
        ChangeState(State.None);
        // The cancel key is probably still down, and without this the start screen could take it
        // for a new press.
        keyReleased = false;
    }

    void UpdateSelect()
    {
        // Appears once all keys are up and then stays, whatever is pressed, until Start or
        // OpenMenu hides it.
        leave.Active |= !Engine.Input.AnyHeld;
        if (AsksToQuit())
            ChangeState(State.EndGamePopup);
        else if (!NeedPause())
            commandController.UpdateController();
    }

    /// <summary>The extras' scenes and the window of a command must be there.</summary>
    bool CanOpen(TitleCommandId id) =>
        id switch
        {
            TitleCommandId.LoadGame => subScreens.GetValueOrDefault(State.LoadGame)?.IsAvailable == true,
            TitleCommandId.Config => subScreens.ContainsKey(State.Config),
            TitleCommandId.NewGame => isIncomplete || subScreens.ContainsKey(State.NewGame),
            TitleCommandId.CloudSave => subScreens.ContainsKey(State.ShoreLog),
            TitleCommandId.News => subScreens.ContainsKey(State.News),
            _ => true,
        };

    /// <summary>
    /// Shared by the options, extras and web menus; cancel leads to the main menu unless the caller
    /// replaces the handler afterwards.
    /// </summary>
    void OpenMenu(TitleCommandId menu)
    {
        leave.Active = false; // Escape leads one step back from here
        screenButton.Node.Active = false;
        commandController.SetCommand(menu);
        commandController.SetFirstCursor();
        commandController.OnKeyAction = SetCommand;
        commandController.OnKeyCancel = () =>
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            ChangeState(State.Select);
        };
    }

    void OpenWebMenu()
    {
        OpenMenu(TitleCommandId.Web);
        // Replaces the handler that OpenMenu has just set, because this menu hangs below the
        // options and not the main menu.
        commandController.OnKeyCancel = () =>
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            ReturnTo(TitleCommandId.Web);
        };
    }

    /// <param name="next">Where the player is when he has read them.</param>
    void OpenNews(State next)
    {
        // Needs the news window, or the lookup below throws: UpdateNone checks for it, and CanOpen
        // reports it for the menu.
        Notice.MarkRead();
        // Set at each opening, since the start screen and the main menu both lead here and each
        // wants the player back.
        subScreens[State.News].OnKeyCancel = () => ChangeState(next);
        ChangeState(State.News);
    }

    /// <summary>
    /// A command with an address opens it and leaves the state as it is. The commands that need
    /// more than a change of state come next, the rest go through goals, and one found nowhere is
    /// ignored.
    /// </summary>
    void SetCommand(TitleCommandId id)
    {
        if (TitleMenuCommandController.AddressOf(id) is not "" and var address)
            Device.Open(address);
        else if (id == TitleCommandId.SettingConfigBack)
            ReturnTo(TitleCommandId.Web);
        else if (id == TitleCommandId.News)
            OpenNews(State.Select);
        else if (goals.TryGetValue(id, out var next))
            ChangeState(next);
    }

    /// <summary>From a window of the options back to its command.</summary>
    void ReturnTo(TitleCommandId command)
    {
        // The state goes first: entering it puts the cursor on the first command, which would undo
        // the line below.
        ChangeState(State.Option);
        commandController.SetCursor(command);
    }

    // Back from an extras scene

    void InitShortcutCommand()
    {
        view.backgroudImage?.Active = view.menuParent.Active = false;
        // The cursor counts as placed, because the update puts it where the player came from; it
        // takes that back if he came from elsewhere.
        view.startParent.Active = cursorInitialized = true;
    }

    void UpdateShortcutCommand()
    {
        if (!PreloadCheck())
            return;
        // Missing arguments or a missing entry give -1, which is handled like any command outside
        // the three extras.
        var from = (TitleCommandId)(SceneArguments?.GetInt(SubSceneManagerTitle.ArgsFocusCommand, -1) ?? -1);
        if (from is TitleCommandId.PictureBook or TitleCommandId.SoundPlayer or TitleCommandId.Gallery)
        {
            // Passes through the main menu to leave its cursor on the extras, then opens those.
            // Each cursor is set after its state is entered, as entering loads the commands.
            ChangeState(State.Select);
            commandController.SetCursor(TitleCommandId.Extra);
            ChangeState(State.Extra);
            commandController.SetCursor(from);
        }
        else
        {
            // Start then chooses the first command as on a fresh title.
            cursorInitialized = false;
            ChangeState(State.Infomation);
        }
        FadeManager.Instance?.FadeIn(SceneTitle.kHurriedFadeTime); // keys count from then on
    }
}
