using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;
namespace Vorn.Map;

/// <summary>What lies on the cell that the player has stepped on: ways out, scripts, places to save.</summary>
public sealed class FootEvent
{
    public enum SetupType { MapSetup, Restore, MpaChange, AfterScript }

    IMapAccessor? mapAccessor;

    public Action<EventTriggerEntity>? ActionTriggerEventDelegate { get; set; }

    public void Initialize() { }
    public void SetMapAccessor(IMapAccessor accessor) => mapAccessor = accessor;
    public void Clear() => ActionTriggerEventDelegate = null;

    Vector3 CellOf(FieldEntity entity) => mapAccessor!.ConvertCellPositionToWorldPosition(mapAccessor.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace)) with { Z = entity.Node.WorldPlace.Z };

    /// <summary>False when something was set off.</summary>
    public bool Excute(FootMonitoring footAccessor, FieldEntity entity, bool[] triggerEnableTable)
    {
        var (place, toNext) = (CellOf(entity), true);
        foreach (var other in EntityManager.Instance.GetRegisterEntityList())
        {
            if (other is not EventTriggerEntity { Node.Active: true, Property: { ObjectType: not ((int)ObjectType.ToLayer or (int)ObjectType.TransportationEventAction) and var type } } trigger || !triggerEnableTable[type]) continue;
            if (trigger.TriggerOverlap && trigger.TriggerPower && trigger.Node.WorldPlace.IsNear(place))
            {
                RequestTriggerAction(trigger, entity, footAccessor);
                toNext = false;
            }
            else FieldMapProvisionInformation.Instance.RemoveFootEventEntity(trigger);
        }
        return toNext;
    }

    void RequestTriggerAction(EventTriggerEntity trigger, FieldEntity entity, FootMonitoring footAccessor)
    {
        FieldMapProvisionInformation.Instance.AddFootEventEntity(trigger);
        mapAccessor?.DeactivateAction();
        ActionTriggerEventDelegate?.Invoke(trigger);
        trigger.EntityOverlap();
        footAccessor.GetEventAccessor()?.ReuqestAction(trigger, (trigger.Property as PropertyEvent)?.ActionName, entity.Node);
    }

    /// <summary>Who comes back to a saved game, or gets the control back after a script, may stand on something.</summary>
    public void SetupTriggerObstacles(SetupType type, FieldEntity? targetEntity, FootMonitoring footAccessor)
    {
        if (targetEntity is null || type is SetupType.MapSetup or SetupType.MpaChange) return;
        var entities = EntityManager.Instance.GetRegisterEntityList();
        if (type == SetupType.Restore)
            foreach (var other in entities)
            {
                if (other is not FieldOpenTriggerEntity { Node.Active: true, Property: PropertyEvent { LinkObjectId: var link } } door || !door.Node.WorldPlace.IsNear(targetEntity.Node.WorldPlace)) continue;
                door.OnFinishedAnimation();
                foreach (var region in entities) if (region is FieldTileAnimRegionEntity tiles && tiles.Property?.ObjectId == link) tiles.ForceUpdateAnimationLastFrame();
            }
        foreach (var other in entities)
        {
            if (other is not SavePointEventEntity { Node.Active: true } trigger || !trigger.Node.WorldPlace.IsNear(CellOf(targetEntity))) continue;
            RequestTriggerAction(trigger, targetEntity, footAccessor);
            trigger.TriggerActivate();
        }
    }
}
