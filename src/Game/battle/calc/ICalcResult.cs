using Vorn.Data.Master;

namespace Vorn.Systems;

/// <summary>What an act does to one target, as functions apply it and figures show it.</summary>
public interface ICalcResult
{
    /// <summary>Conditions are added to those that the result has already.</summary>
    void SetStatus(
        int value,
        HitType hitType,
        int hitCount = 0,
        IEnumerable<Condition?>? conditionTypes = null,
        bool isValueOverFlow = false
    );

    /// <summary>What the act absorbs or restores beside its main outcome.</summary>
    void SetSubStatus(int value, HitType hitType, bool isValueOverFlow = false);

    /// <summary>Takes over another result but for its second amount. Both share their conditions from then on.</summary>
    void Clone(ICalcResult calcResult);

    /// <summary>The amount, cut to what battles show unless more is asked for.</summary>
    int GetValue(bool isValueOverFlow);
    void SetValue(int value);
    HitType GetHitType();
    int GetHitCount();

    /// <summary>The live list.</summary>
    List<Condition> GetConditions();
    bool IsValueOverFlow();

    /// <summary>Takes over the other's conditions as well.</summary>
    void Update(ICalcResult fightStatus);
    int GetSubValue(bool isValueOverFlow);
    HitType GetSubHitType();
    void SetMissType(CalcResult.MissType missType);
    CalcResult.MissType GetMissType();
    void SetSpCalcType(int type);
    int GetSpCalcType();
    void SetIsSpecies(bool isSpecies);
    bool GetIsSpecies();
    void SetIsProgCritical(bool isCritical);
    bool GetIsProgCritical();
    void SetIsDefend(bool isDefend);
    bool GetIsDefend();
    void SetIsNotReverseUndeadDamage(bool isNotReverse);
    bool GetIsNotReverseUndeadDamage();
}

/// <summary>A result that may carry something stolen.</summary>
public interface IStealCalcInfo
{
    void SetStealContentId(int contentId);
    int GetStealContentId();
}

/// <summary>A result that knows which hand has hit.</summary>
public interface IArmCalcResult
{
    void SetArmHit(bool rightArmHit, bool leftArmHit);
    bool IsRightArmHit();
    bool IsLeftArmHit();
}
