/*
 * Puts the player on a kind of vehicle and moves BirdOffset up or down for those that fly low.
 * GetOn sets move state, speed and collision rule, then either starts a timed rise or reports the
 * change at once. Rise and descent share one set of fields: StartLowFlying fills them, and
 * UpdateEntity calls UpdateTransformLowFlying as long as IsDuringTakeoffAndLanding holds.
 * StartLaning takes the same path with the two heights exchanged.
 */
using Engine;
using Serial;
using Vorn.Map;
using static Vorn.Entity.Field.FieldPlayerConstants;
using Vehicle = Vorn.Map.MapConstants.TransportationType;

namespace Vorn.Entity.Field;

/// Getting on vehicles; some of them rise a little and come down again.
partial class FieldPlayer
{
    const float flyingHeight = 6,
        takeoffSeconds = 1;

    bool lowFlying;
    float lowFlyingTransformElapsedSec,
        lowFlyingTransformRequiredSec,
        startBirdOffsetY,
        endBirdOffsetY;

    public Action? OnTransportationTakeoffFinished { get; set; }
    public Action? OnTransportationLandingFinished { get; set; }

    static MoveState StateOn(Vehicle type) =>
        type switch
        {
            Vehicle.Ship or Vehicle.Submarine => MoveState.Ship,
            Vehicle.Plane or Vehicle.SpecialPlane => MoveState.AirShip,
            Vehicle.LowFlying => MoveState.LowFlying,
            Vehicle.YellowKelpar or Vehicle.BlackKelpar or Vehicle.PartnerKelpar => MoveState.Kelpar,
            _ => MoveState.Walk,
        };

    /// <summary>Moves as fast as a kind of vehicle from now on, or at a speed of its own above 0. In the background it is up at once.</summary>
    public void GetOn(int typeId, float uniqueSpeedScale, bool isBackground)
    {
        var type = (Vehicle)typeId;
        // Checked before anything is changed, so an unknown number leaves the player's state as it
        // was.
        if (!Enum.IsDefined(type))
            throw new ArgumentOutOfRangeException(nameof(typeId), $"transportation type_id of out of range! type_id = {typeId}");
        if (uniqueSpeedScale > 0)
            this.uniqueSpeedScale = uniqueSpeedScale;
        // A speed of its own wins over the kind: a plane with scale 2 becomes Unique, not AirShip,
        // so the next line gives it no DelegateIgnoreHit.
        moveState = uniqueSpeedScale > 0 ? MoveState.Unique : StateOn(type);
        DelegateIgnoreHit = moveState == MoveState.AirShip ? static other => other is not FieldColliderEntity : null; // it flies over them
        VisualParent?.Active = true;
        ChangeEntityMoveMagnificationByCurrentMoveState();
        LoopAnim = SpriteAnimVornField?.PlayingMode == AnimationPlayMode.Loop;

        lowFlying = MapConstants.LowFlyingTable.Contains(type);
        if (lowFlying)
        {
            StartLowFlying(0, flyingHeight, takeoffSeconds);
            // With the full second already counted, the update below clamps its part to 1, lifts
            // the offset to 6 and calls the takeoff callback within this call.
            if (isBackground)
                lowFlyingTransformElapsedSec = takeoffSeconds;
            if (isBackground)
                UpdateTransformLowFlying();
        }
        else
        {
            if (MapConstants.SymbolTable.Contains(type) && !MapConstants.PlaneTable.Contains(type))
                OnTransportationTakeoffFinished?.Invoke();
            else if (MapConstants.SeamlessTable.Contains(type))
                OnTransportationLandingFinished?.Invoke();
            ResetHeight();
        }
        keepMovingIfStop = LoopAnim;
        ResumeLoopAnim();
    }

    public void StartLowFlying(float startOffsetY, float endOffsetY, float requiredSec)
    {
        startBirdOffsetY = startOffsetY;
        endBirdOffsetY = endOffsetY;
        lowFlyingTransformRequiredSec = requiredSec;
        lowFlyingTransformElapsedSec = 0;
        lowFlying = true;
        BirdOffset?.Place = new(0, startOffsetY, 0);
        SetShadowLocalPosition(default);
    }

    /// <summary>
    /// The arguments are read before StartLowFlying overwrites the fields, so a rise from 0 to 6 is
    /// followed by a descent from 6 to 0 in the same time.
    /// </summary>
    public void StartLaning() => StartLowFlying(endBirdOffsetY, startBirdOffsetY, lowFlyingTransformRequiredSec);

    public bool IsDuringTakeoffAndLanding => lowFlying && lowFlyingTransformElapsedSec < lowFlyingTransformRequiredSec;

    public void SetSubmarineOffset() => BirdOffset?.Place = ProviderManager.Instance.TransportationEvent.SubmarineOffset();

    void ResetHeight()
    {
        BirdOffset?.Place = default;
        SetShadowLocalPosition(default);
    }

    void UpdateTransformLowFlying()
    {
        lowFlyingTransformElapsedSec += Clock.Delta;
        // Half a second into a rise of 1 second gives 0.5 and a Y of 3; a late frame is held at
        // the end height.
        float part = Math.Clamp(lowFlyingTransformElapsedSec / lowFlyingTransformRequiredSec, 0, 1);
        if (BirdOffset is { } offset)
            offset.Place = offset.Place with { Y = float.Lerp(startBirdOffsetY, endBirdOffsetY, part) };
        if (part < 1)
            return;
        // The end height tells the two cases apart: 0 is a landing, anything else a takeoff.
        if (endBirdOffsetY != 0)
        {
            OnTransportationTakeoffFinished?.Invoke();
            return;
        }
        ResetHeight();
        OnTransportationLandingFinished?.Invoke();
    }
}
