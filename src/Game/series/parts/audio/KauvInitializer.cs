/*
 * Hands master volume and pitch, with their fades, on to API.
 */
using KAUV;

partial class KauvInitializer
{
    public static void SetMasterVolume(float volume, float fadetime) => API.kauvSetMasterVolume(volume, fadetime);

    public static void SetMasterPitch(float pitch, float fadetime) => API.kauvSetMasterPitch(pitch, fadetime);
}
