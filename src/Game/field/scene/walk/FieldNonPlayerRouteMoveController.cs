using System.Numerics;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Walks along a line, round and round or up and down.</summary>
public sealed partial class FieldNonPlayerRouteMoveController(
    FieldNonPlayer person,
    IMapAccessor map,
    IEntityAccessor entities,
    bool isRouteLinked,
    IEnumerable<Vector3> places
) : FieldNonPlayerController(person, map, entities)
{
    readonly List<Vector3> route = [.. places],
        destPositionList = [];
    bool isHit;

    public override bool IsMovingType => true;

    /// <summary>Where he goes next.</summary>
    public Vector2? DestPos { get; private set; }

    /// <summary>There the only way on is the one back.</summary>
    public bool IsAtEnd =>
        !isRouteLinked && nonPlayerEntity is { } person && IndexOf(person.Node.Place) is var now && (now == 0 || now == route.Count - 1);

    /// <summary>Somebody comes towards him on the same line: he turns back with the next walk.</summary>
    public void OnHit() => isHit = true;

    protected override void Act(FieldNonPlayer person, FieldPlayer player)
    {
        if (!IsTimeToMove(person))
            return;
        ExtractMoveDestPositionList(person, destPositionList);
        DestPos = destPositionList is [var next, ..] ? Flat(next) : null;
        person.MoveTo(destPositionList, speedId, "", IsIdling);
    }

    /// <summary>The next places from where he stands, at most all of the line.</summary>
    void ExtractMoveDestPositionList(FieldNonPlayer person, List<Vector3> into)
    {
        into.Clear();
        if (route.Count < 2)
            return;
        int now = IndexOf(person.Node.Place);
        if (isHit)
        {
            route.Reverse();
            if (now >= 0)
                now = route.Count - 1 - now;
            isHit = false;
        }
        for (int left = Math.Min(Property?.MoveStep ?? 1, route.Count); left > 0; left--)
        {
            if (++now == route.Count)
            {
                if (!isRouteLinked)
                    route.Reverse();
                now = isRouteLinked ? 0 : 1;
            }
            into.Add(route[now]);
        }
    }

    int IndexOf(Vector3 place)
    {
        for (int i = 0; i < route.Count; i++)
            if (Flat(route[i]) == Flat(place))
                return i;
        return -1;
    }

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    protected override bool WithinRange(Vector3 destPosition) => IndexOf(destPosition) >= 0;

    /// <summary>Face to face on his line, the two change places.</summary>
    public override void HitPlayer(FieldPlayer player, Vector3 frontPos)
    {
        if (nonPlayerEntity is not { } person)
            return;
        if (IsInRange && !person.IsMovingDestPosition)
            ExtractMoveDestPositionList(person, destPositionList);
        if (
            IsInRange
            && destPositionList is [var next, ..]
            && Flat(next) == Flat(player.Node.WorldPlace)
            && Flat(frontPos) == Flat(person.Node.WorldPlace)
        )
        {
            if (IsPushedLongEnough())
                CrossOverEntity(player);
        }
        else
            base.HitPlayer(player, frontPos);
    }

    public override void OnShiftDominionController()
    {
        base.OnShiftDominionController();
        if (nonPlayerEntity is { IsMoving: false })
            Setup();
    }
}
