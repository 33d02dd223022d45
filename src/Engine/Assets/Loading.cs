namespace Engine;

/// <summary>An asset on its way: ask once a frame whether it is done. A load that failed is done, too, with no result.</summary>
public sealed class Loading<T>
    where T : class
{
    readonly AssetEntry entry;

    internal Loading(AssetEntry entry) => this.entry = entry;

    public string Address => entry.Address;
    public bool IsDone => entry.IsDone;

    /// <summary>Null while it loads, when it failed, when it was released, and when it is another kind of asset.</summary>
    public T? Result => (T?)Assets.As(typeof(T), entry.Asset);
}

/// <summary>What the cache holds for one address.</summary>
sealed class AssetEntry(string address, Type kind, string? asker)
{
    internal readonly string Address = address;
    internal readonly Type Kind = kind;
    internal readonly string? Asker = asker;

    /// <summary>The work of the background; its result makes the asset, on the main thread.</summary>
    internal Task<Func<object?>>? Decoding;
    internal object? Asset;
    internal bool IsDone,
        IsUnwanted,
        IsMistaken;
}
