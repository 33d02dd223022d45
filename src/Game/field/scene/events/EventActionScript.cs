using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>A script that runs on the field: it takes the camera and the control, and gives both back however it ends.</summary>
public sealed partial class EventActionScript(
    ISceneParentAccessor scene,
    IEventAccessor events,
    IMapAccessor map,
    string actionName = EventActionDefine.RunScript
) : EventAction(actionName, scene, events, map), ICallbacks
{
    bool endChangeState,
        isGimmick;

    public bool ScriptFinished { get; private set; }

    /// <summary>It has led away from here: to another map, into a battle or back to the title.</summary>
    public bool LeadsOn { get; private set; }

    /// <summary>For something on the map that runs a script.</summary>
    public void RequestEventRunScript(PropertyEvent property) => Task = TaskManager.CreateTask(EventRunScript(property));

    IEnumerator<Tick> EventRunScript(PropertyEvent property)
    {
        mapHandle.DeactivateAction();
        mapHandle.StartWaitMoveCompanion(null);
        while (mapHandle.IsMovingCompanion)
            yield return Tick.Next;
        isGimmick = property.Gimmick;
        if (MasterManager.GetData<Script>(property.ScriptId)?.ScriptName is { } name && RunScript(name, true, true))
            while (!ScriptFinished)
                yield return Tick.Next;
        else if (sceneHandle.CurrentState() == State.Player)
            sceneHandle.ChangeState(State.Player); // the player has stood still for it
        yield return Tick.Next;
    }

    /// <summary>False when there is nothing to run.</summary>
    public bool RunScript(string? scriptName, bool startChangeState, bool endChangeState)
    {
        this.endChangeState = endChangeState;
        KeepGame(isBooked: scriptName is null);
        if (!eventHandle.EventRunScript(scriptName, this))
            return false;
        Take(startChangeState);
        return true;
    }

    /// <summary>The scene has the camera from now on, and the control.</summary>
    void Take(bool startChangeState)
    {
        mapHandle.ChangeCameraTarget(0);
        if (startChangeState)
            sceneHandle.ChangeState(isGimmick ? State.Gimmick : State.Event);
    }

    /// <summary>A script that whoever hears of its end has begun.</summary>
    public void Follow()
    {
        endChangeState = true;
        Take(startChangeState: true);
    }

    public void End(EndCondition end, long frames, long clocks)
    {
        ScriptFinished = true;
        LeadsOn = end is EndCondition.kChangeMap or EndCondition.kEncount or EndCondition.kGoToTitle or EndCondition.kShowContinue;
        if (end is not (EndCondition.kChangeMap or EndCondition.kShowContinue or EndCondition.kGoToTitle))
            mapHandle.ChangeCameraTarget();
        switch (end)
        {
            case EndCondition.kExit when endChangeState:
            case EndCondition.kShowMenu or EndCondition.kShowHelp:
                sceneHandle.ChangeState(State.Player);
                break;
            case EndCondition.kTransport:
                sceneHandle.ChangeState(State.Transport);
                break;
            case EndCondition.kShowContinue:
                Integrator.Instance?.entityAccessor?.GetPlayerEntity()?.Hide(0);
                break;
        }
        mapHandle.OnScriptFinished(end == EndCondition.kExit, end);
    }

    /// <summary>The machine has stopped the script: it ends as if nothing more had been in it.</summary>
    public void Error(ErrorFactorBase e)
    {
        LogManager.Instance.LogError(LogManager.Tag.General, e.logMessage);
        End(EndCondition.kExit, 0, 0);
    }

    public void Warning(WarningFactorBase e) => LogManager.Instance.LogWarning(LogManager.Tag.General, e.logMessage);
}
