/*
 * Keeps what is to be done, who does it and whom it may reach, and asks the player for the target.
 * Initalize comes first; then SetCommandData gives the range and marks the choice as new, and
 * SetTargetData gives the member and both sides. The next UpdateController begins the choice
 * through SetDefaultTarget, and later calls refresh the sides, run the state machine and draw the
 * result, until OnTargetSelect or OnCancel is told. Each member's BattleCommandHistory, keyed by
 * the command's id, carries state and target from one choice to the next.
 */
using Engine;
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Systems.BattleTargetSelectUtility;
using TargetType = Vorn.Battle.BattleActData.TargetType;

namespace Vorn.UI.KeyInput;

/// <summary>Asks whom a command is meant for: one unit, a whole side or all. It begins where the member last used the command, if the player wants that.</summary>
public sealed partial class BattleTargetSelectController : Component
{
    /// <summary>The numbers are kept in each member's history.</summary>
    public enum State
    {
        /// <summary>
        /// Allows and SetDefaultTarget turn stored numbers back into states, so a new entry in
        /// between would give them another meaning.
        /// </summary>
        None,
        Players,
        PlayerAll,
        Enemys,
        EnemyAll,
        All,
        RouletteOfDeath,
        ConfirmedRoulette,
    }

    const int playerCursors = 5,
        enemyCursors = 9;

    readonly TargetSide<BattlePlayerData> players;
    readonly TargetSide<BattleEnemyData> enemies;
    readonly StateMachine<State> stateMachine = new();
    AbilityRangeType rangeType;
    AbilitySystemType systemType;
    BattlePlayerData? useTarget;
    /// <summary>
    /// Both SetCommandData overloads set isNew, and it waits there until SetDefaultTarget begins
    /// the choice or SetStateNone drops it.
    /// </summary>
    bool isBackAttack,
        isForFingers,
        isNew;

    partial Node cursorParent { get; set; }
    partial Node filterParent { get; set; }
    partial KeyIconController? leftController { get; set; }
    partial KeyIconController? rightController { get; set; }
    partial Cursor? selectCursor { get; set; }
    partial BattleDeedController deed { get; set; }
    partial BattleTargetPlate aim { get; set; }

    public Command? TargetCommand { get; private set; }
    public Ability? TargetAbility { get; private set; }
    public OwnedItemData? TargetItem { get; private set; }

    /// <summary>The thing for which targets were asked last.</summary>
    public OwnedItemData? PrevUseItem { get; private set; }
    public Action<BattleUnitData[], TargetType>? OnTargetSelect { get; set; }
    public Action? OnCancel { get; set; }

    /// <summary>With whom a choice among friends begins; nobody for the first.</summary>
    public BattlePlayerData? FirstFriend { get; set; }

    /// <summary>Whoever has no use for it is not given it; null lets the player decide.</summary>
    public Predicate<BattlePlayerData>? HasUse { get; set; }

    /// <summary>Called while the member can't use the command any more.</summary>
    public Action? OnUnavailableAbility { get; set; }

    public BattleTargetSelectController()
    {
        // Both sides share one filter. It reads rangeType and useTarget when it is asked, so its
        // answer changes with the command.
        players = new(IsSelectable, BattleCursorUtility.SetTargetPlayer, .6f);
        enemies = new(IsSelectable, BattleCursorUtility.SetTargetEnemy, 1);
        moves = CreateMoves();
    }

    public void Initalize(bool isForFingers)
    {
        this.isForFingers = isForFingers;
        AddStates();
        deed.Initalize();
        selectCursor = Cursor.Genelate(cursorParent);
        selectCursor?.Node.Active = false;
        enemies.Create(enemyCursors, cursorParent, filterParent, Click);
        players.Create(playerCursors, cursorParent, filterParent, Click);
        // Comes last, because it changes the state and calls Show, which needs the states, the
        // cursors and both sides made above.
        Reset();
    }

