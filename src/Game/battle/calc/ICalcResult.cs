using Vorn.Data.Master;

namespace Vorn.Systems;

/// <summary>What an act does to one target, as functions apply it and figures show it.</summary>
public partial interface ICalcResult
{
    /// <summary>Conditions are added to those that the result has already.</summary>
    void SetStatus(
        int value,
        HitType hitType,
        int hitCount = 0,
        IEnumerable<Condition?>? conditionTypes = null,
        bool isValueOverFlow = false
    );

    /// <summary>The amount, cut to what battles show unless more is asked for.</summary>
    int GetValue(bool isValueOverFlow);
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
    int GetSpCalcType();
    bool GetIsSpecies();
    bool GetIsProgCritical();
    bool GetIsDefend();
    bool GetIsNotReverseUndeadDamage();
}
