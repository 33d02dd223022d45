using Engine;
using Vorn.Defaine.Master;
namespace Vorn.Battle.Function;

/// <summary>Makes the functions that rows of the function table name.</summary>
public static partial class ParameterActFunctionManagment
{
    static readonly Dictionary<FunctionType, Func<FunctionBase>> functions = new()
    {
        [FunctionType.AddCondition] = () => new AddConditionFunction(),
        [FunctionType.RecoveryCondition] = () => new RecoveryConditionFunction(false),
        [FunctionType.RecoveryConditionMulti] = () => new RecoveryConditionFunction(true),
        [FunctionType.Unique] = () => new UniqueFunction(),
        [FunctionType.ResultValueFixedHPRecovery] = () => new ResultValueFixedHPRecoveryFunction(),
        [FunctionType.DifferentRange] = () => new DifferentRangeFunction(),
    };

    /// <summary>A new function with its three values; nothing, and a line in the log, for a kind that is not there yet.</summary>
    public static FunctionBase? GetIFunction(FunctionType type, int value1, int value2, int value3, BattleActData.TargetType targetType)
    {
        if (!functions.TryGetValue(type, out var make)) { Log.Error($"Outside battle there is no function {type}"); return null; }
        var function = make();
        function.SetValue(value1, value2, value3);
        function.TargetType = targetType;
        return function;
    }
}
