using System.Numerics;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>A hull is wider than its cell: beside the shore it is drawn a little further out, so that it never lies on the grass.</summary>
static class Berth
{
    const float side = 14,
        strait = 8, // two cells of water: in their middle
        bow = 4,
        stern = 2,
        corner = .6f;

    public static bool IsFor(FieldEntity entity) =>
        entity switch
        {
            FieldPlayer { moveState: FieldPlayerConstants.MoveState.Ship } => true,
            { Property: PropertyTransportation vehicle } => (TransportationType)vehicle.ObjectType
                is TransportationType.Ship
                    or TransportationType.Submarine,
            _ => false,
        };

    /// <summary>How far beside its place. It changes step by step with the way from one cell to the next.</summary>
    public static Vector2 Offset(FieldGround ground, Vector2 place)
    {
        var cell = ground.Range.ToCell(place);
        var way = (place - ground.Range.ToWorld(cell)) / DotPerCell;
        var next = cell + new Vector2(MathF.Sign(way.X), -MathF.Sign(way.Y));
        return Vector2.Lerp(InCell(ground, cell), InCell(ground, next), Math.Clamp(Math.Max(Math.Abs(way.X), Math.Abs(way.Y)), 0, 1));
    }

    static Vector2 InCell(FieldGround ground, Vector2 cell)
    {
        float Land(int x, int y) =>
            ground.GetCellAttribute(cell + new Vector2(x, y)) is Rows.FootInformation.sea or Rows.FootInformation.deep_sea ? 0 : 1;
        float beside = Land(-1, 0) - Land(1, 0);
        float away = Land((int)beside * 2, 0) == 1 ? strait : side;
        if (beside == 0)
            beside = corner * (Math.Max(Land(-1, -1), Land(-1, 1)) - Math.Max(Land(1, -1), Land(1, 1)));
        return new(beside * away, Land(0, 1) * bow - Land(0, -1) * stern);
    }
}
