using Engine;

namespace Vorn.UI.KeyInput;

/// <summary>A choice of a popup: yes, no, close.</summary>
public sealed partial class CommonCommand : Component
{
    bool isEnable = true;

    partial Label text { get; set; }
    public partial Node cursorParent { get; set; }
    public partial GUIClickController clickController { get; set; }

    public string Text
    {
        get => text.Text;
        set => text.Text = value;
    }

    /// <summary>Whether the cursor can stand on it.</summary>
    public bool IsThere => Node.Active && isEnable;

    public void SetEnable(bool isEnable)
    {
        this.isEnable = isEnable;
        SetFocus(false);
    }

    public void SetFocus(bool isFocus) =>
        text.Color =
            !isEnable ? TextColors.Gray
            : isFocus ? TextColors.Yellow
            : TextColors.White;
}
