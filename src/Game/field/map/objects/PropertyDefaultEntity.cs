namespace Vorn.Map;

/// <summary>A thing that stands on the map: a sign, a barrel, a statue.</summary>
public class PropertyDefaultEntity(MapObjectProperty property) : PropertyTalk(property)
{
    public const string AssetNameDefault = "Default_00";

    public int AssetId { get; set; } = property.asset_id;

    /// <summary>Null for a thing without looks.</summary>
    public string? AssetGroupName { get; set; } = property.asset_id >= 1 ? property.GetAssetName().Group : null;
    public string? AssetName { get; set; } = property.asset_id >= 1 ? AssetNameDefault : null;
    public bool Collision { get; set; } = property.collision;
    public bool IsBackground { get; set; } = property.background;
    public bool IsFront { get; set; } = property.front ?? false;

    /// <summary>What stays whole when it is stretched, in pixels; the largest number says nothing.</summary>
    public int v_top_height = property.v_top_height,
        v_center_height = property.v_center_height,
        v_bottom_height = property.v_bottom_height,
        h_right_width = property.h_right_width,
        h_center_width = property.h_center_width,
        h_left_width = property.h_left_width;
    public int custom_width = property.width,
        custom_height = property.height;
}

/// <summary>A thing that moves on its place: a flag, a windmill.</summary>
public class PropertyDefaultAnimEntity : PropertyDefaultEntity
{
    public bool PlayOnAwake { get; set; }

    /// <summary>Its sprites; those who take it for a still thing see the name of one.</summary>
    public new string AssetName { get; set; }

    /// <summary>Other than still things, it stands in front when nothing is said.</summary>
    public new bool IsFront { get; set; }
    public int ZOffset { get; set; }
    public bool IsSplit { get; set; }
    public bool Building { get; set; }

    public PropertyDefaultAnimEntity(MapObjectProperty property)
        : base(property)
    {
        (AssetGroupName, AssetName) = property.GetAssetName();
        (PlayOnAwake, IsFront, Building) = (property.play_on_awake, property.front ?? true, property.building);
        ZOffset = IsFront && property.zoffset < 0 ? 2 : property.zoffset;
        IsSplit = !Building && property.split == true;
        BirdviewPuppet &= !Building;
    }
}

/// <summary>A chest, or something that lies about.</summary>
public class PropertyTresureBox(MapObjectProperty property) : PropertyDefaultEntity(property)
{
    public int ContentId { get; set; } = property.content_id;
    public int ContentNum { get; set; } = property.content_num;
    public int FlagId { get; set; } = property.flag_id;

    /// <summary>It is gone once it was taken.</summary>
    public bool PickUp { get; set; } = property.pick_up;
}
