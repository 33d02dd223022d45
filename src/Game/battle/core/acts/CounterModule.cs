/*
 * Queues the units that an act has reached and that may answer it, then lets their minds decide
 * one by one. InitCounterAI reads the results of an act's function groups and sends each fitting
 * target through Register, which sorts it into the lists for last blows, blows, help and misses.
 * ExecuteCounter takes from the front of these lists and reports to the unit's
 * ActSelectController. How often a unit has answered is kept in counterCountDic; once the limit is
 * reached, Register takes only last blows from that unit until ResetCount is called.
 */
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Decides who answers an act that reached him, and lets them answer one at a time. What they do is up to their own minds.</summary>
public sealed class CounterModule
{
    const int helps = 2;
    /// <summary>
    /// Their hits may each be answered even when the act is neither chained nor struck by weapon.
    /// </summary>
    static readonly int[] meteors = [Rows.Ability.four_anchors, Rows.Ability.cave_in];

    /// <summary>Somebody who may answer: what hit him, and how.</summary>
    sealed record CounterCalcInfo(BattleActData actData, BattleUnitData targetedUnit, ICalcResult calcResult);

    /// <summary>
    /// A unit stands in finalAttackCalcResults once at most, because InitCounterAI passes over
    /// whoever is already there.
    /// </summary>
    readonly List<CounterCalcInfo> calcResults = [],
        receveCalcResults = [],
        finalAttackCalcResults = [],
        recoveryCalcResults = [];

    /// <summary>How often everybody has answered since the last act of a turn.</summary>
    readonly Dictionary<BattleUnitData, int> counterCountDic = [];

    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static BattleActExection Execution => Battle.BattleActExection;

    /// <summary>Nobody but its script lets a monster answer.</summary>
    internal static bool Thinks(BattleUnitData unit) =>
        unit is not BattleEnemyData enemy || Integrator.Instance?.IsBattleAICoreAlive(enemy.UniqueId) == true;

    public bool IsFinalAttackAvailable(BattleUnitData[] units) => finalAttackCalcResults.Exists(i => units.Contains(i.targetedUnit));

    /// <summary>
    /// Adds up entries, not units: one unit can stand in several lists.
    /// </summary>
    public bool IsCounterList() =>
        calcResults.Count + receveCalcResults.Count + finalAttackCalcResults.Count + recoveryCalcResults.Count > 0;

    /// <summary>
    /// The limit is 1 when no description is loaded: a unit with no answers yet passes, and after
    /// one answer it does not.
    /// </summary>
    bool IsCount(BattleUnitData unit) =>
        counterCountDic.GetValueOrDefault(unit) < (Misc.MiscAssetDescAccessor.Desc?.counter_misc_info.counter_num ?? 1);

    /// <summary>
    /// Clears the counts alone; whoever is waiting in the lists stays there.
    /// </summary>
    public void ResetCount() => counterCountDic.Clear();

    /// <summary>
    /// A unit that two function groups reach is registered once for each, with a result of its own.
    /// </summary>
    public void InitCounterAI(BattleActData act, ActFunctionBase function)
    {
        foreach (var group in function.GetFunctionGroup())
            InitCounterAI(act, group);
    }

    void InitCounterAI(BattleActData act, FunctionGroupInfo group)
    {
        var results = group.GetICalcResult();
        // Has to stand before the early return, so that monsters learn the number of results even
        // when nobody may answer.
        foreach (var enemy in Battle.GetEnemyUnits())
            enemy.BattleUnitDataInfo.LastTargetedSum = results.Count;
        var queue = Execution.battleActDataStackInterrupt;
        var first = queue.FirstOrDefault();
        // A chained act looks for the queued act that shares its very target array, since ==
        // compares references here. When none is found, answers are allowed.
        if (IsBeforeAnswers(act.isChainAct ? queue.Find(a => a.TargetUnitDatas == act.TargetUnitDatas) : first))
            return;
        foreach (var unit in act.TargetUnitDatas)
        {
            if (!Thinks(unit) || !results.TryGetValue(unit, out var result) || finalAttackCalcResults.Exists(i => i.targetedUnit == unit))
                continue;
            // Whoever already has an interrupting act waiting gets another only if that is no last
            // blow, the head of the queue lets answers pass, and this act is one of several blows
            // in a row.
            if (
                Execution.IsStackActInterruptByUnit(unit)
                && (Execution.IsStackActFinalByUnit(unit) || IsBeforeAnswers(first) || !IsExecutionInSuccessionCounter(act))
            )
                continue;
            // An answer is not answered in turn, except where IsRescued holds for the unit, which
            // keeps two units from striking back at each other without end.
            if (act.isCounter && !BattleActExection.IsRescued(unit, act))
                continue;
            Register(new(act, unit, result));
        }
    }

    static bool IsBeforeAnswers(BattleActData? act) =>
        act is { CurrentActType: BattleActData.ActType.NotDelete or BattleActData.ActType.Final };

