using Engine;
using Vorn;

namespace KAUV;

/// Music in sections, modes and layers, counted in bars, beats and units. A piece without a plan is one section in one mode.
partial class API
{
    const float TurnTime = 0.03f;
    const int NameLength = 16;

    static int FindSection(ulong h, string name) => Array.FindIndex(new MusicClock(h).Plan.sections, s => s.name == name);

    static int FindMode(ulong h, string name) => Array.FindIndex(new MusicClock(h).Plan.modes, m => m.name == name);

    public static int kauvMusicPlayFrom(ulong h, int sectionIndex, int modeIndex = 0, float fadeInTime = 0, float seekTime = 0) =>
        Begin(h, sectionIndex, modeIndex, fadeInTime, c => c.Start(sectionIndex) + seekTime);

    public static int kauvMusicPlayFromTiming(
        ulong h,
        int bar,
        int beat = 0,
        int unit = 0,
        float fadeInTime = 0,
        int sectionIndex = 0,
        int modeIndex = 0
    ) => Begin(h, sectionIndex, modeIndex, fadeInTime, c => c.PlaceOf(sectionIndex, bar, beat, unit));

    static int Begin(ulong h, int section, int mode, float fade, Func<MusicClock, double> place)
    {
        var music = new MusicClock(h);
        if (!music.HasSection(section))
            return Failed;
        music.Sound.SetMode(mode, over: 0);
        return Result(music.Sound.Play(fade, place(music)));
    }

    // From one section to another. What it waits for is the end of the present one.

    public static int kauvMusicSetNextSection(ulong h, int sectionIndex) =>
        kauvMusicSetNextSectionAndTiming(h, sectionIndex, 0, fadeInOffset: 0, fadeInTime: TurnTime);

    public static int kauvMusicSetNextSectionByName(ulong h, string sectionName) => kauvMusicSetNextSection(h, FindSection(h, sectionName));

    /// <summary>The offset begins the change so much before the end.</summary>
    public static int kauvMusicSetNextSectionAndTiming(
        ulong h,
        int nextSectionIndex,
        int bar,
        int beat = 0,
        int unit = 0,
        float fadeInOffset = -0.5f,
        float fadeInTime = 0.5f,
        bool useTransitionEffect = false
    )
    {
        var music = new MusicClock(h);
        if (!music.HasSection(nextSectionIndex))
            return Failed;
        double to = music.PlaceOf(nextSectionIndex, bar, beat, unit),
            offset = Math.Max(fadeInOffset, -to);
        return Result(music.Sound.SetTurn(music.Ahead(music.EndOf(music.Section) + offset), to + offset, fadeInTime));
    }

    public static int kauvMusicSetNextSectionAndTimingByName(
        ulong h,
        string sectionName,
        int bar,
        int beat = 0,
        int unit = 0,
        float fadeInOffset = -0.5f,
        float fadeInTime = 0.5f,
        bool useTransitionEffect = false
    ) => kauvMusicSetNextSectionAndTiming(h, FindSection(h, sectionName), bar, beat, unit, fadeInOffset, fadeInTime, useTransitionEffect);

    /// <summary>At once.</summary>
    public static int kauvMusicJumpTo(ulong h, int sectionIndex, int bar, int beat = 0, int unit = 0)
    {
        var music = new MusicClock(h);
        return music.HasSection(sectionIndex)
            ? Result(music.Sound.SetTurn(null, music.PlaceOf(sectionIndex, bar, beat, unit), TurnTime))
            : Failed;
    }

    /// <summary>At once, to where the other section would be if both had begun together.</summary>
    public static int kauvMusicSyncTo(ulong h, int nextSectionIndex, float fadeInTime = 0.5f)
    {
        var music = new MusicClock(h);
        if (!music.HasSection(nextSectionIndex))
            return Failed;
        double start = music.Start(nextSectionIndex),
            length = music.EndOf(nextSectionIndex) - start;
        return Result(length > 0 && music.Sound.SetTurn(null, start + (music.Place - music.Start(music.Section)) % length, fadeInTime));
    }

    public static int kauvMusicSyncToByName(ulong h, string nextSectionName, float fadeInTime = 0.5f) =>
        kauvMusicSyncTo(h, FindSection(h, nextSectionName), fadeInTime);

