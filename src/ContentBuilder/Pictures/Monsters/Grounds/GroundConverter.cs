/*
 * Maps the name of a fighting ground to its painter and offers it in two ways: one picture by
 * name, or a plan of work for the lot. Both build a new ground for every picture, as a ground
 * paints onto a sheet of its own.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>Paints the places where fights happen. How they move says the BgTemplate of the same group.</summary>
sealed class GroundConverter : IConverter
{
    /// <summary>
    /// The key is the group as well as the folder of the output. A new ground needs an entry here
    /// to be found by either way.
    /// </summary>
    static readonly Dictionary<string, Func<BeastFile, Ground>> grounds = new()
    {
        ["bg_meadow"] = p => new Meadow(p),
        ["bg_harbour"] = p => new Harbour(p),
        ["bg_cave"] = p => new Cave(p),
        ["bg_wood"] = p => new Wood(p),
        ["bg_sand"] = p => new Sand(p),
        ["bg_paper"] = p => new Paper(p),
        ["bg_belfry"] = p => new Belfry(p),
        ["bg_bridge"] = p => new Bridge(p),
        ["bg_fields"] = p => new Fields(p),
        ["bg_square"] = p => new Square(p),
        ["bg_summit"] = p => new Summit(p),
        ["bg_last_ground"] = p => new LastGround(p),
    };

    public static IEnumerable<string> Names => grounds.Keys;

    /// <summary>Nothing where no ground has this name.</summary>
    public static Picture? Paint(string name, Source props) => grounds.GetValueOrDefault(name)?.Invoke(new(props)).Picture;

    public IEnumerable<Work> Plan(Sources sources)
    {
        // Without exactly one props file there is no work at all. Painting waits until the output
        // callback runs.
        if (sources.Take("battle/props.beast") is not [var props])
            yield break;
        foreach (var (group, ground) in grounds)
            yield return new(group, [props], output => output.Write($"{group}/ground", ground(new(props)).Picture));
    }
}
