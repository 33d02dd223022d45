/*
 * Lays out a map of 24 by 60 cells in a temporary folder, meadow on the left and wood on the
 * right, and checks how the border between them frays. The wood's legend entry has `frays=plain`,
 * so the border may move from row to row, but it has to stay near the middle and run straight
 * around the sign.
 */
using ContentBuilder;
using ContentBuilder.Maps;

namespace Game.Tests;

public sealed class FrayedTests
{
    /// <summary>Half meadow, half wood, with a sign at the edge.</summary>
    [Fact]
    public void A_straight_edge_is_ragged_but_where_something_stands()
    {
        const int width = 24,
            height = 60,
            edge = width / 2,
            sign = 30;
        var folder = Directory.CreateTempSubdirectory("frayed");
        try
        {
            // Takes out one character and puts one in, so the signed row keeps its 24 cells and
            // the sign stands in column 11, the last of the meadow.
            string row = new string('.', edge) + new string('w', edge),
                signed = row.Remove(edge - 1, 1).Insert(edge - 1, "s") + "  s: look as=sign says \"Wood.\"";
            string[] rows = [.. Enumerable.Range(0, height).Select(y => y == sign ? signed : row)];
            Directory.CreateDirectory(Path.Combine(folder.FullName, "content"));
            File.WriteAllLines(Path.Combine(folder.FullName, "content/a.map"), ["look land", "", "ground", .. rows]);
            File.WriteAllLines(
                Path.Combine(folder.FullName, "content/a.legend"),
                [". plain kind=1", "w wood kind=7 frays=plain", "- sign thing blocked"]
            );
            var output = new Output(folder.FullName);
            var map = new MapFile(new(folder.FullName, "content/a.map"), output);
            var surface = new Surface(map, new(new(folder.FullName, "content/a.legend"), output), "ground");

            // Without fraying each row would give 12 here.
            int WidthOfMeadow(int y) => Enumerable.Range(0, width).Count(x => surface[x, y]!.Name == "plain");
            int[] meadow = [.. Enumerable.Range(0, height).Select(WidthOfMeadow)];
            Assert.True(meadow.Distinct().Count() > 2, "the edge wanders");
            Assert.InRange(meadow.Average(), edge - 1.5, edge + 1.5);
            // With the edge at 12, no row may have fewer than 8 or more than 16 cells of meadow.
            Assert.All(meadow, m => Assert.InRange(m, edge - 4, edge + 4));
            // Rows 28 to 32, two on either side of the sign at 30: column 11 has to stay meadow
            // and column 12 wood.
            Assert.All(Enumerable.Range(sign - 2, 5), y => Assert.Equal("plain", surface[edge - 1, y]!.Name));
            Assert.All(Enumerable.Range(sign - 2, 5), y => Assert.Equal("wood", surface[edge, y]!.Name));
        }
        finally
        {
            folder.Delete(true);
        }
    }
}
