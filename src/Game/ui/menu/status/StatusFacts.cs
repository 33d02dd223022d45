using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What a member can do in a fight, and how far he has come.</summary>
public sealed partial class StatusFacts : Component
{
    readonly LiveList<IconTextView> fightCommands = new();

    /// <summary>What ails him, and what would help; each in a line.</summary>
    partial Label troubles { get; set; }
    partial GaugeView exp { get; set; }
    partial GaugeView abp { get; set; }
    partial GaugeView jobs { get; set; }
    partial GaugeView abilities { get; set; }

    public void Show(OwnedCharacterData member)
    {
        var names = FightCommands.Of(member);
        for (int i = 0; i < fightCommands.Count; i++)
            fightCommands[i]?.SetIconText(names.ElementAtOrDefault(i) ?? "");
        troubles.Text = string.Join("\n", member.Parameter.CurrentConditionList.Where(IsTrouble).Select(Told).Distinct());
        var rules = ProviderManager.Instance.JobInfomationProvider;
        var (practice, needed) = JobProgress.Of(member, member.JobId);
        exp.Show(member.CurrentExp, member.CurrentExp + member.GetNextExp());
        abp.Show(practice, needed);
        jobs.Show(UserDataManager.Instance.ReleasedJobs.Count, MasterManager.GetList<Job>().Count);
        abilities.Show(rules.GetLearnedAbilityCurrentCount(member), rules.GetLearnedAbilityMaxCount());
    }

    /// <summary>It has a sign on the page, which should not be a riddle.</summary>
    static bool IsTrouble(Condition condition) =>
        condition is { IconId: not 0, SystemType: (int)ConditionSystemType.Default } && MenuText.Named(condition.MesIdName) != "";

    static string Told(Condition condition)
    {
        string name = MenuText.Named(condition.MesIdName);
        if (Cures.Of(condition) is not { } item)
            return name;
        MessageManager.Instance?.SetValue("TROUBLE", name);
        MessageManager.Instance?.SetValue("ITEM_N", MenuText.Named(ContentUtitlity.GetMesIdItemName(item)));
        return MenuText.Of("MENU_STATUS_CURE");
    }
}
