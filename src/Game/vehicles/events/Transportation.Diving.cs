/*
 * Takes a vehicle to another map in three tasks that run in order: Leave shows the first half of
 * the dive or rise and fades out, the middle task asks for the map, and Arrive shows the second
 * half and fades in. SubmarineController does the motion and has to be updated each frame
 * meanwhile, since both coroutines only watch its states and its ratio.
 */
using System.Fade;
using System.Numerics;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map.Event;

/// Between the sea and its floor: the vehicle goes down, the map changes behind a black screen, and it arrives at the same cell.
partial class Transportation
{
    const float kSurfaceFadeSeconds = 1,
        kDiveShown = .2f,
        kSurfaceHidden = .4f;

    /// <summary>Leads to another map.</summary>
    public Action<LoadData>? GotoMapAction { get; set; }
    public SubmarineController? Submarine { get; set; }

    public void EventTransportationDiving(int destMapId, Vector3 cellPosition, int submarineId, FieldSpriteEntity submarine) =>
        Change(destMapId, cellPosition, submarineId, submarine, isDive: true);

    public void EventTransportationSurface(int destMapId, Vector3 cellPosition, int submarineId, FieldSpriteEntity submarine) =>
        Change(destMapId, cellPosition, submarineId, submarine, isDive: false);

    void Change(int destMapId, Vector3 cell, int submarineId, FieldSpriteEntity vehicle, bool isDive)
    {
        // A second request during a ride, or one without a controller, is dropped without a word.
        if (scene.CurrentState() == State.Transport || Submarine is not { } submarine)
            return;
        scene.ChangeState(State.Transport);
        currentTask = EventProcedure.RequestInOrder(
            scene,
            TaskManager.CreateTask(Leave(submarine, vehicle, isDive)),
            TaskManager.CreateTask(() =>
            {
                var floor = vehicle.Node.Layer;
                // Enters the vehicle on the target map at this cell, facing left as
                // SubmarineController turns it, before the load is asked for.
                map.TransportationEnabled(submarineId, true, destMapId, new(cell.X, cell.Y), floor, MapConstants.DirectionBitLeft, false);
                var request = new LoadData();
                request.NextMapData(destMapId, cell, submarineId, MapConstants.DirectionBitLeft, isDive ? ViewType.Bird : ViewType.Normal);
                // The land has no name but that of the whole area; the floor of the sea has one.
                UserDataManager.Instance.CurrentLocation = isDive ? MasterManager.GetData<Data.Master.Map>(destMapId)?.MapTitle ?? "" : "";
                // The handler has to lead to State.Player on the new map, because Arrive waits for
                // it.
                GotoMapAction?.Invoke(request);
                return true;
            }),
            TaskManager.CreateTask(Arrive(submarine, isDive))
        );
    }

    static IEnumerator<Tick> Leave(SubmarineController submarine, FieldSpriteEntity vehicle, bool isDive)
    {
        if (isDive)
            submarine.StartDiving(vehicle);
        else
            submarine.StartSurface(vehicle);
        // A rise fades while it still climbs: .4 of 1.5 seconds is .6, and with a fade of 1 second
        // the screen is black at about 1.6, just after the climb ends.
        while (isDive ? !submarine.IsWaitDiving : submarine.ElapsedRatio < kSurfaceHidden)
            yield return Tick.Next;
        FadeManager.Instance?.FadeOut(isDive ? kFadeSeconds : kSurfaceFadeSeconds);
        // Waits for the black screen and, on a rise, for the end of the climb too. Without a
        // FadeManager the first test is false and holds nothing up.
        while (FadeManager.Instance?.IsStateFadeOut() == false || !isDive && !submarine.IsWaitSurface)
            yield return Tick.Next;
    }

    /// <summary>On the other map.</summary>
    IEnumerator<Tick> Arrive(SubmarineController submarine, bool isDive)
    {
        while (scene.CurrentState() != State.Player)
            yield return Tick.Next;
        // Loading gave control back to the player; this takes it away again until the arrival is
        // over.
        scene.ChangeState(State.Transport);
        if (isDive)
            submarine.ResumeDiving();
        else
            submarine.ResumeSurface();
        // The first .3 seconds of the descent pass in the dark.
        while (isDive && submarine.ElapsedRatio < kDiveShown)
            yield return Tick.Next;
        FadeManager.Instance?.FadeIn(kFadeSeconds);
        while (FadeManager.Instance?.IsFadeFinish() == false || !submarine.IsFinished)
            yield return Tick.Next;
        // A dive returns control without asking for a landing script. After a rise, a script that
        // was started decides about the state itself.
        if (isDive || !RunsEndOfLanding())
            scene.ChangeState(State.Player);
    }
}
