using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Tests;
using Vorn.UI;
using Xunit.Abstractions;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

[Trait("Speed", "Slow")]
public sealed class JourneyTests(ITestOutputHelper output)
{
    public enum Way
    {
        Strikes,
        Auto,
        Plans,

        /// <summary>The same without coats, and two thirds of the marks still in the purse.</summary>
        Thrifty,
    }

    const float enough = 400,
        choosing = 1; // second that somebody needs to choose; the fight stands still meanwhile

    sealed record Result(bool IsWon, float Seconds, double Health, Traveller.Watch Watch, string State);

    static Result Fight(int chapter, int monsters, Way way, int luck)
    {
        int level = 0;
        using var fight = new PlayedBattle(
            monsters,
            Journey.Chapters[chapter].Members,
            party =>
            {
                Outfit.Prepare(party, chapter, monsters, hasTrade: way == Way.Plans, isThrifty: way == Way.Thrifty);
                level = party[0].Parameter.ConfirmedLevel();
            }
        );
        Chance.Play = new(luck);
        var watch = new Traveller.Watch();
        BattleUIManager.SetIsAuto(way == Way.Auto);
        foreach (var p in PlayedBattle.Players)
            p.BattleUnitDataInfo.ActSelectController!.SetDafaultAct();
        float seconds = 0;
        for (; PlayedBattle.Controller.State == BattleState.Play && seconds < enough; seconds += 1 / 60f)
        {
            if (PlayedField.Words.Contains("Brace"))
                watch.Warned = BattleActLog.battleActLogDataList.Count;
            if (MessageWindowClient.Instance is { } talk && talk.IsPlaying() && talk.IsEndWaiting())
                fight.Host.Tap(Key.Z);
            if (way != Way.Auto)
                foreach (var p in PlayedBattle.Players)
                    if (p.BattleUnitDataInfo.ActSelectController is { ActSelect: ActSelectPlayer } controller)
                        controller.SetAct(new Traveller(watch, plans: way != Way.Strikes), false);
            fight.Host.Step();
        }
        bool won = PlayedBattle.Controller.State is BattleState.WinWait || PlayedBattle.Enemies.All(e => Skirmish.Of(e).CurrentHP <= 0);
        return new(
            won || Told(77) || Told(184),
            seconds + watch.Turns * choosing,
            PlayedBattle.Players.Average(p => Math.Max(0, (double)Skirmish.Of(p).CurrentHP / Skirmish.Of(p).ConfirmedMaxHp())),
            watch,
            $"{PlayedBattle.Controller.State} L{level} {string.Join(' ', PlayedBattle.Enemies.Select(e => Skirmish.Of(e).CurrentHP))}"
        );
    }

    static bool Told(int flag) => DataStorage.Instance.Get("ScenarioFlag1", flag) == 1;

    [Fact]
    public void Levels()
    {
        using var fight = new PlayedBattle(1);
        for (int i = 0; i < Journey.Chapters.Length; i++)
            foreach (int scene in Journey.Chapters[i].Scenes.Prepend(0))
            {
                var (exp, marks) = Journey.Before(i, scene);
                output.WriteLine($"{Journey.Chapters[i].Name} {scene}: level {Journey.Level(exp)}, exp {exp}, {marks} marks");
            }
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7), InlineData(8)]
    public void Table(int chapter)
    {
        int times = int.TryParse(Environment.GetEnvironmentVariable("FIGHTS"), out int more) ? more : 1;
        var c = Journey.Chapters[chapter];
        new PlayedBattle(1).Dispose(); // reads the tables
        string only = Environment.GetEnvironmentVariable("ONLY") ?? "";
        var common = c.Random.SelectMany(r => Journey.Parties(r.Region)).Select(p => p.Monsters).Distinct();
        foreach (int monsters in only == "scenes" ? c.Scenes : common.Concat(c.Scenes))
            foreach (var way in Enum.GetValues<Way>())
            {
                Result[] all = [.. Enumerable.Range(1, times).Select(luck => Fight(chapter, monsters, way, luck))];
                var used = all.SelectMany(r => r.Watch.Used).GroupBy(u => u.Key).Select(g => (g.Key, Times: g.Sum(u => u.Value))).OrderByDescending(u => u.Times);
                output.WriteLine(
                    $"{c.Name,-14} {monsters,3} {way,-8} {all.Count(r => r.IsWon)}/{times} {all.Average(r => r.Seconds),4:0} s {all.Average(r => r.Health),4:P0} {string.Join(", ", used.Select(u => $"{u.Key} {(double)u.Times / times:0.#}"))} | {all[0].State}"
                );
            }
    }
}
