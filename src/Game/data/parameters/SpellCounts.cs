using Engine;

namespace Vorn.Data;

/// <summary>How often spells of each level can be cast: a number for each of the levels 1 to 8.</summary>
public sealed class SpellCounts : OrderedMap<int, int>
{
    public SpellCounts()
    {
        for (int level = 1; level <= 8; level++)
            this[level] = 0;
    }

    public SpellCounts(IEnumerable<KeyValuePair<int, int>> counts)
        : this() => Set(counts);

    public void Set(IEnumerable<KeyValuePair<int, int>> counts)
    {
        foreach (var (level, count) in counts)
            if (ContainsKey(level))
                this[level] = count;
    }

    /// <summary>Lowers each count that is above the limit of its level.</summary>
    public void LowerTo(Func<int, int> limit)
    {
        foreach (int level in Keys.ToArray())
            this[level] = Math.Min(this[level], limit(level));
    }
}
