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
    public bool IsSoft(int tile) => LookOf(tile).IsSoft;

    /// <summary>Whether the tile hides somebody behind it. A candle, a post or the tip of a fir doesn't.</summary>
    public bool Hides(int tile) => LookOf(tile).Hides;

    (bool IsSoft, bool Hides)[]? looks;

    (bool IsSoft, bool Hides) LookOf(int tile) => tile < (looks ??= [.. FindLooks()]).Length ? looks[tile] : default;

    IEnumerable<(bool IsSoft, bool Hides)> FindLooks()
    {
        const int dense = 243,
            enough = 5; // a fifth of it
        if (TileTexture is not { } picture)
            return [];
        byte[] pixels = picture.Read();
        return texUVTable.Select(corners =>
        {
            int left = Pixel(corners[0].X, picture.Width),
                right = Pixel(corners[3].X, picture.Width),
                bottom = Pixel(1 - corners[3].Y, picture.Height),
                top = Pixel(1 - corners[0].Y, picture.Height),
                hidden = 0;
            bool isSoft = false;
            for (int y = bottom; y < top; y++)
            for (int x = left; x < right; x++)
            {
                byte alpha = pixels[(y * picture.Width + x) * 4 + 3];
                isSoft |= alpha is > 0 and < dense;
                hidden += alpha < dense ? 0 : 1;
            }
            return (isSoft, hidden * enough > (right - left) * (top - bottom));
        });
        static int Pixel(float share, int size) => Math.Clamp((int)MathF.Round(share * size), 0, size);
    }

    public MapTileGroupLayerData? GetLayerGroupByLayerName(string layerName) => Array.Find(layers, l => l.LayerName == layerName);

    /// <summary>
    /// Where on the picture the water of each cell begins, in pixels from the lower left: red and green, and both in steps of 256 as blue and alpha. The water
    /// shader reads the tiles by it, as a picture of a whole land would be too large for small cards.
    /// </summary>
    /// <param name="floor">From 0, the bottom, to 3, the ceiling.</param>
    public Texture? WaterCells(int floor)
    {
        string name = waterLayers[floor];
        if (waterCells[name] is { } cells)
            return cells;
        return TileTexture is { } tiles && GetLayerGroupByLayerName(name) is { } water
            ? waterCells[name] = new(name, mapRange.width, mapRange.height, Places(water.MapTileUvDatas, tiles)) { Wrap = Wrap.Repeat }
            : null;
    }

    static readonly string[] waterLayers =
    [
        MapConstants.BottomWaterLayerName,
        MapConstants.GroundWaterLayerName,
        MapConstants.UpperWaterLayerName,
        MapConstants.CeilWaterLayerName,
    ];
    readonly LiveMap<string, Texture> waterCells = new();

    byte[] Places(MapTileUVData[] cells, Texture tiles)
    {
        byte[] places = new byte[cells.Length * 4];
        for (int i = 0; i < cells.Length; i++)
        {
            var place = places.AsSpan((mapRange.height - 1 - i / mapRange.width) * mapRange.width * 4 + i % mapRange.width * 4, 4);
            int tile = cells[i].GetCurrentTileId(0);
            if (tile == 0)
            {
                place.Fill(byte.MaxValue);
                continue;
            }
            int left = (int)MathF.Round(texUVTable[tile][2].X * tiles.Width),
                bottom = (int)MathF.Round((1 - texUVTable[tile][2].Y) * tiles.Height);
            (place[0], place[1], place[2], place[3]) = ((byte)left, (byte)bottom, (byte)(left >> 8), (byte)(bottom >> 8));
        }
        return places;
    }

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
