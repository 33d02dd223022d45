/*
 * Ties the player's steps to floors, triggers, monsters and vehicles. Setup hooks callbacks onto
 * the player and gives Monitoring its monitors. Before a step OnImmediatelyBeforeMoveing lets
 * Monitoring look at the target; at its end OnPlayerMoveFinished marks the step as being processed
 * and hands Monitoring to the event side, whose callback OnPlayerFootMonitoringFinished decides
 * what follows and lifts the mark. Bumps go their own way through OnPlayerHitCollider and
 * OnCompanionHitCollider. Setup has to run before SetupGimmickArea, which passes areas to the
 * damage floor made there.
 */
using System.Numerics;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;
using MasterArea = Vorn.Data.Master.Area;

namespace Vorn.Map;

/// <summary>What a step of the player sets off: before it, at its end, and when something is in the way.</summary>
public sealed class FieldSteps
{
    readonly FieldController field;
    readonly IEventAccessor events;
    readonly LiveList<FieldGimmickAreaEntity> gimmickAreaEntityList = new();
    /// <summary>
    /// Made once and handed over at the end of each step. Until it is called,
    /// isPlayerFootProcessing stays set and the player cannot act, unless Setup runs again.
    /// </summary>
    readonly Action<bool> footMonitoringFinished;
    /// <summary>
    /// Null before Setup and after Clear; SetupTriggerObstacles then does nothing.
    /// </summary>
    FootEvent? footEvent;
    /// <summary>
    /// Null on a map whose asset data has no damage floor information.
    /// </summary>
    DamageFloor? damageFloor;

    /// <summary>What the last step has set off is not over.</summary>
    bool isPlayerFootProcessing;

    /// <summary>A floor moves the player.</summary>
    bool isActivateGimmick;

    public FieldSteps(FieldController field, IEventAccessor events)
    {
        (this.field, this.events, footMonitoringFinished) = (field, events, OnPlayerFootMonitoringFinished);
        HiddenPassages = new(field.Ground);
        Monitoring.SetMapAccessor(field);
        Monitoring.SetEntityAccessor(field);
        Monitoring.SetEventAccessor(events);
        Monitoring.CacheTelepoPointDelegate = OnCacheTelepoPoint;
        Monitoring.StepTransportationEventTriggerCallback = icon => field.Vehicles.ShowDeed(icon);
        Monitoring.LeaveStepEventTriggerCallback = () => field.Vehicles.HideDeed();
    }

    public FootMonitoring Monitoring { get; } = new();
    public HiddenPassageController HiddenPassages { get; }
    public TelepoCache TelepoCache { get; } = new();

    /// <summary>All that a step has set off is over; told whether the player was stopped by it. False when something else happens now.</summary>
    public Func<bool, bool>? Finished { get; set; }

    /// <summary>What the player does at the end of a way that was chosen by touch.</summary>
    public System.Action? TouchRouteMoveTakeAction { get; set; }

    /// <summary>Called at the end of the present step; told whether the player may go on.</summary>
    public Action<bool>? DelayedTimerEvent { get; set; }

    public bool IsProcessing => isPlayerFootProcessing;

    /// <summary>
    /// Three separate locks: a step still being worked off, a floor that moves the player, and a
    /// vehicle taking off or landing. One of them is enough to refuse.
    /// </summary>
    public bool IsCanPlayerOperation() => !isPlayerFootProcessing && !isActivateGimmick && !field.IsDuringTakeoffAndLanding;

