using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// Evening and lamplight as a colour rule over a finished map: every colour has a blue tone of the night and a warm one near a lamp.
/// "light evening", "light lamps" or, for a room in a warm dusk, "light candles" in a map asks for it; things shine whose legend says "light=62", so many pixels far.
/// </summary>
sealed class Lighting : IPaintedMap
{
    const int Size = 16,
        Steps = 30,
        storey = 30,
        window = 26, // how far a lit one shines
        highest = 48, // above the ground, for its light to reach that
        far = 2; // so many rows below the sky, lights on the other shore are mirrored in their own colours

    readonly IPaintedMap day;
    readonly bool isInside,
        isWarm;
    readonly int horizon; // the first row below the sky
    readonly double[,] light;
    readonly bool[,] isNowhere; // each pixel beyond the walls of a room
    readonly List<(int X, int Shore, int Length)> streaks = [];

    Lighting(IPaintedMap day, Surface surface, Things things, bool isInside, bool isWarm)
    {
        (this.day, this.isInside, this.isWarm) = (day, isInside, isWarm);
        light = new double[surface.Width * Size, surface.Height * Size];
        isNowhere = new bool[light.GetLength(0), light.GetLength(1)];
        bool IsRock(int x, int y) => surface[x, y]?.Name is null or "rock";
        bool? IsMass(int x, int y) => IsRock(x, y) && IsRock(x, y + 1) && IsRock(x, y + 2);
        bool IsBeyond(int x, int y) // a rim lies half a cell to the lower right
        {
            var (left, top) = ((x - Size / 2) >> 4, (y - Size / 2) >> 4);
            return Rim.Depth(Rim.Mask(IsMass, left, top), x - Size / 2 - left * Size, y - Size / 2 - top * Size, Rim.Even) >= 0;
        }
        if (isWarm)
            for (int y = 0; y < light.GetLength(1); y++)
            for (int x = 0; x < light.GetLength(0); x++)
                isNowhere[x, y] = IsBeyond(x, y);
        horizon = Enumerable.Range(0, surface.Height).TakeWhile(y => surface[0, y]?.Name == "sky").Count();
        foreach (var (entry, x, y) in surface.Things)
        {
            var picture = things.Find(entry.Words.GetValueOrDefault("picture") ?? entry.Name);
            int middle = x * Size + Size * entry.Width / 2,
                top = (y + 1) * Size - (picture?.Height ?? Size);
            if (entry.Words.TryGetValue("light", out string? far) && entry.Words.ContainsKey("hangs"))
            {
                // A pool straight below, where its shadow lies, and a glow round the flames themselves.
                Shine(middle, (y + 1) * Size - 4, int.Parse(far));
                Shine(middle, (y + 1) * Size - 4, int.Parse(far) / 2, strength: .6);
                Shine(middle, top + Size * 2, Size * 3, strength: .5);
            }
            else if (far != null)
                Shine(middle, top + 16, int.Parse(far), y, entry.Words.ContainsKey("unmirrored") ? 0 : picture?.Height ?? Size);
            else if (!isInside && picture != null)
            {
                int left = (x - int.Parse(entry.Words.GetValueOrDefault("left") ?? "0")) * Size;
                foreach (var (paneX, paneY) in Panes(picture))
                {
                    ShineFrom(left, top + picture.Height, picture.Width, paneX, top + paneY, y);
                    LightStorey(picture, left, top, paneY);
                }
            }
        }
    }

    /// <summary>Behind a lit window people are at home: its whole storey catches some of that, from corner to corner.</summary>
    void LightStorey(Picture house, int left, int top, int pane)
    {
        int eave = Enumerable.Range(0, house.Height).LastOrDefault(y => house[0, y] != Palette.Clear); // it is wider than the walls below
        for (int y = Math.Max(eave + 1, pane - storey / 2); y < Math.Min(house.Height, pane + storey / 2); y++)
        for (int x = Math.Max(0, -left); x < Math.Min(house.Width, light.GetLength(0) - left); x++)
            if (Palette.Alpha(house[x, y]) == 255 && top + y >= 0)
                light[left + x, top + y] = Math.Max(light[left + x, top + y], .5);
    }

