using Engine;
using Vorn.Data.Master;

namespace Vorn.Data.User;

/// <summary>Reads the lists and maps that stand as texts inside saved records. A damaged text is named in the log and costs only itself.</summary>
static partial class SavedText
{
    public static List<T>? List<T>(string? text) => Guard(text, Json.ReadList<T>);

    /// <summary>Of a key that comes twice the later value counts.</summary>
    public static OrderedMap<TKey, TValue>? Map<TKey, TValue>(string? text)
        where TKey : notnull
    {
        if (Record<Pairs<TKey, TValue>>(text) is not { } pairs)
            return null;
        var map = new OrderedMap<TKey, TValue>();
        foreach (var (key, value) in pairs.Keys.Zip(pairs.Values))
            map[key] = value;
        return map;
    }

    public static T? Record<T>(string? text)
        where T : class, IJsonRecord, new() => Guard(text, Json.Read<T>);

    /// <summary>The records of a list of texts; empty and damaged ones are left out.</summary>
    public static IEnumerable<T> Records<T>(string? text)
        where T : class, IJsonRecord, new() => (List<string>(text) ?? []).Select(Record<T>).OfType<T>();

    /// <summary>The row that a save names, or a line in the log.</summary>
    public static T? Known<T>(int id, string where)
        where T : MasterBase
    {
        var row = MasterManager.GetData<T>(id);
        if (row is null)
            Log.Error($"{where}: {typeof(T).Name} {id} no longer exists");
        return row;
    }

    static T? Guard<T>(string? text, Func<string?, T?> read)
        where T : class
    {
        try
        {
            return read(text);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            Log.Error($"Saved text skipped ({e.Message}): {text?[..Math.Min(text.Length, 100)]}");
            return null;
        }
    }

    [JsonRecord]
    sealed partial class Pairs<TKey, TValue>
    {
        public List<TKey> Keys { get; set; } = [];
        public List<TValue> Values { get; set; } = [];
    }
}
