using Engine;

namespace Vorn.Map;

/// <summary>How many cells of a layer have tiles of a picture, which is known by the number of its first tile.</summary>
public readonly record struct TilesetCount(int Firstgid, int Count);

/// <summary>A layer to be drawn: tiles, water, or a picture behind or before the map.</summary>
public sealed class MapTileGroupLayerData
{
    public string LayerName { get; }
    public Layer Layer { get; }
    public int ZOrder { get; }
    public MapConstants.SceneryId SceneryId { get; }

    /// <summary>One for each cell, row by row; equal tiles that stand still are the same one.</summary>
    public MapTileUVData[] MapTileUvDatas { get; } = [];
    public MapTileUVData[] MapTileUvDatasExistAnim { get; } = [];
    public Dictionary<int, TilesetCount> TilesetCountList { get; } = [];
    public MapTileProperty? MapTileProperty { get; }
    public bool IsExistChipAnim => MapTileUvDatasExistAnim.Length > 0;

    /// <summary>Only of pictures.</summary>
    public TileMapLayerGroupData? TileMapLayerGroupData { get; }
    public MapSceneryProperty? SceneryProperty { get; }

    MapTileGroupLayerData(string layerName)
    {
        LayerName = layerName;
        Layer = MapUtility.GetLayerByLayerName(layerName);
        ZOrder = MapUtility.GetBgZOrderByLayerName(layerName);
        SceneryId = MapUtility.GetSceneryByLayerName(layerName);
    }

    public MapTileGroupLayerData(
        TileMapLayerData layer,
        MapTileUVData[] mapTileUvDatas,
        Dictionary<int, TilesetCount> tilesetCountList,
        string opaqueShaderName,
        string transparentShaderName
    )
        : this(layer.name)
    {
        MapTileUvDatas = mapTileUvDatas;
        TilesetCountList = tilesetCountList;
        MapTileProperty = new(layer.properties, opaqueShaderName, transparentShaderName);
        MapTileUvDatasExistAnim = [.. mapTileUvDatas.Where(c => c.IsExistAnimation)];
    }

    public MapTileGroupLayerData(TileMapLayerGroupData picture, MapConstants.LoopType loopType)
        : this(picture.name) => (TileMapLayerGroupData, SceneryProperty) = (picture, new(picture.name, loopType, picture.properties));
}
