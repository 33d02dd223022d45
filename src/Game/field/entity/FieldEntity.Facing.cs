using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// Where it looks: up, down, left or right.
partial class FieldEntity
{
    Vector2 directionVector;

    /// <summary>Whether it turns to whom it meets.</summary>
    public virtual bool CanLook => false;

    public virtual void Look(FieldEntity actionerEntity) { }

    /// <summary>The facing with a length of 1.</summary>
    public Vector2 GetNormalizedDirectionVector()
    {
        var way = To4Direction(directionVector);
        return way.Length() > 1e-5f ? Vector2.Normalize(way) : default;
    }

    /// <summary>A diagonal counts as left or right.</summary>
    public static Vector2 To4Direction(Vector2 vec) => vec.X != 0 && vec.Y != 0 ? vec with { Y = 0 } : vec;

    public virtual void LookAt(Vector2 direction, bool changeAnimDefault)
    {
        if (!direction.IsNear(default))
            directionVector = To4Direction(direction);
    }

    /// <summary>On a map that goes on at its other side, the way there may be the shorter one.</summary>
    public void LookAt(Node obj)
    {
        Vector2 own = WorldPosition,
            way = Flat(obj.WorldPlace) - own;
        LookAt(new Vector2(Shorter(way.X, own.X, MovementArea.Width), Shorter(way.Y, own.Y, MovementArea.Height)), true);
        static float Shorter(float way, float own, float size) =>
            size <= 0 || Math.Abs(way) < size - MapConstants.DotPerCell ? way
            : own >= 0 ? way + size
            : way - size;
    }
}
