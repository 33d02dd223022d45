using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Xunit.Abstractions;
using static Game.Tests.Battle.ReckonedFight;

namespace Game.Tests.Battle;

/// <summary>Thousands of fights, to see how hard the game is. The report stands in the test's output.</summary>
[Trait("Speed", "Slow")]
public sealed class ManyFightsTests(ITestOutputHelper output) : IDisposable
{
    const int times = 400,
        cordials = 12;

    readonly Duel duel = new();

    public void Dispose() => duel.Dispose();

    /// <summary>Of a hundred fights.</summary>
    double Won(string what, OwnedCharacterData[] party, int monsters, Way way, int things = cordials)
    {
        var row = MasterManager.GetData<MonsterParty>(monsters)!;
        var results = Enumerable.Range(0, times).Select(_ => Fight(party, row, way, things)).ToArray();
        double won = results.Count(r => r.IsWon) * 100.0 / times;
        output.WriteLine(
            $"{monsters} {MasterManager.GetData<Monster>(row.Monster1)!.MesIdName}, {what}, {way}: {won:0} % won, {results.Average(r => r.Acts):0} acts of members, {results.Average(r => r.Lost):P0} of all HP lost"
        );
        return won;
    }

    /// <summary>Ilse and Bram as they come, on the way to the bell tower and in it.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5)]
    public void The_first_fights_are_won_by_blows_alone(int monsters)
    {
        var client = new OwnedCharacterClient();
        client.AddFromMaster(MasterManager.GetData<CharacterStatus>(2), "");
        Assert.True(Won("level 1", [.. UserDataManager.Instance.OwnedCharacterList.Take(2)], monsters, Way.Fight) > 95);
    }

    [Fact]
    public void Whoever_strikes_and_does_nothing_else_wins_everyday_fights()
    {
        foreach (var row in MasterManager.GetList<MonsterParty>().Where(p => p.NotEscape == 0))
            Assert.True(
                Won("at their level", Data.TrainedParty.Make(MasterManager.GetData<Monster>(row.Monster1)!.Lv), row.Id, Way.Fight) > 90,
                $"party {row.Id}"
            );
    }

    /// <summary>Who follows the story and nothing else comes to these regions at these levels; the numbers are those of monster_set.</summary>
    [Theory]
    [InlineData(1, 2), InlineData(4, 4), InlineData(5, 6), InlineData(8, 7), InlineData(9, 9), InlineData(14, 15)]
    public void Nobody_has_to_walk_in_circles_before_he_comes_to_a_region(int region, int level)
    {
        var set = MasterManager.GetData<MonsterSet>(region)!;
        int[] parties = [set.MonsterSet1, set.MonsterSet2, set.MonsterSet3, set.MonsterSet4, set.MonsterSet5, set.MonsterSet6];
        foreach (int monsters in parties.Where(p => p != 0))
            Assert.True(Won($"level {level}", Data.TrainedParty.Make(level), monsters, Way.Plan) > 90, $"party {monsters}");
    }

    /// <summary>
    /// Braces when something is announced, and has a dozen cordials. With craft it is safer. To the very last fight six friends come to help:
    /// here all they bring is more cordials.
    /// </summary>
    [Theory]
    [InlineData(47, 19, cordials), InlineData(48, 20, 30)]
    public void The_last_wave_falls_to_a_plan(int monsters, int level, int things) =>
        Assert.True(Won($"level {level}", Data.TrainedParty.Make(level), monsters, Way.Plan, things) >= 50);
}
