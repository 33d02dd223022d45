/*
 * Hands the chosen effect preset and its fade to API.
 */
using KAUV;

partial class KauvEffectPresetList
{
    public static void SetEffectPreset(int index, float fadeTime) => API.kauvSetEffectPreset(index, fadeTime);
}
