/*
 * Wraps one asset request in a small state machine that is driven by polling. LoadAsset starts the
 * request, then UpdateLoad is called repeatedly until it returns true, and the callback runs
 * inside the poll that finds the asset loaded.
 */
using System.Runtime.CompilerServices;

namespace Vorn.Management;

/// <summary>A loader that is polled.</summary>
public interface IAssetLoadTask
{
    /// <summary>One step; true when no more are needed.</summary>
    bool UpdateLoad();
    bool IsCompleted();
    void Dispose();
}

/// <summary>Requests one asset and calls back when it is there.</summary>
public sealed class AssetLoader : IAssetLoadTask
{
    enum LoaderState
    {
        None,
        Loading,
        Completed,
    }

    LoaderState state;

    public Action<string, string>? DelegateCompleted { get; set; }
    public string AssetGroupName { get; set; } = "";
    public string AssetName { get; set; } = "";
    public bool Optional { get; set; }

    public void LoadAsset<T>(string assetGroupName, string assetName, bool optional = false, [CallerFilePath] string asker = "")
        where T : class
    {
        (AssetGroupName, AssetName, Optional) = (assetGroupName, assetName, optional);
        // Without a manager, or when the request does not return true, this counts as completed at
        // once and the callback is not run.
        state =
            ResourceManager.Instance?.RequestLoadAssetBundle<T>(assetGroupName, assetName, optional, asker) == true
                ? LoaderState.Loading
                : LoaderState.Completed;
    }

    public bool UpdateLoad()
    {
        // Before any request this returns false, so polling alone never finishes.
        if (state != LoaderState.Loading)
            return state == LoaderState.Completed;
        if (ResourceManager.Instance?.CheckLoadAssetCompleted(AssetGroupName, AssetName) != true)
            return false;
        DelegateCompleted?.Invoke(AssetGroupName, AssetName);
        state = LoaderState.Completed;
        // The finishing poll still returns false; the next one returns true.
        return false;
    }

    public bool IsCompleted() => state == LoaderState.Completed;

    /// <summary>
    /// Drops only the callback; the state stays and polling can still complete.
    /// </summary>
    public void Dispose() => DelegateCompleted = null;
}
