/*
 * Takes requests from the field and turns them into actions and tasks of the main game.
 * RequestActionTask creates an action by its name, Begin keeps it in runAction and requests its
 * task, and UpdateController, called repeatedly, clears it once the task is complete. Init
 * connects the object with the timers and the script machine, and Destroy undoes this; the map,
 * entity and player accessors are set separately. The static methods at the end keep the flags of
 * chests and find tiles linked to an object.
 */
using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>Starts everything on the field that is not plain walking: talk, scripts, chests, doors, changes of map. What takes longer than a frame becomes a task of the main game.</summary>
public sealed partial class EventProcedure : IEventAccessor, ITimerEventHandle
{
    /// <summary>The flags that are kept for things on maps.</summary>
    public enum DataStorageType
    {
        Treasure,
    }

    /// <summary>
    /// Valid indices run from 0 to one less than this.
    /// </summary>
    const int kTreasureFlags = 4 * DataStorage.kFlagSegment;

    ISceneParentAccessor? sceneHandle;
    IMapAccessor? mapHandle;
    IEntityAccessor? entityAccessor;
    IPlayerAccessor? playerAccessor;
    LoadData? loadData;
    /// <summary>
    /// The action that is going on, one at a time: Begin replaces it, and while it is set
    /// IsRunningAction is true.
    /// </summary>
    EventAction? runAction;

    public bool SkipFade { get; private set; }

    public void ResetSkipFade() => SkipFade = false;

    public bool IsRunningAction => runAction != null;

    public LoadData? GetLoadMapData() => loadData;

    public void SetMapAccessor(IMapAccessor accessor) => mapHandle = accessor;

    public void SetEntityAccessor(IEntityAccessor accessor) => entityAccessor = accessor;

    public void SetPlayerAccessor(IPlayerAccessor accessor) => playerAccessor = accessor;

    public void Init(ISceneParentAccessor accessor)
    {
        (sceneHandle, loadData, SkipFade) = (accessor, null, false);
        // From here on timers and scripts call into this object, so Destroy has to take both links
        // back.
        TimerInstanceManager.Instance.SetEventHandle(this);
        Integrator.Bind(i => i.eventAccessor = this);
    }

    public void UpdateController()
    {
        // Covers three cases at once: no action, an action without a task, and a task still
        // running all give something other than true.
        if (runAction?.Task?.CheckCompleted() != true)
            return;
        runAction.Destroy();
        runAction = null;
    }

    public void Destroy()
    {
        TimerInstanceManager.Instance.SetEventHandle(null);
        Integrator.Bind(i => i.eventAccessor = null);
        transportation?.Destroy();
        transportation = null;
        (sceneHandle, mapHandle, entityAccessor, playerAccessor, runAction, loadData) = (null, null, null, null, null, null);
    }

    /// <summary>
    /// The entity's own node stands in for the hit object here. Something without a PropertyEvent
    /// has no action and gives null.
    /// </summary>
    public IEventAction? RequestEntityAction(FieldEntity? entity) =>
        entity?.Property is PropertyEvent property ? RequestActionTask(entity, property.ActionName, entity.Node) : null;

    public void ReuqestAction(FieldEntity entity, string? actionName, Node? hitObject) => RequestActionTask(entity, actionName, hitObject);

    /// <summary>What is done at once is not kept.</summary>
    EventAction? RequestActionTask(FieldEntity entity, string? actionName, Node? hitObject)
    {
        if (string.IsNullOrEmpty(actionName))
        {
            Log.Warn("アクション名がnullです。 / An action without a name");
            return null;
        }
        if (sceneHandle is null || mapHandle is null)
            return null;
        var action = EventAction.CreateAction(actionName, sceneHandle, this, mapHandle);
        EventAction.CraeteTask(action, entity, actionName, hitObject);
        // An action without a task has finished its work in the call above. It is still returned,
        // but does not become the running one.
        if (action.Task != null)
            Begin(action);
        return action;
    }

    /// <summary>
    /// Needs a task that has already been made and a scene that is set, as neither is checked here.
    /// </summary>
    void Begin(EventAction action)
    {
        runAction = action;
        if (action.SoundId > 0)
            PlaySound(action.SoundId);
        sceneHandle!.RequestTask(action.Task!);
    }

    internal static void PlaySound(int seId) => MenuSound.Play(seId);

    public void EventOpenTresureBox(FieldTresureBox tresureBoxEntity, bool after, bool message)
    {
        if (sceneHandle is null || mapHandle is null)
            return;
        // Made directly and not by name, because the chest has to be told about after and message.
        // CreateTask comes before Begin, which requests the task.
        var chest = new EventActionTreasure(sceneHandle, this, mapHandle);
        chest.CreateTask(tresureBoxEntity, after, message);
        Begin(chest);
    }

    public void EventGotoMap(LoadData newCache, bool skipFade, bool skipBgm)
    {
        (loadData, newCache.SkipFadeoutBgm, SkipFade) = (newCache, skipBgm, skipFade);
        // The request is stored before the state changes, so that it can already be read from
        // GetLoadMapData when ChangeMap begins.
        sceneHandle?.ChangeState(State.ChangeMap);
    }

    /// <summary>
    /// Kept so that one delegate serves all calls. It reads the property whenever it is asked, so
    /// its answer stays current.
    /// </summary>
    Func<bool>? transportationTaskCheck;

    public void EventUpdateFootMonitor(FootMonitoring footMonitor, FieldEntity entity, Action<bool> monitoringFinished) =>
        sceneHandle?.RequestTask(
            footMonitor.UpdateMoveAction(entity, transportationTaskCheck ??= () => IsTransportationRunningAction, monitoringFinished)
        );

    /// <summary>Only chests have flags here; beyond their last one scripts keep their own values.</summary>
    public static bool GetFlag(DataStorageType category, int index) =>
        IsFlag("Get", category, index) && StoryFlag.IsSet(index, DataStorage.Category.kTreasureFlag1);

    public static void SetFlag(DataStorageType category, int index, int value)
    {
        // An index out of range is logged and changes nothing; GetFlag answers false for it, as
        // for a closed chest.
        if (!IsFlag("Set", category, index))
            return;
        StoryFlag.Set(index, value != 0, DataStorage.Category.kTreasureFlag1);
        // Follows the setting of the flag, so that the count of opened chests can include this
        // one, and the achievements come after the count.
        UserDataManager.Instance.UpdateOpenChestCount();
        AchievementManager.Instance.UpdateUserStatus();
    }

    static bool IsFlag(string deed, DataStorageType category, int index)
    {
        if (category == DataStorageType.Treasure && index is >= 0 and < kTreasureFlags)
            return true;
        Log.Error($"Flag {deed} Problem. {category} , {index}");
        return false;
    }

    /// <summary>The tiles that move with a door or a chest.</summary>
    internal static FieldTileAnimRegionEntity? TilesOf(int objectId)
    {
        // An object id of 0 means no link; without this check, tiles whose own id is 0 would
        // match.
        if (objectId == 0)
            return null;
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldTileAnimRegionEntity tiles && tiles.Property?.ObjectId == objectId)
                return tiles;
        // No match is a normal result: a chest then opens without moving tiles, and a door is out
        // of the way at once.
        return null;
    }
}
