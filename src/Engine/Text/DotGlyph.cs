using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A letter of a font that is made of dots: a row of bits for each row of dots, lowest bit left, top row first.</summary>
/// <param name="Left">From where the letter begins to its first column.</param>
/// <param name="Top">From the line that letters stand on down to its first row; mostly negative.</param>
sealed record DotGlyph(int Left, int Top, int Width, ulong[] Rows)
{
    internal static readonly DotGlyph Empty = new(0, 0, 0, []);
    internal int Height => Rows.Length;

    internal bool Has(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Rows.Length && (Rows[y] >> x & 1) != 0;

    /// <summary>Every stroke one dot thicker to the right.</summary>
    internal DotGlyph Bold() => Width == 0 ? this : this with { Width = Width + 1, Rows = Array.ConvertAll(Rows, row => row | row << 1) };

    /// <summary>Rows become columns.</summary>
    internal DotGlyph Turned()
    {
        var turned = new ulong[Width];
        for (int y = 0; y < Height; y++)
        for (int x = 0; x < Width; x++)
            if (Has(x, y))
                turned[x] |= 1ul << y;
        return new(Top, Left, Height, turned);
    }

    /// <summary>Reads dots off an outline of one pixel a dot. The blur tells which part of them was neither full nor empty.</summary>
    internal static unsafe (DotGlyph Picture, float Blur) Cut(SKPath outline, float x, float y)
    {
        var bounds = SKRectI.Intersect(SKRectI.Ceiling(outline.Bounds, true), new(-16, -32, 32, 16)); // no letter needs more room
        if (bounds.Width <= 0 || bounds.Height <= 0)
            return (Empty, 0);
        using var bitmap = new SKBitmap(new SKImageInfo(bounds.Width, bounds.Height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear();
        canvas.Translate(-bounds.Left - x, -bounds.Top - y);
        canvas.DrawPath(outline, paint);

        Span<ulong> rows = stackalloc ulong[bounds.Height];
        ulong all = 0;
        int full = 0,
            unclear = 0,
            top = bounds.Height,
            bottom = 0;
        for (int row = 0; row < rows.Length; row++)
        {
            byte* pixels = (byte*)bitmap.GetAddress(0, row);
            ulong dots = 0;
            for (int i = 0; i < bounds.Width; i++)
            {
                if (pixels[i] is > 95 and < 190)
                    unclear++;
                if (pixels[i] >= 128)
                    dots |= 1ul << i;
            }
            rows[row] = dots;
            if (dots == 0)
                continue;
            all |= dots;
            full += BitOperations.PopCount(dots);
            (top, bottom) = (Math.Min(top, row), row + 1);
        }
        if (full == 0)
            return (Empty, unclear > 0 ? 1 : 0);
        int left = BitOperations.TrailingZeroCount(all);
        var picture = new ulong[bottom - top];
        for (int i = 0; i < picture.Length; i++)
            picture[i] = rows[top + i] >> left;
        return (new(bounds.Left + left, bounds.Top + top, 64 - left - BitOperations.LeadingZeroCount(all), picture), (float)unclear / full);
    }
}
