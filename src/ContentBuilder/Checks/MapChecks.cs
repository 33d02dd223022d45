using ContentBuilder.Maps;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>Maps and what stands on them.</summary>
static class MapChecks
{
    public static IEnumerable<Problem> Maps(GameData data)
    {
        foreach (var row in data.All<Map>())
            if (
                data.Maps.Where(m => m.Group == row.AssetName).ToArray() is { Length: > 0 } group
                && !group.Any(m => m.Source.Name == row.MapName)
            )
                yield return data.Wrong(
                    row,
                    $"'{row.AssetName}' has no map '{row.MapName}'{Near.Hint(row.MapName, group.Select(m => m.Source.Name))}"
                );

        int kinds = data.All<FootInformation>().Count;
        var areas = data.All<EncountArea>().Select(a => a.EncountAreaGridNumber).ToHashSet();
        foreach (var map in data.Maps)
        {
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
            foreach (var (line, letter) in Cells(map, "encounters"))
                if (MapConverter.Digit(letter) is > 0 and var number && !areas.Contains(number))
                    yield return At(map, line, $"encounters '{letter}': 'encount_area' has no row for {number}", fails: false);
            if (kinds == 0 || data.Legend(map) is not { } legend)
                continue;
            foreach (var entry in legend.All.Where(e => e.Kind < 1 || e.Kind > Math.Min(32, kinds)))
                yield return new(
                    legend.Source.Path,
                    entry.Line,
                    $"'{entry.Letter}' has kind {entry.Kind}, but 'foot_information' has {kinds} rows"
                );
        }
    }

    static IEnumerable<(int Line, char Letter)> Cells(MapFile map, string grid) =>
        map.Grid(grid) is { } g ? g.Rows.SelectMany((row, y) => row.Distinct().Select(letter => (g.Lines[y], letter))) : [];

    public static IEnumerable<Problem> Objects(GameData data)
    {
        var flags = new Dictionary<string, (MapFile Map, int Line)>();
        foreach (var map in data.Maps)
        {
            foreach (var twice in map.Objects.Where(o => o.Kind == "entry").GroupBy(o => o.Name).Where(g => g.Count() > 1))
                yield return At(map, twice.Last().Line, $"entry {twice.Key} stands already in line {twice.First().Line}", fails: false);
            var ground = data.Legend(map) is { } legend ? new Ground(map, legend) : null;
            var reachable = map.Grids.Exists(g => g.Name is "bottom" or "upper") ? null : ground?.Reachable(); // switches lead to other floors
            var counters = ground?.Counters.Select(c => (c.X, c.Y)).ToHashSet();
            foreach (var twice in map.Objects.GroupBy(EntityId).Where(g => g.Count() > 1))
                yield return At(
                    map,
                    twice.Last().Line,
                    $"entity_id {twice.Key} belongs already to what line {twice.First().Line} tells",
                    fails: false
                );
            foreach (var twice in map.Objects.Where(o => o.Kind == "floor").GroupBy(o => (o.X, o.Y)).Where(g => g.Count() > 1))
                yield return At(
                    map,
                    twice.Last().Line,
                    $"line {twice.First().Line} changes floors on the same cell, so one would go up and down for ever"
                );
            foreach (var o in map.Objects)
            {
                if (o.Kind is "exit" or "event" or "save" or "floor" && o.Words.GetValueOrDefault("size") is { } size && size != "1x1")
                    yield return At(map, o.Line, $"{o.Kind} size={size}: it takes just one cell; write its letter on every cell");
                if (EntityId(o) is "0" or ['-', ..])
                    yield return At(map, o.Line, $"entity_id {EntityId(o)} is not above 0", fails: false);
                if (
                    reachable != null
                    && o.Kind is "person" or "shop" or "chest" or "exit" or "save" or "event" or "look" or "door"
                    && !IsReached(o, reachable!, counters!)
                )
                    yield return At(map, o.Line, $"nobody can walk to this {o.Kind}", fails: false);
                if (o.Kind == "entry" && ground?.Wall(o.Floor, o.X, o.Y) is > 0)
                    yield return At(map, o.Line, $"nobody can stand on entry {o.Name}", fails: false);
                if (o.Kind == "exit")
                    foreach (string why in Leads(data, o))
                        yield return At(map, o.Line, why, fails: false);
                if (
                    GroundOf(o) is { } kind
                    && !map.Objects.Exists(w =>
                        w.Kind == kind && w.Words.GetValueOrDefault("object_id") == o.Words.GetValueOrDefault("link")
                    )
                )
                {
                    string found = o.Words.TryGetValue("link", out string? link) ? $"; none here has {link}" : "";
                    yield return At(map, o.Line, $"who {o.Words["moves"]} needs 'link', the object_id of a '{kind}'{found}");
                }
                if (o.Kind is "person" or "shop" && o.Words.GetValueOrDefault("action") is "9" or "Encount")
                    yield return At(map, o.Line, "nobody can talk with action 9");
                if (o.Kind != "chest")
                    continue;
                string flag = o.Words.GetValueOrDefault("flag") ?? "";
                if (!int.TryParse(flag, out int number) || number is < 1 or > 1023)
                    yield return At(map, o.Line, $"a chest needs 'flag', 1 to 1023, to stay open; {Free(data)} is free", fails: false);
                else if (!flags.TryAdd(flag, (map, o.Line)))
                    yield return At(
                        map,
                        o.Line,
                        $"flag {flag} belongs to the chest in {flags[flag].Map.Source}, line {flags[flag].Line}; {Free(data)} is free",
                        fails: false
                    );
            }
        }
    }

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
        if (o.Kind is "exit" or "save" or "event")
            return false;
        foreach (var (dx, dy) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
            if (
                reachable.Contains((o.X + dx, o.Y + dy))
                || counters.Contains((o.X + dx, o.Y + dy)) && reachable.Contains((o.X + 2 * dx, o.Y + 2 * dy))
            )
                return true;
        return false;
    }

    static int Free(GameData data)
    {
        var used = data.Maps.SelectMany(m => m.Objects).Select(o => o.Words.GetValueOrDefault("flag")).ToHashSet();
        return Enumerable.Range(1, 1023).First(n => !used.Contains($"{n}"));
    }

    /// <summary>An exit leads to a map that is there, and to an entry on it.</summary>
    static IEnumerable<string> Leads(GameData data, MapObject exit)
    {
        string to = exit.Words.GetValueOrDefault("to") ?? "",
            point = exit.Words.GetValueOrDefault("point") ?? "";
        int? id = int.TryParse(to, out int number) ? number : data.Tables.Named("map", to);
        if (id is null || data.All<Map>()[id.Value] is not { } row)
        {
            yield return $"it leads to '{to}', but 'map' has no such row{Near.Hint(to, data.Tables.NamesOf("map"))}";
            yield break;
        }
        if (data.Maps.FirstOrDefault(m => m.Group == row.AssetName && m.Source.Name == row.MapName) is not { } map)
            yield break;
        string[] entries = [.. map.Objects.Where(o => o.Kind == "entry").Select(o => o.Name)];
        if (!entries.Contains(point))
            yield return $"'{row.MapName}' has no entry '{point}', only {string.Join(", ", entries)}";
    }

    static Problem At(MapFile map, int line, string text, bool fails = true) => new(map.Source.Path, line, text, fails);
}
