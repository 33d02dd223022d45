using System.Numerics;
using SkiaSharp;
using HB = HarfBuzzSharp;

namespace Engine;

/// <summary>
/// A letter as a font draws it: which one, the character of the run that it belongs to, where it stands, and how far the next one is. In
/// parts of the size.
/// </summary>
readonly record struct Glyph(ushort Id, ushort Char, float X, float Y, float Advance);

/// <summary>Letters that belong together, shaped once and kept.</summary>
sealed record GlyphRun(Glyph[] Glyphs, float Width);

/// <summary>One font file: which letters it has, how they stand side by side, and their outlines.</summary>
sealed class FontFace
{
    const int MostRuns = 20000;
    const float Clear = .05f;
    static readonly float[] halves = [0, .5f];

    readonly SKTypeface typeface;
    readonly HB.Font shaper;
    readonly HB.Buffer buffer = new();
    readonly Dictionary<string, GlyphRun> alphabetic = [],
        wide = [];
    readonly Dictionary<ushort, DotGlyph> dots = [];
    Vector2 offset; // at which the last letter stood on the grid; mostly the next one does, too

    internal unsafe FontFace(string name, byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        typeface = SKTypeface.FromData(data) ?? throw new InvalidDataException($"{name} is no font");
        fixed (byte* bytes = file) // Blob.FromStream points to memory that it does not hold
        {
            using var blob = new HB.Blob((nint)bytes, file.Length, HB.MemoryMode.Duplicate);
            using var face = new HB.Face(blob, 0);
            shaper = new(face);
        }
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        shaper.SetFunctionsOpenType();
        using var font = new SKFont(typeface, 1);
        font.GetFontMetrics(out var metrics);
        LineHeight = metrics.Descent - metrics.Ascent + metrics.Leading;
        Dots = CountDots();
        HasOwnSpacing = AdvanceOf('i') != AdvanceOf('m');
    }

    int AdvanceOf(char letter) => shaper.TryGetNominalGlyph(letter, out uint glyph) ? shaper.GetHorizontalGlyphAdvance(glyph) : 0;

    /// <summary>The same letters with thicker strokes: by a dot, or by what looks like it.</summary>
    internal FontFace Bold => field ??= new(this);

    /// <summary>What a bold one is made from.</summary>
    internal FontFace? Plain { get; }

    FontFace(FontFace plain)
    {
        typeface = plain.typeface;
        shaper = plain.shaper;
        LineHeight = plain.LineHeight;
        Dots = plain.Dots;
        HasOwnSpacing = plain.HasOwnSpacing;
        Plain = plain;
    }

    /// <summary>How many dots high its letters are; 0 for a font with smooth outlines.</summary>
    internal int Dots { get; }
    internal float LineHeight { get; }

    /// <summary>Its letters are as far apart as somebody drew them. Those that stand in cells of one width are spaced anew.</summary>
    internal bool HasOwnSpacing { get; }

    /// <summary>
    /// Greek and Cyrillic letters that stand in the cells of ideographs are signs for Japanese texts; whoever reads them wants those of
    /// another font.
    /// </summary>
    internal bool Has(int character) =>
        shaper.TryGetNominalGlyph((uint)character, out uint glyph)
        && glyph != 0
        && (HasOwnSpacing || character is < 0x0370 or >= 0x0530 || shaper.GetHorizontalGlyphAdvance(glyph) < typeface.UnitsPerEm * .9f);

    /// <summary>Among wide letters every sign takes a whole place; elsewhere the letters of dots are parted by their ink.</summary>
    internal GlyphRun Shape(ReadOnlySpan<char> text, bool isWide)
    {
        var known = isWide ? wide : alphabetic;
        var lookup = known.GetAlternateLookup<ReadOnlySpan<char>>();
        if (lookup.TryGetValue(text, out var run))
            return run;
        if (known.Count >= MostRuns)
            known.Clear();
        return lookup[text] = ShapeAnew(text, isWide);
    }

