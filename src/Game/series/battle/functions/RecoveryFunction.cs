/*
 * Calc works out a restoring result and UpdateParameter applies it to the target. Restore chooses
 * the fixed or the computed result by Value1 and fits its hit type to Value2. After a miss Calc
 * stops before the check for the undead.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Restores HP, MP or uses of spells.</summary>
public class RecoveryFunction : FunctionBase
{
    const int isFixed = 1;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        var controller = Ask(ability, item);
        // Has to come before Restore, which asks this same controller for its result.
        controller.SetCalcInfo(controller.GetCalcInfo() with { rank = Value3 });
        if (!Restore(controller))
            return;
        // Outside battle this is false and the provider is not asked.
        overrideFunctionToUndead =
            IsBattle && ProviderManager.Instance.RecoveryFunctionProvider.CheckHealToUndead(attack, target, ability, item);
    }

    /// <summary>False if it misses.</summary>
    protected bool Restore(ICalcControllerProvider controller)
    {
        const int hp = 2,
            mp = 3,
            uses = 20;
        calcResult = Value1 == isFixed ? controller.GetFixedRecoveryStatus() : controller.GetRecoveryStatus();
        if (calcResult.GetHitType() == HitType.Miss)
            return false;
        // 2 gives Recovery, 3 and 20 give MPRecovery; another Value2 keeps the controller's hit
        // type.
        if (Value2 is hp or mp or uses)
            calcResult.SetStatus(
                calcResult.GetValue(false),
                Value2 == hp ? HitType.Recovery : HitType.MPRecovery,
                calcResult.GetHitCount()
            );
        return true;
    }

    public override void UpdateParameter() => BattleUtility.ChangeTemporaryParameter(target, Value2, calcResult.GetValue(false));
}