    /// <summary>
    /// Has to be called before the next SetCommandData, which replaces TargetItem; SetDefaultTarget
    /// then compares the two.
    /// </summary>
    public void SetPrevUseItem() => PrevUseItem = TargetItem;

    /// <summary>A command that names no ability keeps the range of the one before.</summary>
    public void SetCommandData(Command? command, Ability? ability)
    {
        // An ability that is handed in wins over the command's own.
        ability ??= MasterManager.GetData<Ability>(command?.AbilityId ?? 0);
        if (ability is not null)
            (rangeType, systemType) = ((AbilityRangeType)ability.RengeId, (AbilitySystemType)ability.SystemId);
        (TargetCommand, TargetAbility, TargetItem, isNew) = (command, ability, null, true);
        (FirstFriend, HasUse) = (null, null);
    }

    /// <summary>The weapon does good to whoever it hits, so the choice begins with friends.</summary>
    public void MeanFriends(BattlePlayerData? first) =>
        (rangeType, systemType, FirstFriend) = (AbilityRangeType.OneSideSingle, AbilitySystemType.Recovery, first);

    /// <summary>
    /// Clears FirstFriend and HasUse like the other overload, so these, and MeanFriends, must be
    /// set after it. TargetAbility is still the command's, even where the thing decides about the
    /// range.
    /// </summary>
    public void SetCommandData(Command? command, OwnedItemData thing)
    {
        (rangeType, systemType) = ReachOf(command, thing);
        (TargetCommand, TargetAbility, TargetItem, isNew) = (command, MasterManager.GetData<Ability>(command?.AbilityId ?? 0), thing, true);
        (FirstFriend, HasUse) = (null, null);
    }

    /// <summary>What is thrown or put into a machine tells by itself whom it reaches; weapons fly as the command says.</summary>
    public static (AbilityRangeType Range, AbilitySystemType System) ReachOf(Command? command, OwnedItemData item)
    {
        var ability = MasterManager.GetData<Ability>(command?.AbilityId ?? 0);
        // The type of the thing counts only for Throw and Machine: a thrown item uses its own
        // range, a thrown weapon that of the ability. Without an ability only the thing can tell,
        // which is why the line below may rely on there being one.
        bool isOwn =
            ability is null
            || (AbilityType)ability.TypeId is AbilityType.Throw or AbilityType.Machine && item.TypeId == (int)ContentType.Item;
        return isOwn ? (item.BattleRengeId, item.SystemType) : ((AbilityRangeType)ability!.RengeId, (AbilitySystemType)ability.SystemId);
    }

    public void SetTargetData(
        BattlePlayerData? useTarget,
        IReadOnlyList<BattlePlayerData> players,
        IReadOnlyList<BattleEnemyData> enemys,
        bool isBackAttack
    )
    {
        (this.useTarget, this.isBackAttack) = (useTarget, isBackAttack);
        // The member is set before the lists, since the filter of both sides compares with him.
        this.players.Set(players);
        enemies.Set(enemys);
    }

    bool IsSelectable(BattleUnitData unit)
    {
        if (unit.BattleUnitDataInfo.Parameter is null || BattleUtility.IsExclusionTarget(unit))
            return false;
        // Monsters are done here; the range below narrows only the choice among members. A member
        // without character data gets past this line and is turned down below.
        if (unit is not BattlePlayerData { ownedCharacterData: var character })
            return true;
        // Two missing ids count as equal here, so the test for null below is needed to keep such a
        // member out.
        bool isActor = character?.Id == useTarget?.ownedCharacterData?.Id;
        return character is not null
            && rangeType switch
            {
                AbilityRangeType.Self => isActor,
                AbilityRangeType.AllOtherSelf => !isActor,
                _ => true,
            };
    }

