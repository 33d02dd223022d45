using System.Input;
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Entity.Field.FieldPlayerConstants;
namespace Vorn.Map;

/// <summary>Turns the player's keys into steps and deeds of the figure. One kind of control listens at a time.</summary>
public abstract partial class FieldPlayerController : Component, IInputDeviceListener
{
    protected partial FieldPlayer? fieldPlayer { get; private set; }
    protected IMapAccessor? mapHandle { get; private set; }
    protected IEntityAccessor? entityHandle { get; private set; }
    protected IPlayerAccessor? playerHandle { get; private set; }
    protected IEventAccessor? eventHandle { get; private set; }

    public bool InputEnable { get; private set; }

    public void SetAccessor(IMapAccessor map, IEntityAccessor entity, IPlayerAccessor player, IEventAccessor events) => (mapHandle, entityHandle, playerHandle, eventHandle) = (map, entity, player, events);
    public virtual void Init(FieldPlayer fieldPlayer) => this.fieldPlayer = fieldPlayer;
    public virtual void SwitchInputEnable(bool enable) => InputEnable = enable;

    public virtual void OnTouchPadCallback(Vector2 axis) { }
    public virtual void OnKeyDown(FieldInputKey key) { }
    public virtual void OnKey(FieldInputKey key) { }
    public virtual void OnKeyUp(FieldInputKey key) { }
    public virtual void LateUpdateObserveInput() { }
}

/// <summary>Walking with keys: cell by cell, as long as a direction is held.</summary>
public sealed partial class FieldPlayerKeyController : FieldPlayerController
{
    bool pressDashKey;

    public override void Init(FieldPlayer fieldPlayer)
    {
        base.Init(fieldPlayer);
        pressDashKey = false;
    }

    public override void OnTouchPadCallback(Vector2 axis)
    {
        if (axis == default || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true) return;
        var place = player.Node.Place;
        if (mapHandle?.CheckCurrentWorldMap() == false) player.ChangeMoveState(UserDataManager.Instance.Config.IsAutoDash != 0 != pressDashKey ? MoveState.Dush : MoveState.Walk);
        player.MoveTo(new(MathF.Round(place.X + axis.X * MapConstants.DotPerCell), MathF.Round(place.Y + axis.Y * MapConstants.DotPerCell), place.Z));
    }

    public override void OnKeyDown(FieldInputKey key)
    {
        if (key == FieldInputKey.Dush) Dash(true);
        if (key == FieldInputKey.Action) Act();
    }
    public override void OnKey(FieldInputKey key) { if (key == FieldInputKey.Dush) Dash(true); }
    public override void OnKeyUp(FieldInputKey key) { if (key == FieldInputKey.Dush) Dash(false); }
    void Dash(bool isPressed) { if (mapHandle?.CheckCurrentWorldMap() == false) pressDashKey = isPressed; }

    void Act()
    {
        if (fieldPlayer is not { IsMovingDestPosition: false } player || playerHandle?.IsCanPlayerOperation() != true || entityHandle?.GetNearestInteractiveTargetEntity() is not { } target) return;
        if (eventHandle?.RequestEntityAction(target.IntaractiveFieldEntity)?.CompareAction(EventActionDefine.ActionRelationTalk) == true) player.TakeAction(target);
        entityHandle.ForceStopMoveEntity(target.IntaractiveFieldEntity);
    }
}
