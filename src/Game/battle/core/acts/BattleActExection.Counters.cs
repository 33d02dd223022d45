/*
 * Decides whether a monster may answer a blow while a condition seals it, and puts its mind back
 * in order afterwards. SetDefaultActSelect marks a listed monster as forced, saves whether it
 * could act and sets its chosen act aside. CheckForceCounterAct then removes queued acts that the
 * seal or the forced state doesn't allow, and EndForcedCounter restores the saved choice when the
 * monster's act ends. IsForceCounter, IsBeforeActable and the act kept in the ActSelectController
 * are the state these steps share, so saving has to come before forcing.
 */
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

// Monsters that sleep or rage don't strike back, except for those that the title lists, with what they do then.
partial class BattleActExection
{
    const int standsUp = 18;

    static int MonsterId(BattleUnitData unit) => unit.GetMonster()?.Id ?? 0;

    /// <summary>
    /// Yields the title's entries for this monster, or none if the description isn't loaded. A unit
    /// without a monster is looked up as id 0.
    /// </summary>
    static IEnumerable<Misc.MonsterActSealNotApplicableList> Exemptions(BattleUnitData unit) =>
        Misc.MiscAssetDescAccessor.Desc?.monster_act_seal_not_applicable_list.Where(m => m.monster_id == MonsterId(unit)) ?? [];

