using Engine;

namespace KAUV;

partial struct MusicClock
{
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
