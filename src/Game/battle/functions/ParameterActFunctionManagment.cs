using Engine;
using Vorn.Defaine.Master;
namespace Vorn.Battle.Function;

/// <summary>Makes the functions that rows of the function table name.</summary>
public static partial class ParameterActFunctionManagment
{
    /// <summary>A new function with its three values; nothing for a kind that only battles know.</summary>
    public static FunctionBase? GetIFunction(FunctionType type, int value1, int value2, int value3, BattleActData.TargetType targetType)
    {
        Log.Error($"Outside battle there is no function {type}");
        return null;
    }
}
