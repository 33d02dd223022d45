using System.Numerics;
using Engine;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Map;

/// <summary>Walks in the direction in which a finger pulls, wherever on the field it came down. A short tap acts on whoever was touched, or is near.</summary>
public sealed partial class FieldPlayerTouchVectorMoveController : FieldPlayerTouchBaseController
{
    const float MoveDelaySeconds = .2f,
        kStill = 80;

    float pressElapsedSeconds;
    bool isPulling;

    public override void OnTouchDownFieldCallback(Vector2 screenPos)
    {
        base.OnTouchDownFieldCallback(screenPos);
        (pressElapsedSeconds, isPulling) = (0, false);
    }

    public override void OnTouchPressFieldCallback(Vector2 screenPos)
    {
        pressElapsedSeconds += Clock.Delta;
        var way = screenPos - touchDownFieldScreenPos;
        if (pressElapsedSeconds < MoveDelaySeconds || way.Length() < kStill)
            return;
        isPulling = true;
        OnDirection(CommonUtility.GetVectorDir8(way));
    }

    public override void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject)
    {
        if (
            isPulling
            || isPointerOverUiObject
            || fieldPlayer is not { IsMovingDestPosition: false }
            || mapHandle?.EqualViewType(ViewType.Bird) != false
            || mapHandle.IsTouchPlayerEntity(touchDownFieldScreenPos)
        )
            return;
        var touched = FindTouched(screenPos);
        if ((touched is { InteractiveIcon.IsActive: true } ? touched : entityHandle?.GetNearestInteractiveTargetEntity()) is { } target)
            Act(target);
        else
            MapUIManager.Instance.Hud?.Tell("FIELD_HELP_TAP"); // there is a button for what he tried
    }
}