    /// <summary>The player is put onto a map.</summary>
    public void Setup(MapModel map, FieldPlayer player)
    {
        (isActivateGimmick, isPlayerFootProcessing) = (false, false);
        player.ImmediatelyBeforeMoveingCallback = OnImmediatelyBeforeMoveing;
        player.AddDelegateMoveFinished(OnPlayerMoveFinished);
        player.OnHitColliderCallback = OnPlayerHitCollider;
        player.MoveToCallback = field.Entities.IsCanMoveToDestPosition;

        // A fresh one for each map, so no trigger of the last map stays in its list.
        footEvent = new();
        footEvent.Initialize();
        footEvent.SetMapAccessor(field);
        Monitoring.SetEventMonitor(footEvent);
        // The record for this map is looked up by map id; without a description the search runs
        // over an empty list and finds nothing.
        damageFloor = map.AssetData.DamageFloorInfo is null
            ? null
            : new(
                map.AssetData,
                Array.Find(Misc.MiscAssetDescAccessor.Desc?.floor_damage_information ?? [], r => r.map_id == map.GetId()),
                Monitoring.DamageAnimationController
            );
        // Null is handed over as well, so that a map without such floors does not go on with the
        // floor of the map before.
        Monitoring.SetDamageFloorMonitor(damageFloor);
        Monitoring.SetupMonitor();
        Monitoring.SetEncountMonitor(field.Encounters.Lottery);
    }

    /// <summary>Floors that move or hurt whoever stands on them.</summary>
    public void SetupGimmickArea()
    {
        gimmickAreaEntityList.Clear();
        // Copied once, since each area is given the whole set in its Setup while the loop runs
        // over the same entities.
        FieldEntity[] all = [.. field.Entities.All.Living()];
        foreach (var area in all.OfType<FieldGimmickAreaEntity>())
        {
            area.Setup(all);
            // The areas share this one flag, so the callback that came last decides whether the
            // player may act.
            area.ActivateGimmickCallback = () => isActivateGimmick = true;
            area.DeactivateGimmickCallback = () => isActivateGimmick = false;
            if (area is FieldDamageFloorGimmickAreaEntity hurting)
                hurting.ActivateFloorDamage = ForceActivateFloorDamage;
            if (area is FieldSlidingFloorGimmickAreaEntity floor)
                floor.StopAutoMoving = field.DeactivateAction;
            gimmickAreaEntityList.Add(area);
        }
        // Only the damage areas go to the floor. Without a damage floor they are still updated in
        // Update, but nothing is handed on.
        damageFloor?.SetDamageFloorAreaEntityList(gimmickAreaEntityList.Living().OfType<FieldDamageFloorGimmickAreaEntity>());
    }

    /// <summary>A floor is switched on below the player.</summary>
    void ForceActivateFloorDamage(Func<Vector3, bool> isInRange)
    {
        // The last test is true for whatever cell comes back; it only gives the cell a name once
        // the player is known to be in range.
        if (field.Party.Player is { } p && isInRange(field.Ground.OnMap(p.Node.WorldPlace)) && field.Ground.CellOf(p) is var cell)
            DamageFloorExcute(p, (int)cell.X, (int)cell.Y);
    }

    /// <summary>
    /// Works the floor at once, without waiting for the end of a step; both calls are needed, the
    /// first for the cell and the second for the effect on the entity.
    /// </summary>
    public void DamageFloorExcute(FieldEntity entity, int cellX, int cellY)
    {
        if (damageFloor is not { } floor)
            return;
        floor.Excute(Monitoring, entity, cellX, cellY);
        floor.ExcuteEffect(Monitoring, entity);
    }

    public void SetupTriggerObstacles(FootEvent.SetupType type)
    {
        if (field.Party.Player is { } player)
            footEvent?.SetupTriggerObstacles(type, player, Monitoring);
    }

    public void Update()
    {
        // Monitoring goes on even without a player; the floors need one to act on.
        Monitoring.Update();
        if (field.Party.Player is { } player)
            foreach (var area in gimmickAreaEntityList)
                area.UpdateGimmick(player);
    }

