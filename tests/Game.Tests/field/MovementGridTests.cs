/*
 * Checks how MapUtility turns the wall numbers of tile layers into two things: grids of bits that
 * say which ways lead out of a cell, and outlines for collision. Layer builds a tile layer from
 * rows of characters, Group wraps layers as the parser expects them, and Whole gives the range
 * that covers one. Grids are indexed by floor, then by x and y, with 1 as the ground. The low four
 * bits are the sides and higher ones the slanting ways.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Map;

namespace Game.Tests.Field;

[Trait("Speed", "Slow")]
public sealed class MovementGridTests
{
    /// <summary>Rows of shapes of walls, as numbers or letters from a = 10 on.</summary>
    static TileMapLayerData Layer(string name, params string[] rows) =>
        new()
        {
            name = name,
            width = rows[0].Length,
            height = rows.Length,
            data = [.. string.Concat(rows).Select(c => c >= 'a' ? c - 'a' + 10 : c - '0')],
        };

    /// <summary>
    /// Keeps the given layer objects, so a test can change a layer's id between two calls.
    /// </summary>
    static TileMapLayerGroupData Group(params TileMapLayerData[] layers) => new() { layers = layers };

    static MapRange Whole(TileMapLayerData layer) => new(0, 0, layer.width, layer.height);

    [Fact]
    public void Each_shape_of_wall_leaves_its_sides_open()
    {
        var layer = Layer("GroundCollision", "01234567", "89abcdeh");
        var grids = MapUtility.ParseMapCollisionMappingData(Group(layer), Whole(layer), false, false);
        // In a grid, 1 is up, 2 left, 4 right and 8 down, which differs from the bits of
        // TransformDirection. Shape 3 is a wall on the right, so 15 - 4 = 11 is left open, and
        // shape 6 leaves left and right, 2 + 4 = 6.
        Assert.Equal([15, 0, 14, 11, 7, 13, 6, 9], Enumerable.Range(0, 8).Select(x => grids[1][x, 0] & 15));
        Assert.All(Enumerable.Range(0, 8), x => Assert.Equal(0, grids[1][x, 1]));
        // A floor without a collision layer is closed everywhere, not open.
        Assert.All(grids[0].Cast<int>().Concat(grids[2].Cast<int>()), way => Assert.Equal(0, way));
    }

    /// <summary>
    /// Bit 32 leads up to the right and 64 back down to the left; both cells must get theirs. In
    /// the last case the cell above is a full wall, so the slope opens nothing.
    /// </summary>
    [Theory]
    [InlineData("000/080/000", false, 0, 1, 32, 1, 0, 64)] // past the upper left corner, from the cell on the left to the one above
    [InlineData("000/800/000", false, 2, 1, 0, 0, 0, 0)] // nothing lies beyond the edge
    [InlineData("000/800/000", true, 2, 1, 32, 0, 0, 64)] // but for maps that go on at their other side
    [InlineData("010/080/000", false, 0, 1, 0, 1, 0, 0)]
    public void Slopes_let_walkers_pass_slantwise(string rows, bool loop, int x, int y, int ways, int x2, int y2, int ways2)
    {
        var layer = Layer("GroundCollision", rows.Split('/'));
        var grid = MapUtility.ParseMapCollisionMappingData(Group(layer), Whole(layer), loop, false)[1];
        Assert.Equal((ways, ways2), (grid[x, y] & ~15, grid[x2, y2] & ~15));
    }

    [Fact]
    public void A_hidden_passage_shuts_its_cell_and_leaves_other_floors_alone()
    {
        TileMapLayerData walls = Layer("GroundCollision", "00"),
            hidden = Layer("GroundHiddenPassage", "02");
        var open = MapUtility.ParseMapCollisionMappingData(Group(walls, Layer("UpperCollision", "00")), Whole(walls), false, false);
        // A way stays open if both grids have its bit. Any floor that the hidden layer doesn't
        // mention must therefore come out as all ones, or the upper floor would be shut as well.
        var both = MapUtility.CombineMappingDataByAnd(
            open,
            MapUtility.ParseHiddenPassageMappingData(Group(hidden), Whole(walls), false, false)
        );
        Assert.Equal((15, 0, 15), (both[1][0, 0], both[1][1, 0], both[2][1, 0]));
        // Parsing must not write into the layer it was given.
        Assert.Equal(2, hidden.data[1]);
    }

    [Fact]
    public void Maps_without_end_lie_beside_themselves()
    {
        var grid = new int[40, 20];
        // Marks the first column with its row number plus one, so that a copy can be told by its
        // value.
        for (int y = 0; y < 20; y++)
            grid[0, y] = y + 1;
        var wide = MapUtility.CreateLoopMappingData([grid], 3, 1)[0];
        var large = MapUtility.CreateLoopMappingData([grid], 3, 3)[0];
        Assert.Equal((120, 20), (wide.GetLength(0), wide.GetLength(1)));
        // Copies begin at every 40th column and 20th row: row 6 holds 7 and is found again at 26
        // and 46.
        foreach (int x in (int[])[0, 40, 80])
            Assert.Equal((7, 0, 7, 7), (wide[x, 6], wide[x + 1, 6], large[x, 26], large[x, 46]));
    }

    /// <summary>
    /// A layer is found by its id, which has to equal the vehicle's transportation_group_id; its
    /// name plays no part. Vehicle 5 shares group 2 with the ship, but its type also lets it go
    /// where feet can, so it gets both sets of open cells.
    /// </summary>
    [Fact]
    public void Each_vehicle_has_its_ways()
    {
        Tables.Fill<Transportation>(
            "ID=1 transportation_group_id=1 type_id=1",
            "ID=2 transportation_group_id=2 type_id=2",
            "ID=5 transportation_group_id=2 type_id=5"
        );
        TileMapLayerData feet = Layer("a", "011"),
            ship = Layer("b", "110");
        (feet.id, ship.id) = (1, 2);
        string Ways(int vehicle) =>
            string.Join(
                ' ',
                MapUtility
                    .ParseTransportCollisionMappingData(
                        Group(feet, ship),
                        MasterManager.GetData<Transportation>(vehicle)!,
                        Whole(feet),
                        false,
                        false
                    )[0]
                    .Cast<int>()
            );
        Assert.Equal(("15 0 0", "0 0 15", "15 0 15"), (Ways(1), Ways(2), Ways(5)));
        // Now no layer has the id 2, and the vehicle's grid can't be made.
        ship.id = 3;
        Assert.Contains("2", Assert.Throws<FormatException>(() => Ways(2)).Message);
    }

    /// <summary>
    /// Points are in cells from the upper left corner, and the first is repeated to close the line.
    /// Shapes 2 and 3 are strips half a unit thick, .5 / 16 = .03125, so they join along their
    /// length but not across. Cells of shape 8 join even where just their corners touch. A ring is
    /// split into an open shape and one box, so no outline has a hole.
    /// </summary>
    [Theory]
    [InlineData("111/111", "1:0,0 3,0 3,2 0,2 0,0")] // one box, no points along its sides
    [InlineData("22/22", "2:0,0 2,0 2,.03125 0,.03125 0,0|2:0,1 2,1 2,1.03125 0,1.03125 0,1")]
    [InlineData("3/3/3", "3:.96875,0 1,0 1,3 .96875,3 .96875,0")]
    [InlineData("008/080/800", "8:2,0 3,0 3,1 2,1 2,2 1,2 1,3 0,3 0,2 1,2 1,1 2,1 2,0")]
    [InlineData("1111/1001/1111", "1:0,0 4,0 4,1 1,1 1,2 4,2 4,3 0,3 0,0|1:3,1 4,1 4,2 3,2 3,1")]
    public void Equal_cells_become_one_outline(string rows, string expected)
    {
        var layer = Layer("", rows.Split('/'));
        var (ids, outlines) = MapUtility.CallParseCollisionGroup(layer.data, layer.width, layer.height);
        Assert.Equal(
            expected,
            string.Join(
                '|',
                ids.Zip(outlines, (id, line) =>
                    $"{(int)id}:"
                    + string.Join(' ', line.Select(p => $"{Text(p.X / 16 + layer.width / 2f)},{Text(layer.height / 2f - p.Y / 16)}"))
                )
            )
        );
        // The format gives an empty text for zero, hence the fallback.
        static string Text(float v) =>
            v.ToString("#.#####", System.Globalization.CultureInfo.InvariantCulture) is { Length: > 0 } t ? t : "0";
    }

    [Fact]
    public void A_map_is_closed_where_it_has_an_end()
    {
        var layer = Layer("GroundCollision", "01");
        // A floor without walls still gets two lines, since this map doesn't loop.
        Assert.Equal(
            2,
            MapUtility
                .ParseMapCollisionGroupData(Group(Layer("GroundCollision", "00")), MapConstants.LoopType.None, Whole(layer))[0]
                .Vertices.Length
        );
        var walls = MapUtility.ParseMapCollisionGroupData(Group(layer), MapConstants.LoopType.All, Whole(layer))[0];
        // The map is 32 wide and its wall spans 0 to 16, so the copy to the left begins at 0 - 32.
        Assert.Contains(walls.Vertices, line => line.Min(p => p.X) == -32); // the last column stands before the first one, too
        // Shape 14 is refused here, though the movement grid takes it as a closed cell.
        Assert.Throws<FormatException>(() =>
            MapUtility.ParseMapCollisionGroupData(Group(Layer("GroundCollision", "0e")), MapConstants.LoopType.None, Whole(layer))
        );
    }

    /// <summary>
    /// A strip of .5 lies inside the edge of the 16-unit cell, so its centre is 8 - .25 = 7.75 from
    /// the middle.
    /// </summary>
    [Theory]
    [InlineData(2, 16, .5f, 0, 7.75f)]
    [InlineData(3, .5f, 16, 7.75f, 0)]
    [InlineData(4, 16, .5f, 0, -7.75f)]
    [InlineData(5, .5f, 16, -7.75f, 0)]
    [InlineData(1, 16, 16, 0, 0)]
    public void A_wall_alone_has_its_size(int id, float width, float height, float x, float y)
    {
        using var host = new Host(new() { Hidden = true });
        var box = new Node("wall").Add<BoxShape>();
        MapUtility.SetBoxCollision((MapConstants.CollisionId)id, box);
        Assert.Equal((new(width, height), new(x, y)), (box.Size, box.Offset));
    }
}
