using System.Numerics;

namespace Engine;

/// <summary>
/// An outline that casts and other outlines meet, on the layer of its node. All its edges are level or upright; a trigger lets others pass
/// and reports them.
/// </summary>
public abstract partial class Shape : Component
{
    static int births;
    internal readonly int Birth = ++births;
    internal readonly List<Shape> Met = []; // overlapping ones, where it or they are a trigger
    internal Extent Bounds;
    Extent[] pieces = [];

    /// <summary>From the node to the middle, or to the origin of the points.</summary>
    public Vector2 Offset
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Change();
            }
        }
    }
    public bool IsTrigger
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Change();
            }
        }
    }

    /// <summary>Whether a point of the world lies inside or on the edge.</summary>
    public bool Contains(Vector2 point)
    {
        foreach (var p in Pieces)
            if (p.Contains(point))
                return true;
        return false;
    }

    /// <summary>The upright rectangles that it is made of, in the world.</summary>
    internal ReadOnlySpan<Extent> Pieces => pieces;

    /// <summary>The same around its own origin.</summary>
    private protected abstract ReadOnlySpan<Extent> Own { get; }

    private protected void Change()
    {
        if (!Running)
            return;
        if (Space.IsHeld)
            Space.Note(Node);
        else
            Space.Move(this);
    }

    internal void Place()
    {
        var own = Own;
        if (pieces.Length != own.Length)
            pieces = new Extent[own.Length];
        var m = Node.Matrix;
        Vector2 scale = new(m.M11, m.M22),
            at = new Vector2(m.M41, m.M42) + Offset * scale;
        Bounds = own.Length == 0 ? default : new(new(float.MaxValue), new(float.MinValue));
        for (int i = 0; i < own.Length; i++)
        {
            Vector2 a = own[i].Low * scale + at,
                b = own[i].High * scale + at;
            pieces[i] = new(Vector2.Min(a, b), Vector2.Max(a, b));
            Bounds = new(Vector2.Min(Bounds.Low, pieces[i].Low), Vector2.Max(Bounds.High, pieces[i].High));
        }
    }

    protected override void OnShown() => Space.Enter(this);

    protected override void OnHidden() => Space.Leave(this);
}

/// <summary>An upright rectangle between two corners.</summary>
readonly record struct Extent(Vector2 Low, Vector2 High)
{
    internal bool Contains(Vector2 p) => p.X >= Low.X && p.X <= High.X && p.Y >= Low.Y && p.Y <= High.Y;

    /// <summary>Deeper than by a hair: neighbours that only touch do not meet.</summary>
    internal bool Meets(Extent o) =>
        Low.X < o.High.X - Space.Hair && o.Low.X < High.X - Space.Hair && Low.Y < o.High.Y - Space.Hair && o.Low.Y < High.Y - Space.Hair;
}

/// <summary>A rectangle about its node.</summary>
public sealed partial class BoxShape : Shape
{
    readonly Extent[] own = new Extent[1];
    public Vector2 Size
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                own[0] = new(-value / 2, value / 2);
                Change();
            }
        }
    }
    private protected override ReadOnlySpan<Extent> Own => own;
}

/// <summary>Any outline of level and upright edges, stairs for example.</summary>
public sealed partial class PolygonShape : Shape
{
    Extent[] own = [];

    /// <summary>The corners in their order; the first may come again at the end.</summary>
    public Vector2[] Points
    {
        get;
        set
        {
            field = value;
            own = Cut(value);
            Change();
        }
    } = [];
    private protected override ReadOnlySpan<Extent> Own => own;

    /// <summary>Cuts the inside into rectangles: one band between every two heights, and in it the room between every other upright edge.</summary>
    static Extent[] Cut(Vector2[] points)
    {
        if (
            points.Length == 5
            && points[0] == points[4]
            && points[0].X == points[3].X
            && points[1].X == points[2].X
            && points[0].Y == points[1].Y
            && points[2].Y == points[3].Y
        )
            return [new(Vector2.Min(points[0], points[2]), Vector2.Max(points[0], points[2]))];
        var heights = points.Select(p => p.Y).Distinct().Order().ToArray();
        var pieces = new List<Extent>();
        var edges = new List<float>();
        for (int band = 1; band < heights.Length; band++)
        {
            var (low, high) = (heights[band - 1], heights[band]);
            edges.Clear();
            for (int i = 0; i < points.Length; i++)
            {
                var (a, b) = (points[i], points[(i + 1) % points.Length]);
                if (Math.Min(a.Y, b.Y) <= low && Math.Max(a.Y, b.Y) >= high)
                    edges.Add(a.X);
            }
            edges.Sort();
            for (int i = 1; i < edges.Count; i += 2)
            {
                int above = pieces.FindIndex(p => p.High.Y == low && p.Low.X == edges[i - 1] && p.High.X == edges[i]);
                if (above >= 0)
                    pieces[above] = pieces[above] with { High = new(edges[i], high) };
                else
                    pieces.Add(new(new(edges[i - 1], low), new(edges[i], high)));
            }
        }
        return [.. pieces];
    }
}
