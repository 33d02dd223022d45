/*
 * Finds the key of a system operation for a word in a script, from an embedded list.
 */
namespace ContentBuilder.Scripts;

/// <summary>The title's own operations: scripts may write their plain names.</summary>
static class SystemCalls
{
    /// <summary>
    /// A line with a single word is its own key, since w[^1] is then w[0].
    /// </summary>
    static readonly Dictionary<string, string> keys = Embedded
        .Lines("calls.txt")
        .Where(l => l != "" && l[0] != '#')
        .Select(l => l.Split(' ', 2))
        .ToDictionary(w => w[0], w => w[^1]);

    public static IEnumerable<string> Names => keys.Keys;

    public static string? Key(string word) =>
        keys.TryGetValue(word, out string? key) ? key
        : keys.ContainsValue(word) ? word
        : null;
}