    /// <summary>Where the choice begins for something of this kind.</summary>
    public static State DefaultState(AbilityRangeType range, AbilitySystemType system)
    {
        // The roulette and All are settled by the range alone. For the rest the system picks the
        // side, and the range decides between one unit and the whole: Recovery for a single target
        // begins with Players.
        if (range == AbilityRangeType.RouletteOfDeath)
            return State.RouletteOfDeath;
        if (range == AbilityRangeType.All)
            return State.All;
        if (IsForParty(system))
            return IsPlayerSingle(range) ? State.Players : State.PlayerAll;
        return IsEnemySingle(range) ? State.Enemys : State.EnemyAll;
    }

    /// <summary>
    /// Decides on which side a choice begins, and also which colour the cursors get.
    /// </summary>
    static bool IsForParty(AbilitySystemType system) =>
        system is AbilitySystemType.Recovery or AbilitySystemType.Support or AbilitySystemType.Movement;

    /// <summary>What is to be done, with its picture.</summary>
    string Deed
    {
        get
        {
            // The thing is asked first, because TargetAbility may be set beside it. The ability
            // gives the name only if its command opens a list; otherwise the command's own name
            // says enough.
            if (TargetItem is { } item)
                return item.Name;
            if (TargetAbility is { } ability && TargetCommand is { ExecutionType: (int)ExecutionType.ToList })
                return ContentUtitlity.NameWithIcon(ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, ability.Id));
            return BattleCommandSelectContentController.NameOf(TargetCommand);
        }
    }

    /// <summary>What it takes out of the purse, if it is fought with coins.</summary>
    int Price
    {
        get
        {
            var ability = TargetAbility ?? MasterManager.GetData<Ability>(TargetCommand?.AbilityId ?? 0);
            if (TargetItem is not null || ability is not { Traits.IsCoins: true })
                return 0;
            // Where the range can take in all monsters, each one that can be targeted is counted,
            // even if the player then aims at one.
            int targets = IsEnemyAll((AbilityRangeType)ability.RengeId)
                ? BattlePlugManager.Instance.GetEnemyUnits().Count(static e => !BattleUtility.IsNotTargeting(e))
                : 1;
            // At level 20, with DataA 10 and three monsters, it comes to 20 * 10 * 3 = 600.
            // Without a member it is 0, and SetData then shows no price.
            return (useTarget?.BattleUnitDataInfo.Parameter?.ConfirmedLevel() ?? 0) * ability.DataA * targets;
        }
    }

    /// <summary>
    /// Guards a remembered state against a range that has changed since. None and both roulette
    /// states are never taken up again.
    /// </summary>
    bool Allows(int state) =>
        (State)state switch
        {
            State.Players => IsPlayerSingle(rangeType),
            State.PlayerAll => IsMemberAll(rangeType),
            State.Enemys => IsEnemySingle(rangeType),
            State.EnemyAll => IsEnemyAll(rangeType),
            State.All => rangeType == AbilityRangeType.All,
            _ => false,
        };

    /// <summary>The same ability or thing again: the same target, if it is still there.</summary>
    void SetDefaultTarget()
    {
        isNew = false;
        deed.SetData(useTarget, Deed, Price);
        players.Color = enemies.Color = IsForParty(systemType) ? ImageColor.BattlePostiveColor : ImageColor.BattleNegativeColor;
        selectCursor?.SetColor(players.Color);
        var first = DefaultState(rangeType, systemType);
        (players.Id, enemies.Id) = (TargetSide<BattleUnitData>.IdOf(FirstFriend), 0);
        if (useTarget?.ownedCharacterData?.BattleCommandHistory is { } history && TargetCommand is { Id: var command })
        {
            // A missing thing on either side counts as the same, so only two different things make
            // the choice begin anew.
            bool isSameItem = TargetItem is null || PrevUseItem is null || TargetItem.Id == PrevUseItem.Id;
            // Must be compared before the next statement overwrites the entry. That happens as the
            // choice begins, whether or not it is confirmed later.
            bool isSameAbility =
                TargetAbility is null || history.LastDoneTargetSelectAbilityIds.GetValueOrDefault(command) == TargetAbility.Id;
            history.LastDoneTargetSelectAbilityIds[command] = TargetAbility?.Id ?? 0;
            // A friend named by FirstFriend goes before what is remembered.
            bool isForFriend = first == State.Players && FirstFriend is not null;
            if (UserDataManager.Instance.Config.IsCursorMemory && first != State.RouletteOfDeath && !isForFriend)
            {
                bool isKnown =
                    isSameItem && isSameAbility && history.CommandTargetState.TryGetValue(command, out int state) && Allows(state);
                // Read again from the history, because the compiler can't tell from isKnown that
                // state was assigned.
                if (isKnown)
                    first = (State)history.CommandTargetState[command];
                // If the command last meant monster 3, the choice begins at 3 again. Once that one
                // has gone, the id becomes 0 and KeepPointing takes FirstFoe.
                if (isKnown && first == State.Players)
                    players.Id = history.CommandTargetPlayerId.GetValueOrDefault(command);
                else if (isKnown && first == State.Enemys)
                    enemies.Id = StillThere(history.CommandTargetEnemyId.GetValueOrDefault(command));
                else
                    history.CommandTargetPlayerId[command] = history.CommandTargetEnemyId[command] = 0;
            }
        }
        // The ids have to stand before this: entering the state stores it in the history and picks
        // somebody where the id leads to nobody.
        Go(first);
    }

    /// <summary>0 for a monster that has gone: then the choice begins anew.</summary>
    int StillThere(int enemy) => enemies.Selectable.Exists(e => e.UniqueId == enemy) ? enemy : 0;

    void Remember(State state)
    {
        if (TargetCommand is { } command)
            useTarget?.ownedCharacterData?.BattleCommandHistory.CommandTargetState[command.Id] = (int)state;
    }

    void Remember(BattleUnitData unit)
    {
        // Without a command or a member there is no place to store it, and the choice goes on
        // without a memory.
        if (TargetCommand is not { } command || useTarget?.ownedCharacterData?.BattleCommandHistory is not { } history)
            return;
        (unit is BattleEnemyData ? history.CommandTargetEnemyId : history.CommandTargetPlayerId)[command.Id] =
            TargetSide<BattleUnitData>.IdOf(unit);
    }

    /// <summary>Whom the choice means now; the lists change with the next frame.</summary>
    public IReadOnlyList<BattlePlayerData> GetPlayerTarget() => players.Pointed;

    public IReadOnlyList<BattleEnemyData> GetEnemyTarget() => enemies.Pointed;

    public void UpdateController()
    {
        // Stops before anything is refreshed or drawn, so the listener is told again in each call
        // for as long as this lasts. Without a member or his Parameter the test is left out.
        if (
            useTarget?.BattleUnitDataInfo.Parameter is { } parameter
            && !BattleUtility.IsSelectableCommand(parameter, TargetAbility, TargetCommand)
        )
        {
            OnUnavailableAbility?.Invoke();
            return;
        }
        // Both sides are refreshed first, so that pointing, keys and confirmation below work with
        // the units of this moment.
        players.Refresh();
        enemies.Refresh();
        KeepPointing();
        Follow();
        stateMachine.Update();
        // Comes after the update of the states, so the new state reads its first keys in the next
        // call. Show still follows and draws the new choice at once.
        if (isNew)
            SetDefaultTarget();
        Show();
    }

    /// <summary>The choice is over; nothing is pointed at.</summary>
    public void SetStateNone()
    {
        // Also drops a choice that was prepared but has not begun, so SetCommandData has to come
        // after this call.
        isNew = false;
        stateMachine.Change(State.None);
        Show();
    }

    public void Reset()
    {
        players.Id = enemies.Id = 0;
        SetStateNone();
    }

    public void UnavailableAbilityInit()
    {
        // Only the ability is forgotten; the command, the thing and the range stay until the next
        // SetCommandData.
        TargetAbility = null;
        SetStateNone();
    }
}
