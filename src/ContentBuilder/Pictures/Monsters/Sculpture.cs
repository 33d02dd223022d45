namespace ContentBuilder.Pictures.Monsters;

/// <summary>How one part is lit and edged.</summary>
/// <param name="Shift">Steps lighter or darker than usual.</param>
/// <param name="Flat">One shade all over, as folded things have.</param>
/// <param name="IsTurned">Made on a lathe: bells, towers, lamps.</param>
/// <param name="IsBare">Without an outline, and no part of its own.</param>
/// <param name="IsOn">Only where the last part is.</param>
readonly record struct Finish(int Shift, int? Flat, bool IsTurned, bool IsBare, bool IsOn);

/// <summary>
/// A figure of parts, back to front. A part is blown up like a balloon, lit from the upper left, cut into the few shades of its ramp and
/// edged with the ramp's own dark.
/// </summary>
/// <param name="isLit">Without light only its shape is right, at a tenth of the time.</param>
sealed class Sculpture(int width, int height, bool isLit)
{
    static readonly (double X, double Y, double Z) light = (-.52, -.62, .59);

    readonly Ramp?[] ramps = new Ramp?[width * height];
    readonly int[] levels = new int[width * height];
    readonly int[] parts = new int[width * height];
    int last;

    public Picture Picture { get; } = new(width, height);

    public void Add(bool[] mask, Ramp ramp, Finish finish)
    {
        if (finish.IsOn)
            mask = OnLast(mask);
        if (!finish.IsBare)
            last++;
        int[] lit =
            (isLit ? finish.Flat : 1) is { } flat ? [.. mask.Select(m => m ? flat : 0)]
            : finish.IsTurned ? Turned(mask, ramp, finish.Shift)
            : Clean(Inflated(mask, ramp, finish.Shift));
        if (!finish.IsBare)
            Edge(mask, ramp);
        for (int i = 0; i < mask.Length; i++)
            if (mask[i])
            {
                Set(i, ramp, lit[i]);
                parts[i] = last;
            }
    }

    /// <summary>Gives the last part another colour and keeps its light: sea on a map, moss on a bell.</summary>
    /// <param name="hasCoast">Its rim is darker.</param>
    public void Dye(bool[] mask, Ramp ramp, bool hasCoast)
    {
        mask = OnLast(mask);
        for (int i = 0; i < mask.Length; i++)
            if (mask[i])
                Set(i, ramp, hasCoast && Array.Exists(Near(i), n => !mask[n] && parts[n] == last) ? 1 : levels[i]);
    }

    /// <summary>A hole right through the figure, with a torn dark edge.</summary>
    public void Hole(bool[] mask)
    {
        for (int i = 0; i < mask.Length; i++)
            if (mask[i])
                this[i] = Array.Find(Near(i), n => !mask[n] && ramps[n] != null) is > 0 and var rim ? ramps[rim]![0] : Palette.Clear;
        for (int i = 0; i < mask.Length; i++)
            if (mask[i])
                (ramps[i], parts[i]) = (null, 0);
    }

    /// <summary>Makes the last part lighter or darker by whole steps.</summary>
    public void Shade(bool[] mask, int steps)
    {
        for (int i = 0; i < mask.Length; i++)
            if (mask[i] && parts[i] == last && ramps[i] is { } ramp && levels[i] > 0)
                Set(i, ramp, Math.Clamp(levels[i] + steps, 1, ramp.Top));
    }

    public void Dot(int x, int y, char tone, bool isOn = false)
    {
        if (x >= 0 && y >= 0 && x < width && y < height && (!isOn || parts[y * width + x] == last))
            Picture[x, y] = tone;
    }

    char this[int i]
    {
        set => Picture[i % width, i / width] = value;
    }

    void Set(int i, Ramp ramp, int level) => (ramps[i], levels[i], this[i]) = (ramp, level, ramp[level]);

    int[] Near(int i) =>
        [Math.Max(0, i - 1), Math.Min(parts.Length - 1, i + 1), Math.Max(0, i - width), Math.Min(parts.Length - 1, i + width)];

    bool[] OnLast(bool[] mask) => [.. mask.Select((m, i) => m && parts[i] == last)];

