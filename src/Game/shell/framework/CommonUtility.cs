using System.Numerics;
using Engine;

namespace Vorn.Systems;

/// <summary>Draws with exact bounds, directions, and small arithmetic.</summary>
public static partial class CommonUtility
{
    public const float DiagonalInputCorrectionValue = 15;

    /// <summary>The heights, in pixels, of the field's and the battle's picture.</summary>
    public const int ValueToPutDotHeight = 180,
        ValueToPutDotHeightBattle = 216;

    /// <summary>Whole numbers below the end; "Plus" includes it. Single-precision numbers include both ends.</summary>
    public static int GetRand(int max) => GetRand(0, max);

    public static int GetRand(int min, int max) => Chance.Play.Int(min, max);

    public static int GetRandPlus(int max) => GetRand(0, max + 1);

    public static int GetRandPlus(int min, int max) => GetRand(min, max + 1);

    public static float GetRand(float max) => GetRand(0f, max);

    public static float GetRand(float min, float max) => Chance.Play.Float(min, max);

    public static bool GetBoolRand(int weight, int max) => GetRand(max) < weight;

    /// <summary>The place of one weight, drawn by its share; the last one when all are 0.</summary>
    public static int GetRandWeight(ReadOnlySpan<int> weights) => PlaceAt(GetRand(Sum(weights)), weights);

    public static int GetRandWeight(ReadOnlySpan<float> weights) => PlaceAt(GetRand(Sum(weights)), weights);

    static T Sum<T>(ReadOnlySpan<T> numbers)
        where T : INumber<T>
    {
        var sum = T.Zero;
        foreach (var n in numbers)
            sum += n;
        return sum;
    }

    static int PlaceAt<T>(T left, ReadOnlySpan<T> weights)
        where T : INumber<T>
    {
        for (int i = 0; i < weights.Length; i++)
            if ((left -= weights[i]) < T.Zero)
                return i;
        return weights.Length - 1;
    }

    public static float GetDegreeByVector(Vector2 v) => float.RadiansToDegrees(MathF.Atan2(v.Y, v.X));

    /// <summary>The nearest of eight directions, in degrees; straight ones take 60 degrees each, slanted ones 30.</summary>
    public static float GetAngleDir8(Vector2 v)
    {
        float angle = (GetDegreeByVector(v) + 360) % 360;
        for (int i = 0; i <= 8; i++)
            if (Math.Abs(angle - i * 45) <= (45 + (i % 2 == 0 ? DiagonalInputCorrectionValue : -DiagonalInputCorrectionValue)) / 2)
                return i * 45;
        return 0;
    }

    public static Vector2 GetVectorDir8(Vector2 v)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(GetAngleDir8(v)));
        return new(Step(cos), Step(sin));
        static float Step(float x) => Math.Abs(x) <= 0.7f ? 0 : Math.Sign(x);
    }
}
