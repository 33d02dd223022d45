/*
 * Runs map scripts by name, and starts the script of a countdown when the player's situation
 * allows it. EventRunScript passes the text to the Integrator, while EventRunScriptFromTimer
 * either starts at once, waits for the end of a step, or waits in a task that asks again frame by
 * frame. WaitPlayableEvent keeps that task alive.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// Scripts of the map, and those that a countdown starts.
partial class EventProcedure
{
    public bool WaitPlayableEvent { get; private set; }

    /// <summary>
    /// Calls off a waiting script: RunWhenPlayable sees the flag at its next step and ends without
    /// starting it.
    /// </summary>
    public void ClearTimerEvent() => WaitPlayableEvent = false;

    /// <summary>
    /// The scene and the map have to be set before this is called.
    /// </summary>
    public EventActionScript CreateActionScript() => new(sceneHandle!, this, mapHandle!);

    public bool EventRunScript(string? scriptName, ICallbacks callbacks)
    {
        if (Integrator.Instance is not { } machine)
            return false;
        string? text = string.IsNullOrEmpty(scriptName) ? null : mapHandle?.GetScriptData(scriptName);
        if (text is null && !string.IsNullOrEmpty(scriptName))
        {
            Log.Error($"There is no script {scriptName}");
            return false;
        }
        if (text != null)
            machine.SetScriptName(scriptName!);
        return machine.Execute(text, callbacks, true);
    }

    /// <summary>Not in the middle of a step, and not while the player can do nothing.</summary>
    public void EventRunScriptFromTimer(string scriptName, GrobalTimer timer)
    {
        bool isPlayer = sceneHandle?.CurrentState() == State.Player,
            isWalking = isPlayer && entityAccessor?.GetPlayerEntity() is { IsMovingDestPosition: true };
        // A missing playerAccessor counts as free to move, because null is not false. In a state
        // other than Player neither wait applies and the script starts at once.
        if (isWalking && playerAccessor?.IsCanPlayerOperation() != false)
            mapHandle?.SetDelayInvokeRequestTimerEventCallback(canGoOn =>
            {
                if (canGoOn)
                    Start();
                else
                    WaitForPlayer();
            });
        else if (isPlayer && !IsPlayable()) // a menu or a talk may begin in this very frame
            WaitForPlayer();
        else
            Start();

        void Start()
        {
            if (sceneHandle?.CurrentState() == State.Player)
                mapHandle?.DeactivateAction();
            CreateActionScript().RunScript(scriptName, true, true);
        }
        bool IsPlayable() =>
            !IsRunningAction
            && playerAccessor?.IsCanPlayerOperation() != false
            && sceneHandle is { } scene
            && timer.ContainsState(scene.CurrentState())
            && scene.IsPlayable(scene.CurrentState());
        void WaitForPlayer()
        {
            WaitPlayableEvent = true;
            sceneHandle?.RequestTask(TaskManager.CreateTask(RunWhenPlayable()));
        }
        IEnumerator<Tick> RunWhenPlayable()
        {
            while (WaitPlayableEvent)
            {
                yield return Tick.Next;
                if (!WaitPlayableEvent || !IsPlayable())
                    continue;
                // Cleared before the call, since the call may begin a new wait and set it again;
                // clearing it afterwards would lose that wait.
                WaitPlayableEvent = false;
                EventRunScriptFromTimer(scriptName, timer); // he may have begun a step
            }
        }
    }
}
