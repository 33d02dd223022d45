using Engine;

namespace Vorn.Management;

/// <summary>Hands out holds on shared assets by their names.</summary>
public sealed class SharedSystem
{
    readonly OrderedMap<string, SharedAsset> sharedList = [];

    static string CreateKey(string assetGroup, string assetName) => $"{assetGroup}:{assetName}";

    /// <summary>Begins to share an asset; twice is an error.</summary>
    public SharedAsset Push(string assetGroup, string assetName, object asset)
    {
        var shared = new SharedAsset(asset, assetGroup, assetName);
        sharedList.Add(CreateKey(assetGroup, assetName), shared);
        return shared;
    }

    /// <summary>A further hold; nothing when the asset is not shared here.</summary>
    public SharedAsset? Pull(string assetGroup, string assetName) =>
        sharedList.GetValueOrDefault(CreateKey(assetGroup, assetName))?.QueryInterface();

    /// <summary>Forgets what nobody holds any more.</summary>
    public void Clean()
    {
        foreach (var (key, shared) in sharedList.ToArray())
            if (shared.IsDispose)
                sharedList.Remove(key);
    }

    /// <summary>Tells what is still held.</summary>
    public void Destroy()
    {
        Clean();
        if (sharedList.Count > 0)
            Log.Warn(
                $"SharedSystem#Destroy >>> Not dispose assets! count={sharedList.Count}\n{string.Concat(sharedList.Keys.Select(key => key + "\n"))}"
            );
        sharedList.Clear();
    }
}
