/*
 * Finds the doors in the pictures of a map's things and makes objects for them. Each door gets a
 * "tiles" object over 3 x 2 cells, then a "door" linked to its id if the map has an exit on that
 * cell, or a "look" with a message if nothing stands there. The constructor does all the work; Has
 * only answers from the cells it gathered.
 */
using ContentBuilder.Pictures.Places;

namespace ContentBuilder.Maps;

/// <summary>Doors of houses: their tiles wait, those that lead somewhere open for whoever walks against them, and the others say something.</summary>
sealed class HouseDoors
{
    public const int MillisPerFrame = 70;
    const int Answers = 3; // of doors that nobody opens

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
            // With x = 10 and y = 5 this gives 9, 10, 11 in row 5, then in row 4.
            for (int i = 0; i < 6; i++)
                cells.Add((x - 1 + i % 3, y - i / 3));
            var here = map.Objects.FindAll(o => (o.Floor, o.X, o.Y) == (floor, x, y));
            if (here.Exists(o => o.Kind == "exit"))
                Add("door", x, y, new() { ["link"] = $"{tiles}", ["sound"] = "door" });
            else if (here.Count == 0)
                Add("look", x, y, new() { ["message_key"] = $"DOOR_CLOSED_{(x + y) % Answers + 1}" });

            void Add(string kind, int cx, int cy, Dictionary<string, string> words) =>
                Objects.Add(new(0, floor, cx, cy, kind, "", kind == "tiles" ? tiles : id++, words));
        }
    }

    public bool Has(int x, int y) => cells.Contains((x, y));
}
