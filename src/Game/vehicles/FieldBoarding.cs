using System.Numerics;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>What the action key does on a vehicle: it lands, or does what only this one can. Ships are also boarded and left by walking on.</summary>
public sealed class FieldBoarding(FieldController field, TransportationController transportation, IEventAccessor events)
{
    static readonly Vector2 landingDirection = new(-1, 0);

    /// <summary>False when the key is left for others.</summary>
    public bool WorldActionCommand()
    {
        if (field.Party.Player is not { IsMoving: false } rider)
            return false;
        if (field.Steps.Monitoring.CurrentStepOnEventTrigger() is { } trigger)
        {
            trigger.EntityOverlap();
            events.ReuqestAction(trigger, (trigger.Property as PropertyEvent)?.ActionName, rider.Node);
            return true;
        }
        if (
            transportation.CurrentTransportation is not { IsOnFoot: false } vehicle
            || MasterManager.GetData<Transportation>(vehicle.id) is not { } row
        )
            return false;
        if (field.Entities.Targets.InteractiveTargetEntity is { } other && other != vehicle.MapObject as IInteractiveEntity)
            return false;
        MapUtility.BranchTransportationAction(
            row,
            () => BoardingTransportationAction(),
            script => RunScriptOf(vehicle, script),
            out var up,
            out var down
        );
        (down ?? up)?.Invoke();
        return up != null || down != null;
    }

    void RunScriptOf(TransportationInfo vehicle, int script) =>
        events.EventTransportationRunOtherScript(vehicle.MapObject?.Property as PropertyTransportation, script);

    /// <summary>The party gets off, if it can here.</summary>
    public bool BoardingTransportationAction()
    {
        if (ProviderManager.Instance.TransportationEvent.OnStartLanding(CanLand))
            return true;
        if (transportation.CurrentTransportation is not { } vehicle || !CanLand())
            return false;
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
        if (field.Party.Player is not { } rider)
            return;
        if (vehicle.IsLowFlying || vehicle.IsPlane)
            rider.LookAt(landingDirection, true);
        if (vehicle.IsLowFlying)
            rider.StartLaning();
        var cell = field.Ground.CellOf(rider);
        var place = field.Ground.ConvertCellPositionToWorldPosition(cell) with { Z = rider.Node.WorldPlace.Z };
        rider.Node.WorldPlace = place;
        field.Party.LeaderFigure?.Node.WorldPlace = place;
        field.View.ScrollDummy?.Node.WorldPlace = place;
        events.EventTransportationLanding(transportation.GetPlayerId(), rider, place);
    }

    public bool CanLand() => CanLand(field.Vehicles.CurrentId);

    public bool CanLand(int transportationId) =>
        field.Party.Player is { } rider
        && !IsDuplicateTransportationAll(transportationId, Flat(rider.Node.WorldPlace))
        && !IsBlockedForLanding(transportation.GetPlayerId(), Flat(field.Ground.CellOf(rider)))
        && transportation.GetTransportation(transportationId) is { Enable: true } vehicle
        && vehicle.CheckLandingList(field.Ground.GroundAt(rider.Node.WorldPlace));

    /// <summary>Another vehicle waits right here.</summary>
    bool IsDuplicateTransportationAll(int ignoreTransportationId, Vector2 here)
    {
        var friends = ProviderManager.Instance.TransportationEvent.GetIgnoreDuplicateTransportationList(ignoreTransportationId);
        foreach (var info in transportation.All)
            if (
                info.id != ignoreTransportationId
                && friends?.Contains(info.id) != true
                && info is { Enable: true, MapObject: { } body }
                && info.StayMapId == field.Ground.MapId
                && Flat(body.Node.WorldPlace) == here
            )
                return true;
        return false;
    }

    /// <summary>Something stands on the cell that stops those on foot.</summary>
    bool IsBlockedForLanding(int onFootId, Vector2 cell)
    {
        foreach (var wall in field.Entities.Walls)
            if (
                wall.Property is PropertyColliderEntity { CollisionType: not 0 } or PropertyColliderEntity { ConfirmLanding: true }
                && IsHere(wall)
            )
                return true;
        foreach (var thing in field.Entities.All)
            if (
                thing.Property is PropertyDefaultEntity { Collision: true } or PropertyDefaultEntity { ConfirmLanding: true }
                && IsHere(thing)
            )
                return true;
        return false;
        bool IsHere(FieldEntity entity) =>
            Flat(field.Ground.CellOf(entity)) == cell && entity.Property!.CheckTargetTransportationIds(onFootId);
    }

    /// <summary>Walking against the shore, or against a ship that lies there; over the edge of a map without end, too.</summary>
    public bool ChangesVehicle(FieldPlayer walker, Vector3 front)
    {
        var ground = field.Ground;
        if (!ground.IsWorld)
            return false;
        int next = transportation.SeamlessHitCheck(
            ground.OnMap(front),
            ground.GroundAt(front),
            ground.GroundAt(walker.Node.WorldPlace),
            ground.MapId
        );
        if (next == 0)
            return false;
        events.EventTransportation(next, walker, front);
        return true;
    }
}
