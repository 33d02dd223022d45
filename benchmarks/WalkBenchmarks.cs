using BenchmarkDotNet.Attributes;
using Engine;
using Vorn.Tests;

namespace Benchmarks;

/// <summary>The whole game while the player walks up and down among 60 people who stroll about. Goal: at most 4 ms a frame, no byte allocated.</summary>
[MemoryDiagnoser]
public class WalkBenchmarks
{
    const int kWidth = 100;
    PlayedField? field;
    int frame;

    [GlobalSetup]
    public void Begin()
    {
        string row = new('.', kWidth);
        field = new(
            "@" + row[1..] + string.Concat(Enumerable.Repeat("/" + row, 30)),
            [
                .. Enumerable
                    .Range(0, 60)
                    .Select(i =>
                        $"{10 + i % 20 * 3},{5 + i / 20 * 3} NPC action_id=2 move_type=2 link_object_id=5 move_interval_id=1 direction=4"
                    ),
                $"0,2 MoveArea object_id=5 cells={kWidth} rows=25",
            ]
        );
    }

    [GlobalCleanup]
    public void End() => field?.Dispose();

    [Benchmark]
    public void Frame()
    {
        if (frame++ % 600 == 0)
        {
            bool turnsBack = frame / 600 % 2 == 1;
            Input.Put(InputEvent.Release(turnsBack ? Key.RightArrow : Key.LeftArrow));
            Input.Put(InputEvent.Press(turnsBack ? Key.LeftArrow : Key.RightArrow));
        }
        field!.Host.Step();
    }
}

/// <summary>
/// The first place of the game in a window of 1280 x 720, until the last pixel is there. Goal for drawing in software on 8 cores: at most
/// 33 ms.
/// </summary>
[MemoryDiagnoser]
public class FirstPlaceBenchmarks
{
    PlayedField? field;

    [GlobalSetup]
    public void Begin()
    {
        PlayedField.Size = (1280, 720);
        field = new();
    }

    [GlobalCleanup]
    public void End() => field?.Dispose();

    [Benchmark]
    public void Picture()
    {
        field!.Host.Step();
        Camera.DrawAll();
        Card.Gl!.Finish();
    }
}
