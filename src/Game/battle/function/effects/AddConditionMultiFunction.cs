using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Gives the target those conditions of a group that take hold.</summary>
public class AddConditionMultiFunction : ConditionBringingFunction
{
    protected readonly List<Condition> addConditions = [];

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var taken = Decide(ability, item);
        if (Value2 != sure)
            addConditions.RemoveAll(c => !taken.Contains(c));
    }

    protected List<Condition> Decide(Ability? ability, OwnedItemData? item)
    {
        addConditions.Clear();
        var ids = GroupMasterUtility.GetConditions(Value1);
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
        foreach (var condition in addConditions)
            if (StopsAtGuard(condition))
                return;
            else
                Append(condition);
    }
}

/// <summary>An amount takes their place. Another title of the series.</summary>
public sealed class AddConditionMultiFunctionSkorv : AddConditionMultiFunction
{
    public override void UpdateParameter()
    {
        if (calcResult.GetValue(false) is not 0 and var value)
            target.CurrentHP -= value;
        else
            base.UpdateParameter();
    }
}

/// <summary>Gives all of them to those who have a certain other one. Another title of the series.</summary>
public sealed class AddConditionMultiExFunction : AddConditionMultiFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        if (target.CurrentConditionList.Exists(c => c.Id == Value3))
            Decide(ability, item);
        else
        {
            addConditions.Clear();
            calcResult = BattleControllerManagement.currentProvider.GetFixedStatus(HitType.Miss);
        }
    }

    public override void UpdateParameter() => addConditions.ForEach(Append);
}

/// <summary>Gives the target one condition of a group, drawn by how often each comes.</summary>
public sealed class RandomAddConditionFunction : ConditionBringingFunction
{
    Condition? condition;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var controller = Ask(ability, item);
        var rows = GroupMasterUtility.GetRecords(Value1);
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

/// <summary>Gives a condition to one of at least three members who don't bear a mark. Another title of the series.</summary>
public sealed class AddConditionRandamFunction : ConditionBringingFunction
{
    const int fewest = 3,
        ignoresResistance = 4;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var (controller, chosen, condition) = (Ask(ability, item), target, MasterManager.GetData<Condition>(Value1));
        var candidates = Array.FindAll(BattlePlugManager.Instance.GetPlayerUnits(), u =>
            u.BattleUnitDataInfo.Parameter != null && !u.HasCondition(ConditionType.OverlayMark)
        );
        if (candidates.Length >= fewest)
            target = candidates[CommonUtility.GetRand(candidates.Length)].BattleUnitDataInfo.Parameter!;
        bool misses =
            candidates.Length < fewest
            || CarriesForGood(chosen, condition)
            || ability?.ContentFlagGroupId != ignoresResistance
                && target.ConfirmedResistanceCondtionList().GetValueOrDefault(Value1) == (int)ResistanceConditionType.Resist;
        calcResult =
            misses ? controller.GetFixedStatus(HitType.Miss)
            : Value2 == sure ? controller.GetFixedStatus(HitType.Hit)
            : controller.GetAddConditionStatus(Value1);
    }

    public override void UpdateParameter()
    {
        if (calcResult.GetHitType() != HitType.Miss)
            Append(MasterManager.GetData<Condition>(Value1));
    }
}
