using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Assets by address, the relative path of a file in the asset tree. There is one cache entry per address, and the first kind asked for wins.
/// Files are read in the background; each part of the engine adds the readers of its own kinds. For the main thread only.
/// </summary>
public static class Assets
{
    /// <summary>Stands between the address of a file and the name of one of its parts: "town/TOWN.atlas#door".</summary>
    public const char PartSign = '#';

    const double MillisPerFrame = 4; // for what must be finished on the main thread

    sealed record Reader(Type Kind, Func<AssetFile, Func<object?>> Decode, string[] Endings, bool IsLasting = false);

    static readonly List<Reader> readers = [];
    static readonly Dictionary<string, AssetEntry> cache = [];
    static readonly List<AssetEntry> pending = [];

    static Assets()
    {
        AddReader(file => new TextAsset(file.Name, file.Bytes));
        Loop.Inner[1] += Step;
    }

    /// <summary>The folder of the asset tree: "assets" beside the program, else the nearest one above it.</summary>
    public static string Folder
    {
        get => field ??= Nearest("assets");
        set;
    }

    /// <summary>Every load ends in the next frame, however long the disk takes: for tests and replays, whose frames are not tied to real time.</summary>
    public static bool WaitsForLoads { get; set; }

    /// <summary>An asset has been read, and nobody has it yet.</summary>
    public static event Action<string, object>? Arrived;

    /// <summary>Groups and keys; read when first asked for.</summary>
    [AllowNull]
    public static AddressTable Table
    {
        get => field ??= ReadTable();
        set;
    }

    /// <summary>From "group/key", as templates write it, to an address. What the table does not know is taken for an address.</summary>
    public static string Resolve(string name) => Table.Find(name) ?? name;

    /// <summary>Adds a kind that is made in the background. The endings tell the kind of files that are asked for as just any asset.</summary>
    public static void AddReader<T>(Func<AssetFile, T?> read, params string[] endings)
        where T : class =>
        readers.Add(
            new(
                typeof(T),
                file =>
                {
                    var asset = read(file);
                    return () => asset;
                },
                endings
            )
        );

    /// <summary>Adds a kind in two steps: the heavy one in the background, the last one on the main thread (nodes, the graphics card, other assets).</summary>
    public static void AddReader<T, TDecoded>(
        Func<AssetFile, TDecoded> decode,
        Func<AssetFile, TDecoded, T?> finish,
        params string[] endings
    )
        where T : class =>
        readers.Add(
            new(
                typeof(T),
                file =>
                {
                    var decoded = decode(file);
                    return () => finish(file, decoded);
                },
                endings,
                typeof(ILasting).IsAssignableFrom(typeof(TDecoded))
            )
        );

    /// <summary>Adds a kind that is a part of another one: whoever asks for either gets it from the same file.</summary>
    public static void AddPart<TPart, T>(Func<T, TPart?> part)
        where TPart : class
        where T : class => parts[typeof(TPart)] = (typeof(T), whole => part((T)whole));

    static readonly Dictionary<Type, (Type Whole, Func<object, object?> Part)> parts = [];

    /// <summary>The asset, or its part of this kind; null when it is something else.</summary>
    internal static object? As(Type kind, object? asset)
    {
        if (kind.IsInstanceOfType(asset))
            return asset.Live();
        if (asset is null || !parts.TryGetValue(kind, out var part) || !part.Whole.IsInstanceOfType(asset))
            return null;
        return part.Part(asset).Live();
    }

    /// <summary>Begins to load, unless the address is known already. "object" stands for any kind.</summary>
    public static Loading<T> Load<T>(string address, string? asker = null)
        where T : class => new(Ask(address, typeof(T), asker));

    /// <summary>Begins to load every file of a folder, of whatever kind.</summary>
    public static Loading<object>[] LoadFolder(string folder)
    {
        string path = Path.Combine(Folder, folder);
        return Directory.Exists(path)
            ? [.. Directory.GetFiles(path).Order().Select(file => Load<object>($"{folder}/{Path.GetFileName(file)}"))]
            : [];
    }

    /// <summary>The asset, loaded within this call if need be; null, after one line in the log, when there is none of this kind.</summary>
    public static T? Get<T>(string address, string? asker = null)
        where T : class => (T?)Get(typeof(T), address, asker);

    internal static object? Get(Type kind, string address, string? asker = null)
    {
        var entry = Ask(address, kind, asker);
        if (!entry.IsDone)
        {
            if (!pending.Remove(entry))
            {
                Log.Error($"'{address}' needs itself to be finished");
                return null;
            }
            Finish(entry);
        }
        if (entry.Asset is not { } asset)
            return null;
        if (As(kind, asset) is { } found)
            return found;
        if (asset is Mortal { IsGone: true })
            return null;
        if (!entry.IsMistaken)
            Log.Error($"'{address}' is a {asset.GetType().Name}, no {kind.Name}{AskedBy(asker)}");
        entry.IsMistaken = true;
        return null;
    }

    /// <summary>Whether the address is in the cache with all its work done, even if that failed.</summary>
    public static bool IsDone(string address) => cache.TryGetValue(address, out var entry) && entry.IsDone;

    /// <summary>Whether the tree has a file, or the cache an asset, of this address.</summary>
    public static bool Exists(string address) =>
        cache.TryGetValue(address, out var entry) && entry.Asset != null || File.Exists(Path.Combine(Folder, address.Split(PartSign)[0]));

