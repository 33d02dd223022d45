namespace Vorn.Battle;

// Customs that titles have or don't have.
partial class SerialBattleUtilityBase
{
    /// <summary>What would fell the living heals the undead, and what would raise them fells them.</summary>
    public virtual bool IsDeathReversedForUndead => false;

    /// <summary>Outside of battles, too.</summary>
    public virtual bool IsHealingAlwaysReversedForUndead => true;

    /// <summary>A risen member whom the player can't lead is ready all the same.</summary>
    public virtual bool HasZombiesReady => false;

    /// <summary>The battle is over when a whale has swallowed everybody who stands.</summary>
    public virtual bool IsLostInsideWhale => false;

    /// <summary>Whether one gets away depends on the levels of both sides, otherwise on the monsters alone.</summary>
    public virtual bool IsEscapeByLevel => true;

    /// <summary>A scan tells level and MP, too.</summary>
    public virtual bool IsScanComplete => false;

    /// <summary>Conditions that end after so many blows count an act of several blows once.</summary>
    public virtual bool IsActCountedOnce => false;

    /// <summary>HP that a cure brings are shown.</summary>
    public virtual bool IsCureShown => false;

    /// <summary>A kick swings as a blow does.</summary>
    public virtual bool IsKickBlow => false;

    /// <summary>Haste and slowness count for preparing, too.</summary>
    public virtual bool IsChantingHastened => false;

    /// <summary>How fast preparing goes.</summary>
    public virtual float ChantingSpeed => 2;

    /// <summary>A wand works a wonder where other weapons strike.</summary>
    public virtual bool HasWonderWand => false;

    /// <summary>The pose in which effects leave a member.</summary>
    public virtual MotionType RestingPose => MotionType.Default00;
}
