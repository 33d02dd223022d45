/*
 * Passes bypass and reset to API by handle, dropping the results.
 */
using KAUV;

partial class KauvEffectController
{
    public void SetBypass(bool bypass) => API.kauvEffectSetBypass(heffect_, bypass);

    public void ResetParameters(float fadeTime) => API.kauvEffectResetParameters(heffect_, fadeTime);
}
