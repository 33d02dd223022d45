/*
 * Watches whether a pad is connected and tells or asks the player about it in a popup, while the
 * game stands still. Watch notes what has to be said in mNextPopupType, and OnUpdate shows it as
 * soon as the state of the game allows and no fade, covered battle or quit question is in the way.
 * The answer is only written down and carried out by End in a later update. If the player agrees
 * to other screens, Reload saves the game where it can and starts again from the splash.
 */
using System.Fade;
using Engine;
using Vorn.Battle;
using Vorn.Defaine.Audio;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.Systems.Camera;
using Vorn.UI;
using Vorn.UI.KeyInput;
using MainState = Vorn.Scene.SubSceneManagerMainGame.State;
using ResultCode = Systems.Files.FileOperationUtility.ResultCode;

namespace System.Input;

/// <summary>What the player is told or asked about his pad.</summary>
public enum GamepadPopupType
{
    NONE,
    SWITCH_TO_TOUCH,
    TITLE_SWITCH_TO_TOUCH,
    SWITCH_TO_GAMEPAD,
    TITLE_SWITCH_TO_GAMEPAD,
    GAMEPAD_NO_CONNECTION,
    GAMEPAD_CONNECTION_LOST,
    GAMEPAD_NOW_CONNECTED,
    TITLE_GAMEPAD_CONNECTED,
}

/// <summary>
/// Stops the game when the pad that the player holds is gone, until it is back or he goes on with the keyboard. Asks before the screens change
/// from touch to pad and keyboard or back, and begins the game anew with them.
/// </summary>
public sealed partial class GamepadPopupManager : SingletonComponent<GamepadPopupManager>
{
    const string FirstBootKey = "TouchGamepadFirstBoot";

    /// <summary>
    /// Detection decides only whether a popup may appear. Pads are watched all the time, so what
    /// happens meanwhile is kept for later.
    /// </summary>
    bool mEnableAutomaticGamepadDetection,
        wasGamepadConnected,
        isAnswered,
        mShouldPlaySE = true;
    /// <summary>
    /// The screens the player agreed to, true for pad and keyboard; null if he declined or was only
    /// told something. It counts only together with isAnswered.
    /// </summary>
    bool? requestedMode;
    /// <summary>
    /// The first is still to be shown, the second is on the screen now. Show moves the value from
    /// one to the other.
    /// </summary>
    GamepadPopupType mNextPopupType,
        waitingForGamepadPopupType;
    Standstill standstill;
    partial CommonPopup? gamepadPopupKey { get; set; }

    protected override int Rank => Vorn.Ranks.InputObserver;

    /// <summary>The game is being taken down to come back with the other screens; nothing else goes on.</summary>
    public bool isExecutingRestart { get; private set; }

    public bool IsShowing() => gamepadPopupKey is not null;

    protected override void OnStart() => GameStateTracker.Instance?.AddOnStateChangeListener(OnGameStateChange);

    /// <summary>Nobody is disturbed while he only looks on; he is told once he plays again.</summary>
    void OnGameStateChange(GameStates state, GameSubStates subState)
    {
        // The order counts: the exceptions stand before the general case of the same state. A
        // fight that has just begun gives false, the field true. None leaves things as they were,
        // and states that are not listed, such as the credits, switch detection off.
        mEnableAutomaticGamepadDetection = (state, subState) switch
        {
            (GameStates.Title, GameSubStates.Title_Extra_Bestiary_ARBattle_Start) => false,
            (GameStates.Title, _) => true,
            (GameStates.InGame, GameSubStates.None or GameSubStates.InGame_Event_NonInteractive or GameSubStates.InGame_Battle_Start) =>
                false,
            (GameStates.InGame, _) => true,
            (GameStates.None, _) => mEnableAutomaticGamepadDetection,
            _ => false,
        };
        if (state == GameStates.End)
            Run(DetectAfterEnd());
        // A popup that is already open is taken away as well, and comes back when detection is on
        // again.
        if (!mEnableAutomaticGamepadDetection)
            Postpone();
    }

