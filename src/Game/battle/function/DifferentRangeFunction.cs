/*
 * Picks one of two function groups by target type, runs up to two of its functions in Calc and
 * joins them into one result. UpdateParameter then lets the kept functions act, so it has to
 * follow Calc.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;
namespace Vorn.Battle.Function;

/// <summary>Does one thing to a single target and another when all are meant: each is a function group, of which the first two functions count.</summary>
public sealed class DifferentRangeFunction : FunctionBase
{
    /// <summary>
    /// Filled by Run in the order of the group; a function that misses is kept, too.
    /// </summary>
    readonly List<FunctionBase> functions = [];

    /// <summary>
    /// Without a group or a first function the result is a miss with value 0. The second function
    /// runs only if the first has not missed, and lends the result its conditions alone, not its
    /// value.
    /// </summary>
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        bool isForAll = TargetType is BattleActData.TargetType.AllMember or BattleActData.TargetType.AllEnemy or BattleActData.TargetType.All;
        var group = MasterManager.GetData<FunctionGroup>(isForAll ? Value2 : Value1);
        if (group is null || Run(group.First) is not { } result) { calcResult.SetStatus(0, HitType.Miss); return; }
        calcResult = result;
        if (result.HitType != HitType.Miss && Run(group.Second) is { } beside) result.Conditions.AddRange(beside.Conditions);

        CalcResult? Run(FunctionUse use)
        {
            if (use.Function is not { } row || ParameterActFunctionManagment.GetIFunction((FunctionType)row.TypeId, use.Value1, use.Value2, use.Value3, TargetType) is not { } function) return null;
            functions.Add(function);
            function.TargetSum = TargetSum;
            function.MainCalc(attack, target, ability, item);
            return function.GetCalcResult();
        }
    }

    public override void UpdateParameter() => functions.ForEach(f => f.UpdateParameter());
}
