using Engine;
namespace Misc;

/// What the story changes on maps.
partial class MiscAssetDesc
{
    public MapFootAttribute[] map_foot_attribute = [];
    public MapReplaceBgmId[] map_replace_bgm_id_table = [];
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
    public int start_flag, end_flag, foot_id;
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
    public int senario_number_or_later, replace_bgm_id;
}
