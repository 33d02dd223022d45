namespace Engine;

/// <summary>How a text is set. Sizes are in units, as boxes are.</summary>
public readonly record struct TextStyle(Font Font, float Size)
{
    /// <summary>From line to line, as a part of the font's own line height.</summary>
    public float LineSpacing { get; init; } = 1;

    /// <summary>Breaks lines that are too long for the room.</summary>
    public bool Wraps { get; init; } = true;

    /// <summary>Leaves out the lines that do not fit into the room.</summary>
    public bool Cuts { get; init; }

    /// <summary>Takes "&lt;color=#RRGGBB&gt;" and "&lt;/color&gt;" for colours, not for letters.</summary>
    public bool HasMarkup { get; init; } = true;
}
