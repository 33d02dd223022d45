using BenchmarkDotNet.Attributes;
using Vorn.Interpreter;
using Vorn.Tests;
namespace Benchmarks;

/// <summary>A scene in which all figures of the machine act at once. Goal: at most 0.1 ms a frame for the machine alone, no byte allocated.</summary>
[MemoryDiagnoser]
public class ScriptBenchmarks
{
    PlayedField? field;

    [GlobalSetup]
    public void Begin()
    {
        const int tracks = 32;
        string parts = string.Concat(Enumerable.Range(0, tracks).Select(i => $"SetPuppet {i} {i + 3} {tracks + 3}; "));
        PlayedField.Play = ScriptText.Script(parts + "ExecPuppet 1; Wait 99999.0; Exit; PlayAnim Default 0 1 1.0 99999.0; Exit");
        field = new("@................................./..................................", ["1,0 Event action_id=1 script_id=901", .. Enumerable.Range(0, tracks).Select(i => $"{i + 2},1 NPC direction=4")],
            () => Game.Tests.Data.Tables.Fill<Vorn.Data.Master.Script>("ID=901 script_name=scene"));
        field.Walk(1, 0);
        field.Host.Step(60);
        if (!Integrator.Instance!.IsPuppetCoreAlive()) throw new InvalidOperationException("Nobody acts");
    }
    [GlobalCleanup] public void End() => field?.Dispose();

    [Benchmark] public void Machine() => Integrator.Instance!.Step();
}
