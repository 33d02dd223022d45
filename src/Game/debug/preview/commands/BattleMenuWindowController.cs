/*
 * Turns presses on a simple battle menu into a command: a kind of act, what it is done with, and
 * the monster it is aimed at. SetSelectingActPlayerEntity queues a member in battleUIActSelect,
 * and OnUpdate opens the command buttons while a member waits and no command is ready. A press
 * then runs through Offer or OnBattleButton to ChosenId, and a target row sets TargetId and
 * isCommanded. The delegate handed over in Init collects that flag once. Init has to run before
 * the other calls, and ShowUnits fills the rows that can be aimed at.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;
using VornBattle.Battle;

namespace VornDebug.Battle;

/// <summary>A plain battle menu: fight, magic or a thing, then whom. Members who are ready are asked one after the other, for whoever tries out a battle without its screens.</summary>
public sealed partial class BattleMenuWindowController : Component
{
    const string groupName = "debug_battle";
    const int dummies = 20;

    /// <summary>
    /// isCommanded means a whole command waits to be collected; isAsked remembers whether the
    /// buttons were last opened for a member, so that OnUpdate touches them only on a change.
    /// </summary>
    bool isCommanded,
        isAsked;

    partial BattleMenuWindowView battleMenuWindowView { get; set; }
    partial BattleUIActSelect battleUIActSelect { get; set; }
    partial Node playerStatusParent { get; set; }
    partial Node contentsParent { get; set; }
    partial Node targetUnitParent { get; set; }
    partial Node enemyNameParent { get; set; }
    partial BattleATBView battleProgressATB { get; set; }

    /// <summary>Names by their numbers, in the order of the lists.</summary>
    public OrderedMap<int, string> AttackData { get; } = [];
    public OrderedMap<int, string> ItemData { get; } = [];

    /// <summary>What was chosen: 0 is a plain blow.</summary>
    public int ChosenId { get; private set; }
    public bool IsItem { get; private set; }
    /// <summary>
    /// The same id may stand in both maps, so IsItem decides where to look. An id that the map
    /// lacks, such as the 0 of a plain blow, falls back to "fight".
    /// </summary>
    public string ChosenName => (IsItem ? ItemData : AttackData).GetValueOrDefault(ChosenId, "fight");
    public int TargetId { get; private set; }
    public BattlePlayerData? Member => battleUIActSelect.selectBattlePlayerData;

    public void Init()
    {
        CreateDummyData();
        // Initialize hides the command window too, so it is shown only afterwards. The buttons
        // start shut because isAsked starts false, and OnUpdate acts only on a difference.
        battleMenuWindowView.Initialize();
        battleMenuWindowView.OnCommandWindow();
        battleMenuWindowView.InvalidationCommandButton();
        battleUIActSelect.SetCommandedDelegate(IsCommanded);
    }

    public void CreateDummyData()
    {
        // Emptied first, so that a second call lists the rows of the tables as they are now and
        // adds no id twice.
        ClearDummyData();
        foreach (var spell in MasterManager.GetList<Ability>().Where(a => a.AbilityGroupId > 0).Take(dummies))
            AttackData.Add(spell.Id, RowNames.Of<Ability>(spell.Id));
        foreach (var thing in MasterManager.GetList<Content>().Where(c => c.TypeId == (int)ContentType.Item).Take(dummies))
            ItemData.Add(thing.Id, RowNames.Of<Content>(thing.Id));
    }

    public void ClearDummyData()
    {
        AttackData.Clear();
        ItemData.Clear();
    }

    /// <summary>Those who are there.</summary>
    public void ShowUnits(IEnumerable<BattlePlayerData> members, IEnumerable<BattleEnemyData> monsters)
    {
        ClearObject(playerStatusParent);
        foreach (var member in members)
            Create<BattleUIStatusView>("PlayerStatus", playerStatusParent).SetPlayerData(member);
        ClearObject(targetUnitParent);
        ClearObject(enemyNameParent);
        foreach (var monster in monsters)
        {
            string name = ContentUtitlity.Text(monster.MonsterMaster!.MesIdName);
            Create<BattleTargetEnemySelectView>("BattleTargetEnemy", enemyNameParent).SetNameText(name);
            // The row carries UniqueId and not the name, so two monsters of one kind remain two
            // targets.
            CreateRow(targetUnitParent, monster.UniqueId, name, OnTargetEnemyButton);
        }
    }

    /// <summary>How much of the time until the members are ready is over, 0 to 1.</summary>
    public void ShowWait(float part) => battleProgressATB.ATB.Value = part;

    /// <summary>He is ready: he is asked as soon as those before him have decided.</summary>
    public void SetSelectingActPlayerEntity(BattlePlayerData member, Action decision)
    {
        battleUIActSelect.SetSelectingActPlayerEntity(member, decision);
        // Run at once, so that the buttons open without waiting for the next frame.
        OnUpdate();
    }

    public void OnBattleButton()
    {
        IsItem = false;
        // A plain blow needs no list: it goes straight to the choice of a target with id 0.
        OnBattleContentsNameButton(0);
    }

    public void OnMagicButton() => Offer(AttackData);

    public void OnItemButton() => Offer(ItemData);

    void Offer(OrderedMap<int, string> contents)
    {
        IsItem = contents == ItemData;
        // The command buttons stay open beside the list, so magic may be followed by things; the
        // old rows must go first.
        ClearObject(contentsParent);
        battleMenuWindowView.OnAttackSelectWindow();
        foreach (var (id, name) in contents)
            CreateRow(contentsParent, id, name, OnBattleContentsNameButton);
    }

    void OnBattleContentsNameButton(int contentId)
    {
        ChosenId = contentId;
        battleMenuWindowView.SelectedAttack();
    }

    void OnTargetEnemyButton(int uniqueId)
    {
        (TargetId, isCommanded, isAsked) = (uniqueId, true, false);
        battleMenuWindowView.SelectedTargetUnit();
    }

    /// <summary>A command that nobody asked for would be given to the next member.</summary>
    protected override void OnUpdate()
    {
        // With a member waiting and isCommanded false this is true and the buttons open. Once a
        // target is pressed both flags agree on false and nothing happens, until IsCommanded is
        // called and the next member can be asked.
        bool isWanted = Member is not null && !isCommanded;
        if (isWanted == isAsked)
            return;
        isAsked = isWanted;
        if (isAsked)
            battleMenuWindowView.ActivationCommandButton();
        else
            battleMenuWindowView.InvalidationCommandButton();
    }

    /// <summary>A command is taken once.</summary>
    bool IsCommanded()
    {
        // Reading resets the flag, so a second caller would get false and OnUpdate could ask again
        // too early.
        bool was = isCommanded;
        isCommanded = false;
        return was;
    }

    static void CreateRow(Node parent, int id, string name, Action<int> chosen)
    {
        var row = Create<BattleContentSelectWindowView>("BattleContent", parent);
        row.Set(id, name);
        row.Chosen = chosen;
    }

    static T Create<T>(string template, Node parent)
        where T : Component => AssetSet.Get<Template>(groupName, template)!.Copy(parent).Get<T>()!;

    static void ClearObject(Node parent)
    {
        // Walks over a copy, since destroying a row may change the list of children.
        foreach (var row in parent.Children.ToArray())
            row.Destroy();
    }
}
