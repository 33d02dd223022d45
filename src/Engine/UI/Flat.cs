/*
 * Drops depth from world vectors and matrices, and does the tint and rectangle arithmetic with
 * which a canvas places, shades, clips and hit-tests its elements.
 */
using System.Numerics;

namespace Engine;

/// <summary>The world as a canvas sees it: without depth.</summary>
static class Flat
{
    internal static Vector2 Flatten(this Vector3 v) => new(v.X, v.Y);

    internal static Matrix3x2 Flatten(this in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);

    internal static uint Times(this uint tint, in Color shade) =>
        Channel(tint, 0, shade.R) | Channel(tint, 8, shade.G) | Channel(tint, 16, shade.B) | Channel(tint, 24, shade.A);

    /// <summary>
    /// Rounds to nearest and clamps, so a bright shade can't spill into the next channel: 255 by .5
    /// gives 128.
    /// </summary>
    static uint Channel(uint tint, int shift, float by) => (uint)Math.Clamp((tint >> shift & 255) * by + .5f, 0, 255) << shift;

    internal static Area Common(this Area a, Area b)
    {
        float x = Math.Max(a.X, b.X),
            y = Math.Max(a.Y, b.Y);
        // Areas that lie apart give a size of 0, not a negative one.
        return new(x, y, Math.Max(0, Math.Min(a.Right, b.Right) - x), Math.Max(0, Math.Min(a.Top, b.Top) - y));
    }

    /// <summary>The upright rectangle around a turned one.</summary>
    internal static Area Around(this Area a, in Matrix3x2 m)
    {
        Vector2 p = Vector2.Transform(new(a.X, a.Y), m),
            across = Vector2.TransformNormal(new(a.Width, 0), m),
            up = Vector2.TransformNormal(new(0, a.Height), m);
        // A turned side can point left or down; those parts move the low corner.
        Vector2 low = p + Vector2.Min(across, default) + Vector2.Min(up, default),
            high = p + Vector2.Max(across, default) + Vector2.Max(up, default);
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
