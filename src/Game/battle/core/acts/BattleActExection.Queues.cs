/*
 * Keeps the decided acts of a battle in order until they are staged. An act enters through
 * SetBattleActData, which turns away what rage forbids, notes the act for its character and sorts
 * it into one of two lists. TakeNext draws from the front of these, and from
 * battleActDataStackInterrupt first. The removal methods take acts out again when a unit can no
 * longer act, and RemoveNormalStack and RemoveInterruptStack also return the items that were set
 * aside. IfNeededRemoveStackNotAct has to run before an act is taken, as InitPrepareState does.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

// Two queues: everybody's turns, and what comes before them.
partial class BattleActExection
{
    /// <summary>
    /// Despite its name it is served from the front: acts are added at the end and taken from index
    /// 0.
    /// </summary>
    readonly List<BattleActData> battleActDataStack = [];

    /// <summary>What each member did last, by his character.</summary>
    readonly Dictionary<int, BattleActData> fixedPlayerBattleActDataStack = [];

    /// <summary>Acts that come before everybody's turn.</summary>
    public List<BattleActData> battleActDataStackInterrupt { get; private set; } = [];

    public void SetBattleActData(List<BattleActData> acts)
    {
        foreach (var act in acts)
            SetBattleActData(act);
    }

    /// <summary>Puts an act into the queue of its kind.</summary>
    public void SetBattleActData(BattleActData act)
    {
        // This check comes first, so that a refused act neither enters a queue nor replaces the
        // noted decision of its character.
        if (IsPreventedByRage(act))
            return;
        // An overwriting act is noted by OverWritingStackAct instead, and there only once it has
        // found an act to replace.
        if (act.CurrentActType != BattleActData.ActType.OverWriting)
            AddFixedPlayerBattleActDataStack(act);
        // Defending goes before everybody's turn whatever the act's type is, so this test has to
        // stand before the switch.
        if (act.Ability?.TypeId == (int)AbilityType.Defend)
        {
            AddInterrputQueue(act);
            return;
        }
        switch (act.CurrentActType)
        {
            case BattleActData.ActType.OverWriting:
                OverWritingStackAct(act);
                break;
            case BattleActData.ActType.Normal or BattleActData.ActType.Escape or BattleActData.ActType.Quick:
                AddReserveQueue(act);
                break;
            default:
                AddInterrputQueue(act);
                break;
        }
        // The party answers before the monsters do.
        if (battleActDataStackInterrupt.Exists(a => a.counterCount > 0))
            battleActDataStackInterrupt =
            [
                .. battleActDataStackInterrupt.Where(a => a.AttackUnitData is BattlePlayerData),
                .. battleActDataStackInterrupt.Where(a => a.AttackUnitData is BattleEnemyData),
            ];
    }

    /// <summary>The furious do nothing but strike.</summary>
    static bool IsPreventedByRage(BattleActData act) =>
        act.AttackUnitData is { IsForceCounter: false } actor && actor.HasCondition(ConditionType.Bersak) && IsTooCalm(actor, act);

    /// <summary>Rage allows only to strike; whoever cannot strike may stand about.</summary>
    static bool IsTooCalm(BattleUnitData actor, BattleActData act)
    {
        // A strike passes. Any other ability passes only if the unit has no fight command and the
        // act contains dither: with fight in the list even dithering is refused.
        if (ActUtility.IsFight(act.Ability))
            return false;
        return CanFight(actor) || !act.abilityList.Exists(static a => a.Id == Rows.Ability.dither);
    }

    static bool CanFight(BattleUnitData unit) =>
        unit.GetOwnedCharacterData()?.CommandList.Exists(c => c.AbilityId == Rows.Ability.fight) == true;

    /// <summary>Before all that wait.</summary>
    public void SetInterruptFirstBattleActData(BattleActData act)
    {
        // This way in bypasses the rage check and the sorting by party. Of two acts put in one
        // after the other, the later is taken first.
        AddFixedPlayerBattleActDataStack(act);
        InsertInterrputQueue(act);
    }

    public void InsertInterrputQueue(BattleActData act) => battleActDataStackInterrupt.Insert(0, act);

    public void AddInterrputQueue(BattleActData act) => battleActDataStackInterrupt.Add(act);

    public void AddReserveQueue(BattleActData act) => battleActDataStack.Add(act);

    /// <summary>The unit thinks better of it.</summary>
    public void OverWritingStackAct(BattleActData act)
    {
        // The first waiting act of the same unit gives its place. If there is none, the new act is
        // dropped.
        if (battleActDataStack.FindIndex(a => a.AttackUnitData == act.AttackUnitData) is not (>= 0 and var place))
            return;
        // Removing first returns the old act's items, and inserting at the same index keeps the
        // turn order: A, B, C becomes A, new B, C.
        RemoveNormalStack(battleActDataStack[place]);
        battleActDataStack.Insert(place, act);
        AddFixedPlayerBattleActDataStack(act);
    }

    public void AddFixedPlayerBattleActDataStack(BattleActData act)
    {
        // One act is kept for each character, the latest replacing the one before. A unit without
        // character data leaves nothing here, and GetActData then gives null.
        if (act.AttackUnitData?.GetOwnedCharacterData() is { } owner)
            fixedPlayerBattleActDataStack[owner.characterStatusId] = act;
    }

    /// <summary>What a member has decided to do.</summary>
    public BattleActData? GetActData(BattleUnitData unit) =>
        unit.GetOwnedCharacterData() is { } owner ? fixedPlayerBattleActDataStack.GetValueOrDefault(owner.characterStatusId) : null;

    static BattleActData Take(List<BattleActData> queue)
    {
        // The queue must not be empty, or the index throws; TakeNext tests the count before it
        // calls this.
        var act = queue[0];
        queue.RemoveAt(0);
        return act;
    }

    /// <summary>What was set aside for the act comes back.</summary>
    static void GiveBack(BattleActData act)
    {
        foreach (var item in act.itemList)
            item.Count++;
    }

    public void RemoveNormalStack(BattleActData? act)
    {
        // Items are returned only if the act was really in the queue, so a second call for an act
        // already removed does not raise the counts again.
        if (act is null || !battleActDataStack.Remove(act))
            return;
        GiveBack(act);
    }

    public void RemoveInterruptStack(BattleActData? act)
    {
        if (act is null || !battleActDataStackInterrupt.Contains(act))
            return;
        GiveBack(act);
        DropInterrupt(act);
    }

    void DropInterrupt(BattleActData act)
    {
        // The last act of a continuous fight has its condition step made up for here, since the
        // act will not be staged.
        if (act.ContinuousFight == BattleActData.ContinuousFightStatus.Last)
            BattleUtility.AddOrRemoveNonDeadCondition(act);
        battleActDataStackInterrupt.Remove(act);
    }

    /// <summary>The unit leaves, or is kept from its act.</summary>
    public void RemoveAct(BattleUnitData unit)
    {
        // Takes out the first waiting act of the unit, not all of them. Find may give null, which
        // RemoveNormalStack accepts.
        RemoveNormalStack(battleActDataStack.Find(a => a.AttackUnitData == unit));
        if (battleActDataStackInterrupt.Find(a => a.AttackUnitData == unit) is { } waiting && !IsPermissionMonsterCounetr(waiting))
            DropInterrupt(waiting);
    }

    /// <summary>
    /// UpdateNone calls this on each idle update while isEnabled is off. Members who lose nothing
    /// are passed over, so poses are reset once and not again on every frame.
    /// </summary>
    void RemoveFastMagicAct()
    {
        foreach (var member in Battle.GetPlayerUnits())
        {
            if (
                battleActDataStackInterrupt.RemoveAll(a =>
                    a.AttackUnitData == member && a.CurrentActType == BattleActData.ActType.FastMagic
                ) == 0
            )
                continue;
            (Battle.BattleProgress as BattleProgressATB)?.RemoveChantData(member);
            member.GetAnimStateController()?.SetAttackAnimState(AttackState.Other);
            member.SetIdleAnimState(IdleAnimState.Idle);
            member.SetActAnimState(ActAnimState.Idle);
        }
    }

    /// <summary>Whoever can't act any more doesn't. Last acts take place all the same, and so do the answers of those who hide.</summary>
    void IfNeededRemoveStackNotAct()
    {
        // FindAll gives a list of its own, so the queue can shrink while the loop runs.
        foreach (var act in battleActDataStack.FindAll(IsInVain))
            RemoveNormalStack(act);
        foreach (
            var act in battleActDataStackInterrupt.FindAll(a =>
                IsInVain(a)
                && !(a.isCounter && Vorn.Systems.ConditionUtility.HasTargetCondition(a.GetAttackParameter(), ConditionType.Stalker))
            )
        )
            RemoveInterruptStack(act);
        // An act without a unit is not in vain: the comparison with null yields false, and the act
        // stays.
        static bool IsInVain(BattleActData act) =>
            act.AttackUnitData?.IsActable() == false
            && act.CurrentActType is not (BattleActData.ActType.NotDelete or BattleActData.ActType.Final);
    }

    /// <summary>Nothing happens after the end.</summary>
    public void BattleEndClear()
    {
        // As long as the battle has no result both queues stay as they are.
        if (Battle.BattleEndJugment.GetEndJugment() == BattleEndJugment.ResultType.None)
            return;
        battleActDataStack.Clear();
        battleActDataStackInterrupt.Clear();
    }
}
