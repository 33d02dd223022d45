/*
 * Stops, pauses, bends and queries sounds that have already begun. Effects are found in seChannel
 * by the id that PlaySe gave; music and surroundings are found by channel number, and share the
 * static helpers for stopping, suspending and resuming. SuspendAll and ResumeAll belong together:
 * the first notes in suspendedInstances which plays it touched, and the second lets those go on
 * and forgets the note. The pitch saved when music stops is used by the next play that asks to
 * restore it.
 */
using Vorn.Management.Audio;

namespace Vorn.Management;

/// Changes what plays. Where nothing plays, nothing happens.
partial class AudioManager
{
    // One effect, by its play id

    public void Stop(int id, float fadeOutTime = 0) => seChannel.Get(id)?.Stop(fadeOutTime);

    public void Suspend(int se, float fadeTime = 0) => seChannel.Get(se)?.Pause(true, fadeTime);

    public void Resume(int se, float fadeTime = 0) => seChannel.Get(se)?.Pause(false, fadeTime);

    public void SetVolumeSe(int id, float volume, float fadeTime = 0) => seChannel.Get(id)?.SetVolume(volume, fadeTime);

    public void Panning(int id, float position, float duration = 0) => seChannel.Get(id)?.Panning(position, duration);

    public void Pitch(int id, float pitch, float duration = 0) => seChannel.Get(id)?.Pitch(pitch, duration);

    /// <summary>
    /// The comparison with true makes an id that is no longer known count as not paused.
    /// </summary>
    public bool IsPaused(int id) => seChannel.Get(id)?.IsPaused == true;

    /// <summary>
    /// An unknown id gives null, which is not equal to false, so it counts as not playing. IsPaused
    /// is not asked.
    /// </summary>
    public bool IsPlaying(int id) => seChannel.Get(id)?.IsFinished == false;

    // The channels of the music

    /// <summary>Its pitch can be kept for a piece that takes its place.</summary>
    public void Stop(BgmChannel channel, float fadeOutTime = 0, bool isSavePitch = false)
    {
        // Read before the stop takes the piece off its channel. With nothing on the channel, the
        // pitch saved earlier stays.
        if (isSavePitch && bgmChannel[(int)channel] is { } music)
            savedBgmPitch = music.GetPitch();
        Stop(bgmChannel, (int)channel, fadeOutTime);
    }

    /// <summary>True when nobody had done so before: only then it is the caller's to let it go on.</summary>
    public bool Suspend(BgmChannel channel, float fadeTime = 0)
    {
        var music = bgmChannel[(int)channel];
        // Must be taken before the pause below, which can change the answer. An empty channel
        // gives false, so its caller has nothing to resume.
        bool isNew = music is { IsHeldBack: false };
        Suspend(music, fadeTime);
        return isNew;
    }

    public void Resume(BgmChannel channel, float fadeTime = 0) => Resume(bgmChannel[(int)channel], fadeTime);

    public void Pitch(BgmChannel channel, float pitch, float duration = 0) => bgmChannel[(int)channel]?.Pitch(pitch, duration);

    public bool IsPaused(BgmChannel channel) => bgmChannel[(int)channel]?.IsPaused == true;

    public bool IsPlaying(BgmChannel channel) => bgmChannel[(int)channel]?.IsFinished == false;

    /// <summary>
    /// 0 stands for an empty channel; ChangeMusic relies on it to know whether to begin a piece
    /// again.
    /// </summary>
    public int GetPlayingBgmId(BgmChannel channel) => bgmChannel[(int)channel]?.Asset.MasterId ?? 0;

    public float GetElapsedTime(BgmChannel channel) => bgmChannel[(int)channel]?.GetElapsedTime() ?? 0;

    // Those of the surroundings

    public void Stop(EnvSeChannel channel, float fadeOutTime = 0) => Stop(envSeChannel, (int)channel, fadeOutTime);

    public void Suspend(EnvSeChannel channel, float fadeTime = 0) => Suspend(envSeChannel[(int)channel], fadeTime);

