using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>One second of 64 voices, half of them off their recorded speed. Goal: at most 50 ms, 5 % of a core.</summary>
public class SoundBenchmarks
{
    readonly float[] second = new float[Mixer.Rate * 2];
    readonly SoundBank bank = new(Engine.Tests.Tone.File(10, 220, """{"loop_start":1000,"loop_end":400000}""", 2, 44100, 0.01f));

    [GlobalSetup]
    public void Begin()
    {
        Mixer.EnterRoom(1);
        for (int i = 0; i < 64; i++)
            Mixer.Play(bank, from: i * 0.1).SetPitch(i % 2 == 0 ? 1 : 1.3f);
    }

    [Benchmark]
    public void MixSecond() => Mixer.Render(second);
}
