/*
 * Decides whether a curing act keeps its chosen targets, which it can when one of them carries the
 * condition, or goes to CommonExtractTarget instead. An enemy that cures its own side of a single
 * condition is treated differently: its targets are picked anew from the enemies that carry it.
 */
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

// Acts that cure look for those who need it.
partial class TargetFunction
{
    static bool Has(BattleUnitData unit, int conditionId) => Of(unit).CurrentConditionList.Exists(c => c.Id == conditionId);

    /// <summary>For one condition. The fallen and the petrified stay as they were chosen.</summary>
    public static BattleActData RecoveryConditionExtractTarget(BattleActData act, int conditionId)
    {
        bool isEnemys = act.AttackUnitData is BattleEnemyData,
            isForEnemies = act.TargetUnitDatas is [BattleEnemyData, ..];
        if (isEnemys && isForEnemies)
        {
            BattleUnitData[] ill = Array.FindAll(Battle.GetEnemyUnits(), e => Has(e, conditionId));
            // With nobody ill the enemy itself becomes the target; otherwise the range decides
            // between all the ill and one drawn from them.
            if (ill.Length == 0)
                act.ChangeTargetUnits(act.AttackUnitData!);
            else
                act.ChangeTargetUnits(act.Ability?.RengeId == (int)AbilityRangeType.AllMember ? ill : One(ill));
            return act;
        }
        return isForEnemies || !Array.Exists(act.TargetUnitDatas, t => Has(t, conditionId)) ? CommonExtractTarget(act) : act;
    }

    /// <summary>For the conditions of a group.</summary>
    public static BattleActData RecoveryConditionExtractTargetMulti(BattleActData act, int conditionGroupId)
    {
        bool isForMembers = act.TargetUnitDatas is [BattlePlayerData, ..],
            isAmongEnemies = act.AttackUnitData is BattleEnemyData == act.TargetUnitDatas is [BattleEnemyData, ..];
        // Members acting on enemies go the common way, whether or not the cure is needed.
        if (!isForMembers && !isAmongEnemies)
            return CommonExtractTarget(act);
        bool isNeeded = GroupMasterUtility.GetConditions(conditionGroupId).Any(id => Array.Exists(act.TargetUnitDatas, t => Has(t, id)));
        // An item has no ability here and so counts as something that can be thrown back.
        bool isThrownBack =
            act.Ability?.InvalidReflection != 1 && Array.Exists(act.TargetUnitDatas, static t => Suffers(t, ConditionType.Reflex));
        return isNeeded && !isThrownBack ? act : CommonExtractTarget(act);
    }
}
