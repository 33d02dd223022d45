namespace Vorn.Systems;

partial interface ICalcResult
{
    /// <summary>What the act absorbs or restores beside its main outcome.</summary>
    void SetSubStatus(int value, HitType hitType, bool isValueOverFlow = false);

    /// <summary>Takes over another result but for its second amount. Both share their conditions from then on.</summary>
    void Clone(ICalcResult calcResult);

    void SetValue(int value);

    void SetSpCalcType(int type);

    void SetIsSpecies(bool isSpecies);

    void SetIsProgCritical(bool isCritical);

    void SetIsDefend(bool isDefend);

    void SetIsNotReverseUndeadDamage(bool isNotReverse);
}
