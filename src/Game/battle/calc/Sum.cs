using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

/// <summary>What the rules have made of a blow so far, and in the end what comes of it.</summary>
public sealed class Sum
{
    /// <summary>What the dice are thrown for, in per cent; <see cref="Aim"/> is the accuracy as it was before any rule.</summary>
    public int Accuracy,
        Aim,
        Avoidance,
        ShieldAvoidance;

    /// <summary>Attack without defence, so many times.</summary>
    public int Attack,
        Defense,
        Multiply;
    public float Magnification = 1;

    /// <summary>What is lost; below 0 it is gained. Beside it the act may absorb or restore something.</summary>
    public int Damage,
        SubValue;
    public HitType HitType = HitType.Hit,
        SubHitType = HitType.Non;
    public CalcResult.MissType MissType;
    public int HitCount;
    public readonly List<Condition> Conditions = [];

    /// <summary>What special rules have decided; the latest counts.</summary>
    public ClacExecuteQelt.SpCalcType SpCalcTypeValue;

    // Said of the outcome.
    public bool IsSpecies,
        IsProgCritical,
        IsDefend,
        IsNotReverseUndeadDamage;

    /// <summary>The amount stands: attack and defence don't count.</summary>
    public bool IsConfirmed;
    public bool IsMustHit,
        NeedsRoll = true;
    public bool IsReversedForUndead,
        IsReversedByResistance,
        IsAbsorbed;

    // What later rules have to know of earlier ones.
    public bool FallsAsUndead,
        IsElementRaised,
        IsSpellOnBlade;

    /// <summary>Nothing else counts any more.</summary>
    public bool IsOver { get; private set; }

    public void End(int damage, HitType hitType, CalcResult.MissType missType = CalcResult.MissType.Normal, int hitCount = 0) =>
        (Damage, HitType, MissType, HitCount, IsOver) = (damage, hitType, missType, hitCount, true);

    public void AddFirst(ConditionType type)
    {
        if (ConditionUtility.First(type) is { } condition)
            Conditions.Add(condition);
    }

    public void AddById(int id)
    {
        if (MasterManager.GetData<Condition>(id) is { } condition)
            Conditions.Add(condition);
    }
}
