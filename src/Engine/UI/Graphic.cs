using System.Numerics;
namespace Engine;

/// <summary>Anything a canvas draws. It is seen in Color x Tone; fades move the tone.</summary>
public abstract partial class Graphic : Component
{
    Color from, to; double start; float length = -1; bool alphaOnly;

    public Color Color { get; set { if (field != value) { field = value; Redraw(); } } } = Color.White;
    /// <summary>The second colour. Read during a fade it is the value of this moment, exact at the end.</summary>
    public Color Tone
    {
        get
        {
            if (length < 0) return field;
            float t = length == 0 ? 1 : (float)Math.Min(1, (Clock.Time - start) / length);
            var now = t >= 1 ? to : Color.Lerp(from, to, t);
            if (t >= 1) length = -1;
            return field = alphaOnly ? field.WithAlpha(now.A) : now;
        }
        set { length = -1; field = value; Redraw(); }
    } = Color.White;
    /// <summary>Whether it stops the pointer.</summary>
    public bool TakesHits { get; set; } = true;

    /// <summary>Moves the tone in scaled time from where it stands; replaces a fade that still runs.</summary>
    public void Fade(Color target, float seconds) => Begin(target, seconds, false);
    public void FadeAlpha(float alpha, float seconds) => Begin(Tone.WithAlpha(alpha), seconds, true);
    void Begin(Color target, float seconds, bool alpha) { from = Tone; (to, start, length, alphaOnly) = (target, Clock.Time, seconds, alpha); if (seconds == 0) _ = Tone; Redraw(); }

    public event Action? Clicked, Entered, Left, Pressed, Released;
    /// <summary>What a click does; tests and other code call it too.</summary>
    public void Click() { Clicked?.Invoke(); Raise(nameof(Clicked)); }
    internal void Enter() => Entered?.Invoke();
    internal void Leave(bool _) => Left?.Invoke();
    internal void Press() => Pressed?.Invoke();
    internal void Release() => Released?.Invoke();
    protected void Redraw() { } // marks this element's piece of the canvas' vertex list
}

/// <summary>A sprite in a rectangle.</summary>
public sealed partial class Picture : Graphic, IMain
{
    public string Main => nameof(Sprite);
    public partial Sprite? Sprite { get; set; }
    public float Filled { get; set { field = value; Redraw(); } } = 1;
    public Material Material => own ??= new Material(Shader.Named("UI/Picture"));
    Material? own;
}

/// <summary>A text with markup; the template gives a message key or a plain text.</summary>
public sealed partial class Label : Graphic, IMain
{
    public string Main => nameof(Text);
    public string Text { get; set { if (field != value) { field = value; Redraw(); } } } = "";
    public int Font { get; set; }
    public float Size { get; set; } = 32;
    public Align Align { get; set; }
    public float LineSpacing { get; set; } = 1;
    public bool Wraps { get; set; } = true;
    /// <summary>The size a text would take with this element's settings in a box, without drawing; shaped runs are cached.</summary>
    public Vector2 Measure(string text, Vector2 box) => new(text.Length * Size / 2, Size);
    /// <summary>The index of the first character of each line.</summary>
    public void Lines(string text, Vector2 box, List<int> firsts) { }
}
public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>Stops hits and reports clicks without drawing.</summary>
public sealed partial class HitArea : Graphic;

/// <summary>Alpha and hits for a whole branch, as two switches.</summary>
public sealed partial class Group : Component { public float Alpha { get; set; } = 1; public bool TakesHits { get; set; } = true; }
