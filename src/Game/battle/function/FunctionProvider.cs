/*
 * Turns the rows of a function group into the objects that carry out an act. Uses yields the
 * filled slots of the group, Type reads the kind of each slot from its function row, and
 * FunctionProvider looks that kind up in one of two tables of constructors. An object for the
 * whole act, such as a BattleBasicFunction, later comes back to GetFunctionBaseCalc with its own
 * kind and values to get one object for each target, so the entries for a kind in both tables have
 * to suit each other. A kind that a table lacks gets a default class instead of an error.
 */
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using static Vorn.Defaine.Master.FunctionType;

namespace Vorn.Battle.Function;

/// <summary>
/// Makes what a row of function_group names, up to three functions: each is one object for the whole act, and one more for each of its targets. All are new.
/// </summary>
public static partial class ParameterActFunctionManagment
{
    /// <summary>
    /// Asked for again at each use and not kept here, so that the rules are those of the title
    /// running at that moment.
    /// </summary>
    static FunctionProvider Provider => FunctionManagement.currentProvider;

    // For all targets of an act.
    public static BattleBaseFunction GetFunction(FunctionType typeId, int value1, int value2, int value3)
    {
        var function = Provider.GetFunctionClass(typeId);
        // The kind is stored beside the values, since BattleBasicFunction passes all four to
        // GetFunctionBaseCalc when it makes the object for a target.
        function.SetValue(value1, value2, value3, typeId);
        return function;
    }

    /// <summary>
    /// The spread walks the group at once, so a missing group or function row throws here and not
    /// later, when the list is read.
    /// </summary>
    public static List<BattleBaseFunction> GetFunction(FunctionGroup? group) =>
        [.. Uses(group).Select(u => GetFunction(Type(u), u.Value1, u.Value2, u.Value3))];

    /// <summary>
    /// An id without a row ends in the exception that Uses throws for a null group.
    /// </summary>
    public static List<BattleBaseFunction> GetFunction(int functionGroupId) =>
        GetFunction(MasterManager.GetData<FunctionGroup>(functionGroupId));

    /// <summary>
    /// Takes the group for battle; the one for the menu, MenuFunctionGroupId, plays no part here.
    /// </summary>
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
        // Has to come before MainCalc, as a Calc may read the values: DifferentRangeFunction finds
        // its group by Value1 or Value2.
        function.SetValue(value1, value2, value3);
        // Some results depend on this: DifferentRangeFunction chooses its group by the target
        // type, and UniqueFunction hands it on to the second function of the group that it tries
        // out.
        function.SetTargetType(targetType);
        return function;
    }

    /// <summary>
    /// The ability goes first, and the item counts only if there is none. An act with neither gives
    /// an empty list, whereas an ability or item whose group is missing throws.
    /// </summary>
    public static List<FunctionBase> GetBattleFunctions(BattleActData act, BattleActData.TargetType targetType) =>
        act.Ability is { } ability ? GetBattleFunctions(ability.BattleFunctionGroupId, targetType)
        : act.Item is { } item ? GetBattleFunctions(item.BattleFunctionGroupId, targetType)
        : [];

    /// <summary>
    /// Gives one object for each used slot, meant for a single target: each keeps its own attacker,
    /// target and result, so another target needs another list.
    /// </summary>
    public static List<FunctionBase> GetBattleFunctions(int functionGroupId, BattleActData.TargetType targetType) =>
        [
            .. Uses(MasterManager.GetData<FunctionGroup>(functionGroupId))
                .Select(u => GetFunctionBaseCalc(Type(u), u.Value1, u.Value2, u.Value3, targetType)),
        ];

    /// <summary>
    /// Slots are yielded in order but without gaps: with function ids 5, 0 and 7 the list has two
    /// entries, and the one at index 1 comes from Third. An index in the list is therefore not the
    /// number of a slot.
    /// </summary>
    static IEnumerable<FunctionUse> Uses(FunctionGroup? group)
    {
        // As this is an iterator, the check runs only when the first slot is asked for, not when
        // Uses is called.
        if (group is null)
            throw new NullReferenceException(
                "Function Groupが未設定です。処理またはマスタ設定を確認してください。 / An act has no function_group"
            );
        // Yielded without a look at its id, unlike the other two, so a group whose first slot
        // names no function row fails in Type. It leads the list, and FunctionGroupInfo lets the
        // first entry settle the targets for the whole act.
        yield return group.First;
        if (group.Second.FunctionId > 0)
            yield return group.Second;
        if (group.Third.FunctionId > 0)
            yield return group.Third;
    }

    /// <summary>
    /// The kind is the TypeId of the function row, not the FunctionId of the slot. The cast checks
    /// nothing: a number without a table entry passes through and gets the default class.
    /// </summary>
    static FunctionType Type(FunctionUse use) =>
        (FunctionType)(use.Function ?? throw new NullReferenceException($"There is no function {use.FunctionId}")).TypeId;
}

