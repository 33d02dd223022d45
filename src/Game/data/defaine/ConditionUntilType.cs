/*
 * Numbers the ways a condition can end, with neither 0 nor 2 in use. Escape, Slip and Silence are
 * also names in ConditionType but with other numbers, Silence being 28 here and 6 there, so a cast
 * between the two misleads.
 */
namespace Vorn.Defaine;

/// <summary>How a condition ends.</summary>
public enum ConditionUntilType
{
    NextTurn = 1,
    Continuation = 3,
    Escape = 4,
    Probability = 5,
    HpRaito = 6,
    Time = 7,
    HitCountForPhysical = 8,
    HitTime = 9,
    AttackType = 10,
    HitPhysicalAttackOrProbability = 11,
    Turn = 12,
    ContinuousTurnCalculation = 13,
    HitCountForMagic = 14,
    ElementHitTime = 15,
    HitAndProbability = 16,
    TargetedUnitDead = 17,
    MonitoringUnitDead = 18,
    ContinuationAndHitCountForMagic = 19,
    NextAct = 20,
    ActivateUseContentFlagGroup = 21,
    StopQelt = 22,
    StopQeltOnlyTargetLevel = 23,
    StopQeltNotCheckAnzen = 24,
    StopQeltUnder1 = 25,
    Slip = 26,
    DragonArmorReflect = 27,
    Silence = 28,
}
