/*
 * Decides what the action key does for a player at rest, and when walking on leads to another
 * vehicle. WorldActionCommand first tries an event under the player's feet, then the vehicle's own
 * action from its master row, which is a landing or a script. A landing goes through
 * BoardingTransportationAction, which asks CanLand about ground, obstacles and other vehicles
 * before TransportationLanding aligns the figures and hands over to eventHandle. ChangesVehicle
 * handles the change that comes from moving against the cell in front, on world maps only.
 */
using System.Numerics;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// What the action key does on a vehicle: it lands, or does what only this one can.
partial class FieldController
{
    static readonly Vector2 landingDirection = new(-1, 0);

    /// <summary>False when the key is left for others.</summary>
    public bool WorldActionCommand()
    {
        if (player is not { IsMoving: false } rider)
            return false;
        // An event underfoot wins over the vehicle and uses up the key, even if its property is no
        // PropertyEvent and the action name is therefore null.
        if (footMonitoring.CurrentStepOnEventTrigger() is { } trigger)
        {
            trigger.EntityOverlap();
            eventHandle.ReuqestAction(trigger, (trigger.Property as PropertyEvent)?.ActionName, rider.Node);
            return true;
        }
        // On foot, or with a vehicle that has no master row, the key is left for others.
        if (
            transportation.CurrentTransportation is not { IsOnFoot: false } vehicle
            || MasterManager.GetData<Transportation>(vehicle.id) is not { } row
        )
            return false;
        // Another target in reach keeps the key. The ridden vehicle may itself be the target, and
        // that must not prevent its action.
        if (interactiveTargetObserver.InteractiveTargetEntity is { } other && other != vehicle.MapObject as IInteractiveEntity)
            return false;
        // The row can yield two actions, up and down. Only one is run, and down goes first if both
        // are there.
        MapUtility.BranchTransportationAction(
            row,
            () => BoardingTransportationAction(),
            script => RunScriptOf(vehicle, script),
            out var up,
            out var down
        );
        (down ?? up)?.Invoke();
        // True means that the key was used, not that the vehicle landed: a landing refused by
        // CanLand still counts, as its result is dropped above.
        return up != null || down != null;
    }

    void RunScriptOf(TransportationInfo vehicle, int script) =>
        eventHandle.EventTransportationRunOtherScript(vehicle.MapObject?.Property as PropertyTransportation, script);

    /// <summary>The party gets off, if it can here.</summary>
    public bool BoardingTransportationAction()
    {
        // The provider goes first and gets CanLand as a delegate. If it reports true, the ordinary
        // landing below is left out.
        if (ProviderManager.Instance.TransportationEvent.OnStartLanding(CanLand))
            return true;
        if (transportation.CurrentTransportation is not { } vehicle || !CanLand())
            return false;
        // For a special plane with a StartLanding script, the script takes the place of
        // TransportationLanding. With StartLanding 0 the plane lands like the others.
        if (
            vehicle.Kind == TransportationType.SpecialPlane
            && MasterManager.GetData<Transportation>(vehicle.id) is { StartLanding: > 0 and var script }
        )
            RunScriptOf(vehicle, script);
        else
            TransportationLanding(vehicle);
        return true;
    }

    void TransportationLanding(TransportationInfo vehicle)
    {
        if (player is not { } rider)
            return;
        if (vehicle.IsLowFlying || vehicle.IsPlane)
            rider.LookAt(landingDirection, true);
        if (vehicle.IsLowFlying)
            rider.StartLaning();
        // Snaps to the world position of the cell but keeps the rider's Z, so the landing does not
        // change the depth.
        var place = ConvertCellPositionToWorldPosition(CellOf(rider)) with { Z = rider.Node.WorldPlace.Z };
        rider.Node.WorldPlace = place;
        // Rider, leading figure and scroll dummy get one and the same place, which the event
        // receives too. Moving only some of them would set them apart.
        residentPartyEntityList[GetPickupCharacterCorpsId()]?.Node.WorldPlace = place;
        scrollDummy?.Node.WorldPlace = place;
        eventHandle.EventTransportationLanding(transportation.GetPlayerId(), rider, place);
    }

    public bool CanLand() => CanLand(VehicleId);

    /// <summary>
    /// The test for a player has to stay first, since IsDuplicateTransportationAll uses player
    /// unchecked. Obstacles are tested for the id the player has on foot, the ground against the
    /// landing list of the vehicle.
    /// </summary>
    public bool CanLand(int transportationId) =>
        player is { } rider
        && !IsDuplicateTransportationAll(transportationId)
        && CellOf(rider) is var cell
        && !IsBlockedForLanding(transportation.GetPlayerId(), Flat(cell))
        && GetTransportation(transportationId) is { Enable: true } vehicle
        && vehicle.CheckLandingList(GroundAt(rider.Node.WorldPlace));

    /// <summary>Another vehicle waits right here.</summary>
    bool IsDuplicateTransportationAll(int ignoreTransportationId)
    {
        // Vehicles in this list may share the place. Null means that there are no such exceptions.
        var friends = ProviderManager.Instance.TransportationEvent.GetIgnoreDuplicateTransportationList(ignoreTransportationId);
        var here = Flat(player!.Node.WorldPlace);
        // A vehicle is in the way only if it is enabled, has a body, stays on this map and has
        // exactly the same flat position. One that is slightly off does not count.
        foreach (var info in transportation.All)
            if (
                info.id != ignoreTransportationId
                && friends?.Contains(info.id) != true
                && info is { Enable: true, MapObject: { } body }
                && info.StayMapId == Map?.GetId()
                && Flat(body.Node.WorldPlace) == here
            )
                return true;
        return false;
    }

    /// <summary>Something stands on the cell that stops those on foot.</summary>
    bool IsBlockedForLanding(int onFootId, Vector2 cell)
    {
        // ConfirmLanding alone is enough, so an object that stops nobody on foot can still forbid
        // a landing. The same holds for the entities below.
        foreach (var wall in colliderEntityList)
            if (
                wall.Property is PropertyColliderEntity { CollisionType: not 0 } or PropertyColliderEntity { ConfirmLanding: true }
                && IsHere(wall)
            )
                return true;
        foreach (var thing in entityList)
            if (
                thing.Property is PropertyDefaultEntity { Collision: true } or PropertyDefaultEntity { ConfirmLanding: true }
                && IsHere(thing)
            )
                return true;
        return false;
        // Property cannot be null here, because both loops match its type before they call this.
        bool IsHere(FieldEntity entity) => Flat(CellOf(entity)) == cell && entity.Property!.CheckTargetTransportationIds(onFootId);
    }

    /// <summary>Walking against the shore, or against a ship that lies there.</summary>
    bool ChangesVehicle(FieldPlayer walker, Vector3 front)
    {
        if (Map is not { IsAreaTypeWorld: true } map)
            return false;
        // The ground ahead and the ground underfoot decide together. The result is the id to
        // change to, and 0 means that nothing changes.
        int next = transportation.SeamlessHitCheck(front, GroundAt(front), GroundAt(walker.Node.WorldPlace), map.GetId());
        if (next == 0)
            return false;
        eventHandle.EventTransportation(next, walker, front);
        return true;
    }
}
