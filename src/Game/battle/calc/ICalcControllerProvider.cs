using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Systems;

/// <summary>Reckons what acts do. Functions tell it who does what to whom, and then ask for one result.</summary>
public partial interface ICalcControllerProvider
{
    void SetStatus(CharacterParameterBase? attackParameter, CharacterParameterBase targetParameter, Ability? ability, OwnedItemData? item);
    void SetCalcInfo(CalcInfo calcInfo);
    CalcInfo GetCalcInfo();
    ICalcResult GetFightStatus();
    ICalcResult GetFixedRecoveryStatus(int denominator);

    /// <summary>Whether the condition takes hold; of several, those that do.</summary>
    ICalcResult GetAddConditionStatus(int conditionId);
    ICalcResult GetAddConditionStatus(IReadOnlyList<int> conditionIds);
    ICalcResult GetRecoveryCondition(int conditionId);

    /// <summary>No amount, and this outcome.</summary>
    ICalcResult GetFixedStatus(HitType hitType);

    ICalcResult GetFixedBaseValueMagicStatus(int baseValue);
    ICalcResult GetFixedResultValueRecoveryStatus(int baseValue);
    ICalcResult GetStealStatus();
}

/// <summary>The calculation of the running title.</summary>
public static partial class BattleControllerManagement
{
    public static ICalcControllerProvider currentProvider => ProviderManager.Instance.Rules<CalcControllerProvider>();
}
