/*
 * Makes copies of the movement grids that also take the entities into account: blockers take ways
 * out of their cells, stairs add some. A first pass over the entities collects what the triggers
 * at the wanted cells open, and a second pass changes the copies by it. The passes can't be
 * merged, as WaysLeft reads the sets that the first one has to fill completely.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class MapUtility
{
    /// <summary>
    /// New movement grids, in which those who stand on the map are in the way. Triggers at one of the given cells, or below it, are not:
    /// somebody wants to go there.
    /// </summary>
    public static List<int[,]> CombineEntityMappingData(
        List<int[,]> currentGrids,
        MapRange range,
        IReadOnlyCollection<FieldEntity> entities,
        params ReadOnlySpan<Vector3> cellPositions
    )
    {
        // Each floor's array is cloned, so the caller's grids stay as they are.
        var grids = currentGrids.ConvertAll(g => (int[,])g.Clone());
        // Kept by destination, not by trigger: if a wanted trigger leads to map 12, point 3, other
        // exits to 12, 3 stay open too, as for a door several cells wide.
        var exits = new HashSet<(int Map, int Point)>();
        var openWalls = new HashSet<int>();
        var meant = new HashSet<PropertyEvent>();
        // Nobody walks into a pit that he sees.
        var seen = entities.OfType<FieldTileAnimRegionEntity>().Where(t => t.IsOpen).Select(t => t.Property!.ObjectId).ToHashSet();
        foreach (var entity in entities)
        {
            if (entity is not EventTriggerEntity || entity.Property is not PropertyEvent property || !IsAtAny(property, cellPositions))
                continue;
            meant.Add(property);
            openWalls.Add(property.IgnoreRouteLinkObjectId);
            if (property is PropertyGotoMap exit)
                exits.Add((exit.MapId, exit.PointId));
        }

        foreach (var entity in entities)
        {
            if (!entity.Node.Active || entity.Property is not { } property)
                continue;
            var cell = range.ToCell(new(entity.Node.WorldPlace.X, entity.Node.WorldPlace.Y));
            int x = (int)cell.X,
                y = (int)cell.Y,
                floor = entity.Node.Layer - Layer.BottomLayer;
            // Floors count from the bottom layer as 0, which is also the index into the grids.
            // What stands outside of them changes nothing.
            if (!range.Contains(x, y) || floor < 0 || floor >= grids.Count)
                continue;
            // A mask only takes ways away: 0 closes the cell, and allWays needs no work. Stairs
            // set a bit instead, so where two entities share a cell, their order counts.
            if (property is PropertyToLayer stairs)
                AddStairs(floor, stairs.GetLayerType());
            else if (WaysLeft(property) is var left and not allWays)
                Change(floor, way => way & left);

            void AddStairs(int from, int to)
            {
                // The floors that are left get the bit, the one arrived at does not: from 0 to 2
                // marks 0 and 1 with up, from 2 to 0 marks 2 and 1 with down.
                int bit = to > from ? CollisionBitFloorUp : CollisionBitFloorDown;
                for (int f = from; f != to; f += Math.Sign(to - from))
                    Change(f, way => way | bit);
            }
            void Change(int f, Func<int, int> change)
            {
                var grid = grids[f];
                // A grid can hold the map several times over: at a width of 10, an entity at x 3
                // also changes columns 13 and 23.
                for (int i = x; i < grid.GetLength(0); i += range.width)
                for (int j = y; j < grid.GetLength(1); j += range.height)
                    grid[i, j] = change(grid[i, j]);
            }
        }
        return grids;

        bool IsAtAny(PropertyEvent property, ReadOnlySpan<Vector3> cells)
        {
            float x = property.TilePosition.X / DotPerCell,
                y = property.TilePosition.Y / DotPerCell - 1;
            // The remainder lets repeats match: at a width of 10, a trigger in column 3 is found
            // for cell 13, as -10 % 10 is 0.
            foreach (var p in cells)
                if ((x - p.X) % range.width == 0 && (y - p.Y) % range.height == 0 && property.MyLayer - (int)Layer.BottomLayer <= p.Z)
                    return true;
            return false;
        }

        // People who walk about will have gone on.
        int WaysLeft(PropertyEntity property) =>
            (ObjectType)property.ObjectType switch
            {
                ObjectType.GotoMap when property is PropertyGotoMap p => exits.Contains((p.MapId, p.PointId)) ? allWays : 0,
                ObjectType.Event when property is PropertyEvent { LinkObjectId: not 0 } pit && seen.Contains(pit.LinkObjectId) =>
                    meant.Contains(pit) ? allWays : 0,
                ObjectType.Entity
                or ObjectType.TreasureBox
                or ObjectType.AnimEntity when property is PropertyDefaultEntity { Collision: true } => 0,
                ObjectType.NPC or ObjectType.ShopNPC when property is PropertyNpc { MoveType: <= FieldEntityConstants.MoveType.Stamp } => 0,
                ObjectType.EffectEntity when property is PropertyEffectEntity { Collision: true } => 0,
                ObjectType.CollisionEntity when property is PropertyColliderEntity p => CollisionFilter[(int)p.CollisionType],
                ObjectType.IgnoreRoute => openWalls.Contains(property.ObjectId) ? allWays : 0,
                _ => allWays,
            };
    }
}
