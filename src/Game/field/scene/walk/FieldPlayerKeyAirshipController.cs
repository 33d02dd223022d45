/*
 * Turns held keys into flight once per frame. The base class gathers the axis and the held keys
 * through its callbacks, and LateUpdateObserveInput spends them on moving, turning and climbing
 * through the shared steering. Disabling input releases the keys and levels the ship.
 */
using System.Numerics;
using Vorn.Entity.Field;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>
/// Flying with keys: one flies where one looks, turns to both sides, sinks by pushing forward and rises by pulling. Both shoulders together keep the
/// heading, and it slides.
/// </summary>
public sealed partial class FieldPlayerKeyAirshipController : FieldPlayerKeyFlightController
{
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
            // A key let go while input is off might go unreported and would still count as held.
            LetGo();
            steering.Level(null);
            return;
        }
        float low = 0,
            high = 1;
        Serial.ProviderManager.Instance.BirdViewParameterConvertor.ConvertFilightAltitudeRatioRange(out low, out high);
        mapHandle?.SetAirshipFlightAltitudeRatio(low, high);
    }

    public override void LateUpdateObserveInput()
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        // The axis moves the ship sideways or back here, at half speed; in the other branch it
        // only turns and climbs, and the action key alone drives forward.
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
            steering.TurnAndBank(map, inputAxis.X, TurnScale, isMoveForward);
            steering.ClimbAndLook(map, inputAxis.Y, isMoveForward);
        }
        steering.Animate(player);
        // Chosen after Move, so the new key reaches Move in the next frame; Init chooses the first
        // one.
        steering.SelectAnimation();
        // The axis must be reported anew for each frame, or the ship would go on turning.
        inputAxis = default;

        void Move(FieldPlayer flyer, Vector2 axis, Speed speed) =>
            AirshipSteering.Move(flyer, axis, map.GetZAxisRotateBirdCamera(), speed, steering.SelectedAnimKey, false);
    }
}
