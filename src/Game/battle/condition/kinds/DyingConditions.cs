/*
 * Gathers what units do when they are dying. One condition only shows it, one changes to a hiding
 * strategy and back as Dying comes and goes, and the DyingActConditionFunction family performs a
 * single ability when its IsTime allows.
 */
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
    /// <summary>
    /// The state last answered, not the present one; the difference between the two is what sets
    /// Update going.
    /// </summary>
    bool isDying;

    protected override void Update()
    {
        if (BattleUnitData.HasCondition(ConditionType.Dying) == isDying)
            return;
        // Leaving here or below doesn't touch isDying, so the change stays open and is tried again
        // at the next Update.
        if (BattleUnitData.HasCondition(ConditionType.Hide) || BattleUnitData.HasCondition(ConditionType.Bersak))
            return;
        // He doesn't hide, or stop hiding, when the others alone would already mean a lost battle.
        if (
            ConditionUtility.IsGameOverByUnits([
                .. Battle.GetPlayerUnits().Where(u => u != BattleUnitData).Select(u => u.BattleUnitDataInfo.Parameter!),
            ])
        )
            return;
        isDying = !isDying;
        // Once he is no longer dying he chooses for himself again.
        if (!isDying)
            SetDefaultAct();
        else if (kinds.First((int)AbilityType.Hide) is { } hide)
        {
            var strategy = new ActSelectTargeting();
            SetAct(strategy);
            strategy.SetActTargetingCommand(hide, BattleUnitData);
        }
    }
}

/// <summary>Does something by itself, once, when he is dying.</summary>
public abstract partial class DyingActConditionFunction : BattleConditionFunction
{
    bool useAbility;

    protected abstract int AbilityId { get; }
    protected virtual bool IsTime => true;

    protected override void Update()
    {
        // useAbility is never reset, so a second time of dying brings nothing. If only IsTime says
        // no, the act is not lost but waits.
        if (useAbility || !BattleUnitData.HasCondition(ConditionType.Dying) || !IsTime)
            return;
        (useAbility, IsLimitationCondition) = (true, false);
        ActAtOnce(AbilityId);
    }
}

/// <summary>A shell closes around him, unless he has a mirror.</summary>
public partial class ShellDyingConditionFunction : DyingActConditionFunction
{
    protected override int AbilityId => 242;
    /// <summary>
    /// If the mirror fades while he is still dying, the shell comes then.
    /// </summary>
    protected override bool IsTime => !BattleUnitData.HasCondition(ConditionType.Reflex);
}

/// <summary>In this title a little later.</summary>
public sealed partial class ShellDyingConditionFunctionQelt : ShellDyingConditionFunction
{
    protected override int AbilityId => Data.Master.Rows.Ability.wax_seal;
    /// <summary>
    /// The cast keeps the division from being cut to whole numbers. If the key gave 10, a bearer
    /// with 2000 at most would have to be at 200 HP or less.
    /// </summary>
    protected override bool IsTime =>
        base.IsTime
        && (float)Parameter.CurrentHP / Parameter.ConfirmedMaxHp()
            <= 1f / GameConstantIntUtility.GetValue1ByKey("RATE_HAVE_NEAR_DEATH_PROG");

    /// <summary>
    /// Stays set until the ability is used; the base Update then clears it.
    /// </summary>
    protected override void Start() => IsLimitationCondition = true;
}
