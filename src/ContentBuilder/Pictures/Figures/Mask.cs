/*
 * Holds pixels as bits, one 64-bit number a row, so that shapes can be joined, filtered and walked
 * through quickly. Stroke and Area make masks from points, With and Where combine or thin them,
 * and Pixels hands the result to whoever paints it. Coordinates run from -8 to 55 both ways;
 * beyond that, writing does nothing and reading gives false, so callers may look at neighbours
 * over the edge.
 */
using System.Numerics;

namespace ContentBuilder.Pictures.Figures;

/// <summary>A set of pixels in and a little around a picture of at most 48 x 48.</summary>
sealed class Mask
{
    /// <summary>
    /// Size is also the number of bits in a row, so it can't grow without another type for the
    /// rows.
    /// </summary>
    const int Margin = 8,
        Size = 64;
    readonly ulong[] rows = new ulong[Size];

    /// <summary>
    /// As an unsigned number a negative one becomes huge, so one comparison checks both ends: -9 +
    /// 8 = -1 fails just as 56 + 8 = 64 does.
    /// </summary>
    static bool Fits(int x, int y) => (uint)(x + Margin) < Size && (uint)(y + Margin) < Size;

    public bool this[int x, int y]
    {
        get => Fits(x, y) && (rows[y + Margin] >> (x + Margin) & 1) != 0;
        set
        {
            if (Fits(x, y))
                rows[y + Margin] = value ? rows[y + Margin] | 1ul << (x + Margin) : rows[y + Margin] & ~(1ul << (x + Margin));
        }
    }

    public IEnumerable<(int X, int Y)> Pixels
    {
        get
        {
            // Goes from top to bottom and left to right; row & (row - 1) drops the lowest bit that
            // is set, so empty pixels cost nothing.
            for (int y = 0; y < Size; y++)
            for (ulong row = rows[y]; row != 0; row &= row - 1)
                yield return (BitOperations.TrailingZeroCount(row) - Margin, y - Margin);
        }
    }

    /// <summary>
    /// Changes this mask and returns it for chaining; the other stays as it is.
    /// </summary>
    public Mask With(Mask other)
    {
        for (int y = 0; y < Size; y++)
            rows[y] |= other.rows[y];
        return this;
    }

    /// <summary>
    /// Fills a new mask, so keep can ask this one about neighbours without seeing pixels already
    /// dropped.
    /// </summary>
    public Mask Where(Func<int, int, bool> keep)
    {
        var result = new Mask();
        foreach (var (x, y) in Pixels)
            if (keep(x, y))
                result[x, y] = true;
        return result;
    }

    /// <summary>A square brush, pulled along straight pieces.</summary>
    public static Mask Stroke(int thick, params ReadOnlySpan<(double X, double Y)> joints)
    {
        var mask = new Mask();
        for (int i = 0; i + 1 < joints.Length; i++)
        {
            var (a, b) = (joints[i], joints[i + 1]);
            // One step for each pixel of the longer direction, and at least one, or joints in the
            // same place would divide by zero. From 0,0 to 4,2 it marks 0,0 1,1 2,1 3,2 4,2.
            int steps = (int)Math.Max(1, Math.Max(Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y)));
            for (int s = 0; s <= steps; s++)
            {
                int x = (int)Math.Floor(a.X + (b.X - a.X) * s / steps + .5) - thick / 2,
                    y = (int)Math.Floor(a.Y + (b.Y - a.Y) * s / steps + .5) - thick / 2;
                for (int j = 0; j < thick; j++)
                for (int k = 0; k < thick; k++)
                    mask[x + j, y + k] = true;
            }
        }
        return mask;
    }

    /// <summary>The pixels whose middle lies inside the corners.</summary>
    public static Mask Area(params ReadOnlySpan<(double X, double Y)> corners)
    {
        var mask = new Mask();
        // Starts inside out, so without corners the loops below don't run and the mask stays
        // empty.
        double left = Size,
            top = Size,
            right = -Margin,
            bottom = -Margin;
        foreach (var (x, y) in corners)
            (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
        for (int y = (int)Math.Floor(top); y <= bottom; y++)
        for (int x = (int)Math.Floor(left); x <= right; x++)
        {
            bool inside = false;
            double px = x + .5,
                py = y + .5;
            for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
            {
                var (a, b) = (corners[i], corners[j]);
                // Each edge crossed to the right of the middle flips the answer. Level edges fail
                // the first test, which also keeps the division from meeting zero, and a corner
                // shared by two edges isn't counted twice.
                if (a.Y > py != b.Y > py && px < (b.X - a.X) * (py - a.Y) / (b.Y - a.Y) + a.X)
                    inside = !inside;
            }
            if (inside)
                mask[x, y] = true;
        }
        return mask;
    }
}
