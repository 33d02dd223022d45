/*
 * Follows a step of the player and deals with whatever blocks one. Just before a move the foot
 * monitoring sees the player at its destination; at the end OnPlayerMoveFinished locks the
 * controls and starts the monitoring, whose answer comes back to OnPlayerFootMonitoringFinished,
 * which unlocks them. Two callbacks set from outside wait in fields and serve one step at most.
 * The collision handlers instead look through the registered entities for a door or person to
 * tell.
 */
using System.Numerics;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;
using MasterArea = Vorn.Data.Master.Area;

namespace Vorn.Map;

/// What a step sets off: before it, at its end, and when something is in the way.
partial class FieldController
{
    /// <summary>What the last step has set off is not over.</summary>
    bool isPlayerFootProcessing;

    /// <summary>A floor moves the player.</summary>
    bool isActivateGimmick;
    /// <summary>
    /// Set for the coming end of a step, and dropped there whether it was run or not.
    /// </summary>
    System.Action? playerTouchRouteMoveTakeAction;
    /// <summary>
    /// Takes the place of the usual ending of a step once.
    /// </summary>
    Action<bool>? delayInvokeRequestTimerEventCallback;

    /// <summary>
    /// The last pattern also matches a missing player, so then only the two flags decide.
    /// </summary>
    public bool IsCanPlayerOperation() =>
        !isPlayerFootProcessing && !isActivateGimmick && player is not { IsDuringTakeoffAndLanding: true };

    public void SetPlayerTouchRouteMoveTakeAction(System.Action? callbackAction) => playerTouchRouteMoveTakeAction = callbackAction;

    public void SetDelayInvokeRequestTimerEventCallback(Action<bool>? requestTimerEvent) =>
        delayInvokeRequestTimerEventCallback = requestTimerEvent;

    /// <summary>Those who watch steps see the player where it will be.</summary>
    void OnImmediatelyBeforeMoveing(FieldPlayer playerEntity)
    {
        ProviderManager.Instance.TransportationEvent.OnStartMove(VehicleId, GroundAt(playerEntity.DestPosition));
        // The real place is remembered, since the node stands at the destination only during the
        // monitoring call. Without putting it back, the move would begin where it should end.
        var here = playerEntity.Node.WorldPlace;
        playerEntity.Node.WorldPlace = GetOnChangeLayerPosition(OnMap(playerEntity.DestPosition));
        footMonitoring.ImmediatelyBeforeMoveingAction(playerEntity);
        playerEntity.Node.WorldPlace = here;
    }

    /// <summary>
    /// Made at the first step and kept, so that later steps pass the same delegate.
    /// </summary>
    Action<bool>? footMonitoringFinished;

    void OnPlayerMoveFinished(FieldEntity playerEntity)
    {
        // Set before the monitoring starts, because its callback clears the flag and might come
        // back at once.
        isPlayerFootProcessing = true;
        ProviderManager.Instance.TransportationEvent.OnMoveFinished(VehicleId, GroundAt(playerEntity.Node.WorldPlace));
        eventHandle?.EventUpdateFootMonitor(footMonitoring, playerEntity, footMonitoringFinished ??= OnPlayerFootMonitoringFinished);
    }

    /// <summary>Nothing has stopped the player, or something has.</summary>
    void OnPlayerFootMonitoringFinished(bool toNext)
    {
        // A waiting timer event hears toNext, and the listener then gets true in either case.
        // Without one, the listener gets the opposite of toNext. If it answers true to that false,
        // or there is no listener, the touch action runs.
        if (delayInvokeRequestTimerEventCallback is { } timerEvent)
        {
            // Cleared before the call, so that a callback set during it is kept for the next step.
            delayInvokeRequestTimerEventCallback = null;
            timerEvent(toNext);
            delegateFootEventFinished?.Invoke(true);
        }
        else if (!toNext)
            delegateFootEventFinished?.Invoke(true);
        else if (delegateFootEventFinished?.Invoke(false) != false)
            playerTouchRouteMoveTakeAction?.Invoke();
        else
            DeactivateAction();
        // This comes after the calls above, so an action that was not used does not reach the next
        // step.
        playerTouchRouteMoveTakeAction = null;
        isPlayerFootProcessing = false;
    }

    /// <summary>Nobody goes where somebody stands or is about to be.</summary>
    bool IsCanMoveToDestPosition(FieldEntity fieldEntity, Vector3 destPos)
    {
        // The layer change is applied first, so that the place compared below is the one really
        // reached.
        destPos = GetOnChangeLayerPosition(destPos);
        var way = Flat(destPos - fieldEntity.Node.WorldPlace);
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
        {
            // Only active characters other than itself can block, and only if they do not let it
            // in from this direction.
            if (entity is not FieldCharaEntity other || other == fieldEntity || !other.Node.Active || other.CanEnter(fieldEntity, way))
                continue;
            // Somebody walking from cell A to cell B blocks B and no longer A.
            if ((other.IsMovingDestPosition ? other.DestPosition : other.Node.WorldPlace).IsNear(destPos))
                return false;
        }
        return true;
    }