    /// <summary>Those who watch steps see the player where it will be.</summary>
    void OnImmediatelyBeforeMoveing(FieldPlayer player)
    {
        ProviderManager.Instance.TransportationEvent.OnStartMove(field.Vehicles.CurrentId, field.Ground.GroundAt(player.DestPosition));
        // The target is first brought onto the map and then to the place that a change of layer
        // gives it, so what follows sees the height the player will have.
        var (here, next) = (player.Node.WorldPlace, field.Ground.GetOnChangeLayerPosition(field.Ground.OnMap(player.DestPosition)));
        HiddenPassages.ObserveMoveStartFootPoint(next);
        Space.Hold(); // stairs would take the figure up before it is there
        // FootEvent.PreExcute, for one, compares triggers with the node's own place and not with
        // DestPosition, so the node stands on the target just for this call. It has to be back at
        // its old place before the hold is released.
        player.Node.WorldPlace = next;
        Monitoring.ImmediatelyBeforeMoveingAction(player);
        player.Node.WorldPlace = here;
        Space.Release();
    }

    void OnPlayerMoveFinished(FieldEntity player)
    {
        // Set before the event side gets the callback: if that is called at once, it clears the
        // mark again, whereas setting it afterwards would lock the player for good.
        isPlayerFootProcessing = true;
        OnMoveFinished(player);
        events.EventUpdateFootMonitor(Monitoring, player, footMonitoringFinished);
    }

    /// <summary>The title's rules hear where the party stands.</summary>
    public void OnMoveFinished(FieldEntity player) =>
        ProviderManager.Instance.TransportationEvent.OnMoveFinished(
            field.Vehicles.CurrentId,
            field.Ground.GroundAt(player.Node.WorldPlace)
        );

    /// <summary>Nothing has stopped the player, or something has.</summary>
    void OnPlayerFootMonitoringFinished(bool toNext)
    {
        System.Action? deed = null;
        if (DelayedTimerEvent is { } timerEvent)
        {
            // Emptied before the call, so that an event which the handler sets for the next step
            // is not wiped out.
            DelayedTimerEvent = null;
            timerEvent(toNext);
            // A delayed event counts as a stop for Finished, even when toNext is true.
            Finished?.Invoke(true);
        }
        else if (!toNext && !FieldMapProvisionInformation.Instance.IsOnlySavePoint())
            Finished?.Invoke(true);
        else if (Finished?.Invoke(false) != false)
            deed = TouchRouteMoveTakeAction;
        else
            field.DeactivateAction();
        // Dropped on each path: an action chosen by touch does not outlive the step that ended its
        // way, even if something else stopped the player.
        TouchRouteMoveTakeAction = null;
        if (field.Party.Player is { } player)
            HiddenPassages.ObserveMoveFinishedFootPoint(player.Node.WorldPlace);
        field.Vehicles.UpdateStateSwitchLandable();
        isPlayerFootProcessing = false;
        deed?.Invoke(); // nobody acts before the step is over
    }

    void OnPlayerHitCollider(FieldPlayer player)
    {
        ProviderManager.Instance.TransportationEvent.OnHitCollider(field.Vehicles.CurrentId);
        var (here, facing) = (player.Node.WorldPlace, player.GetNormalizedDirectionVector());
        var front = field.Ground.InFrontOf(player);
        var target = field.Ground.OnMap(front);
        // Changing the vehicle uses up the bump; doors, people and objects in front are then left
        // alone.
        if (field.Boarding.ChangesVehicle(player, front))
            return;
        // Half a cell ahead, at the edge the player pushes against: facing (1, 0) moves the point
        // only along X. Doors are measured from here, people and objects from the whole cell in
        // front.
        var touched = here + new Vector3(facing * (DotPerCell / 2), 0);
        // The breaks below leave the switch and not the loop, so one bump can reach several
        // entities.
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            switch (entity)
            {
                // A door has to be on exactly the player's height, not yet hit, and able to open
                // from this side.
                case FieldOpenTriggerEntity door
                    when !door.IsAlreadyHit
                        && door.Node.WorldPlace.Z == here.Z
                        && IsWithin(door, touched)
                        && door.CanStartAnimation(facing):
                    events.ReuqestAction(door, (door.Property as PropertyEvent)?.ActionName, player.Node);
                    break;
                case FieldNonPlayer person when FieldEntities.PlaceToBe(person).IsNear(target):
                    field.Entities.Walkers.GetTargetController(person)?.HitPlayer(player, target);
                    break;
                // Only objects with a sound number above 0 and no fade under way react; others
                // stay where they are.
                case FieldMapObject
                {
                    CurrentFadeStatus: FieldEntity.FadeStatus.None,
                    Property: PropertyDefaultAnimEntity { SoundId: > 0 and var cry }
                } bird when bird.Node.WorldPlace.IsNear(target):
                    bird.FlyOff();
                    AudioManager.Bind(audio => audio.PlaySe(cry));
                    break;
            }

        static bool IsWithin(FieldOpenTriggerEntity door, Vector3 point)
        {
            // The door's place is the middle of its box and the edge counts as inside: a size of 4
            // by 2 reaches 2 to each side and 1 up and down.
            var way = Vector2.Abs(Flat(point - door.Node.WorldPlace));
            return way.X <= door.Size.X / 2 && way.Y <= door.Size.Y / 2;
        }
    }

