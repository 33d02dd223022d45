using Engine;
using Vorn.Data;
using Vorn.Defaine;

namespace Vorn.UI.KeyInput;

/// <summary>A row of the title's menu. Its colours are the template's.</summary>
public sealed partial class TitleCommandContentView : Component
{
    Color usualColor = TextColors.Black,
        focusColor = TextColors.Yellow,
        uselessColor = TextColors.Gray;

    public partial Node cursorParent { get; set; }
    partial Label nameText { get; set; }
    public partial GUIClickController clickController { get; set; }

    public TitleCommandContentData? Data { get; private set; }
    public TitleCommandId CommandId => Data?.Id ?? TitleCommandId.Non;

    /// <summary>Whether it can be chosen.</summary>
    public bool IsDefaultColor { get; private set; } = true;

    public void Initalize(TitleCommandContentData data)
    {
        Data = data;
        nameText.Text = data.Name;
        SetTextColor(true);
    }

    public void SetTextColor(bool isEnable)
    {
        IsDefaultColor = isEnable;
        nameText.Color = isEnable ? usualColor : uselessColor;
    }

    /// <summary>A row that cannot be chosen keeps its looks.</summary>
    public void SetFocus(bool isFocus)
    {
        if (IsDefaultColor)
            nameText.Color = isFocus ? focusColor : usualColor;
    }
}
