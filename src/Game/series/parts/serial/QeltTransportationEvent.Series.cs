/*
 * Gives the rising airship its own secondary icon; all other ids get the ordinary GetOn icon.
 */
using static Vorn.Entity.Field.FieldInteractiveIcon;

namespace Serial.Qelt.Map;

partial class TransportationEvent
{
    public override InteractiveIconType GetSecondaryIconType(int transportationId) =>
        transportationId == (int)TransportationId.AirShip_Rise ? InteractiveIconType.RisingAirship : InteractiveIconType.GetOn;
}
