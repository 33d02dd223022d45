using Vorn.UI;

namespace Vorn.Tests;

/// <summary>Where keys lead among the places of those who learn: 0 to 5 on the left, 6 to 11 beside them.</summary>
public sealed class CraftPlaceKeysTests
{
    [Theory]
    [InlineData("1234", 2, ListMove.Down, 3)]
    [InlineData("1234", 5, ListMove.Down, 0)]
    [InlineData("1234", 0, ListMove.Up, 5)]
    [InlineData("1234", 4, ListMove.Right, 10)]
    [InlineData("1234", 10, ListMove.Left, 4)]
    [InlineData("14", 0, ListMove.Up, 11)] // nobody is beside the first and the fourth
    [InlineData("14", 2, ListMove.Down, 9)]
    [InlineData("14", 1, ListMove.Right, 1)]
    [InlineData("23", 3, ListMove.Up, 8)]
    [InlineData("24", 8, ListMove.Down, 9)]
    [InlineData("1", 2, ListMove.Down, 0)]
    [InlineData("", 0, ListMove.Down, 0)]
    public void A_press_leads_to_the_next_open_place(string learners, int from, ListMove move, int to)
    {
        var keys = Keys(learners);
        Assert.Equal(to, keys.Next(from, 12, 1, move, isPress: true));
    }

    [Fact]
    public void A_held_key_stops_at_the_end() => Assert.Equal(5, Keys("1234").Next(5, 12, 1, ListMove.Down, isPress: false));

    static CraftPlaceKeys Keys(string learners) => new(i => learners.Contains("1324"[i / CraftPlace.Each]));
}
