using Engine;

namespace Vorn.Scene;

/// <summary>Brings in the next main scene while the present one goes on, then swaps them in one step.</summary>
public sealed partial class SceneManager : SceneManagerBase
{
    List<SceneElement> currentSceneList = [];
    SubSceneManager? current,
        loading;
    Arguments? arguments;

    static readonly Kept<SceneManager> own = new(static () => new());
    public static SceneManager Instance
    {
        get => own.Value;
        set => own.Value = value;
    }

    /// <summary>True when nothing is on its way.</summary>
    public bool CheckSceneLoadingCompleted() => !IsLoading;

    public SubSceneManager? GetCurrentSubSceneManager() => current;

    public Arguments? GetArguments() => arguments;

    public void RequestLoadScene<T>(Arguments? arguments = null)
        where T : SubSceneManager, new()
    {
        loading = new T();
        LoadEngineScene(loading.GetLoadAssetGroupName(), loading.GetLoadEngineSceneName());
        BeginWait();
        SetArguments(arguments);
    }

    /// <summary>The whole way to another main scene: the present one goes on until the next is there.</summary>
    public IEnumerator<Wait> Goto<T>(Arguments? arguments = null)
        where T : SubSceneManager, new()
    {
        RequestLoadScene<T>(arguments);
        yield return Wait.Until(CheckSceneLoadingCompleted);
        ChangeScene();
    }

    /// <summary>The values for the next scene; those of the former one are emptied, whoever still holds them.</summary>
    public void SetArguments(Arguments? value)
    {
        if (arguments != value)
            arguments?.Clear();
        arguments = value;
    }

    /// <summary>The new scene wakes, the former one goes with all its parts, then the new one is created.</summary>
    public void ChangeScene()
    {
        List<SceneElement> scenes;
        try
        {
            scenes = ChangeActiveScene();
        }
        catch (InvalidOperationException e)
        {
            Window.Fail($"The game is incomplete. {e.Message}");
            return;
        }
        current?.Destroy();
        foreach (var scene in currentSceneList)
            scene.Destroy();
        (current, loading, currentSceneList) = (loading, null, scenes);
        if (scenes is not [var first, ..])
            return;
        current?.parentSceneElement = first;
        foreach (var scene in scenes)
            scene.SceneComponent?.CreateInstance();
        Scenes.Active = first.SceneData;
    }
}
