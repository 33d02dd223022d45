using Serial;
using Vorn.Defaine;
using static Vorn.Defaine.ConditionType;
namespace Vorn.Battle;

/// <summary>Which class stands behind which condition in this title. Whoever builds a condition adds its line.</summary>
public sealed class BattleConditionFunctionProvider
{
    static readonly Dictionary<ConditionType, Func<BattleConditionFunction>> functions = new()
    {
        [Defend] = () => new DefendConditionFunction(),
        [Dying] = () => new DyingConditionFunction(),
        [UnableFight] = () => new UnableFightConditionFunction(),
        [Blink] = () => new BlinkConditionFunction(),
        [Manipulate] = () => new ManipulateConditionFunction(),
        [MagicSword] = () => new MagicSwordConditionFunction(),
        [EnemyManipulate] = () => new EnemyManipulateConditionFunction(),
    };

    /// <summary>Always a new one; a condition without a class of its own does nothing by itself.</summary>
    public BattleConditionFunction GetBattleConditionFunction(ConditionType conditionType) => functions.TryGetValue(conditionType, out var make) ? make() : new NonConditionFunction();
}

/// <summary>The classes of the running title.</summary>
public static class BattleConditionFunctionManagement
{
    public static BattleConditionFunctionProvider currentProvider => ProviderManager.Instance.Rules<BattleConditionFunctionProvider>();
}

/// <summary>The same for conditions of the whole battle; null for those that this title does not have, silence among them.</summary>
public sealed class BattleFieldConditionFunctionProvider
{
    static readonly Dictionary<FieldConditionType, Func<BattleFieldConditionFunction>> functions = new()
    {
        [FieldConditionType.Golem] = () => new GolemFieldConditionFunction(),
        [FieldConditionType.Quick] = () => new QuickFieldConditionFunction(),
    };

    public BattleFieldConditionFunction? GetBattleConditionFunction(FieldConditionType conditionType) => functions.GetValueOrDefault(conditionType)?.Invoke();
}

public static class BattleFieldConditionFunctionManagement
{
    public static BattleFieldConditionFunctionProvider currentProvider => ProviderManager.Instance.Rules<BattleFieldConditionFunctionProvider>();
}