    /// <summary>Another piece, ready to begin, takes over at the end of the section.</summary>
    public static int kauvMusicSetNextMusic(ulong h, ulong targetMusicHandle, int sectionIndex = 0, int modeIndex = 0)
    {
        var (music, target) = (new MusicClock(h), new MusicClock(targetMusicHandle));
        if (!music.IsLive || !target.HasSection(sectionIndex) || target.Sound.State != SoundState.Ready)
            return Failed;
        double end = music.EndOf(music.Section);
        target.Sound.SetMode(modeIndex, over: 0);
        target.Sound.Play(from: target.Start(sectionIndex), wait: music.Until(end));
        return Result(music.Sound.SetTurn(music.Ahead(end), double.MaxValue, TurnTime));
    }

    // From one mode to another, and layer by layer

    public static int kauvMusicSetMode(ulong h, int modeIndex) => kauvMusicBlendMode(h, modeIndex, 1, 0.5f);

    public static int kauvMusicSetModeByName(ulong h, string modeName) => kauvMusicSetMode(h, FindMode(h, modeName));

    public static int kauvMusicBlendMode(ulong h, int modeIndex, float rate, float fadeTime) =>
        modeIndex >= 0 && modeIndex < kauvGetNumModes(h) ? Result(Sound(h).SetMode(modeIndex, rate, fadeTime)) : Failed;

    public static int kauvMusicBlendModeByName(ulong h, string modeName, float rate, float fadeTime) =>
        kauvMusicBlendMode(h, FindMode(h, modeName), rate, fadeTime);

    public static int kauvMusicSetLayerVolume(ulong h, int index, float vol, float fadeTime = 0) =>
        index >= 0 && index < kauvGetNumLayers(h) ? Result(Sound(h).SetLayer(index, vol, fadeTime)) : Failed;

    // Where it is

    public static float kauvMusicGetPlaySec(ulong h) => (float)Sound(h).Elapsed;

    public static int kauvMusicGetSectionIndex(ulong h) => new MusicClock(h).Section;

    public static int kauvMusicGetModeIndex(ulong h) => Sound(h).Mode;

    public static Timing kauvMusicCalcCurrentTiming(ulong h) => kauvMusicGetJust(h);

    /// <summary>The unit that was struck last.</summary>
    public static Timing kauvMusicGetJust(ulong h)
    {
        var music = new MusicClock(h);
        return music.TimingOf(music.Count(music.Place));
    }

    /// <summary>The unit that is nearest, be it still to come.</summary>
    public static Timing kauvMusicGetNear(ulong h)
    {
        var music = new MusicClock(h);
        return music.TimingOf(music.Count(music.Place) + 0.5);
    }

    public static int kauvMusicGetUnitPerBeat(ulong h) => new MusicClock(h).Plan.units_per_beat;

    public static int kauvMusicGetUnitPerBar(ulong h) => new MusicClock(h).UnitsPerBar;

    public static float kauvMusicGetTempo(ulong h) => new MusicClock(h).Plan.tempo;

    /// <summary>Units since the beginning of the section.</summary>
    public static float kauvMusicGetMusicalTime(ulong h)
    {
        var music = new MusicClock(h);
        return (float)music.Count(music.Place);
    }

    public static float kauvMusicGetRemainTimeSecUntilTiming(ulong h, int bar, int beat = 0, int unit = 0)
    {
        var music = new MusicClock(h);
        return music.Until(music.PlaceOf(music.Section, bar, beat, unit));
    }

    /// <summary>The next such moment after a time that is needed to get ready.</summary>
    public static float kauvMusicGetRemainTimeSecUntil(ulong h, KauvSyncType syncType, float syncTimeSec = 0)
    {
        var music = new MusicClock(h);
        return music.Next(syncType, syncTimeSec) is { } place ? music.Until(place) : Failed;
    }

    // Where it goes

    public static float kauvMusicGetTransitionPlaySec(ulong h) => (float)(Sound(h).Turning ?? 0);

    /// <summary>The present one while no other is asked for.</summary>
    public static int kauvMusicGetNextSectionIndex(ulong h)
    {
        var music = new MusicClock(h);
        return music.Sound.Turn is { } turn ? music.SectionAt(turn.To) : music.Section;
    }

