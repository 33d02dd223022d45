using System.Numerics;

namespace Engine;

/// <summary>A text on the screen.</summary>
public sealed partial class Label : Graphic, IMain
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
    public bool IsBold
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The height of its letters in units.</summary>
    public float Size
    {
        get;
        set => Change(ref field, value);
    } = 32;
    public Align Align
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>From line to line, as a part of the font's own line height.</summary>
    public float LineSpacing
    {
        get;
        set => Change(ref field, value);
    } = 1;

    /// <summary>Breaks lines that are too long for its box; otherwise they run over its side.</summary>
    public bool Wraps
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>Leaves out the lines that have no room in its box; otherwise they run over its edge.</summary>
    public bool Cuts
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// Takes the largest size up to <see cref="LargestSize"/> at which the whole text has room and no word is broken, in place of
    /// <see cref="Size"/>.
    /// </summary>
    public bool Fits
    {
        get;
        set => Change(ref field, value);
    }
    public int LargestSize
    {
        get;
        set => Change(ref field, value);
    } = 40;
    public int SmallestSize
    {
        get;
        set => Change(ref field, value);
    } = 10;

    /// <summary>Takes "&lt;color=#RRGGBB&gt;" and "&lt;/color&gt;" for colours, not for letters.</summary>
    public bool HasMarkup
    {
        get;
        set => Change(ref field, value);
    } = true;

    TextLayout? shown,
        measured;
    Font? common; // what it took for the default font
    (int Width, int Height, int Letters) drawnFor;

    /// <summary>The width of its text when no line is broken.</summary>
    public float FullWidth => Measure(new(float.PositiveInfinity)).X;

    /// <summary>The height of its text at the present width of its box.</summary>
    public float FullHeight => Measure(new(Box.Measured.X, float.PositiveInfinity)).Y;

    /// <summary>Sets another text as this element would, without drawing: for the lines that it would have, and its size.</summary>
    public TextLayout Lay(string text) => Lay(text, Box.Measured);

    public TextLayout Lay(string text, Vector2 room)
    {
        var layout = new TextLayout();
        Set(layout, text, room);
        return layout;
    }

    /// <summary>
    /// The gap before a character of its text: as high as the letters, as wide as their strokes. After the last one, where the next would
    /// begin.
    /// </summary>
    internal Area Gap(int character)
    {
        var (layout, grid) = (Kept(ref shown, Box.Measured), Pixels);
        var (line, x) = layout.Find(character);
        float height = layout.LetterHeight,
            width = Math.Max(1, MathF.Round(height * grid.Scale / 16)) / grid.Scale;
        var place = grid.Snap(layout.Begin(line, Box.Area, Align) + new Vector2(x, (TextLayout.Standing - 1) * height));
        return new(place.X - width, place.Y, width, height);
    }

    void Set(TextLayout layout, string text, Vector2 room)
    {
        var style = new TextStyle(IsBold ? (Font ?? Font.Default).Bold : Font ?? Font.Default, Size)
        {
            LineSpacing = LineSpacing,
            Wraps = Wraps,
            Cuts = Cuts,
            HasMarkup = HasMarkup,
        };
        if (Fits)
            style = style with { Size = BestSize(layout, text, style with { Cuts = false }, room) };
        layout.Set(text, style, room);
    }

    /// <summary>A word that is too long even at the smallest size may be broken at any.</summary>
    float BestSize(TextLayout layout, string text, in TextStyle style, Vector2 room)
    {
        int low = Math.Min(SmallestSize, LargestSize),
            high = LargestSize;
        layout.Set(text, style with { Size = low }, room);
        bool mayBreakWords = layout.BreaksWords;
        while (low < high)
        {
            int size = (low + high + 1) / 2;
            layout.Set(text, style with { Size = size }, room);
            if (layout.Size.X <= room.X && layout.Size.Y <= room.Y && (mayBreakWords || !layout.BreaksWords))
                low = size;
            else
                high = size - 1;
        }
        return low;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Forget();
        Redraw();
        Remeasure();
    }

    void Forget()
    {
        shown?.Room = null;
        measured?.Room = null;
    }

    protected internal override Vector2 Preferred(Vector2 room) => Measure(room);

    Vector2 Measure(Vector2 room) => Kept(ref measured, room).Size;

    TextLayout Kept(ref TextLayout? layout, Vector2 room)
    {
        if (common != Font.Default)
        {
            common = Font.Default;
            Forget();
        }
        layout ??= new();
        if (layout.Room != room)
            Set(layout, Text, room);
        return layout;
    }

    internal override bool IsOutdated => common != Font.Default || drawnFor != (Window.Size.Width, Window.Size.Height, GlyphAtlas.Version);

    protected internal override void Draw(Quads quads, Area area)
    {
        drawnFor = (Window.Size.Width, Window.Size.Height, GlyphAtlas.Version);
        Kept(ref shown, new(area.Width, area.Height)).Draw(quads, area, Align, Color.Packed, Pixels, Material);
    }

    /// <summary>Letters are made for the size at which the whole canvas is seen. Nodes that grow or turn take their pictures along.</summary>
    PixelGrid Pixels
    {
        get
        {
            float scale = (Node.Above<Canvas>()?.Node.Scale.X ?? 1) * Window.Size.Height / Canvas.Height;
            var place = Node.Matrix.Flatten();
            bool isUpright =
                place is { M12: 0, M21: 0 }
                && Math.Abs(place.M11 * Window.Size.Height / Canvas.Height - scale) < 1e-3f
                && Math.Abs(place.M22 - place.M11) < 1e-3f;
            return new(scale, isUpright ? Canvas.ToWindow(place.Translation) : null);
        }
    }
}
