/*
 * Checks the map files against the tables, and what stands on the maps against the ground around
 * it. Maps compares rows with files, then the cells of the grids and the kinds in the legend with
 * the tables. Objects looks at each map for doubles, for places nobody can reach and for wrong
 * words, and then once over all maps for the flags of chests, which they share. Problems are
 * placed by At in the map file, or in the legend or the table row if the mistake is written there.
 */
using ContentBuilder.Maps;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>Maps and what stands on them.</summary>
static class MapChecks
{
    public static IEnumerable<Problem> Maps(GameData data) =>
        [.. data.All<Map>().SelectMany(row => Missing(data, row)), .. data.Maps.SelectMany(m => Numbers(data, m).Concat(Kinds(data, m)))];

    /// <summary>A row names a map that its folder does not have.</summary>
    static IEnumerable<Problem> Missing(GameData data, Map row)
    {
        // A group without any map files is passed over; only a name that is absent from an
        // existing group is a mistake.
        var group = data.Maps.Where(m => m.Group == row.AssetName).Select(m => m.Source.Name).ToArray();
        if (group.Length > 0 && !group.Contains(row.MapName))
            yield return data.Wrong(row, $"'{row.AssetName}' has no map '{row.MapName}'{Near.Hint(row.MapName, group)}");
    }

    /// <summary>The cells of grids are numbers of rows and shapes.</summary>
    static IEnumerable<Problem> Numbers(GameData data, MapFile map)
    {
        // Each grid has a highest number that its cells may hold. For damage this is the count of
        // rows: with 3 rows in 'tile_damage', 3 passes and 4 is reported.
        foreach (
            var (grid, most, what) in new[]
            {
                ("walls", 13, "there are shapes 0 to d"),
                ("hidden", 2, "there are hidden passages 1 and 2"),
                ("damage", data.All<TileDamage>().Count, "'tile_damage' has no such row"),
            }
        )
        foreach (var (line, letter) in Cells(map, grid))
            if (MapConverter.Digit(letter) > most)
                yield return At(map, line, $"{grid} '{letter}': {what}");
        var areas = data.All<EncountArea>().Select(a => a.EncountAreaGridNumber);
        // A 0 means no encounters and is not looked up. Other numbers are matched with the grid
        // number of an area, not with its row id.
        foreach (var (line, letter) in Cells(map, "encounters"))
            if (MapConverter.Digit(letter) is > 0 and var number && !areas.Contains(number))
                yield return At(map, line, $"encounters '{letter}': 'encount_area' has no row for {number}", fails: false);
    }

    /// <summary>
    /// Each letter comes once per row, so a row full of one wrong letter gives one problem, not one
    /// per cell. Lines runs parallel to Rows and gives the line in the file; a map without the grid
    /// gives nothing.
    /// </summary>
    static IEnumerable<(int Line, char Letter)> Cells(MapFile map, string grid) =>
        map.Grid(grid) is { } g ? g.Rows.SelectMany((row, y) => row.Distinct().Select(letter => (g.Lines[y], letter))) : [];

    static IEnumerable<Problem> Kinds(GameData data, MapFile map)
    {
        const int most = 32;
        int kinds = data.All<FootInformation>().Count;
        // Without rows in 'foot_information', or without a legend for the map's look, there is
        // nothing to compare.
        if (kinds == 0 || data.Legend(map) is not { } legend)
            yield break;
        // The lower of the two limits counts: with 10 rows kind 11 is reported, with 40 rows kind
        // 33 is.
        foreach (var entry in legend.All.Where(e => e.Kind < 1 || e.Kind > Math.Min(most, kinds)))
            yield return new(
                legend.Source.Path,
                entry.Line,
                $"'{entry.Letter}' has kind {entry.Kind}, but 'foot_information' has {kinds} rows"
            );
    }

    public static IEnumerable<Problem> Objects(GameData data) =>
        [
            .. data.Maps.SelectMany(m => Twice(m).Concat(Places(data, m)).Concat(m.Objects.SelectMany(o => Words(data, m, o)))),
            .. Chests(data),
        ];

