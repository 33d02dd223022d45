namespace Engine;

/// <summary>Which classes are updated before all others, written in one table by the game. The rest follows in order of activation.</summary>
public static class UpdateOrder
{
    static readonly Dictionary<string, int> ranks = [];
    static readonly Dictionary<Type, int> known = [];

    /// <summary>Names of classes, base classes or interfaces, first to last; those in one text, parted by spaces, rank alike.</summary>
    public static void Set(params ReadOnlySpan<string> names)
    {
        ranks.Clear();
        known.Clear();
        for (int i = 0; i < names.Length; i++)
            foreach (string name in names[i].Split(' ', StringSplitOptions.RemoveEmptyEntries)) ranks[name] = i;
    }

    internal static int RankOf(Component c)
    {
        var type = c.GetType();
        if (known.TryGetValue(type, out int rank)) return rank;
        rank = int.MaxValue;
        for (var t = type; t != null; t = t.BaseType) rank = Math.Min(rank, ranks.GetValueOrDefault(t.Name, int.MaxValue));
        foreach (var t in type.GetInterfaces()) rank = Math.Min(rank, ranks.GetValueOrDefault(t.Name, int.MaxValue));
        return known[type] = rank;
    }
}
