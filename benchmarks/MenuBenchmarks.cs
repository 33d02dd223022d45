using BenchmarkDotNet.Attributes;
using Engine;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Tests;
using Vorn.UI;

namespace Benchmarks;

/// <summary>
/// The main menu over the first place of the game, with four in the party. Goals: no change of windows takes more than 16 ms, and a menu that stands still
/// allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class MenuBenchmarks
{
    PlayedField? field;

    [GlobalSetup]
    public void Begin()
    {
        PlayedField.Size = (1280, 720);
        field = new();
        MenuManager.Instance.Show(isSavePoint: true);
        field.Host.Step(2);
    }

    [GlobalCleanup]
    public void End() => field?.Dispose();

    [Benchmark]
    public void StandsStill() => MenuManager.Instance.UpdateController();

    /// <summary>Everything is filled anew.</summary>
    [Benchmark]
    public void Opens()
    {
        MenuManager.Instance.CloseMenu();
        MenuManager.Instance.Show(isSavePoint: true);
        field!.Host.Step();
    }

    /// <summary>What a member wears, with the frame in which it is laid out.</summary>
    [Benchmark]
    public void OpensEquipment() => Open<EquipmentScreen>(MenuCommandId.Equipment);

    [Benchmark]
    public void OpensStatus() => Open<StatusScreen>(MenuCommandId.Status);

    void Open<T>(MenuCommandId command)
        where T : MemberScreen
    {
        var screen = (T)MenuManager.Instance.Screen!.ScreenOf(command)!;
        screen.Open(0);
        field!.Host.Step();
        screen.Close();
    }
}
