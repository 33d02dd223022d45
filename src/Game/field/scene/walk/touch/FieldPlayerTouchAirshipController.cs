/*
 * Steers on the map seen from above, in the air or on the ground. Touch callbacks merely store the
 * direction in inputAxis; LateUpdateObserveInput, which comes after them in the frame, turns it
 * into movement, turning and animation and then clears it. AirshipSteering carries its state from
 * frame to frame. Switching the input on sets the range of altitude, and switching it off levels
 * the steering.
 */
using System.Numerics;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>Flies where a finger pulls: up is forward, the sides turn. Buttons climb and sink.</summary>
public sealed partial class FieldPlayerTouchAirshipController : FieldPlayerTouchBaseController
{
    readonly AirshipSteering steering = new();
    Vector2 inputAxis;

    /// <summary>It slides over the land without turning.</summary>
    public bool isTranslationMode { get; private set; }

    /// <summary>Held buttons for the height.</summary>
    public bool IsRising { get; set; }
    public bool IsFalling { get; set; }

    public void SwitchTranslationMode(bool isTranslationMode) => this.isTranslationMode = isTranslationMode;

    public override UIControllerViewMode GetControllerUIViewMode() => UIControllerViewMode.Airship;

    /// <summary>
    /// Replaces the step on foot of the base class; Drag ends here, too.
    /// </summary>
    public override void OnTouchPadCallback(Vector2 axis) => inputAxis = axis;

    /// <summary>
    /// Outside translation mode a pull downwards is cut to 0, so (100, -60) counts as (100, 0) and
    /// only turns.
    /// </summary>
    public override void OnTouchPressFieldCallback(Vector2 screenPos) => Drag(screenPos, onlyUp: !isTranslationMode);

    public override void SwitchInputEnable(bool enable)
    {
        // Compared with the old InputEnable, so a repeated call with the same value sets nothing
        // anew. The base call has to stay last for that.
        if (enable && !InputEnable)
        {
            Serial.ProviderManager.Instance.BirdViewParameterConvertor.ConvertFilightAltitudeRatioRange(out float low, out float high);
            mapHandle?.SetAirshipFlightAltitudeRatio(low, high);
        }
        if (!enable && InputEnable)
        {
            // The height buttons are let go as well, or the ship would go on climbing or sinking
            // when input comes back.
            steering.Level(null);
            (IsRising, IsFalling) = (false, false);
        }
        base.SwitchInputEnable(enable);
    }

    public override void LateUpdateObserveInput()
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player)
            return;
        if (isTranslationMode)
        {
            if (inputAxis != default)
                AirshipSteering.Move(player, inputAxis, map.GetZAxisRotateBirdCamera(), Speed.Half, steering.SelectedAnimKey, false);
        }
        else
        {
            bool isForward = inputAxis.Y > 0;
            // 1 sinks, -1 climbs, and both buttons together cancel to 0.
            float down = (IsFalling ? 1 : 0) - (IsRising ? 1 : 0);
            if (isForward)
                AirshipSteering.Move(
                    player,
                    Vector2.UnitY,
                    map.GetZAxisRotateBirdCamera(),
                    Speed.FieldPlayer,
                    steering.SelectedAnimKey,
                    false
                );
            // Runs without a forward pull as well, so the ship can turn on the spot and the
            // steering hears when the pull has ended.
            steering.TurnAndBank(map, inputAxis.X, 1, isForward);
            steering.ClimbAndLook(map, down, isForward);
        }
        steering.Animate(player);
        // Comes after Move has read SelectedAnimKey, so a newly selected key reaches Move in the
        // next frame at the earliest.
        steering.SelectAnimation();
        // The finger has to report its direction anew in the next frame; without this the ship
        // would fly on after it is lifted.
        inputAxis = default;
    }
}

/// <summary>Rides over the land that is seen from above, where a finger pulls.</summary>
public sealed partial class FieldPlayerTouchGroundBirdController : FieldPlayerTouchBaseController
{
    readonly AirshipSteering steering = new();
    Vector2 inputAxis;

    public override UIControllerViewMode GetControllerUIViewMode() => UIControllerViewMode.Ground;

    public override void OnTouchPadCallback(Vector2 axis) => inputAxis = axis;

    public override void OnTouchPressFieldCallback(Vector2 screenPos) => Drag(screenPos, onlyUp: true);

    public override void SwitchInputEnable(bool enable)
    {
        if (enable && !InputEnable)
        {
            // On the ground the full range is set, and the ratio itself is put to 0.
            mapHandle?.SetAirshipFlightAltitudeRatio(0, 1);
            mapHandle?.SetFlightAltitudeAndFieldOfViewRatio(0);
        }
        if (!enable && InputEnable)
            steering.Level(null);
        base.SwitchInputEnable(enable);
    }

    public override void LateUpdateObserveInput()
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player)
            return;
        bool isForward = inputAxis.Y > 0;
        if (isForward)
            AirshipSteering.Move(
                player,
                Vector2.UnitY,
                map.GetZAxisRotateBirdCamera(),
                Speed.FieldPlayer,
                steering.SelectedAnimKey,
                player.LoopAnim
            );
        // A pull straight to the side turns without riding forward, since Move above needs an
        // upward part.
        steering.TurnAndBank(map, inputAxis.X, 1, isForward);
        steering.Animate(player, loops: true);
        steering.SelectAnimation(true, isForward);
        inputAxis = default;
    }
}
