using BenchmarkDotNet.Attributes;
using Engine;
using Vorn.Data.Master;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Tests;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Benchmarks;

/// <summary>
/// From black to a map that is ready, in the whole game: a room, the town, and the land outside with 256 x 256 cells. Goal: at most 150 ms together
/// with the frames on the way, of which there are fewer than ten.
/// </summary>
public class MapBenchmarks
{
    PlayedField? field;

    [Params("chart_house", "saltmouth", "shore")]
    public string Map { get; set; } = "";

    [GlobalSetup]
    public void Begin() => field = new();

    [GlobalCleanup]
    public void End() => field?.Dispose();

    [Benchmark]
    public int Enter()
    {
        var request = new LoadData();
        request.NextMapData(MasterManager.GetList<Vorn.Data.Master.Map>().First(m => m.MapName == Map).Id, 1, ViewType.Normal);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(request, skipFade: true, skipBgm: true);
        int frames = 0;
        for (; PlayedField.Now != State.FieldReady; frames++)
            field!.Host.Step();
        field!.Until(State.Player, 10);
        return frames;
    }
}
