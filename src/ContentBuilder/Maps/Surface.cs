namespace ContentBuilder.Maps;

/// <summary>What lies and what stands on each cell of a floor. Things stand on the ground around them, unless their legend names another.</summary>
sealed class Surface
{
    public sealed record Thing(Legend.Entry Entry, int X, int Y);

    /// <summary>The word for things that only adorn a ground: the painter chooses their form.</summary>
    public const string Strewn = "strewn";

    readonly Legend.Entry?[,] ground;

    /// <summary>Standing and lying things, row by row; the cell is their lower left one.</summary>
    public List<Thing> Things { get; } = [];
    public int Width { get; }
    public int Height { get; }

    public Surface(MapFile map, Legend legend, string floor)
    {
        var grid = map.Grid(floor) ?? throw new ArgumentException(floor);
        (Width, Height) = (grid.Width, grid.Height);
        ground = new Legend.Entry?[Width, Height];
        var open = new List<(int X, int Y, string? On)>();
        for (int y = 0; y < Height; y++)
        for (int x = 0; x < Width; x++)
        {
            var entry = legend[grid[x, y]];
            if (entry is { IsThing: true })
                Things.Add(new(entry, x, y));
            if (entry is { IsThing: true } || grid[x, y] == MapGrid.Around)
                open.Add((x, y, entry?.On));
            else
                ground[x, y] = entry;
        }
        foreach (var o in map.Objects.Where(o => o.Floor == floor))
        {
            var entry = o.Looks is { } looks ? legend.Find(looks) : null;
            if (entry != null)
                Things.Add(new(entry, o.X, o.Y));
            if ((o.Words.GetValueOrDefault(MapFile.On) ?? entry?.On) is { } on)
                open[open.FindIndex(c => (c.X, c.Y) == (o.X, o.Y))] = (o.X, o.Y, on);
        }
        var found = open.ConvertAll(c => c.On is { } on ? legend.Find(on) : Around(c.X, c.Y));
        for (int i = 0; i < open.Count; i++)
            ground[open[i].X, open[i].Y] = found[i];
        var kept = map
            .Objects.Select(o => (o.X, o.Y))
            .Concat(Things.Where(t => !t.Entry.Words.ContainsKey(Strewn)).Select(t => (t.X, t.Y)))
            .ToHashSet();
        Frayed.Apply(ground, legend, (x, y) => kept.Contains((x, y)));
    }

    /// <summary>What most of the nearest cells to the four sides have, as far as feet can meet it. Without such ground, any.</summary>
    Legend.Entry? Around(int x, int y)
    {
        Legend.Entry? any = null;
        for (int far = 1; far < Math.Max(Width, Height); far++)
        {
            (int X, int Y)[] sides = [(x, y + far), (x + far, y), (x - far, y), (x, y - far)];
            var near = sides
                .Where(s => s.X >= 0 && s.Y >= 0 && s.X < Width && s.Y < Height)
                .Select(s => ground[s.X, s.Y])
                .OfType<Legend.Entry>()
                .ToArray();
            if (near.Where(e => !e.IsBlocked).GroupBy(e => e).MaxBy(g => g.Count()) is { } most)
                return most.Key;
            any ??= near.FirstOrDefault();
        }
        return any;
    }

    /// <summary>Beyond its border the map goes on as it ends.</summary>
    public Legend.Entry? this[int x, int y] => ground[Math.Clamp(x, 0, Width - 1), Math.Clamp(y, 0, Height - 1)];
}
