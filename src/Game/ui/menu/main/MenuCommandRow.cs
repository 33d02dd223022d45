/*
 * Carries one main-menu command from the list's data to the screen: an entry holds id, name and
 * picture, and the row copies the last two into its label and sprite.
 */
using Engine;
using Vorn.Defaine;

namespace Vorn.UI;

/// <summary>A command of the main menu, in the player's language, with its picture.</summary>
public sealed partial class MenuCommandEntry(MenuCommandId id, string name)
{
    public MenuCommandId Id => id;
    public string Name => name;
    public partial Sprite? Sign { get; set; }
}

public sealed partial class MenuCommandRow : ChoiceRow<MenuCommandEntry>
{
    const float paleness = .44f;

    partial Picture sign { get; set; }
    partial Label text { get; set; }

    protected override void Show(MenuCommandEntry entry) => (text.Text, sign.Sprite) = (entry.Name, entry.Sign);

    protected override void SetTextColor(Color color)
    {
        text.Color = color;
        // Only alpha changes, so the picture ignores the text colour.
        sign.Color = Color.White.WithAlpha(IsEnable ? 1 : paleness);
    }
}
