/*
 * Moves the choice of a target through a state machine, with states for one unit, for a whole
 * side, for all and for the roulette. AddStates ties each state to its entry and its update; the
 * updates read the keys and then switch, confirm or cancel. Who is pointed at is kept as an id in
 * players and enemies, which Select sets and KeepPointing repairs when the unit can't be found any
 * more. Confirm and IsCancelled both end in State.None before they tell their listeners. States
 * and units are also written to the member's history as they change, so a later choice can begin
 * there.
 */
using Engine;
using Vorn.Battle;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Systems.BattleTargetSelectUtility;
using Key = System.Input.Key;
using TargetType = Vorn.Battle.BattleActData.TargetType;

namespace Vorn.UI.KeyInput;

// The monsters stand on the left and the party on the right, or the other way round; keys and their help always follow the sides.
partial class BattleTargetSelectController
{
    readonly RepeatMoves moves;
    InputGuard guard;
    float elapsedTimeSecond;
    int rouletteIndex,
        rouletteHitIndex;

    /// <summary>Seconds for each step of the roulette while it runs, and once it was stopped.</summary>
    float cursorMoveSecondInterval = .05f,
        confirmedCursorMoveSecondInterval = .5f;

    State Now => stateMachine.Current;
    Key ToEnemies => isBackAttack ? Key.Right : Key.Left;
    Key ToParty => isBackAttack ? Key.Left : Key.Right;
    Key EnemyPage => isBackAttack ? Key.PageDown : Key.PageUp;
    Key PartyPage => isBackAttack ? Key.PageUp : Key.PageDown;

    /// <summary>
    /// Up and down go through the units of one side, left and right leave the decision to Aside.
    /// Only UpdatePlayers and UpdateEnemys update these moves, so they rest while a whole side is
    /// meant or the roulette runs.
    /// </summary>
    RepeatMoves CreateMoves() =>
        new(
            0,
            0,
            (Key.Up, () => Step(-1)),
            (Key.Down, () => Step(1)),
            (Key.Left, () => Aside(Key.Left)),
            (Key.Right, () => Aside(Key.Right))
        );

    void AddStates()
    {
        stateMachine.Add(State.None);
        stateMachine.Add(State.Players, Begin, UpdatePlayers);
        stateMachine.Add(State.Enemys, Begin, UpdateEnemys);
        stateMachine.Add(State.PlayerAll, Begin, UpdatePlayerAll);
        stateMachine.Add(State.EnemyAll, Begin, UpdateEnemyAll);
        stateMachine.Add(State.All, Begin, () => Answers(TargetType.All));
        stateMachine.Add(State.RouletteOfDeath, BeginRoulette, UpdateRoulette);
        // The winner is drawn on entry, and the cursor then only walks on to it from where
        // rouletteIndex stands.
        stateMachine.Add(
            State.ConfirmedRoulette,
            () => (elapsedTimeSecond, rouletteHitIndex) = (0, CommonUtility.GetRand(RouletteCount)),
            UpdateConfirmedRoulette
        );
    }

    /// <summary>
    /// Entry of the states in which something is chosen. Now has to be the new state already, since
    /// Remember stores it and KeepPointing picks from its side.
    /// </summary>
    void Begin()
    {
        Remember(Now);
        guard.Begin();
        KeepPointing();
        ShowHelp();
    }

    /// <summary>Whoever is gone is not pointed at any longer.</summary>
    void KeepPointing()
    {
        // An Index below 0 means that the id is not among the selectable. For monsters an id of 0
        // stands for no choice yet and leads to FirstFoe, any other for somebody who can't be
        // found, and then the last one is taken. No sound is played, because no key was pressed
        // for it.
        if (Now == State.Players && players.Index < 0 && players.Selectable.Count > 0)
            Select(players.Selectable[0], isHeard: false);
        else if (Now == State.Enemys && enemies.Index < 0 && enemies.Selectable.Count > 0)
            Select(enemies.Id == 0 ? FirstFoe : enemies.Selectable[^1], isHeard: false);
    }

