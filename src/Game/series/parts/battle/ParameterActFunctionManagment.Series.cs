using Vorn.Defaine.Master;

namespace Vorn.Battle.Function;

partial class ParameterActFunctionManagment
{
    public static IFunction GetIFunction(FunctionType typeId, int value1, int value2, int value3, BattleActData.TargetType targetType) =>
        GetFunctionBaseCalc(typeId, value1, value2, value3, targetType);
}
