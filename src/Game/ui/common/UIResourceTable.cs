/*
 * Maps group and screen name to an asset name, and reads the embedded list that fills such maps.
 * Read yields one entry for each line that counts, and Add merges these into a table, so a group
 * may be spread over several lines. Find and Assets answer for unknown groups with null or nothing
 * instead of throwing.
 */
using Engine;

namespace Vorn.UI;

/// <summary>Groups of assets, each from the names that screens use to the names of the assets.</summary>
public sealed class UIResourceTable : OrderedMap<string, OrderedMap<string, string>>
{
    public string? Find(string group, string name) => TryGetValue(group, out var names) ? names.GetValueOrDefault(name) : null;

    public IEnumerable<string> Assets(string group) => TryGetValue(group, out var names) ? names.Values : [];

    internal IReadOnlyDictionary<string, IReadOnlyCollection<string>> ByGroup =>
        this.ToDictionary(g => g.Key, g => (IReadOnlyCollection<string>)g.Value.Values);

    internal void Add(string group, IEnumerable<(string Name, string Asset)> names)
    {
        if (!TryGetValue(group, out var known))
            Add(group, known = []);
        // A name that is already known takes the later asset.
        foreach (var (name, asset) in names)
            known[name] = asset;
    }

    /// <summary>The lines of resources.txt that count for this kind of screens.</summary>
    internal static IEnumerable<(string Kind, string Group, IEnumerable<(string, string)> Names)> Read(bool isKey)
    {
        using var text = new StreamReader(typeof(UIResourceTable).Assembly.GetManifestResourceStream("ui_resources.txt")!);
        string[] head = [];
        while (text.ReadLine() is { } line)
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is [] or ["#", ..])
                continue;
            // A line without indent opens a group and is yielded without names, so that the group
            // exists even if it stays empty. Indented lines belong to the last head, and share its
            // third word, "key" or "touch", if it has one.
            if (line[0] != ' ')
                head = words;
            if (head is [_, _, var only] && only != (isKey ? "key" : "touch"))
                continue;
            yield return (head[0], head[1], words == head ? [] : Names(words));
        }
    }

    static IEnumerable<(string, string)> Names(string[] words)
    {
        // A first word ending in / or _ is put before the others: "Dir/ a=b sub/c" gives a as
        // Dir/b and c as Dir/sub/c.
        string start = words[0][^1] is '/' or '_' ? words[0] : "";
        foreach (string word in words.Skip(start == "" ? 0 : 1))
            yield return word.IndexOf('=') is > 0 and var equals
                ? (word[..equals], start + word[(equals + 1)..])
                : (word[(word.LastIndexOf('/') + 1)..], start + word);
    }
}
