using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Area = Engine.Area;

namespace Vorn.Map;

/// <summary>All that is drawn of a map.</summary>
public sealed partial class MapTileGroupData(MapRange mapRange, MapTileGroupLayerData[] layers, Vector2[][] texUVTable)
{
    /// <summary>The picture with the tiles.</summary>
    public partial Texture? TileTexture { get; set; }

    /// <summary>Tiles, then water, then pictures.</summary>
    public MapTileGroupLayerData[] MapTileGroupLayerDatas => layers;

    /// <summary>The ground without what stands there, for the view from above; empty where it is the same.</summary>
    public MapTileGroupLayerData[] Above { get; init; } = [];

    /// <summary>The corners of each tile on the picture: top left, top right, bottom left, bottom right. 0 is at the top.</summary>
    public Vector2[][] TexUVTable => texUVTable;
    public MapTileGroupProperty? Property { get; init; }
    public MapWaterGroupProperty? WaterGroupProperty { get; init; }
    public bool IsExistWaterLayer { get; init; }

    /// <summary>Whether something shines through a part of the tile, though not through all of it.</summary>
    public bool IsSoft(int tile) => tile < (soft ??= [.. FindSoft()]).Length && soft[tile];

    bool[]? soft;

    IEnumerable<bool> FindSoft()
    {
        if (TileTexture is not { } picture)
            return [];
        byte[] pixels = picture.Read();
        return texUVTable.Select(corners =>
        {
            int left = Pixel(corners[0].X, picture.Width),
                right = Pixel(corners[3].X, picture.Width),
                bottom = Pixel(1 - corners[3].Y, picture.Height),
                top = Pixel(1 - corners[0].Y, picture.Height);
            for (int y = bottom; y < top; y++)
            for (int x = left; x < right; x++)
                if (pixels[(y * picture.Width + x) * 4 + 3] is > 0 and < 243)
                    return true;
            return false;
        });
        static int Pixel(float share, int size) => Math.Clamp((int)MathF.Round(share * size), 0, size);
    }

    public MapTileGroupLayerData? GetLayerGroupByLayerName(string layerName) => Array.Find(layers, l => l.LayerName == layerName);

    /// <summary>The moving tiles in a part of the world, which is known by its left and upper edge; without a floor, those of all floors.</summary>
    public List<MapTileUVData> GetMapTileUVList(Area part, Layer? layer = null)
    {
        var found = new List<MapTileUVData>();
        float left = part.X / MapConstants.DotPerCell + mapRange.width / 2f,
            top = mapRange.height / 2f - part.Y / MapConstants.DotPerCell;
        for (
            int row = (int)MathF.Ceiling(Math.Max(0, top));
            row < mapRange.height && row < top + part.Height / MapConstants.DotPerCell;
            row++
        )
        for (
            int column = (int)MathF.Ceiling(Math.Max(0, left));
            column < mapRange.width && column < left + part.Width / MapConstants.DotPerCell;
            column++
        )
            foreach (var l in layers)
                if (
                    l.SceneryId == MapConstants.SceneryId.InsideView
                    && (layer is null || l.Layer == layer)
                    && l.MapTileUvDatas[column + row * mapRange.width] is { IsExistAnimation: true } cell
                )
                    found.Add(cell);
        return found;
    }
}