    /// <summary>The last picture stands for a while before anything is said.</summary>
    IEnumerator<Wait> DetectAfterEnd()
    {
        yield return Wait.Seconds(3);
        // The end may have been left during the wait. The value is only ever switched on here, so
        // what a later state has allowed is not taken back.
        mEnableAutomaticGamepadDetection |= GameStateTracker.Instance?.CurrentState == GameStates.End;
    }

    /// <summary>With which screens the game goes on if the player agrees: true for pad and keyboard.</summary>
    static bool? ModeAfter(GamepadPopupType type) =>
        type switch
        {
            GamepadPopupType.SWITCH_TO_TOUCH or GamepadPopupType.TITLE_SWITCH_TO_TOUCH => false,
            GamepadPopupType.NONE or GamepadPopupType.GAMEPAD_NO_CONNECTION or GamepadPopupType.GAMEPAD_CONNECTION_LOST => null,
            _ => true,
        };

    protected override void OnUpdate()
    {
        if (isExecutingRestart)
            return;
        // It matters only whether there is a pad at all; losing one of two goes unnoticed.
        bool isConnected = Engine.Input.Pads.Count > 0;
        // The field starts as false, so a pad that is there from the beginning counts as newly
        // connected in the first update.
        if (isConnected != wasGamepadConnected)
            Watch(wasGamepadConnected = isConnected);
        // NONE is 0, so as long as only one of the two is set, joining them gives that one,
        // whether it is shown or still waiting. A message about a lost pad is outdated once a pad
        // is back, and an offer to use a pad once it is gone.
        bool isOutdated = (waitingForGamepadPopupType | mNextPopupType) switch
        {
            GamepadPopupType.GAMEPAD_CONNECTION_LOST => isConnected,
            GamepadPopupType.GAMEPAD_NOW_CONNECTED or GamepadPopupType.TITLE_GAMEPAD_CONNECTED => !isConnected,
            _ => false,
        };
        // This goes before the answer: if the pad comes or goes in the frame in which an answer
        // would be carried out, the answer is thrown away with the question.
        if (isOutdated)
            closeOpenedPopupWindow();
        else if (isAnswered)
            End();
        else if (gamepadPopupKey is { } popup)
            popup.UpdateCommand(ignoreBlocking: true);
        else if (
            mNextPopupType != GamepadPopupType.NONE
            && mEnableAutomaticGamepadDetection
            && FadeManager.Instance!.IsFadeFinish()
            && Scenes.Any<BattleController>() is not { IsCovered: true }
            && QuitQuestion.Instance is not { IsOpen: true }
        )
            Show(mNextPopupType);
    }

    /// <summary>A pad that lay aside may go without a word, for the keyboard is always there.</summary>
    void Watch(bool isConnected)
    {
        Log.Info(
            $"[GamepadPopupManager] on update, current gamepad {(isConnected ? $"connected: {Engine.Input.Pads[0].Name}" : "disconnected")}"
        );
        // Nobody is told while the touch screens are in use, or if the last input came from
        // something other than a pad.
        if (
            SystemConfig.Instance.IsTouchGamepadEnabled
            && !isConnected
            && InputListener.Instance!.GetLastInputDeviceType() == KeyConfig.InputDeviceType.GamePad
        )
            mNextPopupType = GamepadPopupType.GAMEPAD_CONNECTION_LOST;
        // With the screens for pad and keyboard there is nothing to offer; the question is only
        // for those who play with touch.
        if (SystemConfig.Instance.IsTouchGamepadEnabled || !isConnected)
            return;
        mNextPopupType = Preferences.Get(FirstBootKey, true)
            ? GamepadPopupType.TITLE_GAMEPAD_CONNECTED
            : GamepadPopupType.GAMEPAD_NOW_CONNECTED;
        Preferences.Set(FirstBootKey, false);
    }

