/*
 * Turns what happens on the field into running actions: scripts, and ways to other maps.
 * CreateAction builds an action by its name, the scene gets its task, and runAction holds it until
 * UpdateController finds the task completed. A change of map keeps its LoadData here and switches
 * the scene's state; the coroutine that changes the map reads the request back. The accessors have
 * to be set before actions are requested.
 */
using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Map;

/// <summary>Starts everything on the field that is not plain walking: talk, scripts, battles, changes of map.</summary>
public sealed partial class EventProcedure : IEventAccessor
{
    ISceneParentAccessor? sceneHandle;
    IMapAccessor? mapHandle;
    IEntityAccessor? entityAccessor;
    IPlayerAccessor? playerAccessor;
    LoadData? loadData;
    EventAction? runAction;

    public bool SkipFade { get; private set; }
    public void ResetSkipFade() => SkipFade = false;
    public bool IsRunningAction => runAction != null;
    public LoadData? GetLoadMapData() => loadData;

    public void SetMapAccessor(IMapAccessor accessor) => mapHandle = accessor;
    public void SetEntityAccessor(IEntityAccessor accessor) => entityAccessor = accessor;
    public void SetPlayerAccessor(IPlayerAccessor accessor) => playerAccessor = accessor;

    /// <summary>
    /// A null loadData is what ChangeMap takes for the first load, so starting anew has to clear
    /// it.
    /// </summary>
    public void Init(ISceneParentAccessor accessor) => (sceneHandle, loadData, SkipFade) = (accessor, null, false);

    public void UpdateController()
    {
        // Without an action or a task the comparison yields null, not true, and this returns as it
        // does for an unfinished task.
        if (runAction?.Task?.CheckCompleted() != true) return;
        runAction.Destroy();
        runAction = null;
    }

    public void Destroy() => (sceneHandle, mapHandle, entityAccessor, playerAccessor, runAction) = (null, null, null, null, null);

    /// <summary>
    /// The action's name comes from PropertyEvent, so an entity with another kind of property
    /// yields null here.
    /// </summary>
    public IEventAction? RequestEntityAction(FieldEntity? entity) => entity?.Property is PropertyEvent property ? RequestActionTask(entity, property.ActionName) : null;
    public void ReuqestAction(FieldEntity entity, string? actionName, Node? hitObject) => RequestActionTask(entity, actionName);

    EventAction? RequestActionTask(FieldEntity entity, string? actionName)
    {
        if (string.IsNullOrEmpty(actionName)) { Log.Warn("アクション名がnullです。"); return null; }
        // An action that is unknown or has no task leaves runAction as it was, so IsRunningAction
        // does not change.
        if (CreateAction(entity, actionName) is not { Task: { } task } action) return null;
        runAction = action;
        sceneHandle?.RequestTask(task);
        return action;
    }

    EventAction? CreateAction(FieldEntity entity, string actionName)
    {
        // Name and kind of property must both fit: GoToMap on an entity without PropertyGotoMap
        // falls through to null.
        switch (actionName)
        {
            case EventActionDefine.RunScript when entity.Property is PropertyEvent property:
                var script = CreateActionScript();
                script.RequestEventRunScript(property);
                return script;
            case EventActionDefine.GoToMap when entity.Property is PropertyGotoMap way:
                return new(actionName, sceneHandle!, this, mapHandle!) { Task = TaskManager.CreateTask(() => GoToMap(way)) };
        }
        return null;
    }
    bool GoToMap(PropertyGotoMap way)
    {
        var request = new LoadData();
        request.NextMapData(way, ViewType.Normal);
        EventGotoMap(request, false, false);
        return true;
    }

    public void EventGotoMap(LoadData newCache, bool skipFade, bool skipBgm)
    {
        (loadData, newCache.SkipFadeoutBgm, SkipFade) = (newCache, skipBgm, skipFade);
        // Comes after the assignment above, because the change of map reads loadData and SkipFade
        // from here.
        sceneHandle?.ChangeState(State.ChangeMap);
    }

    public EventActionScript CreateActionScript() => new(sceneHandle!, this, mapHandle!);
    /// <summary>
    /// An empty name is no error: Execute is then called with null as text. A name whose script
    /// cannot be found is logged and gives false before the machine is touched.
    /// </summary>
    public bool EventRunScript(string? scriptName, ICallbacks callbacks)
    {
        if (Integrator.Instance is not { } machine) return false;
        string? text = string.IsNullOrEmpty(scriptName) ? null : mapHandle?.GetScriptData(scriptName);
        if (text is null && !string.IsNullOrEmpty(scriptName)) { Log.Error($"There is no script {scriptName}"); return false; }
        if (text != null) machine.SetScriptName(scriptName!);
        return machine.Execute(text, callbacks, true);
    }

    public void EventUpdateFootMonitor(FootMonitoring footMonitor, FieldEntity entity, Action<bool> monitoringFinished) => sceneHandle?.RequestTask(footMonitor.UpdateMoveAction(entity, monitoringFinished));
}
