using Engine;

namespace Vorn.Map;

/// <summary>A picture with tiles, and which of them move.</summary>
[JsonRecord]
public sealed partial class TileMapTileSetData
{
    public int firstgid;
    public string image = "";
    public int imagewidth,
        imageheight,
        tilewidth,
        tileheight;
    public TileMapTileData[] tiles = [];

    Dictionary<int, TileMapTileAnimData[]>? animations;

    /// <summary>The pictures of a moving tile, all numbered as in the map; null for one that stands still.</summary>
    public TileMapTileAnimData[]? GetTileMapAnimation(int tileId) => (animations ??= Moving()).GetValueOrDefault(tileId);

    Dictionary<int, TileMapTileAnimData[]> Moving()
    {
        var moving = new Dictionary<int, TileMapTileAnimData[]>();
        foreach (var tile in tiles)
            if (tile.animation is { Length: > 0 } frames)
                moving.TryAdd(
                    tile.id + firstgid,
                    Array.ConvertAll(frames, f => new TileMapTileAnimData { tileid = f.tileid + firstgid, duration = f.duration })
                );
        return moving;
    }
}

[JsonRecord]
public sealed partial class TileMapTileData
{
    public int id;
    public TileMapTileAnimData[]? animation;
}

/// <summary>One picture of a moving tile, and how many milliseconds it is shown.</summary>
[JsonRecord]
public sealed partial class TileMapTileAnimData
{
    public int tileid,
        duration;
}
