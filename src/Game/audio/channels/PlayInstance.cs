/*
 * Carries one play through two phases: while playOnLoad is set, wishes such as Stop, Pause or
 * SetVolume only change the waiting Params, and afterwards they go to the KAUV sound. Update has
 * to be called regularly, since it notices that the file is ready or has failed, starts the play,
 * and from then on copies the library's state into this object's own. The asset is referenced from
 * the constructor until Finish, which Update reaches when the sound has become invalid, or when
 * the waiting play was stopped or its file failed.
 */
using Engine;
using KAUV;

namespace Vorn.Management.Audio;

/// <summary>One play of a sound, from the wish to its end. While its file still loads it keeps in mind what is asked of it.</summary>
public sealed partial class PlayInstance
{
    public enum State
    {
        None,
        Loading,
        Ready,
        Playing,
        Finished,
        Paused,
    }

    /// <summary>What has been asked of it so far.</summary>
    sealed record Params(float FadeTime, float SeekTime)
    {
        public float Position,
            Pitch,
            Volume = 1;
        public State State = State.Playing;
    }

    /// <summary>
    /// A position of 1 becomes about 0.354 for the library, and -1 becomes about -0.354.
    /// </summary>
    const float kSupressedVolume = 0.5f,
        kPanRange = 0.5f * 0.70710099f;

    readonly KauvSound kauv;
    Params? playOnLoad;
    Action<PlayInstance>? onFinishedCallback;
    State state;

    public PlayInstance(AssetInstance asset)
    {
        (Serial, Asset, kauv) = (SerialNumber.Generate(), asset, asset.Type == AudioType.BGM ? new KauvMusic() : new KauvSound());
        asset.AddReference(Serial);
    }

    /// <summary>The play id.</summary>
    public int Serial { get; }
    public AssetInstance Asset { get; }

    /// <summary>It was asked to go on and does not yet.</summary>
    public bool IsRequestSuspend { get; private set; }
    public bool IsFinished => state == State.Finished;
    public bool IsPaused => state == State.Paused;

    /// <summary>A pause was the last wish, though it may still fade away or load.</summary>
    public bool IsHeldBack { get; private set; }
    public bool IsRunning => !IsFinished && !IsPaused;

    public void Play(float fadeTime, float seekTime, float position, float pitch)
    {
        Asset.Bind(kauv);
        if (kauv.IsPlaying)
            kauv.Stop(0);
        if (API.kauvIsSuspended())
            API.kauvResume();
        kauv.Play(fadeTime, seekTime);
        state = State.Ready;
        Panning(position, 0);
        Pitch(pitch, 0);
    }

    /// <summary>Plays as soon as the file is there.</summary>
    public void PlayOnLoad(float fadeTime, float seekTime, float position, float pitch) =>
        (playOnLoad, state) = (new(fadeTime, seekTime) { Position = position, Pitch = pitch }, State.Loading);

    public void Update()
    {
        if (IsFinished)
            return;
        if (playOnLoad is { } waiting)
        {
            // A play that was stopped while loading also waits here until the file is ready or has
            // failed; only then does it finish and give its reference back.
            if (Asset.HasFailed)
                waiting.State = State.Finished;
            else if (!Asset.IsReady)
                return;
            // This must be null before Play, or Panning, Pitch and SetVolume would write into the
            // waiting values and not reach the sound.
            playOnLoad = null;
            if (waiting.State == State.Finished)
            {
                Finish();
                return;
            }
            Play(waiting.FadeTime, waiting.SeekTime, waiting.Position, waiting.Pitch);
            if (waiting.Volume != 1)
                SetVolume(waiting.Volume, 0);
            // The sound has to be begun before it can be held, so a play that was paused while
            // loading starts and is suspended in the same step, without a fade.
            if (waiting.State == State.Paused)
                Suspend(0);
            return;
        }
        // After Play the state is Ready until one of these cases replaces it; Invalid means that
        // the sound is over.
        switch (kauv.State)
        {
            case SoundState.Paused:
                state = State.Paused;
                break;
            case SoundState.Playing:
                (state, IsRequestSuspend) = (State.Playing, false);
                break;
            case SoundState.Invalid:
                Finish();
                break;
        }
    }

    void Finish()
    {
        state = State.Finished;
        Asset.RemoveReference(Serial);
        // The callback is taken out first, so it runs at most once even if it calls back into this
        // object; by then the play already counts as finished and has let go of its asset.
        var callback = onFinishedCallback;
        onFinishedCallback = null;
        callback?.Invoke(this);
    }

    /// <summary>
    /// Neither branch sets the state, so IsFinished turns true only in a later Update.
    /// </summary>
    public void Stop(float fadeOutTime)
    {
        if (playOnLoad is { } waiting)
            waiting.State = State.Finished;
        else
            kauv.Stop(fadeOutTime);
    }

    public void Pause(bool flag, float fadeTime)
    {
        if (IsFinished)
            return;
        IsHeldBack = flag;
        var target = flag ? State.Paused : State.Playing;
        if (playOnLoad is { } waiting)
        {
            // A stop is final: pausing or resuming afterwards must not bring the play back.
            if (waiting.State != State.Finished)
                waiting.State = target;
            return;
        }
        if (flag)
            Suspend(fadeTime);
        else
            Resume(fadeTime);
        // With a fade the state is left for Update to follow; at 0 it changes here, so IsPaused is
        // right before the next Update.
        if (fadeTime == 0)
            state = target;
    }

    void Suspend(float fadeTime) => kauv.Suspend(fadeTime);

    void Resume(float fadeTime)
    {
        // Cleared when Update sees the sound playing.
        IsRequestSuspend = true;
        kauv.Resume(fadeTime);
    }

    /// <summary>Gives the volume that it had before.</summary>
    public float SetVolume(float volume, float fadeTime)
    {
        float before = playOnLoad?.Volume ?? kauv.Volume;
        if (playOnLoad is { } waiting)
            waiting.Volume = volume;
        else
            kauv.SetVolume(volume, fadeTime);
        return before;
    }

    public void SupressVolume() => SetVolume(kSupressedVolume, 0);

    public void ResumeVolume() => SetVolume(1, 0);

    /// <summary>-1 left, 1 right; nothing ever leaves one ear altogether.</summary>
    public void Panning(float position, float fadeTime)
    {
        if (playOnLoad is { } waiting)
            waiting.Position = position;
        else
            kauv.SetPanning(position * kPanRange, fadeTime);
    }

    public void Pitch(float pitch, float duration)
    {
        if (playOnLoad is { } waiting)
            waiting.Pitch = pitch;
        else
            kauv.SetPitch(pitch, duration);
    }

    /// <summary>1 for what has ended.</summary>
    public float GetPitch() => playOnLoad?.Pitch ?? (kauv.State == SoundState.Invalid ? 1 : kauv.Pitch);

    public float GetElapsedTime() => kauv.ElapsedTime;
}
