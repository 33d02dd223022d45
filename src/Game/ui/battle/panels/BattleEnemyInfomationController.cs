using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>Who is fought: a row for each kind of monster, with their number. What has become an egg is a kind of its own.</summary>
public sealed partial class BattleEnemyInfomationController : Component
{
    [MayBeEmpty]
    readonly LiveList<BattleEnemyInfomationContentController> contentList = new();
    readonly List<(int Key, List<BattleEnemyData> Members)> groups = [];

    partial Node contentsParent { get; set; }

    public IReadOnlyList<BattleEnemyData> EnemyList { get; private set; } = [];

    public void CreateContents(int count)
    {
        for (int i = 0; i < count; i++)
            contentList.Add(
                UIResourceLoader.Create<BattleEnemyInfomationContentController>(
                    UIResourceLoader.GroupName.Battle,
                    "enamy_info_content",
                    contentsParent
                )
            );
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
        groups.Clear();
        foreach (var enemy in enemies)
        {
            if (enemy.BattleUnitDataInfo.Parameter is not { } parameter || ConditionUtility.IsBattleEndByUnit(parameter))
                continue;
            int key = KeyOf(enemy),
                at = groups.FindIndex(g => g.Key == key);
            if (at < 0)
                groups.Add((key, [enemy]));
            else
                groups[at].Members.Add(enemy);
        }
        groups.Sort((a, b) => Rank(a.Members[0]).CompareTo(Rank(b.Members[0])));
        static (bool, int) Rank(BattleEnemyData first) => (first.MonsterMaster?.Boss != 1, first.UniqueId);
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
            bool isMeant = false;
            foreach (var target in targetList)
                isMeant |= KeyOf(target) == row.TargetId;
            row.SetSelect(isMeant);
        }
    }
}

/// <summary>A kind of monster in the list.</summary>
public sealed partial class BattleEnemyInfomationContentController : Component
{
    partial Label nameText { get; set; }
    partial Label countText { get; set; }
    partial Picture focusImage { get; set; }

    public int TargetId { get; private set; }

    /// <summary>While none of them can be meant, the row tells their name alone.</summary>
    public void UpdateView(int key, List<BattleEnemyData> members)
    {
        TargetId = key;
        nameText.Text = MenuText.Named(members[0].GetMesIdName());
        int count = 0;
        foreach (var member in members)
            if (!BattleUtility.IsNotTargeting(member))
                count++;
        countText.Node.Active = count > 1 && ProviderManager.Instance.EnemyInfomationProvider.IsCountView(key);
        countText.Text = $"{count}";
    }

    public void SetSelect(bool isSelect) => focusImage.Node.Active = isSelect;
}
