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

    /// <summary>The map looks otherwise in a part of the story; null for most.</summary>
    public AssetMapFace? white;
    public AssetPackageElement[] entity = [],
        script = [],
        encount_others = [],
        route_instruction = [];

    /// <summary>With the files that count at this point of the story.</summary>
    public AssetMapPackageData Now()
    {
        if (white is not { } other || !MapUtility.EnableRangeFlag(other.start_flag, other.end_flag))
            return this;
        var now = (AssetMapPackageData)MemberwiseClone();
        string Other(string file) => file == "" ? "" : name + other.face + file[name.Length..];
        (now.tilemap, now.collision, now.attribute) = (Other(tilemap), Other(collision), Other(attribute));
        (now.transportation, now.sub_collision, now.stands) = (Other(transportation), Other(sub_collision), Other(stands));
        return now;
    }
}

/// <summary>The other face of a map, and the flags between which it is seen.</summary>
[JsonRecord]
public sealed partial class AssetMapFace
{
    /// <summary>Stands behind the map's name in the names of its files.</summary>
    public string face = "";
    public int start_flag,
        end_flag;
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
