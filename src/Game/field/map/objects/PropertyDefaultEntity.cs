namespace Vorn.Map;

/// <summary>A thing that stands on the map: a sign, a barrel, a statue.</summary>
public class PropertyDefaultEntity(MapObjectProperty property) : PropertyTalk(property)
{
    public const string AssetNameDefault = "Default_00";

    public int AssetId { get; set; }
    /// <summary>Null for a thing without looks.</summary>
    public string? AssetGroupName { get; set; }
    public string? AssetName { get; set; }
    public bool Collision { get; set; }
    public bool IsBackground { get; set; }
    public bool IsFront { get; set; }
    /// <summary>What stays whole when it is stretched, in pixels; the largest number says nothing.</summary>
    public int v_top_height, v_center_height, v_bottom_height, h_right_width, h_center_width, h_left_width;
    public int custom_width, custom_height;

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        AssetId = property.asset_id;
        if (AssetId >= 1) (AssetGroupName, AssetName) = (property.GetAssetName().Group, AssetNameDefault);
        (Collision, IsBackground, IsFront) = (property.collision, property.background, property.front ?? false);
        (v_top_height, v_center_height, v_bottom_height) = (property.v_top_height, property.v_center_height, property.v_bottom_height);
        (h_right_width, h_center_width, h_left_width) = (property.h_right_width, property.h_center_width, property.h_left_width);
        (custom_width, custom_height) = (property.width, property.height);
    }
}

/// <summary>A thing that moves on its place: a flag, a windmill.</summary>
public class PropertyDefaultAnimEntity(MapObjectProperty property) : PropertyDefaultEntity(property)
{
    public bool PlayOnAwake { get; set; }
    /// <summary>Its sprites; those who take it for a still thing see the name of one.</summary>
    public new string AssetName { get; set; } = "";
    /// <summary>Other than still things, it stands in front when nothing is said.</summary>
    public new bool IsFront { get; set; }
    public int ZOffset { get; set; }
    public bool IsSplit { get; set; }
    public bool Building { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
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
    public int ContentId { get; set; }
    public int ContentNum { get; set; }
    public int FlagId { get; set; }
    /// <summary>It is gone once it was taken.</summary>
    public bool PickUp { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (ContentId, ContentNum, FlagId, PickUp) = (property.content_id, property.content_num, property.flag_id, property.pick_up);
    }
}
