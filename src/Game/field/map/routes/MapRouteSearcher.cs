using System.Globalization;
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>A way was asked for from a place that is not on the map.</summary>
public sealed class MapRouteSearchException(string message) : Exception(message);

/// <summary>Finds ways over the present map, from cell to cell. The third number of a cell is its floor, from 0.</summary>
public static partial class MapRouteSearcher
{
    /// <summary>It looks no further around the start than this.</summary>
    const int SearchHorizontalLimit = 64,
        SearchVerticalLimit = 64;

    /// <summary>Of two ways that are equally short, the one that begins further up in this list: straight on, slantwise, to another floor.</summary>
    static readonly int[] preference = [0, 2, 3, 1, 5, 7, 6, 4, 8, 9];

    /// <summary>
    /// The places on the way, with both ends; none when there is no way, or none is needed. Who cannot get up to a place is led below it.
    /// The walker is not in its own way.
    /// </summary>
    public static List<Vector3> Search(
        IMapAccessor map,
        Vector3 startCellPos,
        Vector3 destCellPos,
        bool collisionEnabled,
        FieldEntity? walker = null
    )
    {
        if (startCellPos.IsNear(destCellPos))
            return [];
        var entities = Others(walker);
        var grids = GridsOf(
            map,
            entities,
            [startCellPos, .. Enumerable.Range(0, (int)destCellPos.Z + 1).Select(floor => destCellPos with { Z = floor })]
        );
        var middle = MiddleOf(map);
        var cells = (
            walker is FieldPlayer && PastBadGround(map, grids, entities, startCellPos, destCellPos) is { } careful ? Find(careful) : null
        ) ?? Find(grids);
        return cells is null ? [] : ToPlaces(cells.ConvertAll(map.ConvertCellPositionToWorldPosition));
        List<Vector3>? Find(List<int[,]> ways) => Search(ways, middle, startCellPos, destCellPos, collisionEnabled);
    }

    /// <summary>As near as one gets to a cell that can't be reached; nothing where that is no step nearer.</summary>
    public static List<Vector3> SearchTowards(
        IMapAccessor map,
        Vector3 start,
        Vector3 goal,
        FieldEntity walker,
        Func<Vector3, bool> isWanted
    )
    {
        var entities = Others(walker);
        var grids = GridsOf(map, entities, start);
        var window = new Window(PastBadGround(map, grids, entities, start, start) ?? grids, walker.IsOnCollision, start, MiddleOf(map));
        return window.FindNearest(start, goal, isWanted) is { } cell ? Search(map, start, cell, walker.IsOnCollision, walker) : [];
    }

    static List<FieldEntity> Others(FieldEntity? walker) =>
        EntityManager.Instance.GetRegisterEntityList().Living().OfType<FieldEntity>().Where(e => e != walker).ToList();

    static List<int[,]> GridsOf(IMapAccessor map, List<FieldEntity> entities, params Vector3[] open) =>
        MapUtility.CombineEntityMappingData(
            map.GetCurrentMappingData(),
            new(0, 0, map.GetCollisionLayerWidth(), map.GetCollisionLayerHeight()),
            entities,
            open
        );

    static Vector3 MiddleOf(IMapAccessor map)
    {
        var area = map.GetMapArea();
        return new(area.Width / DotPerCell, area.Height / DotPerCell, 0);
    }

    /// <summary>Nobody is led over ground that hurts, or over thin paper, while there is a way around it. Null where there is neither.</summary>
    static List<int[,]>? PastBadGround(IMapAccessor map, List<int[,]> grids, List<FieldEntity> entities, Vector3 start, Vector3 destination)
    {
        List<int[,]>? careful = null;
        for (int floor = 0; floor < grids.Count; floor++)
            foreach (var (x, y) in map.BadGround(floor))
                Avoid(floor, x, y);
        foreach (var entity in entities)
            if (entity is { Node.Active: true, Property: PropertyEvent { LinkObjectId: not 0 } })
            {
                var cell = map.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace);
                Avoid(entity.Node.Layer - Layer.BottomLayer, (int)cell.X, (int)cell.Y);
            }
        return careful;

