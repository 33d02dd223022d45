/*
 * Offers one place to build battle functions and to run the steps around an act. The two
 * single-function getters both call GetFunctionBaseCalc and differ only in the interface they
 * return. The act methods pass straight on to FunctionProvider.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;

namespace Vorn.Battle.Function;

partial class ParameterActFunctionManagment
{
    public static IFunction GetIFunction(FunctionType typeId, int value1, int value2, int value3, BattleActData.TargetType targetType) =>
        GetFunctionBaseCalc(typeId, value1, value2, value3, targetType);

    public static IBattleFunction GetIBattleFunction(
        FunctionType typeId,
        int value1,
        int value2,
        int value3,
        BattleActData.TargetType targetType
    ) => GetFunctionBaseCalc(typeId, value1, value2, value3, targetType);

    /// <summary>
    /// Only the ability's BattleFunctionGroupId is used, so an ability and an item with the same
    /// group and target type make the same call.
    /// </summary>
    public static List<FunctionBase> GetBattleFunctions(Ability ability, BattleActData.TargetType targetType) =>
        GetBattleFunctions(ability.BattleFunctionGroupId, targetType);

    public static List<FunctionBase> GetBattleFunctions(OwnedItemData item, BattleActData.TargetType targetType) =>
        GetBattleFunctions(item.BattleFunctionGroupId, targetType);

    public static ActFunctionBase CreateActFunction(BattleActData act) => FunctionProvider.CreateActFunction(act);

    public static void AfterActionFunction(BattleActData act) => FunctionProvider.AfterActionFunction(act);
}
