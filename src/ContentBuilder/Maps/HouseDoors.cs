using ContentBuilder.Pictures.Places;

namespace ContentBuilder.Maps;

/// <summary>Doors of houses: their tiles wait, and those that lead somewhere open for whoever walks against them.</summary>
sealed class HouseDoors
{
    public const int MillisPerFrame = 70;

    public List<MapObject> Objects { get; } = [];
    readonly HashSet<(int X, int Y)> cells = [];

    public HouseDoors(MapFile map, Legend legend, Things things)
    {
        int id = 3000;
        foreach (string floor in MapFile.Floors.Where(f => map.Grid(f) != null))
        foreach (var (entry, left, y) in new Surface(map, legend, floor).Things)
        {
            if (things.DoorOf(entry.Words.GetValueOrDefault("picture") ?? entry.Name) is not { } door)
                continue;
            int x = left + door,
                tiles = id++;
            Add("tiles", x - 1, y - 1, new() { ["object_id"] = $"{tiles}", ["size"] = "3x2" });
            for (int i = 0; i < 6; i++)
                cells.Add((x - 1 + i % 3, y - i / 3));
            if (map.Objects.Exists(o => o.Kind == "exit" && (o.Floor, o.X, o.Y) == (floor, x, y)))
                Add("door", x, y, new() { ["link"] = $"{tiles}", ["sound"] = "door" });

            void Add(string kind, int cx, int cy, Dictionary<string, string> words) =>
                Objects.Add(new(0, floor, cx, cy, kind, "", kind == "tiles" ? tiles : id++, words));
        }
    }

    public bool Has(int x, int y) => cells.Contains((x, y));
}
