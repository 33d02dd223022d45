/*
 * Calc scores a hit when the target carries at least one of the conditions, else a miss, and
 * UpdateParameter then removes one matching entry per id, so a condition entered twice is still
 * there once afterwards.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;
namespace Vorn.Battle.Function;

/// <summary>Takes away one entry of a condition, or of each of a group.</summary>
public sealed class RecoveryConditionFunction(bool isGroup) : FunctionBase
{
    IReadOnlyList<int> Conditions => isGroup ? GroupMasterUtility.GetConditions(Value1) : [Value1];

    protected override void Calc(Ability? ability, OwnedItemData? item) =>
        calcResult.SetStatus(0, target.CurrentConditionList.Exists(c => Conditions.Contains(c.Id)) ? HitType.Hit : HitType.Miss);

    public override void UpdateParameter()
    {
        foreach (int id in Conditions)
            if (target.CurrentConditionList.Find(c => c.Id == id) is { } condition) target.CurrentConditionList.Remove(condition);
    }
}
