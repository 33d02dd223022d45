namespace Engine;

/// <summary>Loads in the background and is polled; never throws and never needs the main thread to finish reading its file.</summary>
public sealed class Loading<T> where T : class { public bool IsDone { get; internal set; } public T? Result { get; internal set; } }

/// <summary>A file of the asset tree on its way to becoming an asset.</summary>
public sealed record AssetFile(string Address, byte[] Bytes)
{
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);
}

/// <summary>
/// Assets by address, the relative path of a file in the asset tree. One cache entry per address; the first kind asked for wins.
/// Each part of the engine adds the readers of its own kinds.
/// </summary>
public static class Assets
{
    static readonly Dictionary<Type, Func<AssetFile, object>> readers = [];
    static readonly Dictionary<string, object> cache = [];

    /// <summary>The folder of the asset tree.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>From a group and key, as templates write them ("menu/frame"), to an address; the game's address table answers.</summary>
    public static Func<string, string?> Resolve { get; set; } = name => name;

    public static void AddReader<T>(Func<AssetFile, T> read) where T : class => readers[typeof(T)] = read;

    public static Loading<T> Load<T>(string address) where T : class => new() { IsDone = true, Result = Get<T>(address) };

    /// <summary>The asset, read at once if need be; null, with one line in the log, when there is none.</summary>
    public static T? Get<T>(string address) where T : class
    {
        if (cache.TryGetValue(address, out var known)) return known as T;
        string path = Path.Combine(Folder, address);
        if (!readers.TryGetValue(typeof(T), out var read) || !File.Exists(path)) { Log.Error($"No {typeof(T).Name} '{address}'"); return null; }
        cache[address] = known = read(new(address, File.ReadAllBytes(path)));
        return known as T;
    }

    public static void Release(string address) => cache.Remove(address);
}
