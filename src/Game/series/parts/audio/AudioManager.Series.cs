/*
 * Sets the default volumes and asks channels about their sound; an empty channel answers with
 * length 0 and not paused, and a callback without a sound is dropped.
 */
using Vorn.Management.Audio;

namespace Vorn.Management;

partial class AudioManager
{
    public static void SetUpDefaultVolume() => SetUpVolume(DefaultMasterVolume, DefaultVolume, DefaultVolume);

    /// <summary>Called once when it ends.</summary>
    public void SetOnFinishedCallback(int id, Action<PlayInstance> callback) => seChannel.Get(id)?.SetOnFinishedCallback(callback);

    public float GetPlayLength(BgmChannel channel) => bgmChannel[(int)channel]?.GetPlayLength() ?? 0;

    public bool IsPaused(EnvSeChannel channel) => envSeChannel[(int)channel]?.IsPaused == true;
}
