using System.Numerics;
using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Strolls about in a part of the map, and stands for a while after each walk.</summary>
public sealed partial class FieldNonPlayerAreaMoveController(
    FieldNonPlayer person,
    IMapAccessor map,
    IEntityAccessor entities,
    Area moveArea
) : FieldNonPlayerController(person, map, entities)
{
    readonly List<Vector3> destPositionList = [];

    public override bool IsMovingType => true;

    protected override void Act(FieldNonPlayer person, FieldPlayer player)
    {
        if (!IsTimeToMove(person))
            return;
        var here = person.Node.Place;
        int first = Chance.Play.Int(0, 4),
            turn = Chance.Play.Int(0, 2) * 2 + 1; // all four sides, beginning with any of them, in one of the two ways round
        for (int i = 0; i < candidateDirections.Length && !person.IsMovingDestPosition; i++)
        {
            var next = here + new Vector3(candidateDirections[(first + i * turn) % 4] * MapConstants.DotPerCell, 0);
            if (!WithinRange(next) || mapHandle.IsPlaceHiddenPassage(next))
                continue;
            var way = person.UpdateRaycast(here, next) - here;
            if (way.IsNear(default))
                continue;
            destPositionList.Clear();
            for (int step = 1; step <= (Property?.MoveStep ?? 1) && WithinRange(here + way * step); step++)
                destPositionList.Add(here + way * step);
            person.MoveTo(destPositionList, speedId, "", IsIdling);
        }
    }

    /// <summary>The edges belong to it. It is known by its upper one.</summary>
    protected override bool WithinRange(Vector3 p) =>
        p.X >= moveArea.X && p.X <= moveArea.X + moveArea.Width && p.Y <= moveArea.Y && p.Y >= moveArea.Y - moveArea.Height;

    public override void OnShiftDominionController()
    {
        base.OnShiftDominionController();
        if (nonPlayerEntity is { IsMoving: false })
            Setup();
    }
}
