using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

/// <summary>
/// Decides where somebody on the map walks. Whoever is pushed out of the range in which he lives walks back as soon as he can. While the player is busy
/// with something else, most people stand still.
/// </summary>
public abstract partial class FieldNonPlayerController
{
    protected static readonly Vector2[] candidateDirections = MapConstants.MapObjectDirection;
    static readonly Vector2[] ObstaclesTable =
    [
        new(1, 0),
        new(-1, 0),
        new(0, 1),
        new(0, -1),
        new(-1, -1),
        new(1, -1),
        new(-1, 1),
        new(1, 1),
    ];

    protected readonly IMapAccessor mapHandle;
    protected readonly IEntityAccessor entityHandle;
    protected readonly FieldSpriteSpeedID speedId;
    readonly bool isTurnAround,
        isNotPauseMove,
        isPushed;
    readonly float moveIntervalSecBase;
    float moveIntervalSec,
        moveIntervalTimer;

    /// <summary>Where he left his range, and goes back to.</summary>
    Vector3? inRangeLastPos;

    /// <summary>Where he looked before he was spoken to.</summary>
    Vector2 keepPreDirection;

    public partial FieldNonPlayer? nonPlayerEntity { get; private set; }

    /// <summary>Somebody else stands in his way back.</summary>
    partial FieldNonPlayer? blockingRouteNonPlayerEntity { get; set; }

    /// <summary>People do not all start in the same moment.</summary>
    public float StartMoveLag { get; set; }
    public bool IsEnable { get; private set; }
    public virtual bool IsMovingType => false;

    /// <summary>Walks on the spot while he stands.</summary>
    protected virtual bool IsIdling { get; }
    protected PropertyNpc? Property => nonPlayerEntity?.Property as PropertyNpc;
    public bool IsCanNotReturnToRangeLastPosition => blockingRouteNonPlayerEntity != null;
    protected bool IsInRange => inRangeLastPos is null;

    protected FieldNonPlayerController(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities)
    {
        (nonPlayerEntity, mapHandle, entityHandle) = (person, map, entities);
        if (person.Property is PropertyNpc property)
        {
            speedId = property.MoveSpeedId;
            IsIdling = property.Idling;
            isTurnAround = property.TurnAround;
            isNotPauseMove = property.IsMoveWhileDisplayMessage;
            keepPreDirection = MapUtility.TransformDirection(property.Direction);
            isPushed = IsMovingType && property.IsPushed;
            moveIntervalSecBase = property.MoveInterval;
        }
        DrawInterval();
        IsEnable = isNotPauseMove;
        person.OnTakeActionCallback = OnTakeAciton;
    }

    public virtual void Init()
    {
        nonPlayerEntity?.Setup();
        Setup();
    }

    /// <summary>Looks where he looked before, and walks on the spot if that is his way.</summary>
    protected void Setup()
    {
        if (nonPlayerEntity is not { IsPlayingAnim: false } person || keepPreDirection == default)
            return;
        if (IsIdling)
            MoveStamp(isTurnAround ? keepPreDirection : person.GetNormalizedDirectionVector());
        else if (isTurnAround)
            person.LookAt(keepPreDirection, true);
        keepPreDirection = default;
    }

    void MoveStamp(Vector2 direction)
    {
        if (nonPlayerEntity is not { } person)
            return;
        person.LookAt(direction, false);
        person.PlayMovingAnim(person.GetMovingAnimName(person.GetNormalizedDirectionVector()), speedId);
        person.ChangePlayMode(AnimationPlayMode.Loop);
    }

    /// <summary>Once a frame, before people move. Who is free does what he wants to.</summary>
    public virtual void UpdateController(FieldPlayer player)
    {
        if (nonPlayerEntity is not { } person)
            return;
        if (StartMoveLag > 0)
            StartMoveLag = Math.Max(0, StartMoveLag - Clock.Delta);
        else if (inRangeLastPos is { } home)
            ReturnToRange(person, home);
        else
            ForgetOldPush();
        if (StartMoveLag > 0 || hitMoveToWaitTimer > 0 || !IsInRange)
            return;
        if (person.IsSelectedLockTarget)
            person.ClearAutoMove(false); // somebody comes to speak to him
        else
            Act(person, player);
    }

    protected virtual void Act(FieldNonPlayer person, FieldPlayer player) { }

    public virtual void LateUpdateController(FieldPlayer player) { }

    public virtual void OnChangeViewType(ViewType viewType) { }

    /// <summary>True once in a while: it is time for the next walk.</summary>
    protected bool IsTimeToMove(FieldNonPlayer person)
    {
        if (person.IsMoving)
            return false;
        moveIntervalTimer += Clock.Delta;
        if (moveIntervalTimer < moveIntervalSec)
        {
            if (IsIdling)
                MoveStamp(person.GetNormalizedDirectionVector());
            return false;
        }
        moveIntervalTimer = 0;
        DrawInterval();
        return true;
    }

    void DrawInterval() => moveIntervalSec = moveIntervalSecBase * Chance.Play.Float(.8f, 1.2f);

