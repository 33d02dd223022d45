using System.Numerics;

namespace Engine;

/// <summary>
/// A window on a larger content, moved by drag, wheel, scrollbars or code. Its parts are the children "Viewport", "Scrollbar Vertical" and
/// "Scrollbar Horizontal", and "Content" in the viewport.
/// </summary>
public sealed partial class ScrollArea : Component, IDragListener, IWheelListener
{
    const float Close = .01f; // units that do not count at the ends
    const float Return = 12; // of what is pulled too far, the part that comes back in a second, as an exponent
    const float Slowing = 2; // of a thrown content, likewise
    const float Stretch = .55f;
    static readonly List<ScrollArea> all = [];

    Vector2 grip,
        speed; // where the content was taken; its own movement in units a second
    bool isHeld;
    (Vector2 Place, Vector2 Size, Vector2 View) told;

    /// <summary>What moves.</summary>
    public partial Box? Content { get; set; }

    /// <summary>What it is seen through.</summary>
    public partial Box? Viewport { get; set; }
    public partial Scrollbar? Vertical { get; set; }
    public partial Scrollbar? Horizontal { get; set; }

    /// <summary>Which ways it moves.</summary>
    public Axes Moves { get; set; } = Axes.Y;

    /// <summary>Units for one notch of the wheel.</summary>
    public float Sensitivity { get; set; } = 40;

    /// <summary>In step 9, once for all that moved the content or changed a size. The listeners may replace each other.</summary>
    public Action<Vector2>? Changed { get; set; }

    /// <summary>0 is left or bottom, 1 right or top, exact at the ends. It may be set beyond them: then the content comes back by itself.</summary>
    public Vector2 Position
    {
        get
        {
            Settle();
            return new(PositionOn(0), PositionOn(1));
        }
        set
        {
            var now = Position;
            for (int i = 0; i < 2; i++)
                if (value[i] != now[i] || Hidden(i) <= Close)
                    SetStart(i, Hidden(i) is > Close and var hidden ? -value[i] * hidden : Rest(i));
        }
    }

    /// <summary>Rows that came or went are arranged now, not only in this frame's layout: sizes and places are right at once.</summary>
    public void Settle()
    {
        if (Content?.Node.Get<Stack>() is { IsDue: true } rows)
            rows.Arrange();
    }

    protected override void OnWake()
    {
        Viewport ??= Node.Find("Viewport")?.Box;
        Content ??= Viewport?.Node.Find("Content")?.Box;
        Vertical ??= Node.Find("Scrollbar Vertical")?.Get<Scrollbar>();
        Horizontal ??= Node.Find("Scrollbar Horizontal")?.Get<Scrollbar>();
        Viewport?.Clips = true;
        Vertical?.Moved += to => Position = Position with { Y = to };
        Horizontal?.Moved += to => Position = Position with { X = to };
    }

    protected override void OnShown() => all.Add(this);

    protected override void OnHidden()
    {
        all.Remove(this);
        (isHeld, speed) = (false, default);
    }

    Box View => Viewport ?? Box.Of(Node);

    /// <summary>How much longer the content is than its window.</summary>
    float Hidden(int axis) => Content is { } c ? c.Measured[axis] - View.Measured[axis] : 0;

    /// <summary>From the window's lower or left side up to the content's.</summary>
    float Start(int axis) =>
        Content is { } c ? c.Node.Place.Flatten()[axis] - c.Pivot[axis] * c.Measured[axis] + View.Pivot[axis] * View.Measured[axis] : 0;

    void SetStart(int axis, float to)
    {
        if (Content is not { } content)
            return;
        var place = content.Node.Place;
        place[axis] += to - Start(axis);
        if (place != content.Node.Place)
            content.Node.Place = place;
    }

    float PositionOn(int axis)
    {
        float hidden = Hidden(axis),
            start = Start(axis),
            close = Math.Max(Close, hidden * 1e-6f); // long lists are less exact
        if (hidden <= Close)
            return axis;
        return Math.Abs(start) < close ? 0
            : Math.Abs(start + hidden) < close ? 1
            : -start / hidden;
    }

    /// <summary>The nearest place where nothing is pulled too far; short contents stand at the top left.</summary>
    float Rest(int axis) =>
        Hidden(axis) is > 0 and var hidden ? Math.Clamp(Start(axis), -hidden, 0)
        : axis == 0 ? 0
        : -Hidden(axis);

    public void OnDragBegin(Pointer pointer)
    {
        if (Content is null || pointer.Button != PointerButton.Left)
            return;
        (isHeld, speed) = (true, default);
        grip = new Vector2(Start(0), Start(1)) - View.FromWindow(pointer.Start);
    }

    public void OnDrag(Pointer pointer)
    {
        if (!isHeld)
            return;
        var to = grip + View.FromWindow(pointer.Place);
        for (int i = 0; i < 2; i++)
        {
            if ((Moves & (Axes)(i + 1)) == 0)
                continue;
            float before = Start(i);
            SetStart(i, to[i]);
            float rest = Rest(i),
                over = to[i] - rest,
                size = View.Measured[i];
            if (over != 0 && size > 0)
                SetStart(i, rest + MathF.Sign(over) * size * (1 - 1 / (Math.Abs(over) * Stretch / size + 1))); // ever harder to pull
            if (Clock.RealDelta > 0)
                speed[i] += ((Start(i) - before) / Clock.RealDelta - speed[i]) * .5f;
        }
    }

    public void OnDragEnd(Pointer pointer) => isHeld = false;

    public void OnWheel(Pointer pointer, float notches)
    {
        int axis = (Moves & Axes.Y) != 0 ? 1 : 0;
        speed = default;
        SetStart(axis, Start(axis) - notches * Sensitivity * (axis == 0 ? -1 : 1));
        SetStart(axis, Rest(axis));
    }

    internal static void StepAll()
    {
        for (int i = all.Count - 1; i >= 0; i--)
            if (i < all.Count)
                all[i].Step();
    }

    void Step()
    {
        if (Content is not { } content)
            return;
        if (!isHeld)
            for (int i = 0; i < 2; i++)
                Drift(i);
        var now = (content.Node.Place.Flatten(), content.Measured, View.Measured);
        if (now == told)
            return;
        told = now;
        var position = Position;
        Show(Vertical, 1, position.Y);
        Show(Horizontal, 0, position.X);
        foreach (var call in Delegate.EnumerateInvocationList(Changed))
            try
            {
                call(position);
            }
            catch (Exception e)
            {
                Log.Error($"{Node.Name}/{nameof(ScrollArea)}: {e}");
            }
    }

    /// <summary>Thrown contents roll on, and what stands too far comes back.</summary>
    void Drift(int axis)
    {
        float start = Start(axis),
            rest = Rest(axis),
            over = start - rest,
            time = Clock.RealDelta;
        if (Math.Abs(over) > Close)
        {
            speed[axis] = 0;
            SetStart(axis, Math.Abs(over) < 1 ? rest : rest + over * MathF.Exp(-Return * time));
        }
        else if (speed[axis] != 0)
        {
            speed[axis] *= MathF.Exp(-Slowing * time);
            if (Math.Abs(speed[axis]) < 5)
                speed[axis] = 0;
            SetStart(axis, start + speed[axis] * time);
        }
    }

    void Show(Scrollbar? bar, int axis, float position)
    {
        if (bar is null)
            return;
        bar.Node.Active = Hidden(axis) > Close;
        bar.Size = Content!.Measured[axis] > 0 ? View.Measured[axis] / Content.Measured[axis] : 1;
        bar.Position = position;
    }
}
