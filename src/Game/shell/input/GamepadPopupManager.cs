/*
 * Counts the connected pads on each update and halts the game behind a message when the last one
 * goes while a pad was the device last used. OnUpdate keeps the loss in isLost, and Show opens the
 * popup once the game state, the fade and the quit question allow it. The answer only sets
 * isAnswered; closeOpenedPopupWindow runs on the next update, and also when a pad is back or the
 * state forbids the popup.
 */
using System.Fade;
using Engine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
namespace System.Input;

/// <summary>Stops the game when the pad that the player holds is gone, until it is back or he goes on without it.</summary>
public sealed partial class GamepadPopupManager : SingletonComponent<GamepadPopupManager>
{
    bool mEnableAutomaticGamepadDetection, wasGamepadConnected, isLost, isAnswered;
    Standstill standstill;

    partial CommonPopup? gamepadPopupKey { get; set; }

    protected override int Rank => Vorn.Ranks.InputObserver;
    public bool IsShowing() => gamepadPopupKey is not null;

    protected override void OnStart() => GameStateTracker.Instance?.AddOnStateChangeListener(OnGameStateChange);

    /// <summary>Nobody is disturbed while he only looks on.</summary>
    void OnGameStateChange(GameStates state, GameSubStates subState)
    {
        mEnableAutomaticGamepadDetection = state switch
        {
            GameStates.Title => subState != GameSubStates.Title_Extra_Bestiary_ARBattle_Start,
            GameStates.InGame => subState is not (GameSubStates.None or GameSubStates.InGame_Event_NonInteractive or GameSubStates.InGame_Battle_Start),
            _ => false,
        };
        if (!mEnableAutomaticGamepadDetection) closeOpenedPopupWindow();
    }

    protected override void OnUpdate()
    {
        bool isConnected = Engine.Input.Pads.Count > 0;
        // Only the step from some pads to none counts, so pulling one of two changes nothing. A
        // loss that cannot be shown yet waits in isLost.
        if (wasGamepadConnected && !isConnected) isLost = InputListener.Instance!.GetLastInputDeviceType() == KeyConfig.InputDeviceType.GamePad;
        wasGamepadConnected = isConnected;
        if (isConnected || isAnswered) closeOpenedPopupWindow();
        else if (gamepadPopupKey is { } popup) popup.UpdateCommand(ignoreBlocking: true);
        else if (isLost && mEnableAutomaticGamepadDetection && FadeManager.Instance!.IsFadeFinish() && QuitQuestion.Instance is not { IsOpen: true }) Show();
    }

    void Show()
    {
        gamepadPopupKey = CommonPopup.Tell(["MSG_TOUCHGAMEPAD_GAMEPAD_DISCONNECT_01", "MSG_TOUCHGAMEPAD_GAMEPAD_DISCONNECT_02", "MSG_TOUCHGAMEPAD_GAMEPAD_DISCONNECT_05"], () => isAnswered = true);
        // With no popup nothing is halted and isLost stays set for another try. Since closing ends
        // the standstill only when there is a popup, Begin and End stay in pairs.
        if (gamepadPopupKey is not null) standstill.Begin();
    }

    /// <summary>A frame after the answer, so that its key means nothing else.</summary>
    public void closeOpenedPopupWindow()
    {
        isLost = isAnswered = false;
        if (gamepadPopupKey is not { } popup) return;
        popup.Close();
        gamepadPopupKey = null;
        standstill.End();
    }
}
