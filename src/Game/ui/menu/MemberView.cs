using System.Globalization;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>
/// A member of the party: the person, the trade, how they do. Lists and pages show the same one; where there is less room, the template leaves out the trade and
/// what belongs to it.
/// </summary>
public sealed partial class MemberView : Component
{
    const float rowStep = 24;
    static readonly Color faint = Color.FromBytes(91, 100, 132);

    readonly List<Condition> troubles = [];
    float? frontX;

    partial MenuCharacterController menuCharacterController { get; set; }

    /// <summary>Behind the figure, which tells how somebody feels.</summary>
    partial Picture? portrait { get; set; }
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

    /// <summary>How somebody else takes the place.</summary>
    partial Animator? animator { get; set; }

    /// <summary>Below it.</summary>
    partial Node? line { get; set; }

    /// <summary>Never as a face; the template says so.</summary>
    public bool IsFigure { get; set; }

    public Color NameColor
    {
        set => nameText?.Color = value;
    }

    public bool HasLine
    {
        set => line?.Active = value;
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
        portrait?.Sprite = MenuCharacterController.Portrait(member);
        ShowHealth(member);
        if (jobNameText is not null)
            ShowJob(member);
    }

    /// <summary>Until it is shown anew: something else is to be told in the place of its progress.</summary>
    public void LeaveOutProgress()
    {
        jobLevelParent?.Active = false;
        abpParent?.Active = false;
    }

    void ShowHealth(OwnedCharacterData member)
    {
        bool isOut = ConditionUtility.IsHavingCondition(member.Parameter, ConditionType.UnableFight),
            isLow = ConditionUtility.IsHavingCondition(member.Parameter, ConditionType.Dying);
        portrait?.Color = isOut ? faint : Color.White;
        hp.Show(member.Parameter.CurrentHP, member.Parameter.ConfirmedMaxHp(), isOut, isLow);
        mp.Show(member.Parameter.CurrentMP, member.Parameter.ConfirmedMaxMp(), isOut);
        mp.Node.Active = ProviderManager.Instance.CharacterInfomationProvider.IsDisplayMp(member);
        if (conditionIconController is not { } icons)
            return;
        troubles.Clear();
        foreach (var condition in member.Parameter.CurrentConditionList)
            if (condition is { IconId: not 0, SystemType: (int)ConditionSystemType.Default })
                troubles.Add(condition);
        icons.UpdateView(troubles);
    }

    void ShowJob(OwnedCharacterData member)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        bool hasLevels = !rules.IsSuppinJob(member.JobId);
        jobNameText?.Text = MenuText.Named(MasterManager.GetData<Job>(member.JobId)?.MesIdName);
        jobMasterText?.Active = rules.IsJobMaster(member, member.JobId);
        jobLevelParent?.Active = hasLevels;
        abpParent?.Active = hasLevels;
        jobLevelText?.Text = Text(JobProgress.LevelOf(member, member.JobId));
        var (practice, needed) = JobProgress.Of(member, member.JobId);
        currentABPText?.Text = $"{Text(practice)}{MenuText.Of("MENU_TOP_SLASH")}{Text(needed)}";
    }

    /// <summary>Another member comes in from the left, or from the right.</summary>
    public void ComeIn(bool isFromLeft) => animator?.Fire(isFromLeft ? "InLeft" : "InRight");

    static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);
}
