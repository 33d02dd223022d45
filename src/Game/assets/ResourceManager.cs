using Engine;
namespace Vorn.Management;

/// <summary>
/// Assets by group and key. Whoever needs one requests it, asks once a frame whether it is complete, and fetches it. A load that failed is
/// complete, too: its fetch gives nothing.
/// </summary>
public sealed partial class ResourceManager : SingletonComponent<ResourceManager>
{
    readonly TaskMachine loaderTaskMachine = new(TaskRunType.DynamicParallel);

    protected override int Rank => Ranks.ResourceManager;

    public bool IsAssetGroup(string groupName) => Assets.Table.Groups.Contains(groupName);
    public bool IsExist(string groupName, string assetName) => Assets.Table.Find(groupName, assetName) is not null;
    public IReadOnlyCollection<string> GetAssetKeys(string groupName) => Assets.Table.Keys(groupName);

    /// <summary>The address of an asset. A key that the table lacks is an error, even in a question.</summary>
    public static string GetPath(string groupName, string assetName) =>
        Assets.Table.Find(groupName, assetName) ?? throw new FileNotFoundException($"アセットパスが見つかりませんでした (group:{groupName}, assetKey:{assetName})", assetName);

    /// <summary>False when the table has no such key; only an asset that is not optional is missed aloud.</summary>
    public bool RequestLoadAssetBundle<T>(string groupName, string assetName, bool optional = false) where T : class
    {
        if (Assets.Table.Find(groupName, assetName) is { } address)
        {
            Assets.Load<T>(address);
            return true;
        }
        if (!optional) LogManager.Instance.LogError(LogManager.Tag.General, $"アセットのパス取得に失敗しています（groupName = {groupName}, assetName = {assetName})");
        return false;
    }

    public void RequestGroupLoadAssetBundle(string groupName)
    {
        foreach (string key in GetAssetKeys(groupName)) Assets.Load<object>(GetPath(groupName, key));
    }

    public bool CheckLoadAssetCompleted(string groupName, string assetName) => Assets.IsDone(GetPath(groupName, assetName));

    public bool CheckGroupLoadAssetCompleted(string groupName)
    {
        foreach (string key in GetAssetKeys(groupName)) if (!CheckLoadAssetCompleted(groupName, key)) return false;
        return true;
    }

    /// <summary>The loaded asset; nothing, and a warning, while it still loads or when it is of another kind.</summary>
    public T? GetAssetData<T>(string groupName, string assetName) where T : class
    {
        string address = GetPath(groupName, assetName);
        if (Assets.IsDone(address)) return Assets.Get<T>(address);
        Log.Warn($"ResourceManager#GetAsset : ({address}) Loading is incomplete.");
        return null;
    }

    public void DestroyAsset(string groupName, string assetName) => Assets.Release(GetPath(groupName, assetName));

    /// <summary>Releases a whole group but for the keys to keep.</summary>
    public void DestroyGroupAsset(string groupName, ICollection<string>? keeps = null)
    {
        foreach (string key in GetAssetKeys(groupName)) if (keeps?.Contains(key) != true) DestroyAsset(groupName, key);
    }

    /// <summary>Steps a loader once a frame until it needs no more.</summary>
    public void SetAssetLoaderTask(IAssetLoadTask task) => loaderTaskMachine.RequestTask(TaskManager.CreateTask(task.UpdateLoad));

    protected override void OnUpdate() => loaderTaskMachine.UpdateProcess();
}
