/*
 * Rasterises polygons, ovals and limbs into masks of width times height, row by row from the top,
 * testing the middle of each pixel. Limb first runs its points through Curve, which is also open
 * to callers who want a smooth line. Nothing is kept between calls.
 */
namespace ContentBuilder.Pictures.Monsters;

/// <summary>Turns points into the set of pixels that a shape covers.</summary>
sealed class Outline(int width, int height)
{
    public bool[] Polygon(IReadOnlyList<double[]> p)
    {
        var mask = new bool[width * height];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            double px = x + .5,
                py = y + .5;
            bool inside = false;
            // Counts the edges to the right of the pixel; an odd number means inside, so an area
            // enclosed twice stays empty. The first test also rules out level edges, for which the
            // division would be by zero.
            for (int i = 0, j = p.Count - 1; i < p.Count; j = i++)
                if (p[i][1] > py != p[j][1] > py && px < (p[j][0] - p[i][0]) * (py - p[i][1]) / (p[j][1] - p[i][1]) + p[i][0])
                    inside = !inside;
            mask[y * width + x] = inside;
        }
        return mask;
    }

    public bool[] Oval(double cx, double cy, double rx, double ry)
    {
        var mask = new bool[width * height];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            mask[y * width + x] = Math.Pow((x + .5 - cx) / rx, 2) + Math.Pow((y + .5 - cy) / ry, 2) <= 1;
        return mask;
    }

    /// <summary>Discs along a curve; each point is x, y and a radius.</summary>
    public bool[] Limb(IReadOnlyList<double[]> points)
    {
        var mask = new bool[width * height];
        // The radius is smoothed along with x and y. A span has 24 discs, so one 120 long sets
        // them about 5 apart, and a radius of 2 would leave gaps.
        foreach (double[] p in Curve(points, closed: false))
            for (int y = (int)(p[1] - p[2] - 1); y <= p[1] + p[2] + 1; y++)
            for (int x = (int)(p[0] - p[2] - 1); x <= p[0] + p[2] + 1; x++)
                if (x >= 0 && y >= 0 && x < width && y < height && Math.Pow(x + .5 - p[0], 2) + Math.Pow(y + .5 - p[1], 2) <= p[2] * p[2])
                    mask[y * width + x] = true;
        return mask;
    }

    /// <summary>Smooth through all points, whatever number of values each has.</summary>
    public static List<double[]> Curve(IReadOnlyList<double[]> p, bool closed)
    {
        const int steps = 24;
        var result = new List<double[]>();
        int n = p.Count;
        // A closed curve wraps round; an open one repeats its end points as the missing
        // neighbours, and needs at least one point.
        double[] At(int i) => closed ? p[(i + n) % n] : p[Math.Clamp(i, 0, n - 1)];
        for (int i = 0; i < (closed ? n : n - 1); i++)
        for (int s = 0; s < steps; s++)
        {
            double t = s / (double)steps,
                t2 = t * t,
                t3 = t2 * t;
            double[] a = At(i - 1),
                b = At(i),
                c = At(i + 1),
                d = At(i + 2);
            // A Catmull-Rom spline: it gives b at t = 0 and nears c at t = 1. It can overshoot: 0,
            // 10, 10, 0 gives 11.25 halfway.
            result.Add([
                .. b.Select(
                    (_, k) =>
                        .5
                        * (
                            2 * b[k]
                            + (c[k] - a[k]) * t
                            + (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * t2
                            + (3 * b[k] - a[k] - 3 * c[k] + d[k]) * t3
                        )
                ),
            ]);
        }
        // Spans stop short of t = 1, where the next one starts, so only an open curve lacks its
        // last point. Three points give 49 open, 72 closed.
        if (!closed)
            result.Add(p[n - 1]);
        return result;
    }
}
