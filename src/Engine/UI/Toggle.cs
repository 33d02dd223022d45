/*
 * Holds an on/off state that a left click flips while the control is usable, keeping the mark's
 * visibility in line with it.
 */
namespace Engine;

/// <summary>A switch with two states.</summary>
public sealed partial class Toggle : Control, IMain, IClickListener
{
    public string Main => nameof(IsOn);

    /// <summary>Shown while it is on.</summary>
    public partial Graphic? Mark { get; set; }

    /// <summary>Reported only when it differs.</summary>
    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            // Set before listeners are told, so they find the mark up to date.
            Mark?.Node.Active = value;
            Tell(Changed, value, nameof(Changed));
        }
    }
    public Action<bool>? Changed { get; set; }

    /// <summary>
    /// Catches up a mark that was assigned after the state changed.
    /// </summary>
    protected override void OnShown() => Mark?.Node.Active = IsOn;

    public void OnPointerClick(Pointer pointer)
    {
        if (IsUsable && pointer.Button == PointerButton.Left)
            IsOn = !IsOn;
    }
}
