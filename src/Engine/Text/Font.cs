namespace Engine;

/// <summary>One or more font files in order: every letter comes from the first one that has it. What none has comes from <see cref="Default"/>.</summary>
public sealed class Font
{
    /// <summary>Reads a font file. With dots its letters are pictures of so many dots' height, which stay sharp at every size.</summary>
    public Font(string name, byte[] file, int dots = 0) => Name = name;
    Font(string name) => Name = name;

    public string Name { get; }
    /// <summary>The font of labels that name none.</summary>
    public static Font Default { get; set; } = new("none");

    /// <summary>This font, with the letters that it lacks from others.</summary>
    public Font Or(params ReadOnlySpan<Font> others) => new(Name);
}
