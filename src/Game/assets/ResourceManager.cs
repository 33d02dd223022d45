using System.Runtime.CompilerServices;
using Engine;
using Vorn.Systems.Effect;

namespace Vorn.Management;

/// <summary>
/// Assets by group and key. Whoever needs one requests it, asks once a frame whether it is complete, and fetches it. A load that failed is
/// complete, too: its fetch gives nothing, and the log tells once what it was and who wanted it.
/// </summary>
public sealed partial class ResourceManager : SingletonComponent<ResourceManager>
{
    readonly TaskMachine loaderTaskMachine = new(TaskRunType.DynamicParallel);

    protected override int Rank => Ranks.ResourceManager;

    /// <summary>There is a list of all assets; without it nothing can be asked for by name.</summary>
    public static bool IsInitAddressed => Assets.Table.Groups.Count > 0;

    public bool IsAssetGroup(string groupName) => Assets.Table.Groups.Contains(groupName);

    public bool IsExist(string groupName, string assetName) => Assets.Table.Find(groupName, assetName) is not null;

    public IReadOnlyCollection<string> GetAssetKeys(string groupName) => Assets.Table.Keys(groupName);

    /// <summary>
    /// The address of an asset. A key that its group lacks is an error, even in a question; a group that is not there has an empty address,
    /// which no load finds.
    /// </summary>
    public static string GetPath(string groupName, string assetName) =>
        Assets.Table.Find(groupName, assetName)
        ?? (
            Assets.Table.Groups.Contains(groupName)
                ? throw new FileNotFoundException(
                    $"アセットパスが見つかりませんでした (group:{groupName}, assetKey:{assetName}) / No such asset",
                    assetName
                )
                : ""
        );

    /// <summary>By address. The kind of the first request wins, and whoever asks again waits for the same load.</summary>
    public void LoadAssetBundle<T>(string address, string? asker = null)
        where T : class => Assets.Load<T>(address, asker);

    /// <summary>False when the group has no such key; only an asset that is not optional is missed aloud.</summary>
    public bool RequestLoadAssetBundle<T>(string groupName, string assetName, bool optional = false, [CallerFilePath] string asker = "")
        where T : class
    {
        try
        {
            LoadAssetBundle<T>(GetPath(groupName, assetName), $"{Path.GetFileNameWithoutExtension(asker)} as {groupName}/{assetName}");
            return true;
        }
        catch (FileNotFoundException e)
        {
            if (optional)
                Log.Info(
                    $"アセットのパス（groupName = {groupName}, assetName = {assetName}) は存在しなかったので、読み込みをスキップします / No such asset; it is left out"
                );
            else
                LogManager.Instance.LogError(
                    LogManager.Tag.General,
                    $"{e.Message}\nアセットのパス取得に失敗しています（groupName = {groupName}, assetName = {assetName})。コンテンツをビルドし直してください。 / No such asset; build the content anew"
                );
            return false;
        }
    }

    public void RequestGroupLoadAssetBundle(string groupName, [CallerFilePath] string asker = "")
    {
        foreach (string key in GetAssetKeys(groupName))
            RequestLoadAssetBundle<object>(groupName, key, asker: asker);
    }

    public bool CheckLoadAssetCompleted(string address) => Assets.IsDone(address);

    public bool CheckLoadAssetCompleted(string groupName, string assetName) => CheckLoadAssetCompleted(GetPath(groupName, assetName));

    public bool CheckGroupLoadAssetCompleted(string groupName)
    {
        foreach (string key in GetAssetKeys(groupName))
            if (!CheckLoadAssetCompleted(groupName, key))
                return false;
        return true;
    }

    /// <summary>The loaded asset; nothing, and a warning, while it still loads or when it is of another kind.</summary>
    public T? GetAssetData<T>(string groupName, string assetName)
        where T : class => GetAssetData<T>(GetPath(groupName, assetName));

    public T? GetAssetData<T>(string address)
        where T : class
    {
        if (!Assets.IsDone(address))
        {
            Log.Warn($"ResourceManager#GetAsset : ({address}) Loading is incomplete.");
            return null;
        }
        var asset = Assets.Load<T>(address).Result;
        if (asset is null && Assets.Load<object>(address).Result is not null)
            LogManager.Instance.LogWarning(LogManager.Tag.General, $"ResourceManager#GetAsset : ({address}) Type is different");
        return asset;
    }

    /// <summary>Whoever else uses it. What still loads is dropped when it comes.</summary>
    public void DestroyAsset(string address) => Assets.Release(address);

    public void DestroyAsset(string groupName, string assetName) => DestroyAsset(GetPath(groupName, assetName));

    /// <summary>Unloads a scene.</summary>
    public void DestoryAssetScene(string groupName, string assetName)
    {
        if (CheckLoadAssetCompleted(groupName, assetName))
            DestroyAsset(groupName, assetName);
        else
            Log.Warn($"There is no scene {groupName}/{assetName} to unload");
    }

    /// <summary>Releases a whole group but for the keys to keep.</summary>
    public void DestroyGroupAsset(string groupName, ICollection<string>? keeps = null)
    {
        foreach (string key in GetAssetKeys(groupName))
            if (keeps?.Contains(key) != true)
                DestroyAsset(groupName, key);
    }

    /// <summary>Steps a loader once a frame until it needs no more.</summary>
    public void SetAssetLoaderTask(IAssetLoadTask task) => loaderTaskMachine.RequestTask(TaskManager.CreateTask(task.UpdateLoad));

    protected override void OnUpdate() => loaderTaskMachine.UpdateProcess();

    protected override void OnWake()
    {
        base.OnWake();
        if (Instance == this)
            Assets.Arrived += OnArrived;
    }

    protected override void OnTeardown()
    {
        Assets.Arrived -= OnArrived;
        base.OnTeardown();
    }

    static void OnArrived(string address, object asset)
    {
        if (asset is Template effect && IsEffectTemplate(address))
            EffectVertexColorDictionary.Instance.AttachmentVertexColor(effect);
    }

    /// <summary>The templates of effects lie in a folder of their own.</summary>
    static bool IsEffectTemplate(string address) => address.IndexOf("EffectPrefab", StringComparison.Ordinal) > 0;
}