        void Avoid(int floor, int x, int y)
        {
            if (x == start.X && y == start.Y || x == destination.X && y == destination.Y)
                return;
            careful ??= grids.ConvertAll(static g => (int[,])g.Clone());
            careful[floor][x, y] = 0;
        }
    }

    /// <summary>The cells of the way. The middle is where the map begins in its grids, which may hold it several times.</summary>
    internal static List<Vector3>? Search(List<int[,]> grids, Vector3 middle, Vector3 start, Vector3 destination, bool collision)
    {
        var window = new Window(grids, collision, start, middle);
        for (var target = destination; target.Z >= 0; target.Z--)
            if ((target == destination || window.IsWalkable(target)) && window.Find(start, target) is { } cells)
                return cells;
        return null;
    }

    /// <summary>Where the floor changes, the upper place counts.</summary>
    static List<Vector3> ToPlaces(List<Vector3> way)
    {
        var places = new List<Vector3> { way[0] };
        foreach (var place in way.Skip(1))
            if (place.X != places[^1].X || place.Y != places[^1].Y)
                places.Add(place);
            else if (place.Z < places[^1].Z)
                places[^1] = place;
        return places;
    }

    /// <summary>The part of the grids around the start.</summary>
    sealed class Window
    {
        readonly List<int[,]> grids;
        readonly bool collision;
        readonly Vector3 middle;
        readonly int left,
            top,
            width,
            height;

        public Window(List<int[,]> grids, bool collision, Vector3 start, Vector3 middle)
        {
            (this.grids, this.collision, this.middle) = (grids, collision, middle);
            var at = start + middle;
            int gridWidth = grids[0].GetLength(0),
                gridHeight = grids[0].GetLength(1);
            if (at.Z >= grids.Count || at.X >= gridWidth || at.Y >= gridHeight || Math.Min(at.Z, Math.Min(at.X, at.Y)) < 0)
                throw new MapRouteSearchException(
                    string.Create(
                        CultureInfo.InvariantCulture,
                        $"Mapping data index out of range. Start cell position = ({start.X:F2}, {start.Y:F2}, {start.Z:F2})"
                    )
                );
            (width, height) = (Math.Min(gridWidth, SearchHorizontalLimit), Math.Min(gridHeight, SearchVerticalLimit));
            left = Math.Clamp((int)at.X - width / 2, 0, gridWidth - width);
            top = Math.Clamp((int)at.Y - height / 2, 0, gridHeight - height);
        }

        public bool IsWalkable(Vector3 cell) => InWindow(ToWindow(cell)) is { } at && WaysOf(at) > 0;

        /// <summary>Counts the steps to the target for all cells around it, until the start is met; then it only goes downhill.</summary>
        public List<Vector3>? Find(Vector3 start, Vector3 target)
        {
            if (InWindow(ToWindow(target)) is not { } to || InWindow(ToWindow(start)) is not { } from)
                return null;
            var steps = new int[grids.Count * width * height];
            var next = new Queue<(int X, int Y, int Floor)>([to]);
            steps[Index(to)] = 1;
            while (steps[Index(from)] == 0 && next.TryDequeue(out var here))
                for (int i = 0; i < MoveCellDirection.Length; i++)
                    if (InWindow(Beside(here, i, -1)) is { } before && steps[Index(before)] == 0 && Leads(before, here, i))
                    {
                        steps[Index(before)] = steps[Index(here)] + 1;
                        next.Enqueue(before);
                    }
            if (steps[Index(from)] == 0)
                return null;

            var way = new List<Vector3> { ToCell(from) };
            while (from != to)
            {
                foreach (int i in preference)
                    if (InWindow(Beside(from, i, 1)) is { } after && steps[Index(after)] == steps[Index(from)] - 1 && Leads(from, after, i))
                    {
                        from = after;
                        break;
                    }
                way.Add(ToCell(from));
            }
            return way;
        }

        /// <summary>Of all cells to which the start leads the one that is nearest to the goal.</summary>
        public Vector3? FindNearest(Vector3 start, Vector3 goal, Func<Vector3, bool> isWanted)
        {
            if (InWindow(ToWindow(start)) is not { } from)
                return null;
            var isKnown = new bool[grids.Count * width * height];
            var next = new Queue<(int X, int Y, int Floor)>([from]);
            isKnown[Index(from)] = true;
            Vector3? nearest = null;
            float least = Away(start) - 1;
            while (next.TryDequeue(out var here))
            {
                var cell = ToCell(here);
                if (Away(cell) < least && isWanted(cell))
                    (nearest, least) = (cell, Away(cell));
                for (int i = 0; i < MoveCellDirection.Length; i++)
                    if (InWindow(Beside(here, i, 1)) is { } after && !isKnown[Index(after)] && Leads(here, after, i))
                    {
                        isKnown[Index(after)] = true;
                        next.Enqueue(after);
                    }
            }
            return nearest;

            float Away(Vector3 cell) => new Vector2(cell.X - goal.X, cell.Y - goal.Y).Length();
        }

        /// <summary>Both cells have to be open to each other. Who steps onto stairs is led up, and does not go on below.</summary>
        bool Leads((int X, int Y, int Floor) from, (int X, int Y, int Floor) to, int way)
        {
            if (!collision)
                return true;
            int here = WaysOf(from),
                there = WaysOf(to);
            if ((here >> way & 1) == 0)
                return false;
            if (way >= 8)
                return true;
            int back = way < 4 ? 3 - way : 11 - way;
            return (there >> back & 1) != 0 && ((here & CollisionBitFloorUp) == 0 || (there & CollisionBitFloorUp) != 0);
        }

        static (int, int, int) Beside((int X, int Y, int Floor) cell, int way, int sign)
        {
            var step = MoveCellDirection[way] * sign;
            return (cell.X + (int)step.X, cell.Y + (int)step.Y, cell.Floor + (int)step.Z);
        }

        (int X, int Y, int Floor)? InWindow((int X, int Y, int Floor) c) =>
            c.X >= 0 && c.Y >= 0 && c.X < width && c.Y < height && c.Floor >= 0 && c.Floor < grids.Count ? c : null;

        (int, int, int) ToWindow(Vector3 cell) =>
            ((int)MathF.Floor(cell.X + middle.X) - left, (int)MathF.Floor(cell.Y + middle.Y) - top, (int)cell.Z);

        Vector3 ToCell((int X, int Y, int Floor) c) => new Vector3(c.X + left, c.Y + top, c.Floor) - middle;

        int Index((int X, int Y, int Floor) c) => (c.Floor * height + c.Y) * width + c.X;

        int WaysOf((int X, int Y, int Floor) c) => grids[c.Floor][c.X + left, c.Y + top];
    }

    /// <summary>First sideways, then up or down, whatever is in the way; without the start. Over the edge of a map without end where that is shorter.</summary>
    public static List<Vector3> SearchSimple(IMapAccessor map, Vector3 startCellPos, Vector3 destCellPos)
    {
        var area = map.GetMapArea();
        float x = Nearest(startCellPos.X, destCellPos.X, area.Width / DotPerCell),
            y = Nearest(startCellPos.Y, destCellPos.Y, area.Height / DotPerCell);
        var way = new List<Vector3>();
        var cell = startCellPos;
        while (Math.Abs(x - cell.X) >= 1)
            Add(cell with { X = cell.X + Math.Sign(x - cell.X) });
        while (Math.Abs(y - cell.Y) >= 1)
            Add(cell with { Y = cell.Y + Math.Sign(y - cell.Y) });
        return way;

        void Add(Vector3 next) => way.Add(map.ConvertCellPositionToWorldPosition(cell = next));
        static float Nearest(float from, float to, float size) =>
            size > 0 && Math.Abs(to - from) > size / 2 ? to - size * Math.Sign(to - from) : to;
    }

    /// <summary>Straight to a cell, or some cells on, for somebody who is on the map.</summary>
    public static List<Vector3> SearchSpriteEntityToCellPosition(IMapAccessor map, FieldEntity entity, Vector3 destCellPos)
    {
        var here = EntityWorldPositionToCellPosition(map, entity);
        return Search(map, here, destCellPos with { Z = here.Z }, false);
    }

    public static Vector3 EntityWorldPositionToCellPosition(IMapAccessor map, FieldEntity entity) =>
        map.ConvertWorldPositionToCellPosition(entity.Node.Place) with
        {
            Z = entity.Node.Layer - Layer.BottomLayer,
        };
}
