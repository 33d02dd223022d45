using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
namespace Vorn.Battle;

/// <summary>Hardly stands any more.</summary>
public sealed partial class DyingConditionFunction : BattleConditionFunction
{
    protected override void Start() => Animation?.AnimDying(true);
    public override void Remove() => Animation?.AnimDying(false);
}

/// <summary>Hides when it gets dangerous, as long as others stand there.</summary>
public sealed partial class HideDyingConditionFunction : BattleConditionFunction
{
    static readonly MasterIndex<Ability, int> kinds = new(a => a.TypeId);
    bool isDying;

    protected override void Update()
    {
        if (BattleUnitData.HasCondition(ConditionType.Hide) || BattleUnitData.HasCondition(ConditionType.Bersak)) return;
        if (ConditionUtility.IsGameOverByUnits([.. Battle.GetPlayerUnits().Where(u => u != BattleUnitData).Select(u => u.BattleUnitDataInfo.Parameter!)])) return;
        if (BattleUnitData.HasCondition(ConditionType.Dying) == isDying) return;
        isDying = !isDying;
        if (!isDying) SetDefaultAct();
        else if (kinds.First((int)AbilityType.Hide) is { } hide)
        {
            var strategy = new ActSelectTargeting();
            SetAct(strategy);
            strategy.SetActTargetingCommand(hide, BattleUnitData);
        }
    }
}

/// <summary>A shell closes around him once when he is dying.</summary>
public sealed partial class ShellDyingConditionFunctionQelt : BattleConditionFunction
{
    const int shell = 75;
    bool useAbility;

    protected override void Start() => IsLimitationCondition = true;
    protected override void Update()
    {
        if (useAbility || BattleUnitData.HasCondition(ConditionType.Reflex) || !BattleUnitData.HasCondition(ConditionType.Dying)) return;
        if ((float)Parameter.CurrentHP / Parameter.ConfirmedMaxHp() > 1f / GameConstantIntUtility.GetValue1ByKey("RATE_HAVE_NEAR_DEATH_PROG")) return;
        (useAbility, IsLimitationCondition) = (true, false);
        ActAtOnce(shell);
    }
}
