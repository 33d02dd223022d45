using System.Numerics;
using Engine;

namespace Vorn.UI;

/// <summary>What lies under one thumb changes to the other side of what it lies in.</summary>
static class Handed
{
    public static void Mirror(Node node)
    {
        var box = Box.Of(node);
        var (low, high) = (box.AnchorMin, box.AnchorMax);
        (box.AnchorMin, box.AnchorMax) = (low with { X = 1 - high.X }, high with { X = 1 - low.X });
        (box.Pivot, box.Offset) = (box.Pivot with { X = 1 - box.Pivot.X }, box.Offset * new Vector2(-1, 1));
    }

    public static void Mirror(ReadOnlySpan<Node> nodes)
    {
        foreach (var node in nodes)
            Mirror(node);
    }
}
