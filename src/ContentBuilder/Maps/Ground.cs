using ContentBuilder.Pictures.Places;

namespace ContentBuilder.Maps;

/// <summary>Where one can walk, and on what.</summary>
sealed class Ground
{
    const int Rock = 15;

    readonly MapFile map;
    readonly Legend legend;
    readonly Dictionary<string, Surface> floors;
    readonly HashSet<(string Floor, int X, int Y)> blocked = [];
    readonly Func<int, int, bool> isUnwritten;

    /// <param name="isWhite">Of a map with two faces the one that the sea has been at.</param>
    public Ground(MapFile map, Legend legend, bool isWhite = false)
    {
        (this.map, this.legend) = (map, legend);
        isUnwritten = isWhite || Unwritten.TimesOf(map) is null ? Unwritten.Taken(map) : static (_, _) => false;
        floors = map.Grids.Where(g => MapFile.Floors.Contains(g.Name)).ToDictionary(g => g.Name, g => new Surface(map, legend, g.Name));
        foreach (var (floor, surface) in floors)
        foreach (var (thing, x, y) in surface.Things.Where(t => t.Entry.IsBlocked))
            for (int j = 0; j < thing.Height; j++)
            for (int i = 0; i < thing.Width; i++)
                blocked.Add((floor, x + i, y - j));
    }

    /// <summary>Over things with the word "counter" one talks to whoever stands behind.</summary>
    public IEnumerable<MapObject> Counters =>
        floors
            .SelectMany(f => f.Value.Things.Where(t => t.Entry.Words.ContainsKey("counter")).Select(t => (Floor: f.Key, t.X, t.Y)))
            .Select(
                (c, i) => new MapObject(0, c.Floor, c.X, c.Y, "counter", "", map.Objects.Count + 1 + i, new Dictionary<string, string>())
            );

    /// <summary>What is wider than a cell can be looked at from everywhere before it.</summary>
    public IEnumerable<MapObject> Sides =>
        map
            .Objects.Where(o => o.Kind == "look" && o.Looks != null)
            .SelectMany(o =>
                Enumerable
                    .Range(1, Math.Max(0, (legend.Find(o.Looks!)?.Width ?? 1) - 1))
                    .Select(i => o with { X = o.X + i, Name = MapFile.NameOf(o) })
            )
            .Select((o, i) => o with { Id = 2000 + i });

    /// <summary>All cells of the ground that one can walk to from the entries.</summary>
    public HashSet<(int X, int Y)> Reachable()
    {
        var found = map.Objects.Where(o => o.Kind == "entry").Select(o => (o.X, o.Y)).ToHashSet();
        var open = new Queue<(int X, int Y)>(found);
        while (open.TryDequeue(out var cell))
            foreach (var (x, y) in new[] { (cell.X + 1, cell.Y), (cell.X - 1, cell.Y), (cell.X, cell.Y + 1), (cell.X, cell.Y - 1) })
                if (x >= 0 && y >= 0 && x < map.Ground.Width && y < map.Ground.Height && Wall("ground", x, y) != 1 && found.Add((x, y)))
                    open.Enqueue((x, y));
        return found;
    }

    /// <summary>A door that leads somewhere is open, whatever it stands in.</summary>
    bool IsExit(string floor, int x, int y) => map.Objects.Exists(o => o.Kind == "exit" && (o.Floor, o.X, o.Y) == (floor, x, y));

    /// <summary>
    /// 0 free, 1 blocked; the grid "walls" has the last word: "." changes nothing, "-" frees a cell, "#" blocks it, digits are the game's
    /// own shapes.
    /// </summary>
    public int Wall(string floor, int x, int y)
    {
        if (floor == "ground" && map.Grid("walls") is { } walls && walls[x, y] is not '.' and var c)
            return c switch
            {
                '-' => 0,
                '#' => 1,
                >= '0' and <= '9' => c - '0',
                _ => c - 'a' + 10,
            };
        if (isUnwritten(x, y))
            return 1;
        if (!floors.TryGetValue(floor, out var surface))
            return 0;
        return surface[x, y] is not { IsBlocked: false } || blocked.Contains((floor, x, y)) && !IsExit(floor, x, y) ? 1 : 0;
    }

    /// <summary>The kind of ground, a row of "foot_information". One flies over white land, and does not land there.</summary>
    public int Kind(string floor, int x, int y) => isUnwritten(x, y) ? Rock : floors.GetValueOrDefault(floor)?[x, y]?.Kind ?? 0;
}
