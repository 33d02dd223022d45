namespace ContentBuilder.Pictures.Water;

/// <summary>Patterns that go on at their other side.</summary>
static class Waves
{
    /// <summary>0 to 1 for a cell of an endless grid, always the same.</summary>
    static double Chance(int x, int y, int seed)
    {
        uint h = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        h = (h ^ h >> 13) * 1274126177;
        h = (h ^ h >> 16) * 2246822519;
        return (h ^ h >> 15) / (double)uint.MaxValue;
    }

    /// <summary>Hills and hollows, so many pixels from one to the next, with half as large ones on them. The size is 64.</summary>
    public static double Noise(int x, int y, int grain, int seed) =>
        (Hills(x, y, grain, seed) * 2 + Hills(x, y, grain / 2, seed + 100)) / 3;

    static double Hills(int x, int y, int grain, int seed)
    {
        int cells = 64 / grain,
            column = x / grain,
            row = y / grain;
        double u = Ease(x % grain / (double)grain),
            v = Ease(y % grain / (double)grain);
        double At(int i, int j) => Chance((column + i) % cells, (row + j) % cells, seed);
        return (At(0, 0) * (1 - u) + At(1, 0) * u) * (1 - v) + (At(0, 1) * (1 - u) + At(1, 1) * u) * v;
    }

    static double Ease(double t) => t * t * (3 - 2 * t);

    /// <summary>Small bows, as they are drawn on water: the middle a pixel higher than the ends.</summary>
    public static bool[,] Crests(int size, int count)
    {
        var crests = new bool[size, size];
        for (int i = 0; i < count; i++)
        {
            int x = (int)(Chance(i, 0, 7) * size),
                y = (int)(Chance(i, 1, 7) * size),
                length = 3 + (int)(Chance(i, 2, 7) * 4);
            for (int k = 0; k < length; k++)
                crests[(x + k) % size, (y + (k == 0 || k == length - 1 ? 1 : 0)) % size] = true;
        }
        return crests;
    }

    /// <summary>Bright where two cells of a foam of so many meet.</summary>
    public static double Web(int x, int y, int size, int count)
    {
        double nearest = double.MaxValue,
            next = double.MaxValue;
        for (int i = 0; i < count; i++)
        {
            double dx = Math.Abs(Chance(i, 0, 9) * size - x),
                dy = Math.Abs(Chance(i, 1, 9) * size - y);
            double far = Math.Sqrt(Math.Pow(Math.Min(dx, size - dx), 2) + Math.Pow(Math.Min(dy, size - dy), 2));
            if (far < nearest)
                (nearest, next) = (far, nearest);
            else
                next = Math.Min(next, far);
        }
        return Math.Max(0, 1 - (next - nearest) / 5);
    }
}
