/*
 * Decides what the action key does for a party on a vehicle, and whether and how it can get off.
 * WorldActionCommand sorts out who owns the key, ActionsOf turns the vehicle's data into an up and
 * a down deed, and BoardingTransportationAction carries out landing, diving or surfacing by kind
 * of vehicle. The landing tests all meet in CanLand, which looks at the cell under the rider.
 * TransportationLanding notes the vehicle in gotOff, and SetOffBelow uses that note once, when the
 * party walks again. ChangesVehicle stands apart and serves boarding and leaving by walking.
 */
using System.Numerics;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Entity.Field;
using Vorn.UI;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>What the action key does on a vehicle: it lands, or does what only this one can. Ships are also boarded and left by walking on.</summary>
public sealed class FieldBoarding(FieldController field, TransportationController transportation, IEventAccessor events)
{
    /// <summary>
    /// The unit vector to the left, which FaceLeft gives the rider before a flying vehicle comes
    /// down.
    /// </summary>
    static readonly Vector2 landingDirection = new(-1, 0);

    /// <summary>
    /// The frame in which the choice between two deeds ended; WorldActionCommand compares it with
    /// the current one.
    /// </summary>
    int answeredFrame;

    /// <summary>What the party has got off, until it can walk again.</summary>
    int? gotOff;

    /// <summary>False when the key is left for others.</summary>
    public bool WorldActionCommand()
    {
        if (answeredFrame == Clock.Frame)
            return true; // the key that chose a deed, or none, asks for no other
        // In the middle of a step the key is left to others, since the cell under the rider is
        // about to change.
        if (field.Party.Player is not { IsMoving: false } rider)
            return false;
        // An event on the cell comes before anything the vehicle could do, and it uses up the key.
        if (field.Steps.Monitoring.CurrentStepOnEventTrigger() is { } trigger)
        {
            trigger.EntityOverlap();
            events.ReuqestAction(trigger, (trigger.Property as PropertyEvent)?.ActionName, rider.Node);
            return true;
        }
        if (transportation.CurrentTransportation is { IsOnFoot: true }) // who came back to a saved game may stand on something
            return field.Entities.Targets.InteractiveTargetEntity is null && field.Steps.Monitoring.SetOff(rider);
        // From here on there must be a vehicle that is not the party's own feet and that has a row
        // in the master data.
        if (
            transportation.CurrentTransportation is not { IsOnFoot: false } vehicle
            || MasterManager.GetData<Transportation>(vehicle.id) is not { } row
        )
            return false;
        // Something to talk to or use has the first claim on the key, unless it is the very
        // vehicle being ridden. Planes skip this test.
        if (
            !vehicle.IsPlane
            && field.Entities.Targets.InteractiveTargetEntity is { } other
            && other != vehicle.MapObject as IInteractiveEntity
        )
            return false;
        // With the two-step controller active the arrows are up already, and the key is theirs.
        if (field.ActivePlayerController is null or FieldPlayerKeyTwoStepController)
            return false;
        var (up, down) = ActionsOf(vehicle, row);
        // Arrows are needed only for two deeds without a second button. With that button the down
        // deed runs here, and the up deed is the one TransportationTakeoffFinished gave to the
        // HUD. A single deed runs at once, whichever it is.
        if (up != null && down != null && MapUIManager.Instance.Hud is not { HasSecondButton: true })
            Ask(up, down);
        else
            (down ?? up)?.Invoke();
        // A deed that was refused still counts as an answer: the key is used up as soon as there
        // was something to try.
        return up != null || down != null;
    }

    (Action? Up, Action? Down) ActionsOf(TransportationInfo vehicle, Transportation row)
    {
        // Either deed may come back null, if the vehicle has nothing for that direction. CanLand
        // is passed as a method, not as a result.
        MapUtility.BranchTransportationAction(
            row,
            () => BoardingTransportationAction(),
            script => RunScriptOf(vehicle, script),
            vehicle.Kind == TransportationType.Submarine && field.Vehicles.IsDiving,
            CanLand,
            out var up,
            out var down
        );
        return (up, down);
    }

    /// <summary>Two arrows over the vehicle: the player chooses one.</summary>
    void Ask(Action up, Action down)
    {
        // The switch comes before the search below, because First throws if no two-step controller
        // is in the list.
        field.SwitchPlayerController<FieldPlayerKeyTwoStepController>();
        MapUIManager.Instance.HideLandingGuide();
        field
            .FieldPlayerControllerList.Living()
            .OfType<FieldPlayerKeyTwoStepController>()
            .First()
            .SetAction(
                up,
                down,
                () =>
                {
                    // Marks the frame, so that the key press which ended the choice does not start
                    // a new deed in the same frame. Only then does the walking controller return.
                    answeredFrame = Clock.Frame;
                    field.SwitchWalkingController();
                    MapUIManager.Instance.ShowLandingGuide(true);
                },
                field.Vehicles.UpdateStateSwitchLandable
            );
    }

