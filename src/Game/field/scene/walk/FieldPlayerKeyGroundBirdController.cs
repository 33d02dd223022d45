/*
 * Moves the figure over the ground in the bird view, on the same keys and steering as flight but
 * with the altitude held at ratio 0. Callbacks of the base class fill the axis and key flags, and
 * LateUpdateObserveInput uses them once per frame.
 */
using System.Numerics;
using Vorn.Entity.Field;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>Riding over the land that is seen from above: as flying, but for the height.</summary>
public sealed partial class FieldPlayerKeyGroundBirdController : FieldPlayerKeyFlightController
{
    /// <summary>
    /// Pushing the axis up counts as the forward key, since there is no climbing here.
    /// </summary>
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
        LetGo();
        steering.Level(null);
    }

    public override void LateUpdateObserveInput()
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        // The axis decides only whether he goes, not how fast: (0.3, 0.2) moves him by a full
        // UnitY, while 0.3 goes into the turn.
        if (IsForward)
            AirshipSteering.Move(
                player,
                Vector2.UnitY,
                map.GetZAxisRotateBirdCamera(),
                Speed.FieldPlayer,
                steering.SelectedAnimKey,
                player.LoopAnim
            );
        steering.TurnAndBank(map, inputAxis.X, TurnScale, IsForward);
        steering.Animate(player, loops: true);
        // Must come before the axis is cleared, because IsForward reads it.
        steering.SelectAnimation(true, IsForward);
        inputAxis = default;
    }
}
