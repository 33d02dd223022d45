using Engine;
using Vorn.Management;

namespace Vorn.Systems;

partial class CommonUtility
{
    /// <summary>Starts the shared draws anew from the clock, and tells from what.</summary>
    public static int SetSeed()
    {
        int seed = unchecked((int)DateTime.Now.Ticks);
        Chance.Play = new(seed);
        return seed;
    }

    public static float Map(float value, float start1, float stop1, float start2, float stop2) =>
        (value - start1) / (stop1 - start1) * (stop2 - start2) + start2;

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
