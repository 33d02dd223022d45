using System.Numerics;
using Engine;

namespace Vorn.Entity.Field;

/// How far a step gets: walls stop it, slopes lead it on.
partial class FieldCharaEntity
{
    /// <summary>Those who never stand in its way.</summary>
    public Func<FieldEntity, bool>? DelegateIgnoreHit { get; set; }

    public override bool CanEnter(FieldEntity? enterEntity, Vector2 moveVector) => BoxCollider is not { IsTrigger: false };

    /// <summary>People are not walked around like walls.</summary>
    public static bool IsSlideTarget(FieldEntity? fieldEntity) => fieldEntity?.GetType() != typeof(FieldNonPlayer);

    public override Vector3 UpdateRaycast(Vector3 basePos, Vector3 destPos)
    {
        Vector2 from = Flat(basePos),
            result = Flat(destPos),
            step = Rounded(destPos - basePos),
            move = step;
        if (step == default)
            return basePos;
        var reach = Vector2.Max(Vector2.Abs(result - from), new(Map.MapConstants.DotPerCell));
        Shape? acrossHit = Cast(from, new(move.X, 0), reach.X),
            upHit = Cast(from, new(0, move.Y), reach.Y);
        bool slidesAcross = false,
            slidesUp = false;

        for (int axis = 0; axis < 2; axis++)
        {
            int other = 1 - axis;
            ref var hit = ref axis == 0 ? ref acrossHit : ref upHit;
            if (hit is null)
                continue;
            int slope = Slope(hit, axis, move);
            if (slope == 0 || step[other] != 0 && slope != Math.Sign(step[other]))
            {
                result[axis] = from[axis];
                continue;
            }
            (axis == 0 ? ref slidesUp : ref slidesAcross) = true;
            if (step[other] != 0)
                continue;
            // A straight step against a slope goes along it.
            move[other] = Math.Abs(move[axis]) * slope;
            result[other] = from[other] + move[other];
            (axis == 0 ? ref upHit : ref acrossHit) = Cast(from, axis == 0 ? new(0, move.Y) : new(move.X, 0), reach[other]);
        }

        // Where two outlines meet, both must be slopes.
        for (int axis = 0; axis < 2; axis++)
        {
            ref bool slides = ref axis == 0 ? ref slidesAcross : ref slidesUp;
            if (!slides || (axis == 0 ? acrossHit : upHit) is not { } hit)
                continue;
            if (Slope(hit, axis, move) != 0)
                (axis == 0 ? ref slidesUp : ref slidesAcross) = true;
            else
                (slides, result) = (false, from);
        }

        bool isStopped = !slidesUp && acrossHit != null || !slidesAcross && upHit != null,
            isDiagonal = move.X != 0 && move.Y != 0,
            isOneCell = reach == new Vector2(Map.MapConstants.DotPerCell);
        if (isStopped || !isDiagonal || !isOneCell || Cast(from, move, reach.Length(), acrossHit, upHit) is not { } corner)
            return new(result, destPos.Z);

        // The corner of a diagonal step: past a wall it goes straight on, past people not at all.
        if (!IsSlideTarget(corner.Node.Get<FieldEntity>()))
            result = from;
        else if (slidesUp || slidesAcross)
        {
            if (slidesUp)
                result.X = from.X;
            if (slidesAcross)
                result.Y = from.Y;
        }
        else if (GetNormalizedDirectionVector().X == 0)
            result.Y = from.Y;
        else
            result.X = from.X;
        return new(result, destPos.Z);
    }

    /// <summary>It belongs to somebody or something that may stand in the way.</summary>
    bool MayHinder(Shape shape, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out FieldEntity? entity)
    {
        entity = shape.Node.Get<FieldEntity>();
        return entity != null && DelegateIgnoreHit?.Invoke(entity) != true;
    }

    /// <summary>Whether somebody or something stands at a place, and does not let anybody in.</summary>
    public bool IsTaken(Vector3 place)
    {
        if (BoxCollider is not { } own)
            return false;
        foreach (var (shape, _) in Space.Overlap(Flat(place), own.Size, Space.MaskOf(Node.Layer)))
            if (shape != own && !shape.IsTrigger && MayHinder(shape, out _))
                return true;
        return false;
    }

    /// <summary>Where a diagonal tile leads whoever walks against it: 1 up or right, -1 down or left, 0 nowhere.</summary>
    static int Slope(Shape hit, int axis, Vector2 move) =>
        hit.Node.Get<FieldColliderEntity>() is not { } tile ? 0
        : axis == 0 ? tile.GetDirectVertical(-move.X)
        : tile.GetDirectHorizontal(-move.Y);

    /// <summary>The nearest one in the way that does not let it pass.</summary>
    Shape? Cast(Vector2 from, Vector2 way, float distance, Shape? known = null, Shape? alsoKnown = null)
    {
        if (BoxCollider is not { } own)
            return null;
        foreach (var (shape, _) in Space.Cast(from, own.Size, way, distance, Space.MaskOf(Node.Layer)))
        {
            if (shape == own || shape == known || shape == alsoKnown || !MayHinder(shape, out var entity))
                continue;
            if ((!shape.IsTrigger || entity is GotoMapEventEntity) && !entity.CanEnter(this, way))
                return shape;
        }
        return null;
    }
}
