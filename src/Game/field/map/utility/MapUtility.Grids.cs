using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Vorn.Data.Master;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Movement grids: for each cell of a floor, in which directions one may leave it. Walkers have three floors, vehicles one.
partial class MapUtility
{
    const int walkingFloors = 3,
        allWays = 1023;

    /// <summary>Writes the ways of one layer of walls into the grid of its floor.</summary>
    public static void ParseCollisionMappingData(
        TileMapLayerData layer,
        int[,] grid,
        bool loopH,
        bool loopV,
        MapRange mapRange,
        Func<int, int>? read = null
    )
    {
        var slopes = new List<(int X, int Y)>();
        for (int y = 0; y < mapRange.height; y++)
        for (int x = 0; x < mapRange.width; x++)
        {
            int tile = Tile(x, y);
            grid[x, y] = tile < CollisionFilter.Length ? CollisionFilter[tile] : 0;
            if (Open(tile) > 0)
                slopes.Add((x, y));
        }

        // Past the open corner of a slope one may walk slantwise, from the cell beside it to the one above or below.
        foreach (var (x, y) in slopes)
        foreach (var rule in DiagonalBinaryInfoList)
        {
            if ((Open(Tile(x, y)) & rule.cmpDirectFilter) != rule.cmpDirectFilter)
                continue;
            var beside = Around(x + rule.adjustX, y);
            var above = Around(x, y + rule.adjustY);
            if (beside is not { } h || above is not { } v)
                continue;
            if (!HasBoth(v, rule.vRevBinaryFilter, rule.vBinaryFilter) || !HasBoth(h, rule.hRevBinaryFilter, rule.vBinaryFilter))
                continue;
            if (Around(x + rule.adjustX, y + rule.adjustY) is not { } d)
                continue;
            bool isOpposite = d != (0, 0) && (Open(Tile(d.X, d.Y)) & rule.cmpRevDirectFilter) == rule.cmpRevDirectFilter;
            if (!isOpposite && !HasBoth(d, rule.hRevBinaryFilter, rule.vRevBinaryFilter))
                continue;
            grid[h.X, h.Y] |= rule.refHorizontalDiagonalBinary;
            grid[v.X, v.Y] |= rule.refVerticalDiagonalBinary;
        }

        int Tile(int x, int y)
        {
            int tile = layer.data[mapRange.x + x + layer.width * (mapRange.y + y)];
            return read is null ? tile : read(tile);
        }
        static int Open(int tile) => tile < DirectCollision.Length ? DirectCollision[tile] : 0;
        bool HasBoth((int X, int Y) cell, int one, int other) => (grid[cell.X, cell.Y] & one) != 0 && (grid[cell.X, cell.Y] & other) != 0;
        (int X, int Y)? Around(int x, int y) =>
            Wrap(x, mapRange.width, loopH) is >= 0 and var column && Wrap(y, mapRange.height, loopV) is >= 0 and var row
                ? (column, row)
                : null;
        static int Wrap(int at, int size, bool loop) =>
            at >= 0 && at < size ? at
            : loop ? (at + size) % size
            : -1;
    }

    /// <summary>The grids of those who walk.</summary>
    public static List<int[,]> ParseMapCollisionMappingData(
        TileMapLayerGroupData collisionGroup,
        MapRange mapRange,
        bool loopH,
        bool loopV
    ) => ParseFloors(collisionGroup, mapRange, loopH, loopV, 0, null);

    /// <summary>The same for hidden passages, to be combined with the others: a cell with one is shut, and a floor without any leaves all ways open.</summary>
    public static List<int[,]> ParseHiddenPassageMappingData(
        TileMapLayerGroupData passageGroup,
        MapRange mapRange,
        bool loopH,
        bool loopV
    ) => ParseFloors(passageGroup, mapRange, loopH, loopV, allWays, tile => Math.Min(tile, 1));