    static IEnumerable<Problem> Twice(MapFile map)
    {
        foreach (var (first, last) in Pairs(map.Objects.Where(o => o.Kind == "entry"), static o => o.Name))
            yield return At(map, last.Line, $"entry {last.Name} stands already in line {first.Line}", fails: false);
        foreach (var (first, last) in Pairs(map.Objects, EntityId))
            yield return At(map, last.Line, $"entity_id {EntityId(last)} belongs already to what line {first.Line} tells", fails: false);
        // Unlike the two checks above, this one fails, because the player would be caught between
        // the floors.
        foreach (var (first, last) in Pairs(map.Objects.Where(o => o.Kind == "floor"), static o => (o.X, o.Y)))
            yield return At(map, last.Line, $"line {first.Line} changes floors on the same cell, so one would go up and down for ever");

        // Gives one pair for each key that occurs more than once: its first and its last object in
        // the order of the map. Objects between them are not named.
        static IEnumerable<(MapObject First, MapObject Last)> Pairs<T>(IEnumerable<MapObject> objects, Func<MapObject, T> key) =>
            objects.GroupBy(key).Where(g => g.Count() > 1).Select(g => (g.First(), g.Last()));
    }

    /// <summary>Whatever the player needs can be walked to.</summary>
    static IEnumerable<Problem> Places(GameData data, MapFile map)
    {
        if (data.Legend(map) is not { } legend)
            yield break;
        var ground = new Ground(map, legend);
        // This comes before the way out below, so that entries are checked on maps with several
        // floors, too. Each entry is tested on its own floor.
        foreach (var entry in map.Objects.Where(o => o.Kind == "entry" && ground.Wall(o.Floor, o.X, o.Y) > 0))
            yield return At(map, entry.Line, $"nobody can stand on entry {entry.Name}", fails: false);
        if (map.Grids.Exists(g => g.Name is "bottom" or "upper"))
            yield break; // switches lead to other floors
        var reachable = ground.Reachable();
        // Counters are kept as a set of cells, since IsReached lets the player act across them.
        var counters = ground.Counters.Select(c => (c.X, c.Y)).ToHashSet();
        foreach (
            var o in map.Objects.Where(o => o.Kind is "person" or "shop" or "chest" or "exit" or "save" or "event" or "look" or "door")
        )
            if (!IsReached(o, reachable, counters))
                yield return At(map, o.Line, $"nobody can walk to this {o.Kind}", fails: false);
    }

    /// <summary>What is written behind one thing.</summary>
    static IEnumerable<Problem> Words(GameData data, MapFile map, MapObject o)
    {
        if (o.Kind is "exit" or "event" or "save" or "floor" && o.Words.GetValueOrDefault("size") is { } size && size != "1x1")
            yield return At(map, o.Line, $"{o.Kind} size={size}: it takes just one cell; write its letter on every cell");
        // The id is judged as text: just "0", or anything that begins with a minus.
        if (EntityId(o) is "0" or ['-', ..])
            yield return At(map, o.Line, $"entity_id {EntityId(o)} is not above 0", fails: false);
        if (o.Kind == "exit")
            foreach (string why in Leads(data, o))
                yield return At(map, o.Line, why, fails: false);
        if (o.Kind is "person" or "shop" && o.Words.GetValueOrDefault("action") is "9" or "Encount")
            yield return At(map, o.Line, "nobody can talk with action 9");

        // Whoever does not walk needs no ground. Past this line 'moves' is surely there, so the
        // message below may read it by its key.
        if (GroundOf(o) is not { } kind)
            yield break;
        string? link = o.Words.GetValueOrDefault("link");
        if (!map.Objects.Exists(w => w.Kind == kind && w.Words.GetValueOrDefault("object_id") == link))
            yield return At(
                map,
                o.Line,
                $"who {o.Words["moves"]} needs 'link', the object_id of a '{kind}'{(link is null ? "" : $"; none here has {link}")}"
            );
    }

