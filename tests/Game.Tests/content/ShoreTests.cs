/*
 * Paints a small map of land and water with the outdoor drawings of the project and checks which
 * tiles come out wet. The one test writes the coast to a temporary folder, loads map, legend and
 * drawings, lets Outdoors paint them, then samples the water layer of each tile. The folder is
 * deleted whether the checks hold or not.
 */
using System.Runtime.CompilerServices;
using ContentBuilder;
using ContentBuilder.Maps;
using ContentBuilder.Pictures.Places;

namespace Game.Tests;

public sealed class ShoreTests
{
    /// <summary>Capes, a spit, an islet and ponds: the rounder a shore, the more land it would take.</summary>
    const string coast = """
        look outdoors

        ground
        ................
        ...~............
        ...~~.....~.....
        ssssssss..~~....
        sssssssssssssss.
        ~~sss~~~sssssss.
        ~~~s~~~~~s~~ss~~
        ~~~s~~~~~~~~s~~~
        ~~~~~~ss~~~~~~~~
        ~~~~~~~~~~~~~~~~
        """;

    /// <summary>
    /// The compiler fills in the path of this source file, and three folders up from its own folder
    /// lies the project, so the sources must still be where they were compiled.
    /// </summary>
    static string Project([CallerFilePath] string path = "") => Path.Combine(Path.GetDirectoryName(path)!, "../../..");

    [Fact]
    public void Who_walks_along_the_water_has_dry_feet()
    {
        const int size = 16,
            depth = 3; // in the pixels of water: how much of it there is
        var folder = Directory.CreateTempSubdirectory("shore");
        try
        {
            File.WriteAllText(Path.Combine(folder.FullName, "a.map"), coast);
            var output = new Output(folder.FullName);
            var map = new MapFile(new(folder.FullName, "a.map"), output);
            var legend = new Legend(new(Project(), "content/maps/outdoors.legend"), output);
            var sources = new Sources(Project());
            var things = new Things(new(sources.Take("places/*.drawing")), sources.Take("places/*.csv"));
            var painted = new Outdoors().Paint(map, legend, things);
            // A tile without a water picture is dry. Otherwise only the 4 x 4 pixels at x 6 to 9
            // and y 10 to 13 count, so water may lap at the edges of a land tile.
            bool IsWet(int x, int y) =>
                painted.Water(x, y) is [var water, ..]
                && Enumerable.Range(6, 4).Any(right => Enumerable.Range(10, 4).Any(down => water[(down * size + right) * 4 + depth] > 0));

            var land =
                from y in Enumerable.Range(0, map.Ground.Height)
                from x in Enumerable.Range(0, map.Ground.Width)
                where map.Ground[x, y] != '~'
                select (x, y);
            Assert.DoesNotContain(land, c => IsWet(c.x, c.y));
            // The last row is all water; without this check a painter that draws no water would
            // pass.
            Assert.True(IsWet(5, 9));
        }
        finally
        {
            folder.Delete(true);
        }
    }
}
