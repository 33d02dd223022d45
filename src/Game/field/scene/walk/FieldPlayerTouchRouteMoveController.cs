using System.Numerics;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Entity.Field.FieldEntityConstants;
using static Vorn.Entity.Field.FieldPlayerConstants;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>
/// Walks to where a finger taps. While it is down the way is seen, and another one when the finger goes on; lifted, the player sets out. Whoever or whatever was
/// tapped is acted on at the end. A tap on the way stops the player.
/// </summary>
public sealed partial class FieldPlayerTouchRouteMoveController : FieldPlayerTouchBaseController
{
    /// <summary>Floors are asked from the upper one down.</summary>
    const int kHighestFloor = 2;

    /// <summary>Doors, lamps and houses on the land are seen so many cells above the one where they stand.</summary>
    const int kTallest = 2;

    /// <summary>Cells around one, the nearest first, rather below it than above.</summary>
    static readonly Vector3[] around =
    [
        .. from y in Enumerable.Range(-kRoof, 2 * kRoof + 1)
        from x in Enumerable.Range(-kRoof, 2 * kRoof + 1)
        orderby x * x + y * y, y descending
        select new Vector3(x, y, 0),
    ];
    const int kRoof = 4;

    /// <summary>A sign hangs so near to its door.</summary>
    const float kDoorway = 2.5f;

    /// <summary>Boards are read from the front.</summary>
    const int kWayRound = 8;

    /// <summary>The way that is shown; its last place is that of whoever was touched, or the vehicle or the land to step onto.</summary>
    List<Vector3> route = [];
    bool isLastAStep;
    Vector3? touchedCell;
    float researchCoolTimeRemainingSeconds;
    IInteractiveEntity? preTouchedInteractiveTarget;

    partial FieldCursorFinger? fieldCursorFinger { get; set; }
    partial TouchMovementLineEntity? touchMovementLineEntity { get; set; }
    partial FieldTapAnimation? tapAnimationEntity { get; set; }

    public void SetTapResource(FieldTouchAssetsHolder holder)
    {
        fieldCursorFinger = holder.FieldCursorFinger;
        touchMovementLineEntity = holder.TouchMovementLineEntity;
        tapAnimationEntity = holder.TapAnimationEntity;
        fieldCursorFinger?.Init();
        touchMovementLineEntity?.Init();
    }

    public override void Init(FieldPlayer fieldPlayer)
    {
        base.Init(fieldPlayer);
        HideRoute();
        tapAnimationEntity?.Node.Active = false;
        foreach (FieldEntity? shown in (FieldEntity?[])[fieldCursorFinger, touchMovementLineEntity, tapAnimationEntity])
            if (shown is not null)
                EntityManager.Instance.RegisterEntity(shown);
    }

    public override void SwitchInputEnable(bool enable)
    {
        if (InputEnable && !enable)
            StopPlayerMovement(false);
        base.SwitchInputEnable(enable);
    }

    public override void OnDirection(Vector2 axis)
    {
        if (fieldPlayer is { IsAutoMoving: true } || route.Count > 0)
            StopPlayerMovement(false);
        base.OnDirection(axis);
    }

    public override void OnTouchDownFieldCallback(Vector2 screenPos)
    {
        base.OnTouchDownFieldCallback(screenPos);
        if (fieldPlayer is { IsAutoMoving: true })
            StopPlayerMovement(false);
        else if (fieldPlayer is { IsMovingDestPosition: false } && playerHandle?.IsCanPlayerOperation() == true)
            Plan(screenPos);
    }

    public override void OnTouchPressFieldCallback(Vector2 screenPos)
    {
        if (
            touchedCell is { } before
            && (researchCoolTimeRemainingSeconds -= Clock.Delta) <= 0
            && !mapHandle!.ConvertWorldPositionToCellPosition(mapHandle.GetTouchedPlace(screenPos)).IsNear(before)
        )
            Plan(screenPos);
    }

