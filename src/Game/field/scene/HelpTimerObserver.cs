/*
 * Compares, at each call of Obserse, whether the player moves with how it was at the call before:
 * the end of a walk starts the timer, the beginning of one stops it and hides the keys.
 */
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>Whoever stands still for a while after a walk is shown the keys, until the next step.</summary>
public sealed class HelpTimerObserver
{
    const float kWaitSeconds = 3;

    readonly IEntityAccessor entityHandle;
    readonly Action<bool> showGuides;
    readonly Timer.Timer helpTimerInstance;
    bool isPreMoving;

    public HelpTimerObserver(IEntityAccessor entityHandle, Action<bool> showGuides)
    {
        (this.entityHandle, this.showGuides) = (entityHandle, showGuides);
        helpTimerInstance = TimerInstanceManager.Instance.AddGimmickTimer(
            TimerInstanceManager.HelpWaitTimerKey,
            kWaitSeconds,
            [State.Player],
            OnWaited,
            isLoop: true
        );
        helpTimerInstance.Suspend();
    }

    /// <summary>
    /// Suspends the timer itself, or the looping timer would call again every 3 seconds.
    /// </summary>
    void OnWaited()
    {
        showGuides(true);
        helpTimerInstance.Suspend();
    }

    public void Obserse()
    {
        // No player counts as standing still.
        bool isMoving = entityHandle.GetPlayerEntity() is { IsMoving: true };
        if (isPreMoving && !isMoving)
        {
            // Reset comes first, so that each stop waits the full 3 seconds, even if the last wait
            // was broken off after 2.
            helpTimerInstance.Reset();
            helpTimerInstance.Resume();
        }
        else if (!isPreMoving && isMoving)
        {
            helpTimerInstance.Suspend();
            showGuides(false);
        }
        isPreMoving = isMoving;
    }

    public void Destroy() =>
        TimerInstanceManager.Instance.RemoveGimmickTimer(TimerInstanceManager.HelpWaitTimerKey, immediateDestroy: true);
}
