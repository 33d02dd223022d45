using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>An amount takes the place of the condition. Another title of the series.</summary>
public sealed class AddConditionFunctionSkorv : AddConditionFunction
{
    public override void UpdateParameter()
    {
        if (calcResult.GetValue(false) is not 0 and var value)
            target.CurrentHP -= value;
        else
            base.UpdateParameter();
    }
}

/// <summary>Fells whoever is much weaker than the user. Another title of the series.</summary>
public sealed class KillFunction : AddConditionFunction
{
    IReadOnlyList<int> conditionIdList = [];

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var controller = Ask(ability, item);
        if (target.BaseLevel >= (int)(attack.ConfirmedLevel() * 0.6666667f))
        {
            calcResult.SetStatus(0, HitType.Miss);
            return;
        }
        conditionIdList = GroupMasterUtility.GetConditions(Value1);
        calcResult = controller.GetAddConditionStatus(conditionIdList);
    }

    public override void UpdateParameter()
    {
        if (target.ConfirmedResistanceCondtionList().GetValueOrDefault(Value1) == (int)ResistanceConditionType.Resist)
            return;
        target.CurrentConditionList.AddRange(conditionIdList.Select(MasterManager.GetData<Condition>).OfType<Condition>());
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
