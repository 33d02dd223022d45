using System.Input;
using System.Numerics;
using Vorn.Entity.Field;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>
/// Flying with keys: one flies where one looks, turns to both sides, sinks by pushing forward and rises by pulling. Both shoulders together keep the
/// heading, and it slides.
/// </summary>
public sealed partial class FieldPlayerKeyAirshipController : FieldPlayerController
{
    const float fast = 2;

    readonly AirshipSteering steering = new();
    Vector2 inputAxis;
    bool isDownShiftDown,
        isDownShiftUp,
        isMoveForward;

    public override MapInputFormat InputFormat => MapInputFormat.AirShip;

    public override void Init(FieldPlayer fieldPlayer)
    {
        base.Init(fieldPlayer);
        steering.SelectAnimation();
    }

    public override void SwitchInputEnable(bool enable)
    {
        base.SwitchInputEnable(enable);
        if (!enable)
        {
            isDownShiftDown = isDownShiftUp = isMoveForward = false;
            steering.Level(null);
            return;
        }
        float low = 0,
            high = 1;
        Serial.ProviderManager.Instance.BirdViewParameterConvertor.ConvertFilightAltitudeRatioRange(out low, out high);
        mapHandle?.SetAirshipFlightAltitudeRatio(low, high);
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
        if (isDownShiftDown && isDownShiftUp)
        {
            steering.Level(map);
            if (inputAxis != default)
                Move(player, inputAxis, Speed.Half);
        }
        else
        {
            if (isMoveForward)
                Move(player, Vector2.UnitY, Speed.FieldPlayer);
            bool isFast = inputAxis.X < 0 && isDownShiftDown || inputAxis.X > 0 && isDownShiftUp;
            steering.TurnAndBank(map, inputAxis.X, isFast ? fast : 1, isMoveForward);
            steering.ClimbAndLook(map, inputAxis.Y, isMoveForward);
        }
        steering.Animate(player);
        steering.SelectAnimation();
        inputAxis = default;

        void Move(FieldPlayer flyer, Vector2 axis, Speed speed) =>
            AirshipSteering.Move(flyer, axis, map.GetZAxisRotateBirdCamera(), speed, steering.SelectedAnimKey, false);
    }
}
