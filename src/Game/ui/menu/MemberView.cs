using System.Globalization;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>
/// A member of the party: the person, the trade, how they do. Lists and pages show the same one; where there is less room, the template leaves out the trade and
/// what belongs to it.
/// </summary>
public sealed partial class MemberView : Component
{
    const float rowStep = 40;
    static readonly Color limits = Color.FromBytes(139, 151, 179);

    readonly List<Condition> troubles = [];
    float? frontX;

    partial MenuCharacterController menuCharacterController { get; set; }
    partial ConditionIconController? conditionIconController { get; set; }
    partial Label? nameText { get; set; }
    partial Label? currentLevelText { get; set; }
    partial Label? nextExpText { get; set; }
    partial Label? jobNameText { get; set; }
    partial Node? jobMasterText { get; set; }
    partial Node? jobLevelParent { get; set; }
    partial Label? jobLevelText { get; set; }
    partial Node? abpParent { get; set; }
    partial Label? currentABPText { get; set; }
    partial GaugeView hp { get; set; }
    partial GaugeView mp { get; set; }

    /// <summary>Never as a face; the template says so.</summary>
    public bool IsFigure { get; set; }

    public Color NameColor
    {
        set => nameText?.Color = value;
    }

    /// <param name="isBehind">In the back row; the picture stands further to the right.</param>
    public void Show(OwnedCharacterData member, bool isBehind = false)
    {
        menuCharacterController.SetData(member, !IsFigure && SystemConfig.Instance.IsFaceImage());
        var place = Box.Of(menuCharacterController.Node);
        frontX ??= place.Offset.X;
        place.Offset = place.Offset with { X = frontX.Value + (isBehind ? rowStep : 0) };
        nameText?.Text = member.Name;
        currentLevelText?.Text = Text(member.Parameter.ConfirmedLevel());
        nextExpText?.Text = Text(member.GetNextExp());
        ShowHealth(member);
        if (jobNameText is not null)
            ShowJob(member);
    }

    void ShowHealth(OwnedCharacterData member)
    {
        var conditions = member.Parameter.CurrentConditionList;
        bool isDown = conditions.Exists(c => c.ConditionType == (int)ConditionType.UnableFight),
            isDying = conditions.Exists(c => c.ConditionType == (int)ConditionType.Dying);
        hp.Show(member.Parameter.CurrentHP, member.Parameter.ConfirmedMaxHp(), isDown || isDying);
        mp.Node.Active = ProviderManager.Instance.CharacterInfomationProvider.IsDisplayMp(member);
        mp.Show(member.Parameter.CurrentMP, member.Parameter.ConfirmedMaxMp());
        hp.SetTextColor(
            isDown ? TextColors.Gray
                : isDying ? TextColors.Red
                : TextColors.White,
            limits
        );
        mp.SetTextColor(isDown ? TextColors.Gray : TextColors.White, limits);
        troubles.Clear();
        troubles.AddRange(conditions.Where(c => c is { IconId: not 0, SystemType: (int)ConditionSystemType.Default }));
        conditionIconController?.UpdateView(troubles);
    }

    void ShowJob(OwnedCharacterData member)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        bool hasLevels = !rules.IsSuppinJob(member.JobId);
        jobNameText?.Text = MenuText.Named(MasterManager.GetData<Job>(member.JobId)?.MesIdName);
        jobLevelParent?.Active = hasLevels;
        abpParent?.Active = hasLevels;
        jobMasterText?.Active = rules.IsJobMaster(member, member.JobId);
        jobLevelText?.Text = Text(JobProgress.LevelOf(member, member.JobId));
        var (practice, needed) = JobProgress.Of(member, member.JobId);
        currentABPText?.Text = $"{Text(practice)}{MenuText.Of("MENU_TOP_SLASH")}{Text(needed)}";
    }

    static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>How far a member has come in a trade.</summary>
static class JobProgress
{
    static int Done(OwnedCharacterData member, int jobId) => member.OwnedJobDataList.Find(j => j.Id == jobId)?.CurrentProficiency ?? 0;

    public static int LevelOf(OwnedCharacterData member, int jobId) =>
        ExpUtility.GetExpLevel(jobId, Done(member, jobId), ExpTableType.JobExp);

    /// <summary>Within the level of the trade, and what the next one takes; nothing for who has mastered it, or has none.</summary>
    public static (int Practice, int Needed) Of(OwnedCharacterData member, int jobId)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        if (rules.IsSuppinJob(jobId) || rules.IsJobMaster(member, jobId))
            return default;
        int done = Done(member, jobId),
            start = ExpUtility.GetLevelExp(jobId, LevelOf(member, jobId), ExpTableType.JobExp);
        return (done - start, ExpUtility.GetNextTotalExp(jobId, done, ExpTableType.JobExp) - start);
    }
}
