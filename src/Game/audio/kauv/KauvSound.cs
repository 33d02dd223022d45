/*
 * Makes a sound from a bank, keeps its handle and passes later commands and questions on to the
 * library with it. SetAssetParams has to give the bank before Play; Play then makes a flat or a
 * placed sound, stores its handle in hsound_ and starts it. Whatever is set or asked afterwards
 * concerns that newest sound only.
 */
using System.Numerics;
using Engine;
using KAUV;

/// <summary>Plays the sound of a bank. Each play begins a new one; the object goes on with that, and the one before plays to its end.</summary>
public partial class KauvSound
{
    /// <summary>Where the bank comes from.</summary>
    public enum EReadMode
    {
        TextAsset,
        PackagedFolder,
        ExternalStorage,
    }

    /// <summary>Stands where a node would, for whoever moves the sound.</summary>
    public sealed class DisguiseBehaviour
    {
        /// <summary>
        /// A field and not a property, so that a single coordinate can be set in place. Writing it
        /// moves nothing by itself: the library hears of it through Play or SendPosition.
        /// </summary>
        public Vector3 position;
    }

    /// <summary>
    /// The sound handle is 0 until the first Play, and each Play overwrites it.
    /// </summary>
    protected ulong hbank_,
        hsound_;

    public TextAsset? KauvSoundFile { get; set; }
    public string StreamingFilePath { get; set; } = "";
    public int SoundNumber { get; set; }
    public bool PlayOnStart { get; set; }
    public EReadMode ReadMode { get; set; }

    /// <summary>It is heard from its place, by whoever listens there.</summary>
    public bool Is3DSound { get; set; }
    public DisguiseBehaviour transform { get; } = new();

    /// <summary>The ranges below count, not those that everything has.</summary>
    public bool UseEditor3DParam { get; set; }
    /// <summary>
    /// Between the inner and this range the volume falls in a straight line: with 30 and 10, a
    /// sound 20 away has (30 - 20) / (30 - 10) = 0.5.
    /// </summary>
    public float AudibleRange { get; set; } = 30;
    public float InnerRange { get; set; } = 10;
    /// <summary>
    /// With 0 and an inner range of 10, a sound 5 away keeps half of its lean to one side; with 1
    /// it keeps all of it.
    /// </summary>
    public float InteriorFactor { get; set; }
    /// <summary>
    /// Half of it counts upwards and half downwards: with 4, a listener 3 above the sound is taken
    /// as 1 above it.
    /// </summary>
    public float YThickness { get; set; }

    /// <summary>
    /// "_null_" appears only in TextAsset mode without a file; in the other modes the path is given
    /// as it is, even if empty.
    /// </summary>
    public string AssetName => ReadMode != EReadMode.TextAsset ? StreamingFilePath : KauvSoundFile?.Name ?? "_null_";

    public SoundState State => API.kauvSoundGetState(hsound_);
    public bool IsPlaying => State == SoundState.Playing;
    public float Volume
    {
        get
        {
            API.kauvSoundGetVolume(hsound_, out float volume);
            return volume;
        }
        set => SetVolume(value, 0);
    }
    public float Pitch
    {
        get
        {
            API.kauvSoundGetPitch(hsound_, out float pitch);
            return pitch;
        }
        set => SetPitch(value, 0);
    }
    public float SwitchValue
    {
        get
        {
            API.kauvSoundGetSwitchValue(hsound_, out float value);
            return value;
        }
        set => API.kauvSoundSetSwitchValue(hsound_, value);
    }
    public float NowSourceVolume
    {
        get
        {
            API.kauvSoundGetNowSourceVolume(hsound_, out float volume);
            return volume;
        }
    }
    public float PlayLength
    {
        get
        {
            API.kauvSoundGetPlayLength(hsound_, out float seconds);
            return seconds;
        }
    }
    public virtual float ElapsedTime
    {
        get
        {
            API.kauvSoundGetElapsedTime(hsound_, out float seconds);
            return seconds;
        }
    }

    public void SetAssetParams(TextAsset? asset, ulong hbank) => (KauvSoundFile, hbank_) = (asset, hbank);

    public virtual void Play(float fadeTime, float seekTime)
    {
        // The ranges go in with the making, and so does the place, so no SendPosition is needed on
        // this way. If the layout is not active, the library stops a placed sound again and gives
        // handle 0.
        if (Is3DSound && UseEditor3DParam)
            API.kauvLayCreateDynamicSoundObjectWithDetailParam(
                out hsound_,
                hbank_,
                SoundNumber,
                new()
                {
                    audibleRange = AudibleRange,
                    innerRange = InnerRange,
                    interiorFactor = InteriorFactor,
                    pos = transform.position,
                    yThickness = YThickness,
                }
            );
        else
            Create(API.kauvLayCreateDynamicSoundObject, (out h, bank, number, id) =>
                API.kauvBankCreateSound(bank, out h, number, externalID: id)
            );
        API.kauvSoundPlay(hsound_, fadeTime, seekTime);
    }

    /// <summary>
    /// One shape for the library's makers, so that Create can choose between them; the flat ones
    /// order their parameters differently and are wrapped in a lambda.
    /// </summary>
    protected delegate int Maker(out ulong h, ulong bank, int number, ulong externalID);

    /// <summary>A new sound, with a place in the world or without.</summary>
    protected void Create(Maker placed, Maker flat)
    {
        (Is3DSound ? placed : flat)(out hsound_, hbank_, SoundNumber, Define.KAUV_INVALID_EXTERNAL_ID);
        // A placed sound is made at the origin, so its real place must follow before it starts. It
        // is no move, or it would be heard gliding there.
        if (Is3DSound)
            SendPosition(isMove: false);
    }

    /// <summary>
    /// With isMove the change is spread over a short time, without it the sound is there at once. A
    /// sound made without a place is left as it is.
    /// </summary>
    void SendPosition(bool isMove) =>
        API.kauvSoundSetPosition(hsound_, transform.position.X, transform.position.Y, transform.position.Z, isMove);

    public void Stop(float fadeOutTime) => API.kauvSoundStop(hsound_, fadeOutTime);

    public void Suspend(float fadeOutTime) => API.kauvSoundSuspend(hsound_, fadeOutTime);

    public void Resume(float fadeInTime) => API.kauvSoundResume(hsound_, fadeInTime);

    public void SetVolume(float volume, float fadeTime) => API.kauvSoundSetVolume(hsound_, volume, fadeTime);

    public void SetPitch(float pitch, float fadeTime) => API.kauvSoundSetPitch(hsound_, pitch, fadeTime);

    public void SetPanning(float pan, float fadeTime) => API.kauvSoundSetPanning(hsound_, pan, fadeTime);

    public void SetZeroone(int slot, float zeroone, float fadeTime) => API.kauvSoundSetZeroOne(hsound_, slot, zeroone, fadeTime);
}
