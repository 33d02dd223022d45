using Engine;
using Vorn.Entity.Field;
using Vorn.Management;

namespace Vorn.Map;

/// One frame of the field, in the order in which its scene asks for it.
partial class FieldController
{
    readonly List<ITask> fieldEventActionkList = [];

    /// <summary>What the player could act on.</summary>
    public void UpdateObserver()
    {
        interactiveTargetObserver.SearchInteractiveArea();
        if (player is { } p)
            entityEncountObserver.ObserveEncount(p, !isPlayerFootProcessing);
    }

    public void UpdateNonPlayerController()
    {
        if (player is { } p)
            nonPlayerControllerManager.UpdateController(p);
    }

    public void UpdateNonPlayerController<T>()
        where T : FieldNonPlayerController
    {
        if (player is { } p)
            nonPlayerControllerManager.UpdateController<T>(p);
    }

    public void LateUpdateNonPlayerController()
    {
        if (player is { } p)
            nonPlayerControllerManager.LateUpdateController(p);
    }

    /// <summary>After everybody has moved.</summary>
    public void UpdateController()
    {
        backdropColor.Update();
        UpdateMapScrollOffset();
        UpdateCamera();
        footMonitoring.Update();
        if (player is { } p)
            foreach (var area in gimmickAreaEntityList)
                area.UpdateGimmick(p);
        UpdateVisualInstancePosition();
        UpdateMinimap();
        UpdateFieldEventAction();
    }

    public void LateUpdateController()
    {
        EntityManager.Instance.LateUpdateEntities();
        mainViewCustomProperties.UpdateShaderEffects();
    }

    public static void FixedUpdateController() => EntityManager.Instance.FixedUpdateEntities();

    /// <summary>Takes one new task a frame. One that fails ends, and leaves the others alone.</summary>
    void UpdateFieldEventAction()
    {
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
                if (!task.CheckCompleted())
                    continue;
            }
            catch (Exception e)
            {
                Log.Error($"A task of the field has failed: {e}");
            }
            fieldEventActionkList.RemoveAt(i--);
            TaskManager.Instance.TerminateTask(task);
        }
    }

    /// <summary>The player has the control.</summary>
    public void InitPlayerStatePlay()
    {
        player?.ResumeLoopAnim();
        nonPlayerControllerManager.ShiftDominionController();
        player?.SetIconRendererEnable(true);
        UpdateAbilityVisiblePitfall();
    }

    public void ExitPlayer()
    {
        nonPlayerControllerManager.OnLostDominionController();
        player?.SetIconRendererEnable(false);
    }

    /// <summary>From now on only this kind of control listens.</summary>
    public void SwitchPlayerController<T>()
        where T : FieldPlayerController
    {
        FieldPlayerController? active = null;
        foreach (var controller in FieldPlayerControllerList)
        {
            controller.SwitchInputEnable(controller is T);
            if (controller.InputEnable)
                active ??= controller;
        }
        if (active != null)
            OnSwitchPlayerControllerCallback?.Invoke(active);
    }

    /// <summary>Only a way that was chosen by touch goes on by itself.</summary>
    public void DeactivateAction() { }
}