    void Register(CounterCalcInfo info)
    {
        var (act, unit, result) = info;
        // Comes before the limit is checked, so that a falling unit gets its last blow even after
        // it has used up its answers. An act that is itself a last blow does not call forth
        // another.
        if (unit.BattleUnitDataInfo.Parameter?.CurrentHP < 1 && IsCounter(info) && act.CurrentActType != BattleActData.ActType.Final)
            finalAttackCalcResults.Add(info);
        if (!IsCount(unit))
            return;
        // Reckoned once, before anything is added: with two blows waiting, neither a third blow
        // nor a miss is taken.
        bool isOpen = calcResults.Count(i => i.targetedUnit == unit) < 2;
        if (isOpen && IsMissed(result))
            receveCalcResults.Add(info);
        if (isOpen && IsCounter(info))
            calcResults.Add(info);
        bool isHelp = act.Ability?.SystemId == helps && !act.isCounter;
        // A negative value gives HP back, so it counts as help whatever its hit type.
        if (isHelp && (result.GetHitType() is HitType.Recovery or HitType.MPRecovery || result.GetValue(false) < 0))
            recoveryCalcResults.Add(info);
    }

    static bool IsMissed(ICalcResult result) => result.GetHitType() is HitType.Non or HitType.Miss;

    /// <summary>
    /// Not a mere question: a miss also resets the flag of the unit's mind. Register may ask twice
    /// for the same hit.
    /// </summary>
    static bool IsCounter(CounterCalcInfo info)
    {
        var unit = info.targetedUnit;
        if (IsMissed(info.calcResult))
        {
            unit.BattleUnitDataInfo.ActSelectController?.ResetFlag();
            return false;
        }
        // The second half lets a unit through that cannot act because it is down; otherwise it
        // might not get its last blow.
        bool canAnswer = unit.IsActable() || ConditionUtility.IsGameOverByUnit(unit.BattleUnitDataInfo.Parameter!);
        return canAnswer && !info.actData.isAddAbilityByWeapon;
    }

    /// <summary>Blows that come in a row may each be answered.</summary>
    static bool IsExecutionInSuccessionCounter(BattleActData act) =>
        !act.isCounter && (IsOneOfSeveral(act) || IsWithBothHands(act) || IsByWeapon(act) || meteors.Contains(act.Ability?.Id ?? 0));

    static bool IsOneOfSeveral(BattleActData act) => act.isChainAct || act.ContinuousFight != BattleActData.ContinuousFightStatus.Non;

    static bool IsWithBothHands(BattleActData act) =>
        act.AttackedWeapon is { } weapon && (weapon.Id == Rows.Weapon.bare_hand || BattleUtility.IsTwoSwords(act.AttackUnitData));

    static bool IsByWeapon(BattleActData act) =>
        act.isAddOrChangeAbilityEffectiveWeapon || act.isAddAbilityByWeapon || act.isChangeAbilityByWeapon;

    /// <summary>What a mind learns of an act that has reached its unit.</summary>
    delegate void Report(BattleUnitData[] targets, BattleUnitData? user, HitType hitType, Ability? ability, Item? item);

    /// <summary>The next to answer: one who falls, and one other.</summary>
    public void ExecuteCounter()
    {
        // The last blow is not counted as an answer. Forget drops the unit's other entries, so the
        // second answer of this call goes to somebody else.
        if (finalAttackCalcResults is [var last, ..])
        {
            Tell(last, static mind => mind.ActSelectFinalAttack);
            finalAttackCalcResults.RemoveAll(i => i.targetedUnit == last.targetedUnit);
            Forget(last.targetedUnit);
        }
        // Blows are answered first, then help, then what missed.
        if (calcResults is [var blow, ..])
        {
            // The mind must know this before it hears of the blow: a value of -50 means that the
            // blow healed.
            blow.targetedUnit.BattleUnitDataInfo.ActSelectController?.SetIsReverseDamageToRecovery(blow.calcResult.GetValue(false) < 0);
            Answer(calcResults, static mind => mind.ActSelectReceivedDamage);
        }
        else if (recoveryCalcResults.Count > 0)
            Answer(recoveryCalcResults, static mind => mind.ActReceivedAbilityRecovery);
        else if (receveCalcResults.Count > 0)
            Answer(receveCalcResults, static mind => mind.ActReceivedAbility);
    }

    /// <summary>
    /// The list must not be empty. The answer counts even when the unit has no mind to hear it or
    /// the mind decides on nothing. With a limit of 1, the first answer also drops whatever else
    /// waits for that unit.
    /// </summary>
    void Answer(List<CounterCalcInfo> list, Func<ActSelectBaseController, Report> report)
    {
        var next = list[0];
        list.RemoveAt(0);
        Tell(next, report);
        counterCountDic[next.targetedUnit] = counterCountDic.GetValueOrDefault(next.targetedUnit) + 1;
        if (!IsCount(next.targetedUnit))
            Forget(next.targetedUnit);
    }

    static void Tell(CounterCalcInfo info, Func<ActSelectBaseController, Report> report)
    {
        var (act, unit, result) = info;
        // Goes first, because the mind is read from the unit only afterwards.
        BattleActExection.SetDefaultActSelect(unit);
        if (unit.BattleUnitDataInfo.ActSelectController is { } mind)
            report(mind)(act.TargetUnitDatas, act.AttackUnitData, result.GetHitType(), act.Ability, act.Item?.Item);
    }

    /// <summary>
    /// Leaves finalAttackCalcResults alone, so a waiting last blow outlives the unit's last
    /// permitted answer.
    /// </summary>
    void Forget(BattleUnitData unit)
    {
        calcResults.RemoveAll(i => i.targetedUnit == unit);
        recoveryCalcResults.RemoveAll(i => i.targetedUnit == unit);
        receveCalcResults.RemoveAll(i => i.targetedUnit == unit);
    }
}
