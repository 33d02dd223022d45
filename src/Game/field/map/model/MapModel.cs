using Engine;
using Vorn.Data.Master;
using static Vorn.Map.MapConstants;
using Area = Vorn.Data.Master.Area;
namespace Vorn.Map;

/// <summary>A map that is played on: what the tables say about it, and all that stands there.</summary>
public sealed partial class MapModel
{
    readonly Data.Master.Map row;
    readonly Area? area;

    public MapModel(int mapId, MapAssetData assetData)
    {
        row = MasterManager.GetData<Data.Master.Map>(mapId) ?? throw new KeyNotFoundException($"There is no map {mapId}");
        area = MasterManager.GetData<Area>(row.AreaId);
        AssetData = assetData;
    }

    public MapAssetData AssetData { get; }
    public Data.Master.Map GetMapMaster() => row;
    public Area? GetAreaMaster() => area;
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
    public int GetEnvironmentalSeId() => row.EnvironmentalSeId;
    public int GetReverbFlag() => row.ReverbFlag;
    public int GetSubtractSteps() => row.SubtractSteps;
    public int GetEncountEffectId() => row.EncountEffectId;
    public bool GetEncountTargetVisibility() => row.EncountEffectId != 3;

    /// <summary>What is seen where the map has no tiles.</summary>
    public Color GetBackdropColor(bool useAlpha) => (AssetData.TileInfo?.MapTileGroupData.Property?.backdrop ?? Color.Black) is var color && useAlpha ? color : color.WithAlpha(0);
}
