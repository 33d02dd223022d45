/*
 * Copies the place and direction of the player and the companion into the records that ToJson
 * writes, and turns a saved place back into a world position and a floor. The saved Z is the depth
 * in the world, not a cell, so reading takes two calls with the same vector: ParseEntityPosition
 * for the place, ParseEntityLayer for the floor.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// Those who walk on the map, as they are saved.
partial class SaveMapManager
{
    public void SetPlayerEntity(FieldEntity entity, IMapAccessor mapAccessor) => Put(PlayerEntity, entity, mapAccessor);

    public void SetPlayerEntity(Vector3 position, int direction) => (PlayerEntity.Position, PlayerEntity.Direction) = (position, direction);

    public void SetCompanionEntity(FieldEntity? entity, IMapAccessor mapAccessor)
    {
        // Without an entity the record goes, and ToJson writes an empty text. Otherwise it is
        // reused, so its asset, script and conditions outlast a new position.
        if (entity is null)
            CompanionEntity = null;
        else
            Put(CompanionEntity ??= new(), entity, mapAccessor);
    }

    /// <summary>A companion joins.</summary>
    public void SetCompanionEntity(int fieldCharacterAssetId, int scriptId)
    {
        CompanionEntity ??= new();
        (CompanionEntity.FieldCharacterAssetId, CompanionEntity.ScriptId) = (fieldCharacterAssetId, scriptId);
    }

    static void Put(SaveEntityData data, FieldEntity entity, IMapAccessor map)
    {
        data.Position = ConvertEntityPosition(map, entity);
        data.Direction = MapUtility.TransformDirectionToInt(entity.GetNormalizedDirectionVector());
    }

    /// <summary>Its cell, and the depth that tells its floor.</summary>
    public static Vector3 ConvertEntityPosition(IMapAccessor mapAccessor, FieldEntity entity) =>
        mapAccessor.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace) with
        {
            Z = entity.Node.WorldPlace.Z,
        };

    /// <summary>The way back: the place in the world, and the floor.</summary>
    public static Vector3 ParseEntityPosition(IMapAccessor mapAccessor, Vector3 cellPosition) =>
        mapAccessor.ConvertCellPositionToWorldPosition(cellPosition) with
        {
            Z = 0,
        };

    /// <summary>
    /// The cast cuts off the fraction: a depth of 2.9 is looked up as 2.
    /// </summary>
    public static Layer ParseEntityLayer(Vector3 cellPosition) => MapUtility.GetLayerByZOrder((int)cellPosition.Z);
}
