/*
 * Turns a thing on the map into a task that can be run. CreateAction chooses the kind of action by
 * name, then CraeteTask reads the entity's property and fills in sound and Task; both must get the
 * same name. Scripts and treasure chests have tasks that last over several ticks, while Deed gives
 * the other names a single call to the event accessor. Destroy ends whatever task is left.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>Something that happens on the field, with the work that it takes and the sound that it begins with.</summary>
public class EventAction(string actionName, ISceneParentAccessor scene, IEventAccessor events, IMapAccessor map) : IEventAction
{
    protected readonly ISceneParentAccessor sceneHandle = scene;
    protected readonly IEventAccessor eventHandle = events;
    protected readonly IMapAccessor mapHandle = map;

    /// <summary>Null for what is done at once.</summary>
    public ITask? Task { get; protected set; }
    public int SoundId { get; protected set; }

    public bool CompareAction(string name) => name == actionName;

    public bool CompareAction(string[] names) => names.Contains(actionName);

    /// <summary>
    /// The task is dropped after it is terminated, so a second call does nothing.
    /// </summary>
    public virtual void Destroy()
    {
        Task?.Terminate();
        Task = null;
    }

    public static EventAction CreateAction(string actionName, ISceneParentAccessor scene, IEventAccessor events, IMapAccessor map) =>
        actionName is EventActionDefine.RunScript or EventActionDefine.Encount
            ? new EventActionScript(scene, events, map, actionName)
            : new EventAction(actionName, scene, events, map);

    /// <summary>Gives an action its work: what the map says about the thing. Without an action, only those who touch stairs get anywhere.</summary>
    public static void CraeteTask(EventAction? action, FieldEntity entity, string actionName, Node? hitObject)
    {
        // Stands before the check for an action because stairs work without one; the layer changes
        // at once and no task is made.
        if (actionName == EventActionDefine.LayerChange)
            LayerChange(entity.Property as PropertyToLayer, hitObject);
        if (action is null || entity.Property is not PropertyEvent property)
            return;
        // Other names leave SoundId as it is. A door's sound goes along with its deed instead.
        if (
            actionName
            is EventActionDefine.RunScript
                or EventActionDefine.Encount
                or EventActionDefine.Talk
                or EventActionDefine.OnSavePoint
        )
            action.SoundId = property.SoundId;
        // Taken now, so the deed uses the place where the thing stood when the task was made, even
        // if it moves before the task runs.
        var place = entity.Node.WorldPlace;
        // The type is asked, not the name: a script action makes its own task and must not reach
        // Deed.
        if (action is EventActionScript script)
            script.RequestEventRunScript(property);
        else if (actionName == EventActionDefine.OpenTresureBox && entity is FieldTresureBox chest)
            action.Task = TaskManager.CreateTask(action.OpenTresureBox(chest));
        else if (action.Deed(actionName, property, place, entity) is { } deed)
            action.Task = TaskManager.CreateTask(() =>
            {
                deed();
                return true;
            });
    }

    /// <summary>
    /// Name and kind of property must both fit. Talk with a property that is no PropertyTalk gives
    /// null, and so no task, whereas a save point gives an empty deed and therefore a task.
    /// </summary>
    Action? Deed(string name, PropertyEvent property, Vector3 place, FieldEntity entity) =>
        (name, property) switch
        {
            (EventActionDefine.Talk, PropertyTalk p) => () =>
                Begin(() => eventHandle.EventTalk(p.MessageKey, place, p.ChangeCharacterStatusId)),
            (EventActionDefine.Shop, PropertyTalk p) => () =>
                Begin(() => eventHandle.EventShowShop(p.ProductGroupId, p.MessageKey, p.CloseMessageKey, place, State.Player)),
            (EventActionDefine.ChangeName, PropertyTalk p) => () =>
                Begin(() => eventHandle.EventShowChangeName(p.MessageKey, p.CloseMessageKey, place)),
            (EventActionDefine.GoToMap, PropertyGotoMap p) => () => GoToMap(p),
            (EventActionDefine.OpenTrigger, _) when entity is FieldOpenTriggerEntity door => () =>
                eventHandle.EventOpenTrigger(property.LinkObjectId, door, property.SoundId),
            (EventActionDefine.TransportationAction, PropertyTransportation p) => () => eventHandle.EventTransportationTalk(p, entity),
            (EventActionDefine.OnSavePoint, _) => () => { }, // menus see who stands on it
            _ => null,
        };

    /// <summary>
    /// The map's action is switched off before the deed starts, so it is no longer offered while a
    /// talk or shop opens.
    /// </summary>
    void Begin(Action deed)
    {
        mapHandle.DeactivateAction();
        deed();
    }

    void GoToMap(PropertyGotoMap way)
    {
        var request = new LoadData();
        request.NextMapData(way, ViewType.Normal);
        eventHandle.EventGotoMap(request, false, false);
    }

    static void LayerChange(PropertyToLayer? property, Node? hitObject)
    {
        // Only layer types 0 to 2 count; without a property or a node that was hit nothing
        // happens.
        if (property?.GetLayerType() is not (>= 0 and <= 2 and var floor) || hitObject is null)
            return;
        // The layers must follow each other in the enum: type 2 is two after BottomLayer. The
        // depth below is looked up from the new layer, so this comes first.
        hitObject.Layer = (Layer)((int)Layer.BottomLayer + floor);
        hitObject.Place = hitObject.Place with { Z = MapUtility.GetOnLayerZOrderByLayer(hitObject.Layer) };
    }

    IEnumerator<Tick> OpenTresureBox(FieldTresureBox chest)
    {
        mapHandle.DeactivateAction();
        var opening = new EventActionTreasure(sceneHandle, eventHandle, mapHandle);
        opening.CreateTask(chest, after: false, message: true);
        // The scene runs the opening as a task of its own. This one only looks once a tick whether
        // it has completed, and destroys it afterwards.
        sceneHandle.RequestTask(opening.Task!);
        while (!opening.Task!.CheckCompleted())
            yield return Tick.Next;
        opening.Destroy();
    }
}