    GlyphRun ShapeAnew(ReadOnlySpan<char> text, bool isWide)
    {
        bool isDotted = Dots > 0 && !isWide;
        var point = isDotted && text.Contains('…') ? Shape(".", false).Glyphs[0] : default;
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        buffer.Direction = HB.Direction.LeftToRight;
        shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        List<Glyph> glyphs = [];
        float em = typeface.UnitsPerEm,
            width = 0,
            moved = 0;
        for (int i = 0; i < infos.Length; i++)
        {
            ushort id = (ushort)infos[i].Codepoint,
                at = (ushort)infos[i].Cluster;
            float x = places[i].XOffset / em,
                advance = places[i].XAdvance / em;
            if (advance > 0)
                moved = 0; // marks go with their letter
            if (isDotted && !HasOwnSpacing && text[at] == '…') // in the middle of the line, as ideographs want it
            {
                for (int dot = 0; dot < 3; dot++)
                    glyphs.Add(point with { Char = at });
                width += 3 * point.Advance;
                continue;
            }
            if (isDotted && advance > 0 && HasOwnSpacing)
                advance += Plain is null ? 0 : 1f / Dots; // thicker by a dot
            else if (isDotted && advance > 0 && Letters.IsSpacedByInk(text[at]))
                (moved, advance) = SpaceByInk(id, text[at]);
            glyphs.Add(new(id, at, x + moved, places[i].YOffset / em, advance));
            width += advance;
        }
        return new([.. glyphs], width);
    }

    /// <summary>
    /// One dot between letters, two between the dense ones of Thai and Korean; digits stand in columns, thin letters need room. The hook of
    /// a Thai vowel reaches out to the letter before it.
    /// </summary>
    (float Moved, float Advance) SpaceByInk(ushort id, char c)
    {
        const int space = 4,
            digit = 7;
        var ink = DotsOf(id);
        if (ink.Width == 0)
            return (0, (float)space / Dots);
        bool isDense = Letters.IsThai(c) || Letters.IsHangul(c);
        int air = 0,
            width = ink.Width;
        if (char.IsAsciiDigit(c))
        {
            width = Math.Max(digit, ink.Width);
            air = (width - ink.Width) / 2;
        }
        else if (ink.Width < 3 && !isDense)
        {
            air = 1; // on both sides
            width += 2;
        }
        else if (c is 'ไ' or 'ใ')
        {
            air = -1;
            width--;
        }
        return ((float)(air - ink.Left) / Dots, (width + (isDense ? 2f : 1)) / Dots);
    }

    /// <summary>The outline at a size in pixels, y down from the line that the letters stand on.</summary>
    internal SKPath? Outline(ushort glyph, float size)
    {
        using var font = new SKFont(typeface, size)
        {
            Hinting = SKFontHinting.None,
            LinearMetrics = true,
            Embolden = Plain != null && Dots == 0,
        };
        return font.GetGlyphPath(glyph);
    }

    /// <summary>The letter as dots. Some fonts draw them half a dot off their grid: the position counts at which they are fullest.</summary>
    internal DotGlyph DotsOf(ushort glyph)
    {
        if (dots.TryGetValue(glyph, out var known))
            return known;
        return dots[glyph] = Plain is null ? Cut(glyph, Dots).Picture : Plain.DotsOf(glyph).Bold();
    }

    (DotGlyph Picture, float Blur) Cut(ushort glyph, int size)
    {
        using var outline = Outline(glyph, size);
        if (outline is null || outline.IsEmpty)
            return (DotGlyph.Empty, 0);
        var best = DotGlyph.Cut(outline, offset.X, offset.Y);
        if (best.Blur < Clear)
            return best;
        foreach (float x in halves)
        foreach (float y in halves)
        {
            var tried = DotGlyph.Cut(outline, x, y);
            if (tried.Blur < best.Blur - .01f)
                (best, offset) = (tried, new(x, y));
        }
        return best;
    }

    int CountDots()
    {
        for (int size = 8; size <= 24; size++)
        {
            float blur = 0;
            foreach (char c in "Heg8")
                blur += shaper.TryGetNominalGlyph(c, out uint glyph) ? Cut((ushort)glyph, size).Blur : 1;
            if (blur < .2f)
                return size;
        }
        return 0;
    }
}
