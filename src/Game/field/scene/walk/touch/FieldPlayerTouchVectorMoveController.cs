/*
 * Turns a touch into walking or, once the finger lifts, into an action on an interactive entity.
 * Touch-down remembers the nearest target, a press for which Drag returns true forgets it, and
 * touch-up decides whom to act on. Switching input on or off forgets the target too, so none
 * outlives the touch it belongs to.
 */
using System.Numerics;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Walks in the direction in which a finger pulls. A short tap acts on whom it hits, or else on who is near.</summary>
public sealed partial class FieldPlayerTouchVectorMoveController : FieldPlayerTouchBaseController
{
    partial IInteractiveEntity? nearestInteractiveTargetEntity { get; set; }

    public override void OnTouchDownFieldCallback(Vector2 screenPos)
    {
        base.OnTouchDownFieldCallback(screenPos);
        nearestInteractiveTargetEntity = entityHandle?.GetNearestInteractiveTargetEntity();
    }

    public override void OnTouchPressFieldCallback(Vector2 screenPos)
    {
        if (Drag(screenPos))
            nearestInteractiveTargetEntity = null;
    }

    public override void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject)
    {
        base.OnTouchUpFieldCallback(screenPos, isPointerOverUiObject);
        // A missing map handle, player or player handle also ends it here, since null differs from
        // both false and true.
        if (
            isPointerOverUiObject
            || mapHandle?.EqualViewType(ViewType.Bird) != false
            || entityHandle?.GetCurrentTransportation() is { IsSymbol: true }
            || fieldPlayer is not { IsMovingDestPosition: false }
            || playerHandle?.IsCanPlayerOperation() != true
        )
            return;
        // The remembered target counts only if it is still the nearest; an active one under the
        // finger goes before it.
        var near = nearestInteractiveTargetEntity;
        if (near != entityHandle?.GetNearestInteractiveTargetEntity())
            near = null;
        if ((FindInteractive(ToWorld(screenPos), e => e.InteractiveIcon is { IsActive: true }) ?? near) is { } target)
            Act(target);
    }

    public override void SwitchInputEnable(bool enable)
    {
        base.SwitchInputEnable(enable);
        nearestInteractiveTargetEntity = null;
    }
}
