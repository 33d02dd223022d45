namespace Vorn.Management;

/// <summary>One hold on an asset that several share. Whoever is the last to let go unloads it.</summary>
public sealed class SharedAsset : IDisposable
{
    /// <summary>How many still hold the asset.</summary>
    public sealed class SharedCounter
    {
        int count;
        public bool IsFree => count < 1;

        /// <summary>The last hold is gone, and the asset with it.</summary>
        public bool IsDispose { get; internal set; }

        public void Addref() => count++;

        public void Release() => count--;
    }

    readonly SharedCounter counter;

    /// <summary>An asset that was not loaded by its name; its end is nobody's matter.</summary>
    public SharedAsset(object asset)
        : this(asset, "", "") { }

    public SharedAsset(object asset, string assetGroup, string assetName)
        : this(asset, new(), assetGroup, assetName) { }

    public SharedAsset(object? asset, SharedCounter counter, string assetGroup, string assetName)
    {
        (Asset, this.counter, AssetGroup, AssetName) = (asset, counter, assetGroup, assetName);
        counter.Addref();
    }

    /// <summary>Nothing once this hold is given up.</summary>
    public object? Asset { get; private set; }
    public string AssetGroup { get; }
    public string AssetName { get; }

    /// <summary>It came inside another file, so there is nothing to unload.</summary>
    public bool Inline { get; init; }
    public bool IsDispose => counter.IsDispose;

    /// <summary>Another hold on the same asset.</summary>
    public SharedAsset QueryInterface() => new(Asset, counter, AssetGroup, AssetName);

    /// <summary>The asset, if it is of exactly this kind.</summary>
    public T? GetAssetOrDefault<T>()
        where T : class => Asset?.GetType() == typeof(T) ? (T)Asset : null;

    /// <summary>A second time it does nothing: the other holds are not this one's to give up.</summary>
    public void Dispose()
    {
        if (Asset is null || IsDispose)
            return;
        Asset = null;
        counter.Release();
        if (!counter.IsFree)
            return;
        if (!Inline)
            AssetDestroy(AssetGroup, AssetName);
        counter.IsDispose = true;
    }

    public static void AssetDestroy(string assetGroup, string assetName)
    {
        if (ResourceManager.Instance is { } resources && resources.IsExist(assetGroup, assetName))
            resources.DestroyAsset(assetGroup, assetName);
    }
}
