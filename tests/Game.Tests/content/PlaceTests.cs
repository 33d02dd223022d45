/*
 * Checks that what blocks the way on a map agrees with what is seen there. One test copies the
 * game's legends and drawings into a temporary root, builds a small coast with them and reads
 * layers, collisions and things back from the finished JSON. The other builds nothing and measures
 * the pictures of blocking things in the real content. The build works with the shared state of
 * `Engine.Assets`, so `Dispose` puts the folder back and clears the table before it deletes the
 * root.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using ContentBuilder;
using ContentBuilder.Maps;
using ContentBuilder.Pictures;
using ContentBuilder.Pictures.Places;

namespace Game.Tests;

/// <summary>A small place, painted by the game's own legends and drawings.</summary>
public sealed class PlaceTests : IDisposable
{
    /// <summary>
    /// Twelve cells wide and eleven high, counted from 0: the house is placed from (1, 6), the
    /// entry lies at (3, 7) and the sea fills rows 9 and 10. The "-" under walls marks (3, 6),
    /// which the test expects to be open although its neighbour (2, 6) is blocked. The numbers in
    /// the test depend on this drawing.
    /// </summary>
    const string Coast = """
        look outdoors

        ground
        ............
        ............
        ............
        ............
        ............
        ............
        .H..........   H: stands red_house
        ...d........   d: entry 1; d: moving figure=unseen offset_x=5 offset_y=2
        ............
        ~~~~~~~~~~~~
        ~~~~~~~~~~~~

        walls
        ............
        ............
        ............
        ............
        ............
        ............
        ...-........
        ............
        ............
        ............
        ............
        """;
    /// <summary>
    /// Both are set before the test runs, so `folder` still holds the value from before the build.
    /// </summary>
    readonly string root = Directory.CreateTempSubdirectory("place").FullName,
        folder = Engine.Assets.Folder;

    public void Dispose()
    {
        Engine.Assets.Folder = folder;
        Engine.Assets.Table = null;
        Directory.Delete(root, true);
    }

    static string Content([CallerFilePath] string path = "") => Path.Combine(Path.GetDirectoryName(path)!, "../../../content");

    /// <summary>
    /// Returns the layer as one flat list, row after row. The tile file has its layers one level
    /// deeper, inside its first layer, while the collision file has them at the top.
    /// </summary>
    int[] Cells(string part, string layer)
    {
        var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(root, $"assets/maps/town/coast_{part}.json"))).RootElement;
        if (part == "tile")
            file = file.GetProperty("layers")[0];
        return
        [
            .. file.GetProperty("layers")
                .EnumerateArray()
                .First(l => l.GetProperty("name").GetString() == layer)
                .GetProperty("data")
                .EnumerateArray()
                .Select(c => c.GetInt32()),
        ];
    }

    [Fact]
    public void A_house_hides_who_walks_behind_and_stops_all_others()
    {
        // Files keep their path relative to "content", because the build looks for them under the
        // temporary root in the same places.
        foreach (
            string file in Directory.GetFiles(Path.Combine(Content(), "places")).Append(Path.Combine(Content(), "maps/outdoors.legend"))
        )
        {
            string copy = Path.Combine(root, "content", Path.GetRelativePath(Content(), file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        Directory.CreateDirectory(Path.Combine(root, "content/maps/town"));
        File.WriteAllText(Path.Combine(root, "content/maps/town/coast.map"), Coast);
        Directory.CreateDirectory(Path.Combine(root, "content/master"));
        File.WriteAllText(Path.Combine(root, "content/master/mapobject.csv"), "ID,name,asset_name\n100,unseen,unseen\n"); // behind closed doors
        // Only problems in files under "maps/" fail the test; those reported for other files are
        // let through.
        Assert.DoesNotContain(
            new Build(root, Path.Combine(root, "assets")) is var build && build.Run(Converters.All) > 0 ? build.Problems : [],
            p => p.File.Contains("maps/")
        );

        int[] ground = Cells("tile", "GroundLayer"),
            upper = Cells("tile", "UpperLayer"),
            walls = Cells("col", "GroundCollision");
        // The 12 is the width of the map: (3, 6) is entry 75.
        int At(int x, int y) => y * 12 + x;
        Assert.DoesNotContain(0, ground);
        // Five rows above the house's own row something is drawn in the upper layer, yet the cell
        // can be walked on.
        Assert.True(upper[At(3, 1)] > 0 && walls[At(3, 1)] == 0, "the ridge covers who walks behind it");
        Assert.True(upper[At(3, 6)] == 0 && walls[At(2, 6)] == 1, "who stands before the wall is seen whole");
        Assert.Equal(0, walls[At(3, 6)]);
        Assert.All(Enumerable.Range(0, 12), x => Assert.Equal(1, walls[At(x, 9)]));

        // The tileset numbers its tiles from 0 but the cells from 1, as 0 means an empty cell;
        // hence the 1 added. The sea in row 9 has to use tiles listed here, the land in row 7 none
        // of them.
        var moving = JsonDocument
            .Parse(File.ReadAllText(Path.Combine(root, "assets/maps/town/coast_tile.json")))
            .RootElement.GetProperty("tilesets")[0]
            .GetProperty("tiles")
            .EnumerateArray()
            .Select(t => t.GetProperty("id").GetInt32() + 1)
            .ToHashSet();
        Assert.All(Enumerable.Range(0, 12), x => Assert.Contains(ground[At(x, 9)], moving));
        Assert.All(Enumerable.Range(0, 12), x => Assert.DoesNotContain(ground[At(x, 7)], moving));

        string things = File.ReadAllText(Path.Combine(root, "assets/maps/town/coast_ent.json"));
        // The entry's thing is expected at x = 53, the left side of column 3 plus 5, and y = 126,
        // the lower side of row 7 less 2.
        Assert.Matches($"\"x\": ?{3 * 16 + 5},\\s*\"y\": ?{8 * 16 - 2}\\b", things); // beside its cell
    }

    [Fact]
    public void Whatever_stops_somebody_is_seen_there()
    {
        // An eighth of the 256 pixels in a cell.
        const int size = 16,
            least = 32; // pixels of its lowest row of cells, in each of them
        const string washing = "washing"; // its line hangs higher
        var sources = new Sources(Path.Combine(Content(), ".."));
        var things = new Things(new(sources.Take("places/*.drawing")), sources.Take("places/*.csv"));
        // Looks at each cell a blocking thing covers and counts the fully opaque pixels in the
        // lowest 16 rows of its picture. `left` is the first of these cells within the picture:
        // with left=1 and a width of 2, the columns 16 to 47 are examined in two steps. Things
        // without a picture are passed over.
        var unseen =
            from legend in sources.Take(".legend")
            from thing in new Legend(legend, new("")).All
            where thing is { IsThing: true, IsBlocked: true } && thing.Name != washing
            let picture = things.Find(thing.Words.GetValueOrDefault("picture") ?? thing.Name)
            where picture != null
            from cell in Enumerable.Range(int.Parse(thing.Words.GetValueOrDefault("left") ?? "0"), thing.Width)
            let seen = from x in Enumerable.Range(cell * size, size)
            from up in Enumerable.Range(1, size)
            where Palette.Alpha(picture[x, picture.Height - up]) == 255
            select x
            where seen.Count() < least
            select $"{legend.Name}: {thing.Name}, cell {cell}";
        Assert.Empty(unseen);
    }
}
