/*
 * Keeps a recipe for each picture that is put together by code and hands out pictures by name. The
 * constructor only enters recipes in made; Find runs one when its name is first asked for and
 * keeps the result in known. Recipes may call Find for other names, so their order does not
 * matter, but they must never lead back to themselves. After the constructor made and doors are
 * only read, which lets several threads call Find.
 */
using System.Collections.Concurrent;

namespace ContentBuilder.Pictures.Places;

/// <summary>Whatever can stand on a map, by name: drawings, houses, plants.</summary>
sealed class Things
{
    readonly Dictionary<string, Func<Picture>> made = [];
    readonly Dictionary<string, int> doors = [];
    readonly ConcurrentDictionary<string, Picture> known = []; // maps are painted side by side
    readonly Drawings drawings;

    public Things(Drawings drawings, IEnumerable<Source> houses)
    {
        this.drawings = drawings;
        // A door_cell that is no number throws here already, while the house itself is painted
        // only when Find asks for it.
        foreach (var row in houses.SelectMany(h => new Sheet(h, ',', new("")).Rows))
            WithDoor(row["name"], int.Parse(row["door_cell"]), open => new House(row, drawings, open).Paint());
        // Cell 1 has to agree with Tower.Paint, which draws the door from x = 17, in the second
        // cell of 16 pixels.
        WithDoor("bell_tower", 1, open => Tower.Paint(drawings, open));
        made["oak"] = () => Plants.Tree("fghij", 0);
        made["beech"] = () => Plants.Tree("fghij", 1);
        made["maple"] = () => Plants.Tree("ABCDE", 1);
        made["market_ring"] = () => Grounds.Round(144, 144);
        for (int i = 0; i < Fountain.Frames; i++)
        {
            // A copy for each round: the recipes run after the loop, when i has already reached
            // Fountain.Frames. Frame 1 is called "fountain_2".
            int frame = i;
            made[frame == 0 ? "fountain" : $"fountain_{frame + 1}"] = () => Fountain.Paint(frame);
        }
        made["pine"] = Plants.Pine;
        made["hall_bell"] = () => Find("great_bell")!.Within(64, Find("great_bell")!.Height); // on the axis of a hall of even width
        made["bush"] = () => Plants.Bush("fghij");
        foreach (
            var (name, done) in new[]
            {
                ("oak", .55),
                ("beech", 0),
                ("pine", .4),
                ("maple", .5),
                ("bell_tower", .45),
                ("lighthouse", .5),
                ("gable_house", .5),
                ("boat", .6),
            }
        )
            made[$"draft_{name}"] = () => Draft.Of(Find(name)!, done);
        // Goes through two other names: "drowned_oak" finds "draft_oak", which finds "oak", and
        // all three stay in known. A name added here needs its entry in the list above.
        foreach (
            var (name, reached) in new[]
            {
                ("lighthouse", 44),
                ("gable_house", 46),
                ("boat", 5),
                ("oak", 14),
                ("maple", 14),
                ("bell_tower", 62),
            }
        )
            made[$"drowned_{name}"] = () => Ink.Drowned(Find($"draft_{name}")!, reached);
        foreach (string name in new[] { "inn", "chart_house", "bakery", "bell_tower", "red_house", "oak" })
            made[$"rubbed_{name}"] = () => Draft.Rubbed(Find(name)!);
        made["land_mount"] = () => Heights.Peak(58, 40, 2, 96, 64);
        made["land_field"] = () => Acres.Paint(48, 32, 1);
        made["land_acre"] = () => Acres.Paint(64, 32, 4);
        made["land_garden"] = () => Acres.Paint(32, 32, 3);
        made["drowned_town"] = () => Seabed.Drowned(Find("land_bellhithe")!);
        made["wreck"] = () => Seabed.Wreck(Find("ship")!);
        made["sunken_stone"] = () => Rock.Spike(16, "Klmwn");
        made["spike"] = () => Rock.Spike(16, "K1234");
        made["tall_spike"] = () => Rock.Spike(24, "K1234");
    }

    /// <summary>Its pictures follow each other as those of all things that move; only that its door waits until somebody comes.</summary>
    void WithDoor(string name, int cell, Func<int, Picture> paint)
    {
        // Only the bare name is entered, so DoorOf gives null for a later stage such as "inn_2".
        doors[name] = cell;
        for (int i = 0; i < DoorLeaf.Stages; i++)
        {
            int open = i;
            made[open == 0 ? name : $"{name}_{open + 1}"] = () => paint(open);
        }
    }

    /// <summary>The cell of a house's door, counted from its left; null for what has none.</summary>
    public int? DoorOf(string name) => doors.TryGetValue(name, out int cell) ? cell : null;

    /// <summary>
    /// Includes the later frames and door stages; a drawing that shares its name with a recipe
    /// comes twice, and Find prefers the recipe.
    /// </summary>
    public IEnumerable<string> Names => made.Keys.Concat(drawings.All.Select(d => d.Name));

    public Picture? Find(string name)
    {
        if (known.TryGetValue(name, out var picture))
            return picture;
        if (made.TryGetValue(name, out var make))
            picture = make();
        else if (drawings.Find(name) is { } drawing)
            picture = drawing.Picture;
        // Two threads may paint the same name at once, and the later picture stays. Everyone gets
        // the same object afterwards, so nobody may draw on it. Unknown names are not remembered.
        return picture is null ? null : known[name] = picture;
    }
}
