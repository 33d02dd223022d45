using System.Numerics;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Whoever got off the balloon is still on its cell, and would hide the basket: so he is drawn a step beside it.</summary>
static class Basket
{
    const float aside = 18,
        nearer = 3;

    public static bool IsOf(FieldEntity entity) =>
        entity is { Property: PropertyTransportation vehicle } && (TransportationType)vehicle.ObjectType == TransportationType.Plane;

    /// <summary>Less and less on the way to the next cell.</summary>
    public static Vector2 Beside(FieldGround ground, Vector2 basket, Vector2 walker)
    {
        var way = Vector2.Abs(walker - basket);
        float nearness = 1 - Math.Max(way.X, way.Y) / DotPerCell;
        if (nearness <= 0)
            return default;
        var cell = ground.Range.ToCell(basket);
        bool isFree = ground.GetCellAttribute(cell + Vector2.UnitX) == ground.GetCellAttribute(cell);
        return new Vector2(isFree ? aside : -aside, -nearer) * nearness;
    }
}
