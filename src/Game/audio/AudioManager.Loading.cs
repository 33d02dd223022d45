using Vorn.Data.Master;
using Vorn.Management.Audio;

namespace Vorn.Management;

/// What is loaded before it is played.
partial class AudioManager
{
    public IAssetLoadTask RequestLoadSeAsset(int soundId) => RequestLoad(AssetInstance.Get(AudioType.SE, soundId));

    public IAssetLoadTask RequestLoadBGMAsset(int soundId) => RequestLoad(AssetInstance.Get(AudioType.BGM, soundId));

    IAssetLoadTask RequestLoad(AssetInstance asset)
    {
        var task = RequestLoadAsset(asset.GroupName, asset.AssetName);
        asset.StartLoading(task);
        return task;
    }

    public IAssetLoadTask RequestLoadAsset(string assetGroupName, string assetName) =>
        RequestLoadAssets(new Dictionary<string, List<string>> { [assetGroupName] = [assetName] });

    public IAssetLoadTask RequestLoadAssets(IReadOnlyDictionary<string, List<string>> catalogue)
    {
        var loader = new AudioLoader();
        loader.LoadAssets(catalogue);
        ResourceManager.Instance?.SetAssetLoaderTask(loader);
        return loader;
    }

    /// <summary>Everything that menus and battles need at once.</summary>
    public IAssetLoadTask RequestLoadResidentAsset()
    {
        var residents = MasterManager
            .GetList<SeAsset>()
            .Where(s => s.Resident != 0)
            .Select(s => AssetInstance.Get(AudioType.SE, s.Id))
            .ToArray();
        foreach (var asset in residents)
            RequestLoad(asset);
        return RequestLoadAssets(residents.GroupBy(a => a.GroupName).ToDictionary(g => g.Key, g => g.Select(a => a.AssetName).ToList()));
    }

    /// <summary>
    /// Whether waiting for the sound has an end: it is there, or never will be. Nobody waits for what nobody loads, so that begins here if
    /// need be.
    /// </summary>
    public bool AssetIsReady(AudioType type, int masterId)
    {
        if (!isInitialized)
            return true;
        var asset = AssetInstance.Get(type, masterId);
        if (asset.State == AssetInstance.Status.None)
            RequestLoad(asset);
        return !asset.IsLoading;
    }

    public static void LoadTitleBgm() =>
        Bind(static audio =>
        {
            if (HasTitleBgm)
                audio.RequestLoadBGMAsset(TitleBgmId);
        });

    public static bool TitleBgmIsReady() => !IsAvailable || !HasTitleBgm || Instance!.AssetIsReady(AudioType.BGM, TitleBgmId);

    /// <summary>A broken table costs the title its music, not the player his game.</summary>
    static bool HasTitleBgm => MasterManager.GetData<BgmAsset>(TitleBgmId) is not null;

    /// <summary>Lets go of all music, also of what plays.</summary>
    public void RemoveBgmAssetInstance() => AssetInstance.RemoveBgm();
}
