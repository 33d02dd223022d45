namespace ContentBuilder.Pictures.Monsters;

/// <summary>Chance that is the same at every build.</summary>
static class Chance
{
    /// <summary>A number from 0 to 1 that belongs to a place.</summary>
    public static double Of(int a, int b, int seed)
    {
        uint h = (uint)(a * 374761393 + b * 668265263 + seed * 1442695041);
        h = (h ^ h >> 13) * 1274126177;
        return ((h ^ h >> 16) & 0xffff) / 65536.0;
    }

    /// <summary>A soft line that wanders between -1 and 1.</summary>
    public static double Wander(double x, int seed)
    {
        int i = (int)Math.Floor(x);
        double t = x - i,
            s = t * t * (3 - 2 * t);
        return (Of(i, 0, seed) * (1 - s) + Of(i + 1, 0, seed) * s) * 2 - 1;
    }

    /// <summary>Smooth chance over a plane, from 0 to 1.</summary>
    public static double Blot(double x, double y, int seed)
    {
        int i = (int)Math.Floor(x),
            j = (int)Math.Floor(y);
        double u = x - i,
            v = y - j;
        (u, v) = (u * u * (3 - 2 * u), v * v * (3 - 2 * v));
        return (Of(i, j, seed) * (1 - u) + Of(i + 1, j, seed) * u) * (1 - v)
            + (Of(i, j + 1, seed) * (1 - u) + Of(i + 1, j + 1, seed) * u) * v;
    }
}
