/*
 * Joins the step lottery and the visible monsters to the map that the ground holds at present.
 * Setup hands a map's values to the lottery; the lottery then asks back through GetEncountInfo
 * before a step and calls ExcuteEncount after it.
 */
using System.Numerics;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using static Vorn.Map.FieldGround;

namespace Vorn.Map;

/// <summary>Monsters that are met on the present map: those of the lottery, and those that are seen.</summary>
public sealed class FieldEncounters : IMapEncounter
{
    readonly FieldGround ground;
    readonly IMapAccessor map;
    readonly IEventAccessor events;

    public FieldEncounters(FieldGround ground, IMapAccessor map, IEventAccessor events)
    {
        (this.ground, this.map, this.events) = (ground, map, events);
        (Lottery, Monsters) = (new(this), new(events));
    }

    public EncounterLot Lottery { get; }
    public EntityEncountObserver Monsters { get; }

    public int EffectId => ground.Map?.GetEncountEffectId() ?? 1;

    /// <summary>A game that was saved goes on counting where it was.</summary>
    public void Setup(MapModel entered, LoadData.MapInfo? saved)
    {
        Lottery.Enable = true;
        Lottery.SetStepsRange(entered.Attribute.StepsRange);
        Lottery.AddNonEncountAreas(entered.GetCurrentEntityPropertyList<PropertyNonEncountArea>());
        // Has to come after SetStepsRange, which draws a new count when less than one step is left
        // and would so replace a saved pair such as 12 of 12.
        if (saved != null)
            Lottery.SetRestoreData(saved.MoveCount, saved.SubtractSteps);
    }

    public EncountInfo? GetEncountInfo(FieldEntity fieldEntity, bool useNonEncountObject) =>
        GetEncountInfo(fieldEntity.Node.WorldPlace, useNonEncountObject);

    public EncountInfo? GetEncountInfo(Vector3 worldPosition, bool useNonEncountObject)
    {
        var cell = ground.ConvertWorldPositionToCellPosition(ground.OnMap(worldPosition));
        // Null means that no step is counted here. Callers that pass false get the table inside an
        // exclusion area too.
        return useNonEncountObject && Lottery.StandingInExclusionArea(cell)
            ? null
            : ground.Map?.Attribute.GetCurrentCellEncountTable(Flat(cell));
    }

    public void ExcuteEncount(MonsterParty encountParty, int battleBgAssetId)
    {
        // The player's action is stopped before the fight is requested.
        map.DeactivateAction();
        events.EventEncount(encountParty, ground.Map?.GetEncountTargetVisibility() ?? true, battleBgAssetId, EffectId, 0);
    }
}
