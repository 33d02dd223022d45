/*
 * Places the two sides according to the opening that BattlePopPlug works out, and announces it.
 * InitBattleFormation needs the units to exist already; it has the opening calculated, resets
 * mirrored nodes and hands over to the method for a back or side attack, while CloseRanks centres
 * a small party in the other cases. Opening is asked anew at every use, so it must be settled
 * before the first of them. Later the message states show the matching text and lead to Play, and
 * ExitPreeMptive takes back the swapped rows before the party is saved.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.User;
using Vorn.UI;
using PreeMptiveState = Vorn.Battle.BattlePopPlug.PreeMptiveState;
using Side = Vorn.Battle.BattleUnitData.SideAttackDirection;
using Standing = Vorn.Battle.BattleUnitData.UnitPositionType;

namespace Vorn.Battle;

// How the two sides meet.
partial class BattleController
{
    const float messageTime = 2;

    /// <summary>The places of two who stand alone on a side, in sight above the menus.</summary>
    const int upper = 1,
        lower = 3;

    /// <summary>How much further out monsters stand who have the party between them.</summary>
    const float elbowRoom = 30;

    /// <summary>Anchors for fights in which one side stands in the middle; each has a place for either side.</summary>
    partial Node unitLeftTransform { get; set; }
    partial Node unitRightTransform { get; set; }
    partial Node unitCenterTransform { get; set; }

    /// <summary>
    /// An opening without an entry here has no message, and UpdatePreeMptiveMes then goes to Play
    /// without the wait.
    /// </summary>
    static readonly Dictionary<PreeMptiveState, string> openingMessages = new()
    {
        [PreeMptiveState.PreeMptive] = "BATTLE_PREEMPTIVE_ATTACK_SUCCESSFUL",
        [PreeMptiveState.BackAttack] = "BATTLE_ENEMY_BACK_ATTACK",
        [PreeMptiveState.EnemyPreeMptive] = "BATTLE_ENEMY_PREEMPTIVE_ATTACK_SUCCESSFUL",
        [PreeMptiveState.EnemySideAttack] = "BATTLE_CROSS_FIRE",
        [PreeMptiveState.SideAttack] = "BATTLE_SIDE_ATTACK",
    };

    static PreeMptiveState Opening => Battle.BattlePopPlug.GetResult();

    void InitBattleFormation()
    {
        var (plug, party) = (Battle.BattlePopPlug, Battle.InstantiateManager?.GetMonsterParty());
        plug.Calculation(party, Battle.GetPlayerUnits(), Battle.GetEnemyUnits());
        // Must stand after Calculation, whose result it replaces, and before SetPreeMptive and the
        // switch, which work from the opening.
        if (IsRestart && party?.BattlePattern1 == 1)
            plug.SetPreeMptiveState(PreeMptiveState.Normal);
        Battle.BattleProgress.SetPreeMptive();
        BattleUIManager.SetAutoIconPostion(Opening == PreeMptiveState.BackAttack);
        // SetBackAttack and SetEnemySideAttack turn such nodes round by a scale of -1 in X.
        // Without this reset the next formation would start out mirrored.
        entityTransform.Scale = enemyPartyTransform.Scale = PlaceFor(unitRightTransform, "EnemyParty").Scale = Vector3.One;
        switch (Opening)
        {
            case PreeMptiveState.BackAttack:
                SetBackAttack();
                break;
            case PreeMptiveState.SideAttack:
                SetSideAttack(party);
                break;
            case PreeMptiveState.EnemySideAttack:
                SetEnemySideAttack(party);
                break;
        }
        // The two side attacks have given the players places of their own, which CloseRanks would
        // overwrite.
        if (Opening is not (PreeMptiveState.SideAttack or PreeMptiveState.EnemySideAttack))
            CloseRanks();
    }

    /// <summary>Fewer than four stand in the middle of the floor, too.</summary>
    static void CloseRanks()
    {
        const int places = 4;
        var players = Battle.GetPlayerUnits();
        // Max throws on an empty sequence, so an empty party has to leave here.
        if (players.Length == 0)
            return;
        // Counts the places behind the highest index, not the members. With a highest index of 2,
        // 4 - 1 - 2 = 1 place is free and everybody moves half a step; with 3 nobody moves, even
        // if there is a gap before it.
        int free = places - 1 - players.Max(static p => p.corpsIndex);
        var step = BattleUtility.GetPositionPlayer(CorpsId.Front, 1) - BattleUtility.GetPositionPlayer(CorpsId.Front, 0);
        foreach (var player in players)
            Put(player, BattleUtility.GetPositionPlayer(player.corps!, player.corpsIndex) + new Vector3(0, step.Y * free / 2, 0));
    }

    /// <summary>Everything is the wrong way round, and whoever stood behind is in front.</summary>
    void SetBackAttack()
    {
        entityTransform.Scale = new(-1, 1, 1);
        foreach (var player in Battle.GetPlayerUnits())
        {
            // The row is swapped first, because GetPositionPlayer takes the place from the corps.
            player.corps!.Id = BattleUtility.GetChangeCorpsId(player.corps.Id);
            Put(player, BattleUtility.GetPositionPlayer(player.corps, player.corpsIndex));
        }
        foreach (var unit in Battle.GetUnits())
            unit.BattleUnitDataInfo.BattleSpriteEntity?.characterSR?.SetBackAttack();
    }

    /// <summary>The rows that are kept are those from before.</summary>
    static void ExitPreeMptive()
    {
        // SaveParameter calls this before the corps list is saved, so the swap made for a back
        // attack does not end up in the save. Each call swaps again, so one fight must not come
        // through here twice.
        if (Opening != PreeMptiveState.BackAttack)
            return;
        foreach (var player in Battle.GetPlayerUnits())
            player.corps!.Id = BattleUtility.GetChangeCorpsId(player.corps.Id);
    }

    /// <summary>The party has the enemies between them.</summary>
    void SetSideAttack(MonsterParty? party)
    {
        var players = Battle.GetPlayerUnits();
        for (int i = 0; i < players.Length; i++)
        {
            // The first two go right, the rest left, and even indices take the upper place: 0 is
            // right at 1, 1 right at 3, 2 left at 1, 3 left at 3.
            bool isRight = i < 2;
            MoveTo(
                players[i],
                PlaceFor(isRight ? unitRightTransform : unitLeftTransform, "PlayerParty"),
                isRight ? Standing.Right : Standing.Left
            );
            if (!isRight)
                Mirror(players[i]);
            Put(players[i], BattleUtility.GetPositionPlayer(players[i].corps!, i % 2 == 0 ? upper : lower));
        }
        foreach (var enemy in Battle.GetEnemyUnits())
        {
            bool looksLeft = IsOddGroup(party, enemy);
            MoveTo(enemy, PlaceFor(unitCenterTransform, "EnemyParty"), Standing.Center);
            enemy.SetInitDirection(looksLeft ? Side.Left : Side.Right);
            if (looksLeft)
                Mirror(enemy);
        }
    }

    /// <summary>The enemies have the party between them.</summary>
    void SetEnemySideAttack(MonsterParty? party)
    {
        var players = Battle.GetPlayerUnits();
        for (int i = 0; i < players.Length; i++)
        {
            // Even indices look right, odd ones left, so the party stands back to back. Only those
            // who look right are moved to the Reverse node; the others stay under the node they
            // were created in, which is why the standing is set separately below.
            var side = i % 2 == 0 ? Side.Right : Side.Left;
            players[i].BattleUnitDataInfo.BattleSpriteEntity?.startSideAttackDirection = side;
            if (side == Side.Right)
                MoveTo(players[i], PlaceFor(unitCenterTransform, "PlayerParty/Reverse"), Standing.Center);
            players[i].currentUnitPositionType = Standing.Center;
            players[i].SetInitDirection(side);
            // Y comes from the usual place, while X is 0, so front and back row fall into one
            // column.
            Put(players[i], BattleUtility.GetPositionPlayer(players[i].corps!, players[i].corpsIndex) with { X = 0 });
        }
        var right = PlaceFor(unitRightTransform, "EnemyParty");
        // Here the whole node is mirrored, not the single sprites, so monsters on the left keep
        // their normal scale.
        right.Scale = new(-1, 1, 1);
        foreach (var enemy in Battle.GetEnemyUnits())
        {
            bool isLeft = IsOddGroup(party, enemy);
            MoveTo(enemy, isLeft ? PlaceFor(unitLeftTransform, "EnemyParty") : right, isLeft ? Standing.Left : Standing.Right);
            // One subtraction serves both sides, because the node on the right is mirrored in X.
            enemy.BattleUnitDataInfo.BattleSpriteEntity?.Node.Place -= new Vector3(elbowRoom, 0, 0);
        }
    }

    /// <summary>
    /// Without a party the comparison is with null and gives false, so every enemy counts as
    /// belonging to an even group.
    /// </summary>
    static bool IsOddGroup(MonsterParty? party, BattleEnemyData enemy) => party?.MonsterGroupAt(enemy.UniqueId) % 2 == 1;

    /// <summary>
    /// Falls back on the anchor itself if it has no such child, so callers get a node in either
    /// case.
    /// </summary>
    static Node PlaceFor(Node anchor, string side) => anchor.Find("Entity/" + side) ?? anchor;

    /// <summary>
    /// Multiplies the scale that is there, so a second call on the same unit turns it back.
    /// </summary>
    static void Mirror(BattleUnitData unit) => unit.BattleUnitDataInfo.BattleSpriteEntity?.Node.Scale *= new Vector3(-1, 1, 1);

    static void Put(BattlePlayerData player, Vector3 place)
    {
        if (player.BattleUnitDataInfo.BattleSpriteEntity is { } entity)
            BattleStatusControl.PutAt(entity, place, player.corpsIndex);
    }

    /// <summary>
    /// The standing is set even for a unit without a sprite, for which the move itself is left out.
    /// </summary>
    static void MoveTo(BattleUnitData unit, Node place, Standing standing)
    {
        unit.BattleUnitDataInfo.BattleSpriteEntity?.Node.MoveTo(place);
        unit.currentUnitPositionType = standing;
    }

    void StartPreeMptiveMes()
    {
        nowTime = 0;
        if (!openingMessages.TryGetValue(Opening, out string? message))
            return;
        BattleUtility.SetCommandMessageAtKey(message);
        BattleUIManager.SetActiveCommadnMessage(true);
    }

    void UpdatePreeMptiveMes()
    {
        // Nothing is timed until IsEndInBattle agrees, so the message gets its full time after
        // that.
        if (!IsEndInBattle())
            return;
        // StartInBattle left the UI hidden for such a boss; this is where it comes back.
        if (HasDissolvingBoss)
            BattleUIManager.Show(true);
        if (openingMessages.ContainsKey(Opening))
        {
            // The sum has to pass messageTime: at 0.5 s a frame it stands at exactly 2 on the
            // fourth frame, and the fifth leads on.
            if ((nowTime += Clock.Delta) <= messageTime)
                return;
            nowTime = 0;
            BattleUIManager.SetActiveCommadnMessage(false);
        }
        StateChange(BattleState.Play);
    }
}
