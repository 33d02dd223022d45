using Serial;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI;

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
