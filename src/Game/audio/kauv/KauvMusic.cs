using KAUV;

/// <summary>Plays music, which knows its sections, modes and beat.</summary>
public class KauvMusic : KauvSound
{
    public int EditorStreamCount { get; set; } = 2;
    public override int StreamCount => EditorStreamCount;

    public override void Play(float fadeTime, float seekTime)
    {
        Create();
        API.kauvSoundPlay(hsound_, fadeTime, seekTime);
    }

    public void Play(int sectionIndex, int modeIndex, float fadeTime, float seekTime)
    {
        Create();
        API.kauvMusicPlayFrom(hsound_, sectionIndex, modeIndex, fadeTime, seekTime);
    }

    public void PlayFrom(int sectionIndex, KauvTiming timing, float fadeInTime, int modeIndex)
    {
        if (Is3DSound)
            throw new InvalidOperationException("KauvMusic::PlayFrom(sectionIndex, timing) is not implemented in 3D sound");
        Create();
        API.kauvMusicPlayFromTiming(hsound_, timing.Bar, timing.Beat, timing.Unit, fadeInTime, sectionIndex, modeIndex);
    }

    void Create() =>
        Create(API.kauvLayCreateDynamicMusicObject, (out h, bank, number, id) =>
            API.kauvBankCreateMusic(bank, out h, number, externalID: id)
        );

    // Sections

    public void SetNextSecton(int sectionIndex) => API.kauvMusicSetNextSection(hsound_, sectionIndex);

    public void SetNextSecton(string sectionName) => API.kauvMusicSetNextSectionByName(hsound_, sectionName);

    public void SetNextSectonAndTiming(
        int sectionIndex,
        int bar,
        int beat,
        int unit,
        float fadeInOffset,
        float fadeInTime,
        bool useTransitionEffect
    ) => API.kauvMusicSetNextSectionAndTiming(hsound_, sectionIndex, bar, beat, unit, fadeInOffset, fadeInTime, useTransitionEffect);

    public void SetNextSectonAndTiming(
        string sectionName,
        int bar,
        int beat,
        int unit,
        float fadeInOffset,
        float fadeInTime,
        bool useTransitionEffect
    ) => API.kauvMusicSetNextSectionAndTimingByName(hsound_, sectionName, bar, beat, unit, fadeInOffset, fadeInTime, useTransitionEffect);

    public void JumpTo(int sectionIndex, int bar, int beat, int unit) => API.kauvMusicJumpTo(hsound_, sectionIndex, bar, beat, unit);

    public void SyncTo(int sectionIndex, float fadeInTime) => API.kauvMusicSyncTo(hsound_, sectionIndex, fadeInTime);

    public void SyncTo(string sectionName, float fadeInTime) => API.kauvMusicSyncToByName(hsound_, sectionName, fadeInTime);

    /// <summary>The other music must be ready to play.</summary>
    public void SetNextMusic(KauvMusic music, int sectionIndex, int modeIndex) =>
        API.kauvMusicSetNextMusic(hsound_, music.hsound_, sectionIndex, modeIndex);

    public int NumSections => API.kauvGetNumSections(hsound_);
    public int SectionIndex => API.kauvMusicGetSectionIndex(hsound_);
    public int NextSectionIndex => API.kauvMusicGetNextSectionIndex(hsound_);

    public string GetSectionName(int index) => API.kauvGetSectionName(hsound_, out string name, index) < 0 ? "NULL" : name;

    public KAUV_TRANSITION_STATE TransitionState => API.kauvMusicGetTransitionState(hsound_);
    public float TransitionPlaySec => API.kauvMusicGetTransitionPlaySec(hsound_);

    // Modes and layers

    public void SetMode(int modeIndex) => API.kauvMusicSetMode(hsound_, modeIndex);

    public void SetMode(string modeName) => API.kauvMusicSetModeByName(hsound_, modeName);

    public void BlendMode(int modeIndex, float rate, float fadeTime) => API.kauvMusicBlendMode(hsound_, modeIndex, rate, fadeTime);

    public void BlendMode(string modeName, float rate, float fadeTime) => API.kauvMusicBlendModeByName(hsound_, modeName, rate, fadeTime);

    public void SetLayerVolume(int index, float volume, float fadeTime) => API.kauvMusicSetLayerVolume(hsound_, index, volume, fadeTime);

    public int NumModes => API.kauvGetNumModes(hsound_);
    public int NumLayers => API.kauvGetNumLayers(hsound_);
    public int ModeIndex => API.kauvMusicGetModeIndex(hsound_);

    public string GetModeName(int index) => API.kauvGetModeName(hsound_, out string name, index) < 0 ? "NULL" : name;

    public KAUV_MODE_STATE ModeState => API.kauvMusicGetModeState(hsound_);

    // Time

    public float PlaySec => API.kauvMusicGetPlaySec(hsound_);
    public override float ElapsedTime => PlaySec;
    public float MusicalTime => API.kauvMusicGetMusicalTime(hsound_);
    public Timing Just => API.kauvMusicGetJust(hsound_);
    public Timing Near => API.kauvMusicGetNear(hsound_);

    public Timing CalcCurrentTiming() => API.kauvMusicCalcCurrentTiming(hsound_);

    public int UnitPerBeat => API.kauvMusicGetUnitPerBeat(hsound_);
    public int UnitPerBar => API.kauvMusicGetUnitPerBar(hsound_);
    public float Tempo => API.kauvMusicGetTempo(hsound_);
}
