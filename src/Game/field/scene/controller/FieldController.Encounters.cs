/*
 * Ties the map to the dangers that come with walking: random battles and floors that do damage.
 * SetupSteps prepares both for a map and attaches them to footMonitoring, so it has to run before
 * the player walks there. The other methods find the encounter table of a cell, start a battle
 * through eventHandle, or apply the floor to an entity at a given cell.
 */
using System.Numerics;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Monsters that come, and floors that hurt.
partial class FieldController : IMapEncounter
{
    readonly EncounterLot encounterLot;
    readonly EntityEncountObserver entityEncountObserver;
    DamageFloor? damageFloor;

    void SetupSteps(MapModel map)
    {
        // On a map without floor information this becomes null, and DamageFloorExcute then returns
        // at once. The row with the settings is searched by map id and may not be found.
        damageFloor = map.AssetData.DamageFloorInfo is null
            ? null
            : new(
                map.AssetData,
                Array.Find(Misc.MiscAssetDescAccessor.Desc?.floor_damage_information ?? [], r => r.map_id == map.GetId()),
                footMonitoring.DamageAnimationController
            );
        // Set even when null, so that the floor of the map before does not stay attached.
        footMonitoring.SetDamageFloorMonitor(damageFloor);
        footMonitoring.SetupMonitor();
        encounterLot.Enable = true;
        encounterLot.SetStepsRange(map.Attribute.StepsRange);
        encounterLot.SetNonEncountPropertyList(map.GetCurrentEntityPropertyList<PropertyNonEncountArea>());
        footMonitoring.SetEncountMonitor(encounterLot);
        // Comes after the range of steps is set, so that saved counters have the last word.
        if (nextMap?.InfoData is { } saved)
            encounterLot.SetRestoreData(saved.MoveCount, saved.SubtractSteps);
    }

    public EncountInfo? GetEncountInfo(FieldEntity fieldEntity, bool useNonEncountObject) =>
        GetEncountInfo(fieldEntity.Node.WorldPlace, useNonEncountObject);

    public EncountInfo? GetEncountInfo(Vector3 worldPosition, bool useNonEncountObject)
    {
        var cell = ConvertWorldPositionToCellPosition(OnMap(worldPosition));
        // With useNonEncountObject false the exclusion areas are ignored and the table is looked
        // up regardless. Null can mean an excluded cell or no map.
        return useNonEncountObject && encounterLot.StandingInExclusionArea(cell)
            ? null
            : Map?.Attribute.GetCurrentCellEncountTable(Flat(cell));
    }

    public void ExcuteEncount(MonsterParty encountParty, int battleBgAssetId)
    {
        DeactivateAction();
        eventHandle.EventEncount(
            encountParty,
            Map?.GetEncountTargetVisibility() ?? true,
            battleBgAssetId,
            GetEncountEffectIdFromCurrentMap(),
            0
        );
    }

    public void EncountShuffle() => encounterLot.Shuffle();

    public void DamageFloorExcute(FieldEntity entity, int cellX, int cellY)
    {
        if (damageFloor is not { } floor)
            return;
        floor.Excute(footMonitoring, entity, cellX, cellY);
        floor.ExcuteEffect(footMonitoring, entity);
    }

    /// <summary>A floor is switched on below the player.</summary>
    void ForceActivateFloorDamage(Func<Vector3, bool> isInRange)
    {
        // The range test gets a position on the map, not in the world, so isInRange must be
        // written for map coordinates.
        if (player is { } p && isInRange(OnMap(p.Node.WorldPlace)) && CellOf(p) is var cell)
            DamageFloorExcute(p, (int)cell.X, (int)cell.Y);
    }
}
