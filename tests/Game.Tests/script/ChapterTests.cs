using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Tests;

/// <summary>The story as players get it: a new game from the title on, by keys alone.</summary>
public sealed class ChapterTests : IDisposable
{
    readonly Host host = new(UnwrittenShore.Options with { Hidden = true, Size = (320, 180), Seed = 1 });
    readonly List<string> errors = [];
    readonly Action<string> log = Log.Sink;

    public ChapterTests() => Log.Sink = line => { if (line.Contains("rror") || line.Contains("xception")) errors.Add(line); };
    public void Dispose()
    {
        Log.Sink = log;
        MapLoadProcessor.DestroyMapManager();
        host.Dispose();
    }

    static string Here => MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName;

    ScenePlayer NewJourney(params int[] answers)
    {
        host.Until(() => Scenes.Active?.Name == "Title" && System.Fade.FadeManager.Instance!.IsFadeFinish(), 10);
        host.Step(60);
        host.Tap(Key.Return);
        host.Step(60);
        host.Tap(Key.Return);
        host.Until(() => Scenes.Any<MainGame>() is { SubScenesReady: true }, 20);
        return new(host, answers);
    }

    [Theory]
    [InlineData(1, 1)] // Wrenstow first
    [InlineData(3, 0, 0, 2, 1)] // one that is gone already is no name
    public void A_new_journey_begins_at_dusk_with_three_names(int turn, params int[] answers)
    {
        var player = NewJourney(answers is [1] ? [1, 0, 2] : answers);
        player.Watch();
        Assert.Equal(("saltmouth", State.Player), (Here, PlayedField.Now));
        Assert.Equal("There was a town behind that light. What was it called?", player.Read[0]);
        Assert.Equal("Good morning.", player.Read[^1]);
        Assert.Equal(turn, DataStorage.Instance.Get("ScenarioVariable", 7));
        Assert.Empty(errors);
    }
}
