/*
 * Plans one piece of work for each beast file, and parses the file only when that work runs. Each
 * name in it is then stood on its feet by the file and written out as pictures.
 */
namespace ContentBuilder.Pictures.Monsters;

/// <summary>Each figure of "monsters/*.beast" is the group of its name, with its shadow, and a small picture for lists.</summary>
sealed class MonsterConverter : IConverter
{
    const int PortraitSize = 48;

    public IEnumerable<Work> Plan(Sources sources) =>
        sources
            .Take("monsters/*.beast")
            .Select(source => new Work(source.Path, [source], output =>
            {
                var file = new BeastFile(source);
                foreach (string name in file.Names)
                {
                    var monster = file.Stand(name);
                    bool isOtherSide = name.EndsWith("/b", StringComparison.Ordinal);
                    // Both sides share a group: "toad" gives mn_toad/MN_TOAD_A and "toad/b" gives
                    // mn_toad/MN_TOAD_B. Shadow and thumbnail come from the first side alone.
                    string group = "mn_" + (isOtherSide ? name[..^2] : name),
                        key = group.ToUpperInvariant();
                    output.Write($"{group}/{key}_{(isOtherSide ? "B" : "A")}", monster.Figure, "0.5 0");
                    if (isOtherSide)
                        continue;
                    // The tag brings its own underscore, as in MN_TOAD_Shadow_M.
                    output.Write($"{group}/{key}_Shadow{monster.ShadowTag}", monster.Shadow, "0.5 0");
                    output.Write($"mt_{name}_a/Thumbnail", monster.Portrait(PortraitSize));
                }
            }));
}