    public void Resume(EnvSeChannel channel, float fadeTime = 0) => Resume(envSeChannel[(int)channel], fadeTime);

    public void Pitch(EnvSeChannel channel, float pitch, float duration = 0) => envSeChannel[(int)channel]?.Pitch(pitch, duration);

    public bool IsPlaying(EnvSeChannel channel) => envSeChannel[(int)channel]?.IsFinished == false;

    public int GetPlayingEnvSeId(EnvSeChannel channel) => envSeChannel[(int)channel]?.Asset.MasterId ?? 0;

    static void Stop(StaticChannelController set, int channel, float fadeOutTime)
    {
        // The play has to be fetched before the channel is cleared. From then on the channel's
        // methods no longer reach it, even while it fades.
        set[channel]?.Stop(fadeOutTime);
        set.RemoveFromChannel(channel);
    }

    static void Suspend(PlayInstance? play, float fadeTime)
    {
        // Skips an empty channel, and a play that is already paused unless a suspend is still
        // requested on it.
        if (play is { IsPaused: false } or { IsRequestSuspend: true })
            play.Pause(true, fadeTime);
    }

    static void Resume(PlayInstance? play, float fadeTime)
    {
        // Leaves a play alone that nobody holds back, so resuming twice does no harm.
        if (play is { IsHeldBack: true })
            play.Pause(false, fadeTime);
    }

    // Many at once

    Dictionary<AudioType, HashSet<int>>? suspendedInstances;

    /// <summary>
    /// Goes by the row of the sound, not by play id, so it ends all plays of that sound at once.
    /// </summary>
    public void StopSeByMasterId(int masterId, float fadeOutTime = 0) => seChannel.StopAll(fadeOutTime, i => i.Asset.MasterId == masterId);

    /// <summary>
    /// Not noted in suspendedInstances; ResumeAllSE is the counterpart.
    /// </summary>
    public void SuspendAllSE(float fadeTime = 0) => seChannel.SuspendAll(fadeTime);

    /// <summary>
    /// Takes whatever effect is held back, also those that SuspendAll or a single Suspend stopped.
    /// </summary>
    public void ResumeAllSE(float fadeTime = 0) => seChannel.ResumeAll(fadeTime, i => i.IsHeldBack);

    public void StopAllSuspendedSe(float fadeTime = 0)
    {
        seChannel.StopAll(fadeTime, i => i.IsPaused);
        // The stopped effects must not be looked for again, so ResumeAll may find no entry for SE.
        suspendedInstances?.Remove(AudioType.SE);
    }

    /// <summary>For a pause: effects stand still, music and surroundings go on at half their volume. What begins afterwards is heard as ever.</summary>
    public void SuspendAll()
    {
        suspendedInstances ??= [];
        Remember(AudioType.BGM, bgmChannel.SupressAllChannels());
        Remember(AudioType.ENV, envSeChannel.SupressAllChannels());
        Remember(AudioType.SE, seChannel.SuspendAll());
        void Remember(AudioType type, IEnumerable<int> ids)
        {
            // A second SuspendAll before ResumeAll adds to the note: {3, 5} and then {8} make {3,
            // 5, 8}. Replacing it would leave 3 and 5 held back.
            if (!suspendedInstances.TryAdd(type, [.. ids]))
                suspendedInstances[type].UnionWith(ids);
        }
    }

    public void ResumeAll()
    {
        if (suspendedInstances is not { } suspended)
            return;
        // Music and surroundings can be indexed directly, since SuspendAll enters both and nothing
        // removes them; only SE needs the lookup that may fail.
        bgmChannel.ResumeAllSupressedChannels(suspended[AudioType.BGM]);
        envSeChannel.ResumeAllSupressedChannels(suspended[AudioType.ENV]);
        // Serial is the id that PlaySe returned, so effects begun after the pause are not touched.
        if (suspended.TryGetValue(AudioType.SE, out var effects))
            seChannel.ResumeAll(0, i => effects.Contains(i.Serial));
        // Makes a second ResumeAll do nothing, and the next SuspendAll start with an empty note.
        suspendedInstances = null;
    }
}
