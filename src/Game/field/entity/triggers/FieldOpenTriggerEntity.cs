using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>A door: it stands in the way until the player walks against it.</summary>
public sealed partial class FieldOpenTriggerEntity : FieldEntity
{
    /// <summary>The player has walked against it, or against another one of the same gate.</summary>
    public bool IsAlreadyHit { get; set; }
    public Vector2 Size => Node.Get<BoxShape>()?.Size ?? default;

    public override void Reset()
    {
        Node.Active = true;
        IsAlreadyHit = false;
    }

    public void OnHit() => IsAlreadyHit = true;

    public void OnFinishedAnimation()
    {
        IsAlreadyHit = true;
        Node.Active = false;
    }

    /// <summary>Whether it opens for somebody who walks this way.</summary>
    public bool CanStartAnimation(Vector2 direction)
    {
        int side = Array.FindIndex(MapConstants.MapObjectDirection, d => d.IsNear(direction));
        return Node.Active && side >= 0 && (Property?.Direction >> side & 1) == 1;
    }
}

/// <summary>A counter: over it, somebody can be spoken to from further away.</summary>
public sealed partial class FieldRelayInteraction : FieldEntity
{
    public int HorizontalCellLimit => (Property as PropertyRelayInteraction)?.HorizontalCellLimit ?? 0;
    public int VerticalCellLimit => (Property as PropertyRelayInteraction)?.VerticalCellLimit ?? 0;

    public bool IsInRange(Vector3 targetPos)
    {
        var way = Vector3.Abs(targetPos - Node.WorldPlace);
        return way.Z == 0
            && way.X < HorizontalCellLimit * MapConstants.DotPerCell / 2
            && way.Y < VerticalCellLimit * MapConstants.DotPerCell / 2;
    }
}
