/*
 * Runs scripted turns, climbs and moves of the airship as coroutines in one parallel task list.
 * Init hands in the calls that read and set the turn and the height ratio; the Add methods queue
 * one task each, StartTask sets the list going, and UpdateController has to be called every frame
 * to advance it. The tasks share two signs, for turn and climb, from which SelectAnimation picks
 * the animation of the moving figure. Stop clears the tasks but keeps the calls, while Destroy
 * drops both.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>
/// Flies for the player in scenes: turns, climbs and moves that a script asks for begin together and end each after its own time. Meanwhile the ship
/// leans as it would under the player's hands.
/// </summary>
public sealed partial class BirdViewAirShipAutoMoveController
{
    readonly TaskMachine taskList = new(TaskRunType.Parallel);
    string selectedAnimKey = "";
    /// <summary>
    /// Each is -1, 0 or 1: set when a task is asked for and back to 0 when it ends. They index the
    /// animation table, so no other value may get in.
    /// </summary>
    int rotateSignValue,
        flightAltitudeSignValue;
    Action<float>? setRatio,
        setTurn;
    Func<bool, float>? getRatio;
    Func<float>? getTurn;

    partial CameraFollowing? cameraFollowing { get; set; }

    public void Init(
        CameraFollowing? cameraFollowing,
        Action<float> setRatio,
        Action<float> setTurn,
        Func<bool, float> getRatio,
        Func<float> getTurn
    )
    {
        this.cameraFollowing = cameraFollowing;
        (this.setRatio, this.setTurn, this.getRatio, this.getTurn) = (setRatio, setTurn, getRatio, getTurn);
        (rotateSignValue, flightAltitudeSignValue) = (0, 0);
        SelectAnimation();
    }

    /// <summary>
    /// Rows go by climb and columns from left to right, so the turn is subtracted: climb 1 and turn
    /// 1 give [2, 0], "LookUpL".
    /// </summary>
    void SelectAnimation() =>
        selectedAnimKey = FieldPlayerAirshipConstants.LookAnimationKeyTable[flightAltitudeSignValue + 1, 1 - rotateSignValue];

    /// <summary>Without a start it begins as the map is turned when this is asked for.</summary>
    public void AddChangeRotateTask(float requiredSec, float? startRotate, float addRotate)
    {
        rotateSignValue = addRotate >= 0 ? 1 : -1;
        taskList.AddTask(TaskManager.CreateTask(ChangeRotate(requiredSec, startRotate ?? getTurn?.Invoke() ?? 0, addRotate)));
    }

    public void AddChangeFlightAltitudeTask(float requiredSec, float? startFilightAltitudeRatio, float endFlightAltitudeRatio)
    {
        // The start is fixed here and not when the task first runs, since the sign of the climb is
        // found by comparing with it.
        float start = startFilightAltitudeRatio ?? getRatio?.Invoke(false) ?? 0;
        flightAltitudeSignValue = endFlightAltitudeRatio >= start ? 1 : -1;
        taskList.AddTask(TaskManager.CreateTask(ChangeFlightAltitude(requiredSec, start, endFlightAltitudeRatio)));
    }

    public void AddMoveTask(float requiredSec, Vector2 direction, Speed speedId) =>
        taskList.AddTask(TaskManager.CreateTask(Move(requiredSec, direction, speedId)));

    public void StartTask() => taskList.StartProcess();

    /// <summary>The scene is over, and the player has the helm.</summary>
    public void Stop()
    {
        taskList.ClearAll();
        (rotateSignValue, flightAltitudeSignValue) = (0, 0);
    }

    IEnumerator<Tick> ChangeRotate(float seconds, float start, float add)
    {
        for (float elapsed = 0; elapsed < seconds; )
        {
            // Time is added before the value is set, so the last pass ends exactly on start + add
            // however uneven the frames are: .9 of 1 second and a frame of .2 give 1.1, held at 1.
            elapsed += Clock.Delta;
            setTurn?.Invoke(start + Math.Clamp(elapsed / seconds, 0, 1) * add);
            yield return Tick.Next;
        }
        rotateSignValue = 0;
    }

    IEnumerator<Tick> ChangeFlightAltitude(float seconds, float start, float end)
    {
        for (float elapsed = 0; elapsed < seconds; )
        {
            elapsed += Clock.Delta;
            setRatio?.Invoke(float.Lerp(start, end, Math.Clamp(elapsed / seconds, 0, 1)));
            yield return Tick.Next;
        }
        flightAltitudeSignValue = 0;
        yield return Tick.Next;
    }

    IEnumerator<Tick> Move(float seconds, Vector2 direction, Speed speedId)
    {
        for (float elapsed = 0; elapsed < seconds; elapsed += Clock.Delta)
        {
            // Turn and animation are read anew each frame, so a turn that runs in parallel bends
            // the way. Without a target the time still runs on.
            if (cameraFollowing?.TargetEntity is { } target)
                AirshipSteering.Move(target, direction, getTurn?.Invoke() ?? 0, speedId, selectedAnimKey, false);
            yield return Tick.Next;
        }
        yield return Tick.Next;
    }

    public void UpdateController()
    {
        // The count is taken before the tasks advance, so the update in which the last one ends
        // still picks the animation from the signs it has reset.
        if (taskList.GetRunningTaskCount() == 0)
            return;
        taskList.UpdateProcess();
        SelectAnimation();
        // Scenes may fly with figures that know no such thing.
        if (
            cameraFollowing?.TargetEntity is FieldPlayer player
            && player.GetCurrentAnimKey() != selectedAnimKey
            && player.ContainsAnimationKey(selectedAnimKey)
        )
            player.PlayAnimation(selectedAnimKey);
    }

    public void Destroy()
    {
        cameraFollowing = null;
        taskList.Destroy();
        (setRatio, setTurn, getRatio, getTurn) = (null, null, null, null);
    }
}
