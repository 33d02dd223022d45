/*
 * Turns a direction into a target cell, the entity's own cell plus the offset, and searches a
 * route there.
 */
using System.Numerics;
using Vorn.Entity.Field;

namespace Vorn.Map;

partial class MapRouteSearcher
{
    public static List<Vector3> SearchSpriteEntityDirection(IMapAccessor map, FieldEntity entity, Vector2 direction) =>
        SearchSpriteEntityToCellPosition(map, entity, EntityWorldPositionToCellPosition(map, entity) + new Vector3(direction, 0));
}