    public static KAUV_TRANSITION_STATE kauvMusicGetTransitionState(ulong h) =>
        Sound(h) switch
        {
            { State: SoundState.Invalid } => KAUV_TRANSITION_STATE.TRANSITION_STATE_INVALID,
            { Turning: not null } => KAUV_TRANSITION_STATE.TRANSITION_STATE_POST_ENTRY,
            { Turn: not null } => KAUV_TRANSITION_STATE.TRANSITION_STATE_WAIT,
            _ => KAUV_TRANSITION_STATE.TRANSITION_STATE_READY,
        };

    public static Timing kauvMusicGetSyncPointTiming(ulong h)
    {
        var music = new MusicClock(h);
        return music.Sound.Turn is { } turn ? music.TimingOf(music.Count(turn.At)) : default;
    }

    public static int kauvMusicGetSyncPointSample(ulong h) =>
        Sound(h) is { Turn: { } turn, Bank: { } bank } ? (int)Math.Round(turn.At * bank.Rate) : 0;

    public static float kauvMusicGetRemainTimeSecBeforeSyncPoint(ulong h)
    {
        var music = new MusicClock(h);
        return music.Sound.Turn is { } turn ? music.Until(turn.At) : 0;
    }

    // Modes change at once, so there is no moment that they wait for.
    public static KAUV_MODE_STATE kauvMusicGetModeState(ulong h) =>
        Sound(h) switch
        {
            { State: SoundState.Invalid } => KAUV_MODE_STATE.MODE_STATE_INVALID,
            { IsModeMoving: true } => KAUV_MODE_STATE.MODE_STATE_FADING,
            _ => KAUV_MODE_STATE.MODE_STATE_READY,
        };

    public static int kauvMusicGetModeSyncPointSample(ulong h) => 0;

    public static float kauvMusicGetModeTransitionRate(ulong h) => Sound(h).IsModeMoving ? 0 : 1;

    public static float kauvMusicGetRemainTimeSecBeforeModeSyncPoint(ulong h) => 0;

    // What it is made of

    public static int kauvGetNumSections(ulong h) => new MusicClock(h) is { IsLive: true } music ? music.SectionCount : 0;

    public static int kauvGetNumModes(ulong h) => new MusicClock(h) is { IsLive: true } music ? Math.Max(1, music.Plan.modes.Length) : 0;

    public static int kauvGetNumLayers(ulong h) => Sound(h).Bank?.Layers ?? 0;

    public static int kauvGetSectionName(ulong h, out string outName, int index) =>
        Name(new MusicClock(h).Plan.sections.ElementAtOrDefault(index)?.name, out outName);

    public static int kauvGetModeName(ulong h, out string outName, int index) =>
        Name(new MusicClock(h).Plan.modes.ElementAtOrDefault(index)?.name, out outName);

    static int Name(string? name, out string outName)
    {
        outName = name is { Length: > NameLength } ? name[..NameLength] : name ?? "";
        return Result(name is not null);
    }

    // Instruments play to the beat of another piece

    static readonly Kept<Dictionary<ulong, Timing>> keptBegins = new(static () => []);
    static Dictionary<ulong, Timing> begins => keptBegins.Value;

    /// <summary>The tone raises it by so many half steps. Without music it begins at once.</summary>
    public static int kauvInstrumentPlay(ulong h, ulong musicHandle, KauvSyncType syncType, int tone, float fadeInTime)
    {
        foreach (ulong old in begins.Keys)
            if (Sound(old).State == SoundState.Invalid)
                begins.Remove(old);
        var music = new MusicClock(musicHandle);
        double moment = music.IsLive ? music.Next(syncType) ?? music.Place : 0;
        if (music.IsLive)
            begins[h] = music.TimingOf(music.Count(moment));
        Sound(h).SetPitch(MathF.Pow(2, tone / 12f));
        return Result(Sound(h).Play(fadeInTime, wait: music.IsLive ? Math.Max(0, music.Until(moment)) : 0));
    }

    public static float kauvInstrumentGetPlaySec(ulong h) => (float)Math.Max(0, Sound(h).Elapsed);

    /// <summary>Below 0 while it waits for its moment.</summary>
    public static float kauvInstrumentGetQuantizedPlaySec(ulong h) => (float)Sound(h).Elapsed;

    /// <summary>The moment of the music at which it began.</summary>
    public static Timing kauvInstrumentGetQuantizedTiming(ulong h) => begins.GetValueOrDefault(h);
}
