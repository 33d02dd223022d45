using System.Numerics;
using Engine;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class MapUtility
{
    /// <summary>The way that the sides of a thing point to, added up; down when there is none.</summary>
    public static Vector2 TransformDirection(int bits)
    {
        Vector2 sum = default;
        for (int i = 0; i < MapObjectDirection.Length; i++)
            if ((bits >> i & 1) != 0)
                sum += MapObjectDirection[i];
        if (sum != default)
            return sum;
        Log.Warn("正しい向きが設定されていません。設定を確認してください。 / This is no direction");
        return MapObjectDirection[2];
    }

    /// <summary>Two sides for a slanted way.</summary>
    public static int TransformDirectionToInt(Vector2 way) =>
        (
            way.Y > 0 ? DirectionBitUp
            : way.Y < 0 ? DirectionBitDown
            : 0
        )
        | (
            way.X > 0 ? DirectionBitRight
            : way.X < 0 ? DirectionBitLeft
            : 0
        );
}