    void RunScriptOf(TransportationInfo vehicle, int script) =>
        events.EventTransportationRunOtherScript(vehicle.MapObject?.Property as PropertyTransportation, script);

    /// <summary>The party gets off, if it can here.</summary>
    public bool BoardingTransportationAction()
    {
        // The title's own landing event may take over; when it answers true, nothing below runs.
        if (ProviderManager.Instance.TransportationEvent.OnStartLanding(CanLand))
            return true;
        if (transportation.CurrentTransportation is not { } vehicle || field.Party.Player is not { } rider)
            return false;
        // A special plane with a landing script leaves the landing to that script, but only where
        // it could land. Elsewhere it goes on to the plane branch and is refused there.
        if (
            vehicle.Kind == TransportationType.SpecialPlane
            && CanLand()
            && MasterManager.GetData<Transportation>(vehicle.id) is { StartLanding: > 0 and var script }
        )
        {
            RunScriptOf(vehicle, script);
            return true;
        }
        if (vehicle.IsPlane)
        {
            // Outside the vehicle view the plane does not answer at all: no turn, no beep.
            if (field.Flight.View?.GetCurrentMode() != BirdViewController.ViewMode.Transportation)
                return false;
            FaceLeft(rider);
            bool canLand = CanLand();
            if (!canLand)
                Refuse(rider);
            // Flight is told of a refusal as well, and the result is true both ways, unlike the
            // refusal of other vehicles further down.
            field.Flight.Land(canLand);
            return true;
        }
        // Comes before the test for room, because diving needs none; DiveOrSurface tests it for
        // surfacing alone.
        if (vehicle.Kind == TransportationType.Submarine)
            return DiveOrSurface(vehicle, rider);
        if (!CanLand())
        {
            Refuse(rider);
            return false;
        }
        if (vehicle.IsLowFlying)
            FaceLeft(rider);
        TransportationLanding();
        return true;
    }

    /// <summary>Whoever rides over a village wonders why he is not in it.</summary>
    public bool TellOfWayIn(FieldPlayer rider)
    {
        bool isThere = IsWayOut(Flat(field.Ground.CellOf(rider)));
        if (isThere)
            MapUIManager.Instance.Hud?.Tell("FIELD_ENTER_ON_FOOT");
        return isThere;
    }

    /// <summary>The player is told why nothing happens.</summary>
    void Refuse(FieldPlayer rider)
    {
        MenuSound.Play(SystemSeDefine.BeepId);
        // TellOfWayIn speaks for itself if there is a way in below; the general message is for all
        // other cells.
        if (!TellOfWayIn(rider))
            MapUIManager.Instance.Hud?.Tell("FIELD_CANNOT_GET_OFF");
    }

    bool DiveOrSurface(TransportationInfo vehicle, FieldPlayer rider)
    {
        int map = ProviderManager.Instance.TransportationEvent.GetSubmarineTransitionMapId(field.Ground.MapId);
        // The cell gives X and Y, while Z stays that of the rider in the world.
        var cell = field.Ground.CellOf(rider) with { Z = rider.Node.WorldPlace.Z };
        // Going down is possible anywhere, coming up only where CanLand agrees. The refusal here
        // is silent.
        if (!field.Vehicles.IsDiving)
            events.EventTransportationDiving(map, cell, vehicle.id, rider);
        else if (!CanLand())
            return false;
        else
            events.EventTransportationSurface(map, cell, vehicle.id, rider);
        return true;
    }

    static void FaceLeft(FieldPlayer rider)
    {
        // A rider who faces left already is left alone, so his animation does not start again. The
        // limit is on the squared distance: 1e-10 means directions less than 0.00001 apart.
        if (Vector2.DistanceSquared(rider.GetNormalizedDirectionVector(), landingDirection) < 1e-10f)
            return;
        rider.LookAt(landingDirection, true);
        rider.PlayMovingAnim(rider.GetMovingAnimName(landingDirection));
    }

