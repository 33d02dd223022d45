/*
 * Works out each frame what the player is going through and reports it to the GameStateTracker.
 * OnUpdate chooses by the name of the active scene, and each branch compares what it sees with the
 * state the tracker holds, so the tracker itself is the memory of most steps. In the main game the
 * state of the scene manager is first boiled down to an Effective value, from which the sub state
 * follows. Changes that must not flicker go through Later, which waits a second.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Qelt.Demo;
using Vorn.Scene;
using MainState = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Management;

/// <summary>Watches scenes, states and scripts, and tells the tracker what they mean. The display stays awake meanwhile.</summary>
public sealed partial class GameStateUpdater : Component
{
    const string lastPage = "last_page",
        rubbedOut = "rubbed_out"; // long, and nobody speaks

    /// <summary>The closing scenes, by the script that begins each.</summary>
    static readonly Dictionary<string, GameStates> closing = new()
    {
        ["ending"] = GameStates.FinalCinematic,
        ["credits_quay"] = GameStates.Credits,
        ["credits_end"] = GameStates.PostsCreditsCinematic,
    };

    enum Effective
    {
        None,
        Battle,
        Event,
        Field,
        Menu,
    }

    /// <summary>
    /// The script of the last event that was reported, so that each is told once and not in every
    /// frame.
    /// </summary>
    string mLastRunScript = "";
    /// <summary>
    /// Outlives states that mean nothing by themselves, such as a change of map.
    /// </summary>
    Effective mLastEffectiveSubSceneState;
    MainState mMainGameSubSceneManagerCurrentState;
    bool mIsRunningRoutine;

    static GameStateTracker Tracker => GameStateTracker.Instance!;
    /// <summary>
    /// Empty while there is no integrator, so that it can be compared without asking for null.
    /// </summary>
    static string Script => Integrator.IsAvailable ? Integrator.Instance!.scriptName : "";

    protected override void OnStart() => Device.StaysAwake = true;

    protected override void OnUpdate()
    {
        switch (Scenes.Active?.Name)
        {
            case "Boot":
                Tracker.SetGameState(GameStates.Boot);
                break;
            case "Splash":
                Tracker.SetGameState(GameStates.Splash);
                break;
            case "Title":
                UpdateTitle();
                break;
            case "LibraryMain":
                UpdateLibrary();
                break;
            case "MainGame":
                UpdateMainGame();
                break;
        }
    }

    /// <summary>Only one change at a time waits its second.</summary>
    void Later(Action change)
    {
        // A change that comes during the wait is dropped, not queued. The callers ask again in
        // every frame as long as their condition holds, so nothing is lost by it.
        if (mIsRunningRoutine)
            return;
        mIsRunningRoutine = true;
        Run(Wait1(change));
    }

    IEnumerator<Wait> Wait1(Action change)
    {
        yield return Wait.Seconds(1);
        change();
        mIsRunningRoutine = false;
    }

    void UpdateTitle()
    {
        bool isDemo = Advertisement.IsOnScreen;
        switch (Tracker.CurrentState)
        {
            // Coming from the splash or out of a game, the title always starts as the opening; the
            // next case moves it on from there.
            case GameStates.Splash or >= GameStates.InGame:
                Tracker.SetGameState(GameStates.OpeningCinematic);
                break;
            case GameStates.OpeningCinematic when !isDemo:
                Later(() =>
                {
                    // Asked again, because a second has passed and the player may have left the
                    // title, or its state may have been set already.
                    if (Scenes.Active?.Name == "Title" && Tracker.CurrentState != GameStates.Title)
                        Tracker.PushSubState(GameStates.Title, GameSubStates.Title_Main);
                });
                break;
            case GameStates.Title when isDemo && Tracker.CurrentSubState == GameSubStates.Title_Main:
                Tracker.SetGameState(GameStates.OpeningCinematic);
                break;
        }
    }

    static void UpdateLibrary()
    {
        // A fight is told in two steps. The first update in ArBattle finds another sub state and
        // reports the start; the next finds the start and reports that it is in progress, which
        // then stays.
        var state = (SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerExtraLibrary)?.GetCurrentState();
        Tracker.PushSubState(
            GameStates.Title,
            state switch
            {
                SubSceneManagerExtraLibrary.State.ArTop => GameSubStates.Title_Extra_Bestiary_ARBattle,
                SubSceneManagerExtraLibrary.State.ArBattle
                    when Tracker.CurrentSubState
                        is GameSubStates.Title_Extra_Bestiary_ARBattle_Start
                            or GameSubStates.Title_Extra_Bestiary_ARBattle_InProgress =>
                    GameSubStates.Title_Extra_Bestiary_ARBattle_InProgress,
                SubSceneManagerExtraLibrary.State.ArBattle => GameSubStates.Title_Extra_Bestiary_ARBattle_Start,
                _ => GameSubStates.Title_Extra_Bestiary,
            }
        );
    }

    void UpdateMainGame()
    {
        // The meaning is worked out only when the state changes. For an event this means that the
        // script running at that moment decides: one called "sc_b01" counts as a battle for as
        // long as the event state lasts, whatever script follows it.
        if (
            SceneManager.Instance.GetCurrentSubSceneManager() is SubSceneManagerMainGame game
            && game.GetCurrentState() != mMainGameSubSceneManagerCurrentState
        )
        {
            var state = game.GetCurrentState();
            mMainGameSubSceneManagerCurrentState = state;
            mLastEffectiveSubSceneState = state switch
            {
                MainState.Battle => Effective.Battle,
                MainState.Event => Script.StartsWith("sc_b") ? Effective.Battle : Effective.Event,
                MainState.FieldHelp or MainState.Player => Effective.Field,
                MainState.Menu => Effective.Menu,
                _ => mLastEffectiveSubSceneState,
            };
        }
        if (Tracker.CurrentState is GameStates.Title or GameStates.OpeningCinematic)
        {
            // Forgotten, so that the first event of this game is reported even if it is the one
            // that was reported last in the game before.
            mLastRunScript = "";
            Tracker.SetGameState(GameStates.InGame);
        }
        else if (Closing is { } state)
        {
            // Comes before everything that belongs to the field. When the closing script ends this
            // state remains, because only the title and the opening lead back to InGame here.
            Tracker.SetGameState(state);
            if (state == GameStates.FinalCinematic)
                Tracker.PushSubState(GameSubStates.FinalCinematic_NonInteractive);
        }
        else if (Tracker.CurrentState == GameStates.InGame)
            UpdateInGame();
    }

    /// <summary>Whoever leaves the credits comes to the last page, too. There he is asked something again.</summary>
    static GameStates? Closing =>
        Integrator.Instance is not { working: true } ? null
        : Script == lastPage && SaveWindowClient.Instance.IsOpen() ? GameStates.End
        : closing.TryGetValue(Script, out var state) ? state
        : null;

    void UpdateInGame()
    {
        // The menu reports nothing, so the sub state from before it was opened stays.
        if (mLastEffectiveSubSceneState == Effective.Menu)
            return;
        switch (mLastEffectiveSubSceneState)
        {
            // Keyed on the script, so that one event following another without a return to the
            // field is reported, too.
            case Effective.Event when Script != mLastRunScript:
                mLastRunScript = Script;
                Tracker.PushSubState(
                    Script == rubbedOut ? GameSubStates.InGame_Event_NonInteractive : GameSubStates.InGame_Event_Interactive
                );
                break;
            // Start and progress follow each other in two updates, as in the bestiary; once the
            // progress is reported this case no longer applies.
            case Effective.Battle when Tracker.CurrentSubState != GameSubStates.InGame_Battle_InProgress:
                Tracker.PushSubState(
                    Tracker.CurrentSubState == GameSubStates.InGame_Battle_Start
                        ? GameSubStates.InGame_Battle_InProgress
                        : GameSubStates.InGame_Battle_Start
                );
                break;
            case Effective.Field when Tracker.CurrentSubState != GameSubStates.InGame_Field:
                // Half a second on the field between two events is not reported, because the field
                // must still be there when the second is over.
                Later(() =>
                {
                    if (Scenes.Active?.Name == "MainGame" && mLastEffectiveSubSceneState == Effective.Field)
                        Tracker.PushSubState(GameSubStates.InGame_Field);
                });
                break;
        }
    }
}
