namespace Vorn.UI;

/// <summary>A leaf on the upper edge of a window. The open one is paper: the template's "lit".</summary>
public sealed partial class MenuTab : TextRow<CommandEntry>
{
    protected override string TextOf(CommandEntry entry) => entry.Text;
}
