using Engine;

namespace KAUV;

/// <summary>Where a piece of music is right now: its section, and how far it has counted in it. Places are seconds of the file.</summary>
readonly struct MusicClock
{
    const double Tiny = 1e-6;

    readonly SoundBank? bank;
    readonly double position; // as it is played; behind the end of the piece a loop plays its beginning once more

    internal readonly Sound Sound;

    /// <summary>The same place in the piece as it is written.</summary>
    internal readonly double Place;

    internal MusicClock(ulong h)
    {
        Sound = new((int)h);
        (bank, position) = (Sound.Bank, Sound.Position);
        Place = position >= End && IsLoop ? position - LoopLength : position;
    }

    internal bool IsLive => bank is not null;
    internal MusicPlan Plan => bank?.Music ?? Nothing;
    static readonly MusicPlan Nothing = new();

    bool IsLoop => bank is { Loops: true };
    double LoopLength => bank is null ? 0 : Seconds(bank.LoopEnd - bank.LoopStart);

    double Seconds(int samples) => bank is null ? 0 : (double)samples / bank.Rate;

    double End => Plan.end > 0 ? Seconds(Plan.end) : bank?.Length ?? 0;

    /// <summary>Seconds; 0 for music without a beat.</summary>
    internal double Unit => Plan.tempo > 0 ? 60 / Plan.tempo / Plan.units_per_beat : 0;
    internal int UnitsPerBar => Plan.beats_per_bar * Plan.units_per_beat;

    internal int SectionCount => Math.Max(1, Plan.sections.Length);

    internal bool HasSection(int section) => IsLive && section >= 0 && section < SectionCount;

    internal double Start(int section) => Plan.sections.ElementAtOrDefault(section) is { } s ? Seconds(s.start) : 0;

    internal double EndOf(int section) => section + 1 < SectionCount ? Start(section + 1) : End;

    internal int SectionAt(double place)
    {
        int section = 0;
        while (section + 1 < SectionCount && Start(section + 1) <= place + Tiny)
            section++;
        return section;
    }

    internal int Section => SectionAt(Place);

    internal double PlaceOf(int section, int bar, int beat, int unit) =>
        Start(section) + ((bar * Plan.beats_per_bar + beat) * Plan.units_per_beat + unit) * Unit;

    /// <summary>Units since the beginning of the section.</summary>
    internal double Count(double place) => Unit > 0 ? (place - Start(SectionAt(place))) / Unit : 0;

    internal Timing TimingOf(double count)
    {
        int units = (int)Math.Max(0, Math.Floor(count + Tiny));
        return new(units / UnitsPerBar, units / Plan.units_per_beat % Plan.beats_per_bar, units % Plan.units_per_beat);
    }

    /// <summary>The next moment of a kind; nothing for markers, which no piece has.</summary>
    internal double? Next(KauvSyncType sync, double ahead = 0)
    {
        double from = Place + ahead,
            end = EndOf(Section);
        int? grid = sync switch
        {
            KauvSyncType.IMMEDIATE => 0,
            KauvSyncType.NEXT_UNIT => 1,
            KauvSyncType.NEXT_2UNIT => 2,
            KauvSyncType.NEXT_3UNIT => 3,
            KauvSyncType.NEXT_BEAT => Plan.units_per_beat,
            KauvSyncType.NEXT_2BEAT => 2 * Plan.units_per_beat,
            KauvSyncType.NEXT_BAR => UnitsPerBar,
            KauvSyncType.NEXT_2BAR => 2 * UnitsPerBar,
            KauvSyncType.NEXT_4BAR => 4 * UnitsPerBar,
            KauvSyncType.NEXT_8BAR => 8 * UnitsPerBar,
            KauvSyncType.END => int.MaxValue,
            _ => null,
        };
        if (grid is not { } units)
            return null;
        if (units == 0 || Unit == 0)
            return from;
        if (units == int.MaxValue)
            return end;
        double start = Start(Section);
        return Math.Min(end, start + (Math.Floor((from - start) / Unit / units + Tiny) + 1) * units * Unit);
    }

    /// <summary>A place of the piece where the file plays it next.</summary>
    internal double Ahead(double place)
    {
        if (!IsLoop || bank is null || place > position)
            return place;
        double again = place + LoopLength;
        return again <= Seconds(bank.LoopEnd) ? again : place;
    }

    /// <summary>Seconds until a place of the piece is reached, the way round the loop included; below 0 when it never is.</summary>
    internal float Until(double place)
    {
        if (bank is null)
            return -1;
        double way = Ahead(place) - position;
        if (way < 0)
            way = IsLoop && place >= Seconds(bank.LoopStart) ? way + LoopLength : -1;
        return way < 0 ? -1 : (float)(way / Math.Max(0.01, Sound.Pitch * Mixer.Pitch));
    }
}
