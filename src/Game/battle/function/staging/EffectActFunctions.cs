namespace Vorn.Battle;

// Acts that are shown like all others but for a step or two.

/// <summary>Spells and skills.</summary>
public class ChantingActFunction : DoEffectActFunction
{
    protected override void End() => BattleUtility.AddOrRemoveNonDeadCondition(BattleActData);
}

/// <summary>What monsters do.</summary>
public sealed class EnemyAbilityFunction : DoEffectActFunction
{
    protected override void End()
    {
        if (BattleActData.isChangeAbilityByWeapon)
            BattleUtility.AddOrRemoveNonDeadCondition(BattleActData);
    }
}

/// <summary>Words only when something follows from them.</summary>
public sealed class ExistStackEffectActFunction : DoEffectActFunction
{
    protected override void StartChantingEffect()
    {
        if (Execution.IsStackActInterruptByUnit(Actor))
            base.StartChantingEffect();
    }
}

/// <summary>Words only for the last of several acts.</summary>
public sealed class LastInStackEffectActFunction : DoEffectActFunction
{
    protected override void StartChantingEffect()
    {
        if (!Execution.IsStackActInterruptByUnit(Actor))
            base.StartChantingEffect();
    }
}

public class ItemActFunction : DoEffectActFunction;

public sealed class OtherActFunction : DoEffectActFunction;

/// <summary>Nothing but the words: their effect lies on the weapon from then on.</summary>
public sealed class OnlyChantingActFunction : DoEffectActFunction
{
    protected override void StartPlayEffect() => coolTime = 0;
}

/// <summary>From where the actor stands.</summary>
public sealed class NoFrontActFunction : DoEffectActFunction
{
    protected override void StartBeforeAction() => Actor?.ChangeAnimState(AnimState.Act);
}
