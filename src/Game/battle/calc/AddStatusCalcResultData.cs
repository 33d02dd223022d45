using Vorn.Data.Master;

namespace Vorn.Systems;

/// <summary>What a follow-up step makes of a calculation.</summary>
public enum AddStatusCalcType
{
    Non,
    DamageConfirm,
    Hit,
    Miss,
    Heal,
    Heal_DamageConfirm,
    HealMp,
    MpHit,
    HpRatio,
    Undead,
    UndeadUnableFight,
    UndeadHeal,
    Return,
    Silph,
    Invalid,
    Heal_DamageConfirmHit,
    HealMp_DamageConfirmHit,
    RecoveryCondition,
    Level5DeathUndeadHeal,
    AllHitAndZeroDamage,
    Zombie,
}

/// <summary>What its second amount is.</summary>
public enum AddStatusSubCalcType
{
    Non,
    MpHit,
    HealMp,
}

/// <summary>The decision of a follow-up step, the amount that goes with it, and conditions.</summary>
public readonly record struct AddStatusCalcResultData(
    AddStatusCalcType calcType,
    int Fixeddamage = 0,
    List<Condition>? conditions = null,
    int subValue = 0,
    AddStatusSubCalcType subCalcType = AddStatusSubCalcType.Non
);

/// <summary>What a condition of the whole battle begins with.</summary>
public sealed class FieldConditionData
{
    public int DataA { get; init; }
}
