/*
 * Picks who steers when the view turns to the bird's: without an airship the base class decides,
 * and with one IsTouchGamepadEnabled selects the key controller if true and the touch controller
 * if false.
 */
using Vorn.Map;

namespace Serial.Qelt.Map;

/// <summary>Whoever flies steers the ship himself, and chooses how high.</summary>
public sealed class PlayerControllerSwitchLogic : Template.Map.PlayerControllerSwitchLogic, IQeltProvider
{
    public override void OnSwitchBirdView(FieldController fieldController, bool airship)
    {
        if (!airship)
            base.OnSwitchBirdView(fieldController, airship);
        else if (Vorn.Management.SystemConfig.Instance.IsTouchGamepadEnabled)
            fieldController.SwitchPlayerController<FieldPlayerKeyAirshipController>();
        else
            fieldController.SwitchPlayerController<FieldPlayerTouchAirshipController>();
    }
}
