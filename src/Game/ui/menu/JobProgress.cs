using Serial;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>How far a member has come in the present trade.</summary>
static class JobProgress
{
    static int Done(OwnedCharacterData member) => member.OwnedJob?.CurrentProficiency ?? 0;

    public static int LevelOf(OwnedCharacterData member) => ExpUtility.GetExpLevel(member.JobId, Done(member), ExpTableType.JobExp);

    /// <summary>Within the level of the trade, and what the next one takes; nothing for who has mastered it, or has none.</summary>
    public static (int Practice, int Needed) Of(OwnedCharacterData member)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        if (rules.IsSuppinJob(member.JobId) || rules.IsJobMaster(member, member.JobId))
            return default;
        int start = ExpUtility.GetLevelExp(member.JobId, LevelOf(member), ExpTableType.JobExp);
        return (Done(member) - start, ExpUtility.GetNextTotalExp(member.JobId, Done(member), ExpTableType.JobExp) - start);
    }
}
