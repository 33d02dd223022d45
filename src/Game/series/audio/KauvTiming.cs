/*
 * Holds a bar, beat and unit, and orders moments by them. Equals and the operators for order go
 * through CompareTo, so equality and order cannot disagree. The values can be changed in place by
 * Set and Copy, which spares a new object for each reading.
 */
using KAUV;

/// <summary>A moment in a piece of music that can be compared with others. How many beats a bar has is the music's matter.</summary>
public sealed class KauvTiming(int bar, int beat, int unit) : IComparable<KauvTiming>, IEquatable<KauvTiming>
{
    public KauvTiming(Timing timing)
        : this(timing.bar, timing.beat, timing.unit) { }

    public int Bar { get; private set; } = bar;
    public int Beat { get; private set; } = beat;
    public int Unit { get; private set; } = unit;

    public void Copy(KauvTiming other) => Set(other.Bar, other.Beat, other.Unit);

    public void Set(Timing timing) => Set(timing.bar, timing.beat, timing.unit);

    public void Set(int bar, int beat, int unit) => (Bar, Beat, Unit) = (bar, beat, unit);

    /// <summary>
    /// Bar decides first, then beat, then unit: (2, 1, 0) comes after (1, 4, 3), since 2 &gt; 1
    /// ends the comparison. Null sorts before any moment.
    /// </summary>
    public int CompareTo(KauvTiming? other) =>
        other is null ? 1 : Math.Sign((Bar, Beat, Unit).CompareTo((other.Bar, other.Beat, other.Unit)));

    public bool Equals(KauvTiming? other) => other is not null && CompareTo(other) == 0;

    public override bool Equals(object? other) => Equals(other as KauvTiming);

    /// <summary>
    /// Follows the present values, so do not call Set or Copy while this is a key in a hash table.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(Bar, Beat, Unit);

    public override string ToString() => $"{Bar}, {Beat}, {Unit}";

    public static bool operator >(KauvTiming a, KauvTiming b) => a.CompareTo(b) > 0;

    public static bool operator <(KauvTiming a, KauvTiming b) => a.CompareTo(b) < 0;

    public static bool operator >=(KauvTiming a, KauvTiming b) => a.CompareTo(b) >= 0;

    public static bool operator <=(KauvTiming a, KauvTiming b) => a.CompareTo(b) <= 0;

    public static bool operator ==(KauvTiming? a, KauvTiming? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(KauvTiming? a, KauvTiming? b) => !(a == b);
}
