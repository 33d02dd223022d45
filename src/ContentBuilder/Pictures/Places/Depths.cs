namespace ContentBuilder.Pictures.Places;

/// <summary>
/// Where the sea is deep. The line swings far out and back in as shoals do, and cuts no corners: it follows how much land lies around, not the nearest shore.
/// </summary>
sealed class Depths
{
    const int reach = 14;
    const double fall = .8,
        farthest = 11; // nearer than where the reach ends, whatever the coast: else one saw its square

    readonly double[,] near;

    public Depths(int width, int height, Func<int, int, bool> isWet)
    {
        near = new double[width + 1, height + 1];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            if (!isWet(x, y) && Rim.Around.Any(o => isWet(x + o.X, y + o.Y)))
                for (int dy = -reach; dy <= reach + 1; dy++)
                for (int dx = -reach; dx <= reach + 1; dx++)
                    if (x + dx >= 0 && y + dy >= 0 && x + dx <= width && y + dy <= height)
                        near[x + dx, y + dy] += weights[Math.Abs(dx * 2 - 1) / 2, Math.Abs(dy * 2 - 1) / 2];
    }

    static readonly double[,] weights = Weights();

    static double[,] Weights()
    {
        var all = new double[reach + 1, reach + 1];
        for (int y = 0; y <= reach; y++)
        for (int x = 0; x <= reach; x++)
            all[x, y] = Math.Exp(-Math.Sqrt((x + .5) * (x + .5) + (y + .5) * (y + .5)) * fall);
        return all;
    }

    /// <summary>Of the corner of a cell, in cells beyond the line; below 0 in the shallows.</summary>
    public double At(int x, int y)
    {
        double shore = near[x, y] < 1e-9 ? farthest : Math.Min(farthest, -Math.Log(near[x, y] / 2.6) / fall),
            shallow = 3.4 + 2.6 * Swell.At(x, y, 22, 61) + .8 * Swell.At(x, y, 7, 67),
            bank = 6 * (.75 - Swell.At(x, y, 34, 63) - .2 * Swell.At(x, y, 9, 64));
        return Math.Min(shore - Math.Max(2.2, shallow), bank);
    }
}