    /// <summary>Nobody means the monster first that fights for him.</summary>
    BattleEnemyData FirstFoe => enemies.Selectable.Find(static e => !e.IsManipulate) ?? enemies.Selectable[0];

    void Go(State state) => stateMachine.Change(state);

    void Switch(State state)
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Go(state);
    }

    void Confirm(BattleUnitData[] units, TargetType type, bool isHeard = true)
    {
        // The choice ends before the listener hears of it. SetStateNone clears isNew, so in the
        // other order it would drop a new choice that the listener had just prepared with
        // SetCommandData.
        SetStateNone();
        if (isHeard)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        OnTargetSelect?.Invoke(units, type);
    }

    /// <summary>
    /// True means that the choice is over, and callers must not switch to another state after it.
    /// </summary>
    bool IsCancelled()
    {
        if (!MenuKeys.Take(Key.Cancel))
            return false;
        SetStateNone();
        MenuSound.Play(SystemSeDefine.CancelId);
        OnCancel?.Invoke();
        return true;
    }

    /// <summary>Whoever is below the mouse is pointed at; one click is then enough. Fingers point with their first tap.</summary>
    void Follow()
    {
        if (!Pointer.HasMoved || !SystemConfig.Instance.IsTouchGamepadEnabled)
            return;
        // Only a change of unit counts. Otherwise each movement over the same figure would play
        // the sound again.
        if (Now == State.Enemys && enemies.UnderPointer is { } enemy && enemy.UniqueId != enemies.Id)
            Select(enemy);
        else if (Now == State.Players && players.UnderPointer is { } member && TargetSide<BattleUnitData>.IdOf(member) != players.Id)
            Select(member);
    }

    // One unit.
    void ConfirmOne()
    {
        if (Now == State.Players && players.Index is >= 0 and var player)
        {
            // Without a HasUse the result is null, which is not false, so the member is accepted.
            // A refusal keeps the state, and the player can point at somebody else.
            if (HasUse?.Invoke(players.Selectable[player]) == false)
            {
                MenuSound.Play(SystemSeDefine.BeepId);
                deed.Refuse();
            }
            else
                Confirm([players.Selectable[player]], TargetType.SingleMember);
        }
        else if (Now == State.Enemys && enemies.Index is >= 0 and var enemy)
            Confirm([enemies.Selectable[enemy]], TargetType.SingleEnemy);
    }

    void Select(BattleUnitData unit, bool isHeard = true)
    {
        int id = TargetSide<BattleUnitData>.IdOf(unit);
        if (unit is BattleEnemyData)
            enemies.Id = id;
        else
            players.Id = id;
        // The history follows each move of the cursor, not only confirmed targets, so it keeps the
        // unit even if the player cancels.
        Remember(unit);
        if (isHeard)
            MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    /// <summary>Up and down as the figures stand, from the back to the front.</summary>
    void Step(int step)
    {
        List<BattleUnitData> units =
        [
            .. (Now == State.Enemys ? enemies.Selectable : (IEnumerable<BattleUnitData>)players.Selectable).OrderByDescending(u =>
                BattleCursorUtility.BoundsOf(u).Y
            ),
        ];
        if (units.Count == 0)
            return;
        int id = Now == State.Enemys ? enemies.Id : players.Id,
            index = units.FindIndex(u => TargetSide<BattleUnitData>.IdOf(u) == id);
        // Goes round at both ends. With three units, up from index 0 gives (0 - 1 + 3) % 3 = 2,
        // the last; without the added count the remainder would be negative.
        Select(units[(index + step + units.Count) % units.Count]);
    }

    void Aside(Key key)
    {
        if (Now == State.Players)
        {
            // Where the whole party can be meant, UpdatePlayers uses this key to switch to it, so
            // it must not step as well. The key towards the monsters is left to UpdatePlayers in
            // both cases.
            if (key == ToParty && !IsMemberAll(rangeType))
                Step(1);
            return;
        }
        // FindColumn searches all monsters, including those that can't be selected; if it names
        // one of these, the first selectable one is taken. A result of -1 lets the same key leave
        // for the whole side or the party.
        if (enemies.Selectable.Count > 0 && FindColumn(key == ToEnemies ? 1 : -1) is var slot and >= 0)
            Select(enemies.Selectable.Find(e => e.UniqueId == slot) ?? enemies.Selectable[0]);
        else if (key == ToEnemies && IsEnemyAll(rangeType))
            Switch(State.EnemyAll);
        else if (key == ToParty && !IsEnemyOnly(rangeType))
            Switch(State.Players);
    }

    /// <summary>The monsters' places run in columns away from the party. Where none is left the whole side, the party or the next monster follows.</summary>
    int FindColumn(int step)
    {
        int rows = SystemConfig.Instance.BattleCorpsRawValue(),
            now = enemies.Id;
        // Places in neighbouring columns differ by the number of rows, and one empty column is
        // skipped. With 3 rows, going away from place 2 tries 5 and then 8.
        for (int i = 1; i <= 2; i++)
            if (enemies.All.Exists(e => e.UniqueId == now + step * i * rows))
                return now + step * i * rows;
        // -1 hands the key back to Aside, which then means the whole side. If the range has none,
        // the next higher place follows, and after the last one the first.
        if (step > 0)
            return IsEnemyAll(rangeType) ? -1 : (enemies.All.Find(e => e.UniqueId > now) ?? enemies.All.FirstOrDefault())?.UniqueId ?? -1;
        // Towards the party there is a lower place to go to only if the party can't be meant;
        // otherwise -1 lets Aside switch to it.
        return IsEnemyOnly(rangeType) ? enemies.All.FindLast(e => e.UniqueId < now)?.UniqueId ?? -1 : -1;
    }

    void UpdatePlayers()
    {
        guard.Update();
        moves.Update();
        if (guard.Wants(Key.Action))
            ConfirmOne();
        else if (IsCancelled()) { }
        else if (guard.Wants(ToEnemies))
        {
            if (!IsMemberOnly(rangeType))
                Switch(State.Enemys);
        }
        else if (IsMemberAll(rangeType) && (MenuKeys.Take(PartyPage) || guard.Wants(ToParty)))
            Switch(State.PlayerAll);
    }

    void UpdateEnemys()
    {
        guard.Update();
        moves.Update();
        // A move may have led through Aside to another state. Keys read below would then be
        // answered for a state that is already left.
        if (Now != State.Enemys)
            return;
        if (guard.Wants(Key.Action))
            ConfirmOne();
        else if (!IsCancelled() && IsEnemyAll(rangeType) && MenuKeys.Take(EnemyPage))
            Switch(State.EnemyAll);
    }

    /// <summary>Nobody has to be pointed at: a click on the ground confirms.</summary>
    public bool IsWhole => Now is State.PlayerAll or State.EnemyAll or State.All or State.RouletteOfDeath;

    // Whole sides.
    bool Answers(TargetType type)
    {
        bool isReady = guard.Update();
        // The order matters for All: until the guard is ready, the key is not even taken.
        if (type == TargetType.All ? isReady && MenuKeys.Take(Key.Action) : guard.Wants(Key.Action))
        {
            // For the party only the selectable members are handed over, so a range that leaves
            // out the actor does so here too. With monsters in it, the full lists are used.
            Confirm(
                type switch
                {
                    TargetType.AllMember => [.. players.Selectable],
                    TargetType.AllEnemy => [.. enemies.All],
                    _ => [.. enemies.All, .. players.All],
                },
                type
            );
            return true;
        }
        // True for a cancelled choice as well, so the callers stop in both cases.
        return IsCancelled();
    }

    /// <summary>One of them if that is possible, or else all.</summary>
    State PartyAsMeant => IsPlayerSingle(rangeType) ? State.Players : State.PlayerAll;
    State EnemiesAsMeant => IsEnemySingle(rangeType) ? State.Enemys : State.EnemyAll;

    void UpdatePlayerAll()
    {
        if (Answers(TargetType.AllMember))
            return;
        // The range is tested before the key is taken, so a key that leads nowhere is left alone.
        // From the whole party the way to the monsters goes through the single member first, if
        // one can be meant: PlayerAll, Players, then Enemys.
        if (!IsMemberOnly(rangeType) && MenuKeys.Take(ToEnemies))
            Switch(IsPlayerSingle(rangeType) ? State.Players : EnemiesAsMeant);
        else if (IsPlayerSingle(rangeType) && MenuKeys.Take(PartyPage))
            Switch(State.Players);
        else if (rangeType == AbilityRangeType.OneSideAll && MenuKeys.Take(EnemyPage))
            Switch(State.EnemyAll);
    }

    void UpdateEnemyAll()
    {
        if (Answers(TargetType.AllEnemy))
            return;
        // There is something on the way to the party: a single monster or the party itself.
        bool leadsOn = IsEnemySingle(rangeType) || !IsEnemyOnly(rangeType);
        if (leadsOn && MenuKeys.Take(ToParty))
            Switch(IsEnemySingle(rangeType) ? State.Enemys : PartyAsMeant);
        else if (IsEnemySingle(rangeType) && MenuKeys.Take(EnemyPage))
            Switch(State.Enemys);
        else if (rangeType == AbilityRangeType.OneSideAll && MenuKeys.Take(PartyPage))
            Switch(State.PlayerAll);
    }

    // The roulette goes round through everybody; whoever it stops at is meant.
    int RouletteCount => players.Selectable.Count + enemies.Selectable.Count;
    /// <summary>
    /// Members come first, then monsters: with 4 members and 2 monsters, index 5 is the second
    /// monster. The index must be below RouletteCount, which Turn sees to.
    /// </summary>
    BattleUnitData RouletteUnit =>
        rouletteIndex < players.Selectable.Count
            ? players.Selectable[rouletteIndex]
            : enemies.Selectable[rouletteIndex - players.Selectable.Count];

    /// <summary>
    /// Starts at the member who acts. If he is not selectable, IndexOf gives -1 and the first unit
    /// is taken.
    /// </summary>
    void BeginRoulette()
    {
        Begin();
        (elapsedTimeSecond, rouletteIndex) = (0, Math.Max(0, players.Selectable.IndexOf(useTarget!)));
    }

    void Turn(float interval)
    {
        // The time is compared before it is added to, and what is left over is dropped. With an
        // interval of .05 and updates of .02, the sum reaches .06 in the third call and the fourth
        // one moves on.
        if (elapsedTimeSecond >= interval)
            (elapsedTimeSecond, rouletteIndex) = (0, rouletteIndex + 1);
        else
            elapsedTimeSecond += Clock.Delta;
        // Checked in each call, so the index also comes back when the lists have become shorter.
        if (rouletteIndex >= RouletteCount)
            rouletteIndex = 0;
    }

    void UpdateRoulette()
    {
        guard.Update();
        Turn(cursorMoveSecondInterval);
        if (guard.Wants(Key.Action))
            Switch(State.ConfirmedRoulette);
        else
            IsCancelled();
    }

    void UpdateConfirmedRoulette()
    {
        // Units may drop out after the draw. A number beyond the last index would never be
        // reached, since Turn goes back to 0 before it.
        rouletteHitIndex = Math.Min(rouletteHitIndex, RouletteCount - 1);
        if (rouletteIndex == rouletteHitIndex)
            Confirm([RouletteUnit], TargetType.Non, isHeard: false);
        else
            Turn(confirmedCursorMoveSecondInterval);
    }
}
