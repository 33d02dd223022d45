using System.Numerics;
using System.Runtime.CompilerServices;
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

    /// <summary>One value for the way across (0) and one for the way up (1).</summary>
    [InlineArray(2)]
    struct PerAxis<T>
    {
        T across;
    }

    /// <summary>Both parts of a step are tried by themselves: a wall stops its part, a slope leads on along the other.</summary>
    public override Vector3 UpdateRaycast(Vector3 basePos, Vector3 destPos)
    {
        Vector2 from = Flat(basePos),
            result = Flat(destPos),
            step = Rounded(destPos - basePos),
            move = step;
        if (step == default)
            return basePos;
        var reach = Vector2.Max(Vector2.Abs(result - from), new(Map.MapConstants.DotPerCell));
        PerAxis<Shape?> hits = default;
        PerAxis<bool> slides = default;
        for (int axis = 0; axis < 2; axis++)
            hits[axis] = Cast(from, Along(axis, move), reach[axis]);

        for (int axis = 0; axis < 2; axis++)
        {
            int other = 1 - axis;
            if (hits[axis] is not { } hit)
                continue;
            int slope = Slope(hit, axis, move);
            bool leadsBack = step[other] != 0 && slope != Math.Sign(step[other]);
            if (slope == 0 || leadsBack)
            {
                result[axis] = from[axis];
                continue;
            }
            slides[other] = true;
            if (step[other] != 0)
                continue;
            // A straight step against a slope goes along it.
            move[other] = Math.Abs(move[axis]) * slope;
            result[other] = from[other] + move[other];
            hits[other] = Cast(from, Along(other, move), reach[other]);
        }

        // Where two outlines meet, both must be slopes.
        for (int axis = 0; axis < 2; axis++)
        {
            if (!slides[axis] || hits[axis] is not { } hit)
                continue;
            if (Slope(hit, axis, move) != 0)
                slides[1 - axis] = true;
            else
                (slides[axis], result) = (false, from);
        }

        bool isStopped = hits[0] != null && !slides[1] || hits[1] != null && !slides[0],
            isDiagonal = move.X != 0 && move.Y != 0,
            isOneCell = reach == new Vector2(Map.MapConstants.DotPerCell);
        if (!isStopped && isDiagonal && isOneCell && Cast(from, move, reach.Length(), hits[0], hits[1]) is { } corner)
            result = PastCorner(corner, from, result, slides);
        return new(result, destPos.Z);
    }

    static Vector2 Along(int axis, Vector2 move) => axis == 0 ? new(move.X, 0) : new(0, move.Y);

    /// <summary>Past the corner of a wall a diagonal step goes straight on, past people not at all.</summary>
    Vector2 PastCorner(Shape corner, Vector2 from, Vector2 to, PerAxis<bool> slides)
    {
        if (!IsSlideTarget(corner.Node.Get<FieldEntity>()))
            return from;
        bool facesUpOrDown = GetNormalizedDirectionVector().X == 0,
            slidesNowhere = !slides[0] && !slides[1],
            staysAcross = slides[1] || slidesNowhere && !facesUpOrDown,
            staysUp = slides[0] || slidesNowhere && facesUpOrDown;
        return new(staysAcross ? from.X : to.X, staysUp ? from.Y : to.Y);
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
