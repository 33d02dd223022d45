using Engine;
using Misc;

namespace Vorn.Management.Audio;

/// <summary>The older version of a piece of music.</summary>
static class OriginalBgm
{
    const string kOriginalBgmAssetAdditionalName = "_original.";

    /// <summary>The title's own list comes first, then a file that is called like the new one. Without either, the new one stays.</summary>
    public static (string Group, string Name) Find(string group, string name)
    {
        if (Array.Find(MiscAssetDescAccessor.Desc?.original_bgm_settings ?? [], s => s.last_bgm_asset_name == name) is { } setting)
            return (setting.group_name, setting.original_bgm_asset_name);
        string older = name.IndexOf('.') is >= 0 and var dot ? name[..dot] + kOriginalBgmAssetAdditionalName + name[(dot + 1)..] : name;
        return (group, Assets.Table.Find(group, older) is null ? name : older);
    }
}
