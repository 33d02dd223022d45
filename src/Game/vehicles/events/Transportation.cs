/*
 * Moves the player's figure on, off and between vehicles as coroutines that run one after another
 * under State.Transport. The public events pick the steps and hand them to Run, which appends a
 * last task that gives control back to the player. Boarding walks first and changes the vehicle
 * after; landing changes first and walks after. currentTask holds the running row, while
 * currentMover and wayOut are shared by the steps. A vehicle with a script for take-off or landing
 * hands that part to RequestRunScriptAction instead.
 */
using System.Fade;
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Scene;
using static Vorn.Map.MapConstants;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map.Event;

/// <summary>Getting on vehicles, off them and from one to the next: a few steps in a row, during which the player can do nothing else.</summary>
public sealed partial class Transportation(ISceneParentAccessor scene, IMapAccessor map, IEntityAccessor entities)
{
    const float kFadeSeconds = .4f,
        kPartingSeconds = .1f;

    ITask? currentTask;

    /// <summary>A vehicle with a script of its own leaves everything to it.</summary>
    public Action<PropertyTransportation, int>? RequestRunScriptAction { get; set; }
    public Action<ViewType>? DelegateChangeTransportationViewType { get; set; }

    /// <summary>
    /// False when nothing was ever started, since null is not equal to false.
    /// </summary>
    public bool IsTransportationTask() => currentTask?.CheckCompleted() == false;

    public void Destroy()
    {
        currentTask?.Terminate();
        currentTask = null;
    }

    /// <summary>
    /// The steps come as a span, which cannot be kept by LINQ or a lambda, so they are copied to an
    /// array before they become tasks.
    /// </summary>
    void Run(params ReadOnlySpan<IEnumerator<Tick>> steps)
    {
        if (scene.CurrentState() != State.Transport)
            scene.ChangeState(State.Transport);
        ITask[] tasks =
        [
            .. steps.ToArray().Select(s => TaskManager.CreateTask(s)),
            TaskManager.CreateTask(() =>
            {
                // Only a state that is still Transport is given back; if a step or its script
                // moved the scene on, that state stays.
                if (scene.CurrentState() == State.Transport)
                    scene.ChangeState(State.Player);
                return true;
            }),
        ];
        currentTask = EventProcedure.RequestInOrder(scene, tasks);
    }

    /// <summary>The player acts on a vehicle that waits: the figure steps onto it.</summary>
    public void EventTransportationTalk(PropertyTransportation property, FieldEntity? vehicle)
    {
        if (vehicle is null)
            throw new ArgumentNullException(nameof(vehicle), "Transportation Talk Action. Target Entity is NULL.");
        // A player who is still walking, or is missing, starts nothing.
        if (entities.GetPlayerEntity() is not { IsMoving: false } player)
            return;
        // Only the way across the map is walked, and the player's own Z is kept: from (10, 20, 3)
        // to a vehicle at (26, 20, 5) the goal is (26, 20, 3).
        var way = vehicle.Node.WorldPlace - player.Node.WorldPlace;
        Run(
            EventTransportationMove(
                property.ObjectId,
                player,
                player.Node.WorldPlace + way with { Z = 0 },
                SymbolTable.Contains((TransportationType)property.ObjectType)
            ),
            EventTransportationChange(property.ObjectId)
        );
    }

    /// <summary>The player walks onto a ship, or from a ship onto land.</summary>
    public void EventTransportation(int id, FieldEntity mover, Vector3 destination)
    {
        // Drops the request while another ride is under way, so a step onto a ship cannot start
        // twice.
        if (scene.CurrentState() != State.Transport)
            Run(EventTransportationMove(id, mover, destination, true), EventTransportationChange(id));
    }

    /// <summary>The player gets off where it is.</summary>
    public void EventTransportationLanding(int id, FieldEntity entity, Vector3 destination) =>
        Run(EventTransportationChangeLanding(id), EventTransportationMove(id, entity, destination, true));

    /// <summary>Something to ride on runs away, and is gone.</summary>
    public void EventEscapeKelpar(FieldEntity bird, IReadOnlyList<Vector3> path)
    {
        // Stays off until the end of EscapeKelpar, so the bird cannot be acted on while it runs.
        entities.SetInteractiveTargetObservationEnabled(false);
        (bird as IInteractiveEntity)?.InteractiveIcon?.Hide();
        Run(EscapeKelpar(bird, [.. path]));
    }

    IEnumerator<Tick> EscapeKelpar(FieldEntity bird, List<Vector3> path)
    {
        // Read before the run, as the bird may be gone when the id is needed at the end.
        int id = bird.Property?.ObjectId ?? 0;
        currentMover = bird;
        currentMover.SetCollisionEnabled(false);
        currentMover.MoveTo(path, FieldEntityConstants.FieldSpriteSpeedID.Quadruple);
        // Ends both on arrival and when currentMover has become null.
        while (currentMover is { IsMoving: true })
            yield return Tick.Next;
        currentMover?.SetCollisionEnabled(true);
        entities.SetInteractiveTargetObservationEnabled(true);
        map.TransportationEnabled(id, false, -1, null, null, null, false);
    }

