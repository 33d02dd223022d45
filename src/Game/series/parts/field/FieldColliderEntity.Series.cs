using System.Numerics;
using Engine;
using Vorn.Map;
using Collision = Vorn.Map.MapConstants.CollisionId;

namespace Vorn.Entity.Field;

partial class FieldColliderEntity
{
    public void SetPoints(Vector2[] points) => Node.Get<PolygonShape>()?.Points = points;
}
