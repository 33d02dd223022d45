using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Somebody who plays the story by keys alone. Whatever goes wrong in a scene is in the list of errors.</summary>
public abstract class PlayedStory : IDisposable
{
    private protected readonly PlayedField field;
    private protected readonly List<string> errors = [];
    readonly Action<string> log = Log.Sink;

    private protected PlayedStory(PlayedField field)
    {
        this.field = field;
        Log.Sink = line =>
        {
            if (line.Contains("rror") || line.Contains("xception") || line.Contains("Script"))
                errors.Add(line);
        };
    }

    public void Dispose()
    {
        Log.Sink = log;
        field.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected static string Here => MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName;

    private protected static int Value(int index) => DataStorage.Instance.Get("ScenarioVariable", index);

    private protected static bool Has(int flag) => DataStorage.Instance.Get("ScenarioFlag1", flag) == 1;

    private protected static string Party =>
        string.Join(
            ' ',
            UserDataManager.Instance.GetMemberIndexList().Select(i => UserDataManager.Instance.GetMemberData(i)!.characterStatusId)
        );

    /// <summary>In no particular order.</summary>
    private protected static string Crew => string.Join(' ', Party.Split(' ').Order());

    private protected ScenePlayer NewJourney(params int[] answers)
    {
        field.Host.Step(60);
        field.Host.Tap(Key.Return);
        field.Host.Step(60);
        field.Host.Tap(Key.Return);
        field.Host.Until(() => Scenes.Any<MainGame>() is { SubScenesReady: true }, 20);
        return new(field.Host, answers);
    }

    /// <summary>From the title on, with the game that was saved last.</summary>
    private protected void GoOn()
    {
        field.Host.Step(240);
        foreach (var key in new[] { Key.Return, Key.Return, Key.Return, Key.Return })
        {
            field.Host.Tap(key);
            field.Host.Step(60);
        }
        field.Host.Until(() => Scenes.Any<MainGame>() is { SubScenesReady: true } game && game.CurrentState() == State.Player, 20);
    }

    /// <summary>Saves here, leaves, and goes on from the title.</summary>
    private protected void ComeBack()
    {
        const int page = 3; // the first one is for the end
        var before = (Here, PlayedField.Place);
        Assert.True(SaveSlotManager.Instance.Save(page).IsCompletedSuccessfully);
        field.ToTitleAgain();
        GoOn();
        Assert.Equal(before, (Here, PlayedField.Place));
    }

    /// <summary>Goes to a cell. Who is called by a direction turns there, speaks to whoever stands there, and hears all of it.</summary>
    private protected void Go(ScenePlayer player, int x, int y, int toX = 0, int toY = 0)
    {
        do
        {
            player.WasStopped = false;
            if (!TourTests.Travel(field, new(x, y), PlayedField.Player.Node.Layer) && PlayedField.Now != State.Player)
                player.Watch();
        } while (player.WasStopped);
        if ((toX, toY) != (0, 0))
        {
            Assert.Equal(new Vector2(x, y), PlayedField.Place);
            field.Turn(toX, toY);
            field.Host.Tap(Key.Z);
            field.Host.Step(3);
        }
        player.Watch();
    }

    /// <summary>Doors open first. A scene behind them may lead on to another map.</summary>
    private protected void Enter(ScenePlayer player, string map, string? then = null)
    {
        string from = Here;
        int id = MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id;
        var way = PlayedField.CellOf(TourTests.All<GotoMapEventEntity>().First(e => ((PropertyGotoMap)e.Property!).MapId == id));
        for (int i = 0; i < 3 && Here == from; i++)
            Go(player, (int)way.X, (int)way.Y);
        Assert.Equal(then ?? map, Here);
    }
}
