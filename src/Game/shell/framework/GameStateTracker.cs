/*
 * Records the player's state and a stack of sub states, whose top is the current one. SetGameState
 * swaps the state and empties the stack; PushSubState and PopSubState work on the stack alone.
 * Each of them updates the fields first and calls the listeners afterwards, so a listener that
 * reads the tracker sees the new values. Calls that would change nothing stay silent.
 */
using Engine;

namespace Vorn.Management;

/// <summary>Roughly where the player is.</summary>
public enum GameStates
{
    /// <summary>
    /// The value before the first SetGameState, so setting None at that point tells nobody.
    /// </summary>
    None,
    Boot,
    Splash,
    OpeningCinematic,
    Title,
    InGame,
    FinalCinematic,
    Credits,
    PostsCreditsCinematic,
    End,
}

/// <summary>The same more exactly; menus tell their pages themselves.</summary>
public enum GameSubStates
{
    None,
    Title_Main,
    Title_Config,
    Title_LoadGame,
    Title_NewGame,
    Title_NewGamePlus,
    Title_Options,
    Title_Extra,
    Title_Extra_Bestiary,
    Title_Extra_Bestiary_ARBattle,
    Title_Extra_Bestiary_ARBattle_Start,
    Title_Extra_Bestiary_ARBattle_InProgress,
    Title_InputSettings,
    Title_GamepadSettings,
    Title_KeyboardSettings,
    Title_Language,
    Title_ScreenSettings,
    InGame_Field,
    InGame_Event_Interactive,
    InGame_Event_NonInteractive,
    InGame_Battle_Start,
    InGame_Battle_InProgress,
    InGame_MainMenu_Main,
    InGame_MainMenu_Item,
    InGame_MainMenu_Magic,
    InGame_MainMenu_Equipment,
    InGame_MainMenu_Status,
    InGame_MainMenu_Formation,
    InGame_MainMenu_Words,
    InGame_MainMenu_QuickSave,
    InGame_MainMenu_Job,
    InGame_MainMenu_Ability,
    InGame_MainMenu_Config,
    InGame_MainMenu_Config_System,
    InGame_MainMenu_Config_Sound,
    InGame_MainMenu_Config_Field,
    InGame_MainMenu_Config_Menu,
    InGame_MainMenu_Config_BattleUI,
    InGame_MainMenu_Config_Controls,
    InGame_MainMenu_Save,
    FinalCinematic_NonInteractive,
    FinalCinematic_Interactive,
}

/// <summary>Keeps where the player is, with a stack of finer places, and tells every change.</summary>
public sealed partial class GameStateTracker : SingletonComponent<GameStateTracker>
{
    readonly List<GameSubStates> mSubStates = [];
    Action<GameStates, GameSubStates>? mOnStateChangeCallback;

    public GameStates CurrentState { get; private set; }
    public GameStates PreviousState { get; private set; }
    public GameSubStates CurrentSubState => mSubStates.Count > 0 ? mSubStates[^1] : GameSubStates.None;
    /// <summary>
    /// The entry beneath the top, not the one left last: after Title_Config is popped off
    /// Title_Main, this gives None.
    /// </summary>
    public GameSubStates PreviousSubState => mSubStates.Count > 1 ? mSubStates[^2] : GameSubStates.None;

    protected override void OnStart() =>
        AddOnStateChangeListener(
            (state, subState) =>
                Log.Info(
                    $"State changed. State prev: '{PreviousState}', current: '{state}'. SubState prev: '{PreviousSubState}', current: '{subState}'"
                )
        );

    public void AddOnStateChangeListener(Action<GameStates, GameSubStates> callback) => mOnStateChangeCallback += callback;

    /// <summary>
    /// Drops the logging listener added in OnStart as well.
    /// </summary>
    public void ClearListener() => mOnStateChangeCallback = null;

    /// <summary>Another state begins without finer places.</summary>
    public void SetGameState(GameStates state)
    {
        if (state == CurrentState)
            return;
        (PreviousState, CurrentState) = (CurrentState, state);
        // Has to precede the call below, so that CurrentSubState agrees with the None that
        // listeners are handed.
        mSubStates.Clear();
        mOnStateChangeCallback?.Invoke(state, GameSubStates.None);
    }

    public void PushSubState(GameSubStates subState)
    {
        // Only the top is compared, so a sub state may lie in the stack more than once, though not
        // twice in a row.
        if (subState == CurrentSubState)
            return;
        mSubStates.Add(subState);
        mOnStateChangeCallback?.Invoke(CurrentState, subState);
    }

    public void PushSubState(GameStates state, GameSubStates subState)
    {
        // A new state is told first with None, then again with the sub state. If the state is the
        // same, the stack is kept and the sub state goes on top.
        SetGameState(state);
        PushSubState(subState);
    }

    public GameSubStates PopSubState()
    {
        if (mSubStates.Count == 0)
            return GameSubStates.None;
        // Read before the removal, since the listeners get the sub state that comes to light,
        // while the caller gets the one taken off.
        var last = CurrentSubState;
        mSubStates.RemoveAt(mSubStates.Count - 1);
        mOnStateChangeCallback?.Invoke(CurrentState, CurrentSubState);
        return last;
    }

    /// <summary>Without a word to anybody.</summary>
    public void clearSubStates() => mSubStates.Clear();
}
