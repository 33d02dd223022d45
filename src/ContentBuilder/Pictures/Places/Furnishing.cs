using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>Puts on a board what the legend calls things.</summary>
static class Furnishing
{
    const int wide = 64 * 64;

    static readonly Dictionary<string, Func<int, Picture>> joined = new()
    {
        ["fence"] = Joined.Fence,
        ["hedge"] = Joined.Hedge,
        ["low_wall"] = Joined.Wall,
        ["cabbages"] = Joined.Crops,
        ["red_flowers"] = n => Joined.Flowers("CB", n),
        ["violet_flowers"] = n => Joined.Flowers("YX", n),
        ["doorstep"] = n => Joined.Steps("K2" + "541" + "431" + "32K" + "21k", n),
        ["paper_step"] = n => Joined.Steps("s5" + "5es" + "eQs" + "Qus" + "Sts", n),
        ["gold_flowers"] = n => Joined.Flowers("JI", n),
    };

    // What encloses something goes on to the wall of a house and beyond the border of the map.
    static readonly HashSet<string> enclosing = ["fence", "hedge", "low_wall"];

    /// <summary>
    /// "left=1": the picture begins a cell further left than its letter; "flat": it lies on the ground, and figures walk over it; "loose": not quite in its cell.
    /// Drawings "hearth_2", "hearth_3" beside "hearth" make it move.
    /// </summary>
    public static void Furnish(this Board board, Surface surface, Things things)
    {
        var stamps = new Dictionary<string, Board.Stamp>();
        var places = surface.Things.ToLookup(t => (t.X, t.Y), t => t.Entry.Name);
        var houses = surface
            .Things.Where(t => things.DoorOf(t.Entry.Name) != null)
            .SelectMany(t =>
                Enumerable.Range(0, t.Entry.Width * t.Entry.Height).Select(i => (t.X + i % t.Entry.Width, t.Y - i / t.Entry.Width))
            )
            .ToHashSet();
        bool EndsAt(int x, int y) => x < 0 || y < 0 || x >= surface.Width || y >= surface.Height || houses.Contains((x, y));
        int Size(string name) => things.Find(name) is { } picture ? picture.Width * picture.Height : 0;
        bool IsWide(Surface.Thing thing) => thing.Entry.Words.ContainsKey("flat") && Size(thing.Entry.Name) > wide;
        foreach (var (entry, x, y) in surface.Things.OrderByDescending(IsWide)) // what lies on a wide pattern is laid later
        {
            string name = entry.Words.GetValueOrDefault("picture") ?? entry.Name,
                key = name;
            int left = int.Parse(entry.Words.GetValueOrDefault("left") ?? "0");
            if (joined.TryGetValue(name, out var join))
            {
                int Beside(int dx, int dy, int bit) =>
                    places[(x + dx, y + dy)].Contains(entry.Name) || enclosing.Contains(name) && EndsAt(x + dx, y + dy) ? bit : 0;
                int sides = Beside(0, -1, 1) | Beside(1, 0, 2) | Beside(0, 1, 4) | Beside(-1, 0, 8);
                if (!stamps.TryGetValue(key = $"{name} {sides}", out var part))
                    stamps[key] = part = new(Grounded(join(sides)));
            }
            int? door = surface[x, y]?.Name == "sea" ? things.DoorOf(name) : null;
            if (door != null)
                key += " afloat";
            if (!stamps.TryGetValue(key, out var stamp))
            {
                Picture Look(Picture p) => Grounded(door is { } cell ? House.Afloat(p, cell) : p);
                if (things.Find(name) is not { } picture)
                    continue;
                var frames = new List<Picture> { Look(picture) };
                while (things.Find($"{name}_{frames.Count + 1}") is { } next)
                    frames.Add(Look(next));
                stamps[key] = stamp = new([.. frames]);
            }
            if (entry.Words.ContainsKey("flat"))
            {
                bool isLoose = entry.Words.ContainsKey("loose");
                int aside = isLoose ? Grounds.Hash(x, y, 31) % 9 - 4 : 0,
                    down = isLoose ? Grounds.Hash(x, y, 32) % 7 - 3 : 0;
                board.Lay(stamp, (x - left) * 16 + aside, (y + 1) * 16 - stamp.Frames[0].Height + down);
            }
            else
                board.Stand(stamp, x - left, y);
        }
    }

    /// <summary>Pictures stand on the bottom of their lowest cell.</summary>
    static Picture Grounded(Picture p) =>
        new Picture((p.Width + 15) / 16 * 16, (p.Height + 15) / 16 * 16).Draw(p, 0, (16 - p.Height % 16) % 16);
}
