using ContentBuilder.Pictures.Places;

namespace ContentBuilder.Maps;

/// <summary>
/// "w wood frays=plain": where one ground meets the other its border is rounded and ragged, however straight it was written. Both can be walked on, so no way
/// is lost; around roads and whatever else stands in the map everything stays as it is.
/// </summary>
static class Frayed
{
    const int reach = 3,
        quiet = 2;

    /// <param name="isKept">Something stands there, or will.</param>
    public static void Apply(Legend.Entry?[,] ground, Legend legend, Func<int, int, bool> isKept)
    {
        foreach (var entry in legend.All)
            if (entry.Words.GetValueOrDefault("frays") is { } beside)
                Apply(ground, entry, legend.Find(beside)!, isKept);
    }

    static void Apply(Legend.Entry?[,] ground, Legend.Entry inside, Legend.Entry outside, Func<int, int, bool> isKept)
    {
        int width = ground.GetLength(0),
            height = ground.GetLength(1);
        Legend.Entry? At(int x, int y) => ground[Math.Clamp(x, 0, width - 1), Math.Clamp(y, 0, height - 1)];
        var changed = new List<(int X, int Y, Legend.Entry Entry)>();
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            var here = ground[x, y];
            if (here != inside && here != outside)
                continue;
            double share = Share(x, y, e => e == inside);
            if (share is 0 or 1 || IsQuiet(x, y))
                continue;
            double ragged = .5 + .3 * Swell.At(x, y, 9, 31) + .3 * Swell.At(x, y, 4, 32);
            var wanted = share > ragged ? inside : outside;
            if (wanted != here)
                changed.Add((x, y, wanted));
        }
        foreach (var (x, y, entry) in changed)
            ground[x, y] = entry;

        double Share(int x, int y, Func<Legend.Entry?, bool> counts)
        {
            double sum = 0,
                all = 0;
            for (int dy = -reach; dy <= reach; dy++)
            for (int dx = -reach; dx <= reach; dx++)
            {
                double weight = Math.Max(0, reach + .5 - Math.Sqrt(dx * dx + dy * dy));
                all += weight;
                if (counts(At(x + dx, y + dy)))
                    sum += weight;
            }
            return sum / all;
        }

        bool IsQuiet(int x, int y)
        {
            for (int dy = -quiet; dy <= quiet; dy++)
            for (int dx = -quiet; dx <= quiet; dx++)
                if (isKept(x + dx, y + dy))
                    return true;
            return false;
        }
    }
}
