using Engine;
using Vorn.Interpreter;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// Scripts of the map, and those that a countdown starts.
partial class EventProcedure
{
    public bool WaitPlayableEvent { get; private set; }

    public void ClearTimerEvent() => WaitPlayableEvent = false;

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
        bool isWalking = sceneHandle?.CurrentState() == State.Player && entityAccessor?.GetPlayerEntity() is { IsMovingDestPosition: true };
        if (isWalking && playerAccessor?.IsCanPlayerOperation() != false)
            mapHandle?.SetDelayInvokeRequestTimerEventCallback(canGoOn =>
            {
                if (canGoOn)
                {
                    Start();
                    return;
                }
                WaitPlayableEvent = true;
                sceneHandle?.RequestTask(TaskManager.CreateTask(RunWhenPlayable()));
            });
        else
            Start();

        void Start()
        {
            if (sceneHandle?.CurrentState() == State.Player)
                mapHandle?.DeactivateAction();
            CreateActionScript().RunScript(scriptName, true, true);
        }
        IEnumerator<Tick> RunWhenPlayable()
        {
            while (WaitPlayableEvent)
            {
                bool isPlayable =
                    sceneHandle is { } scene && timer.ContainsState(scene.CurrentState()) && scene.IsPlayable(scene.CurrentState());
                yield return Tick.Next;
                if (!isPlayable || !WaitPlayableEvent)
                    continue;
                WaitPlayableEvent = false;
                Start();
            }
        }
    }
}
