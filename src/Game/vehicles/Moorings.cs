using System.Numerics;
using Vorn.Data.User;

namespace Vorn.Map;

/// <summary>
/// Where vehicles wait, put right when a map is entered. A page may know a ship in a brook that is too narrow for it now, or have the bird stand before the
/// balloon, where one sees neither.
/// </summary>
sealed class Moorings(FieldGround ground, TransportationController fleet)
{
    const int elbowRoom = 4;

    static readonly Vector2[] ways = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    public void PutRight(List<OwnedTransportationData> owned)
    {
        var here = owned.FindAll(o => o.Enable && o.MapId == ground.MapId);
        var balloon = here.Find(o => fleet.GetTransportation(o.Id) is { IsPlane: true });
        foreach (var one in here)
        {
            if (fleet.GetTransportation(one.Id) is not { IsSymbol: true } vehicle)
                continue;
            var cell = FieldGround.Flat(one.Position);
            if (vehicle.IsSailing)
                cell = AtShore(vehicle, cell);
            else if (balloon != null && one != balloon)
                cell = BesideOf(FieldGround.Flat(balloon.Position), cell);
            one.Position = new(cell, one.Position.Z);
        }
    }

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

    /// <summary>On the same piece of ground, so that one can still walk there.</summary>
    Vector2 BesideOf(Vector2 balloon, Vector2 cell)
    {
        int kind = ground.GetCellAttribute(cell);
        return Nearest(
            cell,
            c => ground.GetCellAttribute(c) == kind && ground.CanWalkFrom(c),
            c => Math.Max(Math.Abs(c.X - balloon.X), Math.Abs(c.Y - balloon.Y)) >= elbowRoom
        );
    }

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
