using Engine;
using Vorn.Management;

namespace Vorn.Scene;

/// <summary>Loads scene files beside the running ones, some together, and waits for them.</summary>
public abstract partial class SceneManagerBase
{
    const string SceneRoutineProcedure = nameof(SceneRoutineProcedure);

    readonly List<SceneElement> loadTaskList = [];
    IEnumerator<Tick>? sceneLoadWaitTask;

    /// <summary>One for all scene managers, which live shorter than their loads.</summary>
    partial RoutineProcedure? routineProc { get; set; }
    RoutineProcedure Runner =>
        routineProc ??= Scenes.Find(SceneRoutineProcedure)?.Get<RoutineProcedure>()
            ?? new Node(SceneRoutineProcedure) { SurvivesScenes = true }.Add<RoutineProcedure>();

    /// <summary>True from a request until its scenes have been there for a frame.</summary>
    protected bool IsLoading => sceneLoadWaitTask is { } wait && Runner.ContainsTask(wait);

    protected void LoadEngineScene(string assetGroup, string sceneName)
    {
        var element = new SceneElement(assetGroup, sceneName);
        element.Request();
        loadTaskList.Add(element);
    }

    protected void BeginWait()
    {
        var element = new RoutineElement();
        element.SetTask(sceneLoadWaitTask = WaitLoadComplete(element));
        Runner.AddElement(element);
    }

    IEnumerator<Tick> WaitLoadComplete(RoutineElement element)
    {
        while (!CheckSceneLoading())
            yield return Tick.Next;
        yield return Tick.Next;
        element.Finish();
    }

    public bool CheckSceneLoading() => loadTaskList.TrueForAll(e => e.IsLoaded);

    /// <summary>Wakes what was loaded, in order, and hands it over.</summary>
    protected List<SceneElement> ChangeActiveScene()
    {
        var loaded = loadTaskList.ToList();
        loadTaskList.Clear();
        sceneLoadWaitTask = null;
        foreach (var element in loaded)
            element.Activate();
        return loaded;
    }
}
