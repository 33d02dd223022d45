using System.Numerics;
using Engine;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Outlines of walls: equal cells that lie together become one shape, stairs of cells for slopes.
partial class MapUtility
{
    const float halfWall = 1 / 32f; // of a cell

    public static MapCollisionGroupData[] ParseMapCollisionGroupData(
        TileMapLayerGroupData collisionGroup,
        LoopType loopType,
        MapRange mapRange
    ) => Array.ConvertAll(collisionGroup.layers, layer =>
        {
            var (ids, outlines) = Outlines(layer, loopType, mapRange);
            return new MapCollisionGroupData(ids, outlines, GetLayerByLayerName(layer.name), layer.name);
        });

    /// <summary>The walls for one kind of vehicle.</summary>
    public static MapCollisionTransportation? ParseCollisionTransportation(
        TileMapLayerGroupData vehicleGroup,
        int id,
        LoopType loopType,
        MapRange mapRange
    )
    {
        if (Array.Find(vehicleGroup.layers, l => l.id == id) is not { } layer)
            return null;
        var (ids, outlines) = Outlines(layer, loopType, mapRange);
        return new(ids, outlines, id);
    }

    /// <summary>The walls of a layer. Around it stands a wall of one cell more; where the map goes on at its other side, the cells of that side.</summary>
    static (CollisionId[] Ids, Vector2[][] Outlines) Outlines(TileMapLayerData layer, LoopType loopType, MapRange range)
    {
        var (loopH, loopV) = GetIsLoop(loopType);
        int width = range.width + 2,
            height = range.height + 2;
        var tiles = new int[width * height];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            bool isRim = !loopH && (x == 0 || x == width - 1) || !loopV && (y == 0 || y == height - 1);
            int column = (x - 1 + range.width) % range.width,
                row = (y - 1 + range.height) % range.height;
            tiles[x + y * width] = isRim ? (int)CollisionId.NoEntry : layer.data[range.x + column + (range.y + row) * layer.width];
        }
        return CallParseCollisionGroup(tiles, width, height);
    }

    /// <summary>The outlines of all groups of equal cells, in a world whose middle is that of the grid.</summary>
    public static (CollisionId[] Ids, Vector2[][] Outlines) CallParseCollisionGroup(ReadOnlySpan<int> tiles, int width, int height)
    {
        int[] left = tiles.ToArray();
        var ids = new List<CollisionId>();
        var outlines = new List<Vector2[]>();
        for (int first = 0; first < left.Length; first++)
        {
            if (left[first] <= 0)
                continue;
            var id = (CollisionId)left[first];
            if ((int)id >= CollisionFilter.Length)
                throw new FormatException($"There is no shape of wall {(int)id}");
            ids.Add(id);
            outlines.Add(Trace(TakeRuns(left, first, width, id), id, width, height));
        }
        return ([.. ids], [.. outlines]);
    }

    /// <summary>Cells beside each other in one row.</summary>
    readonly record struct Run(int Row, int From, int To);

    /// <summary>Takes a run out of the grid, then the one that goes on below it, and so forth.</summary>
    static List<Run> TakeRuns(int[] left, int start, int width, CollisionId id)
    {
        var runs = new List<Run>();
        for (int next = start; next >= 0; )
        {
            int row = next / width,
                from = next % width,
                to = from,
                below = -1;
            for (int i = next; ; i++)
            {
                int under = i + width + CollisionNextLineCombiningAddIndex[(int)id];
                if (
                    below < 0
                    && CollisionVerticalCombiningPossible[(int)id]
                    && under / width == row + 1
                    && under < left.Length
                    && left[under] == (int)id
                )
                    below = under;
                left[i] = 0;
                to = i % width;
                if (!CollisionHorizontalCombiningPossible[(int)id] || to == width - 1 || left[i + 1] != (int)id)
                    break;
            }
            runs.Add(new(row, from, to));
            next = below;
        }
        return runs;
    }

    /// <summary>Down the right side of the runs and up the left one; points between edges that go straight on are left out.</summary>
    static Vector2[] Trace(List<Run> runs, CollisionId id, int width, int height)
    {
        var part = GetCollisionRect(id);
        List<Vector2> line = [Corner(runs[0].From + part.X, runs[0].Row + part.Y)];
        foreach (var run in runs)
            Side(run.To + part.X + part.Width, run.Row + part.Y + part.Height);
        var last = runs[^1];
        line.Add(Corner(last.From + part.X, last.Row + part.Y + part.Height));
        line.Add(Corner(last.From + part.X, last.Row + part.Y));
        for (int i = runs.Count - 2; i >= 0; i--)
            Side(runs[i].From + part.X, runs[i].Row + part.Y);
        return [.. line];

        void Side(float column, float row)
        {
            var end = Corner(column, row);
            if (line[^1].X != end.X)
                line.Add(new(end.X, line[^1].Y));
            else
                line.RemoveAt(line.Count - 1);
            line.Add(end);
        }
        Vector2 Corner(float column, float row) => new((column - width / 2f) * DotPerCell, (height / 2f - row) * DotPerCell);
    }

    /// <summary>The part of a cell that a wall takes: left and upper edge, and size. Half walls are only a line.</summary>
    public static Area GetCollisionRect(CollisionId id) =>
        id switch
        {
            CollisionId.HALF_TOP => new(0, 0, 1, halfWall),
            CollisionId.HALF_RIGHT => new(1 - halfWall, 0, halfWall, 1),
            CollisionId.HALF_BOTTOM => new(0, 1 - halfWall, 1, halfWall),
            CollisionId.HALF_LEFT => new(0, 0, halfWall, 1),
            _ => new(0, 0, 1, 1),
        };

    /// <summary>Gives a wall of a single cell its size.</summary>
    public static void SetBoxCollision(CollisionId collisionId, BoxShape boxCollider)
    {
        var part = GetCollisionRect(collisionId);
        boxCollider.Size = new Vector2(part.Width, part.Height) * DotPerCell;
        boxCollider.Offset = new Vector2(part.X + part.Width / 2 - .5f, .5f - part.Y - part.Height / 2) * DotPerCell;
    }
}
