namespace Vorn.UI;

/// <summary>Something that can be done, as a small menu offers it.</summary>
public sealed record CommandEntry(string Text, Action? Do, bool IsPossible = true)
{
    /// <summary>A sentence about it.</summary>
    public string About { get; init; } = "";
}
