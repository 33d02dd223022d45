using System.Numerics;

namespace Engine;

/// <summary>The buttons that a pointer can press; a finger is the left one.</summary>
public enum PointerButton : byte
{
    Left,
    Right,
    Middle,
}

/// <summary>Hears when the pointer comes over the element or something below it, and when it leaves.</summary>
public interface IHoverListener
{
    void OnPointerEnter(Pointer pointer);
    void OnPointerExit(Pointer pointer);
}

/// <summary>Hears a button go down here, and up again wherever that is.</summary>
public interface IPressListener
{
    void OnPointerDown(Pointer pointer);
    void OnPointerUp(Pointer pointer);
}

/// <summary>Hears a button that went down and up here without dragging anything.</summary>
public interface IClickListener
{
    void OnPointerClick(Pointer pointer);
}

/// <summary>Hears the pointer move with a button held that went down here.</summary>
public interface IDragListener
{
    void OnDragBegin(Pointer pointer);
    void OnDrag(Pointer pointer);
    void OnDragEnd(Pointer pointer);
}

/// <summary>Hears the wheel turn over it; notches, away from the player is positive.</summary>
public interface IWheelListener
{
    void OnWheel(Pointer pointer, float notches);
}

/// <summary>
/// The mouse or a finger, as the UI sees it. Only the top-most element under it is hit; of the components on that element's node
/// and above it, the nearest that listens is told.
/// </summary>
public sealed class Pointer
{
    const float Still = 10; // units that a press may stray before it is a drag

    enum Event
    {
        Enter,
        Exit,
        Down,
        Up,
        Click,
        DragBegin,
        Drag,
        DragEnd,
        Wheel,
    }

    struct Press
    {
        internal bool IsHeld,
            IsDrag;
        internal Vector2 Start;
        internal object? Down,
            Click,
            Drag;
    }

    static readonly Pointer[] all = [.. Enumerable.Range(0, Input.MostTouches).Select(i => new Pointer(i))];
    readonly int finger;
    readonly Press[] presses = new Press[3];
    List<object> over = [],
        next = [];
    Graphic? hit;

    Pointer(int finger) => this.finger = finger;

    /// <summary>Whether a finger is over an element of the UI. The mouse counts as the first one.</summary>
    public static bool IsOverElement(int finger = 0) => (uint)finger < (uint)all.Length && all[finger].hit is { IsRunning: true };

    /// <summary>In pixels of the window from the lower left.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>Whether it came here in this frame; what slides below a resting one is no wish of the player.</summary>
    public static bool HasMoved { get; private set; }

    /// <summary>Where the button went down.</summary>
    public Vector2 Start => presses[(int)Button].Start;

    /// <summary>The button that this call is about.</summary>
    public PointerButton Button { get; private set; }

    internal static void StepAll()
    {
        foreach (var p in all)
            p.Step();
    }

    /// <summary>Whoever went to another window in the middle of a click didn't mean it.</summary>
    internal static void LetGo()
    {
        foreach (var p in all)
            for (int i = 0; i < p.presses.Length; i++)
                p.presses[i].Click = null;
    }

    void Step()
    {
        var touch = Input.Touches[finger];
        bool isMouse = finger == 0,
            isThere = isMouse ? InputState.IsMouseThere : touch.Phase != TouchPhase.None;
        if (!isThere && hit is null)
            return;
        var before = Place;
        Place =
            isMouse ? Input.Mouse
            : isThere ? touch.Place
            : Place;
        if (isMouse)
            HasMoved = Place != before;
        var now = isThere ? Canvas.Hit(Place) : null;
        if (now != hit)
            Hover(now);
        for (int i = 0; i < (isMouse ? presses.Length : 1); i++)
        {
            Button = (PointerButton)i;
            ref var press = ref presses[i];
            bool isHeld = isMouse ? Input.Held(Key.Mouse0 + i) : touch.Phase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Still;
            if (isHeld && !press.IsHeld)
                Begin(ref press);
            else if (isHeld && Place != before)
                Move(ref press);
            else if (!isHeld && press.IsHeld)
                End(ref press, touch.Phase == TouchPhase.Cancelled);
        }
        if (isMouse && Input.Wheel != 0)
            Tell(Above<IWheelListener>(hit), Event.Wheel);
    }

    void Hover(Graphic? now)
    {
        hit = now;
        next.Clear();
        for (var up = now?.Node; up != null; up = up.Parent)
            foreach (var part in up.Parts)
                if (part is IHoverListener && part.Running)
                    next.Add(part);
        foreach (object listener in over)
            if (!next.Contains(listener))
                Tell(listener, Event.Exit);
        foreach (object listener in next)
            if (!over.Contains(listener))
                Tell(listener, Event.Enter);
        (over, next) = (next, over);
    }

    void Begin(ref Press press)
    {
        press = new()
        {
            IsHeld = true,
            Start = Place,
            Down = Above<IPressListener>(hit),
            Click = Above<IClickListener>(hit),
            Drag = Above<IDragListener>(hit),
        };
        if (Button == PointerButton.Left && Above<Control>(hit) is not { KeepsSelection: true } and var control)
            Control.Selected = control;
        Tell(press.Down, Event.Down);
    }

    void Move(ref Press press)
    {
        if (!press.IsDrag)
        {
            if (press.Drag is null || Vector2.Distance(press.Start, Place) * Canvas.Height < Still * Window.Size.Height)
                return;
            press.IsDrag = true;
            if (press.Down != press.Drag)
            {
                Tell(press.Down, Event.Up);
                press.Down = press.Click = null; // whoever moves a list does not choose from it
            }
            Tell(press.Drag, Event.DragBegin);
        }
        Tell(press.Drag, Event.Drag);
    }

    void End(ref Press press, bool isCancelled)
    {
        var ended = press;
        press.IsHeld = false;
        Tell(ended.Down, Event.Up);
        if (!isCancelled && ended.Click != null && ended.Click == Above<IClickListener>(hit))
            Tell(ended.Click, Event.Click);
        if (ended.IsDrag)
            Tell(ended.Drag, Event.DragEnd);
        press.Down = press.Click = press.Drag = null;
    }

    static T? Above<T>(Graphic? from)
        where T : class
    {
        for (var up = from?.Node; up != null; up = up.Parent)
            foreach (var part in up.Parts)
                if (part is T listener && part.Running)
                    return listener;
        return null;
    }

    /// <summary>One call; what was hidden or destroyed meanwhile does not hear it.</summary>
    void Tell(object? listener, Event what)
    {
        if (listener is not Component { IsRunning: true } c)
            return;
        try
        {
            switch (what)
            {
                case Event.Enter:
                    ((IHoverListener)c).OnPointerEnter(this);
                    break;
                case Event.Exit:
                    ((IHoverListener)c).OnPointerExit(this);
                    break;
                case Event.Down:
                    ((IPressListener)c).OnPointerDown(this);
                    break;
                case Event.Up:
                    ((IPressListener)c).OnPointerUp(this);
                    break;
                case Event.Click:
                    ((IClickListener)c).OnPointerClick(this);
                    break;
                case Event.DragBegin:
                    ((IDragListener)c).OnDragBegin(this);
                    break;
                case Event.Drag:
                    ((IDragListener)c).OnDrag(this);
                    break;
                case Event.DragEnd:
                    ((IDragListener)c).OnDragEnd(this);
                    break;
                case Event.Wheel:
                    ((IWheelListener)c).OnWheel(this, Input.Wheel);
                    break;
            }
        }
        catch (Exception e)
        {
            Log.Error($"{c.Node.Name}/{c.GetType().Name}: {e}");
        }
    }
}
