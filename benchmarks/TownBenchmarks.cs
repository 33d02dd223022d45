using BenchmarkDotNet.Attributes;
using Engine;
using Vorn.Tests;

namespace Benchmarks;

/// <summary>The picture of the quay of Saltmouth with all its people, to the last pixel. With GALLIUM_NOOP=true up to the driver.</summary>
[MemoryDiagnoser]
public class TownBenchmarks
{
    PlayedField? field;

    [GlobalSetup]
    public void Begin()
    {
        PlayedField.Size = (1280, 720);
        field = new();
        field.Host.Step(60);
    }

    [GlobalCleanup]
    public void End() => field?.Dispose();

    [Benchmark]
    public void Draw()
    {
        Camera.DrawAll();
        field!.Host.Gl.Finish();
    }
}
