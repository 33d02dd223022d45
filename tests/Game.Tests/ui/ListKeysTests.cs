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

    [Theory]
    [InlineData("x.x .x. .xx", 5, 1, 8)] // down stays in the column
    [InlineData("x.. ..x .x.", 3, 1, 5)] // there is nothing more in it: the nearest in the next line
    [InlineData("x.. ... .x.", 3, 1, 7)]
    [InlineData("x.. .x. ...", 6, 1, 4)] // a page down, where nothing is left
    [InlineData("... .x. x..", 0, -1, 4)]
    [InlineData("... ... ...", 4, 1, 4)]
    public void Gaps_are_passed(string places, int at, int step, int to)
    {
        string lines = places.Replace(" ", "");
        Assert.Equal(to, ListKeys.PassGaps(at, lines.Length, 3, step, i => lines[i] == '.'));
    }

    /// <summary>From the entry: up, down, left, right. What only a press of its own does has a mark.</summary>
    [Theory]
    [InlineData(9, 0, "4! 5 1! 1")]
    [InlineData(9, 5, "0 2 6! 6")]
    [InlineData(9, 1, "4! 6 0 0!")]
    [InlineData(9, 6, "1 3 5 5!")]
    [InlineData(9, 2, "5 7 3! 3")]
    [InlineData(9, 7, "2 4 8! 8")]
    [InlineData(9, 3, "6 8 2 2!")]
    [InlineData(9, 8, "3 4 7 7!")]
    [InlineData(9, 4, "7 0! 0 0!")]
    [InlineData(5, 0, "4! 2 1! 1")] // names alone
    [InlineData(5, 1, "4! 3 0 0!")]
    [InlineData(5, 2, "0 4 3! 3")]
    [InlineData(5, 3, "1 4 2 2!")]
    [InlineData(5, 4, "2 0! 0 0!")]
    public void Keys_lead_around_those_who_set_out(int count, int from, string ways)
    {
        var keys = new PartyKeys();
        Assert.Equal(
            ways,
            string.Join(
                ' ',
                new[] { Up, Down, Left, Right }.Select(move =>
                {
                    int to = keys.Next(from, count, 1, move, true);
                    return keys.Next(from, count, 1, move, false) == to ? $"{to}" : $"{to}!";
                })
            )
        );
    }
}
