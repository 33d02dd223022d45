/*
 * Shifts the pictures of ships sideways, away from land, once a frame. Waiting ships jump to the
 * shift that WayOut gives; the party's own ship drifts towards it, and wasAboard tells whether the
 * party was aboard in the frame before.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// A hull is wider than its cell: beside land a ship is seen half a hull further out.
partial class TransportationController
{
    const float overhang = 14,
        driftPerSecond = 40;

    bool wasAboard;

    /// <summary>Once a frame.</summary>
    public void KeepOffShore(IMapAccessor map, FieldPlayer player)
    {
        foreach (var info in All)
            if (info is { Kind: TransportationType.Ship, MapObject: { Node.Active: true, SerialOffset: { } waiting } body })
                waiting.Place = waiting.Place with { X = WayOut(map, info, body) };
        if (player.SerialOffset is not { } own)
            return;
        bool isAboard = CurrentTransportation is { Kind: TransportationType.Ship };
        // Boarding and leaving set the shift at once, as an infinite step limits nothing. In
        // between it drifts: from 0 to 14 takes .35 seconds.
        float goal = isAboard ? WayOut(map, CurrentTransportation!, player) : 0,
            step = isAboard && wasAboard ? driftPerSecond * Clock.Delta : float.PositiveInfinity;
        own.Place = own.Place with { X = own.Place.X + Math.Clamp(goal - own.Place.X, -step, step) };
        wasAboard = isAboard;
    }

    static float WayOut(IMapAccessor map, TransportationInfo ship, FieldEntity body)
    {
        var cell = FieldGround.Flat(map.ConvertWorldPositionToCellPosition(body.Node.WorldPlace));
        bool isLeftFree = ship.CheckOkList(map.GetCellAttribute(cell - Vector2.UnitX)),
            isRightFree = ship.CheckOkList(map.GetCellAttribute(cell + Vector2.UnitX));
        // Open water only on the left gives -14, only on the right 14; open or closed on both
        // sides gives 0.
        return isLeftFree == isRightFree ? 0
            : isLeftFree ? -overhang
            : overhang;
    }
}
