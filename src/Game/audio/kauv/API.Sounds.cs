/*
 * Carries out what the game asks of a single sound by turning its handle into the mixer's Sound on
 * the spot, so nothing is kept here between calls. Commands pass the mixer's yes or no through
 * Result, which makes 0 or Failed of it. Getters of mixer values go through Tell, which hands out
 * the value and asks for the state to see whether the handle still stands for a sound.
 */
using Engine;

namespace KAUV;

/// One playing of a sound.
partial class API
{
    static Sound Sound(ulong h) => new((int)h);

    /// <summary>
    /// The value is read before this runs, so dest is filled even when the result is Failed; only
    /// the result tells whether it counts.
    /// </summary>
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

    public static int kauvSoundGetElapsedTime(ulong h, out float dest) => Tell(h, (float)Sound(h).Elapsed, out dest);

    public static int kauvSoundGetPlayLength(ulong h, out float dest) => Tell(h, (float)Sound(h).Length, out dest);

    public static int kauvSoundSetVolume(ulong h, float vol, float fadeTime) => Result(Sound(h).SetVolume(vol, fadeTime));

    public static int kauvSoundGetVolume(ulong h, out float volume) => Tell(h, Sound(h).Volume, out volume);

    /// <summary>What is heard of it in this moment.</summary>
    public static int kauvSoundGetNowSourceVolume(ulong h, out float volume) => Tell(h, Sound(h).Loudness, out volume);

    public static int kauvSoundSetPitch(ulong h, float pitch, float fadeTime = 0) => Result(Sound(h).SetPitch(pitch, fadeTime));

    public static int kauvSoundGetPitch(ulong h, out float pitch) => Tell(h, Sound(h).Pitch, out pitch);

    public static int kauvSoundSetPanning(ulong h, float pan, float fadeTime) => Result(Sound(h).SetPan(pan, fadeTime));

    // No bank has values that could be turned from outside.
    public static int kauvSoundSetZeroOne(ulong h, int slot, float zeroone, float fadeTime = 0) => Failed;

    public static int kauvSoundSetSwitchValue(ulong h, float value) => Failed;

    /// <summary>
    /// An out value must be set, so it is 0 beside the Failed; KauvSound.SwitchValue drops the
    /// result and thus reads 0.
    /// </summary>
    public static int kauvSoundGetSwitchValue(ulong h, out float value)
    {
        value = 0;
        return Failed;
    }
}
