/*
 * Measures single frames of the whole game while a long item list scrolls under a held arrow key.
 * Begin starts the game, adds the made-up items, then opens the menu and goes to the list by key
 * taps. Frame steps the host once a call; held and frames carry the scroll direction from one call
 * to the next.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Tests;
using Vorn.UI;

namespace Benchmarks;

/// <summary>Bags with 500 kinds of things, scrolled by a held key, down and up again. Goal: no frame over 16 ms.</summary>
[MemoryDiagnoser]
public class BagBenchmarks
{
    const int framesOneWay = 600;

    PlayedField? field;
    Key held = Key.UpArrow;
    int frames;

    [GlobalSetup]
    public void Begin()
    {
        PlayedField.Size = (1280, 720);
        field = new();
        var cordial = UserDataManager.Instance.SearchOwnedItem(Rows.Content.red_cordial)!;
        // Ids 5000 to 5499 all borrow the cordial's name, so each row has a text to show.
        string rows = string.Concat(Enumerable.Range(5000, 500).Select(i => $"\r\n{i},{cordial.Content!.MesIdName},,,1,1,1"));
        foreach (var content in MasterBase.Parse<Content>(Content.Table.Header + rows))
            UserDataManager.Instance.NormalOwnedItems.Add(new(content, cordial.Item!, 9));
        field.Host.Tap(Key.Return);
        field.Host.Until(static () => MenuManager.Instance.IsOpen);
        field.Host.Step(60);
        foreach (var key in (Key[])[Key.DownArrow, Key.Z, Key.Z])
            field.Host.Tap(key);
    }

    [GlobalCleanup]
    public void End() => field?.Dispose();

    [Benchmark]
    public void Frame()
    {
        // Call 0 turns UpArrow into DownArrow, call 600 turns it back, and so on every 600 frames.
        if (frames++ % framesOneWay == 0)
        {
            Input.Put(InputEvent.Release(held));
            held = held == Key.UpArrow ? Key.DownArrow : Key.UpArrow;
            Input.Put(InputEvent.Press(held));
        }
        field!.Host.Step();
    }
}
