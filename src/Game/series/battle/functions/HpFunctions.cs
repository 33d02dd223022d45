using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Takes it without fail. Another title of the series.</summary>
public sealed class FixedHPFunction : BaseValueFixedHPMagicFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        calcResult = Ask(ability, item).GetFixedStatus(HitType.Hit);
        calcResult.SetValue(BaseValue());
    }
}

/// <summary>Sets somebody's HP. Other titles of the series.</summary>
public abstract class SelectHpBaseFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item) => calcResult = Ask(ability, item).GetFixedStatus(HitType.Hit);

    protected int GetHp(CharacterParameterBase parameter) =>
        Value1 switch
        {
            1 => Value2,
            2 => Value3 == 0 ? 1 : Math.Max(1, (int)((float)Value2 / Value3 * parameter.CurrentHP)),
            3 => CommonUtility.GetRandPlus(Value2, Value3),
            _ => 0,
        };
}

public sealed class SelectHpTargetFunction : SelectHpBaseFunction
{
    public override void UpdateParameter() => target.CurrentHP = GetHp(target);
}

public sealed class SelectHpUserFunction : SelectHpBaseFunction
{
    public override void UpdateParameter() => attack.CurrentHP = GetHp(attack);
}

/// <summary>User and target change HP and MP with each other. Another title of the series.</summary>
public sealed class ConvertFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item) { }

    public override void UpdateParameter()
    {
        (attack.CurrentHP, target.CurrentHP) = (target.CurrentHP, attack.CurrentHP);
        (attack.CurrentMP, target.CurrentMP) = (target.CurrentMP, attack.CurrentMP);
    }
}

/// <summary>A blow that brings what the weapon's key says, too. Another title of the series.</summary>
public sealed class FunctionNormalAttackDask : FuncitonNormalAttack
{
    ICalcResult? uniqueResult;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        base.Calc(ability, item);
        uniqueResult = Ask(ability, item).GetUniqueStatus();
    }

    public override void UpdateParameter()
    {
        base.UpdateParameter();
        foreach (var condition in uniqueResult?.GetConditions() ?? [])
        {
            target.CurrentConditionList.Add(condition);
            BattleUtility.GetUnitData(target)?.SetNormalAttackAddConditions(condition.Id);
        }
    }
}

/// <summary>A spell that takes no more than its user has room for. Another title of the series.</summary>
public sealed class MagicAbsorptionFunction : MagicFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        calcResult = Ask(ability, item).GetMagicStatus(Value2);
        var absorber = target.IsUndead() ? target : attack;
        int value = Math.Min(absorber.ConfirmedMaxHp() - absorber.CurrentHP, calcResult.GetValue(false));
        if (value != 0)
            calcResult.SetValue(value);
        else
            calcResult.SetStatus(0, HitType.Zero, calcResult.GetHitCount());
        ShowMp();
    }
}

/// <summary>Restores only those who have a condition. Another title of the series.</summary>
public sealed class RecoveryExFunction : RecoveryFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var controller = Ask(ability, item);
        if (target.CurrentConditionList.Exists(c => c.Id == Value3))
            Restore(controller);
        else
            calcResult = controller.GetFixedStatus(HitType.Miss);
    }
}

/// <summary>The battle raises what others have done. Another title of the series.</summary>
public sealed class MagicDuplationFunction : NonFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item) { }
}
