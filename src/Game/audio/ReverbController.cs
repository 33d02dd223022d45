/*
 * Switches the library's effect preset and remembers the chosen one, so that a caller can put back
 * what SelectPreset returns; making a controller already selects kOff and therefore throws while
 * the library is inactive.
 */
using KAUV;

namespace Vorn.Management;

/// <summary>The room that the game is heard in.</summary>
public sealed class ReverbController
{
    public enum PresetID
    {
        /// <summary>
        /// The library counts its presets from 1, so 0 selects none.
        /// </summary>
        kOff,
        kCave,
        kInDoor,
    }

    public sealed class KauvNotAvailableException() : Exception("KAUV が有効になっていません / The sound is not running");

    public const float kDefaultFadeTime = 0.7f;
    PresetID currentPresetID;

    public ReverbController() => SelectPreset(PresetID.kOff, 0);

    /// <summary>Gives the room before.</summary>
    public PresetID SelectPreset(PresetID id, float fade)
    {
        var before = currentPresetID;
        currentPresetID = id;
        if (!API.kauvIsActive())
            throw new KauvNotAvailableException();
        API.kauvSetEffectPreset((int)id, fade);
        return before;
    }
}
