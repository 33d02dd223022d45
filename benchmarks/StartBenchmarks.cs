using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Engine;
using Vorn;
using Vorn.UI.KeyInput;

namespace Benchmarks;

/// <summary>
/// The way from the double click to the title, for a player who presses a key again and again. Frames that are done early wait for their
/// time, as in the real program.
/// </summary>
public class StartBenchmarks
{
    /// <summary>Goal: at most 3 s. The first run of a process is the slowest.</summary>
    [Benchmark]
    public void ToTheTitlesMenu()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true });
        for (int frame = 0; Scenes.Any<TitleMenuCommandController>() is not { IsRunning: true }; frame++)
        {
            if (frame > 1200)
                throw new TimeoutException("There is no title");
            long start = Stopwatch.GetTimestamp();
            if (frame % 20 == 10)
                Input.Put(InputEvent.Press(Key.Return));
            if (frame % 20 == 15)
                Input.Put(InputEvent.Release(Key.Return));
            host.Step();
            if (1 / 60.0 - Stopwatch.GetElapsedTime(start).TotalSeconds is > 0 and var early)
                Thread.Sleep(TimeSpan.FromSeconds(early));
        }
    }
}

/// <summary>The title as it stands there with its light, its water and its menu. Goal: no frame over 16 ms.</summary>
[MemoryDiagnoser]
public class TitleBenchmarks
{
    Host? host;

    [Params("prompt", "menu", "demo")]
    public string Shows = "";

    [GlobalSetup]
    public void Begin()
    {
        host = new(UnwrittenShore.Options with { Hidden = true });
        host.Until(() => Scenes.Active?.Name == "Title" && System.Fade.FadeManager.Instance!.IsFadeFinish(), 10);
        if (Shows == "menu")
            host.Hold(Key.Return, 2);
        host.Step(Shows == "demo" ? 40 * 60 : 60);
    }

    [GlobalCleanup]
    public void End() => host?.Dispose();

    [Benchmark]
    public void Frame() => host!.Step();

    [Benchmark]
    public void FrameWithPicture()
    {
        host!.Step();
        Engine.Camera.DrawAll();
    }
}