    static List<int[,]> ParseFloors(TileMapLayerGroupData group, MapRange range, bool loopH, bool loopV, int empty, Func<int, int>? read)
    {
        var grids = new List<int[,]>();
        for (int i = 0; i < walkingFloors; i++)
            grids.Add(Filled(range.width, range.height, empty));
        foreach (var layer in group.layers)
        {
            int floor = GetLayerByLayerName(layer.name) - Layer.BottomLayer;
            if (floor is < 0 or >= walkingFloors)
                throw new FormatException($"The layer \"{layer.name}\" belongs to no floor that one walks on");
            ParseCollisionMappingData(layer, grids[floor], loopH, loopV, range, read);
        }
        return Tiled(grids, loopH, loopV);
    }

    static List<int[,]> Tiled(List<int[,]> grids, bool loopH, bool loopV) =>
        loopH || loopV ? CreateLoopMappingData(grids, loopH ? 3 : 1, loopV ? 3 : 1) : grids;

    /// <summary>The grid of a vehicle, on the one floor that it has; feet are a vehicle, too. Some go wherever feet go as well.</summary>
    public static List<int[,]> ParseTransportCollisionMappingData(
        TileMapLayerGroupData vehicleGroup,
        Transportation vehicle,
        MapRange mapRange,
        bool loopH,
        bool loopV
    )
    {
        var layer = Array.Find(vehicleGroup.layers, l => l.id == vehicle.TransportationGroupId)
            ?? throw new FormatException($"The map has no layer {vehicle.TransportationGroupId} for the vehicle {vehicle.Id}");
        var grid = new int[mapRange.width, mapRange.height];
        ParseCollisionMappingData(layer, grid, loopH, loopV, mapRange);
        var own = Tiled([grid], loopH, loopV);
        return vehicle.TypeId != (int)TransportationType.Content || Feet is not { } feet
            ? own
            : CombineMappingDataByOr(own, ParseTransportCollisionMappingData(vehicleGroup, feet, mapRange, loopH, loopV));
    }

    /// <summary>The way to travel that everybody has.</summary>
    public static Transportation? Feet =>
        MasterManager.GetList<Transportation>().FirstOrDefault(t => t.TypeId == (int)TransportationType.Player);

    /// <summary>
    /// New grids with so many copies of the old ones beside and below each other: ways lead over the edge of a map that goes on at its
    /// other side.
    /// </summary>
    public static List<int[,]> CreateLoopMappingData(List<int[,]> grids, int copiesH, int copiesV) =>
        grids.ConvertAll(old =>
        {
            int width = old.GetLength(0),
                height = old.GetLength(1);
            var grid = new int[width * copiesH, height * copiesV];
            Span<int> from = Cells(old),
                to = Cells(grid);
            for (int i = 0; i < width * copiesH * copiesV; i++)
                from.Slice(i / copiesV % width * height, height).CopyTo(to[(i * height)..]); // columns lie one after the other
            return grid;
        });

    /// <summary>New grids with the ways that any, or all, of the given ones have.</summary>
    public static List<int[,]> CombineMappingDataByOr(params ReadOnlySpan<List<int[,]>> lists) => Combine(lists, isOr: true);

    public static List<int[,]> CombineMappingDataByAnd(params ReadOnlySpan<List<int[,]>> lists) => Combine(lists, isOr: false);

    static List<int[,]> Combine(ReadOnlySpan<List<int[,]>> lists, bool isOr)
    {
        var result = lists[0].ConvertAll(g => (int[,])g.Clone());
        foreach (var list in lists[1..])
            for (int floor = 0; floor < result.Count; floor++)
            {
                Span<int> into = Cells(result[floor]),
                    from = Cells(list[floor]);
                for (int i = 0; i < into.Length; i++)
                    into[i] = isOr ? into[i] | from[i] : into[i] & from[i];
            }
        return result;
    }

    static int[,] Filled(int width, int height, int value)
    {
        var grid = new int[width, height];
        Cells(grid).Fill(value);
        return grid;
    }

    static Span<int> Cells(int[,] grid) =>
        MemoryMarshal.CreateSpan(ref Unsafe.As<byte, int>(ref MemoryMarshal.GetArrayDataReference(grid)), grid.Length);
}