    /// <summary>Puts an asset that was made at run time under an address, in place of what was there.</summary>
    public static void Put(string address, object asset)
    {
        Release(address);
        cache[address] = new(address, asset.GetType(), null) { Asset = asset, IsDone = true };
    }

    /// <summary>Forgets and destroys the asset, whoever else uses it. During a load this is kept until its end; a new request takes it back.</summary>
    public static void Release(string address)
    {
        if (!cache.TryGetValue(address, out var entry))
            return;
        if (entry.IsDone)
            Drop(entry);
        else
            entry.IsUnwanted = true;
    }

    /// <summary>Forgets all assets, so that another tree can be read.</summary>
    internal static void Clear()
    {
        foreach (string address in cache.Keys.ToArray())
            Release(address);
        pending.Clear();
        cache.Clear();
        Table = null;
        TemplateLibrary.Shared.Forget();
    }

    static AssetEntry Ask(string address, Type kind, string? asker)
    {
        if (cache.TryGetValue(address, out var entry))
        {
            entry.IsUnwanted = false;
            return entry;
        }
        int cut = address.IndexOf(PartSign);
        if (cut > 0)
            Ask(address[..cut], typeof(object), asker); // it is finished first
        cache[address] = entry = new(address, kind, asker);
        pending.Add(entry);
        if (cut > 0)
        {
            entry.Decoding = Task.FromResult<Func<object?>>(() =>
                (Get(typeof(object), address[..cut], asker) as IHasParts)?.Part(address[(cut + 1)..])
                ?? throw new NotSupportedException("there is no such part")
            );
            return entry;
        }
        entry.Decoding = Decode(ReaderOf(kind, address), address, Path.Combine(Folder, address));
        return entry;
    }

    static Task<Func<object?>> Decode(Reader? reader, string address, string path)
    {
        if (reader is not { IsLasting: true } || !KeepsPictures || Card.Gl is null)
            return Task.Run(Read);
        var key = (path, reader.Kind, File.GetLastWriteTimeUtc(path));
        return kept.TryGetValue(key, out var known) && !known.IsFaulted ? known : kept[key] = Task.Run(Read);

        Func<object?> Read() =>
            reader is null
                ? throw new NotSupportedException("nothing reads this kind")
                : reader.Decode(new(address, File.ReadAllBytes(path)));
    }

    /// <summary>For a process that opens many hosts, one after the other: what was decoded for one serves the next.</summary>
    internal static bool KeepsPictures { get; set; }
    static readonly Dictionary<(string Path, Type Kind, DateTime Written), Task<Func<object?>>> kept = [];

    /// <summary>How files of a kind end.</summary>
    internal static string[] Endings(Type kind) => ReaderOf(kind, "")?.Endings ?? [];

    static Reader? ReaderOf(Type kind, string address) =>
        parts.TryGetValue(kind, out var part) ? ReaderOf(part.Whole, address)
        : kind == typeof(object)
            ? readers.FindLast(r => r.Endings.Any(e => address.EndsWith(e, StringComparison.OrdinalIgnoreCase))) ?? readers[0]
        : readers.FindLast(r => r.Kind == kind);

    static void Step()
    {
        if (pending.Count == 0)
            return;
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < pending.Count; )
        {
            var entry = pending[i];
            if (!WaitsForLoads && !entry.Decoding!.IsCompleted)
            {
                i++;
                continue;
            }
            pending.RemoveAt(i);
            Finish(entry);
            if (!WaitsForLoads && Stopwatch.GetElapsedTime(start).TotalMilliseconds > MillisPerFrame)
                return;
        }
    }

    static void Finish(AssetEntry entry)
    {
        try
        {
            entry.Asset = entry.Decoding!.GetAwaiter().GetResult()();
        }
        catch (Exception e)
        {
            string why =
                e is FileNotFoundException or DirectoryNotFoundException or UnauthorizedAccessException ? "there is no such file"
                : e is NotSupportedException ? e.Message
                : e.ToString();
            Log.Error($"No {entry.Kind.Name} '{entry.Address}'{AskedBy(entry.Asker)}: {why}");
        }
        entry.Decoding = null;
        entry.IsDone = true;
        if (entry.IsUnwanted)
            Drop(entry);
        else if (entry.Asset is { } asset)
            Arrived?.Invoke(entry.Address, asset);
    }

    static string AskedBy(string? asker) => asker is null ? "" : $", asked for by {asker}";

    static void Drop(AssetEntry entry)
    {
        if (cache.GetValueOrDefault(entry.Address) == entry)
            cache.Remove(entry.Address); // a made asset may have taken its place
        if (entry.Asset is Mortal mortal)
            mortal.Destroy();
        entry.Asset = null;
    }

    static AddressTable ReadTable()
    {
        try
        {
            return AddressTable.Read(Get<TextAsset>(AddressTable.Address)?.Text ?? "");
        }
        catch (Exception e)
        {
            Log.Error($"The address table cannot be read: {e.Message}");
            return new();
        }
        finally
        {
            Release(AddressTable.Address); // the next one may be of another tree
        }
    }

    internal static string Nearest(string name)
    {
        string beside = Path.Combine(AppContext.BaseDirectory, name);
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, name)))
                return Path.Combine(folder.FullName, name);
        return beside;
    }
}
