using System.Input;
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Two sets of keys for menus, maps and getting off.</summary>
public enum MapInputFormat
{
    Default,
    AirShip,
}

/// <summary>Turns what the player's hands do into steps and deeds of the figure. One kind of control listens at a time.</summary>
public abstract partial class FieldPlayerController : Component, IInputDeviceListener
{
    /// <summary>Things leave a hair's breadth between them, through which nobody should point.</summary>
    const float kPointSize = 3;

    protected partial FieldPlayer? fieldPlayer { get; private set; }
    protected IMapAccessor? mapHandle { get; private set; }
    protected IEntityAccessor? entityHandle { get; private set; }
    protected IPlayerAccessor? playerHandle { get; private set; }
    protected IEventAccessor? eventHandle { get; private set; }

    public bool InputEnable { get; private set; }

    /// <summary>What the field's own keys mean meanwhile.</summary>
    public virtual MapInputFormat InputFormat => MapInputFormat.Default;

    public void SetAccessor(IMapAccessor map, IEntityAccessor entity, IPlayerAccessor player, IEventAccessor events) =>
        (mapHandle, entityHandle, playerHandle, eventHandle) = (map, entity, player, events);

    public virtual void Init(FieldPlayer fieldPlayer) => this.fieldPlayer = fieldPlayer;

    public virtual void SwitchInputEnable(bool enable) => InputEnable = enable;

    public virtual void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject) { }

    public virtual void OnTouchDownFieldCallback(Vector2 screenPos) { }

    public virtual void OnTouchPressFieldCallback(Vector2 screenPos) { }

    public virtual void OnDirection(Vector2 axis) { }

    public virtual void OnKeyDown(FieldInputKey key) { }

    public virtual void OnKey(FieldInputKey key) { }

    public virtual void OnKeyUp(FieldInputKey key) { }

    public virtual void LateUpdateObserveInput() { }

    /// <summary>Somebody or something at a place that can be acted on, or whose sign is there.</summary>
    protected IInteractiveEntity? FindInteractive(Vector3 place, Func<IInteractiveEntity, bool> condition)
    {
        if (mapHandle is not { } map)
            return null;
        var point = MapUtility.CorrectionMapAreaRangePos(map.GetMapArea(), place);
        foreach (var (shape, _) in Space.Overlap(new(point.X, point.Y), new(kPointSize), -1))
        {
            var entity = shape.Node.Get<FieldEntity>();
            var found =
                entity is FieldInteractiveIcon sign ? sign.OwnerInteractiveEntity
                : entity is IInteractiveEntity { CanAction: true } thing ? thing
                : null;
            if (found != null && condition(found))
                return found;
        }
        return null;
    }

    /// <summary>How many cells far one can act from a place; over counters it is further.</summary>
    protected int GetSearchRange(Vector3 place, Vector2 direction)
    {
        var (next, reach) = (
            MapUtility.CorrectionMapAreaRangePos(mapHandle?.GetMapArea() ?? default, place + new Vector3(direction * DotPerCell, 0)),
            1
        );
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldRelayInteraction relay && relay.IsInRange(next))
                reach += direction.X == 0 ? relay.VerticalCellLimit : relay.HorizontalCellLimit;
        return reach;
    }

    /// <summary>The player's figure does something with it. Those who talk look at each other.</summary>
    protected void Act(IInteractiveEntity target)
    {
        if (fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        if (eventHandle?.RequestEntityAction(target.IntaractiveFieldEntity)?.CompareAction(EventActionDefine.ActionRelationTalk) == true)
            player.TakeAction(target);
        entityHandle?.ForceStopMoveEntity(target.IntaractiveFieldEntity);
    }
}
