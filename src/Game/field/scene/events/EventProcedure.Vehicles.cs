/*
 * Passes everything about vehicles on to one Transportation object. Vehicle makes it at the first
 * use, once scene, map and entities are set, and gives it callbacks into this class for scripts
 * and changes of map. Destroy drops it, so a later use makes a new one.
 */
using System.Numerics;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// Vehicles.
partial class EventProcedure
{
    /// <summary>
    /// Stays null while an accessor is missing; Vehicle then tries again at the next use, and the
    /// calls passed on do nothing meanwhile.
    /// </summary>
    Event.Transportation? transportation;
    Event.Transportation? Vehicle =>
        transportation ??=
            sceneHandle is null || mapHandle is null || entityAccessor is null
                ? null
                : new(sceneHandle, mapHandle, entityAccessor)
                {
                    RequestRunScriptAction = EventTransportationRunOtherScript,
                    DelegateChangeTransportationViewType = mapHandle.ChangeTransportationViewType,
                    GotoMapAction = request => EventGotoMap(request, true, false),
                    Submarine = submarineController,
                };
    /// <summary>
    /// Read when Vehicle makes its object, so it has to be set before the first use.
    /// </summary>
    SubmarineController? submarineController;

    public void SetSubmarineController(SubmarineController? submarine) => submarineController = submarine;

    /// <summary>
    /// Asks the field and not Vehicle, so that a mere question does not create the object.
    /// </summary>
    public bool IsTransportationRunningAction => transportation?.IsTransportationTask() == true;

    public void EventTransportationTalk(PropertyTransportation property, FieldEntity entity) =>
        Vehicle?.EventTransportationTalk(property, entity);

    public void EventTransportation(int transportId, FieldEntity entity, Vector3 destPosition) =>
        Vehicle?.EventTransportation(transportId, entity, destPosition);

    public void EventTransportationLanding(int transportId, FieldEntity entity, Vector3 destPosition) =>
        Vehicle?.EventTransportationLanding(transportId, entity, destPosition);

    public void EventTransportationDiving(int destMapId, Vector3 cellPosition, int submarineId, FieldSpriteEntity submarine) =>
        Vehicle?.EventTransportationDiving(destMapId, cellPosition, submarineId, submarine);

    public void EventTransportationSurface(int destMapId, Vector3 cellPosition, int submarineId, FieldSpriteEntity submarine) =>
        Vehicle?.EventTransportationSurface(destMapId, cellPosition, submarineId, submarine);

    public void EventChangeTransportationViewType(ViewType transitionViewType) =>
        Vehicle?.EventChangeTransportationViewType(transitionViewType);

    public void EventEscapeKelpar(FieldEntity kelparEntity, IReadOnlyList<Vector3> moveList) =>
        Vehicle?.EventEscapeKelpar(kelparEntity, moveList);

    public void EventTransportationRunOtherScript(PropertyTransportation? property, int scriptId)
    {
        var script = CreateActionScript();
        // The script is wrapped as an event property, with entity 0 when there is no vehicle
        // property.
        script.RequestEventRunScript(new PropertyEvent(new(0) { entity_id = property?.EntityId ?? 0, script_id = scriptId }));
        Begin(script);
    }
}
