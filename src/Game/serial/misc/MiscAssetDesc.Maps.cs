using Engine;

namespace Misc;

/// What the story changes on maps.
partial class MiscAssetDesc
{
    public MapFootAttribute[] map_foot_attribute = [];
    public MapReplaceBgmId[] map_replace_bgm_id_table = [];
    public FloorDamageInfo[] floor_damage_information = [];
    public PitEntityList[] pit_entity_list = [];
    public IgnoreMasterTresureBoxTypeData[] add_tresurebox_data_list = [];
    public GpsPointExtensionData[] gps_point_extension_data_list = [];
    public SkyboxSpriteAssets skybox = new();

    /// <summary>Assets that the field never lets go.</summary>
    public AssetGroupElement[] extra_field_resident_sprite_assets = [],
        extra_field_resident_text_assets = [];
}

/// <summary>Ground that becomes another one, such as ice on which ships stop.</summary>
[JsonRecord]
public sealed partial class MapFootAttribute
{
    public int map_id;
    public FootConversions[] data = [];
}

[JsonRecord]
public sealed partial class FootConversions
{
    public int foot_id;
    public FootConversion[] data = [];
}

/// <summary>The new ground, from one flag of the story until another one.</summary>
[JsonRecord]
public sealed partial class FootConversion
{
    public int start_flag,
        end_flag,
        foot_id;
}

/// <summary>Other music for a map, as the story goes on.</summary>
[JsonRecord]
public sealed partial class MapReplaceBgmId
{
    public int map_id;
    public MapSenarioBgmId[] bgm_replace_table = [];
}

/// <summary>The music from a flag of the story on.</summary>
[JsonRecord]
public sealed partial class MapSenarioBgmId
{
    public int senario_number_or_later,
        replace_bgm_id;
}

/// <summary>How bad ground hurts on a map.</summary>
[JsonRecord]
public sealed partial class FloorDamageInfo
{
    public int map_id,
        effect_type;

    /// <summary>It takes a part of all HP, not a number.</summary>
    public bool fixed_damage_ratio;
}

/// <summary>Tiles that give pitfalls away to those who can see them.</summary>
[JsonRecord]
public sealed partial class PitEntityList
{
    public int map_id;
    public int[] tile_anim_region_entity_id_list = [];
}

/// <summary>A chest that no table lists; its flag tells whether it was opened.</summary>
[JsonRecord]
public sealed partial class IgnoreMasterTresureBoxTypeData
{
    public int gps_area_id,
        tresure_type,
        target_category,
        target_flag;
}

/// <summary>A mark of the small map, from one flag of the story until another one.</summary>
[JsonRecord]
public sealed partial class GpsPointExtensionData
{
    public int gps_point_id,
        start_flag,
        end_flag;
}

/// <summary>Skies for the world from above.</summary>
[JsonRecord]
public sealed partial class SkyboxSpriteAssets
{
    public string group = "";
    public SkyboxSpriteData[] data = [];
}

[JsonRecord]
public sealed partial class SkyboxSpriteData
{
    public string name = "";

    /// <summary>Flags of the story between which this one is seen over its land; without them it takes a scene.</summary>
    public int from,
        until;

    /// <summary>The cells over which it is seen then; the sky is as always elsewhere.</summary>
    public int left,
        top,
        right,
        bottom;
    public SkyboxSpriteList sprites = new();
}

[JsonRecord]
public sealed partial class SkyboxSpriteList
{
    public string skybox = "",
        skyfog = "",
        fogtex = "";
}

[JsonRecord]
public sealed partial class AssetGroupElement
{
    public string group = "";
    public string[] assets = [];
}
