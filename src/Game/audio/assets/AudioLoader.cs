/*
 * Starts one AssetLoader per name in a catalogue of groups, hands each to the ResourceManager if
 * there is one, and keeps them until Dispose.
 */
using Engine;

namespace Vorn.Management;

/// <summary>Loads banks of several groups and is done when all of them are.</summary>
public sealed class AudioLoader : IAssetLoadTask
{
    readonly List<AssetLoader> loaderList = [];
    bool isCompleted;

    public void LoadAssets(IReadOnlyDictionary<string, List<string>> catalogue)
    {
        foreach (var (group, names) in catalogue)
        foreach (string name in names)
        {
            var loader = new AssetLoader();
            loader.LoadAsset<TextAsset>(group, name);
            ResourceManager.Instance?.SetAssetLoaderTask(loader);
            loaderList.Add(loader);
        }
    }

    /// <summary>
    /// IsCompleted only repeats the last answer from here, so it stays false until this is called;
    /// with no loaders TrueForAll gives true at once.
    /// </summary>
    public bool UpdateLoad() => isCompleted = loaderList.TrueForAll(l => l.IsCompleted());

    public bool IsCompleted() => isCompleted;

    public void Dispose()
    {
        foreach (var loader in loaderList)
            loader.Dispose();
        loaderList.Clear();
    }
}
