namespace ContentBuilder.Pictures.Figures;

/// <summary>The small things that all figures of the field share: signs, shadow, chest.</summary>
sealed class SignConverter : IConverter
{
    const string group = "chara_field";
    const byte shade = 90;

    public IEnumerable<Work> Plan(Sources sources) =>
        sources.Take($"figures/{group}/*.drawing").Select(source => new Work(source.Path, [source], output =>
        {
            foreach (var (name, _, picture) in new Drawings(source).All)
                if (name != "shadow") output.Write($"{group}/{name}", picture.Outlined(), "0.5 0");
                else output.Write($"pictures/{group}/{name}.png", PngFile.Write(picture.Width, picture.Height, Pale(picture.Pixels()), ("pivot", "0.5 0.5")));
        }));

    static byte[] Pale(byte[] pixels)
    {
        for (int i = 3; i < pixels.Length; i += 4) pixels[i] = Math.Min(pixels[i], shade);
        return pixels;
    }
}
