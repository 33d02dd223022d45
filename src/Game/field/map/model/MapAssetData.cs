using Engine;

namespace Vorn.Map;

/// <summary>Everything that was read of a map.</summary>
public sealed class MapAssetData(string mapName)
{
    public string MapName => mapName;
    public MapRange MapRange { get; set; }
    public MapTileInfo? TileInfo { get; set; }

    /// <summary>What stands up when one sees the map from above; only of the land outside.</summary>
    public StandingThings? Stands { get; set; }
    public MapCollisionInfo? CollsionInfo { get; set; }

    /// <summary>Walls only for those on foot.</summary>
    public MapCollisionInfo? SubCollisionInfo { get; set; }

    /// <summary>The kind of ground of each cell; only of the land outside.</summary>
    public MapCollisionInfo? AttributeInfo { get; set; }

    /// <summary>What stops each vehicle, without walls: these are made for the one in use.</summary>
    public MapCollisionInfo? TransportationInfo { get; set; }
    public MapCollisionInfo? DamageFloorInfo { get; set; }
    public TileMapLayerGroupData? HiddenPassageLayerGroupData { get; set; }

    // In which directions one may leave each cell.
    public List<int[,]> CollisionMappingData { get; set; } = [];
    public List<int[,]>? HiddenPassageMappingData { get; set; }

    public EncountGridData? EncountGridData { get; set; }

    /// <summary>Other monsters for the same map, by name.</summary>
    public Dictionary<string, EncountGridData> EncountGridOthers { get; } = [];
    public MapEntityInfo? DefaultEntityInfo { get; set; }

    /// <summary>Things that are there only now and then, by the name of the group.</summary>
    public OrderedMap<string, MapEntityInfo> EventEntityInfo { get; } = [];
    public Dictionary<string, TextAsset> ScriptList { get; } = [];

    /// <summary>What people of the map can be told to do, by number.</summary>
    public Dictionary<int, RouteMoveInstructionStructure> RouteMoveInstructions { get; } = [];

    public TextAsset? GetScript(string scriptName) => ScriptList.GetValueOrDefault(scriptName);
}
