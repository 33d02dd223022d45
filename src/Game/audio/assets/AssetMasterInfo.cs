/*
 * Looks up the table row for a type and index once, in the constructor, and keeps its group, file
 * name and residency as read-only values; an unknown type or a missing row throws
 * InvalidAudioAssetException, so no instance exists without a row.
 */
using Vorn.Data.Master;

namespace Vorn.Management.Audio;

/// <summary>What the tables say about one sound.</summary>
public sealed partial class AssetMasterInfo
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
        switch (type)
        {
            // Both types read the same rows, so SE 5 and ENV 5 name the same file.
            case AudioType.SE or AudioType.ENV:
                var sound = Row<SeAsset>(index);
                (GroupName, AssetName, Resident) = (sound.SeName, sound.AssetName, sound.Resident != 0);
                break;
            // Resident keeps its default of false here, so music can be put aside once nobody
            // plays it.
            case AudioType.BGM:
                var music = Row<BgmAsset>(index);
                (GroupName, AssetName) = (music.BgmName, music.PlatformAssetName);
                break;
            default:
                throw new InvalidAudioAssetException($"Unexpected Audio Type :{(int)type}");
        }
    }

    static T Row<T>(int id)
        where T : MasterBase, IMasterRow<T> =>
        MasterManager.GetData<T>(id) ?? throw new InvalidAudioAssetException($"the table '{T.Table.Name}' has no row {id}");
}