    public override void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject)
    {
        touchedCell = null;
        if (route.Count == 0 || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        fieldCursorFinger?.StopAnimation();
        touchMovementLineEntity?.HideLine();
        var way = route;
        route = [];
        var last = way[^1];
        System.Action atEnd = isLastAStep ? () => player.MoveTo(last) : ActOnTarget;
        if (isLastAStep || preTouchedInteractiveTarget is not null)
            way.RemoveAt(way.Count - 1);
        if (way.Count < 2)
        {
            atEnd();
            return;
        }
        if (IsOnFoot)
            player.ChangeMoveState(MoveState.Dush);
        player.MoveTo(way, FieldSpriteSpeedID.FieldPlayer);
        player.SetAutoMoveFinishCallback(() => playerHandle?.SetPlayerTouchRouteMoveTakeAction(atEnd));
    }

    void ActOnTarget()
    {
        var target = preTouchedInteractiveTarget;
        StopPlayerMovement(false);
        if (target is not null)
            Act(target);
    }

    void Plan(Vector2 screenPos)
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player)
            return;
        researchCoolTimeRemainingSeconds = ResearchCoolTimeRequiredSeconds;
        ReleaseTarget();
        HideRoute();
        var place = map.GetTouchedPlace(screenPos);
        place = FindShip(place) ?? place;
        var cell = map.ConvertWorldPositionToCellPosition(place);
        touchedCell = cell;
        var goal = cell with { Z = kHighestFloor };
        var target = FindTouched(screenPos);
        bool isHere = cell.IsNear(map.ConvertWorldPositionToCellPosition(player.Node.WorldPlace));
        if (target is null && isHere && map.CheckCurrentWorldMap() && IsWayOut(player.Node.WorldPlace))
        {
            System.Input.InputListener.Instance?.Press(System.Input.Key.Action); // who came back to a saved game may stand in a door
            return;
        }
        if (map.IsTouchPlayerEntity(screenPos) && target?.IntaractiveFieldEntity is not FieldMapObject)
            return; // another member comes to the front, and that is all
        if (target is null && isHere)
            return;
        route = target is null ? WayTo(goal) : WayTo(target);
        isLastAStep = target is null && route.Count == 0 && (IsChangeOfVehicle(place) || IsHiddenWay(place));
        if (isLastAStep)
            route = WayOnto(cell);
        for (int below = 1; route.Count == 0 && below <= kTallest; below++)
            (target, route) = WayToFoot(place - new Vector3(0, DotPerCell * below, 0));
        if (route.Count == 0 && DoorOf(cell) is { } door)
            (target, route) = WayToFoot(map.ConvertCellPositionToWorldPosition(door));
        if (route.Count == 0 && FindBody(place) is { } body)
        {
            route = WayBeside(map.ConvertWorldPositionToCellPosition(body) with { Z = kHighestFloor }, MapObjectDirection, body);
            if (route.Count > 0)
                route.RemoveAt(route.Count - 1); // it has nothing to say, so one only goes there
        }
        if (route.Count == 0 && IsOnFoot)
            route = WayNear(cell);
        if (route.Count == 0)
            route = WayTowards(cell);
        if (route.Count == 0)
        {
            Refuse(place);
            return;
        }
        if (target is not null)
            (preTouchedInteractiveTarget, target.IsSelectedLockTarget) = (target, true);
        var end = route[^1];
        touchMovementLineEntity?.ShowLine(route);
        fieldCursorFinger?.Show(end, route.Count > 2 ? FieldGround.Flat(end - route[^2]) : default, target is null);
        player.LookAt(FieldGround.Flat((route.Count > 1 ? route[1] : end) - player.Node.WorldPlace), false);
    }

    /// <summary>Where somebody stands whose picture is there.</summary>
    static Vector3? FindBody(Vector3 place)
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldNonPlayer or FieldMapObject && IsSeenAt((FieldSpriteEntity)entity, place))
                return ((FieldSpriteEntity)entity).Node.WorldPlace;
        return null;
    }

    /// <summary>Who points at a bench, or at a wall beside the road, wants to go there.</summary>
    List<Vector3> WayNear(Vector3 cell)
    {
        foreach (var near in around)
            if (near.Length() < kDoorway && IsFree(cell + near) && WayTo((cell + near) with { Z = kHighestFloor }) is { Count: > 0 } way)
                return way;
        return [];
    }

    /// <summary>As far as one gets, but not out of the map.</summary>
    List<Vector3> WayTowards(Vector3 cell) =>
        MapRouteSearcher.SearchTowards(mapHandle!, PlayerCell, cell, fieldPlayer!, near =>
            !IsWayOut(mapHandle!.ConvertCellPositionToWorldPosition(near))
        );

    /// <summary>To a place, or as near to it as one gets: who points at a roof means the house.</summary>
    public void LeadTo(Vector3 place)
    {
        if (mapHandle is not { } map || fieldPlayer is null)
            return;
        StopPlayerMovement(false);
        var goal = map.ConvertWorldPositionToCellPosition(place);
        goal = DoorOf(goal) ?? goal;
        bool isWall = !IsFree(goal);
        if (isWall && Array.Exists(around, near => near.Length() < kDoorway && IsDoor(goal + near) && SetOut(goal + near)))
            return;
        if (!Array.Exists(around, near => IsFree(goal + near) && SetOut(goal + near)) && !SetOut(WayTowards(goal)))
            Refuse(fieldPlayer.Node.WorldPlace); // the place itself is often out of sight
    }

    /// <summary>The door of the house whose wall, roof or ridge is there.</summary>
    Vector3? DoorOf(Vector3 cell)
    {
        Vector3? nearest = null;
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
        {
            if (entity is not FieldTileAnimRegionEntity { Property.TilePosition: var corner })
                continue;
            var door = new Vector3(corner / DotPerCell + Vector2.One, 0); // its frame moves with it
            bool isNearer = nearest is not { } other || Vector3.Distance(door, cell) < Vector3.Distance(other, cell);
            if (isNearer && Math.Abs(door.X - cell.X) <= kRoof && door.Y - cell.Y is >= 0 and <= 2 * kRoof && IsWall(cell, door))
                nearest = door;
        }
        return nearest;
    }

    /// <summary>Whether only a house lies between a door and a place above it.</summary>
    bool IsWall(Vector3 place, Vector3 door)
    {
        for (float y = Math.Min(place.Y + 1, door.Y - 1); y < door.Y; y++)
        for (float x = Math.Min(place.X, door.X); x <= Math.Max(place.X, door.X); x++)
            if (IsFree(new(x, y, 0)))
                return false;
        return true;
    }

    bool IsDoor(Vector3 cell) => IsFree(cell) && IsWayOut(mapHandle!.ConvertCellPositionToWorldPosition(cell));

    bool SetOut(Vector3 cell) => SetOut(WayTo(cell with { Z = kHighestFloor }));

    bool SetOut(List<Vector3> way)
    {
        if (way.Count == 0)
            return false;
        (route, isLastAStep) = (way, false);
        OnTouchUpFieldCallback(default, false);
        return true;
    }

    bool IsFree(Vector3 cell)
    {
        foreach (int[,] floor in mapHandle!.GetCurrentMappingData())
            if (
                cell.X >= 0
                && cell.Y >= 0
                && cell.X < floor.GetLength(0)
                && cell.Y < floor.GetLength(1)
                && floor[(int)cell.X, (int)cell.Y] != 0
            )
                return true;
        return false;
    }

    /// <summary>Through the door or to the thing that stands there, if there is one.</summary>
    (IInteractiveEntity? Target, List<Vector3> Way) WayToFoot(Vector3 place) =>
        IsWayOut(place) ? (null, WayTo(mapHandle!.ConvertWorldPositionToCellPosition(place) with { Z = kHighestFloor }))
        : FindInteractive(place, IsMeant) is { } thing ? (thing, WayTo(thing))
        : (null, []);

    List<Vector3> WayTo(Vector3 cell) => MapRouteSearcher.Search(mapHandle!, PlayerCell, cell, fieldPlayer!.IsOnCollision, fieldPlayer);

    Vector3 PlayerCell =>
        mapHandle!.ConvertWorldPositionToCellPosition(fieldPlayer!.Node.WorldPlace) with
        {
            Z = (int)fieldPlayer.Node.Layer - (int)Layer.BottomLayer,
        };

    /// <summary>To the nearest place from which it can be acted on, and the place of the target itself at the end.</summary>
    List<Vector3> WayTo(IInteractiveEntity target)
    {
        var entity = target.IntaractiveFieldEntity;
        var there = entity.IsMovingDestPosition ? entity.DestPosition : entity.Node.WorldPlace;
        var cell = mapHandle!.ConvertWorldPositionToCellPosition(there) with { Z = (int)entity.Node.Layer - (int)Layer.BottomLayer };
        bool isRelayed = MapUtility.CanRelayInteraction((ObjectType)(entity.Property?.ObjectType ?? 0));
        return WayBeside(
            cell,
            MapObjectDirection
                .Where(target.IsAcceptActionDirection)
                .SelectMany(side => Enumerable.Range(1, isRelayed ? GetSearchRange(there, side) : 1).Select(i => side * i)),
            there,
            entity is FieldMapObject ? kWayRound : 0
        );
    }

    /// <summary>To the nearest of some places around a cell, and the last step from there.</summary>
    /// <param name="wayRound">So many steps more are taken rather than to stand behind it.</param>
    List<Vector3> WayBeside(Vector3 cell, IEnumerable<Vector2> sides, Vector3 there, int wayRound = 0)
    {
        List<Vector3> best = [];
        int fewest = int.MaxValue;
        foreach (var side in sides)
        {
            var from = cell + new Vector3(side.X, -side.Y, 0);
            if (FieldGround.Flat(from) == FieldGround.Flat(PlayerCell))
                return [fieldPlayer!.Node.WorldPlace, there];
            if (WayTo(from) is not { Count: > 0 } way)
                continue;
            int steps = way.Count + (side.Y > 0 ? wayRound : 0);
            if (steps < fewest)
                (best, fewest) = (way, steps);
        }
        if (best.Count > 0)
            best.Add(there);
        return best;
    }

    /// <summary>Beside it, and the last step. Walls are thick: one steps into a hidden way where it begins, whatever part of it was tapped.</summary>
    List<Vector3> WayOnto(Vector3 cell)
    {
        foreach (var near in around)
        {
            var (entry, place) = (cell + near, mapHandle!.ConvertCellPositionToWorldPosition(cell + near));
            if (near != default && !(near.Length() < kDoorway && IsHiddenWay(place)))
                continue;
            if (WayBeside(entry with { Z = kHighestFloor }, MapObjectDirection, place) is { Count: > 0 } way)
                return way;
        }
        return [];
    }

    /// <summary>Whoever taps on a wall that is none pushes against it.</summary>
    bool IsHiddenWay(Vector3 place) => mapHandle!.IsPlaceHiddenPassage(place with { Z = fieldPlayer!.Node.WorldPlace.Z });

    /// <summary>Where the ship lies whose hull, or the sign above it, is there.</summary>
    Vector3? FindShip(Vector3 place)
    {
        if (entityHandle!.GetCurrentTransportation() is not { IsOnFoot: true })
            return null;
        bool isWater = !IsFree(mapHandle!.ConvertWorldPositionToCellPosition(place));
        foreach (var owned in UserDataManager.Instance.OwnedTransportationList)
            if (
                entityHandle.GetTransportation(owned.Id) is { Enable: true, IsSeamless: true, MapObject: FieldSpriteEntity ship }
                && (IsSeenAt(ship, place) || isWater && IsSeenAt(ship, place - new Vector3(0, kTallest * DotPerCell, 0)))
            )
                return ship.Node.WorldPlace;
        return null;
    }

    /// <summary>One steps onto ships that wait, and off them onto land.</summary>
    bool IsChangeOfVehicle(Vector3 place)
    {
        if (entityHandle!.GetCurrentTransportation() is { IsOnFoot: false })
            return true;
        foreach (var owned in UserDataManager.Instance.OwnedTransportationList)
            if (
                entityHandle.GetTransportation(owned.Id) is { Enable: true, IsSeamless: true, MapObject: { Node.Active: true } ship }
                && mapHandle!
                    .ConvertWorldPositionToCellPosition(ship.Node.WorldPlace)
                    .IsNear(mapHandle.ConvertWorldPositionToCellPosition(place))
            )
                return true;
        return false;
    }

    /// <summary>Nobody gets there.</summary>
    void Refuse(Vector3 place)
    {
        AudioManager.Bind(static audio => audio.PlaySe(SystemSeDefine.BeepId));
        if (tapAnimationEntity is not { } tap)
            return;
        tap.Node.Place = place with { Z = tap.Node.Place.Z };
        tap.Node.Active = true;
        tap.TapAnimator?.Play("TapEnterdisableAtlas");
    }

    void HideRoute()
    {
        route.Clear();
        touchMovementLineEntity?.HideLine();
        fieldCursorFinger?.Hide();
    }

    void ReleaseTarget()
    {
        preTouchedInteractiveTarget?.IsSelectedLockTarget = false;
        preTouchedInteractiveTarget = null;
    }

    /// <summary>Forgets the way, also when somebody or something gets into it.</summary>
    public void StopPlayerMovement(bool stopMoveDestPosition)
    {
        HideRoute();
        ReleaseTarget();
        touchedCell = null;
        fieldPlayer?.ClearAutoMove(stopMoveDestPosition);
    }
}
