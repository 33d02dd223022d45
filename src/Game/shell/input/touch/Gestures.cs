using Engine;

namespace System.Touch;

/// <summary>Makes something out of what a finger does on one thing. Whoever listens to <see cref="CanStart"/> may refuse what would begin.</summary>
public abstract class GestureDetector
{
    public event Func<bool>? CanStart;

    protected bool MayStart()
    {
        foreach (var ask in Delegate.EnumerateInvocationList(CanStart))
            if (!ask())
                return false;
        return true;
    }

    public abstract void UpdateEvent(HitChecker hitChecker);
}

/// <summary>The finger is on it, wherever it came down.</summary>
public sealed class TouchGestureDetector : GestureDetector
{
    bool isTouching;
    public event Action? OnTouchEvent,
        OnTouchingEvent,
        OnTouchReleaseEvent;

    public override void UpdateEvent(HitChecker hitChecker)
    {
        if (!hitChecker.IsTouch)
        {
            if (isTouching)
                OnTouchReleaseEvent?.Invoke();
            isTouching = false;
        }
        else if (isTouching)
            OnTouchingEvent?.Invoke();
        else if (isTouching = MayStart())
            OnTouchEvent?.Invoke();
    }
}

/// <summary>The finger came down on it and is still there, wherever it went.</summary>
public sealed class DragGestureDetector : GestureDetector
{
    bool isDragging;
    public event Action? OnDragEvent,
        OnDraggingEvent,
        OnDragReleaseEvent;

    public override void UpdateEvent(HitChecker hitChecker)
    {
        if (isDragging)
        {
            isDragging = hitChecker.IsDrag;
            (isDragging ? OnDraggingEvent : OnDragReleaseEvent)?.Invoke();
        }
        else if (hitChecker.IsDrag && (isDragging = MayStart()))
            OnDragEvent?.Invoke();
    }
}

/// <summary>The finger stays where it came down.</summary>
public sealed class LongTapGestureDetector : GestureDetector
{
    bool isLongTapping,
        isLongTapDetect;
    float longTapTimer;
    public event Action? OnLongTapEvent,
        OnLongTapReleaseEvent;

    /// <summary>The pixels that it may stray.</summary>
    public float LongTapMoveCapacity { get; set; } = .5f;
    public float LongTapFixedTime { get; set; } = .5f;
    public bool NoLimitLongTapMoveCapacity { get; set; }

    public override void UpdateEvent(HitChecker hitChecker)
    {
        if (isLongTapping)
        {
            if (hitChecker.IsDrag)
                return;
            isLongTapping = false;
            OnLongTapReleaseEvent?.Invoke();
        }
        else if (isLongTapDetect)
        {
            longTapTimer -= Clock.Delta;
            isLongTapDetect = hitChecker.IsDrag && !HasMoved(hitChecker);
            if (!isLongTapDetect || longTapTimer > 0)
                return;
            (isLongTapping, isLongTapDetect) = (true, false);
            OnLongTapEvent?.Invoke();
        }
        else if (hitChecker.IsClick && MayStart())
            (isLongTapDetect, longTapTimer) = (true, LongTapFixedTime);
    }

    bool HasMoved(HitChecker hitChecker) =>
        !NoLimitLongTapMoveCapacity
        && Numerics.Vector2.Distance(hitChecker.DragStartPosition, hitChecker.TouchInfo.TouchPosition) > LongTapMoveCapacity;
}

/// <summary>Two taps, soon after each other. One alone is told when the time for the second is over.</summary>
public sealed class DoubleTapGestureDetector : GestureDetector
{
    bool isWaitSecondTap;
    float doubleTapTimer;
    public event Action? OnDoubleTapEvent,
        OnOverDoubleTapTimeEvent;
    public float DoubleTapDelayTime { get; set; } = .3f;

    public void ResetDoubleTapTimer() => (isWaitSecondTap, doubleTapTimer) = (false, 0);

    public override void UpdateEvent(HitChecker hitChecker)
    {
        if (!isWaitSecondTap)
        {
            if (hitChecker.IsClick)
                (isWaitSecondTap, doubleTapTimer) = (true, DoubleTapDelayTime);
        }
        else if (hitChecker.TouchInfo.IsDown)
            End(hitChecker.IsPointerEnter ? OnDoubleTapEvent : null); // a tap beside it ends the wait in silence
        else if ((doubleTapTimer -= Clock.Delta) < 0)
            End(OnOverDoubleTapTimeEvent);
    }

    void End(Action? what)
    {
        ResetDoubleTapTimer();
        if (what is not null && MayStart())
            what();
    }
}
