/*
 * Finds the triggers on an entity's cell and starts what they hold. PreExcute only looks, Excute
 * works them off at the end of a step, and SetOff and SetupTriggerObstacles serve those who came
 * there without one. The first three filter triggers through a table indexed by object type; what
 * is set off goes through RequestTriggerAction, except for vehicle spots, which are kept in
 * stepOnTriggerList while the entity is on them. SetMapAccessor has to be called first, as the
 * cell is worked out with it.
 */
using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Management;
using VornDebug;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>What lies on the cell that the player has come to: ways out, scripts, places to save, places where vehicles do something.</summary>
public sealed class FootEvent : IFootMonitor
{
    /// <summary>
    /// Only Restore and AfterScript make SetupTriggerObstacles do anything; the other two return at
    /// once.
    /// </summary>
    public enum SetupType
    {
        MapSetup,
        Restore,
        MpaChange,
        AfterScript,
    }

    /// <summary>Where the player's vehicle stands; the last one counts.</summary>
    readonly LiveList<EventTriggerEntity> stepOnTriggerList = new();
    IMapAccessor? mapAccessor;

    /// <summary>Told of everything that is set off.</summary>
    public Action<EventTriggerEntity>? ActionTriggerEventDelegate { get; set; }

    public void Initialize() => stepOnTriggerList.Clear();

    public void SetMapAccessor(IMapAccessor accessor) => mapAccessor = accessor;

    public MonitorType GetMonitorType() => MonitorType.Event;

    public void Clear()
    {
        ActionTriggerEventDelegate = null;
        stepOnTriggerList.Clear();
    }

    public EventTriggerEntity? GetCurrentEventTrigger() => stepOnTriggerList[stepOnTriggerList.Count - 1];

    public void AddStepOnTrigger(EventTriggerEntity trigger)
    {
        // A trigger that is already listed keeps its position, so reaching it again does not make
        // it the current one.
        if (!stepOnTriggerList.Contains(trigger))
            stepOnTriggerList.Add(trigger);
    }

    public void RemoveStepOnTrigger(EventTriggerEntity trigger) => stepOnTriggerList.Remove(trigger);

    /// <summary>Whether something will be set off here.</summary>
    public bool PreExcute(FieldEntity entity, bool[] triggerEnableTable)
    {
        // Compares with the node's place as it stands, without snapping to a cell; FieldSteps puts
        // the player on the target before it lets Monitoring look.
        foreach (var other in EntityManager.Instance.GetRegisterEntityList())
            if (
                IsEnabled(other, triggerEnableTable) is { TriggerOverlap: true } trigger
                && trigger.Node.WorldPlace.IsNear(entity.Node.WorldPlace)
            )
                return true;
        return false;
    }

    /// <summary>Floors are changed by the stairs themselves.</summary>
    static EventTriggerEntity? IsEnabled(Entities entity, bool[] triggerEnableTable) =>
        entity is EventTriggerEntity { Node.Active: true, Property.ObjectType: not (int)ObjectType.ToLayer and var type } trigger
        && triggerEnableTable[type]
        && !(FieldFlag.IgnoreEventTrigger && trigger.Property is PropertyEvent { ScriptId: > 0 })
            ? trigger
            : null;

