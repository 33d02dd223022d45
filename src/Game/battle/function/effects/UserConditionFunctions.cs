/*
 * Changes the conditions of the user rather than the target, so Calc has nothing to reckon.
 * FixedParameter is handed the user directly, while UpdateParameter works on attack and therefore
 * needs MainCalc to have run.
 */
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Gives the user a condition, or takes it from him: before the act reckons, or after.</summary>
public sealed class UserAddConditionFunction : FunctionBase
{
    /// <summary>
    /// Compared with Value2; with any other number neither step does anything.
    /// </summary>
    const int before = 0,
        after = 1;

    protected override void Calc(Ability? ability, OwnedItemData? item) { }

    public override void FixedParameter(CharacterParameterBase attackParameter)
    {
        if (Value2 == before)
            AddCondition(attackParameter);
    }

    public override void UpdateParameter()
    {
        // MainCalc puts the target into attack when there is no attacker, so the condition then
        // goes to the target.
        if (Value2 == after)
            AddCondition(attack);
    }

    void AddCondition(CharacterParameterBase user)
    {
        if (MasterManager.GetData<Condition>(Value1) is not { } condition)
            return;
        // Any non-zero Value3 means take away, and that path skips the hittable check.
        if (Value3 != 0)
            user.CurrentConditionList.Remove(condition);
        else if (!ProviderManager.Instance.UserAddConditionFunctionProvider.CheckHittable(condition))
            (calcResult = new CalcResult()).SetStatus(0, HitType.Miss);
        else
        {
            user.CurrentConditionList.Add(condition);
            // Asked after the condition is on the user; a null answer keeps the present result.
            calcResult = BattleProviderManager.GetSerialBattleUtility().GetSerialBattleCalcResult(user, condition) ?? calcResult;
        }
    }
}

/// <summary>Takes a condition from the user before the act reckons.</summary>
public sealed class UserRecoveryConditionFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item) { }

    public override void FixedParameter(CharacterParameterBase attackParameter) => attackParameter.RemoveFirstCondition(Value1);

    public override void UpdateParameter() { }
}
