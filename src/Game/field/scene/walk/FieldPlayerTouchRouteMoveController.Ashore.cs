using System.Numerics;
using Engine;
using static Vorn.Entity.Field.FieldEntityConstants;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// From a ship to a place inland: to the shore before it, and on from there on foot.
partial class FieldPlayerTouchRouteMoveController
{
    /// <summary>Where to go on to after the step ashore.</summary>
    Vector3? inland;

    /// <summary>The way to the shore on the straight line to the ship, with the step onto land.</summary>
    List<Vector3> WayAshore(Vector3 goal)
    {
        if (
            mapHandle is not { } map
            || entityHandle!.GetCurrentTransportation() is not { IsOnFoot: false, IsSeamless: true } ship
            || entityHandle.GetTransportation((int)TransportationType.Player) is not { } feet
        )
            return [];
        foreach (var cell in Back(goal))
        {
            int ground = GroundAt(cell);
            bool isShore =
                ship.CheckLandingList(ground)
                && feet.CheckOkList(ground)
                && Array.Exists(MapObjectDirection, side => ship.CheckOkList(GroundAt(cell + new Vector3(side.X, -side.Y, 0))));
            if (
                isShore
                && WayBeside(cell, MapObjectDirection, map.ConvertCellPositionToWorldPosition(cell with { Z = 0 })) is { Count: > 0 } way
            )
                return way;
        }
        return [];
        int GroundAt(Vector3 cell) => map.GetCellAttribute(FieldGround.Flat(cell));
    }

    /// <summary>The cells from there to the player, who is not among them.</summary>
    IEnumerable<Vector3> Back(Vector3 cell)
    {
        var way = FieldGround.Flat(PlayerCell - cell);
        float steps = Math.Max(Math.Abs(way.X), Math.Abs(way.Y));
        for (int i = 0; i < steps; i++)
            yield return cell + new Vector3(MathF.Round(way.X * i / steps), MathF.Round(way.Y * i / steps), 0);
    }

    /// <summary>Lands, and goes on as far as one can.</summary>
    IEnumerator<Wait> GoInland(Vector3 shore, Vector3 goal)
    {
        fieldPlayer?.MoveTo(shore);
        yield return Wait.Frame;
        yield return Wait.Until(() =>
            fieldPlayer is not { IsMoving: true } && eventHandle?.IsRunningAction != true && playerHandle?.IsCanPlayerOperation() != false
        );
        if (fieldPlayer is not { } player || entityHandle?.GetCurrentTransportation() is not { IsOnFoot: true })
            yield break;
        foreach (var cell in Back(goal))
            if (WayTo(cell) is { Count: > 1 } way)
            {
                player.MoveTo(way, FieldSpriteSpeedID.FieldPlayer);
                player.SetAutoMoveFinishCallback(() => StopPlayerMovement(false));
                yield break;
            }
    }
}