    /// <summary>
    /// Snaps to the place that belongs to the cell, so a small offset in X or Y does not miss a
    /// trigger. Z stays the entity's own, not what the conversion gives.
    /// </summary>
    Vector3 CellOf(FieldEntity entity) =>
        mapAccessor!.ConvertCellPositionToWorldPosition(mapAccessor.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace)) with
        {
            Z = entity.Node.WorldPlace.Z,
        };

    /// <summary>
    /// The work needs the table of enabled types, so the general form does nothing here and reports
    /// that nothing was set off.
    /// </summary>
    bool IFootMonitor.Excute(IFootMonitorFunction footAccessor, FieldEntity entity, int mapX, int mapY) => false;

    /// <summary>False when something was set off.</summary>
    public bool Excute(IFootMonitorFunction footAccessor, FieldEntity entity, bool[] triggerEnableTable)
    {
        var (place, toNext) = (CellOf(entity), true);
        // The whole list is gone through even after a hit: triggers that share a cell all start,
        // and those elsewhere are released in the same pass.
        foreach (var other in EntityManager.Instance.GetRegisterEntityList())
        {
            if (IsEnabled(other, triggerEnableTable) is not { } trigger)
                continue;
            bool isHere = trigger.TriggerOverlap && trigger.Node.WorldPlace.IsNear(place);
            // Vehicle spots are entered and left through the list; they do not pass through
            // RequestTriggerAction and so request no action from the event side.
            if (trigger.Property!.ObjectType == (int)ObjectType.TransportationEventAction)
            {
                if (!isHere)
                    RemoveStepOnTrigger(trigger);
                else if (StepOn(trigger))
                    toNext = false;
            }
            else if (isHere && trigger.TriggerPower)
            {
                // A trigger here whose TriggerPower is off falls through all branches: it is
                // neither started again nor forgotten until the entity has left.
                RequestTriggerAction(trigger, entity, footAccessor);
                toNext = false;
            }
            else if (!isHere)
                FieldMapProvisionInformation.Instance.RemoveFootEventEntity(trigger);
        }
        return toNext;
    }

    /// <summary>The same for somebody who has not come there by a step.</summary>
    public bool SetOff(IFootMonitorFunction footAccessor, FieldEntity entity, bool[] triggerEnableTable)
    {
        // Unlike Excute, this takes only scripts and ways out, ignores TriggerOverlap and
        // TriggerPower, stops at the first hit, and returns true when something was set off.
        var place = CellOf(entity);
        foreach (var other in EntityManager.Instance.GetRegisterEntityList())
        {
            if (
                IsEnabled(other, triggerEnableTable)
                    is not { Property.ObjectType: (int)ObjectType.Event or (int)ObjectType.GotoMap } trigger
                || !trigger.Node.WorldPlace.IsNear(place)
            )
                continue;
            RequestTriggerAction(trigger, entity, footAccessor);
            return true;
        }
        return false;
    }

    bool StepOn(EventTriggerEntity trigger)
    {
        if (trigger.Property is not PropertyTransportationEventAction property)
            return false;
        // Without an icon type the trigger is not listed, yet the delegate is still told and the
        // step still counts as stopped.
        if (property.InteractiveIconType != 0)
            AddStepOnTrigger(trigger);
        else
            Log.Error("乗り物イベントのアイコンタイプが未設定です。 / No icon is known for what this vehicle can do");
        ActionTriggerEventDelegate?.Invoke(trigger);
        return true;
    }

    /// <summary>It happens once; the player has to leave the cell before it can happen again.</summary>
    public void RequestTriggerAction(EventTriggerEntity trigger, FieldEntity entity, IFootMonitorFunction footAccessor)
    {
        // Noted before anything is started; Excute takes the note away once it finds the trigger
        // off the entity's cell.
        FieldMapProvisionInformation.Instance.AddFootEventEntity(trigger);
        if (trigger.Property?.ObjectType != (int)ObjectType.SavePoint) // nobody has to stop there
            mapAccessor?.DeactivateAction();
        ActionTriggerEventDelegate?.Invoke(trigger);
        trigger.EntityOverlap();
        // The action name is null for a trigger that is no PropertyEvent, such as a way out; the
        // request is made all the same.
        footAccessor.GetEventAccessor()?.ReuqestAction(trigger, (trigger.Property as PropertyEvent)?.ActionName, entity.Node);
    }

    /// <summary>Who comes back to a saved game, or gets the control back after a script, may stand on something.</summary>
    public void SetupTriggerObstacles(SetupType type, FieldEntity? targetEntity, IFootMonitorFunction footAccessor)
    {
        if (targetEntity is null || type is SetupType.MapSetup or SetupType.MpaChange)
            return;
        var entities = EntityManager.Instance.GetRegisterEntityList();
        // A door that the player stood in when saving is shown open at once: its animation is
        // ended, and the tile regions with the linked object id jump to their last frame.
        if (type == SetupType.Restore)
            foreach (var other in entities)
            {
                if (
                    other is not FieldOpenTriggerEntity { Node.Active: true, Property: PropertyEvent { LinkObjectId: var link } } door
                    || !door.Node.WorldPlace.IsNear(targetEntity.Node.WorldPlace)
                )
                    continue;
                door.OnFinishedAnimation();
                foreach (var region in entities)
                    if (region is FieldTileAnimRegionEntity { Node.Active: true } tiles && tiles.Property?.ObjectId == link)
                        tiles.ForceUpdateAnimationLastFrame();
            }

        var place = CellOf(targetEntity);
        foreach (var other in entities)
        {
            // No table of enabled types is asked here, so a trigger that is switched off for steps
            // counts too.
            if (other is not EventTriggerEntity { Node.Active: true, Property: { } property } trigger)
                continue;
            bool isHere = trigger.Node.WorldPlace.IsNear(place);
            if (property.ObjectType == (int)ObjectType.TransportationEventAction)
            {
                // Puts the list right without telling the delegate: coming back onto a vehicle
                // spot makes it current but sets nothing off.
                if (!isHere)
                    RemoveStepOnTrigger(trigger);
                else if (property is PropertyTransportationEventAction { InteractiveIconType: not 0 })
                    AddStepOnTrigger(trigger);
                else
                    Log.Error("乗り物イベントのアイコンタイプが未設定です。 / No icon is known for what this vehicle can do");
            }
            else if (isHere && property.ObjectType == (int)ObjectType.SavePoint)
            {
                // Of the remaining kinds only a save point starts here; a script or a way out
                // under the player waits for Excute or SetOff, so that loading a game does not
                // trigger it.
                RequestTriggerAction(trigger, targetEntity, footAccessor);
                trigger.TriggerActivate();
            }
        }
    }
}
