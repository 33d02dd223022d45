using System.Input;
using System.Numerics;
using Vorn.Entity.Field;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>Riding over the land that is seen from above: as flying, but for the height.</summary>
public sealed partial class FieldPlayerKeyGroundBirdController : FieldPlayerController
{
    const float fast = 2;

    readonly AirshipSteering steering = new();
    Vector2 inputAxis;
    bool isDownShiftDown,
        isDownShiftUp,
        isMoveForward;

    public override MapInputFormat InputFormat => MapInputFormat.AirShip;

    bool IsForward => isMoveForward || inputAxis.Y > 0;

    public override void Init(FieldPlayer fieldPlayer)
    {
        base.Init(fieldPlayer);
        steering.SelectAnimation(true, IsForward);
    }

    public override void SwitchInputEnable(bool enable)
    {
        base.SwitchInputEnable(enable);
        if (enable)
        {
            mapHandle?.SetAirshipFlightAltitudeRatio(0, 1);
            mapHandle?.SetFlightAltitudeAndFieldOfViewRatio(0);
            steering.SelectAnimation(true, IsForward);
            if (fieldPlayer is { } player)
                steering.Animate(player);
            return;
        }
        isDownShiftDown = isDownShiftUp = isMoveForward = false;
        steering.Level(null);
    }

    public override void OnTouchPadCallback(Vector2 axis) => inputAxis = axis;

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

    public override void LateUpdateObserveInput()
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        if (IsForward)
            AirshipSteering.Move(
                player,
                Vector2.UnitY,
                map.GetZAxisRotateBirdCamera(),
                Speed.FieldPlayer,
                steering.SelectedAnimKey,
                player.LoopAnim
            );
        bool isFast = inputAxis.X < 0 && isDownShiftDown || inputAxis.X > 0 && isDownShiftUp;
        steering.TurnAndBank(map, inputAxis.X, isFast ? fast : 1, IsForward);
        steering.Animate(player, loops: true);
        steering.SelectAnimation(true, IsForward);
        inputAxis = default;
    }
}
