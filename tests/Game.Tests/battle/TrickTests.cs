using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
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
}
