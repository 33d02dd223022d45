using Engine;

namespace KAUV;

/// <summary>Where a piece of music is right now: its section, and how far it has counted in it. Places are seconds of the file.</summary>
readonly partial struct MusicClock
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

    /// <summary>A place of the piece where the file plays it next.</summary>
    internal double Ahead(double place)
    {
        if (!IsLoop || bank is null || place > position)
            return place;
        double again = place + LoopLength;
        return again <= Seconds(bank.LoopEnd) ? again : place;
    }
}
