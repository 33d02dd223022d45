/*
 * Checks routines, which are enumerators run by a component, and async methods that await the same
 * Wait values. Loop.Step is the only clock: the tests start something, step and count frames or
 * compare a trace of what ran. Local iterators write to that trace, also from their finally
 * blocks, so the order of endings can be seen. The last test adds a worker thread, a signal and a
 * cancellation.
 */
namespace Engine.Tests;

public sealed partial class Runner : Component;

public sealed class RoutineTests
{
    static Runner New() => new Node("runner").Add<Runner>();

    static int FramesUntil(Func<bool> test)
    {
        // Gives up after a hundred frames with -1, so that a wait without end fails the test
        // instead of hanging it.
        for (int n = 0; n < 100; n++)
        {
            if (test())
                return n;
            Loop.Step();
        }
        return -1;
    }

    /// Started between frames. Awaits go on after all routines, so they see the end of a routine in the same frame.
    [Theory]
    [InlineData("frame", 1, 1)]
    [InlineData("end", 1, 1)]
    [InlineData("millis 1", 1, 1)]
    [InlineData("millis 100", 6, 6)]
    [InlineData("millis 300", 18, 18)]
    [InlineData("until", 3, 3)]
    [InlineData("inner", 2, 2)]
    [InlineData("other", 3, 2)]
    [InlineData("task", 4, 4)]
    public void Every_wait_has_its_number_of_frames(string what, int frames, int awaited)
    {
        Loop.Step();
        var r = New();
        IEnumerator<Wait> Two()
        {
            yield return Wait.Frame;
            yield return Wait.Frame;
        }
        // Called once by the routine and once by the awaiting method, so each gets a fresh wait
        // and its own count in asked.
        Wait Make()
        {
            int asked = 0;
            // At sixty frames a second 100 ms are 6 frames. "other" waits for a separate routine
            // of two frames: an await sees its end in that same frame, a routine one frame later,
            // hence 3 and 2.
            return what switch
            {
                "frame" => Wait.Frame,
                "end" => Wait.EndOfFrame,
                "until" => Wait.Until(() => ++asked == 3),
                "inner" => Wait.For(Two()),
                "other" => Wait.For(r.Run(Two())),
                "task" => Wait.For(Task.CompletedTask, Later()),
                _ => Wait.Millis(int.Parse(what[7..])),
            };
            async Task Later()
            {
                await Wait.Frame;
                await Wait.Frame;
                await Wait.Frame;
            }
        }
        bool routineDone = false,
            awaitDone = false;
        IEnumerator<Wait> Steps()
        {
            yield return Make();
            routineDone = true;
        }
        async Task Awaiting()
        {
            await Make();
            awaitDone = true;
        }

        r.Run(Steps());
        Assert.Equal(frames, FramesUntil(() => routineDone));
        // Started after the routine is done, so its frames are counted from zero again; it runs up
        // to its await at once.
        _ = Awaiting();
        Assert.Equal(awaited, FramesUntil(() => awaitDone));
    }

    [Fact]
    public void Stopped_routines_run_their_last_blocks_and_hidden_nodes_refuse()
    {
        var r = New();
        var trace = new List<string>();
        IEnumerator<Wait> Steps(string name)
        {
            try
            {
                while (true)
                {
                    trace.Add(name);
                    yield return Wait.Frame;
                }
            }
            finally
            {
                trace.Add(name + " ended");
            }
        }
        IEnumerator<Wait> Outer()
        {
            try
            {
                yield return Wait.For(Steps("inner"));
            }
            finally
            {
                trace.Add("outer ended");
            }
        }

        // Run goes to the first yield at once, so the trace holds "inner" and "b" before any step.
        var a = r.Run(Outer());
        var b = r.Run(Steps("b"));
        Loop.Step();
        a.Stop();
        Assert.False(a.IsRunning);
        Loop.Step();
        // One entry each from Run and one each from the first step; then Stop ends the inner
        // routine before the outer, and the second step reaches just b.
        Assert.Equal(["inner", "b", "inner", "b", "inner ended", "outer ended", "b"], trace);

        r.Node.Active = false;
        Assert.False(b.IsRunning);
        Assert.False(r.Run(Steps("refused")).IsRunning);
        r.Node.Active = true;
        Loop.Step();
        // Still the last entry: hiding the node ended b, the refused routine never ran its body,
        // and showing the node again revives neither.
        Assert.Equal("b ended", trace[^1]);
    }

    [Fact]
    public void A_failing_routine_ends_with_all_it_stands_in_and_a_failing_test_reaches_its_awaiter()
    {
        Loop.Step();
        var trace = new List<string>();
        IEnumerator<Wait> Inner()
        {
            yield return Wait.Frame;
            throw new InvalidOperationException("on purpose");
        }
        IEnumerator<Wait> Outer()
        {
            try
            {
                yield return Wait.For(Inner());
            }
            finally
            {
                trace.Add("tidied");
            }
        }
        // Every wait is over at once, so this never gets to a frame; the loop must end the routine
        // rather than hang in it.
        IEnumerator<Wait> Endless()
        {
            while (true)
                yield return Wait.For(Nothing());
        }
        IEnumerator<Wait> Nothing()
        {
            yield break;
        }
        static async Task Awaiting() => await Wait.Until(() => throw new ArgumentException());

        var r = New();
        Routine outer = r.Run(Outer()),
            endless = r.Run(Endless());
        var awaiting = Awaiting();
        Loop.Step();
        // The exception in Inner also ends Outer, whose finally block still runs.
        Assert.Equal(["tidied"], trace);
        Assert.False(outer.IsRunning || endless.IsRunning);
        // A task wraps its exception in an AggregateException, so the thrown one is the inner one.
        Assert.IsType<ArgumentException>(awaiting.Exception!.InnerException);
    }

    [Fact]
    public void Work_comes_back_from_its_thread_and_waits_can_be_cancelled()
    {
        Loop.Step();
        var cancel = new CancellationTokenSource();
        int main = Environment.CurrentManagedThreadId,
            worker = 0,
            back = 0;
        var signal = new Signal();
        async Task Work()
        {
            await Task.Run(() => worker = Environment.CurrentManagedThreadId);
            back = Environment.CurrentManagedThreadId;
            await signal;
            await Wait.Seconds(1000).Unless(cancel.Token);
        }
        var work = Work();
        // The await goes on inside a Loop.Step of this thread, so without stepping back would stay
        // 0 and this would not end.
        while (back == 0)
            Loop.Step();
        Assert.Equal(main, back);
        Assert.NotEqual(main, worker);
        signal.Give();
        // These steps let Work get past the signal and into its long wait, so that the
        // cancellation meets it there.
        Loop.Step();
        Loop.Step();
        cancel.Cancel();
        Loop.Step();
        // The token ends the wait as cancelled, not as failed, long before its 1000 seconds are
        // over.
        Assert.True(work.IsCanceled);
    }
}
