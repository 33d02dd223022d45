using Vorn.Map;
using static Vorn.Map.MapConstants;

namespace Vorn.Tests;

/// <summary>
/// A map in one part of the story, as a search walks it: all cells that can be reached without a step on something that acts are one place,
/// and its first cell stands for it.
/// </summary>
sealed class StoryGround
{
    /// <summary>Its cells, the acting ones beside it, and the ways out and people within reach.</summary>
    internal sealed record Place(int Name, HashSet<int> Cells, int[] Steps, MapObjectProperty[] Things);

    /// <summary>The land outside is as wide as it is high.</summary>
    const int landWidth = 256;

    readonly int width;
    readonly bool[] free;
    readonly Dictionary<int, Place> places = [];

    /// <summary>One speaks across them.</summary>
    readonly HashSet<int> counters = [];

    /// <summary>Ways out, and those who begin a scene when they are spoken to.</summary>
    readonly List<(int Cell, MapObjectProperty What)> things = [];

    /// <summary>Cells on which a step sets something off.</summary>
    internal Dictionary<int, MapObjectProperty> Steps { get; } = [];

    internal static int CellOnLand(int x, int y) => x + y * landWidth;

    internal StoryGround(TileMapLayerData walls, TileMapLayerData? hiddenWays, IEnumerable<MapObjectProperty> objects)
    {
        width = walls.width;
        free = [.. walls.data.Select((w, cell) => w == 0 || hiddenWays != null && hiddenWays.data[cell] != 0)];
        foreach (var o in objects)
        {
            int cell = CellOf(o);
            if (cell < 0 || cell >= free.Length)
                continue;
            var kind = (ObjectType)o.object_type;
            if (kind is ObjectType.Event or ObjectType.SlidingFloorGimmickArea)
                Steps[cell] = o;
            else if (kind == ObjectType.GotoMap || o.script_id != 0)
                things.Add((cell, o));
            if (kind == ObjectType.RelayInteraction)
                counters.Add(cell);
            if (kind == ObjectType.NPC && o.move_type == 0 || kind == ObjectType.Entity && o.collision)
                free[cell] = false;
        }
    }

    internal int CellOf(MapObjectProperty o) =>
        (int)o.TilePos.X / DotPerCell
        + ((int)o.TilePos.Y / DotPerCell - (o.object_type == (int)ObjectType.SlidingFloorGimmickArea ? 0 : 1)) * width;

    internal int Entry(IEnumerable<MapObjectProperty> objects, int point) =>
        CellOf(objects.First(o => o.object_type == (int)ObjectType.PointIn && o.object_id == point));

    internal string Tell(int cell) => $"{cell % width},{cell / width}";

    internal bool IsFree(int cell) => free[cell];

    internal IEnumerable<int> Around(int cell)
    {
        if (cell >= width)
            yield return cell - width;
        if (cell % width < width - 1)
            yield return cell + 1;
        if (cell + width < free.Length)
            yield return cell + width;
        if (cell % width > 0)
            yield return cell - 1;
    }

    /// <summary>Where one can step from a cell that acts: smooth floors push to one side, unless there is a wall.</summary>
    internal IEnumerable<int> StepsFrom(int cell)
    {
        int next = Steps[cell].sliding_direction switch
        {
            1 => cell - width,
            2 => cell + 1,
            4 => cell + width,
            8 => cell - 1,
            _ => cell,
        };
        return next != cell && free[next] ? [next] : Around(cell).Where(IsFree);
    }

    /// <summary>Everything around this cell.</summary>
    internal Place PlaceOf(int cell)
    {
        if (places.TryGetValue(cell, out var place))
            return place;
        var cells = Flood(cell, Around, next => free[next] && !Steps.ContainsKey(next));
        place = new(
            cells.Min(),
            cells,
            [.. Steps.Keys.Where(step => free[step] && Around(step).Any(cells.Contains))],
            [.. things.Where(t => IsWithinReach(cells, t.Cell, t.What.move_type != 0)).Select(t => t.What)]
        );
        foreach (int one in cells)
            places[one] = place;
        return place;
    }

    /// <summary>The cells of strips whose two sides are joined by a way that leads past an end.</summary>
    internal IEnumerable<int> WaysRound(HashSet<int> strips)
    {
        bool IsBeside(int cell) => cell >= 0 && cell < free.Length && free[cell] && !strips.Contains(cell);
        bool AreJoined(int one, int other) => IsBeside(one) && IsBeside(other) && Flood(one, Around, IsBeside).Contains(other);
        return strips.Where(cell => free[cell] && (AreJoined(cell - 1, cell + 1) || AreJoined(cell - width, cell + width)));
    }

    internal int NameOf(int cell) => Steps.ContainsKey(cell) ? cell : PlaceOf(cell).Name;

    /// <summary>Whether one can speak to it from there, over a counter if need be; who walks about comes nearer.</summary>
    bool IsWithinReach(HashSet<int> cells, int cell, bool walks) =>
        cells.Contains(cell)
        || Around(cell).Any(near => cells.Contains(near) || (walks || counters.Contains(near)) && Around(near).Any(cells.Contains));

    internal static HashSet<int> Flood(int start, Func<int, IEnumerable<int>> around, Func<int, bool> isOpen)
    {
        HashSet<int> found = [start];
        var open = new Queue<int>(found);
        while (open.TryDequeue(out int cell))
            foreach (int next in around(cell))
                if (!found.Contains(next) && isOpen(next))
                {
                    found.Add(next);
                    open.Enqueue(next);
                }
        return found;
    }
}
