namespace Vorn.Battle;

/// <summary>Shows its sign over the bearer while it lasts. What else it means stands in its row, or with those who ask for it.</summary>
public abstract partial class SignConditionFunction : BattleConditionFunction
{
    protected override void Start() => InitConditionEffect();
    public override void Remove() => DestroyEffect();
}

/// <summary>A condition that has no class of its own.</summary>
public sealed partial class NonConditionFunction : SignConditionFunction;
