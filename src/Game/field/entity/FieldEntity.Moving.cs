using System.Numerics;
using Engine;
using Vorn.Map;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

/// Walking: one step at a time, or along a list of places.
partial class FieldEntity
{
    const float Diagonal = 1.4142135f;

    float moveTimer;
    bool pauseMoving;
    Action<FieldEntity>? moveFinished;

    /// <summary>The places still to be walked to.</summary>
    protected List<Vector3> movementPositionList = [];
    protected FieldSpriteSpeedID? autoMoveSpeedId = FieldSpriteSpeedID.FieldPlayer;
    protected string autoMoveAnimName = "";

    /// <summary>It was on its way when the last update began.</summary>
    protected bool preMoving;

    /// <summary>Its walking animation goes on where something stops it.</summary>
    protected bool keepMovingIfStop;

    public Vector3 StartPosition { get; private set; }
    public Vector3 DestPosition { get; private set; }

    /// <summary>Seconds for the present step; 0 between steps.</summary>
    public float MoveTime { get; protected set; }

    /// <summary>How much of the present step is done.</summary>
    public float MoveRatio
    {
        get => MoveTime == 0 ? 0 : moveTimer / MoveTime;
        set => moveTimer = MoveTime * value;
    }

    /// <summary>It takes so many times less time for a step than others.</summary>
    public float EntityMoveMagnification { get; set; } = 1;

    /// <summary>Of a map that goes on at its other side: left edge, upper edge and size. A side without end has none.</summary>
    public Area MovementArea { get; private set; }

    public void SetMovementArea(Area movementArea) => MovementArea = movementArea;

    /// <summary>A step or a whole way is not over.</summary>
    public bool IsMoving => IsMovingDestPosition || IsAutoMoving;
    public bool IsMovingDestPosition => MoveTime > 0;
    public bool IsAutoMoving => movementPositionList.Count > 0;

    public void PauseMove() => pauseMoving = true;

    public void ResumeMove() => pauseMoving = false;

    /// <summary>Walls and others stop it.</summary>
    public bool IsOnCollision { get; set; } = true;

    public void SetCollisionEnabled(bool enabled) => IsOnCollision = enabled;

    /// <summary>By what is in its way.</summary>
    protected virtual bool IsStopped => IsOnCollision;

    /// <summary>Asked before each step to a place; false forbids it.</summary>
    public Func<FieldEntity, Vector3, bool>? MoveToCallback { get; set; }

    /// <summary>It has moved.</summary>
    public Action<FieldEntity>? MoveCallback { get; set; }

    /// <summary>Called at the end of each step, in the order of adding, once for each that was added.</summary>
    public void AddDelegateMoveFinished(Action<FieldEntity> delegateFunc)
    {
        if (moveFinished?.GetInvocationList().Contains(delegateFunc) != true)
            moveFinished += delegateFunc;
    }

    public void RemoveDelegateMoveFinished(Action<FieldEntity> delegateFunc) => moveFinished -= delegateFunc;

    protected virtual void SquareMoveFinished(FieldEntity entity) => moveFinished?.Invoke(entity);

    protected virtual void OnMoveCharacter() => MoveCallback?.Invoke(this);

    /// <summary>How far a step gets.</summary>
    public virtual Vector3 UpdateRaycast(Vector3 basePos, Vector3 destPos) => destPos;

    /// <summary>To the next cell in a direction.</summary>
    public void StepTowards(Vector2 way)
    {
        var here = Node.Place;
        MoveTo(new(MathF.Round(here.X + way.X * MapConstants.DotPerCell), MathF.Round(here.Y + way.Y * MapConstants.DotPerCell), here.Z));
    }

    /// <summary>Starts a step, unless one is under way. Whether it did tells <see cref="IsMovingDestPosition"/>; one that is stopped only turns it.</summary>
    public void MoveTo(
        Vector3 destPos,
        FieldSpriteSpeedID? speedId = FieldSpriteSpeedID.FieldPlayer,
        string animName = "",
        bool keepMovingIfStop = false,
        Vector2? inputAxis = null,
        float duration = 0
    )
    {
        if (!IsMovingDestPosition)
            Begin(new(destPos, speedId, animName, keepMovingIfStop, inputAxis, duration));
    }

