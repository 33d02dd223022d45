using Engine;

namespace KAUV;

/// Music in sections, modes and layers, counted in bars, beats and units. A piece without a plan is one section in one mode.
partial class API
{
    const float TurnTime = 0.03f;
    const int NameLength = 16;

    // From one section to another. What it waits for is the end of the present one.

    public static int kauvMusicSetNextSection(ulong h, int sectionIndex) =>
        kauvMusicSetNextSectionAndTiming(h, sectionIndex, 0, fadeInOffset: 0, fadeInTime: TurnTime);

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

    // From one mode to another, and layer by layer

    public static int kauvMusicSetMode(ulong h, int modeIndex) => kauvMusicBlendMode(h, modeIndex, 1, 0.5f);

    public static int kauvMusicBlendMode(ulong h, int modeIndex, float rate, float fadeTime) =>
        modeIndex >= 0 && modeIndex < kauvGetNumModes(h) ? Result(Sound(h).SetMode(modeIndex, rate, fadeTime)) : Failed;

    // Where it is

    public static float kauvMusicGetPlaySec(ulong h) => (float)Sound(h).Elapsed;

    public static int kauvMusicGetSectionIndex(ulong h) => new MusicClock(h).Section;

    public static int kauvMusicGetModeIndex(ulong h) => Sound(h).Mode;

    /// <summary>The unit that was struck last.</summary>
    public static Timing kauvMusicGetJust(ulong h)
    {
        var music = new MusicClock(h);
        return music.TimingOf(music.Count(music.Place));
    }

    // Where it goes

    public static float kauvMusicGetTransitionPlaySec(ulong h) => (float)(Sound(h).Turning ?? 0);

    public static KAUV_TRANSITION_STATE kauvMusicGetTransitionState(ulong h) =>
        Sound(h) switch
        {
            { State: SoundState.Invalid } => KAUV_TRANSITION_STATE.TRANSITION_STATE_INVALID,
            { Turning: not null } => KAUV_TRANSITION_STATE.TRANSITION_STATE_POST_ENTRY,
            { Turn: not null } => KAUV_TRANSITION_STATE.TRANSITION_STATE_WAIT,
            _ => KAUV_TRANSITION_STATE.TRANSITION_STATE_READY,
        };

    // Modes change at once, so there is no moment that they wait for.
    public static KAUV_MODE_STATE kauvMusicGetModeState(ulong h) =>
        Sound(h) switch
        {
            { State: SoundState.Invalid } => KAUV_MODE_STATE.MODE_STATE_INVALID,
            { IsModeMoving: true } => KAUV_MODE_STATE.MODE_STATE_FADING,
            _ => KAUV_MODE_STATE.MODE_STATE_READY,
        };

    // What it is made of

    public static int kauvGetNumSections(ulong h) => new MusicClock(h) is { IsLive: true } music ? music.SectionCount : 0;

    public static int kauvGetNumModes(ulong h) => new MusicClock(h) is { IsLive: true } music ? Math.Max(1, music.Plan.modes.Length) : 0;

    public static int kauvGetSectionName(ulong h, out string outName, int index) =>
        Name(new MusicClock(h).Plan.sections.ElementAtOrDefault(index)?.name, out outName);

    public static int kauvGetModeName(ulong h, out string outName, int index) =>
        Name(new MusicClock(h).Plan.modes.ElementAtOrDefault(index)?.name, out outName);

    static int Name(string? name, out string outName)
    {
        outName = name is { Length: > NameLength } ? name[..NameLength] : name ?? "";
        return Result(name is not null);
    }
}
