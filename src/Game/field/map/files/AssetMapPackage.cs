using Engine;

namespace Vorn.Map;

/// <summary>The maps of an asset group, and which assets make up each of them.</summary>
[JsonRecord]
public sealed partial class AssetMapPackage
{
    /// <summary>The key of every package.</summary>
    public const string AssetPackageName = "package";

    public string asset_group_name = "";
    public AssetMapPackageData[]? map;

    public AssetMapPackageData? GetMap(string mapName) => map is null || mapName == "" ? null : Array.Find(map, m => m.name == mapName);
}

/// <summary>The assets of one map; an empty name means that it has none of this kind.</summary>
[JsonRecord]
public sealed partial class AssetMapPackageData
{
    public string name = "",
        tilemap = "",
        collision = "",
        attribute = "",
        transportation = "",
        encount = "",
        hidden_passage = "",
        damage = "",
        sub_collision = "",
        stands = "",
        entity_default = "";
    public AssetPackageElement[] entity = [],
        script = [],
        encount_others = [],
        route_instruction = [];
}

/// <summary>An asset by name, or its whole text.</summary>
[JsonRecord]
public sealed partial class AssetPackageElement
{
    public string name = "",
        asset = "";

    /// <summary>The text, in base 64.</summary>
    public string? inline;
}
