using Engine;

namespace Vorn.Systems;

/// <summary>Components of a node that may not be there.</summary>
public static class ComponentUtil
{
    public static T? AddComponent<T>(Node? node)
        where T : Component, new() => node?.Add<T>();

    public static T? GetComponent<T>(Node? node)
        where T : class => node?.Get<T>();
}

/// <summary>The shape of the window.</summary>
public static class ScreenUtility
{
    /// <summary>Exactly 16 to 9, for instance.</summary>
    public static bool IsAspectRatio(int x, int y) =>
        Window.Size is var (width, height) && Gcd(width, height) is var part and > 0 && (width / part, height / part) == (x, y);

    public static int Gcd(int a, int b) => CommonUtility.CalcGCD(a, b);
}
