/*
 * Copies the library's presets into a list, so that a room can be chosen by name and passed on as
 * its number. Iniatilize has to run first, while the library is active; until then no name is
 * found.
 */
using Engine;
using KAUV;

/// <summary>The rooms that sounds can be heard in.</summary>
public sealed partial class KauvEffectPresetList
{
    readonly List<EffectPresetInfo> presets = [];

    public int Count => presets.Count;
    public EffectPresetInfo? this[int index] => presets.ElementAtOrDefault(index);

    public void Iniatilize()
    {
        if (API.kauvIsActive())
            presets.AddRange(API.GetEffectPresetInfo());
        else
            Log.Error("KauvEffectPresetList.Initialize() Kauv is NOT active!");
    }

    public static void ResetEffectPreset(float fadeTime) => API.kauvSetEffectPreset(-1, fadeTime);

    /// <summary>
    /// An unknown name changes nothing, and the room that was set stays.
    /// </summary>
    public void SetEffectPreset(string name, float fadeTime)
    {
        if (presets.Find(p => p.Name == name) is { } preset)
            API.kauvSetEffectPreset(preset.Number, fadeTime);
    }
}
