using System.Numerics;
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
        if (!machine.working)
            KeepGame(text is null ? machine.ReservedScript ?? "" : null);
        if (text != null)
            machine.SetScriptName(scriptName!);
        return machine.Execute(text, callbacks, true);
    }

    /// <summary>As it is before the scene. One that goes on on another map began before; the first map is where a saved game or a new one begins.</summary>
    /// <param name="booked">The script that was booked, which may be none; null for any other.</param>
    void KeepGame(string? booked)
    {
        bool isArriving = sceneHandle?.CurrentState() == State.ChangeMap;
        if (booked == "" || isArriving && (booked != null || loadData is null))
            return;
        if (booked != null)
            SaveSlotManager.Instance.BeginScene(booked);
        else if (isArriving || !SaveSlotManager.IsWithinScene)
            BeforeLastStep(() => SaveSlotManager.Instance.BeginScene());
    }

    /// <summary>What lies under the player's feet happens only to who steps on it, so he is kept beside it.</summary>
    void BeforeLastStep(Action keep)
    {
        if (
            entityAccessor?.GetPlayerEntity() is not { } player
            || !FieldMapProvisionInformation.Instance.IsExistEventTypeAtFoot(MapConstants.ObjectType.Event)
        )
        {
            keep();
            return;
        }
        var (place, way) = (player.Node.WorldPlace, player.GetNormalizedDirectionVector());
        var cell = mapHandle!.ConvertWorldPositionToCellPosition(place) - new Vector3(way.X, -way.Y, 0);
        player.Node.WorldPlace = mapHandle.ConvertCellPositionToWorldPosition(cell) with { Z = place.Z };
        keep();
        player.Node.WorldPlace = place;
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
