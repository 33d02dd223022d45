/*
 * Draws a reset button and one button for each preset, and marks the choice with an arrow. OnStart
 * fills the list; the arrow follows the last click here and is not read back from the sound.
 */
using System.Numerics;

/// <summary>The rooms that all can be heard in.</summary>
public sealed partial class KauvEffectPresetGUIController : GUIPanel
{
    const int Rows = 15;

    readonly KauvEffectPresetList presetList_ = new();
    int currentPresetIndex_ = -1;

    protected override void OnStart() => presetList_.Iniatilize();

    protected override void OnGUI()
    {
        var size = new Vector2(300, 24);
        if (DrawButton(new(32, 8), size, "reset effet"))
        {
            currentPresetIndex_ = -1;
            KauvEffectPresetList.ResetEffectPreset(0);
        }
        for (int n = 0; n < presetList_.Count; n++)
            if (DrawButton(Place(n), size, $"set effet : {presetList_[n]!.Name}"))
            {
                currentPresetIndex_ = n;
                presetList_.SetEffectPreset(presetList_[n]!.Name, 0);
            }
        DrawLabel(currentPresetIndex_ < 0 ? new(16, 10) : Place(currentPresetIndex_) + new Vector2(-16, 2), 24, "▶");
    }

    /// <summary>
    /// Columns fill downwards: preset 17 has 17 / 15 = 1 and 17 % 15 = 2, so it stands at (364,
    /// 104).
    /// </summary>
    static Vector2 Place(int preset) => new(32 + 332 * (preset / Rows), 40 + 32 * (preset % Rows));
}
