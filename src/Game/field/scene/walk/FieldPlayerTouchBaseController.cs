using System.Input;
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Entity.Field.FieldPlayerConstants;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Walking on a touch screen: the lever leads from cell to cell, the large button acts on whoever is near.</summary>
public abstract partial class FieldPlayerTouchBaseController : FieldPlayerController
{
    /// <summary>
    /// Where the finger came down, in pixels of the window. The mouse leads to where it points, as seen from the figure in the middle.
    /// </summary>
    protected Vector2 touchDownFieldScreenPos { get; private set; }

    protected bool IsOnFoot => mapHandle?.CheckCurrentWorldMap() == false;

    public override void OnTouchDownFieldCallback(Vector2 screenPos) =>
        touchDownFieldScreenPos = SystemConfig.Instance.IsTouchOperation()
            ? screenPos
            : new Vector2(Window.Size.Width, Window.Size.Height) / 2;

    public override void OnDirection(Vector2 axis)
    {
        fieldPlayer?.HoldDirection(); // a ship that is led on stops at the beach
        if (axis == default || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        if (IsOnFoot && UserDataManager.Instance.Config.IsAutoDash != 0)
            player.ChangeMoveState(MoveState.Dush);
        player.StepTowards(axis);
    }

    public override void OnKeyDown(FieldInputKey key)
    {
        if (
            key == FieldInputKey.Action
            && fieldPlayer is { IsMovingDestPosition: false }
            && entityHandle?.GetNearestInteractiveTargetEntity() is { } target
        )
            Act(target);
    }

    /// <summary>Whom the finger means: whoever stands there, or whose head is there.</summary>
    protected IInteractiveEntity? FindTouched(Vector2 screenPos)
    {
        if (mapHandle is not { } map)
            return null;
        var place = map.GetTouchedPlace(screenPos);
        return FindWalker(place)
            ?? FindInteractive(place, IsMeant)
            ?? FindInteractive(place - new Vector3(0, DotPerCell, 0), IsMeant)
            ?? FindLarge(place);
    }

    /// <summary>Somebody in the middle of a step: his box is already where he goes, so his picture counts.</summary>
    IInteractiveEntity? FindWalker(Vector3 place)
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (
                entity is FieldNonPlayer { IsMovingDestPosition: true, CanAction: true } person
                && IsSeenAt(person, place)
                && IsMeant(person)
            )
                return person;
        return null;
    }

    protected static bool IsSeenAt(FieldSpriteEntity body, Vector3 place) =>
        body.Node.Active && body.SpriteRenderer?.Sprite?.Local.Contains(FieldGround.Flat(place - body.Node.WorldPlace)) == true;

    /// <summary>A balloon, a ship or a bird that carries a house is much larger than the place where it stands. Doors behind it are still doors.</summary>
    IInteractiveEntity? FindLarge(Vector3 place)
    {
        const float large = 3 * DotPerCell;
        if (IsWayOut(place))
            return null;
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (
                entity is FieldSpriteEntity { SpriteRenderer.Sprite: { } picture } figure
                && Math.Max(picture.Local.Width, picture.Local.Height) >= large
                && figure is IInteractiveEntity { CanAction: true } thing
                && IsMeant(thing)
                && IsSeenAt(figure, place)
            )
                return thing;
        foreach (var owned in UserDataManager.Instance.OwnedTransportationList)
            if (
                entityHandle?.GetTransportation(owned.Id) is { Enable: true, IsSeamless: false, MapObject: FieldSpriteEntity body }
                && body is IInteractiveEntity { CanAction: true } vehicle
                && IsMeant(vehicle)
                && IsSeenAt(body, place)
            )
                return vehicle;
        return null;
    }

    protected bool IsWayOut(Vector3 place)
    {
        var cell = mapHandle!.ConvertWorldPositionToCellPosition(place);
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (
                entity is EventTriggerEntity { Property: PropertyGotoMap } way
                && mapHandle.ConvertWorldPositionToCellPosition(way.Node.WorldPlace).IsNear(cell)
            )
                return true;
        return false;
    }

    /// <summary>Things without a wall, a side or a sign are part of the ground.</summary>
    protected bool IsMeant(IInteractiveEntity entity)
    {
        int vehicle = entityHandle?.GetCurrentTransportation()?.id ?? (int)TransportationType.Player;
        if (entity.IntaractiveFieldEntity.Property is not PropertyTalk talk || !talk.IsTalkTargetTransportation(vehicle))
            return false;
        if (talk is not PropertyDefaultEntity thing)
            return true;
        return thing.Collision || thing.AcceptActionDirection != 0 || entity.InteractiveIcon is { IsActive: true };
    }
}
