using Engine;
using Vorn.Interpreter;
using Vorn.Qelt.Demo;
using Vorn.Scene;
using MainState = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Management;

/// <summary>Watches scenes, states and scripts, and tells the tracker what they mean. The display stays awake meanwhile.</summary>
public sealed partial class GameStateUpdater : Component
{
    const string SCRIPTNAME_CREDITS_START = "sc_e_0162_47",
        SCRIPTNAME_POSTCREDITSCINEMATIC_START = "sc_b_0162_3",
        ENDING_OBJECT_NAME = "EffectPrefab(Clone)/EF_Qelt_EndingTheEnd_W00_4";

    /// <summary>Scenes in which the player only looks on.</summary>
    static readonly HashSet<string> INGAME_EVENT_NONINTERACTIVE_LIST =
    [
        "sc_e_0001",
        .. Names("sc_e_0001_", 1, 9),
        .. Names("sc_e_0161_", 1, 6),
        "sc_e_0162_1",
        "sc_e_0162_2",
        .. Names("sc_e_0162_", 4, 12),
        "sc_map_10040",
        "sc_map_40017",
    ];
    static readonly HashSet<string> FINALCINEMATICEVENTS_LIST =
    [
        "sc_e_0162_b_37",
        "sc_e_0162_c_37",
        "sc_e_0162_d_37",
        "sc_e_0162_e_34",
        "sc_e_0162_f_40",
        "sc_e_0162_g_40",
        "sc_e_0162_h_33",
        "sc_e_0162_i_39",
        "sc_e_0162_j_36",
        "sc_e_0162_k_33",
        "sc_e_0162_l_36",
        "sc_e_0162_m_36",
        "sc_e_0162_n_33",
        "sc_e_0162_o_39",
        "sc_e_0162_41",
    ];

    static IEnumerable<string> Names(string start, int first, int last) =>
        Enumerable.Range(first, last - first + 1).Select(i => $"{start}{i}");

    enum Effective
    {
        None,
        Battle,
        Event,
        Field,
        Menu,
    }

    string mLastRunScript = "";
    Effective mLastEffectiveSubSceneState;
    MainState mMainGameSubSceneManagerCurrentState;
    bool mIsRunningRoutine;

    static GameStateTracker Tracker => GameStateTracker.Instance!;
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
            case GameStates.Splash or GameStates.End or GameStates.InGame:
                Tracker.SetGameState(GameStates.OpeningCinematic);
                break;
            case GameStates.OpeningCinematic when !isDemo:
                Later(() =>
                {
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
        switch (Tracker.CurrentState)
        {
            case GameStates.Title or GameStates.OpeningCinematic:
                mLastRunScript = "";
                Tracker.SetGameState(GameStates.InGame);
                break;
            case GameStates.InGame:
                UpdateInGame();
                break;
            case GameStates.FinalCinematic when Script == SCRIPTNAME_CREDITS_START:
                Tracker.SetGameState(GameStates.Credits);
                break;
            case GameStates.Credits when Script == SCRIPTNAME_POSTCREDITSCINEMATIC_START:
                Tracker.SetGameState(GameStates.PostsCreditsCinematic);
                break;
            case GameStates.PostsCreditsCinematic when Scenes.Find(ENDING_OBJECT_NAME) is not null:
                Later(() =>
                {
                    if (Scenes.Find(ENDING_OBJECT_NAME) is { Active: true })
                        Tracker.SetGameState(GameStates.End);
                });
                break;
        }
    }

    void UpdateInGame()
    {
        if (mLastEffectiveSubSceneState == Effective.Menu)
            return;
        if (FINALCINEMATICEVENTS_LIST.Contains(Script))
        {
            Tracker.PushSubState(GameStates.FinalCinematic, GameSubStates.FinalCinematic_NonInteractive);
            return;
        }
        switch (mLastEffectiveSubSceneState)
        {
            case Effective.Event when Script != mLastRunScript:
                mLastRunScript = Script;
                Tracker.PushSubState(
                    INGAME_EVENT_NONINTERACTIVE_LIST.Contains(Script)
                        ? GameSubStates.InGame_Event_NonInteractive
                        : GameSubStates.InGame_Event_Interactive
                );
                break;
            case Effective.Battle when Tracker.CurrentSubState != GameSubStates.InGame_Battle_InProgress:
                Tracker.PushSubState(
                    Tracker.CurrentSubState == GameSubStates.InGame_Battle_Start
                        ? GameSubStates.InGame_Battle_InProgress
                        : GameSubStates.InGame_Battle_Start
                );
                break;
            case Effective.Field when Tracker.CurrentSubState != GameSubStates.InGame_Field:
                Later(() =>
                {
                    if (Scenes.Active?.Name == "MainGame" && mLastEffectiveSubSceneState == Effective.Field)
                        Tracker.PushSubState(GameSubStates.InGame_Field);
                });
                break;
        }
    }
}
