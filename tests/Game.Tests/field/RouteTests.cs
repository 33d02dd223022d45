/*
 * Checks how MapRouteSearcher finds ways over hand-drawn grids and how MapUtility prepares such
 * grids. Grids turns text into cell values and Way runs a search and writes the result as short
 * text, so a whole route can be compared at a glance. Only the last test needs a Host, because it
 * places real entities on nodes and looks at the combined grid instead of a route.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Map;
using static Vorn.Map.MapConstants;

namespace Game.Tests.Field;

[Trait("Speed", "Slow")]
public sealed class RouteTests
{
    /// <summary>Free cells and walls, floor by floor; "U" leads a floor up.</summary>
    static List<int[,]> Grids(params string[] floors) =>
        [
            .. floors.Select(floor =>
            {
                string[] rows = floor.Split('/');
                // Column first, then row. The width is that of the first row, so a longer row
                // after it would run out of the array.
                var grid = new int[rows[0].Length, rows.Length];
                for (int y = 0; y < rows.Length; y++)
                for (int x = 0; x < rows[y].Length; x++)
                    grid[x, y] = rows[y][x] switch
                    {
                        '#' => 0,
                        'U' => 15 | CollisionBitFloorUp,
                        _ => 15,
                    };
                return grid;
            }),
        ];

    /// <summary>
    /// Each cell is its digits without a gap: 2,0 on floor 1 of several is "201", and -1,0 on a
    /// single floor is "-10". Where the search returns null it says "none".
    /// </summary>
    static string Way(List<int[,]> grids, Vector3 start, Vector3 end, bool collision = true, Vector3 middle = default) =>
        MapRouteSearcher.Search(grids, middle, start, end, collision) is { } way
            ? string.Join(' ', way.Select(c => $"{c.X}{(grids.Count > 1 ? $"{c.Y}{c.Z}" : $"{c.Y}")}"))
            : "none";

    /// <summary>
    /// The last case ends on a wall itself. In the first the way takes only straight steps, since
    /// plain cells carry no bits for slanting ones.
    /// </summary>
    [Theory]
    [InlineData("..../....", "01 30", "01 00 10 20 30")]
    [InlineData(".#../....", "00 20", "00 01 11 21 20")]
    [InlineData(".#../.#..", "00 20", "none")]
    [InlineData("...#/....", "00 30", "none")]
    public void A_walker_goes_around_walls(string floor, string ends, string way)
    {
        // Reads two digits from the given index: in "01 30" the start is at 0 and the end at 3,
        // behind the space.
        Vector3 At(int i) => new(ends[i] - '0', ends[i + 1] - '0', 0);
        Assert.Equal(way, Way(Grids(floor), At(0), At(3)));
    }

    [Fact]
    public void Slantwise_ways_need_both_cells()
    {
        var grids = Grids("../..");
        // Only the lower left cell allows the slanting step so far, so the way still goes around
        // by 00; the upper right one has to allow it back.
        grids[0][0, 1] |= CollisionBitRightUp;
        Assert.Equal("01 00 10", Way(grids, new(0, 1, 0), new(1, 0, 0)));
        grids[0][1, 0] |= CollisionBitLeftDown;
        Assert.Equal("01 10", Way(grids, new(0, 1, 0), new(1, 0, 0)));
    }

    [Fact]
    public void Stairs_lead_up_and_nobody_goes_on_below_them()
    {
        var floors = Grids("..U./####", "..../####");
        // At 2,0 the way changes floor and keeps its cell, from 200 to 201. The next check asks
        // for the cell behind the stairs on the lower floor, which cannot be reached past them.
        Assert.Equal("000 100 200 201 301", Way(floors, new(0, 0, 0), new(3, 0, 1)));
        Assert.Equal("none", Way(floors, new(0, 0, 0), new(3, 0, 0)));
        Assert.Equal("000 100 200 300", Way(Grids("....", "...."), new(0, 0, 0), new(3, 0, 1))); // below the place that cannot be reached
    }

    [Fact]
    public void A_way_may_lead_over_the_edge_of_the_map()
    {
        // The row of 40 cells is laid out three times and middle points to the second copy. So -1
        // is a valid cell, the last one of the copy before.
        var grids = MapUtility.CreateLoopMappingData(Grids(new string('.', 40)), 3, 1);
        Assert.Equal("10 00 -10", Way(grids, new(1, 0, 0), new(-1, 0, 0), true, new(40, 0, 0)));
        // On the loop 39 is the same column as -1, but here it is asked for as 38 cells to the
        // right.
        Assert.Equal("none", Way(grids, new(1, 0, 0), new(39, 0, 0), true, new(40, 0, 0))); // too far to look for the long way
        // The message must name the start as the caller gave it, without the shift by middle.
        Assert.Contains(
            "(90.00, 0.00, 0.00)",
            Assert.Throws<MapRouteSearchException>(() => Way(grids, new(90, 0, 0), new(1, 0, 0), true, new(40, 0, 0))).Message
        );
    }

    [Fact]
    public void Who_stands_on_the_map_is_in_the_way()
    {
        using var host = new Host(new() { Hidden = true });
        var range = new MapRange(0, 0, 8, 1);
        FieldEntity On(int x, PropertyEntity property, bool isTrigger = false)
        {
            var node = new Node("thing") { Layer = Layer.GroundLayer, Place = new(range.ToWorld(new(x, 0)), 249) };
            FieldEntity entity = isTrigger ? node.Add<EventTriggerEntity>() : node.Add<FieldEntity>();
            (entity.Property, property.MyLayer) = (property, (int)Layer.GroundLayer);
            return entity;
        }
        // Positions are pixels, 16 to a cell, and y 16 is the lower edge of row 0.
        MapObjectProperty Of(ObjectType type, int x) => new(x) { object_type = (int)type, TilePos = new(x * 16, 16) };
        FieldEntity[] things =
        [
            On(0, new PropertyDefaultEntity(Of(ObjectType.Entity, 0)) { Collision = true }),
            On(1, new PropertyDefaultEntity(Of(ObjectType.Entity, 1))),
            On(2, new PropertyGotoMap(Of(ObjectType.GotoMap, 2)) { MapId = 1 }, true),
            On(3, new PropertyGotoMap(Of(ObjectType.GotoMap, 3)) { MapId = 2 }, true),
            On(4, new PropertyColliderEntity(Of(ObjectType.CollisionEntity, 4)) { CollisionType = CollisionId.THROUGH_HORIZONTAL }),
            On(5, new PropertyToLayer(Of(ObjectType.ToLayer, 5)) { Layer = 2 }, true),
            On(6, new PropertyEntity(Of(ObjectType.IgnoreRoute, 6)) { ObjectId = 7 }),
            On(20, new PropertyDefaultEntity(Of(ObjectType.Entity, 20)) { Collision = true }),
        ];
        var free = Grids("........", "........", "........");
        // The last argument is the goal. Cells 2 and 3 both lead to another map, but only the one
        // that is the goal stays open.
        var now = MapUtility.CombineEntityMappingData(free, range, things, new(0, 0, 1), new(3, 0, 1));
        // From the left: an obstacle, one without collision, an exit, the exit that is the goal,
        // one passable sideways, a change of layer, a cell routes shall avoid, and a free one. The
        // obstacle at 20 lies outside the range of 8 and must leave no trace.
        Assert.Equal([0, 15, 0, 15, 6, 15 | 256, 0, 15], Enumerable.Range(0, 8).Select(x => now[1][x, 0]));
        // The grid that was passed in keeps its open cell where the result has a wall, so it can
        // be used again.
        Assert.Equal(15, free[1][0, 0]);
    }
}
