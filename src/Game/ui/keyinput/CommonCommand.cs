namespace Vorn.UI.KeyInput;

/// <summary>A row of a small menu: yes, no, close.</summary>
public sealed partial class CommonCommand : TextRow<CommandEntry>
{
    protected override string TextOf(CommandEntry entry) => entry.Text;
}
