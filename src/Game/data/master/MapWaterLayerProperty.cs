/*
 * Holds the water settings of one layer, with defaults for whatever a map leaves unset.
 * MapWaterGroupProperty fills one instance with the general settings, then clones it for each
 * layer and parses that layer's own properties over the copy.
 */
using Engine;

namespace Vorn.Data.Master;

/// <summary>How the water of a layer looks; the members are named as in the map's editor.</summary>
public sealed class MapWaterLayerProperty
{
    public string noise_texture_name = "",
        normal_small_texture_name = "",
        normal_large_texture_name = "",
        pattern_texture_name = "";
    public float scroll_speed_x,
        scroll_speed_y;
    public float noise_speed = 0.05f,
        noise_aspect_ratio = 0.1f,
        noise_magnification = 1;
    public float normal_map_scroll_speed_x = -0.01f,
        normal_map_scroll_speed_y = 0.01f,
        normal_map_speed_scale = 2;
    public float highlight_cutoff_threshold = 1.235f,
        highlight_intensity = 25,
        reflection_intensity = 0.25f;
    public bool use_custom_water_color,
        unified_water_depth_alpha;
    public Color custom_water_color = new(0.01f, 0.02f, 0.2f),
        condensing_pattern_color = Color.White;
    public float water_blend_ratio = 0.2f,
        base_color_saturation = 1,
        base_color_brightness = 1,
        water_depth_level;
    public float condensing_pattern_speed = 1,
        condensing_pattern_scale = 4,
        condensing_pattern_intensity = 0.05f;
    public float falling_fluctuation_speed = 0.4f,
        falling_fluctuation_height = 4,
        falling_speed = 0.04f,
        falling_splash_length = 0.16f;

    /// <summary>
    /// A shallow copy is enough to part the layers: parsing assigns the copy's own fields, and
    /// strings cannot be changed in place, so the general settings stay as they were.
    /// </summary>
    public MapWaterLayerProperty Clone() => (MapWaterLayerProperty)MemberwiseClone();
}
