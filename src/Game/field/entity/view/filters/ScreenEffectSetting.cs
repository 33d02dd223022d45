namespace Vorn.Map.Filter;

/// <summary>How the whole picture of the field is bent and coloured. Maps and scripts name the members letter for letter.</summary>
public class ScreenEffectSetting
{
    public string normalmap_texture_name = "",
        affected_texture_name = "";
    public float distortion_strength;
    public bool use_raster,
        use_magnetic_effect,
        auto_scroll,
        use_wave,
        specify_wave_dest_cell,
        apply_change_saturation;
    public int wave_dest_cell_x,
        wave_dest_cell_y;
    public float raster_time_scale = 1,
        frequency = 1,
        amplitude,
        h_speed,
        v_speed;
    public float wave_interval,
        wave_max_scale,
        wave_min_scale,
        wave_time_scale;
    public float sepia_ratio,
        vignette_scale,
        blur_ratio,
        saturation_value;
    public float magnetic_h_scale,
        magnetic_time_scale,
        magnetic_interval,
        magnetic_move_scale,
        magnetic_interval_time;
}
