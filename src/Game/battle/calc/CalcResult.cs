/*
 * Carries the outcome of one reckoning from the rules to whoever shows or applies it. SetStatus
 * stores the main amount with its hit type and conditions, SetSubStatus a second amount, and the
 * plain setters add marks such as missType. Amounts are held within Most when stored, unless they
 * are marked as overflowing; those are cut when read, by Shown. Conditions pile up in one list,
 * which Clone shares between two results.
 */
using Vorn.Data.Master;

namespace Vorn.Systems;

/// <summary>An amount, how it came about, and conditions.</summary>
public sealed partial class CalcResult : ICalcResult
{
    /// <summary>How it is shown: a miss as such, as a blade caught between two hands, or not at all.</summary>
    public enum MissType
    {
        Normal,
        Shiradori,
        NonView,
    }

    int value,
        subValue,
        hitCount,
        stealContentId,
        spCalcType;
    HitType hitType = HitType.Non,
        subHitType = HitType.Non;
    MissType missType;
    bool isRightArmHit,
        isLeftArmHit,
        isValueOverFlow,
        isSpecies,
        isProgCritical,
        isDefend,
        isNotReverseUndeadDamage;
    List<Condition> resultConditions = [];

    /// <summary>
    /// Amount and hit type are replaced by a second call, but conditions are added to the earlier
    /// ones.
    /// </summary>
    public void SetStatus(
        int value,
        HitType hitType,
        int hitCount = 0,
        IEnumerable<Condition?>? conditionTypes = null,
        bool isValueOverFlow = false
    )
    {
        // Both ends are limited, since a reversed amount is negative: with a Most of 100, 250
        // becomes 100 and -250 becomes -100.
        this.value = isValueOverFlow ? value : Math.Clamp(value, -Most, Most);
        (this.hitType, this.hitCount, this.isValueOverFlow) = (hitType, hitCount, isValueOverFlow);
        // This compares references. Adding the list to itself through OfType would change it while
        // it is being read, which throws. Null entries are dropped by OfType.
        if (conditionTypes != null && conditionTypes != resultConditions) // a spell that comes back tells its own result again
            resultConditions.AddRange(conditionTypes.OfType<Condition>());
    }

    public void SetSubStatus(int value, HitType hitType, bool isValueOverFlow = false) =>
        (subValue, subHitType) = (isValueOverFlow ? value : Math.Min(value, Most), hitType);

    /// <summary>
    /// Copies from the argument into this result, and the argument must be a CalcResult or the cast
    /// throws. The condition list is taken over by reference, so a condition added through one of
    /// the two shows in both.
    /// </summary>
    public void Clone(ICalcResult calcResult)
    {
        var other = (CalcResult)calcResult;
        (isValueOverFlow, value, hitType, hitCount, resultConditions) = (
            other.isValueOverFlow,
            other.value,
            other.hitType,
            other.hitCount,
            other.resultConditions
        );
        (isRightArmHit, isLeftArmHit, stealContentId, missType, spCalcType) = (
            other.isRightArmHit,
            other.isLeftArmHit,
            other.stealContentId,
            other.missType,
            other.spCalcType
        );
        (isSpecies, isProgCritical, isDefend, isNotReverseUndeadDamage) = (
            other.isSpecies,
            other.isProgCritical,
            other.isDefend,
            other.isNotReverseUndeadDamage
        );
    }

    public int GetValue(bool isValueOverFlow) => Shown(value, isValueOverFlow);

    public HitType GetHitType() => hitType;

    public int GetHitCount() => hitCount;

    public List<Condition> GetConditions() => resultConditions;

    public bool IsValueOverFlow() => isValueOverFlow;

    /// <summary>
    /// Takes over conditions but no amount. The spread copies them first, so it also works when
    /// both results share one list.
    /// </summary>
    public void Update(ICalcResult fightStatus) => resultConditions.AddRange([.. fightStatus.GetConditions()]);

    /// <summary>
    /// The second amount has no overflow mark of its own and goes by the one that SetStatus stored.
    /// </summary>
    public int GetSubValue(bool isValueOverFlow) => Shown(subValue, isValueOverFlow);

    public HitType GetSubHitType() => subHitType;

    public void SetMissType(MissType missType) => this.missType = missType;

    public MissType GetMissType() => missType;

    public void SetSpCalcType(int type) => spCalcType = type;

    public int GetSpCalcType() => spCalcType;

    public void SetIsSpecies(bool isSpecies) => this.isSpecies = isSpecies;

    public bool GetIsSpecies() => isSpecies;

    public void SetIsProgCritical(bool isCritical) => isProgCritical = isCritical;

    public bool GetIsProgCritical() => isProgCritical;

    public void SetIsDefend(bool isDefend) => this.isDefend = isDefend;

    public bool GetIsDefend() => isDefend;

    public void SetIsNotReverseUndeadDamage(bool isNotReverse) => isNotReverseUndeadDamage = isNotReverse;

    public bool GetIsNotReverseUndeadDamage() => isNotReverseUndeadDamage;

    /// <summary>
    /// With a Most of 100, an overflowing 250 reads as 250 when more is wanted and as 100
    /// otherwise. Other amounts were limited when stored and pass unchanged.
    /// </summary>
    int Shown(int value, bool isMoreWanted) => isValueOverFlow && !isMoreWanted ? Math.Min(value, Most) : value;

    /// <summary>
    /// Looked up at each use, so the limit follows the game's constants.
    /// </summary>
    static int Most => GameConstantIntUtility.GetValue1ByKey("MAX_HIT_VALUE");
}
