using Vorn.Defaine.Master;

namespace Vorn.Battle.Function;

/// <summary>Healing, spells, conditions, parameters: what the user wears may add to them.</summary>
public sealed class BattleFunction4 : BattleBasicFunction
{
    public override List<BattleBaseFunction> GetWearFunction(BattleActData act) =>
        typeId == FunctionType.ThrowItem ? [] : WearFunctions(act);
}

/// <summary>Nobody is beyond its reach.</summary>
public class NonFixedMissFunction : BattleBasicFunction
{
    protected override bool IsFixedMiss(IBattleFunction effect, BattleUnitData target) => false;
}

/// <summary>Cures a condition.</summary>
public sealed class BattleFunction11 : BattleBasicFunction
{
    public override void FixedTarget() => TargetFunction.RecoveryConditionExtractTarget(battleActData, Value1);

    protected override bool IsFixedMiss(IBattleFunction effect, BattleUnitData target) => IsInvalidBoss(target);
}

/// <summary>Cures the conditions of a group.</summary>
public sealed class BattleFunction12 : BattleBasicFunction
{
    public override void FixedTarget() => TargetFunction.RecoveryConditionExtractTargetMulti(battleActData, Value1);

    protected override bool IsFixedMiss(IBattleFunction effect, BattleUnitData target) => IsInvalidBoss(target);
}
