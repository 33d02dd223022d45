using System.Text.Json;
namespace ContentBuilder;

/// <summary>
/// The group and key under which the game asks for each asset, from its place: the second folder (the only one, if there is no second) is the group, the rest is the key.
/// Where code asks for a longer key that ends in the same names, that key is meant.
/// </summary>
sealed class AddressBook
{
    readonly SortedDictionary<string, SortedDictionary<string, string>> groups = new(StringComparer.Ordinal);
    public List<Problem> Problems { get; } = [];

    /// <param name="owners">From addresses to what they were made from.</param>
    public AddressBook(IReadOnlyDictionary<string, string> owners)
    {
        foreach (string address in owners.Keys.Order(StringComparer.Ordinal))
        {
            if (!HasKey(address)) continue;
            var (group, key) = Split(address);
            if (!groups.TryGetValue(group, out var keys)) groups[group] = keys = new(StringComparer.Ordinal);
            if (!keys.TryAdd(key, address)) Problems.Add(new(owners[address], 0, $"'{group}' has two assets called '{key}': {keys[key]} and {address}"));
        }
    }

    /// <summary>Two maps in each other, the inner ones written as texts.</summary>
    public string Text => Map(groups.Select(g => (g.Key, Map(g.Value.Select(k => (k.Key, k.Value))))));

    static string Map(IEnumerable<(string Key, string Value)> entries)
    {
        var all = entries.ToArray();
        return JsonSerializer.Serialize(new { keys = all.Select(e => e.Key), values = all.Select(e => e.Value) }, json);
    }
    static readonly JsonSerializerOptions json = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Styles, controllers and parts of shaders are found by the files beside them; a dot in a name marks a part of another asset.</summary>
    static bool HasKey(string address) => Path.GetExtension(address) is not (".style" or ".anim" or ".glsl") && !Path.GetFileNameWithoutExtension(address).Contains('.');

    static (string Group, string Key) Split(string address)
    {
        string[] parts = address[..^Path.GetExtension(address).Length].Split('/');
        int group = parts.Length > 2 ? 1 : 0;
        return (parts[group], string.Join('/', parts[(group + 1)..]));
    }
}
