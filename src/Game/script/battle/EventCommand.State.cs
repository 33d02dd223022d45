/*
 * Carries out what a battle script orders about conditions, ATB gauges, who may choose and whether
 * the fight may end. The methods that take a condition's row id pick their units through the
 * class's selectors, where an id below 1 stands for a side, and let Change edit each unit's list.
 * The rest hand the order on to the battle's progress, act execution or end judgment.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;

namespace Vorn.Battle;

// Conditions, time, who may act, and the end.
partial class EventCommand
{
    /// <summary>
    /// Takes a ConditionType instead of a row id and looks up a single monster, so a number below 1
    /// does not stand for all here.
    /// </summary>
    public void AddConditionEnemy(int uniqueId, int conditionType)
    {
        if (GetEnemyParameter(uniqueId) is { } unit)
            BattleUtility.AddCondition(unit, (ConditionType)conditionType, false);
        else
            Log.Error($"エネミーデータが取れませんでした。uniqueIdを確認してください→{uniqueId} / No such monster in this battle");
    }

    public void AddConditionByPlayer(int characterId, int conditionId) =>
        Change(GetPlayerDataByCharacterId(characterId), conditionId, (list, condition) => list.Add(condition));

    public void AddConditionByEnemy(int uniqueId, int conditionId) =>
        Change(GetEnemyDataByUnique(uniqueId), conditionId, (list, condition) => list.Add(condition));

    public void RecoveryConditionPlayer(int characterId, int conditionId) =>
        Change(GetPlayerDataByCharacterId(characterId), conditionId, (list, condition) => list.Remove(condition));

    /// <summary>
    /// With an id below 1 the selector picks only monsters for which IsActable holds; the others
    /// keep the condition.
    /// </summary>
    public void RecoveryConditionEnemy(int uniqueId, int conditionId) =>
        Change(GetEnemyDataByUnique(uniqueId), conditionId, (list, condition) => list.Remove(condition));

    /// <summary>
    /// An unknown row id changes nothing. Add does not look for duplicates and Remove takes out one
    /// entry, so a condition added twice must be removed twice.
    /// </summary>
    static void Change(BattleUnitData[] units, int conditionId, Action<List<Condition>, Condition> change)
    {
        if (MasterManager.GetData<Condition>(conditionId) is not { } condition)
            return;
        foreach (var unit in units)
            if (unit.BattleUnitDataInfo.Parameter is { } parameter)
                change(parameter.CurrentConditionList, condition);
    }

    public void SetBattleUpdateEnabled(bool enabled) => Battle.BattleProgress.isEnabled = Acts.isEnabled = enabled;

    public void SetATBGaugeByPlayer(int characterId, float value)
    {
        // Only the first unit found is set, so an id below 1 reaches just the first member.
        // Without an ATB battle the lookup is skipped.
        if (Battle.BattleProgress is BattleProgressATB time && GetPlayerDataByCharacterId(characterId) is [var unit, ..])
            time.ChangeATBGaugeByUnitData(unit, value);
    }

    public float GetATBGaugeByPlayer(int characterId) =>
        Battle.BattleProgress is BattleProgressATB time && GetPlayerDataByCharacterId(characterId) is [var unit, ..]
            ? time.GetAtbGaugeByUnitData(unit)
            : 0;

    public bool SetNoActPlayer(bool noActFlag)
    {
        // The former value goes back to the caller, so that a script can restore it later.
        bool before = prevPlayerNonAct;
        prevPlayerNonAct = noActFlag;
        foreach (var unit in GetPlayerData())
            unit.BattleUnitDataInfo.ActSelectController?.SetDafaultAct();
        return before;
    }

    public bool SetNoActEnemy(bool noActFlag)
    {
        bool before = prevEnemyNonAct;
        prevEnemyNonAct = noActFlag;
        foreach (var unit in GetEnemyData())
            unit.BattleUnitDataInfo.ActSelectController?.SetDafaultAct();
        return before;
    }

    public bool IsBattlePlay() => isBattlePlay;

    public bool IsRedrawing(int abilityId) =>
        Battle.escapeType is MonsterPartyNotEscapeType.AllRedrawing or MonsterPartyNotEscapeType.EnemyRedrawing
        && MasterManager.GetData<Ability>(abilityId)?.TypeId == (int)AbilityType.Escape;

    public void SetEndEnable(bool isEnabled) => Battle.BattleEndJugment.SetEnabled(isEnabled);

    public void Force() => Battle.BattleEndJugment.Force();

    public void ForceOnSave() => Battle.BattleEndJugment.ForceOnSave();

    public bool IsBattleEnd() => !Battle.BattleEndJugment.IsTargetResultType(ResultType.None);
}
