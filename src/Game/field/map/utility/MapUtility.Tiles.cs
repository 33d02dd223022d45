/*
 * Turns a parsed tile map into what the field draws and places: layers of cells with shaders and
 * counts per tileset, a table of texture corners, and objects with world positions. A MapRange in
 * cells, such as ParseMapRange yields, has to be known first, because tiles and objects are
 * shifted by its origin. Cells cuts that range out of a layer, and Count then tallies the cells
 * cut out, not the whole layer.
 */
using System.Numerics;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class MapUtility
{
    const string opaqueShader = "MapOpaqueTileShader",
        opaqueWaterShader = "MapWaterOpaqueTileShader",
        transparentShader = "MapTransparentTileShader";

    /// <summary>Makes what is drawn of a map out of its file.</summary>
    public static MapTileGroupData ParseMapTileGroupData(TileMapData tileMap, LoopType loopType, MapRange mapRange)
    {
        // The tile group is required and its absence throws; the groups for water and above may be
        // missing and then add no layers.
        var tiles = tileMap.GetLayerByGroupName(TileMapGroupLyaerName)
            ?? throw new FormatException($"The map has no group \"{TileMapGroupLyaerName}\"");
        var water = tileMap.GetLayerByGroupName(WaterGroupLayerName);
        TileMapLayerData[] layers = [.. tiles.layers, .. water?.layers ?? []];
        var pictures = tileMap.layers.Where(l => l.IsImage).ToArray();
        // This writes into the parsed layers themselves, so the tileMap passed in is changed: a
        // picture takes on the size of the range.
        foreach (var p in pictures)
            (p.width, p.height) = (mapRange.width, mapRange.height);
        // Layers are worked on in parallel, and AsOrdered keeps them in the file's order. Layer
        // and what it calls must therefore just read the shared tileMap, not change it.
        return new(
            mapRange,
            [.. layers.AsParallel().AsOrdered().Select(Layer), .. pictures.Select(p => new MapTileGroupLayerData(p, loopType))],
            TileCorners(tileMap.tilesets)
        )
        {
            Above = [.. (tileMap.GetLayerByGroupName(AboveGroupLayerName)?.layers ?? []).Select(Layer)],
            Property = tiles.properties is null ? null : new(tiles.properties),
            WaterGroupProperty = water?.properties is null ? null : new(water.properties),
            IsExistWaterLayer = water != null,
        };

        MapTileGroupLayerData Layer(TileMapLayerData layer)
        {
            // What is left of the name ties a ground layer to its water: "Layer2" gives "2", so a
            // water layer named "Water2" puts it in water and it gets the water shader.
            string floor = layer.name.Replace("Layer", "");
            bool isInWater = !layer.name.Contains("Water") && water?.layers.Any(w => w.name.Contains(floor)) == true;
            var cells = Cells(layer, tileMap, mapRange);
            return new(layer, cells, Count(cells, tileMap.tilesets), isInWater ? opaqueWaterShader : opaqueShader, transparentShader);
        }
    }

    static MapTileUVData[] Cells(TileMapLayerData layer, TileMapData tileMap, MapRange range)
    {
        var first = new Dictionary<int, MapTileUVData>();
        var cells = new MapTileUVData[range.width * range.height];
        for (int i = 0; i < cells.Length; i++)
        {
            // The range must lie within the layer. With a range at x 2, y 1 and 3 wide in a layer
            // 10 wide, cell 4 is column 1 of row 1, so it reads index (1 + 1) * 10 + 2 + 1 = 23.
            int tile = layer.data[(range.y + i / range.width) * layer.width + range.x + i % range.width];
            if (!first.TryGetValue(tile, out var like))
                first[tile] = cells[i] = new(tile, tileMap.tilesets.FirstOrDefault()?.GetTileMapAnimation(tile));
            else
                cells[i] = like.IsExistAnimation ? like.Another() : like; // what moves may have to wait on its own
        }
        return cells;
    }

    /// <summary>
    /// Sorted downwards, the first number not above the tile's names its set. With first numbers
    /// 101 and 1, tile 150 stops at slot 0 and tile 50 at slot 1; tile 0 passes both and falls into
    /// the extra last slot, which is not returned.
    /// </summary>
    static Dictionary<int, TilesetCount> Count(MapTileUVData[] cells, TileMapTileSetData[] tilesets)
    {
        int[] firsts = [.. tilesets.Select(t => t.firstgid).OrderDescending()];
        int[] counts = new int[firsts.Length + 1];
        foreach (var cell in cells)
        {
            int set = 0;
            while (set < firsts.Length && firsts[set] > cell.TileId)
                set++;
            counts[set]++;
        }
        // Index ties each number to its slot before Reverse turns the order upwards, so the counts
        // still fit. A set without cells here gets no entry.
        return firsts
            .Index()
            .Reverse()
            .Where(f => counts[f.Index] > 0)
            .ToDictionary(f => f.Item, f => new TilesetCount(f.Item, counts[f.Index]));
    }

    /// <summary>The corners lie a hair within the tile, so that no neighbour shines through.</summary>
    static Vector2[][] TileCorners(TileMapTileSetData[] tilesets)
    {
        // One entry stands ahead of the tiles, so the first tile of the first set with an image
        // gets index 1.
        var table = new List<Vector2[]> { new Vector2[UnitVertexLength] };
        foreach (var set in tilesets.Where(t => t.image != ""))
        {
            float u = Inset(.02f, set.imagewidth),
                v = Inset(.01f, set.imageheight);
            // A tile size of zero gives no rows or columns, instead of a division by zero.
            int rows = set.tileheight == 0 ? 0 : set.imageheight / set.tileheight,
                columns = set.tilewidth == 0 ? 0 : set.imagewidth / set.tilewidth;
            for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                // Corners are shares of the image: in 4 columns, column 1 runs from .25 + u to .5
                // - u.
                float left = u + (float)column / columns,
                    right = (column + 1f) / columns - u,
                    top = v + (float)row / rows,
                    bottom = (row + 1f) / rows - v;
                table.Add([new(left, top), new(right, top), new(left, bottom), new(right, bottom)]);
            }
        }
        return [.. table];
        // Rounds down to steps of .00001: a share of .02 on 256 dots is .000078 and becomes
        // .00007.
        static float Inset(float share, int size) => size == 0 ? 0 : MathF.Floor(share / size * 100000) * .00001f;
    }

    /// <summary>The things on each floor of a map, with their places in the world.</summary>
    public static MapObjectGroupData[] ParseMapObjectGroupData(TileMapLayerGroupData objectLayerGroup, MapRange mapRange) =>
        Array.ConvertAll(objectLayerGroup.layers, layer =>
        {
            var floor = GetLayerByLayerName(layer.name);
            return new MapObjectGroupData(Array.ConvertAll(layer.objects, o =>
                {
                    var property = new MapObjectProperty(o.id);
                    // Custom properties are read first, so the assignments below win over anything
                    // they set in the same fields.
                    ParseTileMapCustomPropertyData(property, o.properties);
                    property.TilePos = new(o.x - mapRange.x * DotPerCell, o.y - mapRange.y * DotPerCell);
                    // Moves the origin to the middle of the range and turns y upwards; o.y counts
                    // as the lower edge. In a range of 320 by 320 dots, a thing of 32 by 32 at
                    // TilePos (32, 48) comes to (-112, 128).
                    property.pos = new(
                        property.TilePos.X - mapRange.width * DotPerCell / 2 + o.width / 2,
                        mapRange.height * DotPerCell / 2 - property.TilePos.Y + o.height / 2,
                        GetOnLayerZOrderByLayer(floor)
                    );
                    property.origin_width = o.width;
                    property.origin_height = o.height;
                    property.polygonDatas = o.polygon;
                    property.polyLineDatas = o.polyline;
                    property.name = o.name;
                    return property;
                }), floor, layer.name, new(DotPerCell));
        });

    /// <summary>A designer may mark the part of the map that is played on; otherwise it is the whole.</summary>
    public static MapRange ParseMapRange(TileMapLayerGroupData objectLayerGroup, MapRange whole)
    {
        // Property values are compared as text, so the number of the type is written out as text
        // too.
        string kind = $"{(int)ObjectType.MapRange}";
        // The first marked object in layer order wins, and its dots are turned into cells.
        foreach (var layer in objectLayerGroup.layers)
            if (Array.Find(layer.objects, o => o.GetPropertyByName("object_type")?.value == kind) is { } o)
                return new(o.x / DotPerCell, o.y / DotPerCell, o.width / DotPerCell, o.height / DotPerCell);
        return whole;
    }
}
