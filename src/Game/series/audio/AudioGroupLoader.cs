/*
 * Asks the resource manager for one asset group and learns by polling when it has arrived.
 * LoadAssets comes first, then UpdateLoad again and again, because IsCompleted only repeats what
 * the last poll found.
 */
namespace Vorn.Management;

/// <summary>Loads all banks of a group, and lets them go together.</summary>
public sealed class AudioGroupLoader : IAssetLoadTask
{
    string assetGroupName = "";
    bool isCompleted;

    public void LoadAssets(string assetGroupName)
    {
        (this.assetGroupName, isCompleted) = (assetGroupName, false);
        ResourceManager.Instance?.RequestGroupLoadAssetBundle(assetGroupName);
    }

    public bool UpdateLoad() => isCompleted = ResourceManager.Instance?.CheckGroupLoadAssetCompleted(assetGroupName) == true;

    public bool IsCompleted() => isCompleted;

    public void Dispose() => ResourceManager.Instance?.DestroyGroupAsset(assetGroupName);
}
