namespace ContentBuilder.Pictures.Figures;

/// <summary>
/// Vehicles, animals, things that move on maps, weapons. A drawing of "figures/things" is set by hand, a sketch is made of shapes; both
/// become a group of their name.
/// </summary>
sealed class ThingConverter : IConverter
{
    const int Cell = 16;
    const string Far = "far",
        Flies = "flies";

    public IEnumerable<Work> Plan(Sources sources)
    {
        if (sources.Take("figures/people/materials.csv") is not [var materials, ..])
            yield break;
        foreach (var source in sources.Take("figures/things/*.sketch"))
            yield return new(source.Path, [source, materials], output =>
            {
                var sketch = new Sketch(source, Wardrobe.ReadMaterials(materials, output));
                string[] names = [.. sketch.Names];
                output.WriteAtlas(
                    $"{source.Name}/{source.Name.ToUpperInvariant()}",
                    names.Select(n => (n, sketch.Draw(n))).Concat(sketch.Flies ? FlightShadow.Sprites : []),
                    FormattableString.Invariant($"0.5 {(double)sketch.Below / (sketch.Height + sketch.Below)}"),
                    hasKeys: true
                );
                // The first one of the file is what it shows at first.
                output.WriteAnimations(
                    source.Name,
                    sketch
                        .Plays.Select(p => new AnimationFile.Play(
                            p.Key,
                            sketch.Once.Contains(p.Key) ? AnimationFile.Once
                                : p.Key == "Default" || p.Key.StartsWith("Walk") ? AnimationFile.WithSteps
                                : AnimationFile.Loop,
                            p.Value,
                            Seconds: sketch.Once.Contains(p.Key) ? 1 : .4
                        ))
                        .Concat(sketch.Flies ? FlightShadow.Plays : [])
                );
            });
        foreach (var source in sources.Take("figures/things/*.drawing"))
            yield return new(source.Path, [source], output => WriteDrawing(output, source));
        foreach (var source in sources.Take("figures/weapons/*.drawing"))
            yield return new(source.Path, [source], output =>
            {
                foreach (var weapon in new Drawings(source).All)
                    output.Write($"{weapon.Name}/Default_00", weapon.Picture.Outlined());
            });
    }

    /// <summary>Behind the name of an animation's first picture may stand the seconds that it takes. What is "far" has no outline; behind the first one, "flies" adds the shadow that is seen from above.</summary>
    static void WriteDrawing(Output output, Source source)
    {
        var drawings = new Drawings(source).All.ToArray();
        int Cells(Func<Picture, int> size) => (drawings.Max(d => size(d.Picture)) + 2 + Cell - 1) / Cell * Cell;
        int width = Cells(p => p.Width),
            height = Cells(p => p.Height);
        bool flies = drawings[0].Notes.Contains(Flies);
        output.WriteAtlas(
            $"{source.Name}/{source.Name.ToUpperInvariant()}",
            drawings
                .Select(d => (d.Name, Standing(d.Notes.Contains(Far) ? d.Picture : d.Picture.Outlined(), width, height)))
                .Concat(flies ? FlightShadow.Sprites : []),
            "0.5 0",
            hasKeys: true
        );
        output.WriteAnimations(
            source.Name,
            drawings
                .GroupBy(d => d.Name[..^3])
                .Select(one => new AnimationFile.Play(
                    one.Key,
                    AnimationFile.Loop,
                    one.Select(d => d.Name),
                    Seconds: one.First().Notes is [not Far and var seconds, ..] ? Curve.Number(seconds) : .8
                ))
                .Concat(flies ? FlightShadow.Plays : [])
        );
    }

    static Picture Standing(Picture picture, int width, int height) =>
        new Picture(width, height).Draw(picture, (width - picture.Width) / 2, height - picture.Height);
}
