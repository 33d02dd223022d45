/*
 * Picks the one entity that the player's action would reach and sets the signs of the candidates.
 * Setup and AddEventGroup fill the full list, and SwitchTransportationTargetList filters it into
 * the list that is searched. SearchInteractiveArea then works in a fixed order: it finds the reach
 * to each side, tests the candidates with IsHit, lets Choose name one of the hits and updates
 * their icons. searchRange runs parallel to SearchDirections and is refilled at each search before
 * IsHit and Choose read it.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Finds, every frame, whom or what the player would act on: somebody in front, or behind a counter in front. On touch screens all sides count.</summary>
public sealed partial class InteractiveTargetObserver
{
    /// <summary>Clockwise.</summary>
    static readonly Vector2[] SearchDirections = MapObjectDirection;

    /// <summary>
    /// The first is the full list, the second what the present vehicle lets through, the third the
    /// hits of the latest search. Their order matters: between equals, Choose takes the earlier
    /// one.
    /// </summary>
    readonly LiveList<IInteractiveEntity> interactiveEntityList = new(),
        currentTargetInteractiveEntityList = new(),
        hitInteractiveEntityList = new();
    readonly LiveList<FieldRelayInteraction> relayInteractionEntityList = new();
    readonly int[] searchRange = new int[4];
    Area mapArea;

    partial FieldPlayer? fieldPlayerEntity { get; set; }
    public partial IInteractiveEntity? InteractiveTargetEntity { get; private set; }
    public bool IsObserving { get; set; }

    /// <summary>A new map. It is known by its left and upper edge; a side that ends has no size.</summary>
    public void Setup(
        FieldPlayer player,
        IReadOnlyList<IInteractiveEntity> interactableEntities,
        IReadOnlyList<FieldRelayInteraction> relayInteractionEntities,
        bool observationEnabled,
        Area mapArea
    )
    {
        // Comes first because AddEventGroup only appends: the last map's entities would stay in
        // the lists.
        Clear();
        (fieldPlayerEntity, IsObserving, this.mapArea) = (player, observationEnabled, mapArea);
        AddEventGroup(interactableEntities, relayInteractionEntities, (int)TransportationType.Player);
    }

    public void AddEventGroup(
        IReadOnlyList<IInteractiveEntity> interactableEntities,
        IReadOnlyList<FieldRelayInteraction> relayInteractionEntities,
        int curTransportationId
    )
    {
        foreach (var entity in interactableEntities)
            interactiveEntityList.Add(entity);
        foreach (var relay in relayInteractionEntities)
            relayInteractionEntityList.Add(relay);
        SwitchTransportationTargetList(curTransportationId);
    }

    /// <summary>A vehicle has come: before the others.</summary>
    public void TrasnsportationEntityInsert(IInteractiveEntity vehicle, int curTransportationId)
    {
        // Left out here and put in again below, so a vehicle already listed moves and is not
        // doubled. With [villager, ship] it goes to index 1, before the ship; with no other
        // vehicle it goes to the end. Choose keeps the first vehicle it finds in the player's
        // cell, so this place decides between two.
        var others = interactiveEntityList.Living().Where(e => e != vehicle).ToList();
        int first = others.FindIndex(e => e.IntaractiveFieldEntity.Property is PropertyTransportation);
        others.Insert(first < 0 ? others.Count : first, vehicle);
        interactiveEntityList.Clear();
        foreach (var entity in others)
            interactiveEntityList.Add(entity);
        SwitchTransportationTargetList(curTransportationId);
    }

    /// <summary>Not everybody talks to whoever flies by.</summary>
    public void SwitchTransportationTargetList(int curTransportationId)
    {
        // Built anew from the full list, so whoever is left out for one vehicle can come back with
        // the next. Only those with PropertyTalk are tested; everybody else passes.
        currentTargetInteractiveEntityList.Clear();
        foreach (var entity in interactiveEntityList)
            if (entity.IntaractiveFieldEntity.Property is not PropertyTalk talk || talk.IsTalkTargetTransportation(curTransportationId))
                currentTargetInteractiveEntityList.Add(entity);
    }

    /// <summary>Whom a script or a touch has chosen; the player can act on nobody else then.</summary>
    public IInteractiveEntity? FindLockTarget()
    {
        foreach (var entity in interactiveEntityList)
            if (entity.IsSelectedLockTarget)
                return entity;
        return null;
    }

    public void SearchInteractiveArea()
    {
        if (!IsObserving || fieldPlayerEntity is not { } player)
            return;
        InteractiveTargetEntity = null;
        hitInteractiveEntityList.Clear();
        var (here, facing, isLocked) = (player.Node.Place, player.GetNormalizedDirectionVector(), FindLockTarget() != null);
        FindRanges(here);
        foreach (var entity in currentTargetInteractiveEntityList)
        {
            if (entity.IntaractiveFieldEntity is not { IsRunning: true } thing)
                continue;
            var place = thing.Node.Place;
            // A locked target needs only CanAction: neither distance nor direction is tested for
            // it. While there is a lock, everybody else fails without reaching IsHit.
            if (!entity.CanAction || !entity.IsSelectedLockTarget && (isLocked || !IsHit(entity, thing, here, facing, place)))
            {
                entity.LeaveTaret();
                continue;
            }
            entity.NearTarget(Flat(here - place));
            hitInteractiveEntityList.Add(entity);
        }
        Choose(here, facing);
        // A locked one gets the front sign even when Choose, which still asks for a cell in reach,
        // did not pick it.
        foreach (var entity in hitInteractiveEntityList)
            if (entity == InteractiveTargetEntity || entity.IsSelectedLockTarget)
                entity.InteractiveIcon?.PlayFront();
            else if (IsUnderSignOf(InteractiveTargetEntity, entity))
                entity.LeaveTaret();
            else
                entity.InteractiveIcon?.PlayNear();
    }

    /// <summary>Of two signs at one place only that of the target can be read.</summary>
    static bool IsUnderSignOf(IInteractiveEntity? target, IInteractiveEntity other) =>
        target?.InteractiveIcon is { IsActive: true, Node.WorldPlace: var above }
        && other.InteractiveIcon is { IsActive: true, Node.WorldPlace: var below }
        && Math.Abs(above.X - below.X) < DotPerCell
        && Math.Abs(above.Y - below.Y) < DotPerCell;

    /// <summary>Over counters one reaches further. Several of them add up.</summary>
    void FindRanges(Vector3 here)
    {
        // Each side starts with the next cell. A relay counts for a side when it covers that next
        // cell, so two counters there with a HorizontalCellLimit of 1 give 1 + 1 + 1 = 3 cells.
        Array.Fill(searchRange, 1);
        foreach (var relay in relayInteractionEntityList)
            for (int i = 0; i < SearchDirections.Length; i++)
                if (relay.IsInRange(here + new Vector3(SearchDirections[i] * DotPerCell, 0)))
                    searchRange[i] += SearchDirections[i].X == 0 ? relay.VerticalCellLimit : relay.HorizontalCellLimit;
    }

    int RangeTo(Vector2 direction) => Array.IndexOf(SearchDirections, direction) is >= 0 and var side ? searchRange[side] : 1;

    bool IsHit(IInteractiveEntity entity, FieldEntity thing, Vector3 here, Vector2 facing, Vector3 place)
    {
        bool isOnFloor = place.Z == here.Z || entity.AllLayerTarget;
        var type = (ObjectType)(thing.Property?.ObjectType ?? 0);
        if (!isOnFloor || !CanPlayerInteractToEntityPosition(Flat(here), Flat(place), facing, type))
            return false;
        // Companions count only in the very cell the player faces. Neither touch operation nor a
        // counter widens this, and one in the player's own cell is passed over.
        bool isRightAhead = place.IsNear(here + new Vector3(facing * DotPerCell, 0));
        if (thing is FieldCompanionEntity && !isRightAhead)
            return false;
        if (!IsAcceptActionDirection(entity, Flat(here - place)))
            return false;
        return thing.Property is not PropertyTransportation vehicle || CanWalkTo(place, vehicle);
    }

    /// <summary>Nobody gets on through a fence. Ships are boarded from the shore.</summary>
    bool CanWalkTo(Vector3 place, PropertyTransportation vehicle) =>
        SeamlessTable.Contains((TransportationType)vehicle.ObjectType)
        || fieldPlayerEntity is { } player && player.UpdateRaycast(player.Node.Place, place).IsNear(place);

    bool CanPlayerInteractToEntityPosition(Vector2 here, Vector2 place, Vector2 facing, ObjectType type)
    {
        if (here == place)
            return true;
        // Only types that can be reached over a counter get the longer range; for the rest it
        // stays at one cell.
        bool isRelayed = MapUtility.CanRelayInteraction(type);
        if (!SystemConfig.Instance.IsTouchOperation())
            return IsFront(here, place, facing, isRelayed ? RangeTo(facing) : 1);
        foreach (var direction in SearchDirections)
            if (IsFront(here, place, direction, isRelayed ? RangeTo(direction) : 1))
                return true;
        return false;
    }

    /// <summary>Over the edge of a map without end, too.</summary>
    bool IsFront(Vector2 here, Vector2 place, Vector2 direction, int range)
    {
        // Each cell is wrapped at the map's edge before it is compared. The comparison is exact,
        // so somebody halfway between two cells is not found.
        for (int i = 1; i <= range; i++)
            if (MapUtility.CorrectionMapAreaRangePos(mapArea, here + direction * (DotPerCell * i)) == place)
                return true;
        return false;
    }

    bool IsAcceptActionDirection(IInteractiveEntity entity, Vector2 way)
    {
        return entity.AcceptActionDirection == AcceptActionAniwhare
            || entity.IsAcceptActionDirection(new(Side(way.X, mapArea.Width), Side(way.Y, mapArea.Height)));
        // More than half the map apart means that the short way leads over the edge, so the sign
        // turns. With a width of 1600, a player at 0 and an entity at 1584 give -1584, turned to
        // 1584, sign 1. A size of 0 turns nothing.
        static int Side(float way, float size) => Math.Sign(size > 0 && Math.Abs(way) > size / 2 ? -way : way);
    }

    /// <summary>
    /// Who stands in the player's own cell comes first, then who is in front, then to the right, behind, to the left. A vehicle from which the player
    /// has just got off gives way to what is in front, and so does its sign.
    /// </summary>
    void Choose(Vector3 here, Vector2 facing)
    {
        // The number of directions still worth trying: all on touch screens, else 1, which leaves
        // just the facing side. A hit lowers it to its own turn, so a later entity wins only with
        // a smaller turn.
        int best = SystemConfig.Instance.IsTouchOperation() ? SearchDirections.Length : 1;
        IInteractiveEntity? vehicle = null;
        foreach (var entity in hitInteractiveEntityList)
        {
            var place = entity.IntaractiveFieldEntity.Node.Place;
            if (Flat(place) == Flat(here) && (place.Z == here.Z || entity.AllLayerTarget))
            {
                if (entity.IntaractiveFieldEntity.Property is PropertyTransportation)
                {
                    vehicle ??= entity;
                    continue;
                }
                InteractiveTargetEntity = entity;
                return;
            }
            var direction = facing;
            // Each turn makes (x, y) into (y, -x): facing (0, 1) is followed by (1, 0), (0, -1)
            // and (-1, 0).
            for (int turn = 0; turn < best; turn++, direction = new(direction.Y, -direction.X))
            {
                if (!IsFront(Flat(here), Flat(place), direction, RangeTo(direction)))
                    continue;
                (InteractiveTargetEntity, best) = (entity, turn);
                break;
            }
        }
        // It is 0 only when something was found ahead. Otherwise the vehicle in the player's own
        // cell goes before hits at the sides and behind.
        if (best > 0)
            InteractiveTargetEntity = vehicle ?? InteractiveTargetEntity;
        else
            vehicle?.LeaveTaret();
    }

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    void Clear()
    {
        interactiveEntityList.Clear();
        currentTargetInteractiveEntityList.Clear();
        hitInteractiveEntityList.Clear();
        relayInteractionEntityList.Clear();
        InteractiveTargetEntity = null;
    }

    /// <summary>
    /// Without a player SearchInteractiveArea returns at once, so a late call after this does
    /// nothing.
    /// </summary>
    public void Destroy()
    {
        Clear();
        fieldPlayerEntity = null;
    }
}
