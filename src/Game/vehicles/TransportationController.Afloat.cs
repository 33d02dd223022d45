using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// Ships: their hulls are wider than the cell in which they float, and they leave a wake only while they sail.
partial class TransportationController
{
    const int hullOverCell = 12; // to either side
    const float swing = 90; // dots a second
    const float calmAfter = .2f;
    const string atRest = "Rest"; // after the name of the animation with which it sails there

    float stillFor;

    /// <summary>Once a frame, for the ship that the party sails.</summary>
    public void Float(FieldGround ground, FieldPlayer ship)
    {
        if (CurrentTransportation is not { IsSailing: true } vehicle || ship.BirdOffset is not { } hull)
            return;
        var cell = FieldGround.Flat(ground.CellOf(ship));
        float away = AwayFromLand(vehicle, ground.GetCellAttribute(cell - Vector2.UnitX), ground.GetCellAttribute(cell + Vector2.UnitX));
        float way = away - hull.Place.X;
        hull.Place = hull.Place with { X = hull.Place.X + Math.Clamp(way, -swing * Clock.Delta, swing * Clock.Delta) };

        stillFor = ship.IsMoving ? 0 : stillFor + Clock.Delta;
        string sailing = ship.GetMovingAnimName(ship.GetNormalizedDirectionVector());
        if (stillFor < calmAfter || ship.GetCurrentAnimKey() != sailing)
            return; // it may be diving
        string calm = sailing + atRest;
        if (ship.ContainsAnimationKey(calm))
            ship.PlayAnimation(calm, AnimationPlayMode.Loop);
    }

    /// <summary>How far a ship keeps to the side, so that its bow lies over no grass.</summary>
    static float AwayFromLand(TransportationInfo ship, int groundLeft, int groundRight)
    {
        if (!ship.IsSailing)
            return 0;
        bool isLandLeft = !ship.CheckOkList(groundLeft),
            isLandRight = !ship.CheckOkList(groundRight);
        return isLandLeft == isLandRight ? 0
            : isLandLeft ? hullOverCell
            : -hullOverCell;
    }
}