    /// <summary>
    /// The waiting loops read this again on each tick instead of holding a local, so they stop once
    /// it is null.
    /// </summary>
    partial FieldEntity? currentMover { get; set; }

    /// <summary>The same land from above, or from near again.</summary>
    public void EventChangeTransportationViewType(ViewType view)
    {
        // Works only on a bird; with no vehicle the id 0 is asked for.
        if (Serial.ProviderManager.Instance.TransportationEvent.ContainsBird(entities.GetCurrentTransportation()?.id ?? 0))
            Run(SwitchView(view));
    }

    IEnumerator<Tick> SwitchView(ViewType view)
    {
        // Levels the camera before the fade, while the view from above is still shown.
        if (view == ViewType.Normal)
            map.BankBirdCamera(0);
        FadeManager.Instance?.FadeOut(kFadeSeconds);
        while (FadeManager.Instance?.IsStateFadeOut() == false)
            yield return Tick.Next;
        // The views are swapped only once the screen is black. Without a FadeManager neither loop
        // waits and the swap is seen at once.
        DelegateChangeTransportationViewType?.Invoke(view);
        FadeManager.Instance?.FadeIn(kFadeSeconds);
        while (FadeManager.Instance?.IsFadeFinish() == false)
            yield return Tick.Next;
    }

    /// <summary>The figure goes to the vehicle on foot. A way out on whose cell the vehicle waits lets it pass.</summary>
    IEnumerator<Tick> EventTransportationMove(int id, FieldEntity mover, Vector3 destination, bool detachable)
    {
        currentMover = mover;
        while (map.IsMovingCompanion)
            yield return Tick.Next;
        // Already there, or nobody to move: the step ends and the next one follows.
        if (currentMover is not { } walker || walker.Node.WorldPlace.IsNear(destination))
            yield break;
        // This and the two flags below describe the state before the walk, so they are read before
        // ChangeTransportation drops the current vehicle.
        bool wasForm = entities.GetCurrentTransportation() is { Kind: TransportationType.Content };
        var start = walker.Node.WorldPlace;
        // From one ship to another counts as boarding, never as landing.
        bool boards = entities.GetTransportation(id) is { IsSailing: true },
            lands = !boards && entities.GetCurrentTransportation() is { IsSailing: true };
        walker.SetCollisionEnabled(false);
        if (detachable)
            map.ChangeTransportation(-1, false, false, ViewType.Normal);
        if (entities.GetTransportation(id) is { IsSymbol: true })
            (wayOut = WayOutAt(destination))?.EntityOverlap();
        walker.MoveTo(destination);
        // A hidden companion is set where the walker started, turned the same way.
        if (entities.GetCompanionEntity() is { Node.Active: false } waiting)
            Place(waiting, start, walker);
        // Collision is off only while the path is set up, with no tick between; the walk itself
        // has it on.
        walker.SetCollisionEnabled(true);
        while (currentMover is { IsMovingDestPosition: true } moving)
        {
            // Whoever is aboard is below deck, never drawn over the hull.
            bool isNear = (moving.Node.WorldPlace - destination).Length() < DotPerCell / 2;
            // Boarding hides the figure once it is within half a cell of the goal, landing shows
            // it from there on, and any other walk shows it all the way.
            moving.VisualParent?.Active = boards ? !isNear : isNear || !lands;
            yield return Tick.Next;
        }
        // Settles the final state, since the walk can end without a tick inside that last half
        // cell.
        currentMover?.VisualParent?.Active = !boards;
        if (wasForm && currentMover is { } arrived && entities.GetCompanionEntity() is { } companion)
            Place(companion, arrived.Node.WorldPlace, arrived);
        // Undoes EntityOverlap, so the way out works again once the figure has arrived.
        wayOut?.Reset();
        wayOut = null;
    }

    partial EventTriggerEntity? wayOut { get; set; }