    void Show(GamepadPopupType type)
    {
        var messages = GetPopupMessage(type);
        // Where agreeing would change the screens it is a question, and declining it answers null;
        // everything else is only told and can just be confirmed.
        gamepadPopupKey = ModeAfter(type) is { } mode
            ? CommonPopup.Ask(messages, () => Answer(mode), () => Answer(null))
            : CommonPopup.Tell(messages, () => Answer(null));
        // The type stays in mNextPopupType if no popup could be made, so the next update tries
        // again.
        if (gamepadPopupKey is null)
            return;
        (waitingForGamepadPopupType, mNextPopupType) = (type, GamepadPopupType.NONE);
        if (mShouldPlaySE)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        mShouldPlaySE = true;
        // Its counterpart is in closeOpenedPopupWindow, through which every popup goes.
        standstill.Begin();
    }

    void Answer(bool? mode) => (isAnswered, requestedMode) = (true, mode);

    /// <summary>
    /// One more line warns the player if a game is running that can't be kept. At the title, or
    /// where the new screens are not offered, it is left out.
    /// </summary>
    static string[] GetPopupMessage(GamepadPopupType type) =>
        ModeAfter(type) is null || Scenes.Any<MainGame>() is null || CanKeepGame
            ? GetMessage(type)
            : [.. GetMessage(type), "MSG_TOUCHGAMEPAD_GAMEPAD_CONNECT_04"];

    static string[] GetMessage(GamepadPopupType type) =>
        type switch
        {
            GamepadPopupType.GAMEPAD_NO_CONNECTION => ["MSG_TOUCHGAMEPAD_NO_GAMEPAD"],
            GamepadPopupType.GAMEPAD_CONNECTION_LOST =>
            [
                "MSG_TOUCHGAMEPAD_GAMEPAD_DISCONNECT_01",
                "MSG_TOUCHGAMEPAD_GAMEPAD_DISCONNECT_02",
                "MSG_TOUCHGAMEPAD_GAMEPAD_DISCONNECT_05",
            ],
            GamepadPopupType.GAMEPAD_NOW_CONNECTED or GamepadPopupType.TITLE_GAMEPAD_CONNECTED =>
            [
                "MSG_TOUCHGAMEPAD_GAMEPAD_CONNECT_01",
                "MSG_TOUCHGAMEPAD_GAMEPAD_CONNECT_02",
            ],
            GamepadPopupType.SWITCH_TO_GAMEPAD or GamepadPopupType.TITLE_SWITCH_TO_GAMEPAD =>
            [
                "MSG_TOUCHGAMEPAD_CURRENT_MODE_TOUCH",
                "MSG_TOUCHGAMEPAD_SWITCH_MODE_GAMEPAD",
            ],
            _ => ["MSG_TOUCHGAMEPAD_CURRENT_MODE_GAMEPAD", "MSG_TOUCHGAMEPAD_SWITCH_MODE_TOUCH"],
        };

    /// <summary>A frame after the answer, so that its key means nothing else.</summary>
    void End()
    {
        // Read before closing, which sets it back to null.
        var mode = requestedMode;
        closeOpenedPopupWindow();
        if (mode is { } isKeys)
            RunReloadScene(isKeys);
    }

    /// <summary>Something else goes first.</summary>
    public void Postpone()
    {
        // What is on the screen goes before what is waiting. It has to be remembered first,
        // because closing clears both.
        var told = waitingForGamepadPopupType == GamepadPopupType.NONE ? mNextPopupType : waitingForGamepadPopupType;
        closeOpenedPopupWindow();
        mNextPopupType = told;
    }

    /// <summary>
    /// Also forgets a question that is still waiting; whoever wants to keep it uses Postpone.
    /// Without an open popup only the values are cleared, and the standstill is not touched, since
    /// no popup began it.
    /// </summary>
    public void closeOpenedPopupWindow()
    {
        isAnswered = false;
        requestedMode = null;
        mNextPopupType = GamepadPopupType.NONE;
        waitingForGamepadPopupType = GamepadPopupType.NONE;
        if (gamepadPopupKey is not { } popup)
            return;
        popup.Close();
        gamepadPopupKey = null;
        standstill.End();
    }