/// <summary>Which class carries out which kind of function in this title: one for the battle, one for each target.</summary>
public sealed partial class FunctionProvider
{
    /// <summary>
    /// Objects for one target. The table holds constructors and not objects, because each object
    /// keeps the state of one use. A kind may stand here alone: DifferentRange has no entry in the
    /// other table, so BattleFunction23 leads the act and makes a DifferentRangeFunction for each
    /// target.
    /// </summary>
    static readonly Dictionary<FunctionType, Func<FunctionBase>> effects = new()
    {
        [PersistenceParameterFixed] = () => new PersistanceParameterFixedFunction(),
        [PersistenceParameterRange] = () => new PersistanceParameterRangeFunction(),
        [PersistenceParameterFixedBattle] = () => new TempParameterFixedFunction(),
        [PersistenceParameterRangeBattle] = () => new TempParameterRangeFunction(),
        [AddCondition] = () => new AddConditionFunctionQelt(),
        [AddConditionMulti] = () => new AddConditionMultiFunction(),
        [RecoveryCondition] = () => new RecoveryConditionFunction(),
        [RecoveryConditionMulti] = () => new RecoveryConditionMultiFunction(),
        [Non] = () => new NonFunction(),
        [Scan] = () => new NonFunction(),
        [ContinuousAbilityAct] = () => new NonFunction(),
        [SingleResistanceAttribute] = () => new ChangeResistanceAttributeFunction(),
        [MultiResistanceAttribute] = () => new MultiChangeResistanceAttributeFunction(),
        [Unique] = () => new UniqueFunction(),
        [SingleResistanceCondition] = () => new ChangeResistanceConditionFunction(),
        [MultiResistanceCondition] = () => new MultiChangeResistanceConditionFunction(),
        [Fear] = () => new FearFunction(),
        [Dispel] = () => new DispelFunction(),
        [MultiPersistenceParameterFixedBattle] = () => new MultiPersistanceParameterFixedFunction(),
        [MultiPersistenceParameterRangeBattle] = () => new MultiPersistanceParameterRangeFunction(),
        [RandoAddCondition] = () => new RandomAddConditionFunction(),
        [UserAddCondition] = () => new UserAddConditionFunction(),
        [UserRecoveryCondition] = () => new UserRecoveryConditionFunction(),
        [RandomAbility] = () => new RandomAbilityFunction(),
        [DifferentRange] = () => new DifferentRangeFunction(),
        [StealItem] = () => new StealItemFunction(),
        [Return] = () => new ReturnFunction(),
    };

