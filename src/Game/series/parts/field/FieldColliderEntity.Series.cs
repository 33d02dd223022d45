/*
 * Replaces the polygon's points; a node without a PolygonShape is silently skipped.
 */
using System.Numerics;
using Engine;

namespace Vorn.Entity.Field;

partial class FieldColliderEntity
{
    public void SetPoints(Vector2[] points) => Node.Get<PolygonShape>()?.Points = points;
}
