using System.Numerics;
using Vorn.Entity.Field;
namespace Vorn.Map;

partial interface IEntityAccessor
{
    /// <summary>Null for a vehicle that the field does not know.</summary>
    TransportationInfo? GetTransportation(int id) => null;
    /// <summary>How high somebody is over the land that is seen from above; 0 while it is not.</summary>
    float GetBirdviewEntityPosition(int entityId) => 0;
    void SetBirdviewEntityPosition(int entityId, float yPos) { }
}

partial interface IEventAccessor
{
    /// <summary>A mount runs away over these places.</summary>
    void EventEscapeKelpar(FieldEntity kelparEntity, IReadOnlyList<Vector3> moveList) { }
}
