using Engine;
using KAUV;

namespace Vorn.Management.Audio;

/// <summary>
/// The bank of one sound. It is made when the sound first plays and given back when nobody plays it any more; the file stays at hand
/// for a while, so that a sound that comes again needs no new load.
/// </summary>
public sealed class AssetInstance
{
    public enum Status
    {
        None,
        Loading,
        Ready,
        Cached,
        Failed,
    }

    const int kCacheNum = 16;
    static readonly Kept<Dictionary<string, AssetInstance>> keptInstances = new(static () => []);
    static Dictionary<string, AssetInstance> instances => keptInstances.Value;
    static readonly Kept<List<AssetInstance>> keptCaches = new(static () => []);
    static List<AssetInstance> caches => keptCaches.Value; // the oldest first

    readonly AssetMasterInfo master;
    readonly List<int> referred = [];
    TextAsset? assetData;
    bool wasPlayed;

    AssetInstance(AssetMasterInfo master)
    {
        this.master = master;
        (GroupName, AssetName) = (master.GroupName, master.AssetName);
        if (Type == AudioType.BGM && SystemConfig.Instance.BgmType == AudioManager.BgmType.Original)
            (GroupName, AssetName) = OriginalBgm.Find(GroupName, AssetName);
    }

    public AudioType Type => master.Type;
    public int MasterId => master.Index;
    public bool IsResident => master.Resident;
    public string GroupName { get; }
    public string AssetName { get; }
    public IAssetLoadTask? LoadTask { get; private set; }
    public Status State { get; private set; }
    public bool IsReady => State == Status.Ready;
    public bool IsLoading => State == Status.Loading;

    /// <summary>The file is missing or broken; whoever waits for it need not go on.</summary>
    public bool HasFailed => State == Status.Failed;
    public string InstanceKey => GenerateInstanceKey(Type, MasterId);

    /// <summary>0 when there is none.</summary>
    public ulong Bank { get; private set; }
    public int RefCount => referred.Count;

    public static string GenerateInstanceKey(AudioType type, int index) => $"{type}{index}";

    /// <summary>The one instance of this sound. An AssetMasterInfo.InvalidAudioAssetException tells that no table has it.</summary>
    public static AssetInstance Get(AudioType type, int index)
    {
        string key = GenerateInstanceKey(type, index);
        if (instances.TryGetValue(key, out var known))
            return known;
        if (caches.Find(c => c.InstanceKey == key) is not { } cached)
            return instances[key] = new(new(type, index));
        caches.Remove(cached);
        cached.State = Status.Ready;
        return instances[key] = cached;
    }

    public void StartLoading(IAssetLoadTask task)
    {
        if (State is Status.None or Status.Failed)
            (LoadTask, State) = (task, Status.Loading);
    }

    public void FinishLoading(TextAsset? data)
    {
        (assetData, State) = (data, data is null ? Status.Failed : Status.Ready);
        LoadTask?.Dispose();
        LoadTask = null;
        if (IsResident)
            CreateBank(); // so it answers at once the first time, too
    }

    void CreateBank()
    {
        if (Bank != 0 || assetData is not { } data)
            return;
        API.kauvCreateBank(out ulong bank, data);
        Bank = bank;
    }

    /// <summary>Binds a sound to the bank, which is made if need be.</summary>
    public void Bind(KauvSound sound)
    {
        CreateBank();
        sound.SetAssetParams(assetData, Bank);
    }

    public void AddReference(int serial) => referred.Add(serial);

    public void RemoveReference(int serial)
    {
        referred.Remove(serial);
        wasPlayed = true;
    }

    /// <summary>Takes over what has been loaded, and puts aside what nobody plays any more. What was only loaded ahead stays until it is played.</summary>
    public static void UpdateAll()
    {
        foreach (var (_, asset) in instances)
            if (asset.IsLoading && asset.LoadTask?.IsCompleted() != false)
                asset.FinishLoading(AssetSet.Get<TextAsset>(asset.GroupName, asset.AssetName));
            else if (asset is { IsResident: false, RefCount: 0, IsReady: true, wasPlayed: true })
                asset.Cache();
    }

    void Cache()
    {
        if (caches.Count == kCacheNum)
        {
            caches[0].Kill();
            caches.RemoveAt(0);
        }
        DestroyBank();
        instances.Remove(InstanceKey);
        caches.Add(this);
        (State, wasPlayed) = (Status.Cached, false);
    }

    void DestroyBank()
    {
        API.kauvBankDestroy(Bank);
        Bank = 0;
    }

    /// <summary>Ends what plays from it and lets the file go.</summary>
    void Kill()
    {
        DestroyBank();
        if (Assets.Table.Find(GroupName, AssetName) is { } address)
            Assets.Release(address);
        FinishLoading(null); // whoever still waits for it learns that it will not come
    }

    /// <summary>Lets go of all music, also of what plays.</summary>
    public static void RemoveBgm()
    {
        Remove(a => a.Type == AudioType.BGM);
        FlushCache();
    }

    /// <summary>Lets go of all that neither plays nor is resident.</summary>
    public static void FlushCache()
    {
        foreach (var cached in caches)
            cached.Kill();
        caches.Clear();
        Remove(a => a is { IsResident: false, RefCount: 0, IsLoading: false });
    }

    /// <summary>Lets go of everything.</summary>
    internal static void Clear()
    {
        Remove(_ => true);
        FlushCache();
    }

    static void Remove(Predicate<AssetInstance> which)
    {
        foreach (var (key, asset) in instances)
            if (which(asset))
            {
                asset.Kill();
                instances.Remove(key);
            }
    }
}
