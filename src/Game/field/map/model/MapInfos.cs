namespace Vorn.Map;

/// <summary>What is seen of a map: as it was read, and as it is drawn.</summary>
public sealed record MapTileInfo(TileMapData TileMap, MapTileGroupData MapTileGroupData)
{
    public TileMapTileSetData[] TileSetDatas => TileMap.tilesets;
}

/// <summary>Layers of numbers, and the walls made of them, if any.</summary>
public sealed record MapCollisionInfo(TileMapLayerGroupData CollisionMap, MapCollisionGroupBase[]? MapCollisionGroupDatas = null)
{
    /// <summary>Whether a cell has a number in a layer, which is known by number or name.</summary>
    public bool IsExistCollisionCell(int layerId, int x, int y) => IsExist(Array.Find(CollisionMap.layers, l => l.id == layerId), x, y);

    public bool IsExistCollisionCell(string layerName, int x, int y) =>
        IsExist(Array.Find(CollisionMap.layers, l => l.name == layerName), x, y);

    static bool IsExist(TileMapLayerData? layer, int x, int y) => layer?.data[x + y * layer.width] > 0;
}

/// <summary>The things on a map: as they were read, and floor by floor.</summary>
public sealed record MapEntityInfo(TileMapLayerGroupData ObjectMap, MapObjectGroupData[] MapObjectGroupDatas);