    protected virtual bool WithinRange(Vector3 destPosition) => false;

    /// <summary>He stood in his range, and is about to leave it: he will come back to here.</summary>
    void NoteRange(Vector3 from, Vector3 to)
    {
        if (IsInRange && !WithinRange(to))
            inRangeLastPos = from;
    }

    void ReturnToRange(FieldNonPlayer person, Vector3 home)
    {
        if (person.IsMoving)
            return;
        if (person.Node.WorldPlace.IsNear(home))
        {
            inRangeLastPos = null;
            return;
        }
        WalkTo(person, home, speedId);
        if (person.IsMoving)
            blockingRouteNonPlayerEntity = null;
        else
            blockingRouteNonPlayerEntity ??= entityHandle.GetFieldNonPlayerEntityInFront(person);
    }

    void WalkTo(FieldNonPlayer person, Vector3 place, FieldSpriteSpeedID speed) =>
        person.MoveTo(
            MapRouteSearcher.Search(
                mapHandle,
                MapRouteSearcher.EntityWorldPositionToCellPosition(mapHandle, person),
                CellOf(place),
                person.IsOnCollision,
                person
            ),
            speed,
            "",
            IsIdling
        );

    Vector3 CellOf(Vector3 place) =>
        mapHandle.ConvertWorldPositionToCellPosition(place) with
        {
            Z = MapUtility.GetLayerByZOrder((int)place.Z) - Layer.BottomLayer,
        };

    /// <summary>Two who want to go where the other one stands: this one walks through him.</summary>
    public void CallDeadlockCancellationEvent(FieldNonPlayer other)
    {
        if (blockingRouteNonPlayerEntity != other || nonPlayerEntity is not { } person || inRangeLastPos is not { } home)
            return;
        bool collides = person.IsOnCollision;
        person.SetCollisionEnabled(false);
        WalkTo(person, home, FieldSpriteSpeedID.FieldPlayer);
        person.SetCollisionEnabled(collides);
        blockingRouteNonPlayerEntity = null;
    }

    /// <summary>The player comes to stand where he is: he is beside that cell at once, and comes back when it is free.</summary>
    public void MoveObstacles(Vector3 targetCellPos)
    {
        if (nonPlayerEntity is not { } person)
            return;
        float floor = person.Node.Layer - Layer.BottomLayer,
            z = person.Node.Place.Z;
        Vector3 target = targetCellPos with { Z = floor },
            best = target;
        int shortest = int.MaxValue;
        foreach (var offset in ObstaclesTable)
        {
            var cell = target + new Vector3(offset, 0);
            if (cell.X < 0 || cell.Y < 0 || !mapHandle.CheckCellAreaForMap(cell))
                continue;
            int length = MapRouteSearcher.Search(mapHandle, cell, target, true).Count;
            if (length > 0 && length < shortest)
                (shortest, best) = (length, cell);
        }
        inRangeLastPos = mapHandle.ConvertCellPositionToWorldPosition(target) with { Z = z };
        person.Node.WorldPlace = mapHandle.ConvertCellPositionToWorldPosition(best) with { Z = z };
    }

    /// <summary>The player cannot act now.</summary>
    public virtual void OnLostDominionController()
    {
        if (isNotPauseMove)
            return;
        IsEnable = false;
        nonPlayerEntity?.PauseMove();
    }

    void OnTakeAciton(Vector2 preDirection)
    {
        IsEnable = false;
        if (nonPlayerEntity is not { } person)
            return;
        person.PauseMove();
        if (person.EyeContact)
            keepPreDirection = preDirection;
    }

    /// <summary>The player walks again, and so do the others. Where somebody stands on his way now, he turns back.</summary>
    public virtual void OnShiftDominionController()
    {
        IsEnable = true;
        if (nonPlayerEntity is not { } person)
            return;
        person.ResumeMove();
        if (person.IsMovingDestPosition && person.IsTaken(person.DestPosition))
        {
            var (start, seconds) = (person.StartPosition, person.MoveRatio * person.MoveTime);
            person.ClearAutoMove(true);
            bool collides = person.IsOnCollision;
            person.SetCollisionEnabled(false);
            person.MoveTo(start, null, duration: seconds);
            person.SetCollisionEnabled(collides);
        }
        Setup();
    }

    public virtual void OnDestroy()
    {
        nonPlayerEntity?.ClearCallback();
        (nonPlayerEntity, blockingRouteNonPlayerEntity) = (null, null);
    }
}

/// <summary>Stands.</summary>
public sealed partial class FieldNonPlayerWaitController(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities)
    : FieldNonPlayerController(person, map, entities)
{
    protected override bool IsIdling => false;

    public override void HitPlayer(FieldPlayer player, Vector3 frontPos) { }
}

/// <summary>Walks on the spot.</summary>
public sealed partial class FieldNonPlayerStampController(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities)
    : FieldNonPlayerController(person, map, entities)
{
    protected override bool IsIdling => true;

    public override void HitPlayer(FieldPlayer player, Vector3 frontPos) { }
}
