/*
 * Checks what becomes of references to a destroyed node, and how far an exception thrown in an
 * update reaches. Keeper holds a node in a property, a live list and a live map, and itself in a
 * static property; the first test destroys the node and steps the loop, since the references turn
 * null with the next frame. Failing counts before it throws, so the second test can tell that it
 * was called again.
 */
namespace Engine.Tests;

/// Keeps others in every way that is allowed.
public sealed partial class Keeper : Component
{
    public partial Node? Field { get; set; }
    public readonly LiveList<Node> List = new();
    public readonly LiveMap<string, Node> Map = new();
    public static partial Keeper? Instance { get; set; }
}

public sealed partial class Failing : Component
{
    public int Updates;

    protected override void OnUpdate()
    {
        Updates++;
        throw new InvalidOperationException("on purpose");
    }
}

public sealed class LifeTests
{
    [Fact]
    public void Destroyed_reads_as_absent_through_every_reference_from_the_next_frame()
    {
        var keeper = new Node("keeper").Add<Keeper>();
        Keeper.Instance = keeper;
        Node gone = new("gone"),
            other = new("other");
        keeper.Field = gone;
        keeper.List.Add(gone);
        keeper.List.Add(other);
        keeper.Map["a"] = gone;

        gone.Destroy();
        gone.Destroy();
        Assert.False(gone.IsShown);
        Assert.Same(gone, keeper.Field); // can still be read in its last frame
        Loop.Step();

        Assert.Null(keeper.Field);
        // The list keeps the slot of the dead node, so the index still works and Living has to
        // pass over it; the map counts as empty instead.
        Assert.Null(keeper.List[0]);
        Assert.Same(other, Assert.Single(keeper.List.Living()));
        Assert.Null(keeper.Map["a"]);
        Assert.Empty(keeper.Map);
        gone.Place = new(5, 5, 5); // a forgotten local does no harm
        gone.Active = true;
        Assert.False(gone.IsShown);

        // No step follows here: DestroyNow has to clear the static reference at once.
        keeper.Node.DestroyNow();
        Assert.Null(Keeper.Instance);
    }

    [Fact]
    public void An_exception_ends_only_its_call()
    {
        var logged = new List<string>();
        var (sink, failing, neighbour) = (Log.Sink, new Node("failing").Add<Failing>(), new Node("neighbour").Add<Tracer>());
        Log.Sink = logged.Add;
        Tracer.Trace.Clear();
        Loop.Step();
        Loop.Step();
        // The sink is static, so it is put back before the first assertion that could end the
        // test.
        Log.Sink = sink;
        Assert.Equal(2, failing.Updates);
        Assert.Equal(2, Tracer.Trace.Count(t => t == "neighbour update"));
        Assert.All(logged, l => Assert.Contains("failing/Failing", l));
        failing.Node.Destroy();
        neighbour.Node.Destroy();
        Loop.Step();
    }
}
