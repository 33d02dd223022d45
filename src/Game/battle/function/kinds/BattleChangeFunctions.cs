/*
 * Battle functions that leave temporary changes on their targets, start a follow-up ability or
 * charge the user HP. BattleTempFunction owns the loop over targets, and its subclasses supply
 * Change, which passes Value1 on. That loop skips missed targets, so HitCalc has to settle the
 * results before UpdateParameter runs.
 */
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle.Function;

/// <summary>Changes something in its targets until the battle ends.</summary>
public abstract class BattleTempFunction : BattleBaseFunction
{
    protected abstract void Change(BattleTempParameter changes);

    public override void HitCalc() => Fix();

    public override void UpdateParameter()
    {
        foreach (var target in Targets)
            if (!IsMiss(target))
                Change(target.BattleUnitDataInfo.BattleTempParameter);
        // Called once, after all targets have their changes, and even if each was missed.
        Battle.BattleStatusControl.UpdateTempParamter();
    }
}

/// <summary>What they can do.</summary>
public sealed class BattleFunction6 : BattleTempFunction
{
    public override void FixedTarget() => TargetFunction.CommonExtractTarget(battleActData);

    protected override void Change(BattleTempParameter changes) => changes.SetTempParameter(Value1);
}

/// <summary>How they take elements. Nothing is shown.</summary>
public sealed class BattleTempAttributeFunction : BattleTempFunction
{
    public override void HitCalc() { }

    protected override void Change(BattleTempParameter changes) => changes.SetTempAttribute(Value1);
}

/// <summary>How they take conditions.</summary>
public sealed class BattleTempResConditionFunction : BattleTempFunction
{
    protected override void Change(BattleTempParameter changes) => changes.SetResistanceCondition(Value1);
}

/// <summary>Another ability follows on the same targets, as if the user had chosen it.</summary>
public sealed class BattleFunction41 : NonFixedMissFunction
{
    public override void FixedTarget() { }

    public override void HitCalc() => Fix();

    public override void UpdateParameter()
    {
        // An unknown ability id ends here, with no act set.
        if (MasterManager.GetData<Ability>(Value1) is not { } ability)
            return;
        // The new act takes over the same Actor and Targets. Its isQuick is read from the actor's
        // conditions now, and is false without an actor.
        Battle.BattleProgress.SetActData(
            new(Actor, Targets, null, [ability], BattleActData.ActType.Normal)
            {
                isQuick = Actor is { } actor && BattleUtility.CheckHaveConditions(actor, ConditionType.Quick),
            }
        );
    }
}

/// <summary>The user pays with HP.</summary>
public class BattleFunction44 : BattleBasicFunction
{
    public override void HitCalc() { }

    public override void UpdateParameter()
    {
        base.UpdateParameter();
        // Only player units pay; for any other actor just the base step happens.
        if (Actor is BattlePlayerData && battleActData.GetAttackParameter() is { } user)
            user.CurrentHP -= Cost(user.CurrentHP, user.ConfirmedMaxHp());
    }

    /// <summary>
    /// Value1 picks the formula and Value2 is a percentage or a divisor. With hp 75 and most 200,
    /// mode 2 at 30 costs 2250 / 100 = 22, and mode 5 at 8 costs 25. Integer division drops the
    /// rest, and a zero divisor costs nothing instead of throwing.
    /// </summary>
    protected int Cost(int hp, int most) =>
        Value1 switch
        {
            1 => hp,
            2 => Value2 * hp / 100,
            3 => Value2 == 0 ? 0 : hp / Value2,
            4 => Value2 * most / 100,
            5 => Value2 == 0 ? 0 : most / Value2,
            _ => 0,
        };
}
