/*
 * Checks a Host from outside: that a recording replays exactly, that logic keeps its rate at any
 * rate of pictures, and that start, pause and closing reach the game in order. Tell pushes bare
 * SDL events, which the next step of the host handles, and Listener writes down what its component
 * then hears. Loop, Window and Listener.Heard are static and outlive a host, so handlers are taken
 * off again and the list is cleared for each run.
 */
using SDL;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class HostTests
{
    [Fact]
    public void A_recording_gives_the_same_frames_again()
    {
        static List<string> Play(HostOptions options, Action<Host> act)
        {
            // Disposed when Play returns, so the recording host is gone before the replaying one
            // opens the same file.
            using var host = new Host(options with { Hidden = true });
            List<string> frames = [];
            // One line for each frame. The random number at its end makes the replay prove that
            // chance repeats, too, and not only the input.
            void Note() =>
                frames.Add(
                    $"{Input.FirstDown} {Input.Held(Key.LeftShift)} {Input.Mouse} {Input.Wheel} {Input.Typed} {Input.Touches[0]} {Input.Touches[1]} {Input.Value(PadAction.Enter)} {Input.Move} {Input.Pad} {Chance.Play.Int(0, 100)}"
                );
            Loop.Inner[11] += Note;
            act(host);
            Loop.Inner[11] -= Note;
            return frames;
        }
        string file = Path.GetTempFileName();
        var first = Play(new() { Record = file, Size = (640, 480) }, host =>
        {
            host.Step(3);
            host.Hold(Key.LeftShift, 2);
            host.Drag(new(10, 10), new(300.5f, 200), 4);
            host.Type("Ä b  c");
            host.Tap(PadAction.Enter);
            Input.Put(InputEvent.Stick(0, new(.3f, -1)));
            Input.Put(InputEvent.Touch(1, TouchPhase.Began, new(5, 6)));
            Input.Put(InputEvent.Wheel(-1.5f));
            host.Step();
            Input.Put(InputEvent.Lost(0));
            host.Step(2);
        });
        // The helpers above take steps of their own, so the number of frames is taken from the
        // first run.
        var again = Play(new() { Replay = file }, host => host.Step(first.Count));
        File.Delete(file);
        Assert.Equal(first, again);
    }

    [Theory]
    [InlineData(30), InlineData(59.94), InlineData(60), InlineData(75), InlineData(144), InlineData(1000)]
    public void Logic_keeps_its_rate_on_every_display(double pictures)
    {
        var pacer = new Pacer();
        var jitter = new Random(1);
        int steps = 0,
            most = 0;
        for (double time = 0; time < 10; )
        {
            // Each picture lasts 0.9 to 1.1 times its due length, and the last is cut off at
            // exactly ten seconds. Ten seconds at 60 steps make 600, give or take one.
            double next = Math.Min(10, time + (1 + jitter.NextDouble() * .2 - .1) / pictures);
            int due = pacer.Take((next - time) * 60);
            (time, steps, most) = (next, steps + due, Math.Max(most, due));
        }
        Assert.InRange(steps, 599, 601);
        // At 30 pictures two steps are due on average, so jitter may bring a third; from 60
        // upwards two are the limit.
        Assert.InRange(most, 1, pictures < 60 ? 3 : 2);
        // Of 600 steps that are due only five are given. The rest is dropped and not made up for,
        // as the next call shows.
        Assert.Equal(5, pacer.Take(600)); // after a hitch of ten seconds
        Assert.Equal(0, pacer.Take(.1));
    }

    [Fact]
    public void A_host_opens_its_first_scene_and_leaves_nothing_behind()
    {
        string assets = Directory.CreateTempSubdirectory("assets").FullName;
        File.WriteAllText(Path.Combine(assets, "start.scene"), "first Listener\nsecond Listener\n");
        HostOptions options = new()
        {
            Hidden = true,
            AssetFolder = assets,
            StartScene = "start.scene",
        };
        // The second run must hear exactly the same, which it would not if the first had left a
        // scene or a node behind.
        for (int run = 0; run < 2; run++)
        {
            Listener.Heard.Clear();
            using (var host = new Host(options))
            {
                host.Step();
                Assert.Equal(("start", 2), (Scenes.Active!.Name, Scenes.Active.Roots.Length));
                Tell(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
                Tell(SDL_EventType.SDL_EVENT_WINDOW_RESTORED);
                host.Step();
            }
            // The last three come from disposing the host: after quit there is one more update
            // before the teardown.
            Assert.Equal("update, focus False, paused True, paused False, update, quit, update, gone", string.Join(", ", Listener.Heard));
            Assert.Null(Scenes.Find("first"));
        }
        Directory.Delete(assets, true);
        Assert.Throws<NotSupportedException>(() => new Host(options));
    }

    [Fact]
    public void The_game_may_keep_the_window_open()
    {
        using var host = new Host(new() { Hidden = true });
        bool mayClose = false;
        bool Ask() => mayClose;
        Window.Closing += Ask;
        Tell(SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED);
        host.Step();
        Assert.False(Window.IsQuitting);
        mayClose = true;
        Tell(SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED);
        // Returns only once the program quits, so reaching the next line is the proof that the
        // second request was granted.
        host.Run();
        Window.Closing -= Ask;
    }

    static unsafe void Tell(params ReadOnlySpan<SDL_EventType> events)
    {
        foreach (var type in events)
        {
            var e = new SDL_Event { type = (uint)type };
            // SDL copies the event into its queue, so the local variable may go out of scope
            // before the host reads it.
            SDL3.SDL_PushEvent(&e);
        }
    }
}

/// Hears what happens to the program.
public sealed partial class Listener : Component
{
    public static readonly List<string> Heard = [];

    void Say(string what)
    {
        // Both nodes of the scene hear the same calls; listening to one keeps each call in the
        // list once.
        if (Node.Name == "second")
            Heard.Add(what);
    }

    protected override void OnUpdate() => Say("update");

    protected override void OnPause(bool paused) => Say($"paused {paused}");

    protected override void OnFocus(bool focused) => Say($"focus {focused}");

    protected override void OnQuit() => Say("quit");

    protected override void OnTeardown() => Say("gone");
}
