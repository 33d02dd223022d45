namespace Vorn.Systems;

/// <summary>What came of an act for one target. Beside the main outcome an act may absorb or restore something: the last four but two say so.</summary>
public enum HitType
{
    Non = -1,
    Hit,
    Critical,
    Miss,
    Zero,
    Recovery,
    MPHit,
    MPRecovery,
    RecoveryCondition,
    HpAbs,
    MpAbs,
    Golem,
    ZombieBreath,
}
