/*
 * Checks the animation clock of single map tiles and the conversion of a tile map into layers that
 * can be drawn. The clock tests hand the same static frames to MapTileUVData and read the tile for
 * a given time, with and without a trigger. The last test builds a small map in memory, parses it
 * with MapUtility and looks at layer order, tile counts, texture corners and the search for
 * animated tiles.
 */
using System.Numerics;
using Vorn.Map;

namespace Game.Tests.Field;

public sealed class TileTests
{
    /// <summary>
    /// One round lasts 400 milliseconds. The tests share this array, so code under test must
    /// reverse a copy and not the array itself.
    /// </summary>
    static readonly TileMapTileAnimData[] frames =
    [
        new() { tileid = 1, duration = 100 },
        new() { tileid = 2, duration = 100 },
        new() { tileid = 3, duration = 200 },
    ];

    [Fact]
    public void Moving_tiles_follow_one_clock()
    {
        var tile = new MapTileUVData(1, frames);
        // The end of a frame still belongs to it: 100 shows tile 1. The end of the round does not,
        // as 400 starts again with tile 1.
        Assert.Equal([1, 1, 1, 2, 3, 3, 1], new[] { 0, 50, 100, 150, 250, 399, 400 }.Select(t => tile.GetCurrentTileId(t)));
        // 900 - 400 leaves 500, which is past the end of a round and shows the last frame. Adding
        // 10 takes off the second round and leaves 110, in the second frame.
        tile.AddElapsedMilliSecond(900); // at most one round is taken off at a time
        Assert.Equal((1, 3), (tile.LoopCount, tile.GetCurrentTileId(0)));
        tile.AddElapsedMilliSecond(10);
        Assert.Equal((2, 2), (tile.LoopCount, tile.GetCurrentTileId(0)));
    }

    [Fact]
    public void A_tile_may_wait_for_its_turn()
    {
        var tile = new MapTileUVData(1, frames);
        // The frames now run 3, 2, 1 with 200, 100 and 100 milliseconds. Time given before
        // PermitAnimation is not counted, so the 150 are lost.
        tile.InitTrigger(isLoop: false, isReverse: true);
        tile.AddElapsedMilliSecondIfNeed(150);
        Assert.Equal((3, 3), (tile.TileId, tile.GetCurrentTileId(150)));
        tile.PermitAnimation();
        // The 2 makes frames last twice as long: 500 milliseconds count as 250 and fall on tile 2.
        // After 900 the round of 800 is over, and without a loop the tile stays on its last frame.
        tile.PlaySetting(null, 2);
        tile.AddElapsedMilliSecondIfNeed(500);
        Assert.Equal((2, false), (tile.GetCurrentTileId(0), tile.IsFinishedAnimation));
        tile.AddElapsedMilliSecondIfNeed(400);
        Assert.Equal((1, true, 1), (tile.GetCurrentTileId(0), tile.IsFinishedAnimation, tile.LoopCount));
        tile.SetReverse(true);
        // Setting the same value again must not turn the frames back.
        tile.SetReverse(true);
        Assert.Equal(1, tile.TileAnimDatas![0].tileid);
        // Reset restores the order from InitTrigger and takes the permission back: at 250 the
        // running tile would show 2, but it waits on 3.
        tile.Reset();
        Assert.Equal((3, 3, 0), (tile.TileAnimDatas![0].tileid, tile.GetCurrentTileId(250), tile.LoopCount));
        Assert.Equal(1, frames[0].tileid);
    }

    [Fact]
    public void A_tile_map_becomes_layers_to_draw()
    {
        TileMapLayerData Layer(string name, params int[] data) =>
            new()
            {
                name = name,
                width = 2,
                height = 2,
                data = data,
            };
        var map = new TileMapData
        {
            width = 2,
            height = 2,
            tilewidth = 16,
            tileheight = 16,
            tilesets =
            [
                new()
                {
                    // The image holds 16 by 32 tiles, numbers 1 to 512, so 512 is its last tile
                    // and 513 starts the next set. Tile ids inside a set count from 0: id 4 is
                    // number 5 on the map.
                    firstgid = 1,
                    image = "a.png",
                    imagewidth = 256,
                    imageheight = 512,
                    tilewidth = 16,
                    tileheight = 16,
                    tiles = [new() { id = 4, animation = [new() { tileid = 4, duration = 9 }] }],
                },
                new() { firstgid = 513 },
            ],
            layers =
            [
                new() { name = "TileGroup", layers = [Layer("GroundLayer", 0, 5, 5, 600), Layer("UpperLayer", 1, 1, 1, 512)] },
                new()
                {
                    name = "FarBGLayer2",
                    type = "imagelayer",
                    image = "sky.png",
                },
                new() { name = "WaterGroup", layers = [Layer("GroundWater", 0, 0, 0, 0)] },
            ],
        };
        var group = MapUtility.ParseMapTileGroupData(map, MapConstants.LoopType.None, new(0, 0, 2, 2));
        // The image layer comes after the tile layers, even those of a group listed behind it, and
        // has no tile property, hence the blank at its end.
        Assert.Equal(
            ["GroundLayer MapWaterOpaqueTileShader", "UpperLayer MapOpaqueTileShader", "GroundWater MapOpaqueTileShader", "FarBGLayer2 "],
            group.MapTileGroupLayerDatas.Select(l => $"{l.LayerName} {l.MapTileProperty?.opaque_shader}")
        );
        var (ground, upper) = (group.MapTileGroupLayerDatas[0], group.MapTileGroupLayerDatas[1]);
        // Number 0 is an empty cell and is not counted; 600 belongs to the set that starts at 513.
        Assert.Equal([new(1, 2), new(513, 1)], ground.TilesetCountList.Values);
        Assert.Equal(new(1, 4), Assert.Single(upper.TilesetCountList.Values));
        Assert.Equal(
            (2, false, 2),
            (ground.MapTileUvDatasExistAnim.Length, upper.IsExistChipAnim, group.MapTileGroupLayerDatas[3].SceneryProperty!.id)
        );
        Assert.Equal([5], ground.MapTileUvDatasExistAnim[0].TileAnimDatas!.Select(f => f.tileid));

        var tile = group.TexUVTable[17]; // the first one of the second row
        // A tile is 1/16 wide and 1/32 high in the texture. The corners are drawn in a little from
        // its edges, so that sampling does not pick up the neighbouring tile.
        Assert.All([(tile[0], new Vector2(7e-5f, 1 / 32f + 1e-5f)), (tile[3], new(.0625f - 7e-5f, 2 / 32f - 1e-5f))], corner =>
            Assert.True(Vector2.Distance(corner.Item1, corner.Item2) < 1e-7f)
        );

        // The search returns animated tiles that lie in the area. The lower half of the map holds
        // just the second of them, and the upper layer has none.
        Assert.Equal(ground.MapTileUvDatasExistAnim, group.GetMapTileUVList(new(-16, 16, 32, 32)));
        Assert.Equal(ground.MapTileUvDatasExistAnim[1..], group.GetMapTileUVList(new(-16, 0, 32, 16), Engine.Layer.GroundLayer));
        Assert.Empty(group.GetMapTileUVList(new(-16, 16, 32, 32), Engine.Layer.UpperLayer));
    }
}
