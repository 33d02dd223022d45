/*
 * Changes HP by amounts taken from HP figures. BaseValue chooses whose HP counts and by which
 * formula, the derived classes turn the amount into a result in Calc, and UpdateParameter applies
 * it. OneDigitHPFunction stands apart and works back from the HP that is to be left.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>An amount that comes from the HP of the user, or of the target.</summary>
public abstract class BaseValueFixedHPFunction : FunctionBase
{
    protected const int ofUser = 1,
        percentOfMaximum = 4;

    protected int BaseValue()
    {
        // Any Value1 other than 1 means the target.
        var subject = Value1 == ofUser ? attack : target;
        int hp = subject.CurrentHP,
            most = subject.ConfirmedMaxHp();
        // With 300 of 900 HP and a Value3 of 25, kind 2 gives 75, kind 3 gives 12, kind 4 gives
        // 225, kind 5 gives 36 and kind 6 gives 600. Multiplying before dividing keeps small
        // percentages from becoming 0.
        return Value2 switch
        {
            1 => hp,
            2 => Value3 * hp / 100,
            3 => Share(hp),
            percentOfMaximum => Value3 * most / 100,
            5 => Share(most),
            6 => most - hp,
            7 => CommonUtility.GetRandPlus(Share(most)) / (targetType == BattleActData.TargetType.AllMember ? 2 : 1),
            8 => most * subject.ConfirmedAttack() / 16,
            _ => 0,
        };
        // A Value3 of 0 gives 0, where the division would throw.
        int Share(int whole) => Value3 == 0 ? 0 : whole / Value3;
    }
}

/// <summary>Takes that amount.</summary>
public class BaseValueFixedHPMagicFunction : BaseValueFixedHPFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item) =>
        calcResult = Ask(ability, item).GetFixedBaseValueMagicStatus(BaseValue());

    public override void UpdateParameter() => target.CurrentHP -= calcResult.GetValue(false);
}

/// <summary>Gives it.</summary>
public sealed class BaseValueFixedHPRecoveryFunction : BaseValueFixedHPFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item) =>
        calcResult = Ask(ability, item).GetFixedBaseValueRecoveryStatus(BaseValue());

    public override void UpdateParameter() => BattleUtility.ChangeTemporaryParameter(target, ParameterType.HP, calcResult.GetValue(false));
}

/// <summary>Gives exactly that, and to the living without the limit of a blow.</summary>
public sealed class ResultValueFixedHPRecoveryFunction : BaseValueFixedHPFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        // This kind sets its result directly and doesn't go through Ask. The last argument is true
        // for the living and false for the undead.
        if (Value2 == percentOfMaximum)
            calcResult.SetStatus(BaseValue(), HitType.Recovery, 0, null, !target.IsUndead());
        else
            calcResult = Ask(ability, item).GetFixedResultValueRecoveryStatus(BaseValue());
    }

    public override void UpdateParameter() => BattleUtility.ChangeTemporaryParameter(target, ParameterType.HP, calcResult.GetValue(true));
}

/// <summary>Leaves the target 1 to 9 HP; who has fewer is missed.</summary>
public sealed class OneDigitHPFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var controller = Ask(ability, item);
        var rules = UniqueUpdateParameterManagement.currentProvider;
        rules.SetAbility(ability);
        // The rules must know the ability before they are asked. Without a result from them the
        // type is Hit, and a Miss ends the reckoning with no damage.
        calcResult = controller.GetFixedStatus(rules.GetCalcResult()?.GetHitType() ?? HitType.Hit);
        if (calcResult.GetHitType() == HitType.Miss)
            return;
        // From 500 HP a draw of 7 makes 493 damage and leaves 7. From 5 HP the same draw makes -2,
        // and anything below 1 becomes a miss, so the target is neither healed nor struck for
        // nothing. With a draw of 3 it would lose 2.
        int damage = target.CurrentHP - CommonUtility.GetRandPlus(1, 9);
        if (damage < 1)
            calcResult.SetStatus(0, HitType.Miss);
        else
            calcResult.SetStatus(damage, HitType.Hit, calcResult.GetHitCount(), null, true);
    }

    public override void UpdateParameter() => target.CurrentHP -= calcResult.GetValue(true);
}
