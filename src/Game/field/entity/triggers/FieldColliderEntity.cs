using System.Numerics;
using Vorn.Map;
using Collision = Vorn.Map.MapConstants.CollisionId;

namespace Vorn.Entity.Field;

/// <summary>Walls, fences and slopes of a map: an outline around equal tiles.</summary>
public sealed partial class FieldColliderEntity : FieldEntity
{
    Collision collisionId;
    bool enable = true;

    /// <summary>The neighbours that a diagonal tile leaves open.</summary>
    int Direct => MapConstants.DirectCollision[(int)collisionId];

    public void Init(int collisionId) => this.collisionId = (Collision)collisionId;

    /// <summary>Everybody passes one that is off.</summary>
    public void SetEnable(bool isEnable) => enable = isEnable;

    public override bool CanEnter(FieldEntity? enterEntity, Vector2 moveVector) =>
        !enable
        || enterEntity is FieldCompanionEntity
        || collisionId switch
        {
            Collision.THROUGH_VIRTICAL => moveVector.X == 0,
            Collision.THROUGH_HORIZONTAL => moveVector.Y == 0,
            _ => false,
        };

    /// <summary>
    /// Where it leads somebody who comes from a side: 1 up, -1 down, 0 nowhere. The sides are those of the tile: less than 0 is the left
    /// one.
    /// </summary>
    public int GetDirectVertical(float directHorizontal) =>
        directHorizontal switch
        {
            < 0 => Has(MapConstants.DirectLeftToUpFilter) - Has(MapConstants.DirectLeftToDownFilter),
            > 0 => Has(MapConstants.DirectRightToUpFilter) - Has(MapConstants.DirectRightToDownFilter),
            _ => 0,
        };

    /// <summary>The same for who comes from below, less than 0, or above: 1 right, -1 left.</summary>
    public int GetDirectHorizontal(float directVertical) =>
        directVertical switch
        {
            < 0 => Has(MapConstants.DirectRightToDownFilter) - Has(MapConstants.DirectLeftToDownFilter),
            > 0 => Has(MapConstants.DirectRightToUpFilter) - Has(MapConstants.DirectLeftToUpFilter),
            _ => 0,
        };

    int Has(int filter) => (Direct & filter) == filter ? 1 : 0;
}
