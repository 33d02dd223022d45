/*
 * Owns the controllers of the people on the map and passes the events of the map on to them. Init
 * must come first, as no controller is made without the map and entity handles. Setup gathers
 * areas and lines, then creates a controller for each person by his move type. UpdateController
 * lets the enabled ones act and then resolves meetings and deadlocks between them;
 * LateUpdateController follows the same enabled flag. Clear ends all controllers, and Destroy lets
 * go of the handles as well.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

/// <summary>Moves all who walk by themselves: each of them has a controller, chosen by what the map says about him.</summary>
public sealed class FieldNonPlayerControllerManager
{
    /// <summary>About a third starts at once, a third a little later, and the rest later still.</summary>
    const float StartMoveLag = 2.1f;
    const int StartMoveLagPattern = 3;

    readonly List<FieldNonPlayerController> nonPlayerControllerList = [];
    /// <summary>
    /// Kept until Clear, so that somebody added later can still be linked to an area by its
    /// ObjectId; the lines below are kept likewise.
    /// </summary>
    readonly List<PropertyMoveArea> propertyMoveAreaList = [];
    readonly List<PropertyPolyline> propertyPolylineList = [];
    IMapAccessor? mapHandle;
    IEntityAccessor? entityHandle;

    public void Init(IMapAccessor map, IEntityAccessor entity) => (mapHandle, entityHandle) = (map, entity);

    /// <summary>The areas and lines of a group may stand behind those who walk in them.</summary>
    public void SetupNonPlayerControllerList(IReadOnlyList<FieldEntity> entities, Func<FieldEntity, Vector3, bool> moveToCallback)
    {
        foreach (var entity in entities)
            if (entity.Property is PropertyMoveArea area)
                propertyMoveAreaList.Add(area);
            else if (entity.Property is PropertyPolyline line)
                propertyPolylineList.Add(line);
        // Marks where this group begins, so that those from an earlier call keep the lag they
        // have.
        int first = nonPlayerControllerList.Count;
        foreach (var entity in entities)
            if (entity is FieldNonPlayer person)
                AddController(person, moveToCallback);
        // The array is a copy: shuffling it leaves the order of the controller list alone. Those
        // of a type that does not move get no lag.
        DrawStartLags(nonPlayerControllerList.Skip(first).Where(c => c.IsMovingType).ToArray());
    }

    static void DrawStartLags(FieldNonPlayerController[] movers)
    {
        // The pattern is always true and serves to give the drawn index a name. The shuffle keeps
        // the order on the map from deciding who starts first.
        for (int i = movers.Length - 1; i > 0; i--)
            if (Chance.Play.Int(0, i + 1) is var j)
                (movers[i], movers[j]) = (movers[j], movers[i]);
        // The remainder gives 0, 1 or 2 steps of .7 seconds, each stretched by .8 to 1.2: starts
        // at 0, at about .56 to .84 and at about 1.12 to 1.68 seconds.
        for (int i = 0; i < movers.Length; i++)
            movers[i].StartMoveLag = i % StartMoveLagPattern * (StartMoveLag / StartMoveLagPattern) * Chance.Play.Float(.8f, 1.2f);
    }

    public void AddController(FieldNonPlayer person, Func<FieldEntity, Vector3, bool> moveToCallback)
    {
        // Set before a controller is made, and also for somebody who gets none.
        person.MoveToCallback = moveToCallback;
        if (Create(person) is { } controller)
            Add(controller);
    }

    void Add(FieldNonPlayerController controller)
    {
        nonPlayerControllerList.Add(controller);
        controller.Init();
    }

    FieldNonPlayerController? Create(FieldNonPlayer person)
    {
        // Before Init and after Destroy the handles are null, and nobody gets a controller.
        if (person.Property is not PropertyNpc property || mapHandle is not { } map || entityHandle is not { } entities)
            return null;
        switch (property.MoveType)
        {
            case MoveType.None:
                return new FieldNonPlayerWaitController(person, map, entities);
            case MoveType.Stamp:
                return new FieldNonPlayerStampController(person, map, entities);
            case MoveType.Following:
                return new FieldNonPlayerCompanionController(person, map, entities);
            case MoveType.CrossoverScreen:
                return FieldNonPlayerCrossoverScreenController.Create(person, map, entities);
            case MoveType.Area:
                // The area must already be in the list when the person is created. Without a match
                // the error is logged and he is left without a controller, while the others are
                // set up as usual.
                if (propertyMoveAreaList.Find(a => a.ObjectId == property.LinkObjectId) is { } area)
                    return new FieldNonPlayerAreaMoveController(person, map, entities, area.MoveArea);
                Log.Error(
                    $"移動範囲のリンクオブジェクトがありません。NPCのリンクオブジェクトの設定を確認してください。 link_object_id : {property.LinkObjectId} / The map has no range under this link_object_id for somebody who walks about"
                );
                return null;
            case MoveType.Route:
                if (propertyPolylineList.Find(l => l.ObjectId == property.LinkObjectId) is { } line)
                    return new FieldNonPlayerRouteMoveController(person, map, entities, line.IsRouteLinked, line.Route);
                Log.Error(
                    $"移動ルートのリンクオブジェクトがありません。NPCのリンクオブジェクトの設定を確認してください。 link_object_id : {property.LinkObjectId} / The map has no route under this link_object_id for somebody who walks it"
                );
                return null;
            default:
                return null;
        }
    }

    /// <summary>From now on he does what a script's list says, in place of what he did before.</summary>
    public void CreateRouteMoveInstructionController(
        FieldNonPlayer person,
        RouteMoveInstructionStructure instructions,
        bool loop,
        Func<FieldEntity, Vector3, bool> moveToCallback
    )
    {
        // An empty list changes nothing, not even the callback.
        if (mapHandle is not { } map || entityHandle is not { } entities || instructions.InstructionList.Count == 0)
            return;
        person.MoveToCallback = moveToCallback;
        Add(new FieldNonPlayerRouteMoveInstructionController(person, map, entities, instructions, loop));
    }

    public void RemoveController(FieldNonPlayer person)
    {
        if (GetTargetController(person) is not { } controller)
            return;
        // The controller has to be found before this call: OnDestroy sets its entity to null, and
        // a search by person would then miss it.
        controller.OnDestroy();
        nonPlayerControllerList.Remove(controller);
    }

    public bool IsExistController(FieldNonPlayer person) => GetTargetController(person) != null;

    public FieldNonPlayerController? GetTargetController(FieldNonPlayer person)
    {
        foreach (var controller in nonPlayerControllerList)
            if (controller.nonPlayerEntity == person)
                return controller;
        return null;
    }

    public void UpdateController(FieldPlayer player)
    {
        // The list must not grow or shrink during these loops, or the enumeration throws; so
        // nothing called from a controller's update may add or remove one.
        foreach (var controller in nonPlayerControllerList)
            if (controller.IsEnable)
                controller.UpdateController(player);
        TurnBackWhoMeets();
        // Every controller is asked, but one acts just if the stuck person is the one blocking its
        // own way home. If A and B block each other, A's turn sends B through and clears B's
        // block; B then no longer counts as stuck, so A is not sent through as well.
        foreach (var stuck in nonPlayerControllerList)
            if (stuck.IsEnable && stuck.IsCanNotReturnToRangeLastPosition && stuck.nonPlayerEntity is { } person)
                foreach (var other in nonPlayerControllerList)
                    other.CallDeadlockCancellationEvent(person);
    }

    /// <summary>Only these, even if they may not move now.</summary>
    public void UpdateController<T>(FieldPlayer player)
        where T : FieldNonPlayerController
    {
        // Meetings and deadlocks are not looked at here.
        foreach (var controller in nonPlayerControllerList)
            if (controller is T)
                controller.UpdateController(player);
    }

    public void LateUpdateController(FieldPlayer player)
    {
        foreach (var controller in nonPlayerControllerList)
            if (controller.IsEnable)
                controller.LateUpdateController(player);
    }

    /// <summary>Of two on one line who want to go where the other one stands, the first turns back, or the second where the first can't.</summary>
    void TurnBackWhoMeets()
    {
        // Starting j behind i looks at each pair once. The first of a pair must be standing, while
        // the second may be on the move.
        for (int i = 0; i < nonPlayerControllerList.Count; i++)
        {
            if (nonPlayerControllerList[i] is not FieldNonPlayerRouteMoveController { nonPlayerEntity: { IsMoving: false } one } first)
                continue;
            for (int j = i + 1; j < nonPlayerControllerList.Count; j++)
                if (
                    nonPlayerControllerList[j] is FieldNonPlayerRouteMoveController { nonPlayerEntity: { } other } second
                    && first.DestPos == Flat(other)
                    && second.DestPos == Flat(one)
                )
                    (first.IsAtEnd ? second : first).OnHit();
        }
        // Height is dropped because DestPos has two coordinates; the comparison is exact, without
        // tolerance.
        static Vector2 Flat(FieldEntity entity) => new(entity.Node.WorldPlace.X, entity.Node.WorldPlace.Y);
    }

    public void OnChagneViewType(ViewType viewType)
    {
        foreach (var controller in nonPlayerControllerList)
            controller.OnChangeViewType(viewType);
    }

    public void OnLostDominionController()
    {
        // Asks all of them; in the base class, those who may move during messages ignore it and
        // stay enabled.
        foreach (var controller in nonPlayerControllerList)
            controller.OnLostDominionController();
    }

    public void ShiftDominionController()
    {
        // Disabled ones must be reached too, as this is what enables them. In the base class,
        // whoever pauses for messages also starts out disabled, and so stands still until the
        // first call.
        foreach (var controller in nonPlayerControllerList)
            controller.OnShiftDominionController();
    }

    /// <summary>Whoever stands where somebody is put makes room.</summary>
    public void MoveEntityObstacles(IMapAccessor map, FieldEntity entity)
    {
        var cell = map.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace);
        // Companions are passed over, and so is anybody on another layer, even at the same cell.
        // MoveObstacles shifts the person and leaves the list as it is, so the loop can go on.
        foreach (var controller in nonPlayerControllerList)
            if (
                controller.nonPlayerEntity is { } person and not FieldCompanionEntity
                && person.Node.Layer == entity.Node.Layer
                && map.ConvertWorldPositionToCellPosition(person.Node.WorldPlace).IsNear(cell)
            )
                controller.MoveObstacles(cell);
    }

    public void Clear()
    {
        // Comes before the lists are emptied, so that each controller can take back its callbacks
        // and release its person. The handles stay, and a new group can be set up without another
        // Init.
        foreach (var controller in nonPlayerControllerList)
            controller.OnDestroy();
        nonPlayerControllerList.Clear();
        propertyMoveAreaList.Clear();
        propertyPolylineList.Clear();
    }

    public void Destroy()
    {
        Clear();
        (mapHandle, entityHandle) = (null, null);
    }
}
