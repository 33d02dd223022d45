using Vorn.Management;
using static Vorn.Management.AudioManager;

namespace Vorn.UI;

/// <summary>Plays a tune to its end and, after a breath, the next one or the same again.</summary>
public sealed class TunePlayer
{
    enum State
    {
        Idle,
        Playing,
        Paused,
        Breath,
        Stopped,
    }

    const float usualVolume = .5f,
        fadeTime = 5,
        breathTime = 2;

    readonly BgmType setVersion = SystemConfig.Instance.BgmType;
    State state;
    float time,
        volume,
        breath;

    public Tune? Current { get; private set; }
    public bool IsPlaying => state == State.Playing;

    /// <summary>The next tune follows; otherwise the same one begins again.</summary>
    public bool GoesOn { get; set; }

    /// <summary>Hears of a tune that nobody has chosen: it follows on another one.</summary>
    public Action<Tune>? Followed { get; init; }

    /// <summary>All of a version, in their order.</summary>
    public required Func<BgmType, List<Tune>> Tunes { get; init; }

    /// <summary>Plays it; the one that sounds is paused, and goes on where it was.</summary>
    public void Press(Tune tune)
    {
        if (tune == Current && state is State.Playing or State.Breath)
            Stop();
        else if (tune == Current && state == State.Paused)
        {
            AudioManager.Bind(audio => audio.PlayBgm(tune.MusicId));
            SetState(State.Playing);
        }
        else if (tune == Current && state == State.Stopped && GoesOn)
            Step(1, tune); // it had come to its end
        else
            Start(tune);
    }

    /// <summary>Until somebody presses again.</summary>
    public void Stop()
    {
        if (state == State.Playing)
        {
            AudioManager.Bind(static audio => audio.Suspend(BgmChannel.Primary));
            SetState(State.Paused);
        }
        else if (state == State.Breath)
            SetState(State.Stopped);
    }

    /// <summary>To the one behind or before, around the ends, past those that the player has not heard.</summary>
    public void Step(int by, Tune from)
    {
        var tunes = Tunes((Current ?? from).Version);
        int index = tunes.IndexOf(Current ?? from);
        for (int i = 0; i < tunes.Count; i++)
        {
            index = (index + by + tunes.Count) % tunes.Count;
            if (!tunes[index].IsKnown)
                continue;
            Start(tunes[index]);
            Followed?.Invoke(tunes[index]);
            return;
        }
    }

    void Start(Tune tune)
    {
        ForgetTime();
        Current = tune;
        volume = usualVolume;
        AudioManager.Bind(audio =>
        {
            audio.Stop(BgmChannel.Primary);
            Use(audio, tune.Version);
            audio.SetVolume(KauvCategory.BGM, volume);
            audio.PlayBgm(tune.MusicId);
        });
        SetState(State.Playing);
    }

    static void Use(AudioManager audio, BgmType version)
    {
        if (SystemConfig.Instance.BgmType == version)
            return;
        audio.RemoveBgmAssetInstance();
        SystemConfigManager.Instance.TryMusic(version);
    }

    void SetState(State next)
    {
        state = next;
        Current?.IsSounding = IsPlaying;
    }

    void ForgetTime()
    {
        time = 0;
        Current?.ShownTime = Current.Length;
        Current?.IsSounding = false;
    }

    /// <summary>Once a frame.</summary>
    public void Update(float seconds)
    {
        if (Current is not { } tune)
            return;
        if (state == State.Playing)
        {
            tune.ShownTime = time += seconds;
            if (tune.FadesOut ? IsFaded(tune, seconds) : time > tune.Length)
                End();
        }
        else if (state == State.Breath && (breath += seconds) >= breathTime)
        {
            if (GoesOn)
                Step(1, tune);
            else
                Start(tune);
        }
    }

    bool IsFaded(Tune tune, float seconds)
    {
        if (time < tune.Length - fadeTime)
            return false;
        volume -= usualVolume / fadeTime * seconds;
        AudioManager.Bind(audio => audio.SetVolume(KauvCategory.BGM, Math.Max(0, volume)));
        return volume <= 0;
    }

    void End()
    {
        AudioManager.Bind(static audio => audio.Stop(BgmChannel.Primary));
        ForgetTime();
        breath = 0;
        SetState(State.Breath);
    }

    /// <summary>Leaves the music as the player has set it.</summary>
    public void Leave()
    {
        ForgetTime();
        SetState(State.Stopped);
        AudioManager.Bind(audio =>
        {
            audio.Stop(BgmChannel.Primary);
            Use(audio, setVersion);
        });
        SetUpVolume();
    }
}
