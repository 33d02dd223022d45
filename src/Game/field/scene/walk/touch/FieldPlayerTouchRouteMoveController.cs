/*
 * Turns a tap into an automatic walk. While the finger is down, Plan looks for somebody to talk
 * to, or else a free cell, and keeps and draws the route in showedTempRoutePositions. Lifting the
 * finger hands that route to the player through Go, whose callback on arrival either stops or
 * leads on to TakeAction. A touchedCellPosition of nowhere means that nothing is being planned,
 * and StopPlayerMovement brings route, target and walk back to that state.
 */
using System.Numerics;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.UI;
using static Vorn.Entity.Field.FieldPlayerConstants;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>
/// Walks to where the player taps: as long as the finger is down it shows the way, and goes it when the finger is lifted. Whoever was tapped is spoken to
/// at its end.
/// </summary>
public sealed partial class FieldPlayerTouchRouteMoveController : FieldPlayerTouchBaseController
{
    /// <summary>
    /// Infinity equals itself, so a plain == finds it, and no cell of the map has this value.
    /// </summary>
    static readonly Vector3 nowhere = new(float.PositiveInfinity);

    /// <summary>Above, to the right, below, to the left; rows of cells are counted from the top.</summary>
    static readonly Vector2[] actionableDirection = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    Vector3 touchedCellPosition = nowhere;
    /// <summary>
    /// Empty means that there is nothing to walk. With a target chosen, the last entry is the
    /// target's own place, which must be taken off before walking.
    /// </summary>
    List<Vector3> showedTempRoutePositions = [];
    float researchCoolTimeRemainingSeconds;

    partial FieldCursorFinger? fieldCursorFinger { get; set; }
    partial TouchMovementLineEntity? touchMovementLineEntity { get; set; }
    partial FieldTapAnimation? tapAnimationEntity { get; set; }

    /// <summary>Whom the player has chosen.</summary>
    partial IInteractiveEntity? preTouchedInteractiveTarget { get; set; }

    public override void SetTapResource(FieldTouchAssetsHolder holder)
    {
        (fieldCursorFinger, touchMovementLineEntity, tapAnimationEntity) = (
            holder.FieldCursorFinger,
            holder.TouchMovementLineEntity,
            holder.TapAnimationEntity
        );
        fieldCursorFinger?.Init();
        touchMovementLineEntity?.Init();
    }

    /// <summary>
    /// SetTapResource has to come first: what is still null here is not registered.
    /// </summary>
    public override void Init(FieldPlayer fieldPlayer)
    {
        base.Init(fieldPlayer);
        HideTempRoute();
        tapAnimationEntity?.Node.Active = false;
        foreach (var entity in (ReadOnlySpan<FieldEntity?>)[touchMovementLineEntity, tapAnimationEntity, fieldCursorFinger])
            if (entity != null)
                EntityManager.Instance.RegisterEntity(entity);
        Forget();
    }

    /// <summary>
    /// Takes a new list instead of clearing the old one, which Go may have handed to the player.
    /// </summary>
    void Forget() => (touchedCellPosition, showedTempRoutePositions) = (nowhere, []);

    /// <summary>Who walks to a tap runs anyway.</summary>
    public override bool SwitchDashMode() => false;

    public override void SwitchInputEnable(bool enable)
    {
        if (InputEnable && !enable)
            StopPlayerMovement();
        base.SwitchInputEnable(enable);
    }

    /// <summary>
    /// Z of the result is a floor index, not a depth. Callers make sure that mapHandle is set.
    /// </summary>
    Vector3 CellOf(Vector3 place, float floor) =>
        mapHandle!.ConvertWorldPositionToCellPosition(MapUtility.CorrectionMapAreaRangePos(mapHandle.GetMapArea(), place)) with
        {
            Z = floor,
        };

