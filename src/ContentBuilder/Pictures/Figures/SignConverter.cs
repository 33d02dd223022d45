namespace ContentBuilder.Pictures.Figures;

/// <summary>The small things that all figures of the field share: signs, shadow, chest. Behind a name stand its pivot, and "plain" for no outline.</summary>
sealed class SignConverter : IConverter
{
    const string group = "signs";

    public IEnumerable<Work> Plan(Sources sources) =>
        sources
            .Take($"figures/{group}/*.drawing")
            .Select(source => new Work(source.Path, [source], output =>
            {
                foreach (var (name, notes, drawing) in new Drawings(source).All)
                {
                    var picture = notes.Length == 3 ? drawing : drawing.Outlined();
                    output.Write(
                        $"pictures/{group}/{name}.png",
                        PngFile.Write(
                            picture.Width,
                            picture.Height,
                            picture.Pixels(),
                            ("pivot", notes is [var x, var y, ..] ? $"{x} {y}" : "0.5 0")
                        )
                    );
                }
            }));
}
