using System.Numerics;

namespace Engine;

/// <summary>A text in the world, where a unit is a pixel, as for sprites. It stands about its node's place: above it, below it or around it.</summary>
public sealed partial class TextView : Renderer, IMain
{
    public string Main => nameof(Text);
    public string Text
    {
        get;
        set => Change(ref field, value ?? "");
    } = "";

    /// <summary>Without one, <see cref="Font.Default"/>.</summary>
    public Font? Font
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The height of its letters. Those of dots are sharp at multiples of their dots.</summary>
    public float Size
    {
        get;
        set => Change(ref field, value);
    } = 16;

    /// <summary>Which side of the text is at the node's place.</summary>
    public Align Align
    {
        get;
        set => Change(ref field, value);
    } = Align.Center;
    public float LineSpacing
    {
        get;
        set => Change(ref field, value);
    } = 1;

    /// <summary>Takes "&lt;color=#RRGGBB&gt;" and "&lt;/color&gt;" for colours, not for letters.</summary>
    public bool HasMarkup
    {
        get;
        set => Change(ref field, value);
    } = true;

    TextLayout? layout;
    Quads? letters;
    (uint Tint, int Version) drawnFor;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        layout?.Room = null;
    }

    TextLayout Layout
    {
        get
        {
            layout ??= new();
            if (layout.Room != null)
                return layout;
            letters = null;
            layout.Set(
                Text,
                new(Font ?? Font.Default, Size)
                {
                    LineSpacing = LineSpacing,
                    HasMarkup = HasMarkup,
                    Wraps = false,
                },
                default
            );
            return layout;
        }
    }

    internal override float Reach => Text == "" ? 0 : Layout.Size.X + Layout.Size.Y;

    internal override void Draw(in Matrix4x4 place)
    {
        var text = Layout;
        if (letters is null || drawnFor != (Tint, GlyphAtlas.Version))
        {
            drawnFor = (Tint, GlyphAtlas.Version);
            letters ??= new();
            letters.Clear();
            text.Draw(letters, default, Align, Tint, new(1, Vector2.Zero), null);
        }
        for (int i = 0; i < letters.Runs.Count; i++)
        {
            int first = letters.Runs[i].First,
                end = i + 1 < letters.Runs.Count ? letters.Runs[i + 1].First : letters.Count;
            var corners = Batch.Add(Look, letters.Runs[i].Texture, end - first);
            for (int c = 0; c < corners.Length; c++)
            {
                var letter = letters.Corners[first * 4 + c];
                corners[c] = letter with { Place = Vector3.Transform(letter.Place, place), Row = Look.Row };
            }
        }
    }
}