    /// <summary>
    /// Units whose controller isn't an ActSelectEnemyController are never sealed.
    /// </summary>
    static bool IsSealed(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.ActSelectController is ActSelectEnemyController mind
        && Array.Exists(mind.GetNotCounterConditionTypes(), t => BattleUtility.CheckHaveConditions(unit, t));

    /// <summary>It never falls for good.</summary>
    static bool StandsUp(BattleUnitData unit) =>
        MonsterFlagGroupUtility.IsMatcthingFlag(unit.GetMonster()?.MonsterFlagGroupId ?? 0, standsUp);

    /// <summary>The monster answers with something that nothing keeps it from.</summary>
    public static bool IsPermissionMonsterCounetr(BattleActData act) =>
        act.AttackUnitData is BattleEnemyData enemy && Exemptions(enemy).Any(m => m.ability_table.Contains(act.Ability?.Id ?? 0));

    /// <summary>
    /// Two separate ways: a monster that stands up and is down to 1 HP or less, or an act whose
    /// ability is on the list of this monster.
    /// </summary>
    internal static bool IsRescued(BattleUnitData unit, BattleActData act) =>
        StandsUp(unit) && unit.BattleUnitDataInfo.Parameter?.CurrentHP <= 1
        || unit is BattleEnemyData && Exemptions(unit).Any(m => m.ability_table.Contains(act.Ability?.Id ?? 0));

    /// <summary>Before a monster answers: those on the list can do it whatever befell them.</summary>
    internal static void SetDefaultActSelect(BattleUnitData unit)
    {
        if (unit is not BattleEnemyData || unit.BattleUnitDataInfo.ActSelectController is not { } mind)
            return;
        bool isOrdinary = mind.IsGetDefault(),
            isSealed = IsSealed(unit);
        // Read as (ordinary and not sealed) or not listed. In either case the monster needs no
        // special leave, and an old mark is removed.
        if (isOrdinary && !isSealed || !Exemptions(unit).Any())
        {
            unit.SetIsForceCounter(false);
            return;
        }
        unit.SetIsForceCounter(true);
        // Saved before ForceActNot, which may change the answer of IsActable.
        unit.SetIsBeforeActable(unit.IsActable());
        if (isSealed)
            unit.ForceActNot();
        if (isOrdinary)
            return;
        // The present act must be saved before the default replaces it, since EndForcedCounter
        // puts it back from there.
        mind.SetBeforeActSelect(mind.GetAct());
        mind.SetDafaultAct();
    }

    static void CheckMiscMonsterForceActable(BattleActData act)
    {
        foreach (var target in act.TargetUnitDatas)
        {
            // Concerns listed monsters already forced that can't act at this moment.
            if (target is not BattleEnemyData { IsForceCounter: true } || target.IsActable() || !Exemptions(target).Any())
                continue;
            // With false stored here, EndForcedCounter goes on to forbid acting again once the
            // answer is over.
            target.SetIsBeforeActable(false);
            target.ForceActNot();
        }
    }

    /// <summary>An answer is no leave for anything else.</summary>
    void CheckForceCounterAct()
    {
        // The ordinary queue is looked after first, even if no interrupt waits.
        CancelForcedTurn();
        if (battleActDataStackInterrupt.Count == 0)
            return;
        var answer = battleActDataStackInterrupt[0];
        if (answer.AttackUnitData is not BattleEnemyData enemy || IsPermissionMonsterCounetr(answer))
            return;
        // A monster that is neither forced nor sealed answers freely, so its act stays. Otherwise
        // the mark is cleared and the head of the queue is dropped; later entries are left alone.
        if (!enemy.IsForceCounter && !IsSealed(enemy))
            return;
        enemy.SetIsForceCounter(false);
        battleActDataStackInterrupt.RemoveAt(0);
    }

    void CancelForcedTurn()
    {
        if (battleActDataStack is not [{ AttackUnitData: BattleEnemyData { IsForceCounter: true } enemy } head, ..])
            return;
        if (!IsSealed(enemy) || !IsCancelled(enemy, head))
            return;
        var mind = enemy.BattleUnitDataInfo.ActSelectController;
        // With a saved choice and no interrupt of its own waiting, the monster gets that choice
        // back and the queued act stays. Otherwise the act is taken off the queue.
        if (mind?.GetBeforeActSelect() is { } before && !IsStackActInterruptByUnit(enemy))
        {
            mind.SetAct(before, false);
            mind.SetBeforeActSelect(null);
        }
        else
            battleActDataStack.RemoveAt(0);
    }

    static bool IsCancelled(BattleEnemyData enemy, BattleActData act)
    {
        // Relies on the IsSealed check in the caller, which proves the type of the controller.
        var mind = (ActSelectEnemyController)enemy.BattleUnitDataInfo.ActSelectController!;
        // Confusion and Bersak are left out here, as they let a monster act in their own way. Any
        // other sealing condition cancels at once. Bersak cancels when IsTooCalm says so, and not
        // at all while Confusion is present too.
        if (
            Array.Exists(mind.GetNotCounterConditionTypes(), t =>
                t is not (ConditionType.Confusion or ConditionType.Bersak) && BattleUtility.CheckHaveConditions(enemy, t)
            )
        )
            return true;
        return BattleUtility.CheckHaveConditions(enemy, ConditionType.Bersak)
            && !BattleUtility.CheckHaveConditions(enemy, ConditionType.Confusion)
            && IsTooCalm(enemy, act);
    }

    /// <summary>The fallen don't answer.</summary>
    void CheckFallenEnemies()
    {
        foreach (var enemy in Battle.GetEnemyUnits())
        {
            if (enemy.BattleUnitDataInfo.Parameter is not { CurrentHP: < 1 } parameter)
                continue;
            // One that stands up is kept at 1 HP and its queued counters remain; for the others
            // those counters are removed, while other interrupts of theirs stay.
            if (StandsUp(enemy))
                parameter.CurrentHP = 1;
            else
                battleActDataStackInterrupt.RemoveAll(a => a.isCounter && a.AttackUnitData == enemy);
            if (StandsUp(enemy) || IsSealed(enemy))
                enemy.ForceActNot();
        }
    }

    /// <summary>
    /// The counter count is reset even for a monster that wasn't forced; the rest concerns the
    /// forced ones.
    /// </summary>
    static void EndForcedCounter(BattleEnemyData enemy)
    {
        if (enemy.BattleUnitDataInfo.ActSelectController is not { } mind)
            return;
        (mind as ActSelectEnemyController)?.ResetCounterCount();
        if (!enemy.IsForceCounter)
            return;
        if (mind.GetBeforeActSelect() is { } before)
        {
            mind.SetAct(before, false);
            mind.SetBeforeActSelect(null);
        }
        // True means it could act before it was forced, so nothing has to be forbidden again.
        if (enemy.IsBeforeActable)
            return;
        enemy.SetActNotPossible(true);
        enemy.SetIsBeforeActable(true);
    }
}