    /// <summary>The middle of each lit window of a house; its bars are thinner than the wall between two.</summary>
    static IEnumerable<(int X, int Y)> Panes(Picture house)
    {
        const int bar = 2,
            least = 12;
        var seen = new HashSet<(int, int)>();
        for (int y = 0; y < house.Height; y++)
        for (int x = 0; x < house.Width; x++)
        {
            var next = new Queue<(int X, int Y)>([(x, y)]);
            var (left, top, right, bottom, glass) = (x, y, x, y, 0);
            while (next.TryDequeue(out var at))
            {
                if (house[at.X, at.Y] is not ('z' or 'Z') || !seen.Add(at))
                    continue;
                glass++;
                (left, top, right, bottom) = (Math.Min(left, at.X), Math.Min(top, at.Y), Math.Max(right, at.X), Math.Max(bottom, at.Y));
                for (int i = -bar; i <= bar; i++)
                {
                    next.Enqueue((at.X + i, at.Y));
                    next.Enqueue((at.X, at.Y + i));
                }
            }
            if (glass >= least)
                yield return ((left + right) / 2, (top + bottom) / 2);
        }
    }

    /// <summary>A window lights its own wall, and the ground before the house, but nothing beside or behind it.</summary>
    void ShineFrom(int left, int foot, int width, int paneX, int y, int row)
    {
        Shine(left + paneX, y, window, (x, py) => py >= foot - Size / 2 || x >= left && x < left + width);
        if (foot - y < highest)
            Shine(left + paneX, foot, window * 3 / 2, (_, py) => py >= foot - Size / 4, .55); // it falls on the ground before the wall
        if (Shore((left + paneX) / Size, row, window) is { } shore)
            streaks.Add((left + paneX, shore, window * 4 / 5));
    }

    /// <param name="row">On which its bearer stands; water below that mirrors it.</param>
    /// <param name="height">Of its bearer: what burns on the ground is mirrored by water beside it alone.</param>
    void Shine(int x, int y, int far, int row, int height)
    {
        Shine(x, y, far);
        if (!isInside && Shore(x / Size, row, Math.Min(far, 2 * (height - 6))) is { } shore)
            streaks.Add((x, shore, far * 4 / 5));
    }

    public static IPaintedMap Apply(IPaintedMap day, MapFile map, Legend legend, Things things) =>
        map.Settings.GetValueOrDefault("light") is ("evening" or "lamps" or "candles") and var kind
            ? new Lighting(day, new(map, legend, "ground"), things, kind != "evening", kind == "candles")
            : day;

    void Shine(int cx, int cy, int far, Func<int, int, bool>? falls = null, double strength = .95)
    {
        for (int y = Math.Max(0, (int)(cy - far)); y < Math.Min(light.GetLength(1), cy + far); y++)
        for (int x = Math.Max(0, (int)(cx - far)); x < Math.Min(light.GetLength(0), cx + far); x++)
        {
            double d = Math.Sqrt(Math.Pow(x - cx, 2) + Math.Pow((y - cy) * 1.25, 2)) / far;
            if (d < 1 && falls?.Invoke(x, y) != false)
                light[x, y] = 1 - (1 - light[x, y]) * (1 - strength * (1 - d) * (1.1 - d * .3));
        }
    }

    public int MillisPerFrame => day.MillisPerFrame;

    /// <summary>Where the water begins that mirrors a lamp: below it, not too far away.</summary>
    int? Shore(int x, int y, int far)
    {
        for (int down = y + 1; down <= y + 1 + far / Size; down++)
            if (day.Water(x, down)?[0] is { } water)
                for (int row = 0; row < Size; row++)
                    if (water[(row * Size + Size / 2) * 4 + 3] > 0)
                        return down * Size + row;
        return null;
    }

    public byte[][]? Cell(string floor, int x, int y) =>
        y < horizon ? day.Cell(floor, x, y) : Lit(day.Cell(floor, x, y), floor == "ground" ? day.Water(x, y)?[0] : null, x, y, true);

    public byte[][]? Water(int x, int y) => day.Water(x, y) is { } water ? Lit(water, water[0], x, y, false) : null;

