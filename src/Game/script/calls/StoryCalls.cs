/*
 * Gives scripts calls to read battle results, start a rival fight, choose an ending, wait for a
 * key and run shops. Those that finish at once return Next, while waiting ones return Blank and
 * are called again each clock, using IsFirstClock for the opening step and c.i[0] for what they
 * must remember. The special shops wrap Shop, which opens the window and tells when it is over.
 * Calls that leave the script for a battle or another screen return what Leaving gives them.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using static Vorn.Interpreter.Result;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls with which the story looks around, waits, branches and opens screens.</summary>
static class StoryCalls
{
    /// <summary>
    /// The rival appears when the number drawn from Int(0, 100) is below 25; otherwise the script
    /// ends.
    /// </summary>
    const int rouletteEntity = 11,
        kEncountRateWithRival = 25;

    /// <summary>Who fights at the end, and the letter of the ending for each set of them that can fight no more.</summary>
    static readonly int[] endingMembers =
    [
        Rows.CharacterStatus.ilse,
        Rows.CharacterStatus.bram,
        Rows.CharacterStatus.tamsin,
        Rows.CharacterStatus.corvin,
    ];
    /// <summary>
    /// The index is a set of bits, one per place in endingMembers: ilse 1, bram 2, tamsin 4, corvin
    /// 8. If ilse and tamsin have fallen, 1 + 4 = 5 picks "_c". Reordering either array breaks the
    /// match.
    /// </summary>
    static readonly string[] branchEndingScripts = ["", "_e", "_n", "_d", "_k", "_c", "_m", "_o", "_h", "_b", "_l", "_f", "_j", "_g", "_i"];

    /// <summary>
    /// The key wait ignores the first clock, so the press that brought the player here does not
    /// count as an answer.
    /// </summary>
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["戦闘結果取得"] = _ =>
        {
            DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, 1, (int)BattleController.PrevBattleEndType);
            return Next;
        },
        ["エンディングスクリプト分岐"] = BranchEndingScript,
        ["RouletteVillainCastle"] = RouletteVillainCastle,
        ["EncountRivalByLot"] = _ => Engine.Chance.Play.Int(0, 100) < kEncountRateWithRival ? MeetRival() : End,
        ["RegisterPitMonster"] = _ =>
        {
            PictureBookSaveManager.Instance.Registration(Rows.Monster.pit_monster, 0);
            return Next;
        },
        ["RegisterRival"] = _ =>
        {
            PictureBookSaveManager.Instance.Registration(Rows.Monster.rival, 1);
            return Next;
        },
        ["キー入力待ち"] = c => !c.IsFirstClock && DetectionScriptInputClient.IsInput ? Next : Blank,
        ["UIを非表示にする"] = _ =>
        {
            Engine.Scenes.Any<MainGame>()?.ChangeState(State.Event);
            return Next;
        },
        ["タイマー一時停止"] = _ =>
        {
            TimerInstanceManager.Instance.SuspendGrobalTimer();
            return Next;
        },

        ["コンティニュー画面を表示"] = _ =>
        {
            FieldGameOverPopupClient.Instance.Open();
            return Leaving.Leave(EndCondition.kShowContinue);
        },
        ["世界地図表示"] = _ =>
        {
            Field.Map.ShowGpsMenu();
            return Leaving.Leave(EndCondition.kShowGps);
        },
        ["OpenWeaponShopWithGuest"] = c => ShopWithGuest(c, 1),
        ["OpenArmorShopWithGuest"] = c => ShopWithGuest(c, 16),
        ["OpenWeaponShopWithPurchaseLimit"] = c => ShopForOneThing(c, 4),
        ["OpenArmorShopWithPurchaseLimit"] = c => ShopForOneThing(c, 19),
        ["OpenWeaponShopInSeabed"] = c => Shop(c, 14),
        ["OpenArmorShopInSeabed"] = c => Shop(c, 28),
    };

    static Result MeetRival()
    {
        // Looked up outside the lambda, so the party is settled before the fight is handed over.
        var party = Leaving.FindParty(Rows.MonsterParty.rival_party);
        return Leaving.Fight(() => Field.Events.EventEncount(party, false, Leaving.GroundBelow(), 0, 0));
    }

    static Result BranchEndingScript(MainCore c)
    {
        // Has to start from 0, as the loop only adds bits. Someone whom Find does not know counts
        // as able to fight.
        c.i[0] = 0;
        for (int k = 0; k < endingMembers.Length; k++)
            if (
                Membership
                    .Find(endingMembers[k])
                    ?.Parameter.CurrentConditionList.Exists(x =>
                        (ConditionType)x.ConditionType is ConditionType.UnableFight or ConditionType.Mineralization or ConditionType.Zombie
                    ) == true
            )
                c.i[0] |= 1 << k;
        // With all four fallen the value is 15, one past the end of the array, and the name gets
        // no letter: "sc_e_0162_14".
        return Control.ChangeScript($"sc_e_0162{(c.i[0] < branchEndingScripts.Length ? branchEndingScripts[c.i[0]] : "")}_14", false);
    }

    /// <summary>It stops where the player stops it.</summary>
    static Result RouletteVillainCastle(MainCore c)
    {
        var entity = Field.Entities.GetFieldEntity(rouletteEntity);
        if (entity is FieldTileAnimRegionEntity wheel)
        {
            // The frame is read before the wheel is hidden, and the script finds it in map
            // variable 0. Without a wheel the variable keeps its old value, and the script goes on
            // after a warning.
            DataStorage.Instance.Set(DataStorage.Category.kMapLocalVariable, 0, wheel.GetElapsedFrame());
            wheel.Hide(0);
        }
        else
            LogManager.Instance.LogWarning(
                LogManager.Tag.General,
                $"Entity is not {(entity is null ? "found" : "TileAnimRegionentity")}. entity_id = {rouletteEntity}"
            );
        return Next;
    }

    static Result Shop(MainCore c, int group)
    {
        if (c.IsFirstClock)
            Field.Events.ShowShopInScript(group);
        // Never ends on the first clock, when the shop has only just been asked for. After that
        // the shop must be closed and the main game back in the Event state, or the script would
        // go on too early.
        return !c.IsFirstClock && !ShopUIManager.Instance.InShopping && Engine.Scenes.Any<MainGame>()?.CurrentState() == State.Event
            ? Next
            : Blank;
    }

    /// <summary>Somebody comes along, if there is room, and sees whether things fit.</summary>
    static Result ShopWithGuest(MainCore c, int group)
    {
        const int guest = Rows.CharacterStatus.tamsin;
        // Remembers whether the guest joined here, since only then may he be sent away at the end.
        // One who did not join through this call stays as he was.
        if (c.IsFirstClock)
            c.i[0] = Membership.JoinCharacter(guest, needRecovery: false) ? 1 : 0;
        var result = Shop(c, group);
        // Shop returns Next only once, when the shopping is over, so the guest leaves a single
        // time.
        if (result == Next && c.i[0] != 0)
            Membership.SecededCharacter(guest, false);
        return result;
    }

    /// <summary>Whoever has bought something is shown out. What was sold before does not count.</summary>
    static Result ShopForOneThing(MainCore c, int group)
    {
        int gil = UserDataManager.Instance.OwendGil;
        // c.i[0] holds the highest sum seen so far and must be set before Shop opens the window.
        // Starting with 1000 gil and selling for 200 lifts it to 1200; buying for 50 then leaves
        // 1150, which is less, and the shop closes.
        if (c.IsFirstClock || ShopUIManager.Instance.InShopping && gil > c.i[0])
            c.i[0] = gil;
        else if (ShopUIManager.Instance.InShopping && gil < c.i[0])
            ShopUIManager.Instance.Leave();
        return Shop(c, group);
    }
}
