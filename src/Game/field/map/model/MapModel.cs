using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Systems;
using static Vorn.Map.MapConstants;
using Area = Vorn.Data.Master.Area;

namespace Vorn.Map;

/// <summary>A map that is played on: what the tables say about it, and all that stands there.</summary>
public sealed partial class MapModel
{
    readonly Data.Master.Map row;
    readonly Area? area;

    /// <summary>Carries all that belongs to the map; off until everything is there.</summary>
    public partial Node? RootObject { get; private set; }

    public MapModel(int mapId, MapAssetData assetData, Node parent)
    {
        row = MasterManager.GetData<Data.Master.Map>(mapId) ?? throw new KeyNotFoundException($"There is no map {mapId}");
        area = MasterManager.GetData<Area>(row.AreaId);
        AssetData = assetData;
        RootObject = new(assetData.MapName, parent) { Active = false };
        MapColliderCreator = new(RootObject);
        MapColliderCreator.CreateMapColliders(assetData.CollsionInfo?.MapCollisionGroupDatas);
        if (IsAreaTypeWorld)
            ChangeTransportationCollision(MapUtility.Feet?.TransportationGroupId ?? 0);
        withoutHiddenWays = assetData.HiddenPassageMappingData is { } hidden
            ? MapUtility.CombineMappingDataByAnd(assetData.CollisionMappingData, hidden)
            : null;
        CurrentMappingData = withoutHiddenWays ?? assetData.CollisionMappingData;
        HiddenPassageGroupList = HiddenPassageGroup.CreateAll(assetData);
    }

    public MapAssetData AssetData { get; }

    /// <summary>The grounds, and who is met on them.</summary>
    public MapAttribute Attribute => field ??= new(row, AssetData);
    public MapColliderCreator MapColliderCreator { get; }

    /// <summary>In which directions one may leave each cell now.</summary>
    public List<int[,]> CurrentMappingData { get; set; }
    readonly List<int[,]>? withoutHiddenWays;

    /// <summary>Taps lead through hidden ways as long as these are seen.</summary>
    public void LeadThroughHiddenWays(bool isOpen)
    {
        if (withoutHiddenWays != null)
            CurrentMappingData = isOpen ? AssetData.CollisionMappingData : withoutHiddenWays;
    }

    /// <summary>Hidden ways by their numbers.</summary>
    public OrderedMap<int, HiddenPassageGroup> HiddenPassageGroupList { get; }

    /// <summary>What stops the party on the land outside, by how it travels; feet have a group, too.</summary>
    public void ChangeTransportationCollision(int transportationGroupId)
    {
        transportationCollision?.Destroy();
        if (
            AssetData.TransportationInfo is { } all
            && MapUtility.ParseCollisionTransportation(all.CollisionMap, transportationGroupId, LoopType, AssetData.MapRange) is { } walls
        )
            MapColliderCreator.CreateMapColliders([walls], callback: (_, parts) => transportationCollision = parts);
    }

    partial Node? transportationCollision { get; set; }

    /// <summary>In which directions a vehicle may leave each cell; null where there are none.</summary>
    public List<int[,]>? GetTransportationMappingData(Transportation vehicle)
    {
        if (AssetData.TransportationInfo is not { } all)
            return null;
        if (transportationMappingData.TryGetValue(vehicle.Id, out var known))
            return known;
        var (loopH, loopV) = GetIsLoop();
        return transportationMappingData[vehicle.Id] = MapUtility.ParseTransportCollisionMappingData(
            all.CollisionMap,
            vehicle,
            AssetData.MapRange,
            loopH,
            loopV
        );
    }

    readonly Dictionary<int, List<int[,]>> transportationMappingData = [];

    /// <summary>All that stands on the land, on one sheet.</summary>
    public partial Texture? StandsPicture { get; internal set; }

    /// <summary>The places to come back to after a teleport.</summary>
    public TelepoPointData[] TelepoPoints { get; internal set; } = [];

    public int GetId() => row.Id;

    public int GetAreaId() => row.AreaId;

    /// <summary>The asset group of the map.</summary>
    public string GetMapGroupName() => row.AssetName;

    public string GetMapName() => AssetData.MapName;

    /// <summary>Messages; empty for none.</summary>
    public string GetTitleId() => OrEmpty(row.MapTitle);

    public string GetAreaNameId() => OrEmpty(area?.AreaName);

    static string OrEmpty(string? text) => text is null or MasterManager.NoneData ? "" : text;

    public AreaType AreaType => area is null ? AreaType.None : (AreaType)area.MapType;
    public bool IsAreaTypeWorld => AreaType == AreaType.WorldMap;

    /// <summary>One may save anywhere on it.</summary>
    public bool IsFreeSaveArea => row.SaveAvailability == 1;
    public LoopType LoopType => (LoopType)row.LoopType;

    public (bool Horizontal, bool Vertical) GetIsLoop() => MapUtility.GetIsLoop(LoopType);

    public string? GetMapScriptName() => MasterManager.GetData<MapScript>(row.ScriptId)?.ScriptName;

    public TextAsset? GetScript(string scriptName) => AssetData.GetScript(scriptName);

    /// <summary>The music of the map at this point of the story.</summary>
    public int GetBgmId() => GetBgmId(row);

    public static int GetBgmId(Data.Master.Map row) =>
        ReplaceMiscBgmId(
            Array.Find(MiscAssetDescAccessor.Desc?.map_replace_bgm_id_table ?? [], r => r.map_id == row.Id)?.bgm_replace_table ?? [],
            row.BgmId
        );

    /// <summary>That of the last flag in the list which is set, together with all before it.</summary>
    public static int ReplaceMiscBgmId(MapSenarioBgmId[] list, int bgmId) =>
        list.TakeWhile(r => StoryFlag.IsSet(r.senario_number_or_later)).LastOrDefault()?.replace_bgm_id ?? bgmId;

    public int GetEnvironmentalSeId() => row.EnvironmentalSeId;

    public int GetReverbFlag() => row.ReverbFlag;

    public int GetSubtractSteps() => row.SubtractSteps;

    public int GetEncountEffectId() => row.EncountEffectId;

    public bool GetEncountTargetVisibility() => row.EncountEffectId != 3;

    /// <summary>What is seen where the map has no tiles.</summary>
    public Color GetBackdropColor(bool useAlpha)
    {
        var color = AssetData.TileInfo?.MapTileGroupData.Property?.backdrop ?? Color.Black;
        return useAlpha ? color : color.WithAlpha(0);
    }

    public void SetActive(bool active) => RootObject?.Active = active;

    public void Destroy() => RootObject?.Destroy();
}
