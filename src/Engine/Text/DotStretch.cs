using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Turns dots into pixels at any size. Where a dot is no whole number of pixels, all strokes still get the same whole width, and the gaps
/// between them take up the difference: so letters stay sharp and even.
/// </summary>
sealed class DotStretch
{
    const int Above = 40,
        Below = 24; // rows of dots over and under the line that letters stand on
    const string Samples = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789ÀÉÎÕÜéñç";

    readonly float scale; // pixels in a dot
    readonly int stroke,
        doubleStroke; // of letters whose strokes are two dots wide; else 0
    readonly int[] rows; // where rows begin that most letters agree about, in pixels down from the line

    internal DotStretch(FontFace face, int size)
    {
        scale = (float)size / face.Dots;
        stroke = Math.Max(1, (int)(scale + .3f));
        bool isHeavy = face.DotsOf(face.Shape("|", isWide: false).Glyphs[0].Id).Width > 1;
        doubleStroke = isHeavy ? (int)MathF.Round(2 * scale) : 0;
        Span<Strokes> strokes = stackalloc Strokes[Above + Below];
        Span<float> exact = stackalloc float[Above + Below + 1];
        foreach (char c in Samples)
        {
            var run = face.Shape([c], isWide: false);
            var glyph = face.DotsOf(run.Glyphs[0].Id);
            for (int y = 0; y < glyph.Height; y++)
                strokes[Math.Clamp(Above + glyph.Top + y, 0, strokes.Length - 1)] += Count(glyph, y) / Samples.Length;
        }
        for (int i = 0; i < exact.Length; i++)
            exact[i] = (i - Above) * scale;
        rows = [.. Fit(strokes[..Above], exact[..(Above + 1)]), .. Fit(strokes[Above..], exact[Above..])[1..]];
    }

    int Row(int row) => rows[Math.Clamp(row + Above, 0, rows.Length - 1)];

    /// <summary>The opacity of each pixel, top row first, and where the picture stands.</summary>
    internal (byte[] Pixels, int Width, float Left, int Top) Paint(DotGlyph glyph)
    {
        if (scale < 1)
            return Shrink(glyph);
        var turned = glyph.Turned();
        Span<Strokes> strokes = stackalloc Strokes[Math.Max(glyph.Width, glyph.Height)];
        Span<float> wanted = stackalloc float[strokes.Length + 1];
        float column = MathF.Round(glyph.Width * scale) / glyph.Width;
        for (int i = 0; i < glyph.Width; i++)
            (strokes[i], wanted[i + 1]) = (Count(turned, i), (i + 1) * column);
        var columns = Fit(strokes[..glyph.Width], wanted[..(glyph.Width + 1)]);
        for (int i = 0; i < glyph.Height; i++)
            (strokes[i], wanted[i + 1]) = (Count(glyph, i), Row(glyph.Top + i + 1) - Row(glyph.Top));
        var lines = Fit(strokes[..glyph.Height], wanted[..(glyph.Height + 1)]);

        int width = columns[^1];
        var pixels = new byte[width * lines[^1]];
        for (int y = 0; y < glyph.Height; y++)
        for (int x = 0; x < glyph.Width; x++)
        {
            if (!glyph.Has(x, y))
                continue;
            var (left, right) = Extent(glyph, x, y, columns);
            var (top, bottom) = Extent(turned, y, x, lines);
            for (int line = top; line < bottom; line++)
                pixels.AsSpan(line * width + left, right - left).Fill(255);
        }
        return (pixels, width, glyph.Left * scale, Row(glyph.Top));
    }

    /// <summary>The same with strokes of twice the width.</summary>
    internal (byte[] Pixels, int Width, float Left, int Top) PaintBold(DotGlyph glyph)
    {
        var (pixels, width, left, top) = Paint(glyph);
        int height = pixels.Length / width,
            wide = width + stroke;
        var bold = new byte[wide * height];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        for (int by = 0; by <= stroke; by++)
            bold[y * wide + x + by] = Math.Max(bold[y * wide + x + by], pixels[y * width + x]);
        return (bold, wide, left, top);
    }

    /// <summary>What a dot covers of its column. Where that is wider than a stroke, an upright stroke keeps to the side where it goes on.</summary>
    (int From, int To) Extent(DotGlyph glyph, int x, int y, int[] columns)
    {
        var (from, to) = (columns[x], columns[x + 1]);
        if (to - from <= stroke || glyph.Has(x - 1, y) || glyph.Has(x + 1, y))
            return (from, to);
        return Side(glyph, x, y) switch
        {
            < 0 => (from, from + stroke),
            > 0 => (to - stroke, to),
            _ => (from, to),
        };
    }

    /// <summary>-1 for left, 1 for right, 0 for both: followed along the stroke to where it first turns.</summary>
    static int Side(DotGlyph glyph, int x, int y)
    {
        bool left = Leads(glyph, x, y, -1),
            right = Leads(glyph, x, y, 1);
        for (int up = y, down = y; left == right; )
        {
            if (left && up == down)
                return 0;
            bool goesUp = glyph.Has(x, up - 1),
                goesDown = glyph.Has(x, down + 1);
            if (!goesUp && !goesDown)
                return x * 2 < glyph.Width - 1 ? -1 : 1;
            if (goesUp)
                up--;
            if (goesDown)
                down++;
            left = goesUp && Leads(glyph, x, up, -1) || goesDown && Leads(glyph, x, down, -1);
            right = goesUp && Leads(glyph, x, up, 1) || goesDown && Leads(glyph, x, down, 1);
        }
        return left ? -1 : 1;
    }

