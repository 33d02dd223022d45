using Engine;

namespace Vorn.UI;

/// <summary>A scrolled list: it brings lines into view, and arrows tell where more are.</summary>
public sealed partial class CustomScrollView : Component
{
    /// <summary>Where a line lies: in sight, above or below.</summary>
    public enum WithinRangeType
    {
        Non,
        Up,
        Down,
    }

    const float step = .2f; // of the whole way, for a key or a notch

    partial ScrollArea scrollRect { get; set; }
    partial Node? upperArrow { get; set; }
    partial Node? underArrow { get; set; }
    partial GUIClickController? upperClick { get; set; }
    partial GUIClickController? underClick { get; set; }

    public Box Content => scrollRect.Content!;
    public Box Viewport => scrollRect.Viewport!;

    /// <summary>How far a notch of the wheel leads.</summary>
    public float Notch
    {
        set => scrollRect.Sensitivity = value;
    }

    /// <summary>Something lies beyond this end that is no line of the list.</summary>
    public bool HasMoreAbove { get; set; }
    public bool HasMoreBelow { get; set; }

    /// <summary>Somebody clicks the arrow at an end that cannot be scrolled further: -1 above, 1 below.</summary>
    public Action<int>? Beyond { get; set; }

    protected override void OnWake()
    {
        upperClick?.OnActionClick = () => Click(-1);
        underClick?.OnActionClick = () => Click(1);
    }

    /// <summary>A page on.</summary>
    void Click(int step)
    {
        if (step < 0 ? Scrolled > .5f : !IsAtEnd)
            TurnPage(step);
        else
            Beyond?.Invoke(step);
    }

    public bool IsAtEnd => Scrolled >= Hidden - .5f;

    public void TurnPage(int step = 1) => Scrolled += step * Viewport.Measured.Y;

    float Hidden => Content.Measured.Y - Viewport.Measured.Y;

    public bool IsScroll
    {
        get
        {
            scrollRect.Settle();
            return Hidden > .5f;
        }
    }

    /// <summary>How much of the content lies above the window.</summary>
    public float Scrolled
    {
        get => IsScroll ? (1 - scrollRect.Position.Y) * Hidden : 0;
        set
        {
            if (IsScroll)
                scrollRect.Position = scrollRect.Position with { Y = 1 - Math.Clamp(value / Hidden, 0, 1) };
        }
    }

    public void ResetPostion() => scrollRect.Position = scrollRect.Position with { Y = 1 };

    public void Scroll(int steps) =>
        scrollRect.Position = scrollRect.Position with { Y = Math.Clamp(scrollRect.Position.Y + steps * step, 0, 1) };

    public WithinRangeType GetViewPortWithinRangeType(float top, float height) =>
        top < Scrolled - .5f ? WithinRangeType.Up
        : top + height > Scrolled + Viewport.Measured.Y + .5f ? WithinRangeType.Down
        : WithinRangeType.Non;

    /// <summary>Scrolls no further than it must; or puts the line at this edge.</summary>
    public void Reveal(float top, float height, WithinRangeType edge = WithinRangeType.Non)
    {
        if (edge == WithinRangeType.Non)
            edge = GetViewPortWithinRangeType(top, height);
        if (edge != WithinRangeType.Non)
            Scrolled = edge == WithinRangeType.Up ? top : top + height - Viewport.Measured.Y;
    }

    protected override void OnUpdate()
    {
        bool isScroll = IsScroll;
        float place = scrollRect.Position.Y;
        upperArrow?.Active = HasMoreAbove || isScroll && place < .9999f;
        underArrow?.Active = HasMoreBelow || isScroll && place > .0001f;
    }
}
