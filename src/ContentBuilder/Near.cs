/*
 * Builds the tail of an error message: it measures how many edits part the unknown word from each
 * known one and names the nearest, if that is within two edits or a third of the word's length,
 * whichever is more.
 */
namespace ContentBuilder;

/// <summary>Finds what somebody may have meant.</summary>
static class Near
{
    /// <summary>"; did you mean ...?" or nothing.</summary>
    public static string Hint(string wrong, IEnumerable<string> known) =>
        known.Select(k => (Name: k, Distance: Distance(wrong, k))).OrderBy(k => k.Distance).FirstOrDefault() is { Name: { } near } best
        && best.Distance <= Math.Max(2, wrong.Length / 3)
            ? $"; did you mean '{near}'?"
            : "";

    /// <summary>
    /// Edit distance without regard to case, so "Harb" and "harp" are 1 apart. A single row is
    /// enough because diagonal keeps the value that the previous step overwrote.
    /// </summary>
    static int Distance(string a, string b)
    {
        if (Math.Abs(a.Length - b.Length) > 4)
            return int.MaxValue;
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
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
