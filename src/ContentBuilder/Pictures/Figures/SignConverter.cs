namespace ContentBuilder.Pictures.Figures;

/// <summary>The small things that all figures of the field share: signs, shadow, chest.</summary>
sealed class SignConverter : IConverter
{
    const string group = "chara_field";
    const byte shade = 90;

    public IEnumerable<Work> Plan(Sources sources) =>
        sources.Take($"figures/{group}/*.drawing").Select(source => new Work(source.Path, [source], output =>
        {
            foreach (var (name, notes, picture) in new Drawings(source).All)
            {
                string pivot = notes.Length == 2 ? string.Join(' ', notes) : "0.5 0"; // where it stands
                if (name != "shadow") output.Write($"{group}/{name}", picture.Outlined(), pivot);
                else output.Write($"pictures/{group}/{name}.png", PngFile.Write(picture.Width, picture.Height, Pale(picture.Pixels()), ("pivot", pivot)));
            }
        }));

    static byte[] Pale(byte[] pixels)
    {
        for (int i = 3; i < pixels.Length; i += 4) pixels[i] = Math.Min(pixels[i], shade);
        return pixels;
    }
}