    /// <summary>
    /// Gives the first trigger near the place that leads to another map, or null, in which case
    /// nothing has to give way.
    /// </summary>
    static EventTriggerEntity? WayOutAt(Vector3 place)
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is EventTriggerEntity { Property: PropertyGotoMap } way && way.Node.WorldPlace.IsNear(place))
                return way;
        return null;
    }

    static void Place(FieldEntity companion, Vector3 place, FieldEntity leader)
    {
        companion.Node.WorldPlace = place;
        companion.LookAt(leader.GetNormalizedDirectionVector(), true);
    }

    IEnumerator<Tick> EventTransportationChange(int id)
    {
        var vehicle = entities.GetTransportation(id);
        if (vehicle?.MapObject?.Property is PropertyTransportation { StartTakeoffScriptId: > 0 } property)
        {
            // Boarding a ship may have hidden the player, and the script should find the figure
            // visible.
            entities.GetPlayerEntity()?.VisualParent?.Active = true;
            RequestRunScriptAction?.Invoke(property, property.StartTakeoffScriptId);
            yield break;
        }
        entities.GetCompanionEntity()?.Show(0); // who was aboard is ashore again
        if (vehicle is { IsSymbol: true })
        {
            // Stepped by hand so that each tick of the inner coroutine is passed on to the task
            // that runs this one.
            var aboard = FollowAboard();
            while (aboard.MoveNext())
                yield return aboard.Current;
        }
        else if (vehicle is { Kind: TransportationType.Content } && entities.GetCompanionEntity() is { } companion)
        {
            companion.Hide(kPartingSeconds);
            // Lets the fading of the companion end before the vehicle changes. Time is added after
            // each tick, so with frames of .04 seconds it waits three ticks.
            for (float waited = 0; waited < kPartingSeconds; waited += Clock.Delta)
                yield return Tick.Next;
        }
        map.ChangeTransportation(id, true, false, ViewType.Normal);
        // No vehicle means a wait of 0, and the loop is skipped.
        for (float waited = 0; waited < (vehicle?.transformWaitTime ?? 0); waited += Clock.Delta)
            yield return Tick.Next;
        while (map.IsDuringTakeoffAndLanding)
            yield return Tick.Next;
    }

    /// <summary>The companion hurries after the player, who is inside already, over the cells of the player's last step.</summary>
    IEnumerator<Tick> FollowAboard()
    {
        if (entities.GetCompanionEntity() is null)
            yield break;
        // The player stays hidden until the companion has arrived; without a companion the method
        // has already ended and the player is left alone.
        entities.GetPlayerEntity()?.Hide(0);
        // An earlier walk has to end first, or Follow would start from a place in between.
        while (map.IsMovingCompanion)
            yield return Tick.Next;
        Follow();
        while (map.IsMovingCompanion)
            yield return Tick.Next;
        entities.GetCompanionEntity()?.SetCollisionEnabled(true);
        entities.GetCompanionEntity()?.Hide(0);
        entities.GetPlayerEntity()?.Show(0);
    }

    void Follow()
    {
        // Nothing to walk if either is missing or both stand on the same spot of the flat map.
        if (
            entities.GetCompanionEntity() is not { } companion
            || entities.GetPlayerEntity() is not { } player
            || FieldGround.Flat(companion.Node.WorldPlace) == FieldGround.Flat(player.Node.WorldPlace)
        )
            return;
        companion.SetCollisionEnabled(false);
        // Taken over before MoveTo, so the companion's speed is scaled as the player's is.
        companion.EntityMoveMagnification = player.EntityMoveMagnification;
        // Start and end of the player's last move, so the companion takes the same way and not a
        // straight line.
        companion.MoveTo([player.StartPosition, player.DestPosition], FieldEntityConstants.FieldSpriteSpeedID.Quadruple);
    }

    IEnumerator<Tick> EventTransportationChangeLanding(int id)
    {
        // The vehicle is looked up on every tick; if it is gone, the wait ends.
        for (float waited = 0; waited < (entities.GetTransportation(id)?.transformWaitTime ?? 0); waited += Clock.Delta)
            yield return Tick.Next;
        while (map.IsDuringTakeoffAndLanding)
            yield return Tick.Next;
        // With a landing script, the change of vehicle and the return of the companion are skipped
        // here.
        if (RunsEndOfLanding())
            yield break;
        map.ChangeTransportation(id, true, false, ViewType.Normal);
        map.PlaneBackHomeStartSetup();
        if (entities.GetCompanionEntity() is not { } companion || entities.GetPlayerEntity() is not { } player)
            yield break;
        companion.Show(0);
        // The companion comes out on the player's spot, facing the same way, before the player
        // walks off.
        Place(companion, player.Node.WorldPlace, player);
    }

    /// <summary>A vehicle may have a script for the end of its landing, on some grounds or on all.</summary>
    bool RunsEndOfLanding()
    {
        // An empty list of grounds means all of them. With the list 3 and 5, ground 4 starts no
        // script; without a list it does.
        if (
            entities.GetCurrentTransportation()?.MapObject?.Property is not PropertyTransportation { EndLandingScriptId: > 0 } property
            || property.ConfirmLandingFootIds.Count > 0 && !property.ConfirmLandingFootIds.Contains(GroundBelow())
        )
            return false;
        RequestRunScriptAction?.Invoke(property, property.EndLandingScriptId);
        return true;
    }

    int GroundBelow()
    {
        // With no player the ground counts as 0, which passes a list only if 0 is in it.
        if (entities.GetPlayerEntity() is not { } player)
            return 0;
        var cell = map.ConvertWorldPositionToCellPosition(player.Node.WorldPlace);
        return map.GetCellAttribute(new(cell.X, cell.Y));
    }
}
