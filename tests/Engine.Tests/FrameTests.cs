using Engine;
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
        Assert.Equal("a start, a update, a late, a routine 1", Traced(() => Loop.Step()));
        Assert.Equal("a fixed, a update, a routine 2, a late, a routine 3", Traced(() => Loop.Step()));
        Assert.Equal("a hidden", Traced(() => a.Enabled = false));
        Assert.Equal("a routine 4, a routine 5", Traced(() => Loop.Step())); // the routine of a disabled component goes on
        Assert.Equal("a shown", Traced(() => a.Enabled = true));
        Assert.Equal("a hidden", Traced(() => parent.Active = false));
        Assert.Equal("", Traced(() => Loop.Step()));
        parent.Active = true;
        Assert.Equal("a fixed, a update, a late", Traced(() => Loop.Step())); // that of a hidden one never resumes
        Assert.Equal("a hidden", Traced(parent.Destroy));
        Assert.Equal("a teardown", Traced(() => Loop.Step()));
    }
}
