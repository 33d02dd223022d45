/*
 * Runs the two halves of a dive or a rise as a state machine that UpdateController moves on each
 * frame. A dive plays its animation and stops at WaitGotoSeabed until ResumeDiving sinks the
 * vehicle on the other side; a rise climbs first, stops at WaitGotoGround, and plays its animation
 * after ResumeSurface. Both end in None, where the vehicle is let go. Init comes before all else,
 * and the caller changes the map while one of the waiting states holds.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Systems;

namespace Vorn.Map;

/// <summary>What is seen of a dive, and of coming up again, on both sides of the change between the sea and its floor.</summary>
public sealed partial class SubmarineController
{
    public enum State
    {
        None,
        PlayDivingAnimation,
        WaitGotoSeabed,
        Diving,
        Surface,
        WaitGotoGround,
        PlaySurfaceAnimation,
    }

    public const float RequiredSeconds = 1.5f;
    /// <summary>
    /// The height at which a dive enters over the sea floor. It sinks from here by depth to the
    /// usual flight altitude, and a rise goes the same way back.
    /// </summary>
    const float MaxFlightAltitude = 192,
        depth = MaxFlightAltitude - MapConstants.BirdViewFlightAltitude;
    const string AnimationKeyDiving = "Diving",
        AnimationKeySurface = "Surface";
    static readonly Vector2 left = -Vector2.UnitX;

    readonly StateMachine<State> transportState = new();
    float elapsedSeconds;
    partial FieldSpriteEntity? submarineEntity { get; set; }
    partial BirdViewController? birdViewController { get; set; }

    public bool IsFinished => transportState.Current == State.None;
    public bool IsWaitDiving => transportState.Current == State.WaitGotoSeabed;
    public bool IsWaitSurface => transportState.Current == State.WaitGotoGround;
    /// <summary>
    /// Not clamped, so it can pass 1: 1.6 seconds give about 1.07. It keeps its last value until
    /// Diving or Surface is entered again.
    /// </summary>
    public float ElapsedRatio => elapsedSeconds / RequiredSeconds;

    public void Init(BirdViewController birdViewController)
    {
        this.birdViewController = birdViewController;
        transportState.Add(State.None, Finish);
        transportState.Add(
            State.PlayDivingAnimation,
            () => Play(AnimationKeyDiving, State.WaitGotoSeabed),
            () => Await(State.WaitGotoSeabed)
        );
        transportState.Add(State.WaitGotoSeabed);
        transportState.Add(State.Diving, InitDiving, () => Travel(MaxFlightAltitude, -depth, State.None));
        transportState.Add(
            State.Surface,
            () => elapsedSeconds = 0,
            () => Travel(MapConstants.BirdViewFlightAltitude, depth, State.WaitGotoGround)
        );
        transportState.Add(State.WaitGotoGround);
        transportState.Add(State.PlaySurfaceAnimation, () => Play(AnimationKeySurface, State.None), () => Await(State.None));
        // Makes IsFinished true before the first ride; Finish finds no vehicle then and does
        // nothing to one.
        transportState.Change(State.None);
    }

    public void StartDiving(FieldSpriteEntity submarine) => Start(submarine, State.PlayDivingAnimation);

    public void StartSurface(FieldSpriteEntity submarine) => Start(submarine, State.Surface);

    void Start(FieldSpriteEntity submarine, State first)
    {
        submarineEntity = submarine;
        // Turns the vehicle only if its direction is off by 0.00001 or more, so one that faces
        // left already keeps its running animation.
        if (Vector2.DistanceSquared(submarine.GetNormalizedDirectionVector(), left) >= 1e-10f)
        {
            submarine.LookAt(left, true);
            PlayMoving(left);
        }
        transportState.Change(first);
    }

    public void ResumeDiving() => transportState.Change(State.Diving);

    public void ResumeSurface() => transportState.Change(State.PlaySurfaceAnimation);

    public void UpdateController() => transportState.Update();

    void PlayMoving(Vector2 direction) => submarineEntity?.PlayMovingAnim(submarineEntity.GetMovingAnimName(direction));

    /// <summary>One without such an animation goes on at once.</summary>
    void Play(string animation, State next)
    {
        // The change may come from within the entry of the current state, so the wait for an
        // animation that never started is skipped.
        if (submarineEntity is { } submarine && submarine.ContainsAnimationKey(animation))
            submarine.PlayAnimation(animation);
        else
            transportState.Change(next);
    }

    void Await(State next)
    {
        // Goes on as well when the vehicle is gone, so the machine cannot hang here.
        if (submarineEntity is not { IsPlayingAnim: true })
            transportState.Change(next);
    }

    void InitDiving()
    {
        elapsedSeconds = 0;
        PlayMoving(left);
    }

    void Travel(float from, float by, State next)
    {
        elapsedSeconds += Clock.Delta;
        // The clamp makes the last step end exactly at from + by, even if the frame runs past the
        // time. After .75 of 1.5 seconds the vehicle is half way.
        birdViewController?.SetAirshipFlightAltitude(from + by * Math.Clamp(ElapsedRatio, 0, 1));
        if (elapsedSeconds > RequiredSeconds)
            transportState.Change(next);
    }

    void Finish()
    {
        // Back to the moving pictures for its present direction; this needs submarineEntity, so it
        // is cleared only afterwards.
        if (submarineEntity is { } submarine)
            PlayMoving(submarine.GetNormalizedDirectionVector());
        submarineEntity = null;
    }

    public void Destroy()
    {
        (submarineEntity, birdViewController) = (null, null);
        transportState.Destroy();
    }
}
