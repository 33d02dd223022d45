namespace Vorn.Systems;

/// <summary>What came of an act for one target.</summary>
public enum HitType { Non = -1, Hit, Critical, Miss, Zero, Recovery, MPHit, MPRecovery, RecoveryCondition, HpAbs, MpAbs, Golem, ZombieBreath }
