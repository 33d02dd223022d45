/*
 * Reads and changes the condition rows in a unit's CurrentConditionList, on which the condition
 * functions are based. Questions about a unit go through its confirmed list, whereas adding and
 * removing work on the current list itself. IsStagingEnd instead asks the condition functions of
 * both sides whether the battle may go on. AddOrRemoveNonDeadCondition is meant to be called for
 * the first and again for the last of several blows, since the second call takes back what the
 * first gave.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

// Who has which condition, and gets it or gets rid of it.
partial class BattleUtility
{
    public static bool CheckHaveCondition(List<Condition>? conditions, ConditionType type) => conditions != null && Has(conditions, type);

    /// <summary>
    /// True as soon as one of the kinds is present; a null list on either side gives false.
    /// </summary>
    public static bool CheckHaveCondition(List<Condition>? conditions, ConditionType[]? types)
    {
        if (conditions != null && types != null)
            foreach (var type in types)
                if (Has(conditions, type))
                    return true;
        return false;
    }

    /// <summary>Conditions that others make impossible don't count.</summary>
    public static bool CheckHaveConditions(BattleUnitData? unit, ConditionType type) =>
        CheckHaveCondition(unit?.BattleUnitDataInfo.Parameter?.ConfirmedConditionList(), type);

    public static bool CheckEnableFieldCondition(FieldConditionType type) =>
        BattlePlugManager.Instance.BattleFieldConditionController.currentfieldConditionList.Contains(type);

    /// <summary>The condition that decides what the unit looks like.</summary>
    public static ConditionType ReselectChangableCondition(List<Condition> conditions, ConditionType otherwise)
    {
        // The order of this table decides: if the unit has several of these kinds, the one listed
        // earliest wins.
        foreach (var type in BattleConstants.ChangableConditionPriority)
            if (Has(conditions, type))
                return type;
        return otherwise;
    }

    /// <summary>Nothing that a condition shows or tells keeps the battle waiting.</summary>
    public static bool IsStagingEnd()
    {
        bool isEnd = true;
        var all = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
        foreach (var unit in all.BattlePlayerDatasList)
            Ask(unit);
        foreach (var unit in all.BattleEnemyDatasList)
            Ask(unit);
        return isEnd;
        void Ask(BattleUnitData unit)
        {
            // The single & calls both methods on every function, even once the answer is false; &&
            // or an early return would skip some of these calls.
            foreach (var function in unit.BattleUnitDataInfo.BattleConditionFunction)
                isEnd &= function.IsEnd() & function.IsEndDescriptionVisible();
        }
    }

    /// <summary>The first condition of the kind. One that adds up may be given again.</summary>
    public static void AddCondition(CharacterParameterBase parameter, ConditionType type, bool isAdditionalCondition)
    {
        // && binds before ||, so a row not yet in the list is added regardless of the flag. A row
        // already there gets a second entry only if the flag is set and the row may overlap.
        if (
            ConditionUtility.First(type) is { } condition
            && (isAdditionalCondition && condition.IsOverlaped() || !parameter.CurrentConditionList.Contains(condition))
        )
            parameter.CurrentConditionList.Add(condition);
    }

    /// <summary>
    /// Passing false means that a row the unit already has is not added again.
    /// </summary>
    public static void AddCondition(BattleUnitData unit, ConditionType type) =>
        AddCondition(unit.BattleUnitDataInfo.Parameter!, type, false);

    public static void RemoveAllConditions(BattleUnitData unit, ConditionType type) =>
        RemoveAllConditions(unit.BattleUnitDataInfo.Parameter!.CurrentConditionList, type);

    /// <summary>
    /// Goes by kind and not by row, so different rows of the same kind all disappear, repeated
    /// entries included.
    /// </summary>
    public static void RemoveAllConditions(List<Condition> conditions, ConditionType type) =>
        conditions.RemoveAll(c => c.ConditionType == (int)type);

    /// <summary>Between the first and the last of several blows nobody on the side that is struck falls.</summary>
    public static void AddOrRemoveNonDeadCondition(BattleActData? act)
    {
        // Chained acts and the blows between first and last change nothing, so the protection
        // stays in place from one end to the other.
        if (
            act is null or { isChainAct: true }
            || act.ContinuousFight is not (BattleActData.ContinuousFightStatus.First or BattleActData.ContinuousFightStatus.Last)
        )
            return;
        if (ConditionUtility.First(ConditionType.NonDead) is not { } standing)
            return;
        // The first target alone decides the side; an act without targets falls to the party.
        BattleUnitData[] side =
            act.TargetUnitDatas.FirstOrDefault() is BattleEnemyData
                ? BattlePlugManager.Instance.GetEnemyUnits()
                : BattlePlugManager.Instance.GetPlayerUnits();
        // The units are chosen anew at each call, so those found at the last blow may differ from
        // those who received the row at the first.
        foreach (var unit in BattleActData.IsTargetUnits(side))
        {
            var conditions = unit.BattleUnitDataInfo.Parameter!.CurrentConditionList;
            // At the last blow, a unit found without the row shows that the two selections differ.
            // The row is then taken once from everybody in the battle, so that a unit no longer
            // selected does not keep it.
            if (act.ContinuousFight == BattleActData.ContinuousFightStatus.First)
                conditions.AddOnce(standing);
            else if (!conditions.Remove(standing))
                foreach (var anybody in BattlePlugManager.Instance.GetUnits())
                    anybody.BattleUnitDataInfo.Parameter!.CurrentConditionList.Remove(standing);
        }
    }
}
