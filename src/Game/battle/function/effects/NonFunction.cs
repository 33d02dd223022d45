using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Does nothing to the target; the battle does the rest.</summary>
public class NonFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item) => calcResult = Ask(ability, item).GetFixedStatus(HitType.Hit);

    public override void UpdateParameter() { }
}

/// <summary>Another ability follows.</summary>
public sealed class RandomAbilityFunction : NonFunction;

/// <summary>Takes something from the target; the battle gives it to the party.</summary>
public sealed class StealItemFunction : NonFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item) => calcResult = Ask(ability, item).GetStealStatus();
}

/// <summary>The battle begins anew, and whoever stopped time lets it go.</summary>
public sealed class ReturnFunction : NonFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        BattlePlugManager.Instance.BattleEndJugment.RestartBattle();
        if (!attack.CurrentConditionList.Exists(c => c.ConditionType == (int)ConditionType.Quick))
            return;
        BattleUtility
            .GetUnitData(attack)
            ?.BattleUnitDataInfo.BattleConditionFunction.Find(f => f.ConditionType == ConditionType.Quick)
            ?.Remove();
    }
}
