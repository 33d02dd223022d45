/*
 * Plays the battle in rounds: acts are gathered in readyActStack_ until everybody expected has
 * chosen, then handed out together as one ordered list. SetActData fills the list and sets
 * IsStaging when nobody is missing; GetStackBattleActDatas sorts, thins and empties it;
 * IfNeededStagingEnd closes the round once the act stack is empty. IsStaging with an empty list
 * therefore means that the acts are out and the end is awaited. A lead held in preeMptiveState
 * lets one side alone choose, and is gone when that round ends.
 */
using Serial;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Battle.BattlePopPlug.PreeMptiveState;

namespace Vorn.Battle;

/// <summary>Rounds: everybody chooses one act, the party in its order and then the monsters, and all of them take place by agility.</summary>
public sealed partial class BattleProgressTurn : BattleProgress
{
    const int spread = 40,
        most = 255;

    /// <summary>What was chosen in this round.</summary>
    List<BattleActData> readyActStack_ = [];
    State preeMptiveState = State.Non;

    /// <summary>Monsters that acted since the last member did.</summary>
    int limitEnemyNowCount;

    /// <summary>All have chosen, and their acts take place.</summary>
    public bool IsStaging { get; private set; }

    static bool IsEnemyFirst(State state) => state is State.BackAttack or State.EnemyPreeMptive or State.EnemySideAttack;

    static bool IsPartyFirst(State state) => state is State.PreeMptive or State.SideAttack;

    /// <summary>Nobody tells of the end when the last act was answered, or could not be done any more.</summary>
    public override void Update()
    {
        if (isEnabled && IsStaging && readyActStack_.Count == 0)
            IfNeededStagingEnd();
    }

    public override void SetPreeMptive() => preeMptiveState = Battle.BattlePopPlug.fixedPreeMptiveState;

    bool HasChosen(BattleUnitData unit) => readyActStack_.Exists(a => a.AttackUnitData == unit);

    public override void NotActProgressTurn() => IfNeededStagingEnd();

    public override void ActExectionEndDelegate(BattleUnitData unit) => IfNeededStagingEnd();

    public override void ActFailEndDelegate() => IfNeededStagingEnd();

    public override bool IsActSelectCheck(BattleUnitData unit)
    {
        if (!isEnabled)
        {
            BattleUIManager.ForceExit();
            return false;
        }
        if (
            !Execution.IsEmptyActStack()
            || !unit.IsActable()
            || HasChosen(unit)
            || unit.GetAnimStateController()?.GetStandingState() is not (null or StandingState.Idle)
        )
            return false;
        // First in the party's order who can act and hasn't chosen. Null lets the monsters begin;
        // they don't choose at all if the party has the lead, and don't wait for it if they have
        // it themselves.
        var next = Array.Find(Battle.GetPlayerUnits(), m => m.IsActable() && !HasChosen(m));
        if (unit is not BattlePlayerData member)
            return !IsPartyFirst(preeMptiveState) && (IsEnemyFirst(preeMptiveState) || next is null);
        if (BattleUIManager.GetSelectedTarget() != null || member != next || IsEnemyFirst(preeMptiveState))
            return false;
        // Saying yes changes the member: he leaves the Idle standing asked for above, so a second
        // check would refuse him. Ask when his choice is really to follow.
        member.ChangeAnimState(AnimState.Idle);
        member.SetIdleAnimState(IdleAnimState.Idle);
        member.SetStandingState(StandingState.Attack);
        member.SetIsHistroyCommandView(false);
        return true;
    }

    public override void SetActData(BattleActData act)
    {
        var user = act.AttackUnitData!;
        // ToArray looks up the functions of all abilities before a first match could end the
        // search, so each ability is checked.
        bool takesBack = act
            .abilityList.SelectMany(BattleProvider.GetFunctionDatumByAbility)
            .ToArray()
            .Any(f => f.Id == BattleConstants.FunctionIdSkip);
        if (takesBack)
        {
            if (!readyActStack_.Exists(a => a.AttackUnitData is BattlePlayerData))
                return;
            user.SetIdleAnimState(IdleAnimState.Idle);
            CancelAct();
            RemoveHistoryActData(act);
        }
        else
        {
            readyActStack_.Add(act);
            user.SetIdleAnimState(IdleAnimState.Ready);
            SetHistoryActData(act);
            SetReadyAnimState(act);
        }
        user.ChangeAnimState(AnimState.Idle);
        user.SetStandingState(StandingState.Wait);
        user.SetIsHistroyCommandView(true);
        ShowEscape(readyActStack_.Exists(a => a.AttackUnitData is BattlePlayerData && a.Ability?.TypeId == (int)AbilityType.Escape));
        // A side with the lead is expected alone. Of four members with one unable to act, three
        // acts complete that side's choice; an act taken back opens it again.
        BattleUnitData[] expected =
            IsPartyFirst(preeMptiveState) ? Battle.GetPlayerUnits()
            : IsEnemyFirst(preeMptiveState) ? Battle.GetEnemyUnits()
            : Battle.GetUnits();
        IsStaging = Array.TrueForAll(expected, u => !u.IsActable() || HasChosen(u));
    }

