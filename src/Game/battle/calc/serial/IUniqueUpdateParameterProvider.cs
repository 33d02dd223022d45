using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What some keys do beside the calculation. Every call names the key; most keys have nothing to add.</summary>
public interface IUniqueUpdateParameterProvider
{
    void SetAbility(Ability? ability);

    /// <summary>Takes the place of what the calculation says.</summary>
    ICalcResult? GetCalcResult();
    void FixedTarget(BattleActData act, string uniqueKey);
    void PrevCalc(BattleActData act, string uniqueKey);
    bool IsPrevEnd(BattleActData act, string uniqueKey);
    void HitCalc(BattleActData act, Engine.OrderedMap<BattleUnitData, ICalcResult> results, string uniqueKey);
    void UpdateParameter(
        BattleUnitData? attackUnit,
        BattleUnitData targetUnit,
        Engine.OrderedMap<BattleUnitData, ICalcResult> results,
        string uniqueKey
    );
    void UpdateParameter(
        CharacterParameterBase attack,
        CharacterParameterBase target,
        string uniqueKey,
        BattleActData.TargetType targetType
    );
    bool IsRecoveryConditionFunction(string? uniqueKey);
    void CreateViewEntity(string uniqueKey, HitType hitType);
    bool IsFunctionEnd(string uniqueKey);
}

/// <summary>The running title's keys.</summary>
public static class UniqueUpdateParameterManagement
{
    public static IUniqueUpdateParameterProvider currentProvider => ProviderManager.Instance.Rules<UniqueUpdateParameterProvider>();
}
