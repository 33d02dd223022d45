using System.Numerics;
using Engine;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>Draws with exact bounds, directions, and small arithmetic.</summary>
public static class CommonUtility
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
    public static int GetRandWeight(ReadOnlySpan<int> weights)
    {
        int sum = 0;
        foreach (int w in weights)
            sum += w;
        int left = GetRand(sum);
        for (int i = 0; i < weights.Length; i++)
            if ((left -= weights[i]) < 0)
                return i;
        return weights.Length - 1;
    }

    public static int GetRandWeight(ReadOnlySpan<float> weights)
    {
        float sum = 0;
        foreach (float w in weights)
            sum += w;
        float left = GetRand(sum);
        for (int i = 0; i < weights.Length; i++)
            if ((left -= weights[i]) < 0)
                return i;
        return weights.Length - 1;
    }

    /// <summary>Starts the shared draws anew from the clock, and tells from what.</summary>
    public static int SetSeed()
    {
        int seed = unchecked((int)DateTime.Now.Ticks);
        Chance.Play = new(seed);
        return seed;
    }

    public static float Map(float value, float start1, float stop1, float start2, float stop2) =>
        (value - start1) / (stop1 - start1) * (stop2 - start2) + start2;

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

    public static int CalcGCD(int a, int b) => b == 0 ? a : CalcGCD(b, a % b);

    public static bool IsRange(int value, int from, int to) => from <= value && value <= to;

    /// <summary>The screens for touch are in use.</summary>
    public static bool IsPlatformTablet() => !SystemConfig.Instance.IsTouchGamepadEnabled;

    /// <summary>Both together in a new map; for a key of both the second counts.</summary>
    public static Dictionary<TKey, int> AddRange<TKey>(IReadOnlyDictionary<TKey, int> dic1, IReadOnlyDictionary<TKey, int> dic2)
        where TKey : notnull
    {
        var both = new Dictionary<TKey, int>(dic1);
        foreach (var (key, value) in dic2)
            both[key] = value;
        return both;
    }

    public static bool IsEmptyString(string? s) => string.IsNullOrEmpty(s) || s == CommonConstants.MasterValueEmpty;
}
