namespace Vorn.Battle;

/// <summary>Shows its sign over the bearer while it lasts. What else it means stands in its row, or with those who ask for it.</summary>
public abstract partial class SignConditionFunction : BattleConditionFunction
{
    protected override void Start() => InitConditionEffect();

    public override void Remove() => DestroyEffect();
}

/// <summary>A condition that has no class of its own.</summary>
public sealed partial class NonConditionFunction : SignConditionFunction;

public sealed partial class SilenceConditionFunction : SignConditionFunction;

public sealed partial class CurseConditionFunction : SignConditionFunction;

public sealed partial class TransparentConditionFunction : SignConditionFunction;

public sealed partial class BraveConditionFunction : SignConditionFunction;

public partial class AuraConditionFunction : SignConditionFunction;

public partial class ProteusConditionFunction : SignConditionFunction;

public sealed partial class BarthunderConditionFunction : SignConditionFunction;

public sealed partial class BarfireConditionFunction : SignConditionFunction;

public sealed partial class BarcoldConditionFunction : SignConditionFunction;

public sealed partial class BarmagicConditionFunction : SignConditionFunction;

public sealed partial class BarAllConditionFunction : SignConditionFunction;

/// <summary>Sees little.</summary>
public sealed partial class BlindConditionFunction : SignConditionFunction
{
    public override void Remove()
    {
        BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
        base.Remove();
    }
}

/// <summary>No blow hurts him.</summary>
public sealed partial class PhysicalInvalidationConditionFunction : SignConditionFunction
{
    public override void Remove()
    {
        base.Remove();
        BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
    }
}

/// <summary>Clouds around a monster.</summary>
public sealed partial class EnemyEffectConditionFunction : SignConditionFunction
{
    protected override void InitConditionEffect() => LoadConditionEffect();

    public override void Remove()
    {
        base.Remove();
        BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
    }
}

/// <summary>Waits for the blow.</summary>
public partial class DefendConditionFunction : BattleConditionFunction
{
    protected override void Start() => BattleUnitData.SetIdleAnimState(IdleAnimState.Ready);

    public override void Remove() => BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
}

/// <summary>Gathers himself for what is to come.</summary>
public sealed partial class PatienceConditionFunction : SignConditionFunction
{
    protected override void Start()
    {
        base.Start();
        BattleUnitData.SetIdleAnimState(IdleAnimState.Ready);
    }

    public override void Remove()
    {
        BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
        base.Remove();
    }
}
