using Engine;

namespace Vorn.AssetDelivery;

/// <summary>Which packs a store delivers after the program, and what is in them. Here everything comes with the program, so there are none.</summary>
[JsonRecord]
public sealed partial class AssetPackConfig
{
    public AssetpackItem[]? packs;

    public bool IsPack(string packName) => packs?.Any(p => p.packName == packName) == true;

    /// <summary>The first pack with this asset.</summary>
    public string? GetPackName(string assetName) => packs?.FirstOrDefault(p => p.IsAsset(assetName))?.packName;
}

[JsonRecord]
public sealed partial class AssetpackItem
{
    public string packName = "";
    public string[]? bundlePacks;

    public bool IsAsset(string assetName) => bundlePacks?.Contains(assetName) == true;
}
