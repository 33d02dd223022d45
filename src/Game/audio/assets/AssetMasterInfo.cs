using Vorn.Data.Master;

namespace Vorn.Management.Audio;

/// <summary>What the tables say about one sound.</summary>
public sealed class AssetMasterInfo
{
    public sealed class InvalidAudioAssetException(string message) : Exception(message);

    public AudioType Type { get; }
    public int Index { get; }
    public string GroupName { get; }
    public string AssetName { get; }

    /// <summary>It stays loaded for the whole run.</summary>
    public bool Resident { get; }

    public AssetMasterInfo(AudioType type, int index)
    {
        (Type, Index) = (type, index);
        (GroupName, AssetName, Resident) = type switch
        {
            AudioType.SE or AudioType.ENV => Row<SeAsset>(index) is var s ? (s.SeName, s.AssetName, s.Resident != 0) : default,
            AudioType.BGM => Row<BgmAsset>(index) is var b ? (b.BgmName, b.PlatformAssetName, false) : default,
            _ => throw new InvalidAudioAssetException($"Unexpected Audio Type :{(int)type}"),
        };
    }

    static T Row<T>(int id)
        where T : MasterBase, IMasterRow<T> =>
        MasterManager.GetData<T>(id) ?? throw new InvalidAudioAssetException($"{typeof(T).Name}:{id}");

    public static bool IsResidentSe(int id) => Row<SeAsset>(id).Resident != 0;

    public static IEnumerable<int> GetSeIdList() => MasterManager.GetList<SeAsset>().Select(s => s.Id);

    public static int GetSeNum() => MasterManager.GetList<SeAsset>().Count;

    public static int GetBgmNum() => MasterManager.GetList<BgmAsset>().Count;
}
