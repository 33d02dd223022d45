using System.Numerics;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>
/// A way over the map as a line of small blocks, two pixels wide, and the pixels of the band around it. The line goes through the middles of the cells;
/// where it turns, a bigger or smaller block closes the corner.
/// </summary>
sealed class TouchRoute
{
    internal readonly record struct Block(Vector3 Center, Vector2 Size);

    const float half = MapConstants.DotPerCell / 2 - .5f;
    static readonly Vector2 across = new(1, 2),
        up = new(2, 1),
        dot = new(1),
        corner = new(2);
    readonly List<Block> blocks = [];
    Vector3 cell;

    internal IReadOnlyList<Block> Blocks => blocks;

    /// <summary>From the second place to the one before the last; those are where somebody stands.</summary>
    internal TouchRoute(IReadOnlyList<Vector3> way)
    {
        for (int i = 1; i + 1 < way.Count; i++)
        {
            cell = way[i];
            var (enter, leave) = (Signs(cell - way[i - 1]), Signs(way[i + 1] - cell));
            if (enter.Y == 0)
                FromSide(enter, leave);
            else if (enter.X == 0)
                FromBelow(enter, leave);
            else
                FromCorner(enter, leave);
        }
        if (blocks.Count == 0)
            return;
        cell = blocks[^1].Center;
        var on = (way[^1] - way[^2]) / MapConstants.DotPerCell;
        Add(on.X, on.Y, way[^1].X == way[^2].X ? up : across);
    }

    internal static Vector2 Signs(Vector3 way) => new(Math.Sign(way.X), Math.Sign(way.Y));

    void Add(float x, float y, Vector2 size) => blocks.Add(new(cell + new Vector3(x, y, 0), size));

    /// <summary>Some blocks in a row, each a pixel further.</summary>
    void Add(int count, Vector2 from, Vector2 step, Vector2 size)
    {
        for (int i = 0; i < count; i++)
            Add(from.X + i * step.X, from.Y + i * step.Y, size);
    }

    void In(Vector2 way, int count, Vector2 size) => Add(count, way * -half, way, size);

    void Out(Vector2 way, Vector2 size) => Add(7, way * 1.5f, way, size);

    void FromSide(Vector2 enter, Vector2 leave)
    {
        if (leave.Y == 0)
        {
            In(leave, 16, across);
            return;
        }
        In(enter, 7, across);
        if (leave.X == 0)
        {
            Add(0, 0, corner);
            Out(leave, up);
            return;
        }
        Add(enter.X * -.5f, 0, across);
        if (leave.Y > 0)
            Add(8, new(enter.X * .5f, 1), new(enter.X, 1), across);
        else
        {
            Add(enter.X * .5f, 0, across);
            Add(7, new(enter.X * 1.5f, -1), new(enter.X, -1), across);
        }
    }

    void FromBelow(Vector2 enter, Vector2 leave)
    {
        if (leave.X == 0)
        {
            In(leave, 16, up);
            return;
        }
        if (leave.Y == 0)
        {
            In(enter, 7, up);
            Add(0, 0, corner);
            Out(leave, across);
            return;
        }
        In(enter, enter.Y > 0 ? 8 : 7, up);
        Add(leave.X * -.5f, .5f, dot);
        Add(8, new(leave.X * .5f, .5f + enter.Y * .5f), new(leave.X, enter.Y), across);
    }

    void FromCorner(Vector2 enter, Vector2 leave)
    {
        if (leave.X == 0)
        {
            Add(8, new(enter.X * -half, .5f - leave.Y * half), new(enter.X, leave.Y), across);
            Add(enter.X * .5f, .5f, dot);
            int done = enter.Y > 0 ? 9 : 8;
            Add(16 - done, new(0, leave.Y * (done - half)), leave, up);
        }
        else if (leave.Y != 0)
        {
            Add(8, new(enter.X * -half, .5f - enter.Y * half), enter, across);
            Add(8, new(leave.X * .5f, .5f + leave.Y * .5f), leave, across);
        }
        else
        {
            int slanted = enter.Y > 0 ? 7 : 8;
            Add(slanted, new(leave.X * -half, enter.Y > 0 ? -7 : 8), new(leave.X, enter.Y), across);
            Add(16 - slanted, new(leave.X * (slanted - half), 0), leave, across);
        }
    }

    /// <summary>
    /// The pixels under the line, or those up to so many further away, each with the number of its block. Nothing lies before the first
    /// block and behind the last.
    /// </summary>
    internal Dictionary<(int X, int Y), int> Band(int width)
    {
        var band = new Dictionary<(int, int), int>();
        for (int i = 0; i < blocks.Count - 1; i++)
        {
            var (low, high) = (Low(blocks[i]), Low(blocks[i]) + blocks[i].Size);
            for (int y = (int)low.Y - width; y < high.Y + width; y++)
            for (int x = (int)low.X - width; x < high.X + width; x++)
                if (!IsBeyond(x, y, 0, 1) && !IsBeyond(x, y, blocks.Count - 2, -1))
                    band.TryAdd((x, y), i);
        }
        return band;
    }

    static Vector2 Low(Block block) => new Vector2(block.Center.X, block.Center.Y) - block.Size / 2;

    /// <summary>Whether a pixel lies on the far side of an end, seen from the next block.</summary>
    bool IsBeyond(int x, int y, int end, int next)
    {
        var (at, way) = (blocks[end], Signs(blocks[Math.Clamp(end + next, 0, blocks.Count - 1)].Center - blocks[end].Center));
        var from = new Vector2(x + .5f, y + .5f) - new Vector2(at.Center.X, at.Center.Y);
        return at.Size.X < at.Size.Y ? from.X * way.X < -.5f : from.Y * way.Y < -.5f;
    }
}