    /// <summary>The companion cannot go on: whoever is in its way learns so.</summary>
    public void OnCompanionHitCollider(FieldCompanionEntity companion, Vector2 moveVector)
    {
        var here = companion.Node.WorldPlace;
        // Only the signs count: a move of (3, -0.5) gives one cell along X and one cell back along
        // Y. Without a part along Y, up is the companion's own place.
        Vector3 across = here + new Vector3(Math.Sign(moveVector.X) * DotPerCell, 0, 0),
            up = here + new Vector3(0, Math.Sign(moveVector.Y) * DotPerCell, 0);
        // Across plus up minus here is the cell reached by both parts together, so a diagonal move
        // checks its corner as well as the two sides.
        var target = field.Ground.OnMap(field.Ground.GetOnChangeLayerPosition(across + up - here));
        if (field.Party.Player is { } leader)
        {
            // While the leader walks, the cell it is leaving counts, not the point between two
            // cells where it is drawn.
            var place = leader.IsMovingDestPosition ? leader.StartPosition : leader.Node.WorldPlace;
            if (place.IsNear(across) || place.IsNear(up))
            {
                // The leader comes first; when it is in the way no walker is asked.
                companion.OnHitPlayer(leader);
                return;
            }
        }
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
        {
            if (entity is not FieldNonPlayer person)
                continue;
            var place = FieldEntities.PlaceToBe(person);
            bool isInWay = place.IsNear(across) || place.IsNear(up) || place.IsNear(target);
            // The first walker that answers true ends the search. One without a controller, or one
            // that answers false, lets the next be tried.
            if (isInWay && field.Entities.Walkers.GetTargetController(person)?.HitCompanion(companion, target) == true)
                return;
        }
    }

    /// <summary>The player goes through a way out: the title decides whether one can be taken back there.</summary>
    void OnCacheTelepoPoint(PropertyGotoMap way)
    {
        if (
            MasterManager.GetData<Data.Master.Map>(way.MapId) is not { } next
            || MasterManager.GetData<MasterArea>(next.AreaId) is not { } area
        )
            return;
        // Reaching a world map empties the cache. Elsewhere an entry is stacked only if the
        // present map has a point that belongs to this way out.
        if (area.MapType == (int)AreaType.WorldMap)
            TelepoCache.RemoveAll();
        else if (field.Ground.Map is { } map && Array.Find(map.TelepoPoints, p => p.ComparisonGotoMapEntityId(way.EntityId)) is { } point)
            ProviderManager.Instance.TelepoCacheLogic.StackCache(TelepoCache, way.MapId, way.PointId, map.GetId(), point);
    }

    /// <summary>The map is left.</summary>
    public void Clear(FieldPlayer? player)
    {
        // Counterpart to AddDelegateMoveFinished in Setup, which runs again for the next map.
        player?.RemoveDelegateMoveFinished(OnPlayerMoveFinished);
        player?.MoveCallback = null;
        gimmickAreaEntityList.Clear();
        Monitoring.ClearMonitor();
        HiddenPassages.Clear();
        (footEvent, TouchRouteMoveTakeAction) = (null, null);
    }
}
