using System.Numerics;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// Vehicles.
partial class EventProcedure
{
    Event.Transportation? transportation;
    Event.Transportation? Vehicle =>
        transportation ??=
            sceneHandle is null || mapHandle is null || entityAccessor is null
                ? null
                : new(sceneHandle, mapHandle, entityAccessor) { RequestRunScriptAction = EventTransportationRunOtherScript };

    public bool IsTransportationRunningAction => transportation?.IsTransportationTask() == true;

    public void EventTransportationTalk(PropertyTransportation property, FieldEntity entity) =>
        Vehicle?.EventTransportationTalk(property, entity);

    public void EventTransportation(int transportId, FieldEntity entity, Vector3 destPosition) =>
        Vehicle?.EventTransportation(transportId, entity, destPosition);

    public void EventTransportationLanding(int transportId, FieldEntity entity, Vector3 destPosition) =>
        Vehicle?.EventTransportationLanding(transportId, entity, destPosition);

    public void EventEscapeKelpar(FieldEntity kelparEntity, IReadOnlyList<Vector3> moveList) =>
        Vehicle?.EventEscapeKelpar(kelparEntity, moveList);

    public void EventTransportationRunOtherScript(PropertyTransportation? property, int scriptId)
    {
        var script = CreateActionScript();
        script.RequestEventRunScript(new PropertyEvent(new(0) { entity_id = property?.EntityId ?? 0, script_id = scriptId }));
        Begin(script);
    }
}
