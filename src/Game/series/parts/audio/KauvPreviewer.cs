/*
 * Tells whether any sound kept for the asset is playing; an asset without an entry gives false.
 */
using Engine;
using KAUV;

partial class KauvPreviewer
{
    public bool IsPlaying(TextAsset soundAsset) =>
        bankDict.TryGetValue(soundAsset, out var data) && data.Sounds.Exists(s => API.kauvSoundGetState(s) == SoundState.Playing);
}
