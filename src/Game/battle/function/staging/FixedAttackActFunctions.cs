/*
 * Plays acts with one effect and no loop of swings. The base class starts the effect with coolTime
 * at 0 and moves to DoFucntionAction once it is finished; subclasses choose pose and effect in
 * StartEffect, some of them through Strike. The two jump acts belong together: going up stores the
 * figure's place in the animator, and coming down in vain puts the figure back there.
 */
using Vorn.Defaine;

namespace Vorn.Battle;

/// <summary>Acts that go straight from their effect to the numbers.</summary>
public abstract class FixedAttackActFunction : DoEffectActFunction
{
    /// <summary>
    /// Sealed so that a subclass can't lose the reset of coolTime; its own start belongs in
    /// StartEffect.
    /// </summary>
    protected sealed override void StartPlayEffect()
    {
        coolTime = 0;
        StartEffect();
    }

    protected abstract void StartEffect();

    protected override void UpdateAttackEffect()
    {
        if (IsFinishUpdateAttackEffect())
            ChangeActActionState(ActActionState.DoFucntionAction);
    }

    protected void Strike()
    {
        Actor?.SetActAnimState(ActAnimState.Attack);
        ActEffectData.PlayFixedAttack();
    }
}

/// <summary>Up and out of sight.</summary>
public sealed class JumpUpEffectActFunction : FixedAttackActFunction
{
    protected override void StartEffect()
    {
        // The place is stored before Strike changes the animation, since JumpEffectActFunction
        // reads it back with GetDefaultPos.
        if (Actor?.BattleUnitDataInfo.BattleSpriteEntity is { } figure)
            Actor.GetAnimStateController()?.GetAnimator()?.SetDefaultPos(figure.Node.Place);
        Strike();
    }
}

/// <summary>Down on the target. Whoever was kept from his jump just stands there again.</summary>
public sealed class JumpEffectActFunction : FixedAttackActFunction
{
    bool isInVain;

    protected override void StartBeforeAction() { }

    protected override void StartEffect()
    {
        // Written as != true so that a missing actor counts as in vain too.
        isInVain = Actor?.BattleUnitDataInfo.BattleConditionFunction.Exists(c => c.ConditionType == ConditionType.Jump) != true;
        if (!isInVain)
        {
            Strike();
            return;
        }
        reservationState = FinishingActState.AfterAction;
        if (Actor?.BattleUnitDataInfo.BattleSpriteEntity is { } figure && Actor.GetAnimStateController()?.GetAnimator() is { } animator)
            figure.Node.Place = animator.GetDefaultPos();
    }

    /// <summary>
    /// In vain no effect was started, so there is none to wait for and the act moves on at the next
    /// update.
    /// </summary>
    protected override bool IsFinishUpdateAttackEffect() => isInVain || base.IsFinishUpdateAttackEffect();
}

/// <summary>
/// Uses the ordinary attack effect, where Strike would play the fixed one.
/// </summary>
public sealed class KickEffectActFunction : FixedAttackActFunction
{
    protected override void StartBeforeAction() { }

    protected override void StartEffect()
    {
        Actor?.SetActAnimState(ActAnimState.Attack);
        ActEffectData.PlayAttack();
    }
}

/// <summary>From where the actor stands.</summary>
public sealed class NoActFunction : FixedAttackActFunction
{
    protected override void StartBeforeAction() { }

    protected override void StartEffect() => Strike();
}

/// <summary>What was held back breaks out; the actor does not move.</summary>
public sealed class PatienceActFunction : FixedAttackActFunction
{
    protected override void StartBeforeAction() { }

    protected override void StartEffect() => ActEffectData.PlayFixedAttack();

    /// <summary>
    /// Takes the place of the base step, so this call is all that happens here.
    /// </summary>
    protected override void AfterAction() => IsNeededAttackAbility(Actor);
}
