using Vorn.Defaine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;
namespace Vorn.Battle;

// What those who decide need of parts that are still being built. Whoever builds one takes its lines from here.

partial class BattleProgress
{
    /// <summary>The member waits in line for his commands.</summary>
    public virtual void PrePlayerOrder(BattlePlayerData player) { }
    public virtual bool IsOrder(BattlePlayerData player) => true;
}

/// <summary>Everybody's gauge fills with time.</summary>
public partial class BattleProgressATB : BattleProgress
{
    readonly HashSet<BattleUnitData> held = [];
    readonly Dictionary<BattleUnitData, float> gauges = [];
    public bool IsMaxATBgage(BattleUnitData unit) => GetAtbGaugeByUnitData(unit) >= 100;
    public float GetAtbGaugeByUnitData(BattleUnitData unit) => gauges.GetValueOrDefault(unit);
    public void ChangeATBGaugeByUnitData(BattleUnitData unit, float gauge) => gauges[unit] = gauge;
    public bool IsNotUpdateATBGaugeUnit(BattleUnitData unit) => held.Contains(unit);
    public void SetNotUpdateATBGaugeUnit(BattleUnitData unit) => held.Add(unit);
    public void RemoveNotUpdateATBGaugeUnit(BattleUnitData unit) => held.Remove(unit);
}

partial class BattleActExection
{
    /// <summary>Acts that follow each other without a pause.</summary>
    public List<BattleActData> chainActDataStack { get; set; } = [];
    public bool isTargetAbilityCounter { get; private set; }
    public void SetIsTargetAbilityCounter(bool value) => isTargetAbilityCounter = value;
    public void SetReserveBattleActData(BattleActData act) { }
    public void SetActEndEventDelegate(Action? action) { }
    public int GetStagingAbilityId() => inStagingBattleActData?.Ability?.Id ?? 0;
    public bool GetStatingAct() => inStagingBattleActData != null;
    public bool IsStackActInterrupt() => battleActDataStackInterrupt.Count > 0 || GetStatingAct();
    public bool IsEmptyActStack() => !IsStackActInterrupt();
}

/// <summary>The plain blow.</summary>
public static partial class BattleProvider
{
    const int fight = 1;
    public static BattleActData CreateFightActData(BattleUnitData? unit, BattleUnitData target, BattleActData.ActType actType)
    {
        var command = MasterManager.GetData<Command>(fight);
        return new(unit, [target], command, MasterManager.GetData<Ability>(command?.AbilityId ?? fight) is { } ability ? [ability] : [], actType,
            unit is BattlePlayerData ? BattleActData.TargetType.SingleEnemy : BattleActData.TargetType.SingleMember, BattleActData.ArmType.Non, BattleActData.ActAbilityType.Non);
    }
}

partial class BattleConditionController
{
    /// <summary>Ends what lasts until then.</summary>
    public void Recovery(BattleUnitData unit, ConditionUntilType untilType) { }
    public void InterruptRemoveCondition(BattleUnitData unit, ConditionType type) => unit.BattleUnitDataInfo.Parameter?.CurrentConditionList.RemoveAll(c => c.ConditionType == (int)type);
}

partial class BattleUtility
{
    /// <summary>The first monster that can be attacked.</summary>
    public static BattleEnemyData? RandomEnemyTarget(IEnumerable<BattleEnemyData> enemies) =>
        enemies.Where(e => e.BattleUnitDataInfo.Parameter is { } p && ConditionUtility.IsAttackTargetByUnit(p)).MinBy(e => e.UniqueId);
    /// <summary>Gives the first condition of that kind, at most once.</summary>
    public static void AddCondition(CharacterParameterBase parameter, ConditionType type, bool isAdditional)
    {
        if (ConditionUtility.First(type) is { } condition && (!parameter.CurrentConditionList.Contains(condition) || isAdditional && condition.OverlappedType == 1)) parameter.CurrentConditionList.Add(condition);
    }
}

partial class BattlePopPlug { public PreeMptiveState fixedPreeMptiveState { get; set; } }

partial class BattleConditionFunction
{
    /// <summary>The condition watches this one.</summary>
    public virtual bool IsTargetedUnit(BattleUnitData unit) => false;
}

partial class BattleEndJugment
{
    public bool IsTargetResultType(ResultType type) => type == ResultType.None;
    public void SetEnabled(bool isEnabled) { }
    public void Force() { }
    public void ForceOnSave() { }
}

partial class InstantiateManager
{
    public Engine.TextAsset? GetScript() => null;
    public Engine.TextAsset? GetEnemyAIScript(int monsterId) => null;
}
