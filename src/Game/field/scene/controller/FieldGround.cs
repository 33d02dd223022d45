using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>The present map as cells, floors and kinds of ground.</summary>
public sealed class FieldGround(MapManager mapManager)
{
    const int kWalkingFloors = 3;

    public MapModel? Map => mapManager.CurrentMapModel;
    public int MapId => Map?.GetId() ?? 0;
    public MapRange Range => Map?.AssetData.MapRange ?? default;
    public bool IsWorld => Map is { IsAreaTypeWorld: true };

    public static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    public Area GetMapArea() => Map is { } map ? Range.LoopArea(map.LoopType) : default;

    public Vector3 ConvertWorldPositionToCellPosition(Vector3 worldPos) => new(Range.ToCell(Flat(worldPos)), 0);

    public Vector3 ConvertCellPositionToWorldPosition(Vector3 cellPos) =>
        new(
            Range.ToWorld(Flat(cellPos)),
            (int)cellPos.Z is >= 0 and < kWalkingFloors and var floor
                ? MapUtility.GetOnLayerZOrderByLayer((Layer)((int)Layer.BottomLayer + floor))
                : 0
        );

    public bool CheckCellAreaForMap(Vector3 cellPos) => cellPos.X < Range.width && cellPos.Y < Range.height;

    /// <summary>The same place on the map itself, for who has walked around it.</summary>
    public Vector3 OnMap(Vector3 place) => MapUtility.CorrectionMapAreaRangePos(GetMapArea(), place);

    public Vector3 CellOf(FieldEntity entity) => ConvertWorldPositionToCellPosition(OnMap(entity.Node.WorldPlace));

    public int GetCellAttribute(Vector2 cellPosition)
    {
        return Map?.Attribute.GetCellAttribute(new(Wrap(cellPosition.X, Range.width), Wrap(cellPosition.Y, Range.height))) ?? 0;
        static int Wrap(float cell, int size) => ((int)cell % size + size) % size;
    }

    /// <summary>A bird flies over signs and trees in which nobody could take a step.</summary>
    public bool CanWalkFrom(Vector2 cell) =>
        MapUtility.Feet is not { } feet
        || Map?.GetTransportationMappingData(feet) is not [var ways, ..]
        || ways[(int)cell.X, (int)cell.Y] != 0;

    /// <summary>Whether the next floor covers the head of somebody who stands there. Tables and wells cover only the legs.</summary>
    public bool CoversHead(FieldEntity entity)
    {
        const int halfAHead = DotPerCell / 2 - 1,
            chin = DotPerCell / 2 + 1, // the last to come out from behind a tree
            crown = DotPerCell; // the first to go below a bridge
        if (Map?.AssetData.TileInfo is not { } tiles)
            return false;
        var feet = entity.Node.WorldPlace;
        foreach (var floor in tiles.MapTileGroupData.MapTileGroupLayerDatas)
            if (floor.Layer > entity.Node.Layer && floor.MapTileUvDatas.Length > 0)
                if (IsCovered(floor, -halfAHead, chin) || IsCovered(floor, halfAHead, chin) || IsCovered(floor, 0, crown))
                    return true;
        return false;

        bool IsCovered(MapTileGroupLayerData floor, int right, int up)
        {
            var cell = ConvertWorldPositionToCellPosition(OnMap(feet + new Vector3(right, up, 0)));
            int at = Math.Max(0, (int)cell.Y) * Range.width + (int)cell.X; // a head may be above the map
            return at >= 0 && at < floor.MapTileUvDatas.Length && tiles.MapTileGroupData.Hides(floor.MapTileUvDatas[at].TileId);
        }
    }

    /// <summary>The cells that hurt whoever steps on them.</summary>
    public IEnumerable<(int X, int Y)> BadGround(Layer floor)
    {
        var map = Range;
        if (Map?.AssetData.DamageFloorInfo?.CollisionMap.layers is not { } layers)
            yield break;
        if (Array.Find(layers, l => MapUtility.GetLayerByLayerName(l.name) == floor) is not { } layer)
            yield break;
        for (int y = 0; y < map.height; y++)
        for (int x = 0; x < map.width; x++)
            if (layer.data[map.x + x + layer.width * (map.y + y)] != 0)
                yield return (x, y);
    }

    /// <summary>The kind of ground at a place.</summary>
    public int GroundAt(Vector3 place) => GetCellAttribute(Flat(ConvertWorldPositionToCellPosition(OnMap(place))));

    public Vector3 GetOnChangeLayerPosition(Vector3 destPosition)
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is SwitchLayerEventEntity stairs && stairs.GetEntityPosition() == Flat(destPosition))
                return destPosition with { Z = stairs.GetZOrder() };
        return destPosition;
    }

    /// <summary>The cell that somebody faces.</summary>
    public Vector3 InFrontOf(FieldEntity entity) =>
        GetOnChangeLayerPosition(entity.Node.WorldPlace + new Vector3(entity.GetNormalizedDirectionVector() * DotPerCell, 0));
}
