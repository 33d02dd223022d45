namespace Engine;

/// <summary>
/// Records as compact JSON texts. An absent key keeps the value that the constructor gave, an unknown one is skipped, a malformed text is a FormatException.
/// Lists and maps stand alone as {"target":[..]} and {"keys":[..],"values":[..]}.
/// </summary>
public static class Json
{
    [ThreadStatic]
    static JsonWriter? spare;

    public static string Write(IJsonRecord record) => Write(record, static (json, r) => json.Record(r));

    public static string WriteList<T>(IEnumerable<T> items) => Write(items, static (json, i) => json.List(i));

    public static string WriteMap<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> map) => Write(map, static (json, m) => json.Map(m));

    /// <summary>A new record; null for an empty text.</summary>
    public static T? Read<T>(string? text)
        where T : class, IJsonRecord, new()
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;
        var json = new JsonReader(text);
        T? record = json.IsNull ? null : new T();
        if (record != null)
            json.Fill(record);
        json.End();
        return record;
    }

    /// <summary>The same from a file, which is named when something is wrong with it.</summary>
    public static T? Read<T>(TextAsset? file)
        where T : class, IJsonRecord, new()
    {
        try
        {
            return Read<T>(file?.Text);
        }
        catch (FormatException e)
        {
            throw new FormatException($"{file!.Name} can't be read. {e.Message}");
        }
    }

    /// <summary>Null for an empty text and for one without a "target".</summary>
    public static List<T>? ReadList<T>(string? text) => Read<ListPack<T>>(text)?.Target;

    /// <summary>Pairs as far as both lists go; null for an empty text. A key that comes twice is an error.</summary>
    public static OrderedMap<TKey, TValue>? ReadMap<TKey, TValue>(string? text)
        where TKey : notnull
    {
        if (Read<MapPack<TKey, TValue>>(text) is not { } pack)
            return null;
        var map = new OrderedMap<TKey, TValue>();
        foreach (var (key, value) in pack.Keys.Zip(pack.Values))
            if (!map.TryAdd(key, value))
                throw new FormatException($"JSON: {key} comes twice in a map");
        return map;
    }

    internal static string Write<T>(T what, Action<JsonWriter, T> write)
    {
        var json = spare ?? new(); // a record may write others before its own turn
        spare = null;
        try
        {
            write(json, what);
            return json.ToString();
        }
        finally
        {
            json.Clear();
            spare = json;
        }
    }
}

[JsonRecord]
sealed partial class ListPack<T>
{
    public List<T>? Target { get; set; }
}

[JsonRecord]
sealed partial class MapPack<TKey, TValue>
{
    public List<TKey> Keys { get; set; } = [];
    public List<TValue> Values { get; set; } = [];
}
