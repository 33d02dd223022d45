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
    static readonly Color low = Color.FromBytes(238, 122, 75);

    partial MenuCharacterController menuCharacterController { get; set; }
    partial Label? nameText { get; set; }
    partial Label? currentLevelText { get; set; }
    partial Label? nextExpText { get; set; }
    partial Label? jobNameText { get; set; }
    partial Node? jobMasterText { get; set; }
    partial Node? jobLevelParent { get; set; }
    partial Label? jobLevelText { get; set; }
    partial Node? abpParent { get; set; }
    partial Label? currentABPText { get; set; }
    partial Label currentHpText { get; set; }
    partial Label maxHpText { get; set; }
    partial Picture hpGauge { get; set; }

    /// <summary>In its place for who is about to fall.</summary>
    partial Picture? lowGauge { get; set; }
    partial Node? mp { get; set; }
    partial Label currentMpText { get; set; }
    partial Label maxMpText { get; set; }
    partial Picture mpGauge { get; set; }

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
        nameText?.Text = member.Name;
        currentLevelText?.Text = Text(member.Parameter.ConfirmedLevel());
        nextExpText?.Text = Text(member.GetNextExp());
        Show(currentHpText, maxHpText, hpGauge, member.Parameter.CurrentHP, member.Parameter.ConfirmedMaxHp());
        Show(currentMpText, maxMpText, mpGauge, member.Parameter.CurrentMP, member.Parameter.ConfirmedMaxMp());
        mp?.Active = ProviderManager.Instance.CharacterInfomationProvider.IsDisplayMp(member);
        ShowDanger(member);
        if (jobNameText is not null)
            ShowJob(member);
    }

    void ShowDanger(OwnedCharacterData member)
    {
        bool isOut = ConditionUtility.IsHavingCondition(member.Parameter, ConditionType.UnableFight),
            isLow = ConditionUtility.IsHavingCondition(member.Parameter, ConditionType.Dying);
        currentHpText.Color =
            isOut ? TextColors.Gray
            : isLow ? low
            : TextColors.White;
        lowGauge?.Node.Active = isLow;
        lowGauge?.Filled = hpGauge.Filled;
    }

    void ShowJob(OwnedCharacterData member)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        bool isMaster = rules.IsJobMaster(member, member.JobId),
            hasLevels = !rules.IsSuppinJob(member.JobId);
        jobNameText?.Text = MenuText.Named(MasterManager.GetData<Job>(member.JobId)?.MesIdName);
        jobMasterText?.Active = isMaster;
        jobLevelParent?.Active = hasLevels;
        abpParent?.Active = hasLevels;
        int done = member.OwnedJob?.CurrentProficiency ?? 0,
            level = ExpUtility.GetExpLevel(member.JobId, done, ExpTableType.JobExp),
            start = ExpUtility.GetLevelExp(member.JobId, level, ExpTableType.JobExp),
            next = ExpUtility.GetNextTotalExp(member.JobId, done, ExpTableType.JobExp);
        jobLevelText?.Text = Text(level);
        currentABPText?.Text = isMaster ? "0/0" : $"{Text(done - start)}/{Text(next - start)}";
    }

    static void Show(Label now, Label most, Picture gauge, int value, int limit)
    {
        now.Text = Text(value);
        most.Text = "/" + Text(limit);
        gauge.Filled = limit > 0 ? (float)value / limit : 0;
    }

    static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);
}
