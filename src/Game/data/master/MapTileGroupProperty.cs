using Engine;
using Vorn.Map;
namespace Vorn.Data.Master;

/// <summary>How a map's picture is bent and coloured; the members are named as in the map's editor.</summary>
public sealed class MapTileGroupProperty
{
    public string normalmap_texture_name = "", affected_texture_name = "";
    public float distortion_strength;
    public bool use_raster, use_magnetic_effect, auto_scroll, use_wave, specify_wave_dest_cell, apply_change_saturation;
    public int wave_dest_cell_x, wave_dest_cell_y;
    public float raster_time_scale = 1, frequency = 1, amplitude, h_speed, v_speed;
    public float wave_interval, wave_max_scale, wave_min_scale, wave_time_scale;
    public float sepia_ratio, vignette_scale, blur_ratio, saturation_value;
    public float magnetic_h_scale, magnetic_time_scale, magnetic_interval, magnetic_move_scale, magnetic_interval_time;
    public Color backdrop = Color.Black;

    public MapTileGroupProperty(IEnumerable<TileMapCustomPropertyData>? customProperties) => MapUtility.ParseTileMapCustomPropertyData(this, customProperties);

    public IEnumerable<string> LoadTextureList => new[] { normalmap_texture_name, affected_texture_name }.Where(name => name != "");

    /// <summary>Whether there is anything to see of it.</summary>
    public bool IsActive => use_wave || use_raster || auto_scroll || use_magnetic_effect || apply_change_saturation || sepia_ratio > 0;
}
