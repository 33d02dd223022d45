using Engine;

namespace KAUV;

/// One playing of a sound.
partial class API
{
    /// <summary>How much a lowpass takes that is switched on without a value.</summary>
    const float LowpassDefault = 0.5f;

    static Sound Sound(ulong h) => new((int)h);

    static int Tell<T>(ulong h, T value, out T dest)
    {
        dest = value;
        return Result(kauvSoundGetState(h) != SoundState.Invalid);
    }

    public static int kauvSoundPlay(ulong h, float fadeInTime, float seekTime) => Result(Sound(h).Play(fadeInTime, seekTime));

    public static int kauvSoundStop(ulong h, float fadeOutTime) => Result(Sound(h).Stop(fadeOutTime));

    public static int kauvSoundSuspend(ulong h, float fadeOutTime) => Result(Sound(h).Pause(fadeOutTime));

    public static int kauvSoundResume(ulong h, float fadeInTime) => Result(Sound(h).Resume(fadeInTime));

    public static SoundState kauvSoundGetState(ulong h) => Sound(h).State;

    public static ulong kauvSoundGetParentBankHandle(ulong h) =>
        Sound(h).Bank is { } bank ? banks.FirstOrDefault(b => b.Value == bank).Key : 0;

    public static int kauvSoundGetElapsedTime(ulong h, out float dest) => Tell(h, (float)Sound(h).Elapsed, out dest);

    public static int kauvSoundGetPlayLength(ulong h, out float dest) => Tell(h, (float)Sound(h).Length, out dest);

    public static int kauvSoundSetVolume(ulong h, float vol, float fadeTime) => Result(Sound(h).SetVolume(vol, fadeTime));

    public static int kauvSoundGetVolume(ulong h, out float volume) => Tell(h, Sound(h).Volume, out volume);

    /// <summary>What is heard of it in this moment.</summary>
    public static int kauvSoundGetNowSourceVolume(ulong h, out float volume) => Tell(h, Sound(h).Loudness, out volume);

    public static int kauvSoundSetPitch(ulong h, float pitch, float fadeTime = 0) => Result(Sound(h).SetPitch(pitch, fadeTime));

    public static int kauvSoundGetPitch(ulong h, out float pitch) => Tell(h, Sound(h).Pitch, out pitch);

    public static int kauvSoundSetPanning(ulong h, float pan, float fadeTime) => Result(Sound(h).SetPan(pan, fadeTime));

    /// <summary>There are speakers to the left and right only.</summary>
    public static int kauvSoundGetPanning(ulong h, out float pan, out float frpan, out float udpan)
    {
        frpan = udpan = 0;
        return Tell(h, Sound(h).Pan, out pan);
    }

    /// <summary>0 lets everything through, 1 only what comes through a wall.</summary>
    public static int kauvSoundSetLowpassValue(ulong h, float value, float fadeTime = 0) => Result(Sound(h).SetMuffled(value, fadeTime));

    public static int kauvSoundGetLowpassValue(ulong h, out float value) => Tell(h, Sound(h).Muffled, out value);

    public static int kauvSoundSetEnableLowpass(ulong h, bool enable) =>
        Result(
            Sound(h)
                .SetMuffled(
                    !enable ? 0
                    : Sound(h).Muffled is > 0 and var set ? set
                    : LowpassDefault
                )
        );

    public static int kauvSoundGetEnableLowpass(ulong h, out bool enable) => Tell(h, Sound(h).Muffled > 0, out enable);

    // Every change is smooth, always.
    public static int kauvSoundSetPanSmoothing(ulong h, bool enable) => Result(enable);

    public static int kauvSoundSetVolumeSmoothing(ulong h, bool enable) => Result(enable);

    public static int kauvSoundGetPanSmoothing(ulong h, out bool enable) => Tell(h, true, out enable);

    public static int kauvSoundGetVolumeSmoothing(ulong h, out bool enable) => Tell(h, true, out enable);

    // No bank has values that could be turned from outside.
    public static int kauvSoundSetZeroOne(ulong h, int slot, float zeroone, float fadeTime = 0) => Failed;

    public static int kauvSoundGetZeroOne(ulong h, int slot, out float zeroone)
    {
        zeroone = 0;
        return Failed;
    }

    public static int kauvSoundSetSwitchValue(ulong h, float value) => Failed;

    public static int kauvSoundGetSwitchValue(ulong h, out float value)
    {
        value = 0;
        return Failed;
    }
}
