/*
 * Controls one piece of music by passing its sound handle, hsound_, to the music calls of API.
 * Play and PlayFrom call Create first and then start at a section; the other methods steer or
 * question the sound that the handle already names. Result codes are dropped, so a refused change
 * shows only in what the properties tell afterwards.
 */
using KAUV;

partial class KauvMusic
{
    public override int StreamCount => EditorStreamCount;

    public void Play(int sectionIndex, int modeIndex, float fadeTime, float seekTime)
    {
        // Comes before the call below because that reads hsound_.
        Create();
        API.kauvMusicPlayFrom(hsound_, sectionIndex, modeIndex, fadeTime, seekTime);
    }

    public void PlayFrom(int sectionIndex, KauvTiming timing, float fadeInTime, int modeIndex)
    {
        // Refused before Create, so the call leaves no new sound behind.
        if (Is3DSound)
            throw new InvalidOperationException("KauvMusic::PlayFrom(sectionIndex, timing) is not implemented in 3D sound");
        Create();
        // API takes the timing first and section and mode last, unlike the parameters here; all
        // are ints, so a mix-up would still compile.
        API.kauvMusicPlayFromTiming(hsound_, timing.Bar, timing.Beat, timing.Unit, fadeInTime, sectionIndex, modeIndex);
    }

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

    /// <summary>
    /// The name is searched among the sections at each call, and one that is not found goes on as
    /// index -1.
    /// </summary>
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

    public int NextSectionIndex => API.kauvMusicGetNextSectionIndex(hsound_);

    public void SetMode(string modeName) => API.kauvMusicSetModeByName(hsound_, modeName);

    public void BlendMode(int modeIndex, float rate, float fadeTime) => API.kauvMusicBlendMode(hsound_, modeIndex, rate, fadeTime);

    public void BlendMode(string modeName, float rate, float fadeTime) => API.kauvMusicBlendModeByName(hsound_, modeName, rate, fadeTime);

    /// <summary>
    /// An index below 0 or from NumLayers upwards changes nothing.
    /// </summary>
    public void SetLayerVolume(int index, float volume, float fadeTime) => API.kauvMusicSetLayerVolume(hsound_, index, volume, fadeTime);

    public int NumLayers => API.kauvGetNumLayers(hsound_);

    /// <summary>
    /// Counted in units with their fraction, not in seconds, and from the start of the section.
    /// </summary>
    public float MusicalTime => API.kauvMusicGetMusicalTime(hsound_);

    public Timing Near => API.kauvMusicGetNear(hsound_);

    public Timing CalcCurrentTiming() => API.kauvMusicCalcCurrentTiming(hsound_);

    public int UnitPerBeat => API.kauvMusicGetUnitPerBeat(hsound_);

    public int UnitPerBar => API.kauvMusicGetUnitPerBar(hsound_);

    public float Tempo => API.kauvMusicGetTempo(hsound_);
}
