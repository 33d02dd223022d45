/*
 * Compares one member before and after the battle, a row for each parameter. SetData walks the
 * rows and lets each row's Type choose the value to read; the row for JobLevel takes its own path
 * through SetJob, because mastery can replace the levels. The rows decide for themselves which of
 * their parts are visible, so the same rows can be filled again for the next member.
 */
using Engine;
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>How one member has grown.</summary>
public sealed partial class ResultStatusUpController : Component
{
    const int SuppinJobId = 1; // no trade: it has no levels

    readonly LiveList<ResultStatusContentController> contentList = new();
    partial MenuCharacterController face { get; set; }
    partial Label nameText { get; set; }

    public void SetData(BattleResultData.BattleResultCharacterData targetData)
    {
        var (before, after) = (targetData.BeforData, targetData.AfterData);
        face.SetData(after, isFace: true);
        nameText.Text = after.Name;
        // The name of the job comes from the state after the battle, but whether there was a trade
        // at all from the state before.
        foreach (var row in contentList)
            if (row.Type != ParameterType.JobLevel)
                row.SetData(
                    MenuText.Of(ParameterUtility.GetMessageId(row.Type)),
                    ParameterUtility.GetValue(before, row.Type),
                    ParameterUtility.GetValue(after, row.Type)
                );
            else
                row.SetJob(
                    MenuText.Named(MasterManager.GetData<Job>(after.JobId)?.MesIdName),
                    LevelOf(before),
                    LevelOf(after),
                    IsMaster(before),
                    IsMaster(after),
                    before.JobId == SuppinJobId
                );
    }

    /// <summary>
    /// Gives 0 for a member without a job, so a first job shows as a rise from 0.
    /// </summary>
    static int LevelOf(OwnedCharacterData member) =>
        member.OwnedJob is { } job ? ExpUtility.GetExpLevel(job.Id, job.CurrentProficiency, ExpTableType.JobExp) : 0;

    static bool IsMaster(OwnedCharacterData member) => ProviderManager.Instance.JobInfomationProvider.IsJobMaster(member, member.JobId);
}

/// <summary>A value before and after; only what has risen shows both.</summary>
public sealed partial class ResultStatusContentController : Component
{
    const float belowLevels = 48;

    ParameterType type = ParameterType.Non;

    partial Label categoryText { get; set; }
    partial Label beforValueText { get; set; }
    partial Label afterValueText { get; set; }
    partial Node arrowImage { get; set; }

    /// <summary>Only the row of the trade has it.</summary>
    partial Label? jobMasterText { get; set; }

    public ParameterType Type => type;

    public void SetData(string category, int beforValue, int afterValue)
    {
        (categoryText.Text, beforValueText.Text, afterValueText.Text) = (category, $"{beforValue}", $"{afterValue}");
        beforValueText.Node.Active = true;
        // 12 to 15 shows both values and the arrow; 12 to 12 shows a single 12, and a fall would
        // show only the earlier value.
        arrowImage.Active = afterValueText.Node.Active = beforValue < afterValue;
        jobMasterText?.Node.Active = false;
    }

    /// <summary>A master of the trade has no levels before him; who has no trade has none at all.</summary>
    public void SetJob(string name, int beforLevel, int afterLevel, bool wasMaster, bool isMaster, bool hasNone)
    {
        // Comes first, because it makes the earlier value visible and hides the mastery text; the
        // lines below then change that where needed.
        SetData(name, beforLevel, afterLevel);
        if (wasMaster || hasNone && !isMaster)
            beforValueText.Node.Active = arrowImage.Active = afterValueText.Node.Active = false;
        jobMasterText?.Text = MenuText.Of("MENU_PARAMETER_JOB_MASTER");
        // White marks a mastery held before the battle, green one that was just reached.
        jobMasterText?.Color = wasMaster ? TextColors.White : TextColors.Green;
        jobMasterText?.Node.Active = isMaster;
        // Read after the levels may have been hidden: a new master with visible levels gets the
        // text 48 below them, an old one gets it in their place at 0.
        jobMasterText?.Node.Box!.Offset = new(0, beforValueText.Node.Active ? -belowLevels : 0);
    }
}