    /// <summary>
    /// Objects for a whole act. Kinds that work alike for the act share a class and differ only per
    /// target: AddCondition and Dispel both get BattleFunction4, which receives the kind through
    /// SetValue. Defend stands only here, so asking for its object for one target would give the
    /// default, FuncitonNormalAttack.
    /// </summary>
    static readonly Dictionary<FunctionType, Func<BattleBaseFunction>> functions = new()
    {
        [PersistenceParameterFixed] = () => new BattleFunction4(),
        [PersistenceParameterRange] = () => new BattleFunction4(),
        [AddCondition] = () => new BattleFunction4(),
        [AddConditionMulti] = () => new BattleFunction4(),
        [Fear] = () => new BattleFunction4(),
        [Dispel] = () => new BattleFunction4(),
        [MultiPersistenceParameterFixedBattle] = () => new BattleFunction4(),
        [MultiPersistenceParameterRangeBattle] = () => new BattleFunction4(),
        [RandoAddCondition] = () => new BattleFunction4(),
        [PersistenceParameterFixedBattle] = () => new BattleFunction6(),
        [PersistenceParameterRangeBattle] = () => new BattleFunction6(),
        [RecoveryCondition] = () => new BattleFunction11(),
        [RecoveryConditionMulti] = () => new BattleFunction12(),
        [Defend] = () => new BattleFunction15(),
        [Escape] = () => new BattleFucntion16(),
        [Change] = () => new BattleFunction17(),
        [Non] = () => new NonFixedMissFunction(),
        [UserAddCondition] = () => new NonFixedMissFunction(),
        [UserRecoveryCondition] = () => new NonFixedMissFunction(),
        [AddEnemy] = () => new BattleFunction20Qelt(),
        [SingleResistanceAttribute] = () => new BattleTempAttributeFunction(),
        [MultiResistanceAttribute] = () => new BattleTempAttributeFunction(),
        [SingleResistanceCondition] = () => new BattleTempResConditionFunction(),
        [MultiResistanceCondition] = () => new BattleTempResConditionFunction(),
        [ChangeMonsterMaster] = () => new BattleFunction37(),
        [HatchingMysteregg] = () => new BattleFunction40(),
        [Targeting] = () => new BattleFunction41(),
        [Dark] = () => new BattleFunction44(),
        [ChangeSprite] = () => new BattleFunction24(),
        [RandomAbility] = () => new BattleFunction46(),
        [UseItemDivideTarget] = () => new BattleFunction48(),
        [Scan] = () => new ScanBattleFunction(),
        [StealItem] = () => new BattleFunction52Qelt(),
        [ChangeBgm] = () => new BattleChangeBgmFunction(),
        [ContinuousAbility] = () => new BattleContinuousFunction(),
        [Terrain] = () => new BattleTerrainFunction(),
        [Impresonation] = () => new BattleImpersonationFunction(),
        [ContinuousAbilityAct] = () => new ContinuousAbilityActFunction(),
        [DeformationEnemy] = () => new DeformationEnemyFunction(),
        [DeformationEnemyMode] = () => new DeformationEnemyModeFunction(),
        [Selecting] = () => new SelectiongFunction(),
    };

    /// <summary>
    /// Field initializers run before this body, so both tables are already filled when AddOthers
    /// gets to them. If no part of the class implements AddOthers, the call drops out.
    /// </summary>
    static FunctionProvider() => AddOthers();

    /// <summary>What only other titles reckon with; rows of tables may name it all the same.</summary>
    static partial void AddOthers();

    /// <summary>
    /// A kind in both tables counts once, and one in a single table counts as well. Kinds that
    /// would get the default class from both are not among them. The collection is built anew at
    /// each call.
    /// </summary>
    internal static IReadOnlyCollection<FunctionType> Known => [.. effects.Keys.Union(functions.Keys)];

    /// <summary>For a whole act.</summary>
    public BattleBaseFunction GetFunctionClass(FunctionType typeId) =>
        functions.TryGetValue(typeId, out var make) ? make() : new BattleFunction23();

    /// <summary>For one target.</summary>
    public FunctionBase GetFunctionBaseCalc(FunctionType typeId) =>
        effects.TryGetValue(typeId, out var make) ? make() : new FuncitonNormalAttack();
}

/// <summary>The functions of the running title.</summary>
public static class FunctionManagement
{
    /// <summary>
    /// Goes by the running title at each call, so a provider kept by a caller would not follow a
    /// change of title.
    /// </summary>
    public static FunctionProvider currentProvider => ProviderManager.Instance.Rules<FunctionProvider>();
}
