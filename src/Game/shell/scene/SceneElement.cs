using Vorn.Management;

namespace Vorn.Scene;

/// <summary>One scene file: on its way, waiting asleep, or in play.</summary>
public sealed partial class SceneElement(string group, string name)
{
    public string AssetGroupName { get; } = group;
    public string SceneName { get; } = name;
    public partial LoadedScene? SceneData { get; private set; }
    public partial SceneBase? SceneComponent { get; private set; }

    public void Request() => ResourceManager.Instance?.RequestLoadAssetBundle<LoadedScene>(AssetGroupName, SceneName);

    /// <summary>It is there, or there is none.</summary>
    public bool IsLoaded => !IsKnown || ResourceManager.Instance!.CheckLoadAssetCompleted(AssetGroupName, SceneName);
    bool IsKnown => ResourceManager.Instance?.IsExist(AssetGroupName, SceneName) == true;

    /// <summary>Wakes the roots one by one. The scene's component is the one found on a root; a later root wins.</summary>
    public void Activate()
    {
        SceneData = (IsKnown ? ResourceManager.Instance!.GetAssetData<LoadedScene>(AssetGroupName, SceneName) : null)
            ?? throw new InvalidOperationException($"The scene {AssetGroupName}/{SceneName} could not be loaded");
        foreach (var root in SceneData.Roots)
        {
            root.Active = true;
            if (root.Get<SceneBase>() is { } component)
                SceneComponent = component;
        }
        if (SceneComponent is null)
            throw new InvalidOperationException($"The scene {AssetGroupName}/{SceneName} is damaged");
    }

    public void Destroy()
    {
        if (SceneData is { } scene)
            foreach (var root in scene.Roots)
                root.Active = false;
        SceneComponent?.DestroyInstance();
        SceneComponent = null;
        if (SceneData is not null)
            ResourceManager.Instance?.DestoryAssetScene(AssetGroupName, SceneName);
        SceneData = null;
    }
}