    /// <summary>Overrides choose speed and animation.</summary>
    protected virtual void Begin(Stride stride)
    {
        (pauseMoving, keepMovingIfStop) = (false, stride.KeepsMoving);
        var destPos = stride.Goal;
        Vector3 here = Node.Place,
            around = WayAround(destPos),
            start = here - around;
        Shift(-around);
        destPos -= around;

        var reached = IsStopped ? UpdateRaycast(start, destPos) : destPos;
        reached.Z = MapUtility.GetOnLayerZOrderByLayer(Node.Layer);
        var step = Rounded(reached - start);
        (StartPosition, DestPosition) = (start, reached);
        bool isAllowed = MoveToCallback?.Invoke(this, reached) != false || !IsStopped;
        if (!isAllowed || step == default)
            MoveTime = 0;
        else
            MoveTime = stride.Seconds != 0 ? stride.Seconds : GetFieldSpriteMoveSecondsPerCell(stride.Speed, EntityMoveMagnification);
        if (MoveTime == 0)
        {
            DestPosition = start;
            LookAt(Flat(destPos - start), !keepMovingIfStop);
        }
        else if (IsAutoMoving && movementPositionList[0].IsNear(reached))
            movementPositionList.RemoveAt(0);

        // Who did not get over the edge of the map stays on this side.
        var back = new Vector3(DestPosition.X == start.X ? around.X : 0, DestPosition.Y == start.Y ? around.Y : 0, 0);
        StartPosition += back;
        DestPosition += back;
        Shift(back);

        if ((stride.Pressed ?? step) is { X: not 0, Y: not 0 })
            MoveTime *= Diagonal;
        moveTimer = 0;
    }

    protected static Vector2 Rounded(Vector3 step) => new(MathF.Round(step.X), MathF.Round(step.Y));

    /// <summary>The size of the map on each side that a place lies beyond.</summary>
    Vector3 WayAround(Vector3 place)
    {
        var area = MovementArea;
        bool isBeside = place.X < area.X || place.X > area.X + area.Width,
            isAboveOrBelow = place.Y < area.Y - area.Height || place.Y > area.Y;
        return new(isBeside ? Sign(place.X) * area.Width : 0, isAboveOrBelow ? Sign(place.Y) * area.Height : 0, 0);
        static int Sign(float v) => v >= 0 ? 1 : -1;
    }

    void Shift(Vector3 by)
    {
        if (by == default)
            return;
        for (int i = 0; i < movementPositionList.Count; i++)
            movementPositionList[i] += by;
    }

    /// <summary>Walks to one place after the other; the list is used up on the way.</summary>
    public void MoveTo(List<Vector3> positionList, FieldSpriteSpeedID? speedId, string animName = "", bool keepMovingIfStop = false)
    {
        if (IsMovingDestPosition || positionList.Count == 0)
            return;
        autoMoveSpeedId = speedId;
        while (Flat(MapUtility.CorrectionMapAreaRangePos(MovementArea, positionList[0])) == WorldPosition)
        {
            positionList.RemoveAt(0);
            if (positionList.Count > 0)
                continue;
            OnMoveCharacter();
            return;
        }
        movementPositionList = positionList;
        MoveTo(positionList[0], speedId, animName, keepMovingIfStop);
    }

    /// <summary>Forgets the way; the present step is ended only when wished.</summary>
    public virtual void ClearAutoMove(bool stopMoveDestPosition)
    {
        if (stopMoveDestPosition)
            MoveTime = 0;
        movementPositionList.Clear();
    }

    public override void UpdateEntity()
    {
        preMoving = IsMoving;
        if (!IsMovingDestPosition)
        {
            if (IsAutoMoving)
                MoveTo(movementPositionList, autoMoveSpeedId, autoMoveAnimName, keepMovingIfStop);
            return;
        }
        if (!pauseMoving)
            moveTimer += Clock.Delta;
        if (MoveTime > moveTimer)
            PlaceAt(Rounded(Vector3.Lerp(StartPosition, DestPosition, moveTimer / MoveTime)));
        else
        {
            MoveTime = moveTimer = 0;
            PlaceAt(Flat(DestPosition));
            SquareMoveFinished(this);
        }
        OnMoveCharacter();
    }

    protected virtual void PlaceAt(Vector2 place) => Node.Place = new(place, Node.Place.Z);
}