    /// <summary>
    /// Turns a layer into a floor index: the bottom layer is 0, two above it is 2.
    /// </summary>
    static float FloorOf(FieldEntity entity) => (int)entity.Node.Layer - (int)Layer.BottomLayer;

    /// <summary>A tap on the way only stops.</summary>
    public override void OnTouchDownFieldCallback(Vector2 screenPos)
    {
        base.OnTouchDownFieldCallback(screenPos);
        if (mapHandle is not { } map || fieldPlayer is not { } player)
            return;
        if (player.IsAutoMoving)
        {
            // Leaves nowhere and an empty route behind, so holding and lifting this same finger
            // starts nothing.
            StopPlayerMovement();
            return;
        }
        if (player.IsMovingDestPosition)
        {
            Forget();
            return;
        }
        if (!map.IsTouchPlayerEntity(screenPos))
            Plan(ToWorld(screenPos), isDown: true);
    }

    /// <summary>The way follows the finger, though not in every frame.</summary>
    public override void OnTouchPressFieldCallback(Vector2 screenPos)
    {
        if (touchedCellPosition == nowhere || mapHandle is null)
            return;
        // Counts down while the finger is held; Plan sets it anew, so searches keep a minimum
        // distance in time.
        researchCoolTimeRemainingSeconds -= Clock.Delta;
        if (researchCoolTimeRemainingSeconds > 0)
            return;
        var place = ToWorld(screenPos);
        // Compares X and Y only, since the planned cell may already carry its floor in Z while
        // this one has 0.
        if (CellOf(place, 0) is var cell && (cell.X, cell.Y) != (touchedCellPosition.X, touchedCellPosition.Y))
            Plan(place, isDown: false);
    }

    void Plan(Vector3 place, bool isDown)
    {
        researchCoolTimeRemainingSeconds = ResearchCoolTimeRequiredSeconds;
        int vehicle = entityHandle?.GetCurrentTransportation()?.id ?? (int)TransportationType.Player;
        // Unlocks the former target and drops its callback before another one is chosen.
        ReleaseTarget();
        HideTempRoute();
        touchedCellPosition = CellOf(place, 0);
        if (FindInteractive(place, e => IsTalkTarget(e, vehicle)) is { } target)
            PlanTo(target, isDown);
        else
            PlanTo(touchedCellPosition);
    }

    /// <summary>
    /// A default entity counts only if it blocks, accepts a direction or shows its icon; otherwise
    /// the tap goes to the cell it stands on.
    /// </summary>
    static bool IsTalkTarget(IInteractiveEntity entity, int vehicle) =>
        entity.IntaractiveFieldEntity.Property is PropertyTalk talk
        && talk.IsTalkTargetTransportation(vehicle)
        && (
            talk is not PropertyDefaultEntity thing
            || thing.Collision
            || entity.AcceptActionDirection != 0
            || entity.InteractiveIcon is { IsActive: true }
        );

    /// <summary>On the highest floor on which one can stand there.</summary>
    void PlanTo(Vector3 cell)
    {
        var player = fieldPlayer!;
        var grids = mapHandle!.GetCurrentMappingData();
        // Starts at floor 2 at most: four grids start at 2, one grid at 0, and none at -1, which
        // ends as a place that cannot be reached.
        int floor = Math.Min(grids.Count - 1, 2);
        while (floor >= 0 && !IsFree(grids[floor], cell))
            floor--;
        // Lower floors are not tried when the highest free one has no route.
        if (floor < 0 || Route(player, cell with { Z = floor }) is not { Count: > 0 } route)
        {
            PlayCannotMoveAnim(cell);
            return;
        }
        touchedCellPosition = cell with { Z = floor };
        Show(route, route[^1], true);
    }

    /// <summary>
    /// The bounds are checked before the grid is read, so a cell outside counts as not free.
    /// </summary>
    static bool IsFree(int[,] grid, Vector3 cell) =>
        cell.X >= 0 && cell.Y >= 0 && cell.X < grid.GetLength(0) && cell.Y < grid.GetLength(1) && grid[(int)cell.X, (int)cell.Y] > 0;

