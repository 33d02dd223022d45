using Engine;

namespace Vorn.Map;

/// <summary>How a picture lies behind or before the map; the members are named as in the map's editor.</summary>
public sealed class MapSceneryProperty
{
    /// <summary>The number at the end of the layer's name.</summary>
    public int id;
    public string tex_asset_group = "",
        textures = "",
        mask_asset_group = "",
        mask_asset = "",
        opaque_shader = "",
        transparent_shader = "";
    public bool auto_scroll,
        h_manual_scroll,
        v_manual_scroll;
    public float h_speed,
        v_speed,
        h_manual_speed_scale = 1,
        v_manual_speed_scale = 1;
    public int width,
        height;

    /// <summary>What stays whole when it is repeated, in pixels; the largest number says nothing.</summary>
    public int v_top_height,
        v_center_height = int.MaxValue,
        v_bottom_height,
        h_right_width,
        h_center_width = int.MaxValue,
        h_left_width;

    /// <summary>From 1 on: the layer is an effect, not a picture.</summary>
    public int asset_id;
    public bool active = true,
        front,
        screen_effect,
        use_far_clip,
        zero_clip = true;
    public int blend_type,
        pivot_type;
    public bool h_pivot_center,
        v_pivot_middle,
        fit_screen_width,
        fit_screen_height,
        use_shade;
    public float shade_distance,
        shade_time_scale;

    public Color ocean_surface_base_color = Color.FromBytes(8, 18, 89),
        ocean_surface_add_color = Color.FromBytes(83, 83, 255);
    public float ocean_whitecap_intensity = .72f,
        ocean_tidal_speed_bias = .08f,
        ocean_subsolar_point_x = .994f,
        ocean_subsolar_point_y = .672f,
        ocean_subsolar_radius = 1.86f,
        ocean_river_blend_bias = 1;

    /// <summary>The camera of the effect, once there is one.</summary>
    public int CameraId { get; set; }
    public MapConstants.LoopType LoopType { get; }

    public MapSceneryProperty(string name, MapConstants.LoopType loopType, IEnumerable<TileMapCustomPropertyData>? properties)
    {
        string mark = name.Contains(MapConstants.NearBgLayerName) ? MapConstants.NearBgLayerName : MapConstants.FarBgLayerName;
        if (name.Contains(mark) && int.TryParse(name.Replace(mark, ""), out int number))
            id = number;
        LoopType = loopType;
        MapUtility.ParseTileMapCustomPropertyData(this, properties);
    }

    /// <summary>The names of further pictures.</summary>
    public IEnumerable<string> TextureNames => textures.Split(',').Where(t => t != "");
}