    /// <summary>Where it stands, or will stand.</summary>
    static Vector3 PlaceToBe(FieldEntity entity) => entity.IsMovingDestPosition ? entity.DestPosition : entity.Node.WorldPlace;

    void OnPlayerHitCollider(FieldPlayer playerEntity)
    {
        ProviderManager.Instance.TransportationEvent.OnHitCollider(VehicleId);
        var (here, facing) = (playerEntity.Node.WorldPlace, playerEntity.GetNormalizedDirectionVector());
        var target = OnMap(InFrontOf(playerEntity));
        // Changing the vehicle uses up the collision; doors and people are not asked any more.
        if (ChangesVehicle(playerEntity, target))
            return;
        // Half a cell ahead is the edge between the player's cell and the next. Facing (1, 0) adds
        // DotPerCell / 2 to X and nothing to Y.
        var touched = here + new Vector3(facing * (DotPerCell / 2), 0);
        // The search does not end at a match, so a door and a person can both react to one
        // collision.
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            switch (entity)
            {
                case FieldOpenTriggerEntity door
                    when !door.IsAlreadyHit
                        && door.Node.WorldPlace.Z == here.Z
                        && IsWithin(door, touched)
                        && door.CanStartAnimation(facing):
                    eventHandle?.ReuqestAction(door, (door.Property as PropertyEvent)?.ActionName, playerEntity.Node);
                    break;
                case FieldNonPlayer person when PlaceToBe(person).IsNear(target):
                    nonPlayerControllerManager.GetTargetController(person)?.HitPlayer(playerEntity, target);
                    break;
            }

        // Size is measured around the centre and the border counts: with a width of 32, a point 16
        // to the side is still inside.
        static bool IsWithin(FieldOpenTriggerEntity door, Vector3 point) =>
            Vector2.Abs(Flat(point - door.Node.WorldPlace)) is var way && way.X <= door.Size.X / 2 && way.Y <= door.Size.Y / 2;
    }

    /// <summary>The companion cannot go on: whoever is in its way learns so.</summary>
    void OnCompanionHitCollider(FieldCompanionEntity companion, Vector2 moveVector)
    {
        var here = companion.Node.WorldPlace;
        // Both neighbours are tried as well as the diagonal. A move of (3, -2) looks one cell
        // along plus X, one along minus Y, and at the corner between them. With X at 0, across is
        // simply the companion's own place.
        Vector3 across = here + new Vector3(Math.Sign(moveVector.X) * DotPerCell, 0, 0),
            up = here + new Vector3(0, Math.Sign(moveVector.Y) * DotPerCell, 0);
        var target = OnMap(GetOnChangeLayerPosition(across + up - here));
        // A moving player counts at the cell it is leaving, unlike the people below, who count
        // where they will be.
        if (
            player is { } leader
            && (leader.IsMovingDestPosition ? leader.StartPosition : leader.Node.WorldPlace) is var place
            && (place.IsNear(across) || place.IsNear(up))
        )
        {
            companion.OnHitPlayer(leader);
            return;
        }
        // The first person whose controller answers true ends the search; one without a controller
        // is passed over.
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (
                entity is FieldNonPlayer person
                && PlaceToBe(person) is var stands
                && (stands.IsNear(across) || stands.IsNear(up) || stands.IsNear(target))
                && nonPlayerControllerManager.GetTargetController(person)?.HitCompanion(companion, target) == true
            )
                return;
    }

    /// <summary>The player goes through a way out: the title decides whether one can be taken back there.</summary>
    void OnCacheTelepoPoint(PropertyGotoMap way)
    {
        // If either row is missing, the cache stays as it is.
        if (
            MasterManager.GetData<Data.Master.Map>(way.MapId) is not { } next
            || MasterManager.GetData<MasterArea>(next.AreaId) is not { } area
        )
            return;
        // A way to the world map empties the cache. Any other is stacked only if a point of this
        // map belongs to that way out.
        if (area.MapType == (int)AreaType.WorldMap)
            telepoCache.RemoveAll();
        else if (Map is { } map && Array.Find(map.TelepoPoints, p => p.ComparisonGotoMapEntityId(way.EntityId)) is { } point)
            ProviderManager.Instance.TelepoCacheLogic.StackCache(telepoCache, way.MapId, way.PointId, map.GetId(), point);
    }
}
