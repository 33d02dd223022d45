using Vorn.Data.Master;
using Vorn.Management;
using Xunit.Abstractions;
namespace Game.Tests.Battle;

/// <summary>Thousands of fights, to see how hard the game is. The report stands in the test's output.</summary>
public sealed class ManyFightsTests(ITestOutputHelper output) : IDisposable
{
    readonly Duel duel = new();
    public void Dispose() => duel.Dispose();

    [Fact]
    public void Report()
    {
        foreach (var party in MasterManager.GetList<MonsterParty>())
        {
            var monster = MasterManager.GetData<Monster>(party.Monster1)!;
            foreach (int level in new[] { monster.Lv }) foreach (var way in new[] { ReckonedFight.Way.Fight, ReckonedFight.Way.Plan })
            {
                var members = Data.TrainedParty.Make(level);
                var results = Enumerable.Range(0, 100).Select(_ => ReckonedFight.Fight(members, party, way, 8)).ToArray();
                output.WriteLine($"{party.Id} {monster.MesIdName} level {level} {way}: won {results.Count(r => r.IsWon)} %, {results.Average(r => r.Acts):0.0} acts, {results.Average(r => r.Lost):P0} lost");
            }
        }
    }
}
