using Vorn.UI;
using static Vorn.UI.ListMove;

namespace Vorn.Tests;

/// <summary>Where the keys lead in lists of all shapes.</summary>
public sealed class ListKeysTests
{
    static readonly ListKeys stops = new() { Lines = Ends.Stop, Sides = Ends.Stop };

    [Theory]
    [InlineData(5, 1, 0, Up, true, 4)]
    [InlineData(5, 1, 0, Up, false, 0)] // a held key comes to the end
    [InlineData(5, 1, 4, Down, true, 0)]
    [InlineData(5, 2, 0, Up, true, 4)] // around in its column
    [InlineData(5, 2, 1, Up, true, 3)]
    [InlineData(5, 2, 3, Down, false, 4)] // above the end of a short last line
    [InlineData(5, 2, 4, Down, true, 0)]
    [InlineData(5, 2, 4, Right, true, 0)]
    [InlineData(5, 2, 4, Right, false, 4)]
    [InlineData(5, 2, 0, Left, true, 4)]
    [InlineData(10, 1, 1, PageDown, true, 7)]
    [InlineData(10, 1, 7, PageDown, true, 9)]
    [InlineData(10, 1, 4, PageUp, true, 0)]
    [InlineData(20, 3, 1, PageDown, true, 19)] // stays in its column
    [InlineData(20, 3, 2, PageDown, true, 19)]
    public void A_key_leads_there(int count, int columns, int from, ListMove move, bool isPress, int to) =>
        Assert.Equal(to, new ListKeys { PageLines = 6 }.Next(from, count, columns, move, isPress));

    [Theory]
    [InlineData(0, Up)]
    [InlineData(4, Down)]
    [InlineData(0, Left)]
    [InlineData(4, Right)]
    public void Some_lists_end(int at, ListMove move) => Assert.Equal(at, stops.Next(at, 5, 2, move, true));
}
