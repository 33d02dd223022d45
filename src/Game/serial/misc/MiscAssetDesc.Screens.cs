using Engine;

namespace Misc;

/// What screens, texts and music have beyond their tables.
partial class MiscAssetDesc
{
    /// <summary>Groups whose first picture the title shows.</summary>
    public string[] title_preload_character_assets = [];
    public StaticMessageTag[] static_message_tags = [];

    /// <summary>The picture by which the player sets the brightness.</summary>
    public string brightness_settings_image_name = "";
    public OriginalBgmSetting[] original_bgm_settings = [];
    public LibraryMonsterFilter[] library_monster_filter = [];
    public LibraryMapReplaceBgmId[] libraray_map_replace_bgm_id_table = [];
}

/// <summary>A word in messages that always stands for the same message.</summary>
[JsonRecord]
public sealed partial class StaticMessageTag
{
    public string key = "",
        val = "";
}

/// <summary>The older music for a piece.</summary>
[JsonRecord]
public sealed partial class OriginalBgmSetting
{
    public string last_bgm_asset_name = "",
        original_bgm_asset_name = "",
        group_name = "";
}

/// <summary>How a monster stands where it lives, and what stands before it.</summary>
[JsonRecord]
public sealed partial class LibraryMonsterFilter
{
    public int monster_id,
        offset_x,
        offset_y;
    public FilterAssetIdList[] filter_asset_id = [];
}

[JsonRecord]
public sealed partial class FilterAssetIdList
{
    public int monster_asset_id,
        offset_x,
        offset_y;
    public bool is_front,
        is_grayout;
}

[JsonRecord]
public sealed partial class LibraryMapReplaceBgmId
{
    public int map_id,
        bgm_id;
}
