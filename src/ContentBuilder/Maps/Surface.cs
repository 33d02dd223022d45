namespace ContentBuilder.Maps;

/// <summary>What lies and what stands on each cell of a floor. Things stand on the ground around them, unless their legend names another.</summary>
sealed class Surface
{
    public sealed record Thing(Legend.Entry Entry, int X, int Y);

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
        for (int y = 0; y < Height; y++)
        {
            var entries = new Legend.Entry?[Width];
            for (int x = 0; x < Width; x++) entries[x] = legend[grid[x, y]];
            for (int x = 0; x < Width; x++)
            {
                if (entries[x] is { IsThing: true } thing) Things.Add(new(thing, x, y));
                ground[x, y] = grid[x, y] != MapGrid.Around && entries[x] is not { IsThing: true } ? entries[x] : entries[x]?.On is { Length: > 0 } on ? legend.Find(on) : Around(entries, x);
            }
        }
        foreach (var o in map.Objects.Where(o => o.Floor == floor && o.Kind == MapFile.Stands))
            if (legend.Find(o.Name) is { } entry) Things.Add(new(entry, o.X, o.Y));
    }

    /// <summary>The nearest ground to the left; at a border, to the right.</summary>
    static Legend.Entry? Around(Legend.Entry?[] row, int x)
    {
        for (int i = x - 1; i >= 0; i--) if (row[i] is { IsThing: false } entry) return entry;
        for (int i = x + 1; i < row.Length; i++) if (row[i] is { IsThing: false } entry) return entry;
        return null;
    }

    /// <summary>Beyond its border the map goes on as it ends.</summary>
    public Legend.Entry? this[int x, int y] => ground[Math.Clamp(x, 0, Width - 1), Math.Clamp(y, 0, Height - 1)];
}
