/*
 * Names the states among which a figure's state machine switches; an animator gives a state its
 * meaning by registering actions for it, as BattlePlayerAnimatorBase does for part of them.
 */
namespace Vorn.Management;

/// <summary>What a unit's figure does in battle.</summary>
public enum SpriteEntityState
{
    /// <summary>
    /// Default comes first and is therefore 0, the value of a state nobody has set.
    /// </summary>
    Default, Ready, InBattle, Emergence, EmergenceBoss, Escaping, MoveFront, MoveBack, Escape, MoveCorpsFront, Skill, MoveCorpsBack, ReadyRightAttack, ReadyLeftAttack,
    RightAttack, LeftAttack, Magic, SkillActive, Damage, DamageSwing, ChangeSprite, Defend, DownStart, Down, Win, Dying, Custom, MoveCorpsConfusion, Protect, Revive,
    MoveAfterWin, DefendInstead, MagicSealSword, MoveDejong, MoveHanaiki, ReadyHoppingRightAttack, ReadyHoppingLeftAttack, HoppingRightAttack, HoppingLeftAttack,
    ReadyThrowingRightAttack, ReadyThrowingLeftAttack, ThrowingRightAttack, ThrowingLeftAttack, ReadySpinningRightAttack, ReadySpinningLeftAttack, SpinningRightAttack,
    SpinningLeftAttack, ReadyDartsThrowingRightAttack, ReadyDartsThrowingLeftAttack, DartsThrowingRightAttack, DartsThrowingLeftAttack, ReadyThrustingRightAttack,
    ReadyThrustingLeftAttack, ThrustingRightAttack, ThrustingLeftAttack, ReadyPunchingRightAttack, ReadyPunchingLeftAttack, PunchingRightAttack, PunchingLeftAttack,
    /// <summary>
    /// Numbers follow the order, so a name put in between shifts those behind it; add new ones
    /// here.
    /// </summary>
    ConfusionSpin, Golem, Critical, ProtectAndGolem,
}
