namespace ContentBuilder.Pictures.Monsters;

/// <summary>
/// Masks by which figures dissolve: each pixel goes when the game's measure falls below its brightness. "spots" has clumps that fray,
/// "rising" fills from the feet.
/// </summary>
sealed class MaskConverter : IConverter
{
    static readonly int[] spots = [64, 128, 256],
        rising = [128, 192];

    /// <summary>An even order of sixteen neighbours.</summary>
    static readonly int[] order = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];

    public IEnumerable<Work> Plan(Sources sources)
    {
        yield return new("masks", [], output =>
        {
            foreach (int size in spots)
                Write(output, $"spots_{size}", size, (x, y) => Clumps(x, y) + Fray(x, y) * .3);
            foreach (int size in rising)
                Write(output, $"rising_{size}", size, (x, y) => (size - y) * 8.0 / size + Fray(x, y) * .6);
        });
    }

    static double Fray(int x, int y) => order[y % 4 * 4 + x % 4] / 16.0;

    static double Clumps(int x, int y) =>
        Water.Waves.Noise(x / 2 * 2 % 64, y / 2 * 2 % 64, 8, 1) * .7 + Water.Waves.Noise(x % 64, y % 64, 16, 2) * .3;

    /// <summary>As many pixels of each brightness as of any other, so that figures go evenly.</summary>
    static void Write(Output output, string name, int size, Func<int, int, double> measure)
    {
        var pixels = new byte[size * size * 4];
        int[] places = [.. Enumerable.Range(0, size * size).OrderBy(i => measure(i % size, i / size)).ThenBy(i => i)];
        for (int rank = 0; rank < places.Length; rank++)
        {
            byte bright = (byte)(1 + rank * 255L / places.Length);
            pixels.AsSpan(places[rank] * 4, 3).Fill(bright);
            pixels[places[rank] * 4 + 3] = 255;
        }
        output.Write($"pictures/dissolve/{name}.png", PngFile.Write(size, size, pixels));
    }
}
