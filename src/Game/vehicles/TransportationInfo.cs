using Vorn.Entity.Field;
namespace Vorn.Map;

/// <summary>A vehicle of the party. On foot is one, too.</summary>
public sealed partial class TransportationInfo(int id, int type)
{
    public int id { get; } = id;
    /// <summary>A <see cref="MapConstants.TransportationType"/>.</summary>
    public int type { get; } = type;
    /// <summary>The party has it and may use it now.</summary>
    public bool Enable { get; set; }
    /// <summary>Where it waits on the present map; null when it does not.</summary>
    public partial FieldEntity? MapObject { get; set; }
}

/// <summary>The vehicles as the field sees them.</summary>
public partial interface ITransportation
{
    int GetCurrentTransportationId();
    TransportationInfo? GetTransportation(int id);
}
