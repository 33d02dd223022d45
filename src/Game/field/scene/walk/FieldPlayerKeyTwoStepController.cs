/*
 * Offers up to two actions at a vehicle and runs the one picked by key, lever or touch. Init looks
 * up the ids of the arrows, SwitchInputEnable(true) fetches and places them, and SetAction then
 * supplies the actions and shows the arrows that have one. Input must therefore be enabled before
 * SetAction, or there are no arrows to show. Each way of choosing or cancelling ends in Close.
 */
using System.Input;
using System.Numerics;
using Misc;
using Vorn.Data.Master;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>A vehicle can do two things here: arrows over it show both, and one of them is chosen.</summary>
public sealed partial class FieldPlayerKeyTwoStepController : FieldPlayerController
{
    const string ArrowAnimKey = "Default";

    /// <summary>Cells around the vehicle that belong to the arrows.</summary>
    const float kReach = 2.5f;

    Action? upAction,
        downAction,
        closeAction,
        cancelAction;
    /// <summary>
    /// Enabling input sets it back to up; SetAction then corrects it if there is no such action.
    /// </summary>
    bool selectedUp = true;
    int upArrowEntityId,
        downArrowEntityId;
    partial FieldSpriteEntity? upArrowResidentEntity { get; set; }
    partial FieldSpriteEntity? downArrowResidentEntity { get; set; }

    public override void Init(FieldPlayer fieldPlayer)
    {
        base.Init(fieldPlayer);
        var arrows = MiscAssetDescAccessor.Desc?.transportation_two_step_asset_data;
        // An id of 0 stands for no arrow: Arrow gives null for it, and the actions still work
        // without a picture.
        upArrowEntityId = EntityOf(arrows?.up_arrow_resident_mapobject_id ?? 0);
        downArrowEntityId = EntityOf(arrows?.down_arrow_resident_mapobject_id ?? 0);
        static int EntityOf(int row) => row > 0 ? MasterManager.GetData<ResidentMapobject>(row)?.EntityId ?? 0 : 0;
    }

    public override void SwitchInputEnable(bool enable)
    {
        base.SwitchInputEnable(enable);
        if (enable)
        {
            (upArrowResidentEntity, downArrowResidentEntity) = (Arrow(upArrowEntityId), Arrow(downArrowEntityId));
            selectedUp = true;
            return;
        }
        (upAction, downAction, closeAction) = (null, null, null);
        // Hidden before the references are dropped, as nothing here could reach them afterwards.
        upArrowResidentEntity?.Hide(0);
        downArrowResidentEntity?.Hide(0);
        (upArrowResidentEntity, downArrowResidentEntity) = (null, null);
    }

    FieldSpriteEntity? Arrow(int id)
    {
        if (id <= 0 || entityHandle?.GetFieldEntity(id) is not FieldSpriteEntity arrow)
            return null;
        if (fieldPlayer is { } player)
            arrow.Node.WorldPlace = player.Node.WorldPlace;
        return arrow;
    }

    public void SetAction(Action? upAction, Action? downAction, Action? closeAction, Action? cancelAction)
    {
        (this.upAction, this.downAction, this.closeAction, this.cancelAction) = (upAction, downAction, closeAction, cancelAction);
        // Shown or hidden before the selection, because Animate passes over an arrow that is not
        // active.
        Show(upArrowResidentEntity, upAction != null);
        Show(downArrowResidentEntity, downAction != null);
        SwitchSelectAction(selectedUp);
        static void Show(FieldSpriteEntity? arrow, bool isThere)
        {
            if (isThere)
                arrow?.Show(0);
            else
                arrow?.Hide(0);
        }
    }

    /// <summary>The chosen arrow moves.</summary>
    public void SwitchSelectAction(bool isUp)
    {
        // Up without an action falls back to down, but down without one changes nothing. With only
        // a downAction, SetAction thus ends with selectedUp false; with only an upAction, pressing
        // down leaves up chosen.
        if (isUp && upAction is null)
            isUp = false;
        if (!isUp && downAction is null)
            return;
        selectedUp = isUp;
        Animate(upArrowResidentEntity, isUp);
        Animate(downArrowResidentEntity, !isUp);
        static void Animate(FieldSpriteEntity? arrow, bool moves)
        {
            if (arrow is not { Node.Active: true })
                return;
            if (moves)
                arrow.PlayAnimation(ArrowAnimKey);
            else
                arrow.CueAnimation(ArrowAnimKey, -1);
        }
    }

    public override void OnKeyDown(FieldInputKey key)
    {
        switch (key)
        {
            case FieldInputKey.Action:
                // If neither action is set, the deed is null and only closeAction runs.
                Close(selectedUp ? upAction : downAction, first: true);
                break;
            case FieldInputKey.Dush:
                Close(cancelAction, first: false);
                break;
            case FieldInputKey.Up or FieldInputKey.Down:
                SwitchSelectAction(key == FieldInputKey.Up);
                break;
        }
    }

    /// <summary>The lever of touch screens chooses, too.</summary>
    public override void OnDirection(Vector2 axis)
    {
        // Acts only on a change of side, so a lever held up does not start the animation again
        // with each call; a purely sideways axis is ignored.
        if (axis.Y != 0 && axis.Y > 0 != selectedUp)
            SwitchSelectAction(axis.Y > 0);
    }

    /// <summary>A finger takes the arrow above the vehicle or the one below it; anywhere else it changes its mind.</summary>
    public override void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject)
    {
        if (isPointerOverUiObject || mapHandle is not { } map || fieldPlayer is not { } player)
            return;
        // In cells from the vehicle: a touch two cells above gives (0, 2) and takes upAction, one
        // three cells above is out of reach and cancels.
        var way = FieldGround.Flat(map.GetTouchedPlace(screenPos) - player.Node.WorldPlace) / MapConstants.DotPerCell;
        bool isArrow = Math.Abs(way.X) <= kReach && Math.Abs(way.Y) <= kReach;
        var deed = way.Y > 0 ? upAction : downAction;
        // A touch within reach on the side that has no action does nothing, and the choice stays
        // open.
        if (isArrow && deed != null)
            Close(deed, first: true);
        else if (!isArrow)
            Close(cancelAction, first: false);
    }

    /// <summary>Closing forgets all actions.</summary>
    void Close(Action? deed, bool first)
    {
        // Read first, because the deed may switch input off or set new actions and so replace
        // closeAction. A chosen deed runs before closing, a cancelling one after it.
        var close = closeAction;
        if (first)
            deed?.Invoke();
        close?.Invoke();
        if (!first)
            deed?.Invoke();
    }
}
