using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;
namespace Vorn.Map;

/// <summary>Finds whom or what the player would act on: somebody in front, or behind a counter in front.</summary>
public sealed partial class InteractiveTargetObserver
{
    static readonly Vector2[] SearchDirections = MapObjectDirection;

    readonly List<IInteractiveEntity> interactiveEntityList = [], hitInteractiveEntityList = [];
    readonly LiveList<FieldRelayInteraction> relayInteractionEntityList = new();
    readonly int[] searchRange = new int[4];
    partial FieldPlayer? fieldPlayerEntity { get; set; }
    IEventAccessor? eventHandle;
    Area mapArea;

    public bool isObserving { get; set; }
    public IInteractiveEntity? interactiveTargetEntity { get; private set; }

    public void Init(IEventAccessor accessor) => eventHandle = accessor;
    public void Setup(FieldPlayer player, IInteractiveEntity[] interactable, FieldRelayInteraction[] relays, bool observationEnabled, Area mapArea)
    {
        interactiveEntityList.Clear();
        relayInteractionEntityList.Clear();
        (fieldPlayerEntity, interactiveTargetEntity, isObserving, this.mapArea) = (player, null, observationEnabled, mapArea);
        AddEventGroup(interactable, relays, 1);
    }
    public void AddEventGroup(IInteractiveEntity[] interactable, FieldRelayInteraction[] relays, int curTransportationId)
    {
        interactiveEntityList.AddRange(interactable);
        foreach (var relay in relays) relayInteractionEntityList.Add(relay);
    }
    /// <summary>Whom a script has chosen; the player can act on nobody else then.</summary>
    public IInteractiveEntity? FindLockTarget() => interactiveEntityList.Find(e => e.IsSelectedLockTarget);

    public void SearchInteractiveArea()
    {
        if (!isObserving || fieldPlayerEntity is not { } player) return;
        interactiveTargetEntity = null;
        hitInteractiveEntityList.Clear();
        var (here, facing, isLocked) = (player.Node.Place, player.GetNormalizedDirectionVector(), FindLockTarget() != null);
        FindRanges(here);
        foreach (var entity in interactiveEntityList)
        {
            if (entity.IntaractiveFieldEntity is not { IsRunning: true } thing) continue;
            var place = thing.Node.Place;
            bool isHit = entity.CanAction && (entity.IsSelectedLockTarget || !isLocked && (place.Z == here.Z || entity.AllLayerTarget) && IsInReach(here, facing, place, thing) && IsAccepted(entity, here, place));
            if (!isHit) { entity.LeaveTaret(); continue; }
            entity.NearTarget(new(here.X - place.X, here.Y - place.Y));
            hitInteractiveEntityList.Add(entity);
            if (interactiveTargetEntity is null || new Vector2(place.X, place.Y) == new Vector2(here.X, here.Y)) interactiveTargetEntity = entity;
        }
        foreach (var entity in hitInteractiveEntityList) if (entity == interactiveTargetEntity || entity.IsSelectedLockTarget) entity.InteractiveIcon?.PlayFront(); else entity.InteractiveIcon?.PlayNear();
    }

    void FindRanges(Vector3 here)
    {
        Array.Fill(searchRange, 1);
        foreach (var relay in relayInteractionEntityList)
            for (int i = 0; i < SearchDirections.Length; i++)
                if (relay.IsInRange(here + new Vector3(SearchDirections[i] * DotPerCell, 0))) searchRange[i] += SearchDirections[i].X == 0 ? relay.VerticalCellLimit : relay.HorizontalCellLimit;
    }

    bool IsInReach(Vector3 here, Vector2 facing, Vector3 place, FieldEntity thing)
    {
        var (from, to) = (new Vector2(here.X, here.Y), new Vector2(place.X, place.Y));
        if (from == to) return true;
        int side = Array.IndexOf(SearchDirections, facing);
        int reach = side >= 0 && thing is not FieldCompanionEntity && CanRelayInteractiveObjectTypeList.Contains((ObjectType)(thing.Property?.ObjectType ?? 0)) ? searchRange[side] : 1;
        for (int i = 1; i <= reach; i++) if (MapUtility.CorrectionMapAreaRangePos(mapArea, from + facing * (DotPerCell * i)) == to) return true;
        return false;
    }

    bool IsAccepted(IInteractiveEntity entity, Vector3 here, Vector3 place)
    {
        if (entity.AcceptActionDirection == AcceptActionAniwhare) return true;
        return entity.IsAcceptActionDirection(new(Side(here.X - place.X, mapArea.Width), Side(here.Y - place.Y, mapArea.Height)));
        static int Side(float way, float size) => Math.Sign(size > 0 && Math.Abs(way) > size / 2 ? -way : way);
    }

    public void Destroy()
    {
        interactiveEntityList.Clear();
        hitInteractiveEntityList.Clear();
        relayInteractionEntityList.Clear();
        (fieldPlayerEntity, interactiveTargetEntity, eventHandle) = (null, null, null);
    }
}
