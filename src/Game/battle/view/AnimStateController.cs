/*
 * Keeps the animation state of a unit as plain values that others set and read back. Storing an
 * act, idle or reaction state here does not change a picture by itself. Pictures change through
 * ChangeState of a BattleAnimatorBase, which SetStandingState calls when GetAnimator yields one.
 */
using Engine;
using Vorn.Defaine.Master;
namespace Vorn.Battle;

public enum AnimState { Idle, Act }
public enum AttackState { Normal, Magic, Skill, Defend, Other }
public enum IdleAnimState { Idle, Ready, Down, CorpsConfusionSpin }
public enum ActAnimState { Idle, ReadyAttack, Attack, LeftReadyAttack, LeftAttack }
/// <summary>
/// Idle comes first and so has the value zero: a new controller stands idle, with Idle as its
/// selected movement too.
/// </summary>
public enum StandingState { Idle, Wait, Attack, InBattle, Escape, CorpsFront, CorpsBack, Emergence, EmergenceBoss, ChangeSprite, CorpsConfusion }
public enum ReactionDamageState { Non, AnimOnly, Swing, Defend, Protect, Golem, DefendInstead, MagicSealSword, MoveDejong, MoveHanaiki, Shiradori, Critical, HealingStaff, ProtectAndGolem }

/// <summary>Turns what is known of a unit into what its figure does.</summary>
public sealed partial class AnimStateController : Component
{
    ReactionDamageState reaction;

    public AnimState currentAnimState { get; private set; }
    public ActAnimState currentActAnimState { get; private set; }

    /// <summary>
    /// The result is nullable, and a caller must be ready for null, as SetStandingState is with its
    /// conditional call.
    /// </summary>
    public BattleAnimatorBase? GetAnimator() => null;
    public StandingState GetStandingState() => currentStandingState;
    public ReactionDamageState GetReactionDamageType() => reaction;
    /// <summary>
    /// Looks at the standing state alone: a unit whose AnimState is Act still counts as idle while
    /// it stands in its place.
    /// </summary>
    public bool IsIdle() => currentStandingState == StandingState.Idle;
    public void SetAnimState(AnimState state) => currentAnimState = state;
    public void SetAttackAnimState(AttackState state) { }
    public void SetIdleAnimState(IdleAnimState state) { }
    /// <summary>
    /// Stores the pose whatever the AnimState is; SetStandingState puts it back to Idle when
    /// CorpsConfusion begins.
    /// </summary>
    public void SetActAnimState(ActAnimState state) => currentActAnimState = state;
    public void SetAttackAnimByType(AbilityType type) { }
    public void SetIsDualWield(BattleUnitData data) { }
    public void SetIsDualWieldDefault() { }
    public void SetReactionDamageType(ReactionDamageState state) => reaction = state;
    public void SetIsCorpsFront(bool isFront) { }
    public void SetIsStop(bool value) { }
    public void ResetIsStop() { }
    public void SetIsDown(bool value) { }
    public void AnimDying(bool value) { }
    public void AnimEscaping(bool value) { }
    public void AnimEscape(bool value, StandingState corpsType) { }
    public void StartAnimConfusion(bool isFrontCorpsBeforeConfusion) { }
    public void EndAnimConfusion() { }
}

/// <summary>Moves a unit's figure, state by state.</summary>
public abstract partial class BattleAnimatorBase
{
    /// <summary>Called when the attack lands.</summary>
    public Action? HitEffectHandler { get; set; }
    public partial BattleSpriteEntity? TargetSpriteEntity { get; set; }
    /// <summary>
    /// Does nothing by itself; a derived animator overrides it to show the state.
    /// </summary>
    public virtual void ChangeState(Management.SpriteEntityState state) { }
    public Management.SpriteEntityState GetState() => default;
}
