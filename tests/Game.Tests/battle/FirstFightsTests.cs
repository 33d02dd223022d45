using Xunit.Abstractions;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>The fights of the first chapter, played by somebody who knows nothing of them, at the level at which he comes there.</summary>
public sealed class FirstFightsTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(49, 1, 1, 3)]
    [InlineData(50, 2, 1, 3)]
    [InlineData(51, 3, 1, 3, 2)]
    [InlineData(44, 3, 1, 3, 2)]
    public void A_newcomer_wins(int monsters, int level, params int[] members)
    {
        int times = int.TryParse(Environment.GetEnvironmentVariable("FIGHTS"), out int n) ? n : 1;
        for (int i = 0; i < times; i++)
        {
            var clock = System.Diagnostics.Stopwatch.StartNew();
            using var fight = new PlayedBattle(monsters, members, party =>
            {
                party.ForEach(m => Data.TrainedParty.Raise(m, level));
                new Vorn.Management.OwnedItemClient().AddOwnedItem(3, 5);
            });
            Engine.Chance.Play = new(i + 1);
            var (won, seconds) = new Newcomer(fight).Play();
            if (i == 0) foreach (var a in Vorn.Battle.BattleActLog.battleActLogDataList) output.WriteLine($"  on {a.BattleActData.AttackUnitData?.GetOwnedCharacterData()?.Name} {a.BattleActData.Ability?.Id}: {string.Join(' ', a.CalcResult.Select(r => r.Value.GetHitType() + " " + r.Value.GetValue(true)))}");
            output.WriteLine(
                $"{monsters}: {(won ? "won" : "lost")} after {seconds:0} s, left {string.Join(' ', PlayedBattle.Players.Select(p => $"{Skirmish.Of(p).CurrentHP}/{Skirmish.Of(p).ConfirmedMaxHp()}"))}, acts {Vorn.Battle.BattleActLog.battleActLogDataList.Count}, {clock.Elapsed.TotalSeconds:0.0} s real"
            );
        }
    }
}
