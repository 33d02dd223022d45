using System.Globalization;

namespace ContentBuilder.Pictures.Skies;

/// <summary>
/// The horizon of a world seen from above. "day.sky" gives three pictures: the strip of sky that goes round with the view (day), the mist before it (day_mist)
/// and what the far land fades into (day_far). Lines: "bands n2 o5 p9", tones and their rows from the top down; "cloud 5p 40 14 3 5 8 4",
/// its tones, the middle of the first heap,
/// the row of its base, then the size of each heap; "mist p", the colour of the distance; "haze 2" lets it begin nearer than the usual 6.
/// </summary>
sealed class SkyConverter : IConverter
{
    const int Width = 256,
        Height = 16,
        Depth = 64;

    public IEnumerable<Work> Plan(Sources sources) =>
        sources.Take(".sky").Select(source => new Work(source.Path, [source], output => Write(source, output)));

    static void Write(Source source, Output output)
    {
        var sky = new Picture(Width, Height);
        char mist = 'p';
        double haze = 6;
        string[] lines = source.Lines;
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                switch (words)
                {
                    case []:
                        break;
                    case ["bands", .. var bands]:
                        Bands(sky, bands);
                        break;
                    case ["cloud", [var top, var below], .. var numbers]:
                        Put(sky, top, below, Array.ConvertAll(numbers, n => int.Parse(n, CultureInfo.InvariantCulture)));
                        break;
                    case ["haze", var power]:
                        haze = double.Parse(power, CultureInfo.InvariantCulture);
                        break;
                    case ["mist", [var tone]]:
                        mist = tone;
                        break;
                    default:
                        output.Blame(
                            source,
                            i + 1,
                            $"'{words[0]}' cannot be read{Near.Hint(words[0], ["bands", "cloud", "mist", "haze"])}"
                        );
                        break;
                }
            }
            catch (FormatException e)
            {
                output.Blame(source, i + 1, e.Message);
            }
        }
        void Save(string part, int height, byte[] pixels, string filter) =>
            output.Write($"{source.Place}{part}.png", PngFile.Write(Width, height, pixels, ("filter", filter), ("wrap", "Repeat")));
        Save("", Height, sky.Pixels(), "Point");
        Save("_mist", Height, Fade(Height, mist, y => Math.Pow((y + 1.0) / Height, 2)), "Smooth");
        Save("_far", Depth, Fade(Depth, mist, y => Math.Pow(1 - (double)y / Depth, haze) * (haze < 6 ? 1 : .9)), "Smooth"); // the top is far away
    }

    static void Bands(Picture sky, string[] bands)
    {
        int y = 0;
        foreach (string band in bands)
        {
            int rows = int.Parse(band.AsSpan(1), CultureInfo.InvariantCulture);
            sky.Fill(0, y, Width, rows, band[0]);
            y += rows;
        }
        if (y != Height)
            throw new FormatException($"the bands have {y} rows in place of {Height}");
    }

    /// <summary>What goes over the right edge comes in again on the left.</summary>
    static void Put(Picture sky, char top, char below, int[] numbers)
    {
        if (numbers.Length < 3)
            throw new FormatException("a cloud needs its place, the row of its base and the size of one heap at least");
        var shape = Cloud.Heap(numbers[2..], top);
        shape = shape.Map((x, y, c) => c != Palette.Clear && y >= shape.Height - Math.Max(1, shape.Height / 4) ? below : c);
        foreach (int turn in (int[])[-Width, 0, Width])
            sky.Draw(shape, numbers[0] - Cloud.Left + turn, numbers[1] - shape.Height);
    }

    static byte[] Fade(int height, char tone, Func<int, double> strength)
    {
        byte[] pixels = Picture.Paint(Width, height, (_, _) => tone).Pixels();
        for (int i = 0; i < Width * height; i++)
            pixels[4 * i + 3] = (byte)Math.Round(255 * Math.Clamp(strength(i / Width), 0, 1));
        return pixels;
    }
}
