using System.Input;
using System.Numerics;

namespace Vorn.Map;

/// <summary>The keys of whoever moves over the land that is seen from above: one to go on, and one for each shoulder, which turn faster.</summary>
public abstract partial class FieldPlayerKeyFlightController : FieldPlayerController
{
    const float fast = 2;

    protected readonly AirshipSteering steering = new();
    protected Vector2 inputAxis;
    protected bool isDownShiftDown,
        isDownShiftUp,
        isMoveForward;

    public override MapInputFormat InputFormat => MapInputFormat.AirShip;

    protected float TurnScale => inputAxis.X < 0 && isDownShiftDown || inputAxis.X > 0 && isDownShiftUp ? fast : 1;

    public override void OnDirection(Vector2 axis) => inputAxis = axis;

    public override void OnKeyDown(FieldInputKey key) => Hold(key, true);

    public override void OnKey(FieldInputKey key) => Hold(key, true);

    public override void OnKeyUp(FieldInputKey key) => Hold(key, false);

    void Hold(FieldInputKey key, bool isHeld)
    {
        if (key == FieldInputKey.ShiftDown)
            isDownShiftDown = isHeld;
        else if (key == FieldInputKey.ShiftUp)
            isDownShiftUp = isHeld;
        else if (key == FieldInputKey.Action)
            isMoveForward = isHeld;
    }

    protected void LetGo() => isDownShiftDown = isDownShiftUp = isMoveForward = false;
}
