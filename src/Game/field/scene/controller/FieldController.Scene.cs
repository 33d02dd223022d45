/*
 * Hands the calls of the scene on to the parts of the field, and runs the tasks that TaskManager
 * gives out. The calls for walkers do nothing while there is no player. InitPlayerStatePlay and
 * ExitPlayer are a pair around the time in which the player has control, and OnScriptFinished
 * brings the field up to date after a script.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Management;

namespace Vorn.Map;

/// What its scene asks of it in each frame, and tells it of the player's control and of scripts.
partial class FieldController
{
    /// <summary>
    /// Tasks that have been started and are not yet completed, in the order in which they came.
    /// </summary>
    readonly List<ITask> fieldEventActionkList = [];

    /// <summary>What the player could act on.</summary>
    public void UpdateObserver()
    {
        Entities.Targets.SearchInteractiveArea();
        // The search for targets goes on without a player; monsters are looked for only with one,
        // and are told whether a step is still being processed.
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

    public void LateUpdateController()
    {
        EntityManager.Instance.LateUpdateEntities();
        View.UpdateShaderEffects();
    }

    public static void FixedUpdateController() => EntityManager.Instance.FixedUpdateEntities();

    /// <summary>Takes one new task a frame. One that fails ends, and leaves the others alone.</summary>
    public void UpdateFieldEventAction()
    {
        if (TaskManager.Instance.GetNewTask() is { } added)
        {
            added.Start();
            // Added before the loop, so a new task has its first update in the frame in which it
            // starts.
            fieldEventActionkList.Add(added);
        }
        for (int i = 0; i < fieldEventActionkList.Count; i++)
        {
            var task = fieldEventActionkList[i];
            try
            {
                task.Update();
                // Only a task that is still running skips the removal below; a completed one and
                // one that threw both reach it.
                if (!task.CheckCompleted())
                    continue;
            }
            catch (Exception e)
            {
                Log.Error($"A task of the field has failed: {e}");
            }
            // The next task moves into the freed place, so the index steps back: after removing 1,
            // the loop goes on with the new 1 and skips nobody.
            fieldEventActionkList.RemoveAt(i--);
            TaskManager.Instance.TerminateTask(task);
        }
    }

    /// <summary>The player has the control.</summary>
    public void InitPlayerStatePlay()
    {
        Entities.Walkers.ShiftDominionController();
        Entities.UpdateAbilityVisiblePitfall();
        if (Party.Player is not { } player)
            return;
        player.ResumeLoopAnim();
        player.SetIconRendererEnable(true);
        Steps.HiddenPassages.UpdateAbilityHiddenPassage(player);
    }

    /// <summary>
    /// Takes back the walkers' control and the player's icon that InitPlayerStatePlay gave.
    /// </summary>
    public void ExitPlayer()
    {
        Entities.Walkers.OnLostDominionController();
        Party.Player?.SetIconRendererEnable(false);
    }

    public void OnScriptFinished(bool scriptEndNormally, EndCondition endCondition)
    {
        // After a script that was broken off, the obstacles are not set up again; all the steps
        // below run in either case.
        if (scriptEndNormally)
            Steps.SetupTriggerObstacles(FootEvent.SetupType.AfterScript);
        Steps.Monitoring.ObserveStepTransporationEventTrigger();
        // Help and menu open only when the script ended with that condition, and only if somebody
        // listens.
        if (endCondition == EndCondition.kShowHelp)
            ShowHelpAction?.Invoke();
        if (endCondition == EndCondition.kShowMenu)
            ShowMenuAction?.Invoke();
        // The end of a script is treated like the end of a move, so what lies where the player now
        // stands is handled without another step.
        if (Party.Player is { } player)
            Steps.OnMoveFinished(player);
        Placement.UpdateVisualInstancePosition();
        Data.UpdateOpenChestCount();
        AchievementManager.Instance.UpdateUserStatus();
        ResumeShownTimer();
    }
}
