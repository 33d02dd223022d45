/*
 * Fills the part of a status display that covers a member's fight commands, his ailments with
 * their cures, and four gauges. Everything is read afresh in Show, so a change to the member
 * appears only after another call.
 */
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What a member can do in a fight, and how far he has come.</summary>
public sealed partial class StatusFacts : Component
{
    readonly LiveList<IconTextView> fightCommands = new();

    partial GaugeView exp { get; set; }
    partial GaugeView abp { get; set; }
    partial GaugeView jobs { get; set; }
    partial GaugeView abilities { get; set; }

    partial Label troublesText { get; set; }

    public void Show(OwnedCharacterData member)
    {
        troublesText.Text = string.Join('\n', Troubles.Of(member));
        var names = FightCommands.Of(member);
        // Goes by the slots, not by the names: slots past the last name are blanked, and names
        // past the last slot are not shown.
        for (int i = 0; i < fightCommands.Count; i++)
            fightCommands[i]?.SetIconText(names.ElementAtOrDefault(i) ?? "");
        var rules = ProviderManager.Instance.JobInfomationProvider;
        var (practice, needed) = JobProgress.Of(member, member.JobId);
        // The upper end is the total at the next level: 120 gained with 30 to go shows as 120 of
        // 150.
        exp.Show(member.CurrentExp, member.CurrentExp + member.GetNextExp());
        abp.Show(practice, needed);
        jobs.Show(UserDataManager.Instance.ReleasedJobs.Count, MasterManager.GetList<Job>().Count);
        abilities.Show(rules.GetLearnedAbilityCurrentCount(member), rules.GetLearnedAbilityMaxCount());
    }
}
