/*
 * Ties a fighter to his state in the present battle: questions about conditions go through
 * BattleUnitDataInfo to its Parameter, which stays null until somebody sets it.
 */
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Systems;
namespace Vorn.Battle;

/// <summary>One who fights.</summary>
public abstract partial class BattleUnitData
{
    static readonly ConditionType[] ConfusinConditions = [ConditionType.Confusion, ConditionType.Temptation];

    public BattleUnitDataInfo BattleUnitDataInfo { get; } = new();

    public bool HasCondition(ConditionType type) => ConditionUtility.HasTargetCondition(BattleUnitDataInfo.Parameter, type);
    /// <summary>
    /// Either condition is enough: Temptation alone already counts as confusion here.
    /// </summary>
    public bool IsConfusion() => Array.Exists(ConfusinConditions, HasCondition);
}

/// <summary>How somebody does in the present battle.</summary>
public sealed partial class BattleUnitDataInfo
{
    public CharacterParameterBase? Parameter { get; set; }
}

/// <summary>A monster in battle.</summary>
public sealed partial class BattleEnemyData : BattleUnitData;
