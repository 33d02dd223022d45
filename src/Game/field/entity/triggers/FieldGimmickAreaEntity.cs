using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>A part of the map whose floor does something while it is on. Tiles may show whether it is.</summary>
public abstract partial class FieldGimmickAreaEntity : FieldEntity
{
    bool gimmickEnable;
    partial FieldTileAnimRegionEntity? tileAnimRegionEntity { get; set; }

    /// <summary>The player cannot do anything else meanwhile.</summary>
    public Action? ActivateGimmickCallback { get; set; }
    public Action? DeactivateGimmickCallback { get; set; }

    PropertyGimmick? GimmickProperty => Property as PropertyGimmick;

    /// <summary>Left edge, upper edge and size.</summary>
    protected Area Range => GimmickProperty?.GimmickArea ?? default;
    public bool Enable => gimmickEnable && IsRunning;

    /// <summary>Once, when all entities of the map are there.</summary>
    public virtual void Setup(IReadOnlyList<FieldEntity> entityList)
    {
        int link = GimmickProperty?.LinkObjectId ?? 0;
        tileAnimRegionEntity =
            link == 0
                ? null
                : entityList.FirstOrDefault(e => e.Property is PropertyTileAnimRegion region && region.ObjectId == link)
                    as FieldTileAnimRegionEntity;
        Switch(GimmickProperty is { GimmickEnabled: true });
    }

    public virtual void SwitchEnable(bool enable) => Switch(enable);

    public void SwitchEnable() => SwitchEnable(!Enable);

    void Switch(bool enable)
    {
        gimmickEnable = enable;
        if (enable)
            OnEnableGimmick();
        else
            OnDisableGimmick();
    }

    protected virtual void OnEnableGimmick() => tileAnimRegionEntity?.CueAnimation("", 1);

    protected virtual void OnDisableGimmick() => tileAnimRegionEntity?.CueAnimation("", 0);

    /// <summary>Once a frame.</summary>
    public virtual void UpdateGimmick(FieldPlayer fieldPlayer) { }

    /// <summary>The edges belong to it; most areas are on all floors.</summary>
    public bool InRangePosition(Vector3 playerPos)
    {
        bool isOnFloor = GimmickProperty is { AllLayers: true } || playerPos.Z == Node.WorldPlace.Z;
        if (!isOnFloor)
            return false;
        var range = Range;
        return playerPos.X >= range.X
            && playerPos.X <= range.X + range.Width
            && playerPos.Y <= range.Y
            && playerPos.Y >= range.Y - range.Height;
    }

    /// <summary>Whether another one begins within it.</summary>
    protected bool Covers(FieldGimmickAreaEntity other) => InRangePosition(new(other.Range.X, other.Range.Y, other.Node.WorldPlace.Z));
}

/// <summary>A floor that hurts only while it is on.</summary>
public sealed partial class FieldDamageFloorGimmickAreaEntity : FieldGimmickAreaEntity
{
    /// <summary>Hurts whoever stands in it, which the given question answers.</summary>
    public Action<Func<Vector3, bool>>? ActivateFloorDamage { get; set; }

    public bool IsTargetCell(int cellX, int cellY) =>
        Property is PropertyDamageFloorGimmickArea property && property.TargetCellList.Contains(new(cellX, cellY));

    public override void SwitchEnable(bool enable)
    {
        base.SwitchEnable(enable);
        if (enable)
            ActivateFloorDamage?.Invoke(InRangePosition);
    }
}

/// <summary>A floor on which the player slides, cell by cell, until it ends.</summary>
public sealed partial class FieldSlidingFloorGimmickAreaEntity : FieldGimmickAreaEntity
{
    bool isSliding;

    /// <summary>The player forgets where it was going.</summary>
    public Action? StopAutoMoving { get; set; }

    public override void Setup(IReadOnlyList<FieldEntity> entityList)
    {
        base.Setup(entityList);
        isSliding = false;
    }

    public override void UpdateGimmick(FieldPlayer fieldPlayer)
    {
        if (fieldPlayer.IsMovingDestPosition)
            return;
        var place = fieldPlayer.Node.WorldPlace;
        if (Enable && InRangePosition(place) && Property is PropertySlidingFloorGimmickArea floor)
        {
            if (fieldPlayer.IsMoving)
                StopAutoMoving?.Invoke();
            fieldPlayer.ChangeMoveState(FieldPlayerConstants.MoveState.Gimmick);
            float seconds = FieldEntityConstants.GetFieldSpriteMoveSecondsPerCell(floor.SlidingSpeedID, 1);
            fieldPlayer.MoveTo(
                place + new Vector3(floor.SlidingDirection * MapConstants.DotPerCell, 0),
                null,
                floor.SlidingAnimName,
                duration: seconds
            );
            isSliding = true;
            ActivateGimmickCallback?.Invoke();
        }
        else if (isSliding)
        {
            fieldPlayer.ChangeMoveState(FieldPlayerConstants.MoveState.Walk, true);
            fieldPlayer.LookAt(fieldPlayer.GetNormalizedDirectionVector(), true);
            isSliding = false;
            DeactivateGimmickCallback?.Invoke();
        }
    }
}
