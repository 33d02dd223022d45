/*
 * Offers empty submap hooks; taking uiPosition by reference lets an override move the marker.
 */
using System.Numerics;
using Vorn.Map;

namespace Serial.Template.Map;

partial class Field
{
    public virtual void SerialSetSubmapGpsPlayer(int transportationId) { }

    public virtual void SerialSubmapGpsPlayerPosition(ITransportation handle, SaveGpsData gpsCommon, ref Vector3 uiPosition) { }
}
