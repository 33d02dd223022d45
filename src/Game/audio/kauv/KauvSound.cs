using Engine;
using KAUV;

/// <summary>Plays one bank. Each play begins a new sound; the object goes on with that one.</summary>
public class KauvSound
{
    ulong bank, sound;

    public TextAsset? KauvSoundFile { get; private set; }
    public string AssetName => KauvSoundFile?.Name ?? "_null_";
    public ulong Handle => sound;
    public SoundState State => API.kauvSoundGetState(sound);
    public bool IsPlaying => State == SoundState.Playing;
    public float Volume { get => API.kauvSoundGetVolume(sound); set => SetVolume(value, 0); }
    public float Pitch { get => API.kauvSoundGetPitch(sound); set => SetPitch(value, 0); }
    public float PlayLength => API.kauvSoundGetPlayLength(sound);
    public float ElapsedTime => API.kauvSoundGetElapsedTime(sound);

    public void SetAssetParams(TextAsset? asset, ulong hbank) => (KauvSoundFile, bank) = (asset, hbank);

    public void Play(float fadeTime, float seekTime)
    {
        API.kauvBankCreateSound(bank, out sound);
        API.kauvSoundPlay(sound, fadeTime, seekTime);
    }
    public void Stop(float fadeOutTime) => API.kauvSoundStop(sound, fadeOutTime);
    public void Suspend(float fadeOutTime) => API.kauvSoundSuspend(sound, fadeOutTime);
    public void Resume(float fadeInTime) => API.kauvSoundResume(sound, fadeInTime);
    public void SetVolume(float volume, float fadeTime) => API.kauvSoundSetVolume(sound, volume, fadeTime);
    public void SetPitch(float pitch, float fadeTime) => API.kauvSoundSetPitch(sound, pitch, fadeTime);
    public void SetPanning(float pan, float fadeTime) => API.kauvSoundSetPanning(sound, pan, fadeTime);
}

/// <summary>Plays music.</summary>
public class KauvMusic : KauvSound;
