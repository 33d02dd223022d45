namespace Engine;

/// <summary>From a group and a key to an address. Groups, and the keys of a group, keep the order of the table's file.</summary>
public sealed class AddressTable
{
    /// <summary>The address of the table itself.</summary>
    public const string Address = "AssetsPath";

    readonly OrderedMap<string, OrderedMap<string, string>> groups = [];

    public IReadOnlyCollection<string> Groups => groups.Keys;

    /// <summary>None for a group that is not there.</summary>
    public IReadOnlyCollection<string> Keys(string group) => groups.TryGetValue(group, out var keys) ? keys.Keys : [];

    public string? Find(string group, string key) => groups.GetValueOrDefault(group)?.GetValueOrDefault(key);

    /// <summary>The same for a name as templates write it: group, slash, key. Both may hold slashes of their own.</summary>
    public string? Find(string name)
    {
        for (int cut = name.IndexOf('/'); cut >= 0; cut = name.IndexOf('/', cut + 1))
            if (Find(name[..cut], name[(cut + 1)..]) is { } address)
                return address;
        return null;
    }

    /// <summary>Reads a map from groups to texts, each of them a map from keys to addresses. A key that comes twice is an error.</summary>
    public static AddressTable Read(string json)
    {
        var table = new AddressTable();
        foreach (var (group, keys) in Json.ReadMap<string, string>(json) ?? [])
            table.groups.Add(group, Json.ReadMap<string, string>(keys) ?? []);
        return table;
    }
}
