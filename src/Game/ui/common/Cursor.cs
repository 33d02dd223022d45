using Engine;

namespace Vorn.UI;

/// <summary>The pointer at the chosen entry of a list. It keeps the entry's number and moves it by the rules that all lists share.</summary>
public sealed partial class Cursor : Component
{
    public const string IdleTrigger = "idle",
        ActiveTrigger = "active";
    public const float FocusScale = 0.8f;
    static readonly Color held = new(0.5f, 0.5f, 0.5f);
    static readonly Kept<LiveList<Cursor>> keptList = new(static () => new());
    static LiveList<Cursor> list => keptList.Value;

    partial Picture? image { get; set; }
    partial Animator? baseAnimator { get; set; }
    partial Follow positionConstraint { get; set; }

    public int Index { get; set; }

    /// <summary>Held: its choice waits on another list.</summary>
    public bool IsFocus { get; private set; }

    /// <summary>A new one below a node.</summary>
    public static Cursor? Genelate(Node? parent, bool isBattle = false)
    {
        if (
            parent is null
            || UIResourceLoader.Create<Cursor>(
                UIResourceLoader.GroupName.TypeCommon,
                isBattle ? "battle_use_cursor" : "common_cursor",
                parent
            )
                is not { } cursor
        )
            return null;
        list.Add(cursor);
        return cursor;
    }

    protected override void OnTeardown()
    {
        list.Remove(this);
        list.Tidy();
    }

    /// <summary>From now on it stays at this node, wherever that moves.</summary>
    public void SetSource(Node? parent)
    {
        if (parent is null)
            return;
        positionConstraint.Source = parent;
        positionConstraint.Offset = default;
        positionConstraint.Enabled = true;
    }

    /// <summary>Smaller and dim while it is held.</summary>
    public void SetFocus(bool isFocus)
    {
        IsFocus = isFocus;
        if (!isFocus)
            Look(1, false);
        else
            foreach (var cursor in list)
                if (cursor.IsFocus)
                    cursor.Look(FocusScale, true);
    }

    void Look(float scale, bool isFocus)
    {
        SetScale(scale);
        SetFocusColor(isFocus);
    }

    public void SetScale(float scale)
    {
        if (image is { } i)
            i.Node.Scale = new(scale, scale, 1);
    }

    public void SetFocusColor(bool isFocus) => image?.Color = isFocus ? held : Color.White;

    public void SetColor(Color color) => image?.Color = color;

    public void SetActiveImage(bool isActive) => image?.Node.Active = isActive;

    public bool GetActiveImage() => image is { IsRunning: true };

    public void SetTriggerActive() => baseAnimator?.Fire(ActiveTrigger);

    void Go(Action<int>? action, int index)
    {
        Index = index;
        action?.Invoke(index);
    }
}