    byte[][]? Lit(byte[][]? frames, byte[]? water, int x, int y, bool mirrors) =>
        frames
            ?.Select(
                (frame, number) =>
                {
                    var lit = (byte[])frame.Clone();
                    for (int i = 0; i < Size * Size; i++)
                    {
                        int px = x * Size + i % Size,
                            py = y * Size + i / Size;
                        bool isWater = water?[i * 4 + 3] > 0;
                        if (isWater && mirrors && Streak(px, py, number) is { } letter)
                            Set(lit.AsSpan(i * 4, 3), letter);
                        else
                            Tone(lit.AsSpan(i * 4, 3), light[px, py] * (isWater ? .2 : 1)); // water takes no light, it mirrors the lamp
                        if (isNowhere[px, py])
                            foreach (ref byte part in lit.AsSpan(i * 4, 3))
                                part = (byte)(part * .4);
                    }
                    return lit;
                }
            )
            .ToArray();

    /// <summary>A lamp stands in the water as a broken streak that grows thinner and duller towards the viewer, and never lies still.</summary>
    char? Streak(int x, int y, int frame)
    {
        foreach (var (middle, shore, length) in streaks)
        {
            int down = y - shore,
                row = y / 4;
            if (down < 4 || down >= length || y % 4 != middle % 4)
                continue;
            int chance = (row * 37 + middle + frame * 11) * 73 % 101; // each ripple has its own width, some show nothing
            int half = (2 + length / 20) * (length - down) / length * (chance % 5 + 2) / 5;
            int away = x - middle - (row * 5 % 7 - 3) - (chance % 3 - 1);
            if (chance < 12 || Math.Abs(away) > half || chance > 70 && away == half / 2)
                continue;
            return down < length / 3 ? 'J'
                : down < length * 2 / 3 ? 'I'
                : 'H';
        }
        return null;
    }

    /// <summary>One pixel for four by four of the map: red the light, green what one sees without, blue whether that is warm.</summary>
    public (int Width, int Height, byte[] Pixels)? Light
    {
        get
        {
            int width = light.GetLength(0) / 4,
                height = light.GetLength(1) / 4;
            var pixels = new byte[width * height * 4];
            for (int i = 0; i < width * height; i++)
                (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (
                    (byte)(light[i % width * 4 + 2, i / width * 4 + 2] * 255),
                    (byte)(isInside ? 205 : 128),
                    (byte)(isWarm ? 255 : 0),
                    (byte)(horizon > 0 && i / width < (horizon + far) * Size / 4 ? 0 : 255)
                );
            return (width, height, pixels);
        }
    }

    void Tone(Span<byte> pixel, double light)
    {
        uint colour = (uint)(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
        if (colour == Palette.Colour('T'))
            return;
        // Panes shine towards the street; from inside one sees the night.
        if (colour == Palette.Colour('z') && !isWarm)
        {
            Set(pixel, isInside ? 'm' : 'J');
            return;
        }
        if (colour == Palette.Colour('Z') && !isWarm)
        {
            Set(pixel, isInside ? 'l' : 'E');
            return;
        }
        double r = pixel[0],
            g = pixel[1],
            b = pixel[2],
            gray = r * .3 + g * .59 + b * .11;
        double bright = (r + g + b) / 765 - .45; // bright things catch the light earlier
        double t = Math.Clamp((int)(light * (1 + bright * .5) * Steps + .3), 0, Steps) / (double)Steps;
        double dark = isInside ? 1.5 : 1; // down there, eyes get used to it
        (double R, double G, double B) night = isWarm
            ? (r * .56 + 26, g * .42 + 12, b * .46 + 34)
            : (r * .34 * dark + 8, g * .40 * dark + 10, b * .60 * dark + 28);
        (double R, double G, double B) lamp = isWarm
            ? (r * .86 + gray * .22 + 14, g * .82 + gray * .14 + 4, b * .62 + gray * .08)
            : (r * .72 + gray * .50 + 16, g * .66 + gray * .28 + 4, b * .42 + gray * .12);
        pixel[0] = Mix(night.R, lamp.R, t);
        pixel[1] = Mix(night.G, lamp.G, t);
        pixel[2] = Mix(night.B, lamp.B, t);
    }

    static byte Mix(double night, double lamp, double t) => (byte)Math.Clamp(night + (lamp - night) * t, 0, 255);

    static void Set(Span<byte> pixel, char letter)
    {
        uint colour = Palette.Colour(letter);
        (pixel[0], pixel[1], pixel[2]) = ((byte)(colour >> 16), (byte)(colour >> 8), (byte)colour);
    }
}
