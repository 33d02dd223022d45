using System.Numerics;
using Vorn.Data.User;

namespace Vorn.Map;

/// <summary>
/// Where vehicles wait, put right when a map is entered. A page may know a ship in a brook that is too narrow for it now, a bird where the story has put a
/// lamp since, or have the bird stand before the balloon, where one sees neither.
/// </summary>
sealed class Moorings(FieldGround ground, TransportationController fleet)
{
    const int elbowRoom = 4;

    static readonly Vector2[] ways = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    public void PutShipsRight(List<OwnedTransportationData> owned)
    {
        foreach (var one in owned)
            if (one.Enable && one.MapId == ground.MapId && fleet.GetTransportation(one.Id) is { IsSymbol: true, IsSailing: true } ship)
                Put(one, AtShore(ship, CellOf(one)));
    }

    /// <summary>
    /// Beside the rock in which nobody could get on them. Then the bird makes room for the balloon, but only to where one can walk. Neither comes to stand
    /// where the party is.
    /// </summary>
    public void PutFliersRight(List<OwnedTransportationData> fliers, Vector2 party, Func<Vector2, bool> isFree)
    {
        foreach (var one in fliers)
            if (!isFree(CellOf(one)))
                Put(one, Nearest(CellOf(one), ground.CanWalkFrom, c => isFree(c) && c != party));
        if (fliers.Find(o => fleet.GetTransportation(o.Id) is { IsPlane: true }) is not { } balloon)
            return;
        foreach (var bird in fliers)
            if (bird != balloon && !IsApart(CellOf(bird), CellOf(balloon)))
                Put(bird, Nearest(CellOf(bird), isFree, c => IsApart(c, CellOf(balloon)) && c != party));
    }

    static bool IsApart(Vector2 one, Vector2 other) => Math.Max(Math.Abs(one.X - other.X), Math.Abs(one.Y - other.Y)) >= elbowRoom;

    static Vector2 CellOf(OwnedTransportationData vehicle) => FieldGround.Flat(vehicle.Position);

    static void Put(OwnedTransportationData vehicle, Vector2 cell) => vehicle.Position = new(cell, vehicle.Position.Z);

    /// <summary>The nearest cell with water enough for this ship; often its own.</summary>
    public Vector2 Afloat(TransportationInfo ship, Vector2 cell) =>
        Nearest(cell, static _ => true, c => ship.CheckOkList(ground.GetCellAttribute(c)));

    /// <summary>The nearest water from which one can step ashore, and back aboard.</summary>
    Vector2 AtShore(TransportationInfo ship, Vector2 cell) =>
        Nearest(
            cell,
            static _ => true,
            c =>
                ship.CheckOkList(ground.GetCellAttribute(c))
                && Array.Exists(ways, w => ship.CheckLandingList(ground.GetCellAttribute(c + w)))
        );

    /// <summary>The nearest cell on which one can stand: where the party got off there may be water now.</summary>
    public Vector2 Ashore(Vector2 cell) =>
        Nearest(cell, static _ => true, c => fleet.GetTransportation(fleet.GetPlayerId())!.CheckOkList(ground.GetCellAttribute(c)));

    /// <summary>The cell itself when nothing suits.</summary>
    Vector2 Nearest(Vector2 from, Func<Vector2, bool> isWay, Func<Vector2, bool> suits)
    {
        var seen = new HashSet<Vector2> { from };
        var next = new Queue<Vector2>([from]);
        while (next.TryDequeue(out var cell))
        {
            if (suits(cell))
                return cell;
            foreach (var way in ways)
            {
                var beside = cell + way;
                bool isOnMap = beside is { X: >= 0, Y: >= 0 } && beside.X < ground.Range.width && beside.Y < ground.Range.height;
                if (isOnMap && isWay(beside) && seen.Add(beside))
                    next.Enqueue(beside);
            }
        }
        return from;
    }
}
