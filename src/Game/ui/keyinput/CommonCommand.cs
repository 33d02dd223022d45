namespace Vorn.UI.KeyInput;

/// <summary>Something that can be done, as a small menu offers it.</summary>
public sealed record CommandEntry(string Text, Action? Do, bool IsPossible = true);

/// <summary>A row of a small menu: yes, no, close.</summary>
public sealed partial class CommonCommand : TextRow<CommandEntry>
{
    protected override string TextOf(CommandEntry entry) => entry.Text;
}