    List<Vector3> Route(FieldPlayer player, Vector3 cell) =>
        MapRouteSearcher.Search(mapHandle!, CellOf(player.Node.Place, FloorOf(player)), cell, player.IsOnCollision, player);

    /// <summary>To the nearest side from which it can be acted on. The route ends at the target itself.</summary>
    void PlanTo(IInteractiveEntity target, bool isDown)
    {
        var (player, thing) = (fieldPlayer!, target.IntaractiveFieldEntity);
        // For somebody who is walking, the end of his step counts, not where he is now.
        var place = thing.IsMovingDestPosition ? thing.DestPosition : thing.Node.Place;
        var (cell, here) = (CellOf(place, FloorOf(thing)), CellOf(player.Node.Place, FloorOf(player)));
        touchedCellPosition = cell;
        // An empty list means that no walk is needed, null that no way has been found.
        List<Vector3>? best = cell == here ? [] : null;
        bool isSeamless =
            thing.Property is PropertyTransportation { ObjectType: var type } && SeamlessTable.Contains((TransportationType)type);
        bool canRelay = MapUtility.CanRelayInteraction((ObjectType)(thing.Property?.ObjectType ?? 0));
        foreach (var direction in actionableDirection)
        {
            if (cell == here || !isSeamless && !target.IsAcceptActionDirection(direction))
                continue;
            int reach = canRelay ? GetSearchRange(place, direction) : 1;
            for (int i = 1; i <= reach; i++)
            {
                // Rows grow downwards, so Y is subtracted: above (5, 5) at distance 1 lies (5, 4).
                var side = cell + new Vector3(direction.X * i, -direction.Y * i, 0);
                // The player stands on this side already. No later route can replace the empty
                // list, as none is shorter.
                if ((side.X, side.Y) == (here.X, here.Y) && (side.Z == here.Z || target.AllLayerTarget))
                {
                    best = [];
                    break;
                }
                if (Route(player, side) is not { Count: > 0 } route)
                    continue;
                // With equal lengths the earlier direction stays, in the order above, right,
                // below, left.
                if (best is null || best.Count > route.Count)
                    best = route;
                // The nearest cell of this side that can be reached is enough; those farther out
                // are not searched.
                break;
            }
        }
        if (best is null)
        {
            PlayCannotMoveAnim(cell);
            return;
        }
        // Added for the drawn line and finger; a count of 1 therefore means that the player need
        // not walk.
        best.Add(place);
        Show(best, place, false);
        preTouchedInteractiveTarget = target;
        target.IsSelectedLockTarget = true;
        // Acts at once only when the finger has just come down. Dragged onto a target beside the
        // player, it waits until it is lifted.
        if (isDown && best.Count <= 1)
            MovePlayerToInteractiveEntityAndAction(target);
    }

    void Show(List<Vector3> route, Vector3 end, bool isShowFinger)
    {
        showedTempRoutePositions = route;
        touchMovementLineEntity?.ShowLine(route);
        // The last step gives the finger its direction; a single point has none and yields zero.
        var way = route.Count > 1 ? route[^1] - route[^2] : default;
        fieldCursorFinger?.Show(end, new(way.X, way.Y), isShowFinger);
        if (route.Count > 1 && fieldPlayer is { } player)
            player.LookAt(Vector2.Normalize(new(route[1].X - route[0].X, route[1].Y - route[0].Y)), !player.LoopAnim);
    }

    void HideTempRoute()
    {
        touchMovementLineEntity?.HideLine();
        fieldCursorFinger?.Hide();
    }

    void ReleaseTarget()
    {
        if (preTouchedInteractiveTarget is not { } target)
            return;
        target.IsSelectedLockTarget = false;
        target.InteractiveIcon?.SetDrawEnable(true);
        // Otherwise arriving on the old route would still act for a target that is no longer
        // chosen.
        fieldPlayer?.SetAutoMoveFinishCallback(null);
        preTouchedInteractiveTarget = null;
    }

