/*
 * Gives battle code its functions, either one for all targets of an act or one for a single
 * target, and passes the steps around an act on to the provider of the running title. The
 * overloads for an ability, an item or an act only find the id of a group; the group is then
 * walked by Uses, and each slot becomes an object that has its values set before it is returned.
 * Callers can therefore calculate with it straight away.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;

namespace Vorn.Battle.Function;

/// <summary>Makes the functions that rows of the function table name. All are new.</summary>
public static partial class ParameterActFunctionManagment
{
    static FunctionProvider Provider => FunctionManagement.currentProvider;

    public static ActFunctionBase CreateActFunction(BattleActData act) => Provider.CreateActFunction(act);

    public static void AfterActionFunction(BattleActData act) => Provider.AfterActionFunction(act);

    // For all targets of an act.
    public static BattleBaseFunction GetFunction(FunctionType typeId, int value1, int value2, int value3)
    {
        // The provider chooses the class by kind alone; the values play no part in the choice.
        var function = Provider.GetFunctionClass(typeId);
        function.SetValue(value1, value2, value3, typeId);
        return function;
    }

    /// <summary>One for each used slot of the group.</summary>
    public static List<BattleBaseFunction> GetFunction(FunctionGroup? group) =>
        [.. Uses(group).Select(u => GetFunction(Type(u), u.Value1, u.Value2, u.Value3))];

    /// <summary>
    /// The row is looked up at each call, and a null group throws while the list is being built.
    /// </summary>
    public static List<BattleBaseFunction> GetFunction(int functionGroupId) =>
        GetFunction(MasterManager.GetData<FunctionGroup>(functionGroupId));

    public static List<BattleBaseFunction> GetFunction(Ability ability) => GetFunction(ability.BattleFunctionGroupId);

    public static List<BattleBaseFunction> GetFunction(OwnedItemData item) => GetFunction(item.BattleFunctionGroupId);

    // For one target.
    public static FunctionBase GetFunctionBaseCalc(
        FunctionType typeId,
        int value1,
        int value2,
        int value3,
        BattleActData.TargetType targetType
    )
    {
        var function = Provider.GetFunctionBaseCalc(typeId);
        function.SetValue(value1, value2, value3);
        // Set here because Calc may already depend on it, and MainCalc has no parameter for it.
        function.SetTargetType(targetType);
        return function;
    }

    /// <summary>
    /// The same new object as from GetFunctionBaseCalc, only typed as the interface.
    /// </summary>
    public static IBattleFunction GetIBattleFunction(
        FunctionType typeId,
        int value1,
        int value2,
        int value3,
        BattleActData.TargetType targetType
    ) => GetFunctionBaseCalc(typeId, value1, value2, value3, targetType);

    /// <summary>One for each used slot of the group.</summary>
    public static List<FunctionBase> GetBattleFunctions(int functionGroupId, BattleActData.TargetType targetType) =>
        [
            .. Uses(MasterManager.GetData<FunctionGroup>(functionGroupId))
                .Select(u => GetFunctionBaseCalc(Type(u), u.Value1, u.Value2, u.Value3, targetType)),
        ];

    public static List<FunctionBase> GetBattleFunctions(Ability ability, BattleActData.TargetType targetType) =>
        GetBattleFunctions(ability.BattleFunctionGroupId, targetType);

    public static List<FunctionBase> GetBattleFunctions(OwnedItemData item, BattleActData.TargetType targetType) =>
        GetBattleFunctions(item.BattleFunctionGroupId, targetType);

    /// <summary>
    /// An ability hides the item if the act has both; with neither the list is empty and nothing
    /// throws.
    /// </summary>
    public static List<FunctionBase> GetBattleFunctions(BattleActData act, BattleActData.TargetType targetType) =>
        act.Ability is { } ability ? GetBattleFunctions(ability, targetType)
        : act.Item is { } item ? GetBattleFunctions(item, targetType)
        : [];

    /// <summary>
    /// Empty second and third slots are left out and the rest moves up: a group with only First and
    /// Third used gives two functions.
    /// </summary>
    static IEnumerable<FunctionUse> Uses(FunctionGroup? group)
    {
        if (group is null)
            throw new NullReferenceException(
                "Function Groupが未設定です。処理またはマスタ設定を確認してください。 / An act has no function_group"
            );
        // Not checked for an id, so each group has to fill its first slot with an existing
        // function; otherwise Type throws.
        yield return group.First;
        if (group.Second.FunctionId > 0)
            yield return group.Second;
        if (group.Third.FunctionId > 0)
            yield return group.Third;
    }

    /// <summary>
    /// Slots point to a function row, and that row names the kind, so several rows can share one
    /// kind. A used slot whose row is missing throws with its id in the message.
    /// </summary>
    static FunctionType Type(FunctionUse use) =>
        (FunctionType)(use.Function ?? throw new NullReferenceException($"There is no function {use.FunctionId}")).TypeId;
}
