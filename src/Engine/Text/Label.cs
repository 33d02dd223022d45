using System.Numerics;
namespace Engine;

/// <summary>A text on the screen.</summary>
public sealed partial class Label : Graphic, IMain
{
    public string Main => nameof(Text);
    public string Text { get; set => Change(ref field, value ?? ""); } = "";
    /// <summary>Without one, <see cref="Font.Default"/>.</summary>
    public Font? Font { get; set => Change(ref field, value); }
    /// <summary>The height of its letters in units. With <see cref="Fits"/> it is found anew for every text.</summary>
    public float Size { get; set => Change(ref field, value); } = 32;
    public Align Align { get; set => Change(ref field, value); }
    /// <summary>From line to line, as a part of the font's own line height.</summary>
    public float LineSpacing { get; set => Change(ref field, value); } = 1;
    /// <summary>Breaks lines that are too long for its box; otherwise they run over its side.</summary>
    public bool Wraps { get; set => Change(ref field, value); } = true;
    /// <summary>Leaves out the lines that have no room in its box; otherwise they run over its edge.</summary>
    public bool Cuts { get; set => Change(ref field, value); }
    /// <summary>Takes the largest size, up to <see cref="LargestSize"/>, at which the whole text has room.</summary>
    public bool Fits { get; set => Change(ref field, value); }
    public float LargestSize { get; set => Change(ref field, value); } = 40;
    public float SmallestSize { get; set => Change(ref field, value); } = 10;
    /// <summary>Takes "&lt;color=#RRGGBB&gt;" and "&lt;/color&gt;" for colours, not for letters.</summary>
    public bool HasMarkup { get; set => Change(ref field, value); } = true;

    /// <summary>The width of its text when no line is broken.</summary>
    public float FullWidth => Lay(Text, new(float.PositiveInfinity)).Size.X;
    /// <summary>The height of its text at the present width of its box.</summary>
    public float FullHeight => Lay(Text, new(Box.Measured.X, float.PositiveInfinity)).Size.Y;

    /// <summary>Sets another text as this element would, without drawing: for the lines that it would have, and its size.</summary>
    public TextLayout Lay(string text) => Lay(text, Box.Measured);
    public TextLayout Lay(string text, Vector2 room)
    {
        var layout = new TextLayout();
        layout.Set(text, new(Font ?? Font.Default, Size) { Align = Align, LineSpacing = LineSpacing, Wraps = Wraps, Cuts = Cuts, HasMarkup = HasMarkup }, room);
        return layout;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
        Remeasure();
    }

    protected internal override Vector2 Preferred(Vector2 room) => Lay(Text, room).Size;
    protected internal override void Draw(Quads quads, Area area) { }
}
