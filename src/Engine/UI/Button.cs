namespace Engine;

/// <summary>Reports clicks of the left button. Its listeners may be added, removed or replaced at any time, also by themselves.</summary>
public sealed partial class Button : Control, IClickListener
{
    public Action? Clicked { get; set; }
    public Action? Pressed { get; set; }
    public Action? Released { get; set; }

    /// <summary>Does what a click does, usable or not.</summary>
    public void Click() => Tell(Clicked, nameof(Clicked));

    public void OnPointerClick(Pointer pointer)
    {
        if (IsUsable && pointer.Button == PointerButton.Left)
            Click();
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (IsUsable && pointer.Button == PointerButton.Left)
            Tell(Pressed, nameof(Pressed));
    }

    public override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        if (pointer.Button == PointerButton.Left)
            Tell(Released, nameof(Released));
    }
}
