namespace Engine;

/// <summary>Shows which part of something long is in view, and moves it.</summary>
public sealed partial class Scrollbar : Control, IDragListener
{
    float grip; // from the handle's start to the pointer

    public bool IsUpright
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>0 is left or bottom, 1 right or top.</summary>
    public float Position
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Show();
            }
        }
    }

    /// <summary>The part in view, 0 to 1: the length of the handle.</summary>
    public float Size
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Show();
            }
        }
    } = 1;

    /// <summary>Only what the player does.</summary>
    public Action<float>? Moved { get; set; }

    /// <summary>Moves in its parent's rectangle.</summary>
    public partial Box? Handle { get; set; }

    protected override void OnShown() => Show();

    void Show()
    {
        if (Handle is not { } handle)
            return;
        float length = Math.Clamp(Size, .05f, 1),
            start = Math.Clamp(Position, 0, 1) * (1 - length);
        handle.Tie(IsUpright ? new(new(0, start), new(1, start + length)) : new(new(start, 0), new(start + length, 1)));
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (Handle is not { } handle)
            return;
        int axis = IsUpright ? 1 : 0;
        float at = handle.FromWindow(pointer.Place)[axis] + handle.Pivot[axis] * handle.Measured[axis],
            length = handle.Measured[axis];
        grip = at >= 0 && at <= length ? at : length / 2; // beside the handle: it comes to the pointer
        OnDrag(pointer);
    }

    public void OnDragBegin(Pointer pointer) { }

    public void OnDragEnd(Pointer pointer) { }

    public void OnDrag(Pointer pointer)
    {
        int axis = IsUpright ? 1 : 0;
        if (!IsUsable || pointer.Button != PointerButton.Left || Handle is not { } handle || handle.Node.Parent?.Box is not { } track)
            return;
        float room = track.Measured[axis] - handle.Measured[axis],
            at = track.FromWindow(pointer.Place)[axis] + track.Pivot[axis] * track.Measured[axis] - grip;
        if (room <= 0)
            return;
        float to = Math.Clamp(at / room, 0, 1);
        if (to == Position)
            return;
        Position = to;
        Tell(Moved, to, nameof(Moved));
    }
}
