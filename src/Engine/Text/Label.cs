using System.Numerics;
namespace Engine;

/// <summary>A text with markup; the template gives a message key or a plain text.</summary>
public sealed partial class Label : Graphic, IMain
{
    public string Main => nameof(Text);
    public string Text { get; set { if (field != value) { field = value; Redraw(); Remeasure(); } } } = "";
    public int Font { get; set; }
    public float Size { get; set; } = 32;
    public Align Align { get; set; }
    public float LineSpacing { get; set; } = 1;
    public bool Wraps { get; set; } = true;
    /// <summary>The size a text would take with this element's settings in a box, without drawing; shaped runs are cached.</summary>
    public Vector2 Measure(string text, Vector2 box) => new(text.Length * Size / 2, Size);
    /// <summary>The index of the first character of each line.</summary>
    public void Lines(string text, Vector2 box, List<int> firsts) { }

    protected internal override Vector2 Preferred(Vector2 room) => Measure(Text, room);
    protected internal override void Draw(Quads quads, Area area) { }
}
