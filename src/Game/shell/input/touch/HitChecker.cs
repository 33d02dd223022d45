using System.Numerics;
using Engine;

namespace System.Touch;

/// <summary>Whether the finger is on something, and whether it drags what it took hold of there.</summary>
public sealed class HitChecker(Func<TouchInfo, bool> isPointInObject)
{
    public uint TouchPriority { get; set; }
    public TouchInfo TouchInfo { get; private set; } = new(0);
    public bool IsPointerEnter { get; private set; }

    /// <summary>Begins with a press on it, follows the finger anywhere, and ends when that is lifted.</summary>
    public bool IsDrag { get; private set; }
    public Vector2 DragStartPosition { get; private set; }
    public Vector2 DragReleasePosition { get; private set; }
    public bool IsTouch => IsPointerEnter && (TouchInfo.IsDown || TouchInfo.IsDrag);
    public bool IsClick => IsPointerEnter && TouchInfo.IsDown;

    public void Update()
    {
        if (!TouchManager.IsAvailable)
            return;
        TouchManager.Instance!.TryGetTouchInfo(out var info);
        Update(info, TouchManager.Instance.MaskPriority);
    }

    public void Update(TouchInfo info, uint maskPriority = 0)
    {
        TouchInfo = info;
        bool isCovered = maskPriority > TouchPriority;
        IsPointerEnter = !isCovered && isPointInObject(info);
        if (IsDrag && (isCovered || !info.IsDrag && !info.IsDown))
            (IsDrag, DragReleasePosition) = (false, info.TouchPosition);
        else if (!IsDrag && IsPointerEnter && info.IsDown)
            (IsDrag, DragStartPosition) = (true, info.TouchPosition);
    }

    /// <summary>Whether a pixel of the window lies in the rectangle of a node.</summary>
    public static bool IsIn(Node node, Vector2 pixel)
    {
        var box = Box.Of(node);
        var (area, place) = (box.Area, box.FromWindow(pixel));
        return area.X <= place.X && place.X < area.Right && area.Y <= place.Y && place.Y < area.Top;
    }
}
