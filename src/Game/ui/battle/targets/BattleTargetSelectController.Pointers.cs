using Vorn.Battle;
using static Vorn.Systems.BattleTargetSelectUtility;

namespace Vorn.UI.KeyInput;

// What is seen of a choice, and clicks on figures: the first one goes there, the next one confirms.
partial class BattleTargetSelectController
{
    public void SetActiveCursor(bool isActive)
    {
        players.Point(false, false, null);
        enemies.Point(false, false, null);
        selectCursor?.Node.Active = isActive;
    }

    public void DisableClickFilter()
    {
        players.PlaceAreas(false);
        enemies.PlaceAreas(false);
    }

    void Show()
    {
        var now = Now;
        bool isRoulette = now is State.RouletteOfDeath or State.ConfirmedRoulette && RouletteCount > 0;
        players.Point(now == State.Players, now is State.PlayerAll or State.All, selectCursor);
        enemies.Point(now == State.Enemys, now is State.EnemyAll or State.All, selectCursor);
        if (isRoulette && RouletteUnit is BattleEnemyData monster)
            BattleCursorUtility.SetTargetEnemy(selectCursor, monster);
        else if (isRoulette)
            BattleCursorUtility.SetTargetPlayer(selectCursor, (BattlePlayerData)RouletteUnit);
        selectCursor?.Node.Active =
            isRoulette || now == State.Players && players.Pointed.Count > 0 || now == State.Enemys && enemies.Pointed.Count > 0;

        // While a whole side is meant, the mouse confirms with a click anywhere; fingers may still pick somebody of the other one.
        bool isOpen = now is State.Players or State.Enemys || isForFingers && now is State.PlayerAll or State.EnemyAll;
        players.PlaceAreas(now == State.Players || isOpen && !IsEnemyOnly(rangeType));
        enemies.PlaceAreas(now == State.Enemys || isOpen && !IsMemberOnly(rangeType));
        deed.Show(now, IsSelf(rangeType));
        aim.Show(now == State.Enemys && enemies.Pointed is [var enemy, ..] ? enemy : null);
        if (now == State.None)
            ShowHelp();
    }

    void ShowHelp()
    {
        var now = Now;
        var (enemySide, partySide) = isBackAttack ? (rightController, leftController) : (leftController, rightController);
        bool toOneEnemy = now == State.EnemyAll && IsEnemySingle(rangeType),
            toOneMember = now == State.PlayerAll && IsPlayerSingle(rangeType);
        bool toAllEnemies = now == State.Enemys || now == State.PlayerAll && !IsPlayerSingle(rangeType),
            toWholeParty = now == State.Players || now == State.EnemyAll && !IsEnemySingle(rangeType);
        toAllEnemies &= IsEnemyAll(rangeType);
        toWholeParty &= IsMemberAll(rangeType);
        Tell(enemySide, EnemyPage, "MENU_BATTLE_ENEMY_ONLY", "MENU_BATTLE_ENEMY_WHOLE", toOneEnemy, toAllEnemies);
        Tell(partySide, PartyPage, "MENU_BATTLE_ALLY_ONLY", "MENU_BATTLE_ALLY_WHOLE", toOneMember, toWholeParty);

        static void Tell(KeyIconController? icon, System.Input.Key key, string one, string whole, bool isOne, bool isWhole)
        {
            icon?.Node.Active = isOne || isWhole;
            if (isOne || isWhole)
                icon?.SetIconData(isOne ? one : whole, key);
        }
    }

    /// <summary>Hears of taps on members while no target is chosen.</summary>
    public Action<BattlePlayerData>? OnFriendTap { get; set; }

    /// <summary>Members can be tapped although nobody asks for a target.</summary>
    public void PlaceFriends()
    {
        players.Refresh();
        players.PlaceAreas(true, isMarked: false);
    }

    public void Click(BattlePlayerData unit)
    {
        if (Now == State.None)
            OnFriendTap?.Invoke(unit);
        else if (!IsEnemyOnly(rangeType) && players.Selectable.Contains(unit))
            Click(unit, players.Id, State.Players, IsPlayerSingle(rangeType) ? State.Players : State.PlayerAll);
    }

    public void Click(BattleEnemyData unit)
    {
        if (Now != State.None && !IsMemberOnly(rangeType) && enemies.Selectable.Contains(unit))
            Click(unit, enemies.Id, State.Enemys, IsEnemySingle(rangeType) ? State.Enemys : State.EnemyAll);
    }

    /// <summary>All of his side are chosen: a click on any of them, or on his line, says yes to that. The side's own key leads back to one.</summary>
    bool IsAmongMeant(BattleUnitData unit) => Now == State.All || Now == (unit is BattlePlayerData ? State.PlayerAll : State.EnemyAll);

    void Click(BattleUnitData unit, int id, State own, State next)
    {
        bool isWholeMeant = Now == next && Now != own || IsAmongMeant(unit);
        if (Now == own && id == TargetSide<BattleUnitData>.IdOf(unit))
            ConfirmOne();
        else if (isWholeMeant)
            System.Input.InputListener.Instance?.Press(System.Input.Key.Action); // his whole side is meant
        else
        {
            Select(unit);
            if (Now != own)
                Go(next);
            Show();
            if (!isForFingers && Engine.Input.ShowsCursor)
                ConfirmOne(); // the mouse has pointed before it clicks
        }
    }
}
