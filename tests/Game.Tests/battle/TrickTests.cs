using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Game.Tests.Battle;

[Trait("Speed", "Slow")]
public sealed class TrickTests
{
    static void Strong(List<OwnedCharacterData> party)
    {
        foreach (var member in party)
            (member.Parameter.AddtionalMaxHp, member.Parameter.CurrentHP) = (5000, 5000);
    }

    static string Conditions(BattleUnitData unit) =>
        string.Join("+", Skirmish.Of(unit).CurrentConditionList.Select(c => $"{(ConditionType)c.ConditionType}"));

    [Fact]
    public void Look()
    {
        foreach (string id in (Environment.GetEnvironmentVariable("PARTIES") ?? "41").Split(' '))
            Watch(int.Parse(id));
    }

    static void Say(string line) => File.AppendAllText("/tmp/crafts.log", line + "\n");

    static void Watch(int party)
    {
        Say($"== {party}");
        var sink = Log.Sink;
        List<string> told = [];
        using var battle = new PlayedBattle(party, members: [1, 2, 3, 4], prepare: Strong);
        Log.Sink = told.Add;
        BattleUIManager.SetIsAuto(true);
        int seen = 0;
        var log = BattleActLog.battleActLogDataList;
        for (int i = 0; i < 60 * 90 && PlayedBattle.Controller.State == BattleController.BattleState.Play; i++)
        {
            battle.Host.Step();
            if (i == 60 * 12 && Environment.GetEnvironmentVariable("FELL") != null)
                PlayedBattle.Fell(PlayedBattle.Enemies.Where(e => !$",{Environment.GetEnvironmentVariable("FELL")},".Contains($",{e.UniqueId},")));
            if (i % 120 == 0 && Environment.GetEnvironmentVariable("PICTURES") is { } folder)
                battle.Save($"{folder}/{party}-{i / 60:000}.png");
            for (; seen < log.Count; seen++)
            {
                var act = log[seen].BattleActData;
                if (act.AttackUnitData is BattleEnemyData enemy)
                    Say(
                        $"{i / 60f:0.0} {enemy.MonsterMaster?.MesIdName}#{enemy.UniqueId} {ContentUtitlity.GetMesIdAbilityName(act.Ability)} > {string.Join(",", act.TargetUnitDatas.Select(t => t is BattleEnemyData e ? $"e{e.UniqueId}" : $"m{t.GetOwnedCharacterData()?.Id}"))} {string.Join(",", log[seen].CalcResult.Values.Select(v => v.GetValue(true)))} | {string.Join(" ", PlayedBattle.Parts.GetUnits().Select(u => Skirmish.Of(u).CurrentHP + ":" + Conditions(u)))}"
                    );
            }
        }
        Log.Sink = sink;
        Say(string.Join("\n", told.Where(l => l.Contains("Exception") || l.Contains("rror")).Take(10)));
    }

    static void Wear(OwnedCharacterData member, int content)
    {
        var thing = MasterManager.GetData<Content>(content)!;
        new OwnedItemClient().AddOwnedItem(thing, 1);
        new OwnedCharacterClient().SetEquip(member, EquipSlotType.Slot5, thing, false);
    }

    [Fact]
    public void Pair()
    {
        using var battle = new PlayedBattle(
            42,
            members: [1, 2, 3, 4],
            prepare: party =>
            {
                Strong(party);
                Wear(party[1], Rows.Content.mitten);
                Wear(party[3], Rows.Content.mitten);
                foreach (var member in party)
                    (member.Parameter.AddtionalMaxMp, member.Parameter.CurrentMP) = (50, 50);
            }
        );
        foreach (var enemy in PlayedBattle.Enemies)
            enemy.SetActNotPossible(true);
        var log = BattleActLog.battleActLogDataList;
        int seen = 0;
        for (int i = 0; i < 60 * 60; i++)
        {
            battle.Host.Step();
            var asked = BattleUIManager.GetSelectedTarget()?.GetOwnedCharacterData()?.Id;
            if (i % 60 == 0)
            {
                battle.Save($"/tmp/cp/pair-{i / 60:000}.png");
                if (asked is 2 or 4 && i < 60 * 30)
                    battle.Press(Key.UpArrow, Key.Z, Key.Z);
                else if (asked != null)
                    battle.Press(Key.Z, Key.Z);
            }
            for (; seen < log.Count; seen++)
            {
                var act = log[seen].BattleActData;
                Say(
                    $"{i / 60f:0.0} {act.AttackUnitData?.GetOwnedCharacterData()?.Id} {ContentUtitlity.GetMesIdAbilityName(act.Ability)} {string.Join(",", log[seen].CalcResult.Values.Select(v => v.GetValue(true)))} | {string.Join(" ", PlayedBattle.Parts.GetUnits().Select(u => Skirmish.Of(u).CurrentHP + "/" + Skirmish.Of(u).CurrentMP + ":" + Conditions(u)))}"
                );
            }
        }
    }

    [Fact]
    public void Curtain()
    {
        using var battle = new PlayedBattle(
            38,
            members: [1, 2, 3, 4],
            prepare: party =>
            {
                foreach (var m in party)
                    (m.Parameter.AddtionalMaxHp, m.Parameter.CurrentHP) = (300, 300);
                Wear(party[1], Rows.Content.wing_curtain);
                Wear(party[2], Rows.Content.thirsty_ring);
                Wear(party[3], Rows.Content.reading_glasses);
                Wear(party[0], Rows.Content.mitten);
                UserDataManager.Instance.Config.BattleModeIndex = 1;
            }
        );
        var log = BattleActLog.battleActLogDataList;
        int seen = 0;
        for (int i = 0; i < 60 * 60; i++)
        {
            battle.Host.Step();
            if (i == 300)
                Skirmish.Of(PlayedBattle.Players[1]).CurrentHP = 20;
            if (i % 60 == 0)
            {
                battle.Save($"/tmp/cp/cur-{i / 60:000}.png");
                if (BattleUIManager.GetSelectedTarget()?.GetOwnedCharacterData()?.Id is { } asked)
                {
                    Say($"asked {asked}");
                    if (asked == 2 && i > 600)
                        battle.Press(Key.Z);
                    else if (asked != 2)
                        battle.Press(Key.Z, Key.Z);
                }
                Say($"{i / 60} {string.Join(" ", PlayedBattle.Parts.GetUnits().Select(u => Skirmish.Of(u).CurrentHP + "/" + Skirmish.Of(u).CurrentMP + ":" + Conditions(u)))}");
            }
            for (; seen < log.Count; seen++)
            {
                var act = log[seen].BattleActData;
                Say($"{i / 60f:0.0} {act.AttackUnitData?.GetOwnedCharacterData()?.Id} {ContentUtitlity.GetMesIdAbilityName(act.Ability)} {string.Join(",", log[seen].CalcResult.Values.Select(v => v.GetValue(true)))}");
            }
        }
    }
}
