/*
 * Tests of shapes and of the questions asked of Space: casts, overlaps, points inside a polygon,
 * and triggers. Shapes are built by Box and Polygon below one root node, and destroying it after
 * each test takes them out of the world that the tests share. AreaWatcher writes down what a
 * trigger hears, so that the order of its calls can be compared.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed partial class CollisionTests : IDisposable
{
    partial Node Root { get; set; }

    public CollisionTests() => Root = new("collisions");

    public void Dispose() => Root.DestroyNow();

    /// <summary>
    /// The place is the middle: a box of width 16 at x = 16 reaches from 8 to 24.
    /// </summary>
    BoxShape Box(float x, float y, float width, float height, Layer layer = Layer.GroundLayer, bool trigger = false)
    {
        var box = new Node($"{x},{y}", Root) { Layer = layer, Place = new(x, y, 0) }.Add<BoxShape>();
        (box.Size, box.IsTrigger) = (new(width, height), trigger);
        return box;
    }

    /// <summary>
    /// The node stays at the origin, so the points are world coordinates until a test scales it.
    /// </summary>
    PolygonShape Polygon(params Vector2[] points)
    {
        var polygon = new Node("polygon", Root) { Layer = Layer.GroundLayer }.Add<PolygonShape>();
        polygon.Points = points;
        return polygon;
    }

    /// <summary>
    /// Casts and overlaps with this mask overlook shapes on other layers, such as the big box in
    /// the first test.
    /// </summary>
    static readonly int ground = Space.MaskOf(Layer.GroundLayer);

    /// <summary>
    /// The walker reaches 8 to each side. Left, the block ends at -32, which leaves 24; below, the
    /// wall starts at -12, which leaves 4. Diagonally the gap is 16 both ways, so 16 times the root
    /// of 2, about 22.63: a cast of 22.62 just misses. Touching a wall stops a move into it at 0
    /// but not a move along it, and no direction means no hit.
    /// </summary>
    [Theory] // a walker of 16 x 16 between a wall on its right at x = 8, a block up left, and a thin wall under it
    [InlineData(1, 0, 16, 0f)]
    [InlineData(-1, 0, 16, null)]
    [InlineData(-1, 0, 32, 24f)]
    [InlineData(0, 1, 64, null)]
    [InlineData(0, -1, 16, 4f)]
    [InlineData(-1, 1, 22.62f, null)]
    [InlineData(-1, 1, 24f, 22.64f)]
    [InlineData(1, 1, 16f, 0f)]
    [InlineData(0, 0, 16f, null)]
    public void Casts_stop_at_walls_and_pass_along_them(float x, float y, float distance, float? met)
    {
        Box(16, 0, 16, 96);
        Box(-40, 0, 16, 16);
        Box(-32, 32, 16, 16);
        Box(0, -12.25f, 16, 0.5f);
        Box(0, 0, 200, 200, Layer.UpperLayer);
        var hits = Space.Cast(default, new(16), new(x, y), distance, ground);
        // Distances may differ by a little, but no hit equals only no hit.
        Assert.Equal(met, hits.Length > 0 ? hits[0].Distance : null, (a, b) => a is { } p && b is { } q ? Math.Abs(p - q) < 0.03f : a == b);
    }

    [Fact]
    public void Hits_come_nearest_first_and_then_oldest()
    {
        // The far box is made first and still comes last. The other two share the left edge x =
        // 24, so both are met after 17 and their age decides.
        var (far, first, second) = (Box(64, 0, 16, 16), Box(32, 4, 16, 8), Box(32, -4, 16, 8));
        var hits = Space.Cast(default, new(14), Vector2.UnitX, 100, ground).ToArray();
        Assert.Equal([first, second, far], hits.Select(h => h.Shape));
        Assert.Equal([first, second], Space.Overlap(new(32, 0), new(2), ground).ToArray().Select(h => h.Shape));
        second.Enabled = false;
        // No step follows: a destroyed shape, like a disabled one, is out of the answers at once.
        far.Node.Destroy();
        Assert.Equal([first], Space.Cast(default, new(14), Vector2.UnitX, 100, ground).ToArray().Select(h => h.Shape));
    }

    [Fact]
    public void Stairs_and_rings_are_open_where_they_are_open()
    {
        // The first point is repeated at the end to close the outline.
        var stairs = Polygon(
            new(0, 48),
            new(16, 48),
            new(16, 32),
            new(32, 32),
            new(32, 16),
            new(48, 16),
            new(48, 0),
            new(0, 0),
            new(0, 48)
        );
        string Row(float y) => string.Concat(Enumerable.Range(0, 4).Select(i => stairs.Contains(new(8 + i * 16, y)) ? '#' : '.'));
        Assert.Equal(["#...", "##..", "###."], new[] { Row(40), Row(24), Row(8) });
        // The box slides over the lowest stair, whose top at 16 it only touches, and meets the
        // next one at x = 32, 16 from its left edge at 48. A hull around the stairs would stop it
        // earlier.
        Assert.Equal(16, Space.Cast(new(56, 24), new(16), -Vector2.UnitX, 64, ground)[0].Distance, 0.03f);
        // Mirrored, the stairs lie at negative x: -40 stands for 40, and 8 is outside.
        stairs.Node.Scale = new(-1, 1, 1);
        Assert.True(stairs.Contains(new(-40, 8)));
        Assert.False(stairs.Contains(new(8, 8)));
    }

    [Fact]
    public void Triggers_tell_at_once_who_comes_and_goes()
    {
        // The trigger reaches from x = 8 to 24 and the walker to 7, so they start apart.
        var trigger = Box(16, 0, 16, 16, Layer.Default, trigger: true);
        var trace = trigger.Node.Add<AreaWatcher>().Trace;
        var walker = Box(0, 0, 14, 14);
        walker.Node.Name = "walker";
        // Clears the trace, so each call sees only what came since the last one.
        void Expect(string what)
        {
            Assert.Equal(what, string.Join(", ", trace));
            trace.Clear();
        }

        Expect("");
        walker.Offset = new(16, 0); // a step begins: the box stands on the target cell already
        Expect("in walker");
        Loop.Step();
        Expect("stay");
        // Place and offset together put the box at 32, outside, until the next line takes the
        // offset away.
        walker.Node.Place = new(16, 0, 0);
        walker.Offset = default;
        Expect("out walker, in walker"); // for a moment it was a cell further
        // A new parent far away is no move as long as the world place is kept, so nothing is told.
        walker.Node.MoveTo(new Node("moved", Root) { Place = new(500, 0, 0) }, Keep.World);
        Expect("");
        walker.Node.Parent!.Active = false;
        Expect("out walker");
        walker.Node.Parent!.Active = true;
        Expect("in walker");
        walker.Node.Layer = Layer.UpperLayer;
        trigger.Node.Layer = Layer.GroundLayer;
        Loop.Step();
        Expect("out walker");
        walker.Node.Layer = Layer.GroundLayer;
        // Moving the parent must be noticed for the shape below it.
        walker.Node.Parent.Place += Vector3.UnitX;
        Expect("in walker");
        walker.Node.Destroy();
        Expect("out walker");
    }
}

sealed partial class AreaWatcher : Component, IMeets
{
    public List<string> Trace { get; } = [];

    public void OnEnter(Shape other) => Trace.Add("in " + other.Node.Name);

    public void OnStay(Shape other) => Trace.Add("stay");

    public void OnLeave(Shape other) => Trace.Add("out " + other.Node.Name);
}
