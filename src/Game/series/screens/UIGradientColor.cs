using System.Numerics;
using Engine;

namespace Vorn.UI;

/// <summary>Tints the element from side to side and from bottom to top. Whoever changes a colour calls <see cref="MeshEffect.Refresh"/>.</summary>
public sealed partial class UIGradientColor : MeshEffect
{
    public Color ColorTop { get; set; } = Color.White;
    public Color ColorBottom { get; set; } = Color.White;
    public Color ColorLeft { get; set; } = Color.White;
    public Color ColorRight { get; set; } = Color.White;

    /// <summary>What the element covers, its origin included; measured once whenever the effect is switched on.</summary>
    (Vector2 Low, Vector2 High)? range;

    protected override void OnShown()
    {
        range = null;
        Refresh();
    }

    protected override void Change(Quads quads, int first)
    {
        var corners = quads.From(first);
        if (corners.IsEmpty)
            return;
        var (low, high) = range ??= Measure(corners);
        foreach (ref var corner in corners)
        {
            float up = Share(corner.Place.Y, low.Y, high.Y),
                across = Share(corner.Place.X, low.X, high.X);
            corner.Tint = (
                Color.FromPacked(corner.Tint) * Color.Lerp(ColorBottom, ColorTop, up) * Color.Lerp(ColorLeft, ColorRight, across)
            ).Packed;
        }
    }

    static (Vector2, Vector2) Measure(Span<Corner> corners)
    {
        var (low, high) = (Vector2.Zero, Vector2.Zero);
        foreach (ref var corner in corners)
        {
            var place = new Vector2(corner.Place.X, corner.Place.Y);
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        }
        return (low, high);
    }

    static float Share(float value, float low, float high) => high > low ? Math.Clamp((value - low) / (high - low), 0, 1) : 0;
}
