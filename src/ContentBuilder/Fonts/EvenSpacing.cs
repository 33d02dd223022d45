using System.Numerics;

namespace ContentBuilder.Fonts;

/// <summary>Moves pairs so that the white between all letters is about the same: straight sides need more room than round ones.</summary>
static class EvenSpacing
{
    const int Deep = 3; // how far a hollow side counts
    const double Wanted = 1.75; // the mean distance between two letters, in dots

    public static int Kern(DotLetter a, DotLetter b)
    {
        if (a.Width == 0 || b.Width == 0)
            return 0;
        int near = 99;
        for (int y = Math.Min(a.Bottom, b.Bottom); y < Math.Max(a.Top, b.Top); y++)
        for (int by = -1; by <= 1; by++)
            near = Math.Min(near, Right(a, y) + Left(b, y + by));

        int bottom = Math.Max(a.Bottom, b.Bottom),
            top = Math.Min(a.Top, b.Top);
        double white = 0;
        for (int y = bottom; y < top; y++)
            white += Math.Min(Deep, Right(a, y)) + Math.Min(Deep, Left(b, y));
        white = top > bottom ? white / (top - bottom) : 1;

        int best = 1;
        for (int gap = 0; gap <= 2; gap++)
            if (gap + near >= 1 && (best + near < 1 || Math.Abs(gap + white - Wanted) < Math.Abs(best + white - Wanted)))
                best = gap;
        return best - 1;
    }

    static int Left(DotLetter letter, int y) => letter[y] == 0 ? 20 : BitOperations.TrailingZeroCount(letter[y]);

    static int Right(DotLetter letter, int y) => letter[y] == 0 ? 20 : letter.Width - 32 + BitOperations.LeadingZeroCount(letter[y]);
}
