namespace ContentBuilder.Pictures.Monsters;

/// <summary>Each figure of "monsters/*.beast" is the group of its name, with its shadow, and a small picture for lists.</summary>
sealed class MonsterConverter : IConverter
{
    const int PortraitSize = 48;

    public IEnumerable<Work> Plan(Sources sources) => sources.Take("monsters/*.beast").Select(source => new Work(source.Path, [source], output =>
    {
        var file = new BeastFile(source);
        foreach (string name in file.Names)
        {
            bool flies = file.Flies(name);
            var figure = Standing.Trimmed(file.Draw(name), flies);
            var (tag, shadow) = Standing.Shadow(figure, flies);
            string group = "mn_" + name, key = group.ToUpperInvariant();
            output.Write($"{group}/{key}_A", figure, "0.5 0");
            output.Write($"{group}/{key}_Shadow{tag}", shadow, "0.5 0");
            output.Write($"mt_{name}_a/Thumbnail", Standing.Portrait(figure, PortraitSize));
        }
    }));
}
