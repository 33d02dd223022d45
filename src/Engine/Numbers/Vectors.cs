using System.Numerics;

namespace Engine;

/// <summary>Comparing places that were reckoned on different ways.</summary>
public static class Vectors
{
    const float Near = 9.99999944e-11f; // of the squared distance

    /// <summary>Equal but for rounding. Use == where the last bit matters.</summary>
    public static bool IsNear(this Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < Near;

    public static bool IsNear(this Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < Near;
}
