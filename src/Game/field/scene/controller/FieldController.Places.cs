/*
 * Turns world places into cells and back, and answers from the cell what ground, stairs, event or
 * player is there. Range, the rectangle of the current map, is the base of the conversions, and
 * OnMap first brings back a place that lies beyond a looping map. Conversion to a cell drops the
 * floor, so methods that need it put the old Z back themselves. When an entity changes floors, its
 * node gets the new layer first and OnLayerChanged then brings its looks into line.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map.Custom;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Places, cells and floors.
partial class FieldController
{
    const int kWalkingFloors = 3;

    /// <summary>
    /// Without a map this is an empty range, so width and height read 0.
    /// </summary>
    MapRange Range => Map?.AssetData.MapRange ?? default;

    public int GetCollisionLayerWidth() => Range.width;

    public int GetCollisionLayerHeight() => Range.height;

    public Area GetMapArea() => Map is { } map ? Range.LoopArea(map.LoopType) : default;

    public bool CheckCurrentWorldMap() => Map is { IsAreaTypeWorld: true };

    public List<int[,]> GetCurrentMappingData() => Map?.CurrentMappingData ?? [];

    public int GetMapHorizontalCellLength() => mainViewMapRenderer?.MapCellHorizontalLength ?? 0;

    public int GetMapVerticalCellLength() => mainViewMapRenderer?.MapCellVerticalLength ?? 0;

    public Vector3 ConvertWorldPositionToCellPosition(Vector3 worldPos) => new(Range.ToCell(Flat(worldPos)), 0);

    /// <summary>
    /// Z is taken as the number of a floor: 0, 1 and 2 give the order of the layer that many above
    /// BottomLayer, anything else gives 0. A cell made from a world place has Z 0 and so lands on
    /// the lowest floor unless the caller sets Z again.
    /// </summary>
    public Vector3 ConvertCellPositionToWorldPosition(Vector3 cellPos) =>
        new(
            Range.ToWorld(Flat(cellPos)),
            (int)cellPos.Z is >= 0 and < kWalkingFloors and var floor
                ? MapUtility.GetOnLayerZOrderByLayer((Layer)((int)Layer.BottomLayer + floor))
                : 0
        );

    public bool CheckCellAreaForMap(Vector3 cellPos) => cellPos.X < Range.width && cellPos.Y < Range.height;

    /// <summary>
    /// Counts from the corner of the range: with a range that starts at x = -10, cell -3 becomes 7.
    /// </summary>
    public void ConversionMapRangeCell(ref int cellX, ref int cellY) => (cellX, cellY) = (cellX - Range.x, cellY - Range.y);

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    /// <summary>The same place on the map itself, for who has walked around it.</summary>
    Vector3 OnMap(Vector3 place) => MapUtility.CorrectionMapAreaRangePos(GetMapArea(), place);

    Vector3 CellOf(FieldEntity entity) => ConvertWorldPositionToCellPosition(OnMap(entity.Node.WorldPlace));

    public int GetCellAttribute(Vector2 cellPosition)
    {
        // Cells beyond an edge come in again at the other: with a width of 20, -3 gives (-3 + 20)
        // % 20 = 17, and 23 gives 3. Without a map the arguments are not evaluated, so nothing is
        // divided by a width of 0, and the answer is 0.
        return Map?.Attribute.GetCellAttribute(new(Wrap(cellPosition.X, Range.width), Wrap(cellPosition.Y, Range.height))) ?? 0;
        static int Wrap(float cell, int size) => ((int)cell % size + size) % size;
    }

    int GroundAt(Vector3 place) => GetCellAttribute(Flat(ConvertWorldPositionToCellPosition(OnMap(place))));

    /// <summary>
    /// Stairs count only when their position equals the destination exactly in X and Y; the first
    /// match gives its Z. Elsewhere the place comes back unchanged.
    /// </summary>
    public Vector3 GetOnChangeLayerPosition(Vector3 destPosition)
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is SwitchLayerEventEntity stairs && stairs.GetEntityPosition() == Flat(destPosition))
                return destPosition with { Z = stairs.GetZOrder() };
        return destPosition;
    }

    /// <summary>
    /// The node must already be on its new layer, because the figure is told of the layer read from
    /// there.
    /// </summary>
    public void OnLayerChanged(ChangeLayer layer, FieldEntity entity)
    {
        Serial.ProviderManager.Instance.EventTrigger.ToLayerAction(layer, entity, this);
        ApplyMainViewCustomPropertiesToEntity(entity);
        (entity as FieldCharaEntity)?.OnChangeLayer(entity.Node.Layer);
        AttachTransparentTexture(entity);
    }

    public void ApplyMainViewCustomPropertiesToEntity(FieldEntity e)
    {
        if (e is FieldCharaEntity)
            WaterLayer.ApplyCustomPropertiesToCharacterEntity(e, mainViewCustomProperties);
    }

    /// <summary>Heads are seen through the floors above, where the map has any.</summary>
    public void AttachTransparentTexture(FieldEntity e)
    {
        (e as FieldCharaEntity)?.AttachTransparentTexture(Above(0), Above(1));
        // A camera that is switched off gives null, so the figure is handed no texture for that
        // floor.
        static Texture? Above(int floor) =>
            CommonCamera.Instance!.GetTransparentRTCamera(floor, 0) is { Node.Active: true } camera ? camera.Target : null;
    }

    public void SwitchTransparentBody(FieldEntity targetEntity)
    {
        if (targetEntity is not FieldCharaEntity figure)
            return;
        // Depends on the vehicle and on the ground below the figure, so it has to be asked again
        // when either changes.
        if (Serial.ProviderManager.Instance.TransportationEvent.IsSemiTransparentBody(VehicleId, GroundAt(figure.Node.WorldPlace)))
            figure.ConversionSemiTransparentBody();
        else
            figure.ConversionOpaqueBody();
    }

    public void ForceStopMoveEntity(FieldEntity movingEntity)
    {
        if (!movingEntity.IsMoving)
            return;
        movingEntity.ClearAutoMove(true);
        var before = movingEntity.Node.WorldPlace;
        // Puts the entity in the middle of its cell on its own floor; only stairs in that cell
        // give another Z, and only then do the layer and the looks have to follow.
        var place = GetOnChangeLayerPosition(ConvertCellPositionToWorldPosition(CellOf(movingEntity)) with { Z = before.Z });
        movingEntity.Node.WorldPlace = place;
        if (place.Z == before.Z)
            return;
        movingEntity.Node.Layer = MapUtility.GetLayerByZOrder((int)place.Z);
        // The change is numbered by the distance from BottomLayer: one layer above it is 1.
        OnLayerChanged((ChangeLayer)(movingEntity.Node.Layer - Layer.BottomLayer), movingEntity);
    }

    public bool IsTouchPlayerEntity(Vector2 screenPos)
    {
        if (player is null)
            return false;
        var pixel = FrontRenderTarget.ConvertScreenPosToMainGamePos(screenPos, FrontRenderTarget.Type.kField);
        return ConvertWorldPositionToCellPosition(CommonCamera.Instance!.CameraFieldMain.ToWorld(pixel)).IsNear(CellOf(player));
    }

    public bool IsDuplicateEntityOnTrigger(FieldEntity? confirmDuplicateEntity, out int scriptId)
    {
        scriptId = 0;
        if (confirmDuplicateEntity is not { Node: var node })
            return false;
        // The cell is found without its floor, so the entity's own Z is put back; an event on
        // another floor at the same spot does not match.
        var place = ConvertCellPositionToWorldPosition(ConvertWorldPositionToCellPosition(node.WorldPlace)) with { Z = node.WorldPlace.Z };
        foreach (var entity in entityList)
        {
            // Events without a script, with an id below 1, are passed over. The first that fits
            // decides, and scriptId stays 0 when none does.
            if (
                entity is not EventTriggerEntity { Property: PropertyEvent { ScriptId: >= 1 and var script } }
                || !entity.Node.WorldPlace.IsNear(place)
            )
                continue;
            scriptId = script;
            return true;
        }
        return false;
    }
}
