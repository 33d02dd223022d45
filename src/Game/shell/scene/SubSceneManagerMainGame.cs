using Vorn.Systems;
using Vorn.Management;
namespace Vorn.Scene;

/// <summary>A part of a main scene that takes part in the scene's states.</summary>
public interface ISceneStateProcess<TState>
{
    void StateInit(TState state);
    void StateUpdate(TState state);
    void StateExit(TState state);
}

/// <summary>The states of the main game, and the parts of the scene that play in each of them.</summary>
public sealed class SubSceneManagerMainGame : SubSceneManager
{
    public enum State { Init, ChangeMap, FieldReady, Player, Transport, Menu, GpsMenu, ExpandMinimap, Message, Shop, ChangeName, Gimmick, Event, Battle, GotoTitle, MiniGame, FieldHelp }
    public enum TableId { All, FirstLoad, LoadCampMenu, LoadSecondMenu, LoadMessageWindow, LoadBattle, LoadBattleMenu, LoadShopMenu, LoadFinish }

    public const string AssetGroupName = "scene_maingame", BaseEngineSceneName = "MainGame";
    public const string SceneFieldMap = "FieldMap", SceneCampMenu = "CampMenu", SceneGameUi = "GameUi", SceneBattle = "Battle", SceneBattleMenu = "BattleMenu",
        SceneShopMenu = "ShopMenu", SceneMessageWindow = "MessageWindow", SceneSecondMenu = "SecondMenu";

    /// <summary>The parts that report their set-up, each by the bit of its place.</summary>
    static readonly string[] DefineSceneList = [SceneFieldMap, SceneCampMenu, SceneGameUi, SceneBattle, SceneBattleMenu, SceneShopMenu, SceneSecondMenu];
    static readonly string[] SubSceneNameList = [SceneFieldMap, SceneCampMenu, SceneGameUi, SceneBattle, SceneBattleMenu, SceneShopMenu, SceneMessageWindow, SceneSecondMenu];

    static readonly string[][] SceneSetTable =
    [
        [.. SubSceneNameList.Select(Entry)],
        [Entry(SceneFieldMap), Entry(SceneGameUi)],
        [Entry(SceneCampMenu)],
        [Entry(SceneSecondMenu)],
        [Entry(SceneMessageWindow)],
        [Entry(SceneBattle)],
        [Entry(SceneBattleMenu)],
        [Entry(SceneShopMenu)],
    ];

    /// <summary>Who takes part in a state, in the order of their calls, and which entities are updated in it.</summary>
    static readonly Dictionary<State, (string[] Scenes, int EntityAttribute)> table = new()
    {
        [State.Init] = ([], 1),
        [State.ChangeMap] = ([SceneFieldMap, SceneMessageWindow], 1),
        [State.FieldReady] = ([SceneFieldMap], 33),
        [State.Player] = ([SceneFieldMap, SceneGameUi, SceneMessageWindow], 67),
        [State.Transport] = ([SceneFieldMap, SceneGameUi, SceneMessageWindow], 3),
        [State.Menu] = ([SceneFieldMap, SceneCampMenu], 5),
        [State.GpsMenu] = ([SceneFieldMap, SceneSecondMenu], 5),
        [State.ExpandMinimap] = ([SceneFieldMap, SceneSecondMenu], 5),
        [State.Message] = ([SceneFieldMap, SceneMessageWindow], 9),
        [State.Shop] = ([SceneFieldMap, SceneCampMenu, SceneShopMenu, SceneMessageWindow], 1),
        [State.ChangeName] = ([SceneFieldMap, SceneMessageWindow], 1),
        [State.Gimmick] = ([SceneFieldMap, SceneGameUi, SceneMessageWindow], 3),
        [State.Event] = ([SceneFieldMap, SceneMessageWindow], 3),
        [State.Battle] = ([SceneBattle, SceneBattleMenu, SceneMessageWindow], 1),
        [State.GotoTitle] = ([], 1),
        [State.MiniGame] = ([], 1),
        [State.FieldHelp] = ([SceneFieldMap, SceneSecondMenu], 5),
    };

    readonly StateMachine<State> state = new();
    readonly Dictionary<State, ISceneStateProcess<State>[]> stateProcessList = [];

    public SubSceneManagerMainGame()
    {
        state.Add(State.Init);
        foreach (var s in table.Keys.Skip(1)) state.Add(s, () => Call((p, now) => p.StateInit(now)), () => Call((p, now) => p.StateUpdate(now)), () => Call((p, now) => p.StateExit(now)));
    }

    static string Entry(string scene) => $"{AssetGroupName}:{scene}";

    public override IReadOnlyList<string> GetSceneTable(int tableId) => SceneSetTable[tableId];
    public override string GetLoadAssetGroupName() => AssetGroupName;
    public override string GetLoadEngineSceneName() => BaseEngineSceneName;

    public State GetCurrentState() => state.Current;
    public State GetPreviousState() => state.Previous;
    public static int GetEntityAttribute(State s) => table[s].EntityAttribute;

    /// <summary>The former state's parts leave, the new state's enter while still out of view, then they come into view.</summary>
    public void ChangeState(State next)
    {
        state.Change(next);
        ChangeSubScenes(table[state.Current].Scenes);
    }

    public void UpdateController() => state.Update();

    void Call(Action<ISceneStateProcess<State>, State> what)
    {
        if (stateProcessList.TryGetValue(state.Current, out var parts)) foreach (var part in parts) what(part, state.Current);
    }

    /// <summary>Notes who takes part in which state, as far as the parts are loaded by now.</summary>
    public void RegisterStateProcess()
    {
        foreach (var (s, (scenes, _)) in table) stateProcessList[s] = [.. scenes.Select(Find).OfType<ISceneStateProcess<State>>()];
    }

    /// <summary>Brings every part to where the current state wants it; once, after the last has been set up.</summary>
    public void SetSubSceneActivation()
    {
        foreach (string name in SubSceneNameList) Find(name)?.SetEnable(table[state.Current].Scenes.Contains(name));
    }

    public bool IsPlayable(State s) => s switch
    {
        State.Player => Find(SceneFieldMap)?.IsPlayable() == true,
        State.Battle => Find(SceneBattle)?.IsPlayable() == true,
        _ => true,
    };

    public static int SetSceneFlag(int word, string sceneName, bool flag) => Array.IndexOf(DefineSceneList, sceneName) is >= 0 and var bit ? flag ? word | 1 << bit : word & ~(1 << bit) : word;
    public static bool CheckSceneFlagAllTrue(int word) => (~word & (1 << DefineSceneList.Length) - 1) == 0;
    public static bool CheckFirstLoadSceneCompleted(int word) => (word & 1) != 0;

    /// <summary>Frees the menus for a long scene. Their states can't be entered until the main game is loaded again.</summary>
    public void DestroySubScenesUnnecessaryForEventScene()
    {
        DestroySubScene(SceneSecondMenu);
        DestroySubScene(SceneShopMenu);
        DestroySubScene(SceneCampMenu);
        RegisterStateProcess();
    }

    public override void Destroy()
    {
        base.Destroy();
        stateProcessList.Clear();
        state.Destroy();
        TimerInstanceManager.Instance.Clear();
    }
}
