/*
 * Works out how long one step lasts, from the seconds a cell takes at the given speed.
 */
using System.Numerics;
using Vorn.Entity.Field;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

partial class MapUtility
{
    /// <summary>Seconds for a step as long as the present one of somebody.</summary>
    public static float CalcMoveTime(FieldEntity entity, FieldSpriteSpeedID? speedId) =>
        CalcMoveTime(
            new(entity.DestPosition.X - entity.StartPosition.X, entity.DestPosition.Y - entity.StartPosition.Y),
            entity.EntityMoveMagnification,
            speedId
        );

    /// <summary>
    /// The length of the vector does not count, just whether both parts differ from zero: (1, 1)
    /// takes 1.4142135 times a cell's seconds, (3, 0) one cell's.
    /// </summary>
    public static float CalcMoveTime(Vector2 moveVector, float magnification, FieldSpriteSpeedID? speedId) =>
        GetFieldSpriteMoveSecondsPerCell(speedId, magnification) * (moveVector is { X: not 0, Y: not 0 } ? 1.4142135f : 1);
}
