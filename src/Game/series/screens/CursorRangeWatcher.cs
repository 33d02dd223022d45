using Engine;

namespace Vorn.UI;

/// <summary>Hides the cursor while its entry is scrolled out of this rectangle.</summary>
public sealed partial class CursorRangeWatcher : Component
{
    partial Cursor? targetCursor { get; set; }

    /// <summary>Never called; screens set it all the same.</summary>
    public Action<bool>? OnStateChange { get; set; }

    public void SetTarget(Cursor? target) => targetCursor = target;

    public bool IsInRange()
    {
        if (targetCursor is not { } cursor)
            return false;
        var (area, place) = (Box.Of(Node).Area, cursor.Node.Place);
        return area.X <= place.X && place.X < area.Right && area.Y <= place.Y && place.Y < area.Top;
    }

    protected override void OnUpdate()
    {
        if (targetCursor is not { } cursor)
            return;
        bool isIn = IsInRange();
        if (isIn != cursor.GetActiveImage())
            cursor.SetActiveImage(isIn);
    }
}
