/*
 * Works out which conditions of a group take hold on a target, then adds them. Calc leaves its
 * choice in a field, the list addConditions or the single condition, and UpdateParameter reads
 * that field, so Calc must run first on the same instance. In both classes a Value2 equal to sure
 * replaces the controller's add-condition reckoning with a fixed status.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Gives the target those conditions of a group that take hold.</summary>
public class AddConditionMultiFunction : ConditionBringingFunction
{
    protected readonly List<Condition> addConditions = [];

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var taken = Decide(ability, item);
        // The sure path gets its status from a hit type alone and never hands the ids over, so the
        // list is not filtered by what came back.
        if (Value2 != sure)
            addConditions.RemoveAll(c => !taken.Contains(c));
    }

    protected List<Condition> Decide(Ability? ability, OwnedItemData? item)
    {
        addConditions.Clear();
        var ids = GroupMasterUtility.GetConditions(Value1);
        // Ids without a master row yield null, which OfType drops.
        addConditions.AddRange(ids.Select(MasterManager.GetData<Condition>).OfType<Condition>());
        var controller = Ask(ability, item);
        var decision =
            Value2 != sure
                ? controller.GetAddConditionStatus(ids)
                : controller.GetFixedStatus(target.ConfirmedResistanceCondtionList().ContainsKey(Value1) ? HitType.Miss : HitType.Hit);
        calcResult = controller.GetFixedStatus(decision.GetHitType());
        return decision.GetConditions();
    }

    public override void UpdateParameter()
    {
        // The first guarded condition ends the whole loop: earlier ones stay added, later ones are
        // not tried.
        foreach (var condition in addConditions)
            if (StopsAtGuard(condition))
                return;
            else
                Append(condition);
    }
}

/// <summary>Gives the target one condition of a group, drawn by how often each comes.</summary>
public sealed class RandomAddConditionFunction : ConditionBringingFunction
{
    Condition? condition;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var controller = Ask(ability, item);
        var rows = GroupMasterUtility.GetRecords(Value1);
        // The weighted draw returns an index into rows, so an empty group is caught first and ends
        // as a miss.
        condition =
            rows.Length == 0
                ? null
                : MasterManager.GetData<Condition>(
                    rows[CommonUtility.GetRandWeight(Array.ConvertAll(rows, r => r.InvocationRate))].ConditionId
                );
        if (condition is null || CarriesForGood(target, condition))
            calcResult = controller.GetFixedStatus(HitType.Miss);
        else if (!CheckResistanceCondition(condition, condition.Id))
            calcResult = Value2 == sure ? controller.GetFixedStatus(HitType.Hit) : controller.GetAddConditionStatus(condition.Id);
    }

    public override void UpdateParameter()
    {
        if (!StopsAtGuard(condition))
            Append(condition);
    }
}
