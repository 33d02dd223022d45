using System.Numerics;
using Engine;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class MapUtility
{
    public static (bool Horizontal, bool Vertical) GetIsLoop(LoopType loopType) =>
        (loopType is LoopType.Horizontal or LoopType.All, loopType is LoopType.Vertical or LoopType.All);

    /// <summary>
    /// Who left a map that goes on at its other side comes in there. The area is known by its left and upper edge; one size at most is
    /// taken off.
    /// </summary>
    public static float CorrectionMapAreaRangeWidth(Area area, float x)
    {
        bool isInside = x >= area.X && x < area.X + area.Width;
        if (area.Width <= 0 || isInside)
            return x;
        return x >= 0 ? x - area.Width : x + area.Width;
    }

    public static float CorrectionMapAreaRangeHeight(Area area, float y)
    {
        bool isInside = y >= area.Y - area.Height && y < area.Y;
        if (area.Height <= 0 || isInside)
            return y;
        return y >= 0 ? y - area.Height : y + area.Height;
    }

    public static Vector2 CorrectionMapAreaRangePos(Area area, Vector2 position) =>
        new(CorrectionMapAreaRangeWidth(area, position.X), CorrectionMapAreaRangeHeight(area, position.Y));

    public static Vector3 CorrectionMapAreaRangePos(Area area, Vector3 position) =>
        new(CorrectionMapAreaRangePos(area, new Vector2(position.X, position.Y)), position.Z);

    /// <summary>Makes one unbroken way of the places of somebody who walks around a map without end.</summary>
    public sealed class LoopedPositionCorrector(Vector2 size, Vector2 delta, bool isLoopHorizontal, bool isLoopVertical)
    {
        readonly Vector2 mapSize = size * DotPerCell;
        Vector2 prevPos;
        bool comparable;

        /// <summary>How often the map was walked around, to the right and upwards.</summary>
        public Vector2 LoopCount { get; private set; }

        public Vector2 GetGlobalPos(Vector2 position)
        {
            var here = position + mapSize / 2;
            if (comparable && (here + mapSize * LoopCount).IsNear(prevPos))
                return prevPos + delta;
            LoopCount += new Vector2(
                isLoopHorizontal ? CalcLoopValue(position.X, prevPos.X, mapSize.X, LoopCount.X) : 0,
                isLoopVertical ? CalcLoopValue(position.Y, prevPos.Y, mapSize.Y, LoopCount.Y) : 0
            );
            (prevPos, comparable) = (here + mapSize * LoopCount, true);
            return prevPos + delta;
        }

        /// <summary>A jump of half the map and more was a step over its edge.</summary>
        float CalcLoopValue(float position, float prev, float size, float loop)
        {
            float now = size / 2 + position + size * loop;
            if (!comparable || Math.Abs(now - prev) < size / 2)
                return 0;
            return now > prev ? -1 : 1;
        }
    }
}
