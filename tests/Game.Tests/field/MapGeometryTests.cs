/*
 * Pins down the arithmetic by which MapUtility, MapRange and the transportation table turn layer
 * names, depths, cells, directions and looping positions into one another. A cell is 16 units
 * wide, and a range is centred on the world's origin with y pointing up, while cell rows count
 * downwards. The tests need no tables and no host. They stand apart from each other, and just the
 * walk around the map depends on the order of its calls, because its corrector remembers the last
 * position.
 */
using System.Numerics;
using Engine;
using Vorn.Map;
using static Vorn.Map.MapConstants;

namespace Game.Tests.Field;

public sealed class MapGeometryTests
{
    /// <summary>
    /// The three lookups answer separately, so a name can have a depth without a floor: FarBGLayer2
    /// gives Default but 460. Case counts, as groundlayer falls back to Default, 0 and None.
    /// CeilAttribute belongs to the ceiling while CeilCollision does not.
    /// </summary>
    [Theory]
    [InlineData("BottomLayer", Layer.BottomLayer, 350, SceneryId.InsideView)]
    [InlineData("GroundWater", Layer.GroundLayer, 250, SceneryId.InsideView)]
    [InlineData("UpperCollision", Layer.UpperLayer, 0, SceneryId.None)]
    [InlineData("CeilAttribute", Layer.CeilLayer, 0, SceneryId.None)]
    [InlineData("CeilCollision", Layer.Default, 0, SceneryId.None)]
    [InlineData("groundlayer", Layer.Default, 0, SceneryId.None)]
    [InlineData("FarBGLayer2", Layer.Default, 460, SceneryId.DistantView)]
    [InlineData("NearBGLayer", Layer.Default, -10, SceneryId.CloseView)]
    public void A_layers_name_tells_its_place(string name, Layer floor, int z, SceneryId scenery) =>
        Assert.Equal(
            (floor, z, scenery),
            (MapUtility.GetLayerByLayerName(name), MapUtility.GetBgZOrderByLayerName(name), MapUtility.GetSceneryByLayerName(name))
        );

    [Fact]
    public void Depths_lead_back_to_floors()
    {
        foreach (var floor in (Layer[])[Layer.BottomLayer, Layer.GroundLayer, Layer.UpperLayer, Layer.CeilLayer])
            Assert.Equal(floor, MapUtility.GetLayerByZOrder(MapUtility.GetOnLayerZOrderByLayer(floor)));
        Assert.Equal((49, 0), (MapUtility.GetOnLayerZOrderByLayer(Layer.CeilLayer), MapUtility.GetOnLayerZOrderByLayer(Layer.TileMap)));
        // 350 is the background depth of BottomLayer, not the depth of things standing on it, so
        // it leads to no floor.
        Assert.Equal((Layer.Default, Layer.Default), (MapUtility.GetLayerByZOrder(350), MapUtility.GetLayerByInt(3)));
        Assert.Equal(
            ("CeilLayer", ""),
            (MapUtility.GetTileLayerNameByLayer(Layer.CeilLayer), MapUtility.GetCollisionLayerNameByLayer(Layer.CeilLayer))
        );
    }

    [Fact]
    public void Cells_and_world_convert_both_ways()
    {
        var range = new MapRange(0, 0, 40, 20);
        // 40 by 20 cells span -320 to 320 and 160 down to -160. Cell (0, 0) gives its centre, 8
        // units in from the corner: (-312, 152).
        Assert.Equal(new Vector2(-312, 152), range.ToWorld(default));
        Assert.Equal(default, range.ToCell(new(-320, 160)));
        Assert.Equal(new Vector2(39, 19), range.ToCell(new(319.9f, -159.9f)));
        for (int x = 0; x < 5; x++)
            Assert.Equal(new Vector2(x, 2), new MapRange(0, 0, 5, 3).ToCell(new MapRange(0, 0, 5, 3).ToWorld(new(x, 2))));
    }

    /// <summary>
    /// Bit 1 is up, 2 right, 4 down and 8 left, so 3 is up and right.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(3, 1, 1)]
    [InlineData(5, 0, -1)] // up and down: nowhere, so down
    [InlineData(8, -1, 0)]
    public void Sides_add_up_to_a_way(int bits, int x, int y) => Assert.Equal(new Vector2(x, y), MapUtility.TransformDirection(bits));

    [Fact]
    public void Ways_become_bits()
    {
        // The size of a part doesn't matter, just its sign: (.5, -.2) is right and down, 2 + 4 =
        // 6.
        Assert.Equal(
            (6, 0, 9),
            (
                MapUtility.TransformDirectionToInt(new(.5f, -.2f)),
                MapUtility.TransformDirectionToInt(default),
                MapUtility.TransformDirectionToInt(new(-1, 1))
            )
        );
        Assert.Equal(
            (128, 512, 1024),
            (
                MapUtility.GetBinaryNumberByDirection(new(1, 1, 0)),
                MapUtility.GetBinaryNumberByDirection(new(0, 0, -1)),
                MapUtility.GetBinaryNumberByDirection(new(2, 0, 0))
            )
        );
    }

    /// <summary>
    /// The lower edge belongs to the map and the upper one doesn't: 160 becomes -160, while -160
    /// stays. At most one map width is taken off, so 1000 - 640 leaves 360, still outside.
    /// </summary>
    [Theory]
    [InlineData(LoopType.Horizontal, 320, 160, -320, 160)]
    [InlineData(LoopType.Horizontal, -321, 0, 319, 0)]
    [InlineData(LoopType.Horizontal, 1000, 0, 360, 0)]
    [InlineData(LoopType.Vertical, 320, 160, 320, -160)]
    [InlineData(LoopType.Vertical, 0, -160, 0, -160)]
    [InlineData(LoopType.All, -321, -161, 319, 159)]
    [InlineData(LoopType.None, 900, 900, 900, 900)]
    public void Who_leaves_a_map_without_end_comes_in_again(LoopType loop, float x, float y, float toX, float toY) =>
        Assert.Equal(
            new Vector2(toX, toY),
            MapUtility.CorrectionMapAreaRangePos(new MapRange(0, 0, 40, 20).LoopArea(loop), new Vector2(x, y))
        );

    [Fact]
    public void A_walk_around_the_map_is_one_long_way()
    {
        var way = new MapUtility.LoopedPositionCorrector(new(40, 20), default, true, false);
        Assert.Equal(new Vector2(20, 160), way.GetGlobalPos(new(-300, 0)));
        // The step from -300 to 310 is longer than half the map, so it counts as crossing the left
        // edge: 310 + 320 - 640 = -10. Asking again for the same place must not count another
        // round.
        Assert.Equal(new Vector2(-10, 160), way.GetGlobalPos(new(310, 0)));
        Assert.Equal(new Vector2(-1, 0), way.LoopCount);
        Assert.Equal(new Vector2(-10, 160), way.GetGlobalPos(new(310, 0)));
        Assert.Equal(new Vector2(20, 160), way.GetGlobalPos(new(-300, 0)));
    }

    [Fact]
    public void Riding_sets_off_less_than_walking()
    {
        var (feet, ship) = (
            GetTransportationTriggerEnableTable(TransportationType.Player),
            GetTransportationTriggerEnableTable(TransportationType.Ship)
        );
        Assert.Equal([ObjectType.TransportationEventAction], Enum.GetValues<ObjectType>().Where(t => !feet[(int)t]));
        Assert.Equal(
            [ObjectType.Event, ObjectType.TransportationEventAction, ObjectType.RandomEvent],
            Enum.GetValues<ObjectType>().Where(t => ship[(int)t])
        );
    }
}