    public override void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject)
    {
        // Nothing was planned, no way was found, or the action was already taken when the finger
        // came down.
        if (showedTempRoutePositions.Count == 0)
            return;
        if (preTouchedInteractiveTarget is { } target)
            MovePlayerToInteractiveEntityAndAction(target);
        else
            Go(StopPlayerMovement);
    }

    /// <summary>The route is used up on the way.</summary>
    void Go(Action arrived)
    {
        fieldCursorFinger?.StopAnimation();
        touchMovementLineEntity?.HideLine();
        if (fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        player.SetAutoMoveFinishCallback(arrived);
        if (mapHandle?.CheckCurrentWorldMap() == false)
            player.ChangeMoveState(MoveState.Dush);
        player.MoveTo(showedTempRoutePositions, FieldEntityConstants.FieldSpriteSpeedID.FieldPlayer);
        // Holding the finger now plans nothing more, so the route under way is not replaced.
        touchedCellPosition = nowhere;
    }

    void MovePlayerToInteractiveEntityAndAction(IInteractiveEntity target)
    {
        showedTempRoutePositions.RemoveAt(showedTempRoutePositions.Count - 1);
        // Arrival does not act directly: it hands TakeAction to playerHandle. With no cells left
        // to walk, the action follows at once.
        if (showedTempRoutePositions.Count > 0)
            Go(() => playerHandle?.SetPlayerTouchRouteMoveTakeAction(TakeAction));
        else
            TakeAction();
    }

    /// <summary>Once nothing on the way has stopped the player.</summary>
    void TakeAction()
    {
        // The target may have been released since arrival, and then nothing is done.
        if (preTouchedInteractiveTarget is not { } target)
            return;
        // Clears preTouchedInteractiveTarget, so Act needs the local copy.
        StopPlayerMovement();
        Act(target);
    }

    public override void OnTouchPadCallback(Vector2 axis)
    {
        // A direction from the lever takes precedence over the automatic walk, whose target and
        // route are dropped.
        if (fieldPlayer is { IsAutoMoving: true })
            StopPlayerMovement();
        else
            HideTempRoute();
        base.OnTouchPadCallback(axis);
    }

    public void StopPlayerMovement() => StopPlayerMovement(false);

    /// <summary>The present step is ended only when wished.</summary>
    public void StopPlayerMovement(bool stopMoveDestPosition)
    {
        HideTempRoute();
        // Must come before ReleaseTarget, which sets the field to null.
        preTouchedInteractiveTarget?.LeaveTaret();
        ReleaseTarget();
        fieldPlayer?.ClearAutoMove(stopMoveDestPosition);
        Forget();
    }

    /// <summary>Something has come into the way.</summary>
    public void StopPlayerMovement(Vector3 cellPos)
    {
        // Asked before the stop, which ends the automatic walk.
        if (fieldPlayer is { IsAutoMoving: true })
            PlayTapAnimation(cellPos);
        StopPlayerMovement(false);
    }

    void PlayCannotMoveAnim(Vector3 cell)
    {
        PlayTapAnimation(cell);
        MenuSound.Play(SystemSeDefine.BeepId);
        HideTempRoute();
        // Lifting the finger then starts nothing. touchedCellPosition is kept, so holding still on
        // this cell does not search and beep again.
        showedTempRoutePositions = [];
    }

    void PlayTapAnimation(Vector3 cell)
    {
        if (tapAnimationEntity is not { } tap)
            return;
        // Only X and Y come from the cell; Z is replaced by the overlap order, whatever floor was
        // tapped.
        tap.Node.WorldPlace = mapHandle!.ConvertCellPositionToWorldPosition(cell) with { Z = ZOrderOverlap };
        tap.Node.Active = true;
        tap.TapAnimator?.Play("tap");
    }
}
