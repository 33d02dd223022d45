/*
 * Takes the fight status from the calculation, then subtracts its value from the target's HP and
 * adds its conditions.
 */
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Battle.Function;

/// <summary>A blow, and whatever has no function of its own.</summary>
public class FuncitonNormalAttack : FunctionBase
{
    const int showsNoHits = 1;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        calcResult = Ask(ability, item).GetFightStatus();
        // Only value and hit type are written back; the hit count is not passed on.
        if (Value1 == showsNoHits)
            calcResult.SetStatus(calcResult.GetValue(false), calcResult.GetHitType());
    }

    public override void UpdateParameter()
    {
        target.CurrentHP -= calcResult.GetValue(false);
        target.CurrentConditionList.AddRange(calcResult.GetConditions());
    }
}
