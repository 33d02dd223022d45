/*
 * Turns the touch pad's axis into flight. OnTouchPadCallback only stores the axis;
 * LateUpdateObserveInput spends it on moving, turning and climbing and then clears it, so the ship
 * is led on only while new input arrives. The one AirshipSteering keeps the selected animation key
 * between calls.
 */
using System.Numerics;
using Vorn.UI;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>Flying with thumbs: the rose steers and leads on, buttons raise and lower the ship, and one keeps the heading while it slides.</summary>
public sealed partial class FieldPlayerTouchAirshipController : FieldPlayerTouchBaseController
{
    readonly AirshipSteering steering = new();
    Vector2 inputAxis;

    public override void SwitchInputEnable(bool enable)
    {
        // Read before the base call, which may change InputEnable: only a controller that was on
        // levels the ship when switched off.
        bool wasOn = InputEnable;
        base.SwitchInputEnable(enable);
        MapUIManager.Instance.IsFlying = enable;
        if (enable)
        {
            Serial.ProviderManager.Instance.BirdViewParameterConvertor.ConvertFilightAltitudeRatioRange(out float low, out float high);
            mapHandle?.SetAirshipFlightAltitudeRatio(low, high);
            steering.SelectAnimation();
        }
        else if (wasOn)
            steering.Level(null);
    }

    public override void OnTouchPadCallback(Vector2 axis) => inputAxis = axis;

    public override void LateUpdateObserveInput()
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        var hud = MapUIManager.Instance;
        if (hud.IsTranslationMode)
        {
            steering.Level(map);
            if (inputAxis != default)
                Move(inputAxis, Speed.Half);
        }
        else
        {
            // Only the sign of Y counts here: (0.5, 0.2) flies ahead and turns by 0.5, while (0.5,
            // -1) turns without moving.
            bool isForward = inputAxis.Y > 0;
            if (isForward)
                Move(Vector2.UnitY, Speed.FieldPlayer);
            steering.TurnAndBank(map, inputAxis.X, 1, isForward);
            steering.ClimbAndLook(map, hud.Sinking, isForward);
        }
        steering.Animate(player);
        // Move has already used the earlier key, so the one selected here serves the next call.
        steering.SelectAnimation();
        inputAxis = default;

        void Move(Vector2 axis, Speed speed) =>
            AirshipSteering.Move(player, axis, map.GetZAxisRotateBirdCamera(), speed, steering.SelectedAnimKey, false);
    }
}
