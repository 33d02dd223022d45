using System.Collections.Concurrent;
namespace ContentBuilder.Pictures.Places;

/// <summary>Whatever can stand on a map, by name: drawings, houses, plants.</summary>
sealed class Things
{
    readonly Dictionary<string, Func<Picture>> made = [];
    readonly ConcurrentDictionary<string, Picture> known = []; // maps are painted side by side
    readonly Drawings drawings;

    public Things(Drawings drawings, IEnumerable<Source> houses)
    {
        this.drawings = drawings;
        foreach (var row in houses.SelectMany(h => new Sheet(h, ',', new("")).Rows)) made[row["name"]] = () => new House(row, drawings).Paint();
        made["bell_tower"] = () => Tower.Paint(drawings);
        made["oak"] = () => Plants.Tree("fghij", 0);
        made["beech"] = () => Plants.Tree("fghij", 1);
        made["maple"] = () => Plants.Tree("ABCDE", 1);
        made["pine"] = Plants.Pine;
        made["bush"] = () => Plants.Bush("fghij");
        made["land_mount"] = () => Heights.Peak(58, 40, 2, 96, 64);
        made["spike"] = () => Rock.Spike(16, "K1234");
        made["tall_spike"] = () => Rock.Spike(24, "K1234");
    }

    public IEnumerable<string> Names => made.Keys.Concat(drawings.All.Select(d => d.Name));

    public Picture? Find(string name)
    {
        if (known.TryGetValue(name, out var picture)) return picture;
        if (made.TryGetValue(name, out var make)) picture = make();
        else if (drawings.Find(name) is { } drawing) picture = drawing.Picture;
        return picture is null ? null : known[name] = picture;
    }
}