    /// <summary>The line lies outside the part. Between parts of one ramp its lit side is softer.</summary>
    void Edge(bool[] mask, Ramp ramp)
    {
        bool At(int x, int y) => x >= 0 && y >= 0 && x < width && y < height && mask[y * width + x];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            if (At(x, y))
                continue;
            bool lit = At(x + 1, y) || At(x, y + 1),
                dark = At(x - 1, y) || At(x, y - 1);
            if (!lit && !dark)
                continue;
            int i = y * width + x;
            Set(i, ramp, ramps[i] == ramp && lit && !dark ? 1 : 0);
            parts[i] = 0;
        }
    }

    /// <summary>Light on a soft body: a skin is stretched over the mask, the root of its height is round.</summary>
    int[] Inflated(bool[] mask, Ramp ramp, int shift)
    {
        const int rounds = 160;
        const double eager = 1.85;
        int left = width,
            right = -1,
            top = height,
            bottom = -1;
        for (int i = 0; i < mask.Length; i++)
            if (mask[i])
                (left, right, top, bottom) = (
                    Math.Min(left, i % width),
                    Math.Max(right, i % width),
                    Math.Min(top, i / width),
                    Math.Max(bottom, i / width)
                );
        var level = new int[mask.Length];
        if (right < 0)
            return level;

        int w = right - left + 3,
            h = bottom - top + 3; // with an empty margin
        var skin = new double[w * h];
        var inside = new bool[w * h];
        for (int y = top; y <= bottom; y++)
        for (int x = left; x <= right; x++)
            inside[(y - top + 1) * w + x - left + 1] = mask[y * width + x];
        for (int round = 0; round < rounds; round++)
        for (int i = w; i < skin.Length - w; i++)
            if (inside[i])
                skin[i] += eager * ((skin[i - 1] + skin[i + 1] + skin[i - w] + skin[i + w] + 4) / 4 - skin[i]);

        for (int y = top; y <= bottom; y++)
        for (int x = left; x <= right; x++)
        {
            int i = (y - top + 1) * w + x - left + 1;
            if (!inside[i])
                continue;
            double dx = (skin[i - 1] - skin[i + 1]) / 4,
                dy = (skin[i - w] - skin[i + w]) / 4,
                dz = Math.Sqrt(Math.Max(0, skin[i]));
            double lit = (dx * light.X + dy * light.Y + dz * light.Z) / Math.Max(1e-6, Math.Sqrt(dx * dx + dy * dy + dz * dz));
            level[y * width + x] = Math.Clamp(
                (
                    lit < .12 ? 1
                    : lit < .58 ? 2
                    : lit < .92 ? 3
                    : 4
                ) + shift,
                1,
                ramp.Top
            );
        }
        return level;
    }

    /// <summary>Stripes from left to right, a shine near the light, a glimmer at the far rim.</summary>
    int[] Turned(bool[] mask, Ramp ramp, int shift)
    {
        var level = new int[mask.Length];
        for (int y = 0; y < height; y++)
        {
            int left = -1,
                right = -1;
            for (int x = 0; x < width; x++)
                if (mask[y * width + x])
                    (left, right) = (left < 0 ? x : left, x);
            for (int x = left; left >= 0 && x <= right; x++)
            {
                double t = (x + .5 - left) / (right - left + 1);
                int l =
                    t < .08 ? 2
                    : t < .2 ? 3
                    : t < .33 ? 4
                    : t < .54 ? 3
                    : t < .78 ? 2
                    : t < .94 ? 1
                    : 2;
                level[y * width + x] = Math.Clamp(l + shift, 1, ramp.Top);
            }
        }
        return level;
    }

    /// <summary>A pixel with fewer than two equal neighbours joins the shade that most of them have.</summary>
    int[] Clean(int[] level)
    {
        for (int round = 0; round < 2; round++)
        {
            int[] next = [.. level];
            for (int y = 1; y < height - 1; y++)
            for (int x = 1; x < width - 1; x++)
            {
                int i = y * width + x,
                    own = level[i],
                    same = 0;
                if (own == 0)
                    continue;
                ReadOnlySpan<int> near = [level[i - 1], level[i + 1], level[i - width], level[i + width]];
                foreach (int n in near)
                    if (n == own)
                        same++;
                if (same >= 2)
                    continue;
                int best = own,
                    most = 0;
                foreach (int n in near)
                {
                    int count = near.Count(n);
                    if (n > 0 && (count > most || count == most && Math.Abs(n - own) < Math.Abs(best - own)))
                        (best, most) = (n, count);
                }
                next[i] = best;
            }
            level = next;
        }
        return level;
    }
}
