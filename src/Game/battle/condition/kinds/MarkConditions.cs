using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

// Nothing is seen of these. Others ask whether somebody has them, or their rows say it all.
public sealed partial class AccumulateConditionFunction : BattleConditionFunction;

public sealed partial class AlwaysHitConditionFunction : BattleConditionFunction;

public sealed partial class AlwaysHitReverseConditionFunction : BattleConditionFunction;

public sealed partial class ElementalPowerConditionFunction : BattleConditionFunction;

public sealed partial class LieConditionFunction : BattleConditionFunction;

public sealed partial class TyingConditionFunction : BattleConditionFunction;

public sealed partial class ProtectedTargetConditionFunction : BattleConditionFunction;

public sealed partial class ProtectDyingConditionFunction : BattleConditionFunction;

public sealed partial class NonDeadConditionFunction : BattleConditionFunction;

/// <summary>Doesn't show what it suffers.</summary>
public sealed partial class PantheraConditionFunction : BattleConditionFunction, ViewEntityOptionInterface
{
    public bool GetDamageView() => false;
}

/// <summary>Nothing succeeds against him.</summary>
public sealed partial class InvincibleConditionFunction : BattleConditionFunction
{
    protected override bool IsInvalid(Ability ability) => true;
}

/// <summary>Covers others, who need him for it.</summary>
public sealed partial class ProtectConditionFunction : BattleConditionFunction
{
    public override void Remove()
    {
        if (BattleUnitData is not BattlePlayerData || ConditionUtility.First(ConditionType.ProtectedTarget) is not { } covered)
            return;
        foreach (var unit in Battle.GetPlayerUnits())
            unit.BattleUnitDataInfo.Parameter!.CurrentConditionList.Remove(covered);
    }
}

/// <summary>Black magic of lesser masters doesn't reach him.</summary>
public sealed partial class WallConditionFunction : SignConditionFunction
{
    protected override bool IsInvalid(Ability ability) =>
        ability.InvalidReflection != 1 && ability.TypeId == (int)AbilityType.Black && ability.AttackCount < Condition.RateValue1;
}

/// <summary>Nobody in the whole battle can speak.</summary>
public sealed partial class MuteConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        foreach (var unit in Battle.GetUnits())
            if (unit.BattleUnitDataInfo.Parameter is { } parameter && !parameter.ConfirmedConditionList().Contains(Condition))
                parameter.CurrentConditionList.Add(Condition);
    }
}
