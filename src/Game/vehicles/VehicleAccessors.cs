using System.Numerics;
using Vorn.Entity.Field;
namespace Vorn.Map;

partial interface IEntityAccessor
{
    /// <summary>Null for a vehicle that the field does not know.</summary>
    TransportationInfo? GetTransportation(int id) => null;
}

partial interface IEventAccessor
{
    /// <summary>A mount runs away over these places.</summary>
    void EventEscapeKelpar(FieldEntity kelparEntity, IReadOnlyList<Vector3> moveList) { }
}
