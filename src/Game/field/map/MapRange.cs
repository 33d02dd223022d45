using System.Numerics;
using Engine;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>The part of a tile map that is played on, in cells. Its middle is the middle of the world.</summary>
public readonly record struct MapRange(int x, int y, int width, int height)
{
    public bool Contains(int column, int row) => column >= 0 && row >= 0 && column < width && row < height;

    /// <summary>The middle of a cell; cells are counted from the upper left corner.</summary>
    public Vector2 ToWorld(Vector2 cell) =>
        new((cell.X - width / 2f) * DotPerCell + DotPerCell / 2, (height / 2f - 1 - cell.Y) * DotPerCell + DotPerCell / 2);

    public Vector2 ToCell(Vector2 world) =>
        new(MathF.Floor(world.X / DotPerCell + width / 2f), MathF.Floor(height / 2f - world.Y / DotPerCell));

    /// <summary>What goes on at its other side: left edge, upper edge and size in the world. A direction that ends has no size.</summary>
    public Area LoopArea(LoopType loopType)
    {
        var (horizontal, vertical) = MapUtility.GetIsLoop(loopType);
        float w = horizontal ? width * DotPerCell : 0,
            h = vertical ? height * DotPerCell : 0;
        return new(-w / 2, h / 2, w, h);
    }
}