    static readonly Vorn.Kept<bool> keptGoesOn = new(static () => false);

    /// <summary>The title is only passed on the way back into the game that was kept.</summary>
    public static ref bool GoesOn => ref keptGoesOn.Value;

    /// <summary>In a scene or a fight the player can't be kept where he is.</summary>
    static bool CanKeepGame =>
        Scenes.Any<MainGame>() is { SubScenesReady: true } game
        && game.CurrentState() is not (MainState.Init or MainState.ChangeMap or MainState.Event or MainState.GotoTitle)
        && !BattleUIManager.HasAnyData();

    /// <summary>Begins the game anew, from the splash on, with these screens.</summary>
    public void RunReloadScene(bool isTouchGamepadEnabledAfterReload)
    {
        // A restart that is already running is not begun twice.
        if (!isExecutingRestart)
            Run(Reload(isTouchGamepadEnabledAfterReload));
    }

    IEnumerator<Wait> Reload(bool isKeys)
    {
        // From here on OnUpdate does nothing, so no popup can come up in between.
        isExecutingRestart = true;
        // Asked once, before anything is closed. Null means that there is no game to keep or that
        // it can't be kept where it is, and the restart then goes on without saving.
        var keeping = CanKeepGame ? SaveSlotManager.Instance.Save(SaveSlotManager.AutoSlotId) : null;
        // Closing the popup has ended the standstill, so it is begun anew to keep the game still
        // while it is saved.
        standstill.Begin();
        PopupManager.Instance?.CloseAll();
        if (keeping is not null)
        {
            yield return Wait.For(keeping);
            // If the save fails the restart is called off: the game moves again with its old
            // screens, and the player is told why. Nothing has been taken down by then.
            if (keeping.Result != ResultCode.Success)
            {
                standstill.End();
                isExecutingRestart = false;
                SaveTrouble.Tell(keeping.Result);
                yield break;
            }
        }
        GoesOn = keeping is not null;
        var resources = ResourceManager.Instance!;
        // The splash is loaded completely while the old scene still stands, so that the change
        // itself needs no waiting.
        resources.RequestLoadAssetBundle<Template>(SubSceneManagerSplash.kTemplateGroup, SubSceneManagerSplash.kTemplateAsset);
        yield return Wait.Until(() =>
            ResourceManager.Instance!.CheckLoadAssetCompleted(SubSceneManagerSplash.kTemplateGroup, SubSceneManagerSplash.kTemplateAsset)
        );
        SceneManager.Instance.RequestLoadScene<SubSceneManagerSplash>();
        yield return Wait.Until(SceneManager.Instance.CheckSceneLoadingCompleted);
        // From here to ChangeScene there is no wait: scripts, shaking, sounds and picture of the
        // old game go within one frame, and none of them can act on a half-dismantled scene.
        if (Integrator.IsAvailable)
            Integrator.Instance!.Purge();
        if (Shaker.IsAvailable)
            Shaker.Instance!.Clear();
        MainGame.StopSounds();
        if (Scenes.Any<MainGame>() is not null)
            MainGame.ClearPicture();
        // Black leads on into the kept game, white into a fresh start.
        FadeManager.Instance!.FadeOut(0, GoesOn ? Color.Black : Color.White);
        // The input instances go before the mode is switched, so that none made for the old
        // screens lives on under the new one.
        InputSettingUtility.DestroyInstances();
        InputSettingUtility.SetTouchGamepadEnabled(isKeys);
        SceneManager.Instance.ChangeScene();
        (Clock.Scale, InputListener.Instance!.blockKeyConfig) = (1, false); // whatever else stood still is gone
        // The flag is held for one more frame, so that pads are not watched again in the very
        // frame of the change.
        yield return Wait.Frame;
        isExecutingRestart = false;
    }
}
