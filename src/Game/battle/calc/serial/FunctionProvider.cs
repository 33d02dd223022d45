/*
 * Chooses the objects that carry out an act and its functions. GetFunctionBaseCalc looks the kind
 * up in a static table of factories and makes a new object for one target; a kind without a line
 * becomes a normal attack. For the act as a whole, CreateActFunction runs an ActPreparation, and
 * AfterActionFunction swaps the ability of a released act afterwards. Callers get the provider
 * through FunctionManagement.
 */
using Serial;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Defaine.Master.FunctionType;
namespace Vorn.Battle.Function;

/// <summary>Which class carries out which kind of function in this title: one for the battle, one for each target.</summary>
public sealed partial class FunctionProvider
{
    /// <summary>
    /// Non, Scan and ContinuousAbilityAct have lines of their own that lead to NonFunction. Without
    /// them they would fall through to FuncitonNormalAttack in GetFunctionBaseCalc, and a scan
    /// would be worked out as a blow. So a new kind that is no normal attack needs a line here even
    /// if it has nothing to calculate. Names of kinds and classes don't always match:
    /// PersistenceParameterFixedBattle makes a TempParameterFixedFunction.
    /// </summary>
    static readonly Dictionary<FunctionType, Func<FunctionBase>> effects = new()
    {
        [Recovery] = () => new RecoveryFunction(),
        [Magic] = () => new MagicFunction(),
        [PersistenceParameterFixed] = () => new PersistanceParameterFixedFunction(),
        [PersistenceParameterRange] = () => new PersistanceParameterRangeFunction(),
        [PersistenceParameterFixedBattle] = () => new TempParameterFixedFunction(),
        [PersistenceParameterRangeBattle] = () => new TempParameterRangeFunction(),
        [AddCondition] = () => new AddConditionFunctionQelt(),
        [AddConditionMulti] = () => new AddConditionMultiFunction(),
        [RecoveryCondition] = () => new RecoveryConditionFunction(),
        [RecoveryConditionMulti] = () => new RecoveryConditionMultiFunction(),
        [Absorption] = () => new AbsorptionFunction(),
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
        [BaseValueFixedHPRecovery] = () => new BaseValueFixedHPRecoveryFunction(),
        [BaseValueFixedHPMagic] = () => new BaseValueFixedHPMagicFunction(),
        [ResultValueFixedHPRecovery] = () => new ResultValueFixedHPRecoveryFunction(),
        [RandoAddCondition] = () => new RandomAddConditionFunction(),
        [OneDigitHP] = () => new OneDigitHPFunction(),
        [UserAddCondition] = () => new UserAddConditionFunction(),
        [ParameterFixedCoefficientPhysical] = () => new ParameterFixedCoefficientPhysicalFunction(),
        [UserRecoveryCondition] = () => new UserRecoveryConditionFunction(),
        [RandomAbility] = () => new RandomAbilityFunction(),
        [DifferentRange] = () => new DifferentRangeFunction(),
        [ThrowItem] = () => new ThrowItemFunction(),
        [StealItem] = () => new StealItemFunction(),
        [Return] = () => new ReturnFunction(),
    };

    /// <summary>For one target.</summary>
    public FunctionBase GetFunctionBaseCalc(FunctionType typeId) => effects.TryGetValue(typeId, out var make) ? make() : new FuncitonNormalAttack();
}

/// <summary>The functions of the running title.</summary>
public static class FunctionManagement
{
    /// <summary>
    /// Asks ProviderManager at each access and keeps no provider of its own.
    /// </summary>
    public static FunctionProvider currentProvider => ProviderManager.Instance.Rules<FunctionProvider>();
}