    /// <summary>Each has a flag of its own, which keeps it open.</summary>
    static IEnumerable<Problem> Chests(GameData data)
    {
        const int last = 1023;
        // The first chest with a flag stays its owner, and each later one is reported with the
        // place of that first one. The dictionary spans all maps, so two chests on different maps
        // clash as well.
        var owners = new Dictionary<string, (MapFile Map, int Line)>();
        foreach (var map in data.Maps)
        foreach (var chest in map.Objects.Where(o => o.Kind == "chest"))
        {
            string flag = chest.Words.GetValueOrDefault("flag") ?? "";
            if (!int.TryParse(flag, out int number) || number is < 1 or > last)
                yield return Wrong($"a chest needs 'flag', 1 to {last}, to stay open");
            else if (!owners.TryAdd(flag, (map, chest.Line)))
                yield return Wrong($"flag {flag} belongs to the chest in {owners[flag].Map.Source}, line {owners[flag].Line}");

            Problem Wrong(string why) => At(map, chest.Line, $"{why}; {Free()} is free", fails: false);
        }

        int Free()
        {
            // Flags of all objects are gathered, not only those of chests, so the number offered
            // is not in use by something else. With 1, 2 and 4 taken it is 3.
            var used = data.Maps.SelectMany(m => m.Objects).Select(o => o.Words.GetValueOrDefault("flag")).ToHashSet();
            return Enumerable.Range(1, last).First(n => !used.Contains($"{n}"));
        }
    }

    /// <summary>
    /// An entity_id that is written down wins over the object's own Id, so doubles are found among
    /// both sorts together.
    /// </summary>
    static string EntityId(MapObject o) => o.Words.GetValueOrDefault("entity_id") ?? $"{o.Id}";

    /// <summary>What somebody needs who walks about, or along a line.</summary>
    static string? GroundOf(MapObject o) =>
        o.Words.GetValueOrDefault("moves") switch
        {
            "strolls" or "2" => "walk",
            "route" or "3" => "route",
            _ => null,
        };

    static bool IsReached(MapObject o, HashSet<(int X, int Y)> reachable, HashSet<(int X, int Y)> counters)
    {
        if (reachable.Contains((o.X, o.Y)))
            return true;
        // These three need their own cell to be walkable; a free cell beside them does not help.
        if (o.Kind is "exit" or "save" or "event")
            return false;
        // Other things may be reached from one of the four cells beside them, or across one
        // counter. A shop at (4, 2) with a counter at (5, 2) is reached if somebody can walk to
        // (6, 2). Diagonal cells do not count.
        foreach (var (dx, dy) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
            if (
                reachable.Contains((o.X + dx, o.Y + dy))
                || counters.Contains((o.X + dx, o.Y + dy)) && reachable.Contains((o.X + 2 * dx, o.Y + 2 * dy))
            )
                return true;
        return false;
    }

    /// <summary>An exit leads to a map that is there, and to an entry on it.</summary>
    static IEnumerable<string> Leads(GameData data, MapObject exit)
    {
        string to = exit.Words.GetValueOrDefault("to") ?? "",
            point = exit.Words.GetValueOrDefault("point") ?? "";
        // 'to' may be a number or the name of a row; a number is taken first, and a name that
        // nobody knows gives null.
        int? id = int.TryParse(to, out int number) ? number : data.Tables.Named("map", to);
        if (id is null || data.All<Map>()[id.Value] is not { } row)
        {
            yield return $"it leads to '{to}', but 'map' has no such row{Near.Hint(to, data.Tables.NamesOf("map"))}";
            yield break;
        }
        // The row exists but no map file belongs to it, so its entries are unknown and the point
        // cannot be checked.
        if (data.Maps.FirstOrDefault(m => m.Group == row.AssetName && m.Source.Name == row.MapName) is not { } map)
            yield break;
        string[] entries = [.. map.Objects.Where(o => o.Kind == "entry").Select(o => o.Name)];
        if (!entries.Contains(point))
            yield return $"'{row.MapName}' has no entry '{point}', only {string.Join(", ", entries)}";
    }

    static Problem At(MapFile map, int line, string text, bool fails = true) => new(map.Source.Path, line, text, fails);
}
