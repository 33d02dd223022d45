/*
 * Answers the questions that shared battle code asks through SerialBattleUtilityBase with fixed
 * values for this title; only the reaction to damage depends on the act.
 */
namespace Vorn.Battle;

/// <summary>Where the sixth title bends the rules of battles.</summary>
public sealed class TiroBattleUtility : SerialBattleUtilityBase
{
    const int dejong = 58,
        hanaiki = 340;

    public override bool IsDeathReversedForUndead => true;
    public override bool IsHealingAlwaysReversedForUndead => false;
    public override bool HasZombiesReady => true;
    public override bool IsLostInsideWhale => true;
    public override bool IsScanComplete => true;
    public override float ChantingSpeed => 1;
    public override MotionType RestingPose => MotionType.Idle00;

    /// <summary>
    /// Chosen by the ability's SortId: 58 gives MoveDejong, 340 gives MoveHanaiki. An act without
    /// an ability falls through to Non.
    /// </summary>
    public override ReactionDamageState GetUniqueReactionDamage(BattleActData act) =>
        act.Ability?.SortId switch
        {
            dejong => ReactionDamageState.MoveDejong,
            hanaiki => ReactionDamageState.MoveHanaiki,
            _ => ReactionDamageState.Non,
        };
}
