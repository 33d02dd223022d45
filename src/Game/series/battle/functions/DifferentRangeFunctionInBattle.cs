/*
 * Picks one of two function groups by the target type of the act and passes each step on to its
 * functions. FixedTarget has to run first, since it fills baseFunctions and starts them. Until
 * then the list is empty, the steps do nothing, and the checks for an end are true.
 */
using Vorn.Data.Master;

namespace Vorn.Battle.Function;

/// <summary>Stands for one group of functions when a single target is meant (the first value), and for another when a whole side is (the second).</summary>
public sealed class DifferentRangeFunctionInBattle : BattleBaseFunction, IViewEntityFunction, IPlayEffectFunction
{
    List<BattleBaseFunction> baseFunctions = [];

    FunctionGroup? GetFunctionGroup(BattleActData.TargetType targetType) =>
        MasterManager.GetData<FunctionGroup>(
            targetType is BattleActData.TargetType.AllMember or BattleActData.TargetType.AllEnemy or BattleActData.TargetType.All
                ? Value2
                : Value1
        );

    public override void FixedTarget()
    {
        baseFunctions = ParameterActFunctionManagment.GetFunction(GetFunctionGroup(battleActData.CurrentTargetType));
        // All get the same act and the same two dictionaries, and must be started before the first
        // of them settles the targets.
        foreach (var function in baseFunctions)
            function.Init(battleActData, ICalcResultDic, ICalcAttackDic);
        // Only the first function chooses targets, for the whole group, so the group must hold at
        // least one.
        baseFunctions[0].FixedTarget();
    }

    public override void PrevCalc() => baseFunctions.ForEach(static f => f.PrevCalc());

    public override bool IsPrevEnd() => baseFunctions.TrueForAll(static f => f.IsPrevEnd());

    public override void HitCalc() => baseFunctions.ForEach(static f => f.HitCalc());

    public override void UpdateParameter() => baseFunctions.ForEach(static f => f.UpdateParameter());

    /// <summary>
    /// A function that plays no effect counts as finished; otherwise the act would wait for it
    /// without end.
    /// </summary>
    public bool IsPlayedEnd() => baseFunctions.TrueForAll(static f => f is not IPlayEffectFunction playing || playing.IsPlayedEnd());

    public void ViewEntity()
    {
        // Only the first function is shown, and only if it can be; the others still take part in
        // IsFunctionEnd.
        if (baseFunctions is [IViewEntityFunction first, ..])
            first.ViewEntity();
    }

    public void ViewHitCount() { }

    public bool IsFunctionEnd() => baseFunctions.TrueForAll(static f => f is not IViewEntityFunction viewing || viewing.IsFunctionEnd());

    public List<BattleBaseFunction> GetAbilityFunction() => FunctionGroupInfo.OfAbility(battleActData);

    public List<BattleBaseFunction> GetItemFunction() => FunctionGroupInfo.OfItemAlone(battleActData);
}
