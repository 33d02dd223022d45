using KAUV;

/// <summary>Plays to the beat of a piece of music.</summary>
public class KauvInstrument : KauvSound
{
    /// <summary>Without one it begins at once.</summary>
    public KauvMusic? OwnerMusic { get; set; }
    public KauvSyncType SyncType { get; set; } = KauvSyncType.NEXT_UNIT;

    /// <summary>Half steps above its own pitch.</summary>
    public int Tone { get; set; }

    public override void Play(float fadeTime, float seekTime) => Play(OwnerMusic, SyncType, Tone, fadeTime);

    public void Play(KauvMusic? music, KauvSyncType syncType, int tone, float fadeTime)
    {
        Create(API.kauvLayCreateDynamicInstrumentObject, (out h, bank, number, id) =>
            API.kauvBankCreateInstrument(bank, out h, number, id)
        );
        API.kauvInstrumentPlay(hsound_, music?.Handle ?? Define.KAUV_INVALID_HANDLE, syncType, tone, fadeTime);
    }

    public float PlaySec => API.kauvInstrumentGetPlaySec(hsound_);
    public float QuantizedPlaySec => API.kauvInstrumentGetQuantizedPlaySec(hsound_);
    public Timing QuantizedTiming => API.kauvInstrumentGetQuantizedTiming(hsound_);
}
