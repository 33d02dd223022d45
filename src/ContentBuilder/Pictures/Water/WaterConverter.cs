namespace ContentBuilder.Pictures.Water;

/// <summary>The repeating pictures from which shaders make water: none of them is ever seen as it is.</summary>
sealed class WaterConverter : IConverter
{
    const int Size = 64;

    public IEnumerable<Work> Plan(Sources sources)
    {
        yield return new("water", [], output =>
        {
            // How the surface wavers.
            Write(output, "map_common/water_fluctuation_noise", (x, y) => Gray(Waves.Noise(x, y, 8, 1)), "Smooth");
            // Small crests that can catch the light, and the long waves that decide which of them do.
            var crests = Waves.Crests(Size, 40);
            Write(output, "map_common/water_normal_small", (x, y) => Slope(0, crests[x, y] ? .45 : 0), "Point");
            Write(
                output,
                "map_common/water_normal_large",
                (x, y) => Slope((Waves.Noise(x, y, 16, 2) - .5) * .4, (Waves.Noise(x, y, 16, 3) - .5) * .8),
                "Smooth"
            );
            // The web of light on the ground.
            Write(output, "map_common/water_condensing_pattern", (x, y) => Gray(Waves.Web(x, y, Size, 14)), "Smooth");
            // Rings of a warp.
            Write(
                output,
                "map_filter/ScreenEffect_Normal_Wave",
                (x, y) => Slope((Waves.Noise(x, y, 8, 4) - .5) * 2, (Waves.Noise(x, y, 8, 5) - .5) * 2),
                "Smooth"
            );
        });
    }

    static void Write(Output output, string place, Func<int, int, (double R, double G, double B)> paint, string filter)
    {
        var pixels = new byte[Size * Size * 4];
        for (int i = 0; i < Size * Size; i++)
        {
            var (r, g, b) = paint(i % Size, i / Size);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (Byte(r), Byte(g), Byte(b), 255);
        }
        output.Write($"pictures/{place}.png", PngFile.Write(Size, Size, pixels, ("filter", filter), ("wrap", "Repeat")));
    }

    static byte Byte(double part) => (byte)Math.Round(Math.Clamp(part, 0, 1) * 255);

    static (double, double, double) Gray(double v) => (v, v, v);

    static (double, double, double) Slope(double x, double y) => (.5 + x / 2, .5 + y / 2, 1);
}
