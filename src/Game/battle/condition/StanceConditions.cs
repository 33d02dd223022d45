/*
 * Sets a stance in Start and takes it back in Remove: one condition switches the idle animation
 * state, the other the dying animation, which is skipped where there is no Animation.
 */
namespace Vorn.Battle;

/// <summary>Waits for the blow.</summary>
public sealed partial class DefendConditionFunction : BattleConditionFunction
{
    protected override void Start() => BattleUnitData.SetIdleAnimState(IdleAnimState.Ready);
    public override void Remove() => BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
}

/// <summary>Hardly stands any more.</summary>
public sealed partial class DyingConditionFunction : BattleConditionFunction
{
    protected override void Start() => Animation?.AnimDying(true);
    public override void Remove() => Animation?.AnimDying(false);
}
