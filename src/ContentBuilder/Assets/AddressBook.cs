using System.Text.Json;

namespace ContentBuilder.Assets;

/// <summary>
/// The group and key under which the game asks for each asset, from its place: the second folder (the only one, if there is no second) is
/// the group, the rest is the key.
/// Where code asks for a longer key that ends in the same names, that key is meant.
/// </summary>
sealed class AddressBook(Wanted wanted)
{
    static readonly JsonSerializerOptions json = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly SortedDictionary<string, SortedDictionary<string, string>> groups = new(StringComparer.Ordinal);

    /// <summary>Gives what is wrong with it.</summary>
    public string? Add(string address)
    {
        if (address.Split(Engine.Assets.PartSign) is [var whole, var part])
            return Add(whole.Split('/')[1], part, ".png", address);
        if (!HasKey(address))
            return null;
        var (group, place) = Split(address);
        return Add(group, place, Path.GetExtension(address), address);
    }

    string? Add(string group, string place, string ending, string address)
    {
        if (!groups.TryGetValue(group, out var keys))
            groups[group] = keys = new(StringComparer.Ordinal);
        var asset = wanted.Find(group, place);
        if (asset != null && asset.Ending != ending)
            return $"the game expects '{asset.Keys[0]}' of '{group}' as a {asset.Ending} file";
        foreach (string key in asset?.Keys ?? [place])
            if (!keys.TryAdd(key, address))
                return $"'{group}' has two assets called '{key}': {keys[key]} and {address}";
        return null;
    }

    static (string Group, string Place) Split(string address)
    {
        string[] parts = address[..^Path.GetExtension(address).Length].Split('/');
        int second = parts.Length > 2 ? 1 : 0;
        return (parts[second], string.Join('/', parts[(second + 1)..]));
    }

    /// <summary>Whether another asset has the key that this address would get. A monster has one shadow, whatever size its name tells.</summary>
    public bool HasPlace(string address) =>
        Split(address) is var (group, place)
        && (
            place.EndsWith("_Shadow", StringComparison.Ordinal)
                ? Keys(group).Any(k => k.StartsWith(place, StringComparison.Ordinal))
                : (wanted.Find(group, place)?.Keys ?? [place]).Any(k => Has(group, k))
        );

    public IEnumerable<string> Groups => groups.Keys;

    public IEnumerable<string> Keys(string group) => groups.TryGetValue(group, out var keys) ? keys.Keys : [];

    public bool Has(string group) => groups.ContainsKey(group);

    public bool Has(string group, string key) => groups.GetValueOrDefault(group)?.ContainsKey(key) == true;

    public string? Find(string group, string key) => groups.GetValueOrDefault(group)?.GetValueOrDefault(key);

    public IEnumerable<WantedAsset> Missing => wanted.All.Where(a => a.Group != Wanted.EveryGroup && !Has(a.Group, a.Keys[0]));

    /// <summary>Two maps in each other, the inner ones written as texts.</summary>
    public string Text => Map(groups.Select(g => (g.Key, Map(g.Value.Select(k => (k.Key, k.Value))))));

    static string Map(IEnumerable<(string Key, string Value)> entries)
    {
        var all = entries.ToArray();
        return JsonSerializer.Serialize(new { keys = all.Select(e => e.Key), values = all.Select(e => e.Value) }, json);
    }

    /// <summary>
    /// Styles, controllers and parts of shaders are found by the files beside them, bundles by their names; a dot in a name marks a part of
    /// another asset.
    /// </summary>
    static bool HasKey(string address) =>
        Path.GetExtension(address) is not (".style" or ".anim" or ".glsl" or ".bundle")
        && !Path.GetFileNameWithoutExtension(address).Contains('.');
}
