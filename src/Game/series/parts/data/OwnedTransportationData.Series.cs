namespace Vorn.Data.User;

partial class OwnedTransportationData
{
    public OwnedTransportationData Clone() => (OwnedTransportationData)MemberwiseClone();

    /// <summary>Takes over where the same vehicle stands in another record.</summary>
    public bool SetData(OwnedTransportationData? data)
    {
        if (data?.Id != Id)
            return false;
        (Position, Direction, MapId, TimeStampTicks) = (data.Position, data.Direction, data.MapId, data.TimeStampTicks);
        return true;
    }
}
