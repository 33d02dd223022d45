using Engine;

/// <summary>
/// Makes clicks on a row of a list mean what its keys mean: the left button is the action, the middle one goes back. The right one does so
/// everywhere, as a key.
/// </summary>
public sealed partial class GUIClickController : Component, IClickListener, IHoverListener
{
    partial HitArea? filter { get; set; }

    public int ContentIndex { get; set; }
    public Action? OnActionClick { get; set; }

    /// <summary>In place of <see cref="OnActionClick"/>, with the row's index.</summary>
    public Action<int>? OnAction { get; set; }
    public Action? OnCancelClick { get; set; }
    public Action? OnMiddle { get; set; }

    /// <summary>The mouse points at it.</summary>
    public bool IsUnderPointer { get; private set; }

    public void OnPointerEnter(Pointer pointer) => IsUnderPointer = true;

    public void OnPointerExit(Pointer pointer) => IsUnderPointer = false;

    protected override void OnShown() => IsUnderPointer = false;

    public void SetContentIndex(int index) => ContentIndex = index;

    public void SetEnableClick(bool isEnable) => filter?.TakesHits = isEnable;

    public void OnPointerClick(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Middle)
        {
            OnCancelClick?.Invoke();
            OnMiddle?.Invoke();
        }
        else if (pointer.Button == PointerButton.Right)
            return;
        else if (OnAction is { } act)
            act(ContentIndex);
        else
            OnActionClick?.Invoke();
    }
}
