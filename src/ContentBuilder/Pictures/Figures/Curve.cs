/*
 * Reads points from text and runs a cubic curve through them, with eight samples for each stretch
 * between neighbours.
 */
using System.Globalization;

namespace ContentBuilder.Pictures.Figures;

using Point = (double X, double Y);

/// <summary>Smooth lines through points that are written as "x,y"; one that ends in "!" is a corner.</summary>
static class Curve
{
    public static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    public static Point Corner(string text) =>
        text.TrimEnd('!').Split(',') is [var x, var y] ? (Number(x), Number(y)) : throw new FormatException($"'{text}' is no point");

    /// <summary>
    /// The slope at a point is half the way from its left to its right neighbour, and zero at a
    /// "!", which makes the corner. An open line repeats its end points as missing neighbours; a
    /// closed one wraps round.
    /// </summary>
    public static Point[] Through(string[] words, bool closed)
    {
        Point[] p = [.. words.Select(Corner)];
        int n = p.Length;
        Point At(int i) => closed ? p[(i + n) % n] : p[Math.Clamp(i, 0, n - 1)];
        Point Slope(int i) =>
            words[(i + n) % n].EndsWith('!') ? default : ((At(i + 1).X - At(i - 1).X) / 2, (At(i + 1).Y - At(i - 1).Y) / 2);
        var result = new List<Point>();
        for (int i = 0; i < (closed ? n : n - 1); i++)
        {
            var (a, b, from, to) = (At(i), At(i + 1), Slope(i), Slope(i + 1));
            // The step stops short of 1 because the next stretch begins there; an open line gets
            // its last point afterwards. Three points give 17 samples open and 24 closed.
            for (double t = 0; t < 1; t += .125)
            {
                double t2 = t * t,
                    t3 = t2 * t,
                    ha = 2 * t3 - 3 * t2 + 1,
                    hf = t3 - 2 * t2 + t,
                    hb = 3 * t2 - 2 * t3,
                    ht = t3 - t2;
                result.Add((ha * a.X + hf * from.X + hb * b.X + ht * to.X, ha * a.Y + hf * from.Y + hb * b.Y + ht * to.Y));
            }
        }
        if (!closed)
            result.Add(p[^1]);
        return [.. result];
    }
}
