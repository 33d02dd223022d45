using System.Numerics;
using Engine;
using Vorn.Map;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

/// <summary>Somebody who walks behind the player, over the places where the player was.</summary>
public sealed partial class FieldCompanionEntity : FieldNonPlayer
{
    public bool IsStopUpdate { get; set; }
    public FieldSpriteSpeedID? AutoMoveSpeedId
    {
        set => autoMoveSpeedId = value;
    }

    /// <summary>Something stops it, on this way.</summary>
    public Action<FieldCompanionEntity, Vector2>? OnHitColliderCallback { get; set; }

    /// <summary>It begins a step.</summary>
    public Action<FieldCompanionEntity>? ImmediatelyBeforeMoveingCallback { get; set; }

    /// <summary>Seconds for a step on this way.</summary>
    public Func<Vector2, FieldSpriteSpeedID?, float>? CorrectionMoveTimeFunc { get; set; }

    public override void ClearCallback()
    {
        base.ClearCallback();
        CorrectionMoveTimeFunc = null;
    }

    public override void Init(Vector3 startPosition, Layer layer, int startDirection)
    {
        base.Init(startPosition, layer, startDirection);
        CharaZOffset = CompanionCharaZOffset;
    }

    public override void UpdateEntity()
    {
        if (!IsStopUpdate)
            base.UpdateEntity();
    }

    /// <summary>A diagonal step is taken whole or not at all.</summary>
    public override Vector3 UpdateRaycast(Vector3 basePos, Vector3 destPos)
    {
        var reached = base.UpdateRaycast(basePos, destPos);
        return reached.IsNear(destPos) || destPos.X == basePos.X || destPos.Y == basePos.Y ? reached : basePos;
    }

    protected override void OnMoveToCallback(Vector3 destPos, FieldSpriteSpeedID? speedId)
    {
        var way = Flat(destPos) - WorldPosition;
        if (!IsMovingDestPosition)
        {
            OnHitColliderCallback?.Invoke(this, way);
            return;
        }
        if (CorrectionMoveTimeFunc is { } correct)
            MoveTime = correct(way, speedId);
        ImmediatelyBeforeMoveingCallback?.Invoke(this);
    }

    public void AddMovementList(IEnumerable<Vector3> positions) => movementPositionList.AddRange(positions);

    /// <summary>It need not go there any more, if that was next.</summary>
    public void ShiftMovementList(Vector3 destPos)
    {
        if (IsAutoMoving && movementPositionList[0].IsNear(destPos))
            movementPositionList.RemoveAt(0);
    }

    /// <summary>Becomes as fast as the player in the middle of a step.</summary>
    public void ChangeMoveTime(FieldPlayer player)
    {
        if (!IsMovingDestPosition)
            return;
        float done = MoveRatio;
        MoveTime = MapUtility.CalcMoveTime(player, autoMoveSpeedId);
        MoveRatio = done;
        EntityMoveMagnification = player.EntityMoveMagnification;
    }

    public void OnHitPlayer(FieldEntity player)
    {
        ClearAutoMove(true);
        LookAt(player.Node);
    }

    public override bool CanEnter(FieldEntity? enterEntity, Vector2 moveVector) =>
        base.CanEnter(enterEntity, moveVector) || enterEntity is FieldPlayer && IsAtPlaceOf(enterEntity);
}
