namespace ContentBuilder.Maps;

/// <summary>Where one can walk, and on what.</summary>
sealed class Ground
{
    readonly MapFile map;
    readonly Legend legend;
    readonly HashSet<(string Floor, int X, int Y)> blocked = [];

    public Ground(MapFile map, Legend legend)
    {
        (this.map, this.legend) = (map, legend);
        foreach (var grid in map.Grids.Where(g => MapFile.Floors.Contains(g.Name)))
            for (int y = 0; y < grid.Height; y++)
                for (int x = 0; x < grid.Width; x++)
                    if (legend[grid[x, y]] is { IsBlocked: true } thing)
                        for (int j = 0; j < thing.Height; j++) for (int i = 0; i < thing.Width; i++) blocked.Add((grid.Name, x + i, y - j)); // the letter marks the lower left cell
    }

    /// <summary>0 free, 1 blocked; the grid "walls" has the last word: "." changes nothing, "-" frees a cell, "#" blocks it, digits are the game's own shapes.</summary>
    public int Wall(string floor, int x, int y)
    {
        if (floor == "ground" && map.Grid("walls") is { } walls && walls[x, y] is not '.' and var c) return c switch { '-' => 0, '#' => 1, >= '0' and <= '9' => c - '0', _ => c - 'a' + 10 };
        if (map.Grid(floor) is not { } grid) return 0;
        return grid[x, y] == '_' || blocked.Contains((floor, x, y)) ? 1 : 0;
    }

    /// <summary>The kind of ground, a row of "foot_information".</summary>
    public int Kind(string floor, int x, int y) => map.Grid(floor) is { } grid && legend[grid[x, y]] is { } entry ? entry.Kind : 0;
}