    /// <summary>
    /// Puts an entity in the middle of its cell but keeps its own height.
    /// </summary>
    public Vector3 CellCentre(FieldEntity entity) =>
        field.Ground.ConvertCellPositionToWorldPosition(field.Ground.CellOf(entity)) with
        {
            Z = entity.Node.WorldPlace.Z,
        };

    /// <summary>Off the vehicle, right where it is.</summary>
    public void TransportationLanding()
    {
        if (field.Party.Player is not { } rider)
            return;
        // Noted before the landing event is sent, while the current vehicle is still the one being
        // left.
        gotOff = transportation.CurrentTransportation?.id;
        if (transportation.CurrentTransportation is { IsLowFlying: true })
            rider.StartLaning();
        var place = CellCentre(rider);
        // Rider, leader figure and scroll dummy get the same place, so that neither the figure nor
        // the view lags behind when the rider is moved to the middle of the cell.
        rider.Node.WorldPlace = place;
        field.Party.LeaderFigure?.Node.WorldPlace = place;
        field.View.ScrollDummy?.Node.WorldPlace = place;
        events.EventTransportationLanding(transportation.GetPlayerId(), rider, place);
    }

    /// <summary>Whoever got off on a way in, or where something begins, need not step back first. What he rode on waits beside the door.</summary>
    public bool SetOffBelow()
    {
        if (gotOff is not { } vehicle || field.Party.Player is not { } walker)
            return false;
        // Cleared at once, so one landing is handled once. Without a player the method has
        // returned before this, and the note is kept for the next call.
        gotOff = null;
        var cell = Flat(field.Ground.CellOf(walker));
        // The vehicle is moved only if the party stands on a way in and a free cell was found;
        // otherwise it stays where it is.
        if (IsWayOut(cell) && FindPlaceBeside(cell) is { } free)
            field.Vehicles.TransportationEnabled(vehicle, true, field.Ground.MapId, free, Layer.GroundLayer, DirectionBitLeft);
        return field.Steps.Monitoring.SetOff(walker);
    }

    Vector2? FindPlaceBeside(Vector2 door)
    {
        const int reach = 3;
        // Looks at 7 by 7 cells, nearest first, and at equal distance the higher y first: (0, 1)
        // comes before (-1, 0) and (1, 0), and those before (0, -1). The door sorts first but
        // fails IsFree, since a way in counts as blocked.
        var cells =
            from y in Enumerable.Range(-reach, 2 * reach + 1)
            from x in Enumerable.Range(-reach, 2 * reach + 1)
            orderby x * x + y * y, y descending
            select door + new Vector2(x, y);
        foreach (var cell in cells)
            if (IsFree(cell) && !IsArrival(cell))
                return cell;
        return null;
    }

    /// <summary>What waits there can be got on: nothing stands there, nobody goes in there, nor on all sides of it.</summary>
    public bool IsFree(Vector2 cell) =>
        IsOpen(cell)
        && (IsOpen(cell + Vector2.UnitX) || IsOpen(cell - Vector2.UnitX) || IsOpen(cell + Vector2.UnitY) || IsOpen(cell - Vector2.UnitY));

    /// <summary>
    /// The sign is tested first, so the map is not asked about negative cells. Blocking is judged
    /// for the party on foot, as it has to walk up to the vehicle.
    /// </summary>
    bool IsOpen(Vector2 cell) =>
        cell is { X: >= 0, Y: >= 0 }
        && field.Ground.CheckCellAreaForMap(new(cell, 0))
        && field.Ground.CanWalkFrom(cell)
        && !IsBlockedForLanding(transportation.GetPlayerId(), cell);

    /// <summary>Whoever comes out again stands there.</summary>
    bool IsArrival(Vector2 cell)
    {
        foreach (var thing in field.Entities.All)
            if (thing.Property is PropertyPointIn && Flat(field.Ground.CellOf(thing)) == cell)
                return true;
        return false;
    }

    /// <summary>It is up, and the player has the helm: the guides tell what the keys do now.</summary>
    public void TransportationTakeoffFinished()
    {
        if (transportation.CurrentTransportation is not { IsOnFoot: false } vehicle)
            return;
        var hud = MapUIManager.Instance;
        hud.Hud?.EndTranslation();
        // The second button gets a deed only if there are two; with one, the action key is enough.
        if (MasterManager.GetData<Transportation>(vehicle.id) is { } row && ActionsOf(vehicle, row) is ({ } up, { }))
            hud.SecondDeed = up;
        // Seamless vehicles with a symbol show the guide if a message exists for them. For others
        // it depends on CanLand, and those with a landing event of their own are left out.
        if (vehicle is { IsSeamless: true, IsSymbol: true })
            hud.ShowLandingGuide(MapUIManager.IsExistsMessageKey(vehicle.id));
        else if (!ProviderManager.Instance.TransportationEvent.IsLandingEvent(vehicle.id))
            hud.ShowLandingGuide(CanLand());
        field.Vehicles.UpdateStateSwitchLandable();
        field.Steps.Monitoring.ObserveStepTransporationEventTrigger();
    }

