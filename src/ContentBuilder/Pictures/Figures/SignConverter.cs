namespace ContentBuilder.Pictures.Figures;

/// <summary>The small things that all figures of the field share: signs, shadow, chest. Behind a name stand its pivot, "plain" for no outline, or "shade" for a pale one.</summary>
sealed class SignConverter : IConverter
{
    const string group = "signs";
    const byte shade = 90;

    public IEnumerable<Work> Plan(Sources sources) =>
        sources.Take($"figures/{group}/*.drawing").Select(source => new Work(source.Path, [source], output =>
        {
            foreach (var (name, notes, drawing) in new Drawings(source).All)
            {
                var picture = notes.Length == 3 ? drawing : drawing.Outlined();
                var pixels = picture.Pixels();
                if (notes is [.., "shade"]) for (int i = 3; i < pixels.Length; i += 4) pixels[i] = Math.Min(pixels[i], shade);
                output.Write($"pictures/{group}/{name}.png", PngFile.Write(picture.Width, picture.Height, pixels, ("pivot", notes is [var x, var y, ..] ? $"{x} {y}" : "0.5 0")));
            }
        }));
}
