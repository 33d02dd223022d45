using Vorn.Entity.Field;
using Vorn.Management;

namespace Vorn.Map;

/// Leaving one map and entering the next. Each step answers true when it is done, or is a routine.
partial class FieldController
{
    /// <summary>Nothing is set off any more.</summary>
    public bool PauseMap()
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            (entity as EventTriggerEntity)?.Suspend();
        return true;
    }

    public bool ResetMap()
    {
        Flight.Clear();
        View.Following?.ClearSetup();
        Steps.Clear(Party.Player);
        EntityManager.Instance.UnregisterEntityAll();
        Entities.Clear();
        Placement.Seen.Clear();
        Vehicles.Fleet.ClearTemporary();
        Looks.Filters.Clear();
        return true;
    }

    public bool MapClean()
    {
        mapManager.ClearCurrentMap();
        return true;
    }

    /// <summary>Ends early, with <see cref="MapLoadProcessor.Failure"/>, when there will be no map.</summary>
    public IEnumerator<Tick> LoadMap()
    {
        var loader = MapLoadProcessor.Instance;
        loader.Start(nextMap ?? throw new InvalidOperationException("LoadMap Exception. LoadMap is NULL!"));
        while (!loader.IsFinished)
            yield return Tick.Next;
        if (loader.Failure is null)
            loader.Reset();
    }

    /// <summary>
    /// Runs the script that was booked for the arrival; it shows the map itself. Without one, the map's own script makes everything ready, and then the branch shows it.
    /// </summary>
    public IEnumerator<Tick> LastSettings(TaskMachine branchTask)
    {
        foreach (string group in nextMap?.SceneGroups ?? [])
            SetEventEntityGroup(group);
        var arrival = eventHandle.CreateActionScript();
        if (arrival.RunScript(null, true, true))
        {
            while (!arrival.ScriptFinished)
                yield return Tick.Next;
            if (nextMap?.IsRestoreData() == true && !arrival.LeadsOn) // before the game was left it had played on
                for (var steps = Music.PlayOrLoad(); steps.MoveNext(); )
                    yield return Tick.Next;
            arrival.Destroy();
            branchTask.Destroy();
            yield return Tick.Next;
            yield break;
        }
        arrival.Destroy();

        if (
            Ground.Map?.GetMapScriptName() is { Length: > 0 } name
            && eventHandle.CreateActionScript() is var script
            && script.RunScript(name, false, false)
        )
        {
            while (!script.ScriptFinished)
                yield return Tick.Next;
            script.Destroy();
            if (script.LeadsOn)
            {
                branchTask.Destroy();
                yield break;
            }
        }
        else
            Party.Player?.Show(0);
        for (var steps = Run(branchTask); steps.MoveNext(); )
            yield return Tick.Next;
    }

    /// <summary>After a battle, or with a script that was chosen in the menu.</summary>
    public IEnumerator<Tick> ResumeEvent(TaskMachine branchTask, string? scriptName)
    {
        var script = eventHandle.CreateActionScript();
        script.IsFromMenu = scriptName is not null;
        if (script.RunScript(scriptName, true, true))
        {
            while (!script.ScriptFinished)
                yield return Tick.Next;
            branchTask.Destroy();
            yield return Tick.Next;
        }
        else
            for (var steps = Run(branchTask); steps.MoveNext(); )
                yield return Tick.Next;
        script.Destroy();
        AchievementManager.Instance.UpdateUserStatus();
        ResumeShownTimer();
    }

    static void ResumeShownTimer()
    {
        if (TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true })
            TimerInstanceManager.Instance.ResumeGrobalTimer();
    }

    static IEnumerator<Tick> Run(TaskMachine tasks)
    {
        tasks.StartProcess();
        for (tasks.UpdateProcess(); tasks.GetRunningTaskCount() > 0; tasks.UpdateProcess())
            yield return Tick.Next;
        tasks.Destroy();
    }
}