    /// <summary>Whether the stroke goes on over a corner of this dot, or ends a line that comes from the other side.</summary>
    static bool Leads(DotGlyph glyph, int x, int y, int side) =>
        glyph.Has(x - side, y) && !glyph.Has(x + side, y)
        || !glyph.Has(x, y - 1) && glyph.Has(x + side, y - 1)
        || !glyph.Has(x, y + 1) && glyph.Has(x + side, y + 1);

    /// <summary>Smaller than its dots no letter can be sharp: every pixel takes its share of them.</summary>
    (byte[] Pixels, int Width, float Left, int Top) Shrink(DotGlyph glyph)
    {
        int left = (int)MathF.Floor(glyph.Left * scale),
            top = (int)MathF.Floor(glyph.Top * scale);
        int width = (int)MathF.Ceiling((glyph.Left + glyph.Width) * scale) - left,
            height = (int)MathF.Ceiling((glyph.Top + glyph.Height) * scale) - top;
        var shares = new float[width * height];
        for (int y = 0; y < glyph.Height; y++)
        for (int x = 0; x < glyph.Width; x++)
        {
            if (!glyph.Has(x, y))
                continue;
            float dotLeft = (glyph.Left + x) * scale - left,
                dotTop = (glyph.Top + y) * scale - top;
            for (int j = (int)dotTop; j < Math.Min(height, dotTop + scale); j++)
            for (int i = (int)dotLeft; i < Math.Min(width, dotLeft + scale); i++)
                shares[j * width + i] +=
                    (Math.Min(i + 1, dotLeft + scale) - Math.Max(i, dotLeft)) * (Math.Min(j + 1, dotTop + scale) - Math.Max(j, dotTop));
        }
        return (Array.ConvertAll(shares, s => (byte)Math.Min(255, s * 255)), width, left, top);
    }

    /// <summary>
    /// How many dots of a row belong to strokes along it: making it higher would make them thick. Where two strokes touch, it would make a
    /// blot.
    /// </summary>
    /// <param name="Double">Dots of strokes that this row and the one before make together.</param>
    readonly record struct Strokes(float Single, float Double)
    {
        public static Strokes operator +(Strokes a, Strokes b) => new(a.Single + b.Single, a.Double + b.Double);

        public static Strokes operator /(Strokes a, float b) => new(a.Single / b, a.Double / b);
    }

    Strokes Count(DotGlyph glyph, int y)
    {
        float single = 0,
            twice = 0;
        for (int x = 0; x < glyph.Width; x++)
        {
            if (!glyph.Has(x, y))
                continue;
            bool above = glyph.Has(x, y - 1),
                below = glyph.Has(x, y + 1);
            if (!above && !below)
            {
                single += .5f;
                continue;
            }
            bool isTwoDotsThick = above != below && !glyph.Has(x, above ? y - 2 : y + 2);
            if (!isTwoDotsThick)
                continue;
            if (doubleStroke == 0)
                single++;
            else if (above)
                twice++;
        }
        return new(single, twice);
    }

    /// <summary>
    /// Finds whole places for the edges between rows (or columns) of dots, near the wanted ones, at which the least strokes have another
    /// width than the usual.
    /// </summary>
    int[] Fit(ReadOnlySpan<Strokes> strokes, ReadOnlySpan<float> wanted)
    {
        const float thick = 4,
            never = float.MaxValue;
        int count = strokes.Length,
            least = (int)scale,
            begin = (int)MathF.Round(wanted[0]),
            length = (int)MathF.Round(wanted[^1]) - begin;
        var cost = new float[count + 1, length + 1, 2]; // up to here, at this place, when the last row is the least high or one pixel more
        var step = new int[count + 1, length + 1, 2];
        MemoryMarshal.CreateSpan(ref cost[0, 0, 0], cost.Length).Fill(never);
        cost[0, 0, 0] = 0;
        for (int i = 0; i < count; i++)
        for (int p = 0; p <= length; p++)
        for (int last = 0; last < 2; last++)
        {
            if (cost[i, p, last] == never)
                continue;
            for (int more = 0; more < 2 && p + least + more <= length; more++)
            {
                int size = least + more;
                float off = begin + p + size - wanted[i + 1],
                    sum = cost[i, p, last] + off * off;
                if (size != stroke)
                    sum += thick * strokes[i].Single;
                if (least + last + size != doubleStroke)
                    sum += thick * strokes[i].Double;
                if (sum < cost[i + 1, p + size, more])
                    (cost[i + 1, p + size, more], step[i + 1, p + size, more]) = (sum, last);
            }
        }
        var edges = new int[count + 1];
        edges[count] = length;
        for (int i = count, last = cost[count, length, 0] <= cost[count, length, 1] ? 0 : 1; i > 0; i--)
            (edges[i - 1], last) = (edges[i] - least - last, step[i, edges[i], last]);
        for (int i = 0; i <= count; i++)
            edges[i] += begin;
        return edges;
    }
}
