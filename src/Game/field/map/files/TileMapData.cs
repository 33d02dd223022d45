using Engine;

namespace Vorn.Map;

// The files of the map's editor. Layers and objects are counted in cells and pixels from the upper left corner; tiles are numbered from 1 on, 0 is none.

/// <summary>A whole map as the editor writes it: what is seen of it.</summary>
[JsonRecord]
public sealed partial class TileMapData
{
    public int width,
        height,
        tilewidth,
        tileheight;
    public TileMapLayerGroupData[] layers = [];
    public TileMapTileSetData[] tilesets = [];

    public TileMapLayerGroupData? GetLayerByGroupName(string groupName) => Array.Find(layers, l => l.name == groupName);

    /// <summary>What there is to see: around a room or a cave every cell is the same one.</summary>
    public MapRange FindRoom()
    {
        var (left, top, right, bottom) = (width, height, -1, -1);
        var layers = GetLayerByGroupName(MapConstants.TileMapGroupLyaerName)?.layers ?? [];
        bool isOpen = Array.TrueForAll(layers, static l => l.data[0] == 0); // a far picture is seen behind its edge
        foreach (var layer in isOpen ? [] : layers)
            for (int i = 0; i < layer.data.Length; i++)
                if (layer.data[i] != layer.data[0])
                {
                    var (y, x) = Math.DivRem(i, width);
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
                }
        return right < 0 ? new(0, 0, width, height) : new(left, top, right + 1 - left, bottom + 1 - top);
    }
}

/// <summary>Layers that belong together, or a picture behind or before the map.</summary>
[JsonRecord]
public sealed partial class TileMapLayerGroupData
{
    public string name = "",
        type = "";
    public TileMapLayerData[] layers = [];

    /// <summary>The file of a picture, and how far it was moved.</summary>
    public string image = "";
    public int offsetx,
        offsety;
    public int width,
        height;
    public TileMapCustomPropertyData[]? properties;

    public bool IsImage => type == "imagelayer";
}

/// <summary>A grid of numbers, or things that stand on the map.</summary>
[JsonRecord]
public sealed partial class TileMapLayerData
{
    public int id;
    public string name = "";
    public int width,
        height;
    public int[] data = [];
    public TileMapObjectData[] objects = [];
    public TileMapCustomPropertyData[]? properties;
}

/// <summary>A thing on the map; what it is stands in its properties.</summary>
[JsonRecord]
public sealed partial class TileMapObjectData
{
    public int id;
    public string name = "";
    public int x,
        y,
        width,
        height;
    public TileMapPolyLineData[]? polygon,
        polyline;
    public TileMapCustomPropertyData[]? properties;

    public TileMapCustomPropertyData? GetPropertyByName(string propertyName) =>
        properties is null ? null : Array.Find(properties, p => p.name == propertyName);
}

/// <summary>A corner of a way, seen from its object.</summary>
[JsonRecord]
public sealed partial class TileMapPolyLineData
{
    public float x,
        y;
}
