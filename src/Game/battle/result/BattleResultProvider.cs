/*
 * Turns the experience, money and job points of a won battle into a result with a before and after
 * state for each member. Genelate adds the gains to a copy, lets StatusUpProvider raise levels and
 * abilities on it, and stores the copy only for members able to fight.
 */
using Serial;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>Shares out what a won battle gave, and lets the members grow by it.</summary>
public sealed class BattleResultProvider
{
    public BattleResultData Genelate(
        IReadOnlyList<OwnedCharacterData> targets,
        int expValue,
        int gilValue,
        List<DropItemData> dropItems,
        BattleSkillUpInformation? battle
    )
    {
        var boost = CheatSettingsClient.Instance;
        bool IsAble(OwnedCharacterData member) => !ConditionUtility.IsHavingCondition(member.Parameter, ConditionType.UnableFight);
        var result = new BattleResultData
        {
            GetExp = boost.GetResultExp(expValue),
            GetGil = boost.GetResultGil(gilValue),
            GetAbp = boost.GetResultAbp(battle?.AP ?? 0),
            ItemList = dropItems,
            ShowAbp = IsShowABP(targets),
            DistributionExpCount = targets.Count(IsAble),
            RandomSeed = DateTime.Now.Millisecond,
        };
        // Integer division with a floor of 1: 100 among 3 gives 33 each, and 2 among 4 gives 1
        // instead of 0. The inner Max avoids dividing by zero when nobody is able to fight.
        int share = result.GetExp == 0 ? 0 : Math.Max(result.GetExp / Math.Max(result.DistributionExpCount, 1), 1);
        foreach (var member in targets)
        {
            var after = new OwnedCharacterData(member);
            if (IsAble(member))
            {
                after.AdditionalExp += share;
                // Must come before Execution, which subtracts the same boosted points again to
                // find the old job level.
                if (after.OwnedJob is { } job)
                    job.CurrentProficiency += result.GetAbp;
            }
            after = new StatusUpProvider().Execution(after, result.RandomSeed, battle);
            result.CharacterList.Add(new(member, after));
            if (IsAble(member))
                new OwnedCharacterClient().SetOwnedCharacter(after);
        }
        return result;
    }

    /// <summary>Points for jobs are told as long as somebody has a job to learn.</summary>
    public static bool IsShowABP(IEnumerable<OwnedCharacterData> targets) =>
        targets.Any(t => t.JobId != Rows.Job.walker && !ProviderManager.Instance.JobInfomationProvider.IsJobMaster(t, t.JobId));
}
