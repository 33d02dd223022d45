/*
 * Sets volume and pitch of the whole mix through API; the MasterVolume setter acts only while
 * IsActive, SetMasterVolume without asking.
 */
using KAUV;

partial class KauvInitializer
{
    public static float MasterVolume
    {
        get => API.kauvGetMasterVolume();
        set
        {
            if (IsActive)
                SetMasterVolume(value, 0);
        }
    }

    public static void SetMasterVolume(float volume, float fadetime) => API.kauvSetMasterVolume(volume, fadetime);

    public static void SetMasterPitch(float pitch, float fadetime) => API.kauvSetMasterPitch(pitch, fadetime);
}
