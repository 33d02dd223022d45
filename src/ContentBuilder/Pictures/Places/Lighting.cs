using ContentBuilder.Maps;
namespace ContentBuilder.Pictures.Places;

/// <summary>
/// Evening and lamplight as a colour rule over a finished map: every colour has a blue tone of the night and a warm one near a lamp.
/// "light evening" or "light lamps" in a map asks for it; things shine whose legend says "light=62", so many pixels far.
/// </summary>
sealed class Lighting : IPaintedMap
{
    const int Size = 16, Steps = 14;

    readonly IPaintedMap day;
    readonly bool isInside;
    readonly double[,] light;

    Lighting(IPaintedMap day, Surface surface, Things things, bool isInside)
    {
        (this.day, this.isInside) = (day, isInside);
        light = new double[surface.Width * Size, surface.Height * Size];
        foreach (var (entry, x, y) in surface.Things)
        {
            if (!entry.Words.TryGetValue("light", out string? far)) continue;
            int height = things.Find(entry.Words.GetValueOrDefault("picture") ?? entry.Name)?.Height ?? Size;
            Shine(x * Size + Size * entry.Width / 2, (y + 1) * Size - height + 16, double.Parse(far));
        }
    }

    public static IPaintedMap Apply(IPaintedMap day, MapFile map, Legend legend, Things things) =>
        map.Settings.GetValueOrDefault("light") is ("evening" or "lamps") and var kind ? new Lighting(day, new(map, legend, "ground"), things, kind == "lamps") : day;

    void Shine(int cx, int cy, double far)
    {
        for (int y = Math.Max(0, (int)(cy - far)); y < Math.Min(light.GetLength(1), cy + far); y++)
            for (int x = Math.Max(0, (int)(cx - far)); x < Math.Min(light.GetLength(0), cx + far); x++)
            {
                double d = Math.Sqrt(Math.Pow(x - cx, 2) + Math.Pow((y - cy) * 1.25, 2)) / far;
                if (d < 1) light[x, y] = 1 - (1 - light[x, y]) * (1 - .95 * (1 - d) * (1.1 - d * .3));
            }
    }

    public int MillisPerFrame => day.MillisPerFrame;

    public byte[][]? Cell(string floor, int x, int y) => day.Cell(floor, x, y)?.Select(frame =>
    {
        var lit = (byte[])frame.Clone();
        for (int i = 0; i < Size * Size; i++) Tone(lit.AsSpan(i * 4, 3), light[x * Size + i % Size, y * Size + i / Size]);
        return lit;
    }).ToArray();

    public byte[][]? Water(int x, int y) => day.Water(x, y)?.Select(frame =>
    {
        var lit = (byte[])frame.Clone();
        for (int i = 0; i < Size * Size; i++) if (lit[i * 4 + 3] > 0) Tone(lit.AsSpan(i * 4, 3), light[x * Size + i % Size, y * Size + i / Size]);
        return lit;
    }).ToArray();

    /// <summary>One pixel for four by four of the map: red the light, green what one sees without.</summary>
    public (int Width, int Height, byte[] Pixels)? Light
    {
        get
        {
            int width = light.GetLength(0) / 4, height = light.GetLength(1) / 4;
            var pixels = new byte[width * height * 4];
            for (int i = 0; i < width * height; i++)
                (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 3]) = ((byte)(light[i % width * 4 + 2, i / width * 4 + 2] * 255), (byte)(isInside ? 160 : 128), 255);
            return (width, height, pixels);
        }
    }

    void Tone(Span<byte> pixel, double light)
    {
        uint colour = (uint)(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
        if (colour == Palette.Colour('T')) return;
        // Panes shine towards the street; from inside one sees the night.
        if (colour == Palette.Colour('z')) { Set(pixel, isInside ? 'm' : 'J'); return; }
        if (colour == Palette.Colour('Z')) { Set(pixel, isInside ? 'l' : 'E'); return; }
        double r = pixel[0], g = pixel[1], b = pixel[2], gray = r * .3 + g * .59 + b * .11;
        double bright = (r + g + b) / 765 - .45; // bright things catch the light earlier
        double t = Math.Clamp((int)(light * (1 + bright * .5) * Steps + .3), 0, Steps) / (double)Steps;
        double dark = isInside ? 1.25 : 1; // down there, eyes get used to it
        pixel[0] = Mix(r * .34 * dark + 8, r * .72 + gray * .50 + 16, t);
        pixel[1] = Mix(g * .40 * dark + 10, g * .66 + gray * .28 + 4, t);
        pixel[2] = Mix(b * .60 * dark + 28, b * .42 + gray * .12, t);
    }

    static byte Mix(double night, double lamp, double t) => (byte)Math.Clamp(night + (lamp - night) * t, 0, 255);

    static void Set(Span<byte> pixel, char letter)
    {
        uint colour = Palette.Colour(letter);
        (pixel[0], pixel[1], pixel[2]) = ((byte)(colour >> 16), (byte)(colour >> 8), (byte)colour);
    }
}
