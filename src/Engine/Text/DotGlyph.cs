using System.Numerics;
using SkiaSharp;
namespace Engine;

/// <summary>A letter of a font that is made of dots: a row of bits for each row of dots, lowest bit left, top row first.</summary>
/// <param name="Left">From where the letter begins to its first column.</param>
/// <param name="Top">From the line that letters stand on down to its first row; mostly negative.</param>
sealed record DotGlyph(int Left, int Top, int Width, ulong[] Rows)
{
    const int Side = 64, Origin = 16, Base = 40; // room for everything that a font may draw about its place
    internal static readonly DotGlyph Empty = new(0, 0, 0, []);
    internal int Height => Rows.Length;
    internal bool Has(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Rows.Length && (Rows[y] >> x & 1) != 0;

    /// <summary>Every stroke one dot thicker to the right.</summary>
    internal DotGlyph Bold() => Width == 0 ? this : this with { Width = Width + 1, Rows = Array.ConvertAll(Rows, row => row | row << 1) };

    /// <summary>Rows become columns.</summary>
    internal DotGlyph Turned()
    {
        var turned = new ulong[Width];
        for (int y = 0; y < Height; y++) for (int x = 0; x < Width; x++) if (Has(x, y)) turned[x] |= 1ul << y;
        return new(Top, Left, Height, turned);
    }

    /// <summary>Reads dots off an outline of one pixel a dot. The blur tells which part of them was neither full nor empty.</summary>
    internal static unsafe (DotGlyph Picture, float Blur) Cut(SKPath outline, float x, float y)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear();
        canvas.Translate(Origin - x, Base - y);
        canvas.DrawPath(outline, paint);
        var pixels = new ReadOnlySpan<byte>((void*)bitmap.GetPixels(), Side * Side);
        Span<ulong> rows = stackalloc ulong[Side];
        ulong all = 0;
        int full = 0, unclear = 0, top = Side, bottom = 0;
        for (int i = 0; i < pixels.Length; i++)
        {
            if (pixels[i] is > 95 and < 190) unclear++;
            if (pixels[i] < 128) continue;
            rows[i / Side] |= 1ul << i % Side;
            (top, bottom) = (Math.Min(top, i / Side), i / Side + 1);
            full++;
        }
        if (full == 0) return (Empty, unclear > 0 ? 1 : 0);
        foreach (ulong row in rows) all |= row;
        int left = BitOperations.TrailingZeroCount(all);
        var picture = new ulong[bottom - top];
        for (int i = 0; i < picture.Length; i++) picture[i] = rows[top + i] >> left;
        return (new(left - Origin, top - Base, Side - left - BitOperations.LeadingZeroCount(all), picture), (float)unclear / full);
    }
}
