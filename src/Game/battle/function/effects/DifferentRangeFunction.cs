/*
 * Picks one of two function groups by target type and runs up to two of its functions as a single
 * effect. Calc builds them, runs the MainCalc of each and merges their outcomes; UpdateParameter
 * then applies those it kept. SetTargetType has to come first, because the choice of group hangs
 * on targetType.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Does one thing to a single target and another when all are meant: each is a function group, of which the first two functions count.</summary>
public sealed class DifferentRangeFunction : FunctionBase
{
    readonly List<IBattleFunction> functions = [];

    FunctionGroup? GetFunctionGroup() =>
        MasterManager.GetData<FunctionGroup>(
            targetType is BattleActData.TargetType.AllMember or BattleActData.TargetType.AllEnemy or BattleActData.TargetType.All
                ? Value2
                : Value1
        );

    /// <summary>
    /// Gives null for a slot without a function row, which callers treat as nothing to run.
    /// </summary>
    IBattleFunction? Make(FunctionUse use) =>
        use.Function is { } row
            ? ParameterActFunctionManagment.GetFunctionBaseCalc((FunctionType)row.TypeId, use.Value1, use.Value2, use.Value3, targetType)
            : null;

    /// <summary>Its functions look after everything else themselves.</summary>
    public override void MainCalc(
        CharacterParameterBase? attackParameter,
        CharacterParameterBase targetParameter,
        Ability? ability,
        OwnedItemData? item
    )
    {
        (attack, target) = (attackParameter ?? targetParameter, targetParameter);
        Calc(ability, item);
    }

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        // A missing group or an empty first slot is a miss, and the second slot is then not looked
        // at.
        if (GetFunctionGroup() is not { } group || Run(group.First) is not { } result)
        {
            calcResult = Ask(ability, item).GetFixedStatus(HitType.Miss);
            return;
        }
        calcResult = result;
        // The second function runs only if the first did not miss. Update merges into a copy, so
        // the first function's own result stays as it was.
        if (result.GetHitType() != HitType.Miss && Run(group.Second) is { } beside)
            result.Update(beside);

        ICalcResult? Run(FunctionUse use)
        {
            if (Make(use) is not { } function)
                return null;
            functions.Add(function);
            function.MainCalc(attack, target, ability, item);
            return function.GetCalcResult();
        }
    }

    public override void UpdateParameter() => functions.ForEach(f => f.UpdateParameter());

    /// <summary>
    /// Builds throwaway functions just to ask them, so it works before Calc and adds nothing to the
    /// list.
    /// </summary>
    public override bool IsRecoveryConditionFunction() =>
        GetFunctionGroup() is { } group
        && (Make(group.First)?.IsRecoveryConditionFunction() == true || Make(group.Second)?.IsRecoveryConditionFunction() == true);
}
