/*
 * Tries to give the target the condition whose id is Value1: Calc only decides between Hit and
 * Miss, and UpdateParameter, run afterwards, adds the condition on a Hit and then calls
 * ConditionUtility.Conflict.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
namespace Vorn.Battle.Function;

/// <summary>Gives the target a condition, which may drive out others; so far as menus do that.</summary>
public sealed class AddConditionFunction : FunctionBase
{
    const int sure = 1;

    protected override void Calc(Ability? ability, OwnedItemData? item) =>
        calcResult.SetStatus(0, MasterManager.GetData<Condition>(Value1) is { } condition && Takes(condition) ? HitType.Hit : HitType.Miss);

    /// <summary>
    /// A target that has the condition already takes it again only if it is repeatable. A Value2 of
    /// 1 skips the UnableFight check, but not the resistance: with 0 a target unable to fight is
    /// missed, with 1 it can be hit unless it resists.
    /// </summary>
    bool Takes(Condition condition)
    {
        if (target.CurrentConditionList.Contains(condition) && !ConditionUtility.IsRepeatable(condition)) return false;
        var resistances = target is PlayerCharacterParameter member ? member.MenuResistanceCondtionList() : target.ConfirmedResistanceCondtionList();
        return resistances.GetValueOrDefault(condition.Id) != (int)ResistanceConditionType.Resist && (Value2 == sure || !ConditionUtility.IsHavingCondition(target, ConditionType.UnableFight));
    }

    public override void UpdateParameter()
    {
        if (calcResult.HitType != HitType.Hit) return;
        target.CurrentConditionList.Add(MasterManager.GetData<Condition>(Value1)!);
        ConditionUtility.Conflict(target, Value1);
    }
}
