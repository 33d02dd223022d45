/*
 * Extension methods that set pivot, offset and anchors of a Box. SetAnchor turns a preset into an
 * Anchor through a table, ties the box to it and then sets the offset.
 */
using System.Numerics;
using Engine;

/// <summary>Places rectangles of the screens in one word.</summary>
public static class RectTransformExtension
{
    /// <summary>
    /// The numeric value is the index into the anchors table, so a member added or moved here needs
    /// the same change there.
    /// </summary>
    public enum AnchorPresets
    {
        TopLeft,
        TopCenter,
        TopRight,
        MiddleLeft,
        MiddleCenter,
        MiddleRight,
        BottomLeft,
        BottonCenter,
        BottomRight,

        /// <summary>Leaves the anchors as they are.</summary>
        BottomStretch,
        VertStretchLeft,
        VertStretchRight,
        VertStretchCenter,
        HorStretchTop,
        HorStretchMiddle,
        HorStretchBottom,
        StretchAll,
    }

    /// <summary>
    /// One entry for each preset, in the order of the enum; null stands at index 9, BottomStretch.
    /// </summary>
    static readonly Anchor?[] anchors =
    [
        Anchor.TopLeft,
        Anchor.Top,
        Anchor.TopRight,
        Anchor.Left,
        Anchor.Center,
        Anchor.Right,
        Anchor.BottomLeft,
        Anchor.Bottom,
        Anchor.BottomRight,
        null,
        Anchor.TallLeft,
        Anchor.TallRight,
        Anchor.Tall,
        Anchor.WideTop,
        Anchor.Wide,
        Anchor.WideBottom,
        Anchor.Fill,
    ];

    /// <summary>
    /// Pivot is replaced as a whole, with Y carried over.
    /// </summary>
    public static void SetPivotX(this Box self, float x) => self.Pivot = self.Pivot with { X = x };

    public static void SetPivotY(this Box self, float y) => self.Pivot = self.Pivot with { Y = y };

    public static void SetPivot(this Box self, float x, float y) => self.Pivot = new(x, y);

    public static void SetAnchoredPosition(this Box self, float x, float y) => self.Offset = new Vector2(x, y);

    public static void SetAnchor(this Box self, AnchorPresets allign, int offsetX = 0, int offsetY = 0)
    {
        if (anchors[(int)allign] is { } anchor)
            self.Tie(anchor);
        // Runs for BottomStretch too, and puts the offset at 0, 0 when the caller gives none.
        self.SetAnchoredPosition(offsetX, offsetY);
    }
}
