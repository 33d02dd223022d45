using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Vorn.Management;
using Vorn.Map;
using Vorn.Tests;

namespace Benchmarks;

/// <summary>The whole game while the balloon flies in circles over the woods, at three heights. Goal: at most 4 ms a frame, no byte allocated.</summary>
[MemoryDiagnoser]
public class FlightBenchmarks
{
    PlayedField? field;

    [Params(0, .5f, 1)]
    public float Height { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        const int errata = 6;
        field = PlayedField.On("shore", 1, () => SaveMapManager.Instance.SetEncountEnable(false));
        var map = PlayedField.Map;
        map.TransportationEnabled(errata, true, UserDataManager.Instance.CurrentMapId, new Vector2(128, 110), Layer.GroundLayer, 8, true);
        map.ChangeTransportation(errata, true, true, ViewType.Normal);
        PlayedField.Player.Node.WorldPlace = map.ConvertCellPositionToWorldPosition(new(128, 110, 1));
        field.Host.Step(30);
        map.SetFlightAltitudeAndFieldOfViewRatio(Height);
        Input.Put(InputEvent.Press(Key.Z));
        Input.Put(InputEvent.Press(Key.LeftArrow));
        field.Host.Step(60);

        // Sounds are decoded on threads of their own, which would be counted, too.
        for (long before = -1; before != GC.GetTotalAllocatedBytes(true); Thread.Sleep(500))
            before = GC.GetTotalAllocatedBytes(true);
    }

    [GlobalCleanup]
    public void End() => field?.Dispose();

    [Benchmark]
    public void Frame() => field!.Host.Step();
}
