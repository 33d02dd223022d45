/*
 * Rasterizes letters on demand and packs them into texture pages. Find looks a letter up by face,
 * glyph and pixel size, and on a miss Paint gets its coverage from Dotted or Smooth, then writes
 * it at the shared cursor of the last page. Once there are too many pages, a loop callback drops
 * everything and raises Version, by which a Label notices that it must draw again.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>A letter as it is drawn: a piece of a texture, and its place in pixels from where the letter begins on its line; y up.</summary>
readonly record struct GlyphPicture(Texture? Page, Area Uv, float Left, int Bottom, int Width, int Height);

/// <summary>Pictures of letters in exactly the sizes at which they are seen, side by side on a few textures.</summary>
static class GlyphAtlas
{
    const int Side = 1024,
        MostPages = 16,
        Gap = 1;

    /// <summary>
    /// Letters without ink, or larger than a page, are kept too, as default with a null Page, so
    /// they are not painted again.
    /// </summary>
    static readonly Dictionary<(FontFace Face, ushort Glyph, int Size), GlyphPicture> known = [];
    static readonly Dictionary<(FontFace Face, int Size), DotStretch> stretches = [];
    static readonly List<Texture> pages = [];
    static int x,
        y,
        shelf; // the next free place, and the height of the row that it is in

    static GlyphAtlas() =>
        Loop.Inner[1] += () =>
        {
            // Checked here and not in Paint, so the count may pass the limit for a while, but
            // pages handed out stay alive until this callback.
            if (pages.Count > MostPages)
                Clear();
        };

    /// <summary>Another number whenever all pictures were forgotten: whoever drew some must draw them again.</summary>
    internal static int Version { get; private set; }

    internal static void Clear()
    {
        foreach (var p in pages)
            p.Destroy();
        // The cursor needs no reset: with no pages left, the next Paint starts one at 0, 0.
        pages.Clear();
        known.Clear();
        stretches.Clear();
        Version++;
    }

    internal static GlyphPicture Find(FontFace face, ushort glyph, int size)
    {
        // The ref points into the dictionary, so nothing that Paint calls may add to or clear
        // known.
        ref var picture = ref CollectionsMarshal.GetValueRefOrAddDefault(known, (face, glyph, size), out bool isKnown);
        if (!isKnown)
            picture = Paint(face, glyph, size);
        return picture;
    }

    static GlyphPicture Paint(FontFace face, ushort glyph, int size)
    {
        var (pixels, width, left, top) = face.Dots > 0 ? Dotted(face, glyph, size) : Smooth(face, glyph, size);
        if (pixels.Length == 0)
            return default;
        int height = pixels.Length / width;
        if (width > Side || height > Side)
            return default;
        // With x = 1000 and width 30, 1030 exceeds 1024, so a new row starts below the tallest
        // letter of this one.
        if (x + width > Side)
            (x, y, shelf) = (0, y + shelf + Gap, 0);
        if (pages.Count == 0 || y + height > Side)
        {
            pages.Add(new("letters", Side, Side));
            (x, y, shelf) = (0, 0, 0);
        }
        var rgba = new uint[pixels.Length];
        // Rows come top down and are stored bottom up; the colour is white, with coverage as
        // alpha.
        for (int row = 0; row < height; row++)
        for (int i = 0; i < width; i++)
            rgba[(height - 1 - row) * width + i] = 0x00ffffff | (uint)pixels[row * width + i] << 24;
        pages[^1].Write(x, y, width, height, MemoryMarshal.AsBytes(rgba.AsSpan()));
        // Bottom turns y up: top -20 and height 25 give -5, five pixels below the line.
        var picture = new GlyphPicture(
            pages[^1],
            new((float)x / Side, (float)y / Side, (float)width / Side, (float)height / Side),
            left,
            -top - height,
            width,
            height
        );
        (x, shelf) = (x + width + Gap, Math.Max(shelf, height));
        return picture;
    }

    static (byte[] Pixels, int Width, float Left, int Top) Dotted(FontFace face, ushort glyph, int size)
    {
        var plain = face.Plain ?? face;
        var dots = plain.DotsOf(glyph);
        if (dots.Width == 0)
            return ([], 0, 0, 0);
        // Keyed by the plain face, so bold and plain share one stretch.
        if (!stretches.TryGetValue((plain, size), out var stretch))
            stretches[(plain, size)] = stretch = new(plain, size);
        return face == plain ? stretch.Paint(dots) : stretch.PaintBold(dots);
    }

    static (byte[] Pixels, int Width, float Left, int Top) Smooth(FontFace face, ushort glyph, int size)
    {
        using var outline = face.Outline(glyph, size);
        if (outline is null || outline.IsEmpty)
            return ([], 0, 0, 0);
        // Rounds outward, so that partly covered edge pixels are kept.
        var bounds = SKRectI.Ceiling(outline.Bounds, true);
        using var bitmap = new SKBitmap(new SKImageInfo(bounds.Width, bounds.Height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear();
        canvas.Translate(-bounds.Left, -bounds.Top);
        canvas.DrawPath(outline, paint);
        var pixels = new byte[bounds.Width * bounds.Height];
        // Copied by row, as RowBytes may be larger than the width.
        for (int row = 0; row < bounds.Height; row++)
            bitmap.GetPixelSpan().Slice(row * bitmap.RowBytes, bounds.Width).CopyTo(pixels.AsSpan(row * bounds.Width));
        return (pixels, bounds.Width, bounds.Left, bounds.Top);
    }
}
