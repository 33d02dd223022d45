using Common;
using Vorn.Map.Filter;

namespace Vorn.Map;

/// <summary>A value of a screen effect that a script lets grow when it brings the effect in.</summary>
public sealed record ScreenEffectTask(string Name, float Min, float Max, Easing.Fuction? Ease);

/// <summary>A screen effect that scripts know by its number.</summary>
public sealed record ScreenEffectPreset(ScreenEffectTask[] Task, ScreenEffectSetting Setting);

/// <summary>The screen effects of scripts: heat, memory, warp and daze.</summary>
public sealed class ScreenEffectPresetData
{
    public const int kWarpEffectPresetNum = 2;

    readonly ScreenEffectPreset[] presets =
    [
        new(
            [new("amplitude", 0, .5f, Easing.EaseInQuad)],
            new()
            {
                distortion_strength = 3,
                use_raster = true,
                raster_time_scale = .5f,
                frequency = 10,
            }
        ),
        new([new("sepia_ratio", 0, 1, Easing.EaseInQuad)], new()),
        new(
            [new("distortion_strength", 4.2f, 0, Easing.EaseInExpo)],
            new()
            {
                normalmap_texture_name = "ScreenEffect_Normal_Wave",
                use_wave = true,
                wave_interval = 5,
                wave_max_scale = 10,
                wave_time_scale = 1.05f,
            }
        ),
        new(
            [new("amplitude", 0, 5, Easing.EaseInQuad), new("blur_ratio", 0, 1, Easing.EaseInQuad)],
            new()
            {
                use_raster = true,
                raster_time_scale = 2,
                frequency = 10,
            }
        ),
    ];

    ScreenEffectPresetData() { }

    static readonly Kept<ScreenEffectPresetData> own = new(static () => new());
    public static ScreenEffectPresetData Instance => own.Value;

    public ScreenEffectPreset[] GetScreenEffectPresetData() => presets;

    /// <summary>Where the warp begins: in a cell, or in the middle of the screen.</summary>
    public void ChangeWaveCenterPos(bool isNotScreenCenter, int centerCellX, int centerCellY)
    {
        var warp = presets[kWarpEffectPresetNum].Setting;
        (warp.specify_wave_dest_cell, warp.wave_dest_cell_x, warp.wave_dest_cell_y) = (isNotScreenCenter, centerCellX, centerCellY);
    }
}
