/*
 * Leads from one map to the next with coroutines that go on tick by tick. InitChangeMap starts
 * ChangeMap, which fades out and clears the old map, loads and sets up the new one, and gives
 * LastSettings a sequential branch that places entities, starts music, fades in and begins play.
 * When setting up fails with a message, ShowTrouble shows it and WaitForTitle leaves for the title
 * after a key.
 */
using System.Fade;
using Engine;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems.Indicator;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// From one map to the next, behind a black screen.
partial class FieldMap
{
    static TaskBase InOrder(params ReadOnlySpan<ITask> tasks) => Together(TaskRunType.Sequential, tasks);

    static TaskBase Together(TaskRunType type, ReadOnlySpan<ITask> tasks)
    {
        var machine = new TaskMachine(type);
        machine.AddTasks(tasks);
        return TaskManager.CreateTask(machine);
    }

    void InitChangeMap()
    {
        uiRemoteControl.Clear();
        Serial.ProviderManager.Instance.MapAction.OnChangeMap();
        Game!.RequestTask(TaskManager.CreateTask(ChangeMap(fieldController!, eventProcedure!)));
    }

    IEnumerator<Tick> ChangeMap(FieldController field, IEventAccessor events)
    {
        // No request means the first load: there is no old map to pause, fade out or clear, and
        // field.nextMap keeps its value.
        bool isFirstLoad = events.GetLoadMapData() is not { } request;
        if (!isFirstLoad)
            field.nextMap = events.GetLoadMapData();
        if (!isFirstLoad) // the first map may be there already
        {
            field.PauseMap();
            field.Music.Stop(field.nextMap);
            // The inner coroutine is stepped by hand, so the old map is removed after the fade has
            // ended. With SkipFade it ends at once.
            for (var steps = StartFadeOut(.4f); steps.MoveNext(); )
                yield return Tick.Next;
            field.ResetMap();
            field.MapClean();
        }
        for (var steps = field.LoadMap(); steps.MoveNext(); )
            yield return Tick.Next;
        // Nothing below runs after a failure, so this change does not set FieldReady.
        if (!TrySetUp(field))
            yield break;
        for (var steps = field.Music.StopWait(); steps.MoveNext(); )
            yield return Tick.Next;
        Game!.FieldReady = true;
        yield return Tick.Next;

        var branch = new TaskMachine(TaskRunType.Sequential);
        // The order matters: entities are set up before the picture fades in, and StartPlay comes
        // last, so the player cannot steer earlier.
        branch.AddTasks(
            TaskManager.CreateTask(field.SetupEntities),
            TaskManager.CreateTask(MapReady()),
            TaskManager.CreateTask(field.Music.PlayOrLoad()),
            TaskManager.CreateTask(StartFadeIn(.5f, isFirstLoad)),
            TaskManager.CreateTask(StartPlay)
        );
        for (var steps = field.LastSettings(branch); steps.MoveNext(); )
            yield return Tick.Next;
        // StartFadeOut and StartFadeIn both read SkipFade, so it is reset at the very end.
        events.ResetSkipFade();
    }

    /// <summary>A map that is broken leads back to the title, with a word about what is wrong.</summary>
    bool TrySetUp(FieldController field)
    {
        string? failure = MapLoadProcessor.Instance.Failure;
        try
        {
            // A failure noted while loading skips LoadMapInit altogether; an exception from it is
            // logged and becomes the message instead.
            if (failure is null)
                return field.LoadMapInit();
        }
        catch (Exception e)
        {
            Log.Error($"{e}");
            failure = $"The map \"{field.nextMap?.AssetName}\" cannot be entered: {e.Message}";
        }
        ShowTrouble(failure);
        return false;
    }

    /// <summary>Any key leads back to the title.</summary>
    internal void ShowTrouble(string text)
    {
        MapLoadProcessor.Instance.Reset();
        problem.Text = text;
        trouble.Node.Layer = Layer.UI;
        trouble.Node.Active = true;
        // The screen may still be black from StartFadeOut, and the message would not be seen
        // without this.
        FadeManager.Instance!.FadeIn(.5f);
        Game!.RequestTask(TaskManager.CreateTask(WaitForTitle()));
    }

    IEnumerator<Tick> WaitForTitle()
    {
        // Keys are read after the fade, so one pressed during it does not dismiss the message
        // before it can be read.
        while (!FadeManager.Instance!.IsFadeFinish())
            yield return Tick.Next;
        while (Input.FirstDown == Key.None && Input.Value(PadAction.Enter) == 0 && Input.Value(PadAction.Cancel) == 0)
            yield return Tick.Next;
        Game!.ChangeState(State.GotoTitle);
    }

    IEnumerator<Tick> StartFadeOut(float fadeTime)
    {
        if (eventProcedure!.SkipFade)
            yield break;
        FadeManager.Instance!.FadeOut(fadeTime, Color.Black);
        while (!FadeManager.Instance.IsStateFadeOut())
            yield return Tick.Next;
        yield return Tick.Next;
    }

    /// <summary>The first map is shown by the main game, once all of its parts are there.</summary>
    IEnumerator<Tick> StartFadeIn(float fadeTime, bool isFirstLoad)
    {
        if (eventProcedure!.SkipFade)
            yield break;
        if (!isFirstLoad)
        {
            SystemIndicator.Instance?.Hide();
            FadeManager.Instance!.FadeIn(fadeTime);
        }
        // On the first load no fade was started here, so waiting for one is left out and a single
        // tick passes.
        while (!isFirstLoad && !FadeManager.Instance!.IsStateFadeIn())
            yield return Tick.Next;
        yield return Tick.Next;
    }

    IEnumerator<Tick> MapReady()
    {
        Game!.ChangeState(State.FieldReady);
        yield return Tick.Next;
        // Waits for at least .2 seconds of frame time: at .08 seconds a frame, three ticks.
        for (float waited = 0; waited < .2f; waited += Clock.Delta)
            yield return Tick.Next;
    }

    void AutoSave()
    {
        // Cleared before saving, since UpdatePlayerStatePlay calls this in any operable frame
        // while hasWon is set.
        hasWon = false;
        SaveSlotManager.Instance.SaveAutomatically().Forget();
    }

    bool StartPlay()
    {
        // The Player state must not begin before the sub scenes are ready; until then this reports
        // that it is not done.
        if (Game is not { SubScenesReady: true })
            return false;
        bool isWithinScene = Interpreter.Integrator.Instance?.ExistsReserveScript == true; // nobody could take it up again there
        // Saves on a real arrival: not after restoring data, which was no journey, and not while a
        // reserved script is waiting.
        if (fieldController!.nextMap is { } arrival && !arrival.IsRestoreData() && !isWithinScene)
            AutoSave();
        if (fieldController.Arrival.TitleToShow is var (area, map))
            mapTitle.Show(area, map);
        Game.ChangeState(State.Player);
        return true;
    }
}
