namespace ContentBuilder.Pictures.Places;

/// <summary>
/// Where one ground ends. A rim tile lies over the meeting point of four cells, half a cell to the lower right: sixteen masks are enough,
/// and stairs of cells turn into slopes.
/// </summary>
static class Rim
{
    public const int Full = 15;

    /// <summary>The variant that doesn't waver.</summary>
    public const int Even = -1;
    public static readonly (int X, int Y)[] Around = [(0, -1), (1, -1), (1, 0), (1, 1), (0, 1), (-1, 1), (-1, 0), (-1, -1)];

    /// <summary>Bits: 1 upper left, 2 upper right, 4 lower right, 8 lower left. A corner that does not know takes what is beside it.</summary>
    public static int Mask(Func<int, int, bool?> same, int x, int y)
    {
        bool? a = same(x, y),
            b = same(x + 1, y),
            c = same(x + 1, y + 1),
            d = same(x, y + 1);
        static bool Or(bool? own, bool? beside, bool? below, bool? across) => own ?? beside ?? below ?? across ?? false;
        return (Or(a, b, d, c) ? 1 : 0) | (Or(b, a, c, d) ? 2 : 0) | (Or(c, d, b, a) ? 4 : 0) | (Or(d, c, a, b) ? 8 : 0);
    }

    /// <summary>Pixels from the border, positive inside, -8 to 8.</summary>
    public static double Depth(int m, int x, int y, int variant = 0) => At(m, (x + .5) / 16, (Math.Clamp(y, 0, 15) + .5) / 16, variant);

    /// <summary>Does the border face down here, so that one looks at its side? (-1 up .. 1 down)</summary>
    public static double Down(int m, int x, int y) => Down(m, (x + .5) / 16, (Math.Clamp(y, 0, 15) + .5) / 16);

    public static double Down(int m, double u, double v)
    {
        var (gx, gy) = Slope(m, u, v);
        return -gy / (Math.Sqrt(gx * gx + gy * gy) + .01);
    }

    /// <summary>How fast the depth grows here: 1 beside a straight border, less between the corners of a slope.</summary>
    public static double Steepness(int m, int x, int y) => Steepness(m, (x + .5) / 16, (Math.Clamp(y, 0, 15) + .5) / 16);

    public static double Steepness(int m, double u, double v)
    {
        var (gx, gy) = Slope(m, u, v);
        return Math.Sqrt(gx * gx + gy * gy) + .01;
    }

    static (double X, double Y) Slope(int m, double u, double v)
    {
        int nw = m & 1,
            ne = m >> 1 & 1,
            se = m >> 2 & 1,
            sw = m >> 3 & 1;
        return ((ne - nw) * (1 - v) + (se - sw) * v, (sw - nw) * (1 - u) + (se - ne) * u);
    }

    /// <summary>
    /// The four corners blend; the border is where the blend is one half. It wavers along itself only, and not at all where tiles meet, so
    /// that every variant joins every other.
    /// </summary>
    public static double At(int m, double u, double v, int variant)
    {
        if (m is 0 or Full)
            return m == 0 ? -8 : 8;
        int nw = m & 1,
            ne = m >> 1 & 1,
            se = m >> 2 & 1,
            sw = m >> 3 & 1;
        double f = (nw * (1 - u) + ne * u) * (1 - v) + (sw * (1 - u) + se * u) * v;
        double gx = (ne - nw) * (1 - v) + (se - sw) * v,
            gy = (sw - nw) * (1 - u) + (se - ne) * u,
            g = Math.Sqrt(gx * gx + gy * gy) + .01;
        var (a, b) = (variant % 3) switch
        {
            0 => (1.1, .3),
            1 => (-1.2, .3),
            Even => (0, 0),
            _ => (.3, -.8),
        };
        double Waver(double t, double across) =>
            (a * Math.Sin(2 * Math.PI * t) + b * Math.Sin(4 * Math.PI * t)) * Math.Sin(Math.PI * across);
        return (f - .5) * 16 + (Waver(u, v) * Math.Abs(gy) + Waver(v, u) * Math.Abs(gx)) / g;
    }
}
