/*
 * Checks the order in which Loop.Step calls a component's methods, how the clocks follow
 * Clock.Scale, and how rank sorts the updates. Tracer and First write into one static list, and
 * Traced empties it, runs an action and joins what that action caused. The loop, the clocks and
 * the list outlive a test, so the tests destroy their nodes and set the scale back.
 */
namespace Engine.Tests;

/// Writes the name of every call that it gets.
public sealed partial class Tracer : Component
{
    public static readonly List<string> Trace = [];

    void Say(string what) => Trace.Add($"{Node.Name} {what}");

    protected override void OnWake() => Say("wake");

    protected override void OnShown() => Say("shown");

    protected override void OnHidden() => Say("hidden");

    protected override void OnStart() => Say("start");

    protected override void OnFixedStep() => Say("fixed");

    protected override void OnUpdate() => Say("update");

    protected override void OnLateUpdate() => Say("late");

    protected override void OnTeardown() => Say("teardown");

    /// <summary>
    /// After an even number it resumes at the end of the frame, after an odd one in the next frame,
    /// so a full frame shows two numbers. It has no end of its own.
    /// </summary>
    public IEnumerator<Wait> Routine()
    {
        for (int i = 0; ; i++)
        {
            Say($"routine {i}");
            yield return i % 2 == 0 ? Wait.EndOfFrame : Wait.Frame;
        }
    }
}

public sealed class FrameTests
{
    static string Traced(Action what)
    {
        // Drops what was written between two calls, such as the wake that Add causes, so an
        // expected text holds only what its own action did.
        Tracer.Trace.Clear();
        what();
        return string.Join(", ", Tracer.Trace);
    }

    [Fact]
    public void One_trace_shows_the_order_of_a_frame()
    {
        var parent = new Node("parent") { Active = false };
        var a = new Node("a", parent).Add<Tracer>();
        Assert.Equal("", Traced(() => Loop.Step()));
        Assert.Equal("a wake, a shown", Traced(() => parent.Active = true));
        Assert.Equal("a routine 0", Traced(() => a.Run(a.Routine())));
        // Start waits for the first step after the component is shown, and that step brings no
        // fixed one. Routine 0 asked for the end of the frame, so 1 comes after late.
        Assert.Equal("a start, a update, a late, a routine 1", Traced(() => Loop.Step()));
        Assert.Equal("a fixed, a update, a routine 2, a late, a routine 3", Traced(() => Loop.Step()));
        Assert.Equal("a hidden", Traced(() => a.Enabled = false));
        Assert.Equal("a routine 4, a routine 5", Traced(() => Loop.Step())); // the routine of a disabled component goes on
        Assert.Equal("a shown", Traced(() => a.Enabled = true));
        Assert.Equal("a hidden", Traced(() => parent.Active = false));
        Assert.Equal("", Traced(() => Loop.Step()));
        parent.Active = true;
        Assert.Equal("a fixed, a update, a late", Traced(() => Loop.Step())); // that of a hidden one never resumes
        // Destroy hides at once, but the teardown waits for the next step.
        Assert.Equal("a hidden", Traced(parent.Destroy));
        Assert.Equal("a teardown", Traced(() => Loop.Step()));
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 1, 60)]
    [InlineData(1.5, 1.5, 60)]
    public void Clocks_follow_the_time_scale(float scale, double seconds, int fixedSteps)
    {
        var tracer = new Node("t").Add<Tracer>();
        Loop.Step();
        Tracer.Trace.Clear();
        var (game, real, scene, @fixed) = (Clock.Time, Clock.RealTime, Clock.SceneTime, Clock.FixedTime);
        Clock.Scale = scale;
        // Sixty steps are one second of real time at any scale. At 1.5 there are still 60 fixed
        // steps, each 1.5 times as long; at 0 there are none, yet update runs 60 times.
        for (int i = 0; i < 60; i++)
            Loop.Step();
        Clock.Scale = 1;
        tracer.Node.DestroyNow();
        Assert.Equal(
            [seconds, 1, seconds, seconds],
            new[] { Clock.Time - game, Clock.RealTime - real, Clock.SceneTime - scene, Clock.FixedTime - @fixed }.Select(t =>
                Math.Round(t, 4)
            )
        );
        Assert.Equal((60, fixedSteps), (Tracer.Trace.Count(t => t == "t update"), Tracer.Trace.Count(t => t == "t fixed")));
    }

    [Fact]
    public void Classes_with_a_lower_rank_are_updated_first()
    {
        // The node with the lower rank is made second, so the order of creation alone would give
        // late, early, last.
        var nodes = new[] { new Node("late").Add<Tracer>().Node, new Node("early").Add<First>().Node, new Node("last").Add<Tracer>().Node };
        Assert.Equal(
            "early, late, last",
            Traced(() =>
                {
                    Loop.Step();
                    Tracer.Trace.RemoveAll(t => !t.EndsWith("update"));
                })
                .Replace(" update", "")
        );
        foreach (var n in nodes)
            n.DestroyNow();
    }
}

public sealed partial class First : Component
{
    protected override int Rank => 5;

    protected override void OnUpdate() => Tracer.Trace.Add($"{Node.Name} update");
}
