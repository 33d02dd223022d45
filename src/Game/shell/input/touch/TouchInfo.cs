using System.Numerics;
using Engine;

namespace System.Touch;

/// <summary>
/// A finger as touch screens see it; the mouse counts as the first one. What happens to it is told one frame later, so that a tap has a
/// beginning and an end.
/// </summary>
public sealed partial class TouchInfo(int index)
{
    const int AverageCount = 5;
    readonly Vector2[] deltaPositionArray = new Vector2[AverageCount];
    int newest;

    public int Index => index;
    public TouchPhase State { get; private set; } = TouchPhase.None;

    /// <summary>In pixels of the window.</summary>
    public Vector2 TouchPosition { get; private set; }
    public Vector2 OnTouchPosition { get; private set; }
    public Vector2 OnReleasePosition { get; private set; }
    public Vector2 DeltaPosition { get; private set; }
    public bool IsDown { get; private set; }
    public bool IsDrag { get; private set; }
    public bool IsUp { get; private set; }

    internal void Update(in Engine.Touch touch)
    {
        IsDown = State == TouchPhase.Began;
        IsDrag = State is TouchPhase.Moved or TouchPhase.Still;
        IsUp = State is TouchPhase.Ended or TouchPhase.Cancelled;
        State = touch.Phase;
        var before = TouchPosition;
        if (State != TouchPhase.None)
            TouchPosition = touch.Place;
        DeltaPosition = State is TouchPhase.None or TouchPhase.Began ? default : TouchPosition - before;
        if (State == TouchPhase.Began)
            OnTouchPosition = TouchPosition;
        if (State is TouchPhase.Ended or TouchPhase.Cancelled)
            OnReleasePosition = TouchPosition;
        deltaPositionArray[newest = (newest + 1) % AverageCount] = DeltaPosition;
    }
}
