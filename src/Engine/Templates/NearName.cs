namespace Engine;

/// <summary>Finds what somebody may have meant; the game's own names are misspelt often enough.</summary>
static class NearName
{
    /// <summary>", did you mean ...?" or nothing.</summary>
    internal static string Hint(string wrong, IEnumerable<string> known) =>
        Find(wrong, known) is { } near ? $"; did you mean '{near}'?" : "";

    internal static string? Find(string wrong, IEnumerable<string> known)
    {
        string? best = null;
        int least = wrong.Length < 4 ? 2 : 3;
        foreach (string name in known)
        {
            if (Math.Abs(name.Length - wrong.Length) >= least)
                continue;
            int distance = Distance(wrong, name);
            if (distance < least)
                (best, least) = (name, distance);
        }
        return best;
    }

    /// <summary>Letters to add, drop or change, whatever their case.</summary>
    static int Distance(string a, string b)
    {
        Span<int> row = stackalloc int[b.Length + 1];
        for (int j = 0; j < row.Length; j++)
            row[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0]++;
            for (int j = 1; j <= b.Length; j++)
                (diagonal, row[j]) = (
                    row[j],
                    Math.Min(
                        Math.Min(row[j], row[j - 1]) + 1,
                        diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1)
                    )
                );
        }
        return row[^1];
    }
}
