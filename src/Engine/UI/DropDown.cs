namespace Engine;

/// <summary>Chooses one of several texts from a list that opens. The list is a copy of the hidden child "Template" with its "Viewport", "Content" and "Item".</summary>
public sealed partial class DropDown : Control
{
    public List<string> Options { get; } = [];
    /// <summary>The index of the chosen text; reported only when it differs.</summary>
    public int Value { get; set; }
    public Action<int>? Changed { get; set; }
    /// <summary>Shows the chosen text.</summary>
    public partial Label? Caption { get; set; }
    public partial Node? Template { get; set; }

    /// <summary>Opens the list as the child "Dropdown List", and a "Blocker" over the rest of the canvas that closes it when clicked.</summary>
    public void Open() => throw new NotImplementedException();
    public void Close() => throw new NotImplementedException();
    /// <summary>Shows the chosen text again after <see cref="Options"/> changed.</summary>
    public void Refresh() => throw new NotImplementedException();
}
