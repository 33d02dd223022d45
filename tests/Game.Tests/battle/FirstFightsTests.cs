using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Xunit.Abstractions;

namespace Game.Tests.Battle;

/// <summary>
/// The fights of the story, played by somebody who knows nothing of them, at the level at which he comes there. More luck to try:
/// FIGHTS=100 in the environment.
/// </summary>
[Trait("Speed", "Slow")]
public sealed class FirstFightsTests(ITestOutputHelper output)
{
    static readonly int times = int.TryParse(Environment.GetEnvironmentVariable("FIGHTS"), out int more) ? more : 1;
    const int duelWon = 77, // corvin_beaten
        written = 184; // evenmouth_written

    [Theory]
    [InlineData(49, 1, 1, 3)]
    [InlineData(50, 2, 1, 3)]
    [InlineData(51, 3, 1, 3, 2)]
    [InlineData(52, 4, 1, 3, 2, 4)]
    [InlineData(55, 6, 1, 3, 2, 4)]
    [InlineData(70, 8, 1, 3, 2, 4)]
    [InlineData(71, 13, 1, 3, 2, 4)]
    [InlineData(80, 15, 1, 3, 2, 4)]
    [InlineData(82, 17, 1, 3, 2, 4)]
    [InlineData(40, 15, 1, 3, 2, 4)]
    public void A_newcomer_wins_what_he_meets_on_the_way(int monsters, int level, params int[] members)
    {
        for (int luck = 1; luck <= times; luck++)
            Assert.True(Wins(monsters, level, members, luck), $"luck {luck}");
    }

    /// <summary>The lighthouse, the weather on the mountain, the duel on the bridge, a porter, a bell without a name, a bird with a house, a county, a pencil, and the last wave.</summary>
    [Theory]
    [InlineData(44, 3, 1, 3, 2)]
    [InlineData(53, 5, 1, 3, 2, 4)]
    [InlineData(54, 6, 1, 3, 2, 4)]
    [InlineData(56, 10, 1, 3, 2, 4)]
    [InlineData(45, 11, 1, 3, 2, 4)]
    [InlineData(46, 13, 1, 3, 2, 4)]
    [InlineData(72, 15, 1, 3, 2, 4)]
    [InlineData(81, 18, 1, 3, 2, 4)]
    [InlineData(47, 19, 1, 3, 2, 4)]
    [InlineData(48, 21, 1, 3, 2, 4)]
    public void A_newcomer_passes_the_large_ones_at_the_first_or_second_try(int monsters, int level, params int[] members)
    {
        for (int luck = 1; luck <= times; luck++)
            Assert.True(Wins(monsters, level, members, luck) || Wins(monsters, level, members, -luck), $"luck {luck}");
    }

    /// <summary>One asks for its name, and whoever answers with a blow gets one back; one counts to five.</summary>
    [Theory]
    [InlineData(45, 10)]
    [InlineData(81, 16)]
    public void Some_are_not_won_by_striking_alone(int monsters, int level)
    {
        for (int luck = 1; luck <= times; luck++)
            Assert.False(Wins(monsters, level, [1, 3, 2, 4], luck, listens: false), $"luck {luck}");
    }

    /// <summary>Whoever braces for nothing and calls nobody by name is crossed out.</summary>
    [Fact]
    public void The_last_wave_is_not_won_by_striking_alone()
    {
        for (int luck = 1; luck <= times; luck++)
            Assert.False(Wins(47, 18, [1, 3, 2, 4], luck, listens: false), $"luck {luck}");
    }

    bool Wins(int monsters, int level, int[] members, int luck, bool listens = true)
    {
        using var fight = new PlayedBattle(monsters, members, party =>
        {
            Wayfarers.Prepare(party, level, hasShopped: listens);
            if (monsters == Rows.MonsterParty.boss_homecarrier)
                new OwnedItemClient().AddOwnedItem(Rows.Content.black_tea, 6); // from the tray on the doorstep
            DataStorage.Instance.Set("ScenarioFlag1", duelWon, 0);
            DataStorage.Instance.Set("ScenarioFlag1", written, 0);
        });
        Chance.Play = new(luck);
        var (won, seconds) = new Newcomer(fight.Host) { Listens = listens }.Play();
        won |= DataStorage.Instance.Get("ScenarioFlag1", duelWon) == 1; // a fight that may be lost ends in the same way for both
        won |= DataStorage.Instance.Get("ScenarioFlag1", written) == 1;
        var health = PlayedBattle.Players.Select(p => $"{Skirmish.Of(p).CurrentHP}/{Skirmish.Of(p).ConfirmedMaxHp()}");
        output.WriteLine(
            $"{monsters}: {(won ? "won" : "lost")} after {seconds:0} s, HP {string.Join(' ', health)}; against {string.Join(' ', PlayedBattle.Enemies.Select(e => Skirmish.Of(e).CurrentHP))}"
        );
        return won;
    }
}
