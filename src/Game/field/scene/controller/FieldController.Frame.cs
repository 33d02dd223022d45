/*
 * Runs the field's share of a frame, and the moments when the player gains or loses control or a
 * script ends. Party, Steps, View, Vehicles and others do the work; what is settled here is mainly
 * their order. It also holds the running tasks in fieldEventActionkList, which UpdateController
 * advances at its end. The player may be missing, and then the steps that need one are left out
 * while the rest still runs.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Management;

namespace Vorn.Map;

/// One frame of the field, in the order in which its scene asks for it.
partial class FieldController
{
    /// <summary>
    /// A task stays here from its start until it completes or throws.
    /// </summary>
    readonly List<ITask> fieldEventActionkList = [];

    /// <summary>What the player could act on.</summary>
    public void UpdateObserver()
    {
        Entities.Targets.SearchInteractiveArea();
        // The second argument tells the observer whether the steps are idle, so it can treat a
        // step still in progress differently.
        if (Party.Player is { } player)
            Encounters.Monsters.ObserveEncount(player, !Steps.IsProcessing);
    }

    public void UpdateNonPlayerController()
    {
        if (Party.Player is { } player)
            Entities.Walkers.UpdateController(player);
    }

    public void UpdateNonPlayerController<T>()
        where T : FieldNonPlayerController
    {
        if (Party.Player is { } player)
            Entities.Walkers.UpdateController<T>(player);
    }

    public void LateUpdateNonPlayerController()
    {
        if (Party.Player is { } player)
            Entities.Walkers.LateUpdateController(player);
    }

    /// <summary>After everybody has moved: the camera follows, and <see cref="FieldPlacement"/> brings all figures before it.</summary>
    public void UpdateController()
    {
        Looks.Backdrop.Update();
        Flight.Update();
        // The scroll offset has to be current before the camera, and both before
        // UpdateVisualInstancePosition. Otherwise the figures would be placed by the values of the
        // frame before and lag behind the map.
        View.UpdateMapScrollOffset();
        View.UpdateCamera();
        Steps.Update();
        Placement.UpdateVisualInstancePosition();
        // Vehicles make way only in the normal view, not while the map is seen in another one.
        if (Party.Player is { } player && View.MapViewType == ViewType.Normal)
            Vehicles.Fleet.MakeWayFor(player);
        Flight.UpdateVisuals();
        Minimap.Update();
        // Tasks run last and find the frame's positions settled. What they move is placed by the
        // next call.
        UpdateFieldEventAction();
    }

    public void LateUpdateController()
    {
        EntityManager.Instance.LateUpdateEntities();
        View.UpdateShaderEffects();
    }

    public static void FixedUpdateController() => EntityManager.Instance.FixedUpdateEntities();

    /// <summary>Takes one new task a frame. One that fails ends, and leaves the others alone.</summary>
    void UpdateFieldEventAction()
    {
        // The new task is started and gets its first Update in the same frame. Further ones wait
        // in the TaskManager for the next frames.
        if (TaskManager.Instance.GetNewTask() is { } added)
        {
            added.Start();
            fieldEventActionkList.Add(added);
        }
        for (int i = 0; i < fieldEventActionkList.Count; i++)
        {
            var task = fieldEventActionkList[i];
            try
            {
                task.Update();
                // Only an unfinished task skips the removal below. A completed one and a failed
                // one both reach it.
                if (!task.CheckCompleted())
                    continue;
            }
            catch (Exception e)
            {
                // Not thrown again, so the loop goes on to remove this task and then updates the
                // others.
                Log.Error($"A task of the field has failed: {e}");
            }
            // The step back makes up for the shift in the list. If index 1 is removed, the former
            // index 2 moves to 1; i drops to 0 and the loop raises it to 1 again, so no task is
            // missed.
            fieldEventActionkList.RemoveAt(i--);
            TaskManager.Instance.TerminateTask(task);
        }
    }

    /// <summary>The player has the control.</summary>
    public void InitPlayerStatePlay()
    {
        // Walkers and pitfalls are brought up to date even without a player; only the steps after
        // the test need one.
        Entities.Walkers.ShiftDominionController();
        Entities.UpdateAbilityVisiblePitfall();
        if (Party.Player is not { } player)
            return;
        player.ResumeLoopAnim();
        player.SetIconRendererEnable(true);
        Steps.HiddenPassages.UpdateAbilityHiddenPassage(player);
    }

    public void ExitPlayer()
    {
        // The counterpart of InitPlayerStatePlay: the walkers lose control and the player's icon
        // is hidden until the next call of that method.
        Entities.Walkers.OnLostDominionController();
        Party.Player?.SetIconRendererEnable(false);
    }

    public void OnScriptFinished(bool scriptEndNormally, EndCondition endCondition)
    {
        // Only a normal end sets the obstacles up again. Everything below runs after a broken-off
        // script too.
        if (scriptEndNormally)
            Steps.SetupTriggerObstacles(FootEvent.SetupType.AfterScript);
        Steps.Monitoring.ObserveStepTransporationEventTrigger();
        if (endCondition == EndCondition.kShowHelp)
            ShowHelpAction?.Invoke();
        if (endCondition == EndCondition.kShowMenu)
            ShowMenuAction?.Invoke();
        // Treated like the end of a step, because the script may have moved the player or changed
        // what lies underfoot.
        if (Party.Player is { } player)
            Steps.OnMoveFinished(player);
        // Places the figures at once, so that changes made by the script do not wait for the next
        // UpdateController.
        Placement.UpdateVisualInstancePosition();
        Data.UpdateOpenChestCount();
        AchievementManager.Instance.UpdateUserStatus();
        ResumeShownTimer();
    }
}
