/*
 * Gathers the animated tiles of a map into numbered groups, each of which is shown or reset as
 * one. Groups come from CreateAll, as the constructor is private; it reads their numbers from the
 * hidden passage layers. Show and Hide then act on the same tile objects that the drawn layers
 * hold.
 */
using Engine;

namespace Vorn.Map;

/// <summary>Moving tiles that show a hidden way, or hide it again. They wait until it is found.</summary>
public sealed class HiddenPassageGroup
{
    public int GroupId { get; }
    public MapTileUVData[] MapTileUVDatas { get; }

    HiddenPassageGroup(int groupId, MapTileUVData[] mapTileUVDatas)
    {
        (GroupId, MapTileUVDatas) = (groupId, mapTileUVDatas);
        foreach (var tile in mapTileUVDatas)
            tile.InitTrigger(false, false);
    }

    /// <summary>All tiles at once, without the pictures between.</summary>
    public void Show()
    {
        foreach (var tile in MapTileUVDatas)
        {
            // The animation is permitted first, then its time jumps to the full length.
            tile.PermitAnimation();
            tile.SetElapsedMilliSecond(tile.AnimPlaybackTotalMilliSecond);
        }
    }

    public void Hide()
    {
        foreach (var tile in MapTileUVDatas)
            tile.Reset();
    }

    /// <summary>The groups of a map by their numbers, which its file tells for each cell.</summary>
    public static OrderedMap<int, HiddenPassageGroup> CreateAll(MapAssetData data)
    {
        var tiles = new OrderedMap<int, List<MapTileUVData>>();
        var range = data.MapRange;
        foreach (var layer in data.HiddenPassageLayerGroupData?.layers ?? [])
            for (var floor = Layer.BottomLayer; floor <= Layer.CeilLayer; floor++)
            {
                if (
                    data.TileInfo!.MapTileGroupData.GetLayerGroupByLayerName(MapUtility.GetTileLayerNameByLayer(floor))
                    is not { IsExistChipAnim: true } drawn
                )
                    continue;
                for (int i = 0; i < drawn.MapTileUvDatas.Length; i++)
                {
                    // The layer is read from where the map's range begins in it. With a range of
                    // width 20 at (2, 1) and a layer 30 wide, tile 45 is column 5, row 2, so the
                    // index is 7 + 3 * 30 = 97.
                    int group = layer.data[range.x + i % range.width + (range.y + i / range.width) * layer.width];
                    if (group <= 0 || !drawn.MapTileUvDatas[i].IsExistAnimation)
                        continue;
                    // Tiles of one number share a list across floors and layers.
                    if (!tiles.TryGetValue(group, out var list))
                        tiles[group] = list = [];
                    list.Add(drawn.MapTileUvDatas[i]);
                }
            }
        return new(tiles.Select(t => KeyValuePair.Create(t.Key, new HiddenPassageGroup(t.Key, [.. t.Value]))));
    }
}
