using BenchmarkDotNet.Attributes;
using Vorn.Data.Master;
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
        foreach (var job in MasterManager.GetList<Job>())
            new UserDataClient().AddReleaseJob(job.Id);
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 1 or 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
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

    /// <summary>What a frame takes in which nothing changes: the others hold it, too.</summary>
    [Benchmark]
    public void Frame() => field!.Host.Step();

    /// <summary>With the frame in which it is laid out.</summary>
    [Benchmark]
    [Arguments(MenuCommandId.Equipment)]
    [Arguments(MenuCommandId.Item)]
    [Arguments(MenuCommandId.Magic)]
    [Arguments(MenuCommandId.Job)]
    [Arguments(MenuCommandId.Ability)]
    [Arguments(MenuCommandId.Status)]
    [Arguments(MenuCommandId.Config)]
    public void Changes(MenuCommandId command)
    {
        var screen = MenuManager.Instance.Screen!.ScreenOf(command)!;
        if (screen is MemberScreen page)
            page.Open(0);
        else
            screen.Open();
        field!.Host.Step();
        screen.Close();
    }
}
