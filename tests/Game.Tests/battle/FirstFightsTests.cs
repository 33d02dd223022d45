using Engine;
using Vorn.Management;
using Xunit.Abstractions;

namespace Game.Tests.Battle;

/// <summary>
/// The fights of the first chapter, played by somebody who knows nothing of them, at the level at which he comes there. More luck to try:
/// FIGHTS=100 in the environment.
/// </summary>
[Trait("Speed", "Slow")]
public sealed class FirstFightsTests(ITestOutputHelper output)
{
    static readonly int times = int.TryParse(Environment.GetEnvironmentVariable("FIGHTS"), out int more) ? more : 1;
    const int cordial = 3,
        cordials = 5;

    [Theory]
    [InlineData(49, 1, 1, 3)]
    [InlineData(50, 2, 1, 3)]
    [InlineData(51, 3, 1, 3, 2)]
    public void A_newcomer_wins_what_he_meets_on_the_way(int monsters, int level, params int[] members)
    {
        for (int luck = 1; luck <= times; luck++)
            Assert.True(Wins(monsters, level, members, luck), $"luck {luck}");
    }

    [Fact]
    public void A_newcomer_passes_the_lighthouse_at_the_first_or_second_try()
    {
        for (int luck = 1; luck <= times; luck++)
            Assert.True(Wins(44, 3, [1, 3, 2], luck) || Wins(44, 3, [1, 3, 2], -luck), $"luck {luck}");
    }

    bool Wins(int monsters, int level, int[] members, int luck)
    {
        using var fight = new PlayedBattle(monsters, members, party =>
        {
            party.ForEach(m => Data.TrainedParty.Raise(m, level));
            new OwnedItemClient().AddOwnedItem(cordial, cordials);
        });
        Chance.Play = new(luck);
        var (won, seconds) = new Newcomer(fight).Play();
        var health = PlayedBattle.Players.Select(p => $"{Skirmish.Of(p).CurrentHP}/{Skirmish.Of(p).ConfirmedMaxHp()}");
        output.WriteLine($"{monsters}: {(won ? "won" : "lost")} after {seconds:0} s, HP {string.Join(' ', health)}");
        return won;
    }
}