    public bool CanLand() => CanLand(field.Vehicles.CurrentId);

    /// <summary>
    /// Two ways to be allowed: over a door, for the kinds that may be left there, or with room on
    /// the cell. The door has to be asked separately, because HasRoom counts it as blocked.
    /// </summary>
    public bool CanLand(int transportationId) =>
        field.Party.Player is { } rider && (IsRiddenToDoor(transportationId, rider) || HasRoom(transportationId, rider));

    /// <summary>One gets off a bird and goes in; ships and balloons need a place of their own.</summary>
    bool IsRiddenToDoor(int transportationId, FieldPlayer rider) =>
        transportation.GetTransportation(transportationId)
            is { IsOnFoot: false, IsPlane: false, IsSeamless: false, Kind: not TransportationType.Submarine }
        && IsWayOut(Flat(field.Ground.CellOf(rider)));

    /// <summary>
    /// No other vehicle on the cell, nothing that stops walkers, an enabled vehicle, and ground it
    /// may land on. A submarine is spared the last test, that one can walk on from the cell.
    /// </summary>
    bool HasRoom(int transportationId, FieldPlayer rider) =>
        !IsDuplicateTransportationAll(transportationId, Flat(field.Ground.CellOf(rider)))
        && !IsBlockedForLanding(transportation.GetPlayerId(), Flat(field.Ground.CellOf(rider)))
        && transportation.GetTransportation(transportationId) is { Enable: true } vehicle
        && vehicle.CheckLandingList(field.Ground.GroundAt(rider.Node.WorldPlace))
        && (vehicle.Kind == TransportationType.Submarine || field.Ground.CanWalkFrom(Flat(field.Ground.CellOf(rider))));

    /// <summary>Another vehicle waits right here.</summary>
    bool IsDuplicateTransportationAll(int ignoreTransportationId, Vector2 cell)
    {
        // Vehicles that may share a cell with this one. The list may be null, and then there are
        // no exceptions.
        var friends = ProviderManager.Instance.TransportationEvent.GetIgnoreDuplicateTransportationList(ignoreTransportationId);
        foreach (var info in transportation.All)
            if (
                info.id != ignoreTransportationId
                && friends?.Contains(info.id) != true
                && info is { Enable: true, MapObject: { } body }
                && info.StayMapId == field.Ground.MapId
                && Flat(field.Ground.CellOf(body)) == cell
            )
                return true;
        return false;
    }

    /// <summary>Something stands on the cell that stops those on foot.</summary>
    bool IsBlockedForLanding(int onFootId, Vector2 cell)
    {
        // ConfirmLanding blocks a landing even for things without collision. Only things on this
        // cell that apply to the given id count.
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
        return IsWayOut(cell); // what waits there could not be reached any more
        // Property cannot be null here, as the patterns above have matched it before this is
        // called.
        bool IsHere(FieldEntity entity) =>
            Flat(field.Ground.CellOf(entity)) == cell && entity.Property!.CheckTargetTransportationIds(onFootId);
    }

    bool IsWayOut(Vector2 cell)
    {
        // An inactive way does not count, nor one that is not meant for the party on foot.
        foreach (var thing in field.Entities.All)
            if (
                thing is { Node.Active: true, Property: PropertyGotoMap way }
                && Flat(field.Ground.CellOf(thing)) == cell
                && way.CheckTargetTransportationIds(transportation.GetPlayerId())
            )
                return true;
        return false;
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
        // Zero means that nothing changes at this spot, and the step is an ordinary one.
        if (next == 0)
            return false;
        if (walker.IsLedOn && transportation.CurrentTransportation is { IsSymbol: true })
            return false; // she stops at the beach, and another press leads ashore
        // The shift is measured on the map and added to the place as walked. If OnMap turns 102
        // into 2 and the ship lies at 3, front becomes 103, so the party goes one further and not
        // back across the map.
        if (transportation.GetTransportation(next) is { IsSymbol: true, MapObject: { } ship })
            front += ship.Node.WorldPlace - ground.OnMap(front); // it may lie beside, or over the edge of the map
        events.EventTransportation(next, walker, front);
        return true;
    }
}