    /// <summary>Those who try to get away look like it.</summary>
    static void ShowEscape(bool escapes)
    {
        if (ConditionUtility.First(ConditionType.Escaping) is not { } escaping)
            return;
        foreach (var member in Battle.GetPlayerUnits())
        {
            var conditions = member.BattleUnitDataInfo.Parameter!.CurrentConditionList;
            if (!escapes)
                conditions.Remove(escaping);
            else if (!conditions.Contains(escaping))
                conditions.Add(escaping);
        }
    }

    /// <summary>The swift first, with some luck; before them whoever defends himself.</summary>
    public override List<BattleActData>? GetStackBattleActDatas()
    {
        if (!IsStaging || readyActStack_.Count == 0)
            return null;
        // The key is agility plus a draw, no higher than 255: 230 + 35 gives 255. Equal keys keep
        // the order they had in the list, as the sort is stable.
        readyActStack_ =
        [
            .. readyActStack_
                .Select(a =>
                    (Act: a, Key: Math.Min((a.GetAttackParameter()?.ConfirmedAgility() ?? 0) + CommonUtility.GetRandPlus(spread), most))
                )
                .OrderByDescending(a => a.Key)
                .Select(a => a.Act),
        ];
        ProviderManager.Instance.BattleTurnProvider.SetHighPriorityAction(ref readyActStack_);
        static bool Defends(BattleActData act) => act.Ability?.TypeId == (int)AbilityType.Defend;
        // Applied after both other orderings, so it outranks them, while the rest keep their order
        // among themselves. Reverse turns the defenders round: D1, A, D2 become D2, D1, A.
        readyActStack_ = [.. readyActStack_.Where(Defends).Reverse(), .. readyActStack_.Where(a => !Defends(a))];
        ActLimitEnemey();
        if (readyActStack_.Count == 0)
            IfNeededStagingEnd();
        var round = readyActStack_;
        // A new list, so the caller's stays whole while the next round is gathered.
        readyActStack_ = [];
        return round;
    }

    public override void ActLimitEnemey()
    {
        int limit = GameConstantIntUtility.GetValue1ByKey(
            $"ENEMY_CONTINUOUS_ACT_TIMES_LIMIT_{Battle.GetEnemyUnits().Count(e => e.IsActable())}"
        );
        // With a limit of 2, the order monster, monster, monster, member, monster loses its third
        // act: dropped acts aren't counted, and the member sets the count to 0.
        readyActStack_.RemoveAll(act =>
        {
            if (act.AttackUnitData is BattlePlayerData)
                limitEnemyNowCount = 0;
            else if (limitEnemyNowCount >= limit)
                return true;
            else
                limitEnemyNowCount++;
            return false;
        });
        // After a back attack or the monsters' pre-emptive round the count carries over into the
        // next round; otherwise that starts at 0.
        if (preeMptiveState is not (State.BackAttack or State.EnemyPreeMptive))
            limitEnemyNowCount = 0;
    }

    /// <summary>The last member to choose chooses again.</summary>
    public override void CancelAct()
    {
        // Passes over members whose acts were chosen by a controller other than ActSelectPlayer.
        // If nothing fits, the list stays as it is.
        if (
            readyActStack_.FindLastIndex(a =>
                a.AttackUnitData is BattlePlayerData && a.GetAttackActSelectController()?.GetAct() is null or ActSelectPlayer
            )
            is not (>= 0 and var place)
        )
            return;
        if (readyActStack_[place].Item is { } item)
            item.Count++;
        readyActStack_.RemoveAt(place);
    }

    void IfNeededStagingEnd()
    {
        // Reported after each unit's act, but while others are still on the stack the round goes
        // on.
        if (!Execution.IsEmptyActStack())
            return;
        ShowEscape(false);
        foreach (var unit in Battle.GetUnits())
            Battle.BattleConditionController.Recovery(unit, ConditionUntilType.NextTurn);
        (IsStaging, preeMptiveState) = (false, State.Normal);
        // Conditions move on here, at the end of a round; Update doesn't drive them frame by
        // frame.
        Battle.BattleConditionController.Update();
    }
}
