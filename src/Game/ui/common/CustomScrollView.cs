using Engine;
namespace Vorn.UI;

/// <summary>A scrolled list whose rows all exist: it brings rows into view, and arrows tell where more are.</summary>
public sealed partial class CustomScrollView : Component
{
    /// <summary>Where a row lies: in sight, above or below.</summary>
    public enum WithinRangeType { Non, Up, Down }

    partial ScrollArea scrollRect { get; set; }
    partial Node? upperArrow { get; set; }
    partial Node? underArrow { get; set; }

    public Node Content => scrollRect.Content!.Node;
    public Node Viewport => scrollRect.Viewport!.Node;
    /// <summary>Something lies beyond this end that is no row of the list.</summary>
    public bool HasMoreAbove { get; set; }
    public bool HasMoreBelow { get; set; }

    float Hidden => scrollRect.Content!.Measured.Y - scrollRect.Viewport!.Measured.Y;
    public bool IsScroll => scrollRect.Position is var _ && Hidden > .5f;

    public void ResetPostion() => scrollRect.Position = scrollRect.Position with { Y = 1 };
    public void ResetPositionBottom() => scrollRect.Position = scrollRect.Position with { Y = 0 };

    public WithinRangeType GetViewPortWithinRangeType(Box? row)
    {
        if (row is null) return WithinRangeType.Non;
        float scrolled = (1 - scrollRect.Position.Y) * Hidden, top = TopOf(row);
        return Hidden <= 0 ? WithinRangeType.Non : top < scrolled - .5f ? WithinRangeType.Up : top + row.Measured.Y > scrolled + scrollRect.Viewport!.Measured.Y + .5f ? WithinRangeType.Down : WithinRangeType.Non;
    }
    /// <summary>Scrolls no further than it must; or puts the row at this edge.</summary>
    public void Reveal(Box? row, WithinRangeType edge = WithinRangeType.Non)
    {
        if (row is null || !IsScroll) return;
        if (edge == WithinRangeType.Non) edge = GetViewPortWithinRangeType(row);
        if (edge == WithinRangeType.Non) return;
        float down = edge == WithinRangeType.Up ? TopOf(row) : TopOf(row) + row.Measured.Y - scrollRect.Viewport!.Measured.Y;
        scrollRect.Position = scrollRect.Position with { Y = 1 - Math.Clamp(down / Hidden, 0, 1) };
    }
    float TopOf(Box row) => scrollRect.Content!.Area.Top - row.Node.Place.Y - row.Area.Top;

    protected override void OnUpdate()
    {
        bool isScroll = IsScroll;
        float place = scrollRect.Position.Y;
        upperArrow?.Active = HasMoreAbove || isScroll && place < .9999f;
        underArrow?.Active = HasMoreBelow || isScroll && place > .0001f;
    }
}
