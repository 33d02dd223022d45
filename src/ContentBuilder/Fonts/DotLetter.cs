using System.Numerics;

namespace ContentBuilder.Fonts;

/// <summary>A letter that is made of dots: rows from the top, each with its lowest bit at the left.</summary>
/// <param name="Advance">How far the next letter is.</param>
/// <param name="Left">From where the letter begins to its ink.</param>
/// <param name="Top">How many rows stand above the line that letters stand on.</param>
sealed record DotLetter(int Advance, int Left, int Top, uint[] Rows)
{
    public int Width { get; } = 32 - BitOperations.LeadingZeroCount(Rows.Aggregate(0u, (all, row) => all | row));
    public int Bottom => Top - Rows.Length;

    /// <summary>The dots of a row, counted up from the line.</summary>
    public uint this[int height] => Top - 1 - height is var at && (uint)at < (uint)Rows.Length ? Rows[at] : 0;

    public bool Has(int x, int height) => (uint)x < 32 && (this[height] >> x & 1) != 0;

    /// <summary>Cuts the air off a drawing, "#" for a dot. Its width is the way to the next letter.</summary>
    public static DotLetter Of(string[] drawing, int top)
    {
        uint[] rows = Array.ConvertAll(drawing, row =>
            row.Index().Aggregate(0u, (bits, dot) => dot.Item == '#' ? bits | 1u << dot.Index : bits)
        );
        int first = Array.FindIndex(rows, r => r != 0),
            last = Array.FindLastIndex(rows, r => r != 0);
        if (first < 0)
            return new(drawing[0].Length, 0, 0, []);
        int left = BitOperations.TrailingZeroCount(rows.Aggregate((all, row) => all | row));
        return new(drawing[0].Length, left, top - first, Array.ConvertAll(rows[first..(last + 1)], row => row >> left));
    }

    /// <summary>The same with a mark over its middle, a row above it, or hanging from it.</summary>
    public DotLetter With(DotLetter mark, int moved)
    {
        if (mark.Width > 4 && mark.Width % 2 == 0 && Width % 2 != 0) // stands in the middle without its own middle column
            mark = new(
                mark.Advance,
                mark.Left,
                mark.Top,
                Array.ConvertAll(mark.Rows, row => row & (1u << mark.Width / 2) - 1 | row >> mark.Width / 2 + 1 << mark.Width / 2)
            );
        int rise = mark.Bottom < 0 ? 0 : Top + 1 - mark.Bottom,
            shift = (int)Math.Floor((Width - mark.Width) / 2.0) + moved,
            widened = Math.Max(0, -shift),
            top = Math.Max(Top, mark.Top + rise);
        var rows = new uint[top - Math.Min(Bottom, mark.Bottom + rise)];
        for (int i = 0; i < rows.Length; i++)
            rows[i] = this[top - 1 - i] << widened | mark[top - 1 - i - rise] << shift + widened;
        return new(Advance, Left - widened, top, rows);
    }
}

/// <summary>All letters of a font, and by how many dots pairs of them stand farther apart or nearer.</summary>
sealed record DotFont(string Name, SortedDictionary<char, DotLetter> Letters, Func<char, char, int>? Kern = null);
