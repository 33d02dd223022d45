using System.Numerics;

namespace Vorn.Map;

/// <summary>Where a ship can go changes with the game: a page may know one in a brook that is too narrow for it now.</summary>
static class Afloat
{
    /// <summary>The cell itself, or the nearest one where there is water enough.</summary>
    public static Vector2 Nearest(FieldGround ground, TransportationInfo ship, Vector2 cell)
    {
        int size = Math.Max(ground.Range.width, ground.Range.height);
        for (int far = 0; far < size; far++)
        {
            var (best, least) = (cell, float.MaxValue);
            for (int y = -far; y <= far; y++)
            for (int x = -far; x <= far; x += Math.Abs(y) == far ? 1 : Math.Max(1, far * 2))
            {
                var near = cell + new Vector2(x, y);
                bool isOnMap = near is { X: >= 0, Y: >= 0 } && near.X < ground.Range.width && near.Y < ground.Range.height;
                float way = new Vector2(x, y).LengthSquared();
                if (isOnMap && way < least && ship.CheckOkList(ground.GetCellAttribute(near)))
                    (best, least) = (near, way);
            }
            if (least < float.MaxValue)
                return best;
        }
        return cell;
    }
}
