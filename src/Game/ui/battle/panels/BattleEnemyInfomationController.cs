using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>Who is fought: a row for each kind of monster, with their number. What has become an egg is a kind of its own.</summary>
public sealed partial class BattleEnemyInfomationController : Component
{
    [MayBeEmpty]
    readonly LiveList<BattleEnemyInfomationContentController> contentList = new();
    readonly List<(int Key, List<BattleEnemyData> Members)> groups = [];

    readonly Stack<List<BattleEnemyData>> spareLists = [];

    partial Node contentsParent { get; set; }

    /// <summary>The frame, which would lie there as a bar when nobody is left.</summary>
    partial Node? back { get; set; }

    public IReadOnlyList<BattleEnemyData> EnemyList { get; private set; } = [];

    /// <param name="tapped">Hears of the first of a kind whose row was clicked, or of the one who is meant already.</param>
    public void CreateContents(int count, Action<BattleEnemyData> tapped)
    {
        for (int i = 0; i < count; i++)
        {
            var row = UIResourceLoader.Create<BattleEnemyInfomationContentController>(
                UIResourceLoader.GroupName.Battle,
                "enamy_info_content",
                contentsParent
            );
            row?.clickController.OnActionClick = () =>
            {
                if (row.Meant is { } enemy)
                    tapped(enemy);
            };
            contentList.Add(row);
        }
        UpdateView([], []);
    }

    static int KeyOf(BattleEnemyData enemy)
    {
        int id = ProviderManager.Instance.EnemyInfomationProvider.GetGroupingId(enemy.MonsterMaster?.Id ?? 0);
        return enemy.HasCondition(ConditionType.Mysteregg) ? -id : id;
    }

    /// <summary>Bosses first, then by their places.</summary>
    void GroupingById(IReadOnlyList<BattleEnemyData> enemies)
    {
        foreach (var (_, members) in groups)
        {
            members.Clear();
            spareLists.Push(members);
        }
        groups.Clear();
        for (int i = 0; i < enemies.Count; i++)
            if (enemies[i].BattleUnitDataInfo.Parameter is { } parameter && !ConditionUtility.IsBattleEndByUnit(parameter))
                GroupOf(KeyOf(enemies[i])).Add(enemies[i]);
        groups.Sort(static (a, b) => Rank(a.Members[0]).CompareTo(Rank(b.Members[0])));
        static (bool, int) Rank(BattleEnemyData first) => (first.MonsterMaster?.Boss != 1, first.UniqueId);
    }

    List<BattleEnemyData> GroupOf(int key)
    {
        foreach (var (known, members) in groups)
            if (known == key)
                return members;
        var fresh = spareLists.TryPop(out var spare) ? spare : [];
        groups.Add((key, fresh));
        return fresh;
    }

    public void UpdateView(IReadOnlyList<BattleEnemyData> enemies, IReadOnlyList<BattleEnemyData> startEnemies)
    {
        EnemyList = enemies;
        GroupingById(startEnemies);
        if (contentList.Count < groups.Count)
        {
            Log.Error("BattleEnemyInfomationController : count error this.contentList.Count < enemygroup.Count()");
            groups.Clear();
        }
        back?.Active = groups.Count > 0;
        for (int i = 0; i < contentList.Count; i++)
        {
            contentList[i]?.Node.Active = i < groups.Count;
            if (i < groups.Count)
                contentList[i]?.UpdateView(groups[i].Key, groups[i].Members);
        }
    }

    /// <summary>Lights up the kinds that the choice means, and no others.</summary>
    public void SetSelect(IReadOnlyList<BattleEnemyData> targetList)
    {
        foreach (var row in contentList)
        {
            BattleEnemyData? meant = null;
            for (int i = 0; meant is null && i < targetList.Count; i++)
                if (KeyOf(targetList[i]) == row.TargetId)
                    meant = targetList[i];
            row.SetSelect(meant);
        }
    }
}

/// <summary>A kind of monster in the list: when the next of them acts, and how each of them does.</summary>
public sealed partial class BattleEnemyInfomationContentController : Component
{
    readonly LiveList<BattleEnemyFlame> flameList = new();
    List<BattleEnemyData> members = [];
    BattleEnemyData? selected;

    partial Label nameText { get; set; }
    partial Label countText { get; set; }
    partial Picture focusImage { get; set; }
    partial CommonGauge atbGauge { get; set; }
    public partial GUIClickController clickController { get; set; }

    public int TargetId { get; private set; }

    /// <summary>Whom a click on the row means.</summary>
    public BattleEnemyData? Meant => selected ?? members.Find(static m => !BattleUtility.IsNotTargeting(m));

    /// <summary>While none of them can be meant, the row tells their name alone.</summary>
    public void UpdateView(int key, List<BattleEnemyData> members)
    {
        (TargetId, this.members) = (key, members);
        nameText.Text = MenuText.Named(members[0].GetMesIdName());
        int count = 0;
        foreach (var member in members)
            if (!BattleUtility.IsNotTargeting(member))
                count++;
        countText.Node.Active = count > 1 && ProviderManager.Instance.EnemyInfomationProvider.IsCountView(key);
        countText.Text = count.ToString();
    }

    /// <param name="meant">The first of them whom the choice means.</param>
    public void SetSelect(BattleEnemyData? meant)
    {
        selected = meant;
        focusImage.Node.Active = meant is not null;
    }

    protected override void OnUpdate()
    {
        var progress = BattlePlugManager.Instance.BattleProgress as BattleProgressATB;
        float next = 0;
        int flame = 0;
        foreach (var member in members)
        {
            if (BattleUtility.IsNotTargeting(member))
                continue;
            next = Math.Max(next, progress?.GetAtbGaugeByUnitData(member) ?? 0);
            if (flame < flameList.Count)
                flameList[flame++]?.Show(member.BattleUnitDataInfo.Parameter);
        }
        for (; flame < flameList.Count; flame++)
            flameList[flame]?.Show(null);
        atbGauge.SetValue(next / BattleProgressATB.MaxATBGauge);
    }
}

/// <summary>One monster as a flame, which tells roughly how much is left of it.</summary>
public sealed partial class BattleEnemyFlame : Component
{
    const float half = .5f,
        quarter = .25f;

    partial Node high { get; set; }
    partial Node low { get; set; }
    partial Node ember { get; set; }

    public void Show(CharacterParameterBase? body)
    {
        Node.Active = body is not null;
        if (body is null)
            return;
        float left = (float)body.CurrentHP / Math.Max(1, body.ConfirmedMaxHp());
        (high.Active, low.Active, ember.Active) = (left > half, left is > quarter and <= half, left <= quarter);
    }
}
