/*
 * Decides which parts of the main game are loaded together, and which of them are shown, called
 * and allowed to update entities in each state. Loading goes through GetSceneTable by number,
 * while a change of state goes through GetScenes into the state table. Parts report their set-up
 * as bits of a word, counted by their place in DefineSceneList. Once they are set up,
 * SetSubSceneActivation brings their visibility in line with the current state.
 */
using Vorn.Management;
using On = Vorn.Entity.EntityUpdateAttribute;

namespace Vorn.Scene;

/// <summary>The states of the main game, and the parts of the scene that play in each of them.</summary>
public sealed partial class SubSceneManagerMainGame()
    : StateSceneManager<SubSceneManagerMainGame.State>(AssetGroupName, BaseEngineSceneName, DefineSceneList)
{
    /// <summary>
    /// The values are indexes into SceneSetTable, so both must keep the same order: LoadBattle is 5
    /// and finds the row with SceneBattle. LoadFinish is 8, one past the last row, and cannot be
    /// passed to GetSceneTable.
    /// </summary>
    public enum TableId
    {
        All,
        FirstLoad,
        LoadCampMenu,
        LoadSecondMenu,
        LoadMessageWindow,
        LoadBattle,
        LoadBattleMenu,
        LoadShopMenu,
        LoadFinish,
    }

    public const string AssetGroupName = "scene_maingame",
        BaseEngineSceneName = "MainGame";
    public const string SceneFieldMap = "FieldMap",
        SceneCampMenu = "CampMenu",
        SceneGameUi = "GameUi",
        SceneBattle = "Battle",
        SceneBattleMenu = "BattleMenu",
        SceneShopMenu = "ShopMenu",
        SceneMessageWindow = "MessageWindow",
        SceneSecondMenu = "SecondMenu";

    /// <summary>
    /// The place of a name is its bit in the set-up word: FieldMap is 1, CampMenu 2, GameUi 4, up
    /// to SecondMenu with 64, so the word is complete at 127. MessageWindow has no bit, and
    /// SetSceneFlag leaves the word unchanged for it.
    /// </summary>
    static readonly string[] DefineSceneList =
    [
        SceneFieldMap,
        SceneCampMenu,
        SceneGameUi,
        SceneBattle,
        SceneBattleMenu,
        SceneShopMenu,
        SceneSecondMenu,
    ];
    static readonly string[] SubSceneNameList =
    [
        SceneFieldMap,
        SceneCampMenu,
        SceneGameUi,
        SceneBattle,
        SceneBattleMenu,
        SceneShopMenu,
        SceneMessageWindow,
        SceneSecondMenu,
    ];

    /// <summary>
    /// Must stay below SubSceneNameList, because static fields are initialized in the order of the
    /// text and the first row reads that list.
    /// </summary>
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
        [State.Init] = ([], On.None),
        [State.ChangeMap] = ([SceneFieldMap, SceneMessageWindow], On.None),
        [State.FieldReady] = ([SceneFieldMap], On.None | On.FieldReady),
        [State.Player] = ([SceneFieldMap, SceneGameUi, SceneMessageWindow], On.None | On.Field | On.InteractiveIcon),
        [State.Transport] = ([SceneFieldMap, SceneGameUi, SceneMessageWindow], On.None | On.Field),
        [State.Menu] = ([SceneFieldMap, SceneCampMenu], On.None | On.Menu),
        [State.GpsMenu] = ([SceneFieldMap, SceneSecondMenu], On.None | On.Menu),
        [State.ExpandMinimap] = ([SceneFieldMap, SceneSecondMenu], On.None | On.Menu),
        [State.Message] = ([SceneFieldMap, SceneMessageWindow], On.None | On.Message),
        [State.Shop] = ([SceneFieldMap, SceneCampMenu, SceneShopMenu, SceneMessageWindow], On.None),
        [State.ChangeName] = ([SceneFieldMap, SceneMessageWindow], On.None),
        [State.Gimmick] = ([SceneFieldMap, SceneGameUi, SceneMessageWindow], On.None | On.Field),
        [State.Event] = ([SceneFieldMap, SceneMessageWindow], On.None | On.Field),
        [State.Battle] = ([SceneBattle, SceneBattleMenu, SceneMessageWindow], On.None),
        [State.GotoTitle] = ([], On.None),
        [State.MiniGame] = ([], On.None),
        [State.FieldHelp] = ([SceneFieldMap, SceneSecondMenu], On.None | On.Menu),
    };

    static string Entry(string scene) => $"{AssetGroupName}:{scene}";

    public override IReadOnlyList<string> GetSceneTable(int tableId) => SceneSetTable[tableId];

    /// <summary>
    /// Each State needs a row in the table, even an empty one: RegisterStateProcess asks for all of
    /// them, and a missing key throws.
    /// </summary>
    protected override IReadOnlyList<string> GetScenes(State s) => table[s].Scenes;

    public static int GetEntityAttribute(State s) => table[s].EntityAttribute;

    /// <summary>Brings every part to where the current state wants it; once, after the last has been set up.</summary>
    public void SetSubSceneActivation()
    {
        // Goes through all names rather than the set shown last, so that parts loaded but not
        // wanted are hidden too. Names not loaded yet are skipped.
        foreach (string name in SubSceneNameList)
            Find(name)?.SetEnable(table[GetCurrentState()].Scenes.Contains(name));
    }

    public bool IsPlayable(State s) =>
        s switch
        {
            State.Player => Find(SceneFieldMap)?.IsPlayable() == true,
            State.Battle => Find(SceneBattle)?.IsPlayable() == true,
            _ => true,
        };

    /// <summary>
    /// Bit 0 belongs to FieldMap, the first in DefineSceneList; moving that entry would make this
    /// ask about another part.
    /// </summary>
    public static bool CheckFirstLoadSceneCompleted(int word) => (word & 1) != 0;

    public override void Destroy()
    {
        base.Destroy();
        TimerInstanceManager.Instance.Clear();
    }
}
