/*
 * Gives scripts, events and menus a narrow way into the field. Most calls go straight on to the
 * map manager, the current map, the target observer or the global timer, and hold no state here. A
 * query on the current map answers with an empty list or a fixed number while there is no map.
 * OnScriptFinished is where order matters: it brings the field up to date with whatever a script
 * has done.
 */
using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// Small services for scripts and events.
partial class FieldController
{
    readonly TelepoCache telepoCache = new();

    public ITelepoCacheAccessor GetTelepoCasheAccessor() => telepoCache;

    public string? GetScriptData(string name) => mapManager.GetScriptData(name);

    public List<T> GetPropertyEntityList<T>()
        where T : PropertyEntity => Map?.GetCurrentEntityPropertyList<T>() ?? [];

    public void SetMapColliderEnabled(bool enabled) => mapManager.SetMapColliderEnabled(enabled);

    public int GetEncountEffectIdFromCurrentMap() => Map?.GetEncountEffectId() ?? 1;

    /// <summary>0 for the world.</summary>
    public int AreaIdOfMenus => Map is { IsAreaTypeWorld: false } map ? map.GetAreaId() : 0;

    public int GetEnvorimentSeId() =>
        Serial.ProviderManager.Instance.FieldProvider.SerialEnvorimentSoundEffect(Map?.GetEnvironmentalSeId() ?? 0);

    public void SwitchMinimapIconLayerEnable(int layerNum, bool enabled)
    {
        foreach (var icon in Map?.GetAllEntityPropertyList<PropertyMinimapIcon>() ?? [])
            if (icon.MyLayer == layerNum)
                icon.Enable = enabled;
    }

    public void SetRouteMoveEntityInstruction(int entityId, int routeMoveInstructionId, bool loop)
    {
        // No map and an unknown list id both end here, before the person's present controller is
        // touched.
        if (Map?.AssetData.RouteMoveInstructions.GetValueOrDefault(routeMoveInstructionId) is not { } instructions)
        {
            Log.Error($"The map has no list {routeMoveInstructionId} of instructions");
            return;
        }
        // The first entity with this id decides; if it is not a FieldNonPlayer, nothing changes
        // and nothing is logged.
        if (entityList.Find(e => e.Property?.EntityId == entityId) is not FieldNonPlayer person)
            return;
        // The old controller goes before the route one is made, so that the person is not led by
        // two.
        nonPlayerControllerManager.RemoveController(person);
        nonPlayerControllerManager.CreateRouteMoveInstructionController(person, instructions, loop, IsCanMoveToDestPosition);
    }

    public void SetInteractiveTargetObservationEnabled(bool enabled) => interactiveTargetObserver.IsObserving = enabled;

    public IInteractiveEntity? GetNearestInteractiveTargetEntity() => interactiveTargetObserver.InteractiveTargetEntity;

    public void SwitchDrawEnabledLockInteractiveTarget(bool drawEnable) =>
        interactiveTargetObserver.FindLockTarget()?.InteractiveIcon?.SetDrawEnable(drawEnable);

    public void ShowGpsMenu() => DelegateShowGpsMenu?.Invoke(true, false);

    public void ShowMapTitle(string area, string map) => ShowMapTitleAction?.Invoke(area, map);

    public void SetTimer(float requiredSec, List<State> updateStates, string[] lotScripts, bool isDisplayUI) =>
        TimerInstanceManager.Instance.SetGrobalTimer(requiredSec, updateStates, lotScripts, isDisplayUI);

    public void ResetTimer() => TimerInstanceManager.Instance.ResetGrobalTimer();

    public void RemoveTimer() => TimerInstanceManager.Instance.RemoveGrobalTimer();

    public void StopPlayerMoveAnimation() => player?.ForceStopAnimation();

    static void ResumeShownTimer()
    {
        // A timer that is not displayed stays as it is, and so does a missing one.
        if (TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true })
            TimerInstanceManager.Instance.ResumeGrobalTimer();
    }

    public void OnScriptFinished(bool scriptEndNormally, EndCondition endCondition)
    {
        // Obstacles of triggers are set up only after a normal end, and before the observation
        // below.
        if (scriptEndNormally && player is { } p)
            footEvent?.SetupTriggerObstacles(FootEvent.SetupType.AfterScript, p, footMonitoring);
        footMonitoring.ObserveStepTransporationEventTrigger();
        if (endCondition == EndCondition.kShowHelp)
            ShowHelpAction?.Invoke();
        if (endCondition == EndCondition.kShowMenu)
            ShowMenuAction?.Invoke();
        // A script may have put the player elsewhere, so the ground is read from where the player
        // stands now, as after a step.
        if (player is { } walker)
            Serial.ProviderManager.Instance.TransportationEvent.OnMoveFinished(VehicleId, GroundAt(walker.Node.WorldPlace));
        UpdateVisualInstancePosition();
        Data.UpdateOpenChestCount();
        ResumeShownTimer();
    }
}
