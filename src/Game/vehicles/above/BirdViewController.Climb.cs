/*
 * Takes the view from above between ground and height with two state machines: one for who uses
 * the view (nobody, a scene or a vehicle), one for the stage of the flight. The Start methods
 * change the view mode first and the flight state second, whose entry method loads elapsedSeconds
 * and signValue. UpdateClimb moves the time by that sign and spreads it over camera, sound, flyers
 * and buildings, until it changes to Operation at the top or Ground at the bottom. Those two
 * states stop the climb and call back; EndMode returns to the flat view.
 */
using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// Up and down: one second from the flat view to the height, or back.
partial class BirdViewController
{
    /// <summary>
    /// A time scale of 2 halves the time.
    /// </summary>
    float ClimbSeconds => TakesToRotateSeconds / rotateTimeScale;

    void CreateStates()
    {
        stateMachine.Add(ViewMode.None, InitNone);
        stateMachine.Add(ViewMode.Event, InitEvent);
        stateMachine.Add(ViewMode.Transportation, InitTransportation);
        transportState.Add(TransportationState.Idle);
        transportState.Add(TransportationState.Takeoff, () => Leave(skipsAnimation: false));
        transportState.Add(TransportationState.TakeoffSkip, () => Leave(skipsAnimation: true));
        transportState.Add(TransportationState.Landing, InitLanding);
        // The only state here with an update of its own; takeoff and landing are moved on by
        // UpdateClimb.
        transportState.Add(TransportationState.LowerAltitude, InitLowerAltitude, UpdateLowerAltitude);
        transportState.Add(TransportationState.Operation, InitOperation);
        transportState.Add(TransportationState.Ground, InitGround);
    }

    void InitNone()
    {
        // A sign of 0 keeps UpdateClimb from moving anything. The field of view that a landing has
        // stored gives way to lerpRightFov for the next takeoff.
        signValue = bank = 0;
        cruisingFov = lerpRightFov;
        SetZAxisRotateBirdCamera(0, default);
        LookUpBirdCamera(0);
        Settle(0);
        airShip.ShadowEntity?.Hide(0);
        SetChildrenActivation(false);
        RemovePerspectiveTransformEntityAll();
    }

    void InitEvent()
    {
        SetChildrenActivation(true);
        airShip.TargetEntity?.Hide(0);
        airShip.ShadowEntity?.Hide(0);
    }

    void InitTransportation()
    {
        SetChildrenActivation(true);
        airShip.TargetEntity?.Show(0);
        airShip.ShadowEntity?.Show(0);
        ChangeAllTextureFilterMode();
    }

    /// <summary>Everything as it is on the ground or at the height, with those who fly at the end of their way.</summary>
    void Settle(float normalized)
    {
        HeightNormalize = normalized;
        RotateCamera(normalized);
        airShip.UpdateFlightAltitude(normalized);
        foreach (var puppet in puppetList)
            puppet.UpdateFlightAltitude(normalized);
        ShowHeight(normalized);
    }

    public void StartEvent(ViewMode viewMode)
    {
        stateMachine.Change(viewMode);
        // No time scale is needed, since a skipped takeoff begins at its end.
        transportState.Change(TransportationState.TakeoffSkip);
    }

    public void StartEventTakeOff(ViewMode viewMode, float timeScale)
    {
        rotateTimeScale = timeScale;
        stateMachine.Change(viewMode);
        transportState.Change(TransportationState.Takeoff);
    }

    public void StartEventLanding(ViewMode viewMode, float timeScale)
    {
        (limitCamraRotation, rotateTimeScale) = (false, timeScale);
        stateMachine.Change(viewMode);
        transportState.Change(TransportationState.Landing);
    }

    public void StartTransportTakeOff(bool animationSkip, float timeScale)
    {
        rotateTimeScale = timeScale;
        stateMachine.Change(ViewMode.Transportation);
        transportState.Change(animationSkip ? TransportationState.TakeoffSkip : TransportationState.Takeoff);
    }

    /// <summary>Where one can't land, it goes down only a little way, and up again.</summary>
    public void StartTransportLanding(bool canLanding, float timeScale)
    {
        (limitCamraRotation, rotateTimeScale) = (!canLanding, timeScale);
        stateMachine.Change(ViewMode.Transportation);
        // A field of view wider than both ends of the climb is first narrowed in LowerAltitude,
        // which goes on to Landing by itself. canLanding has no part in this choice; it only sets
        // limitCamraRotation.
        transportState.Change(
            Eye.FieldOfView > Math.Max(lerpRightFov, lerpLeftFov) ? TransportationState.LowerAltitude : TransportationState.Landing
        );
    }

    /// <summary>Back to the flat view.</summary>
    public void EndMode()
    {
        stateMachine.Change(ViewMode.None);
        foreach (var puppet in puppetList)
            puppet.SetupNormalView();
    }

    /// <summary>
    /// With a skip the time starts at its end, so the next UpdateClimb goes straight on to
    /// Operation; otherwise it runs up from 0.
    /// </summary>
    void Leave(bool skipsAnimation)
    {
        (elapsedSeconds, signValue, HeightNormalize) = skipsAnimation ? (ClimbSeconds, 1, 1) : (0, 1, 0);
        SetEnvorimentSoundEffectPitch(HeightNormalize);
        airShip.StartTakeOff(skipsAnimation, ClimbSeconds);
        BuildingSetup();
        foreach (var puppet in puppetList)
            puppet.StartTakeOff(skipsAnimation, ClimbSeconds);
        if (airShip.TargetEntity is { } flyer)
            flyer.LookAt(rules.ConvertTakeoffDirection(flyer.GetNormalizedDirectionVector()), false);
        Eye.FieldOfView = skipsAnimation ? cruisingFov : lerpLeftFov;
        SetZAxisRotateBirdCamera(skipsAnimation ? 0 : cruisingTurn * HeightNormalize, default);
    }

    /// <summary>
    /// Plays the climb backwards from the view as it is now, so the present field of view and turn
    /// become the upper end. The turn is stored with a sign to go back the short way: 270 becomes
    /// -90, and half way down the map stands at -45.
    /// </summary>
    void InitLanding()
    {
        (elapsedSeconds, signValue, HeightNormalize) = (ClimbSeconds, -1, 1);
        (cruisingFov, cruisingTurn) = (Eye.FieldOfView, Turn > 180 ? Turn - 360 : Turn);
        SetEnvorimentSoundEffectPitch(1);
        airShip.StartLanding(ClimbSeconds);
        LookUpBirdCamera(0);
        BankBirdCamera(0);
        foreach (var puppet in puppetList)
            puppet.StartLanding(ClimbSeconds);
    }

    void InitLowerAltitude()
    {
        LookUpBirdCamera(0);
        BankBirdCamera(0);
        (airShip.TargetEntity as FieldSpriteEntity)?.PlayAnimation("Default");
    }

    void UpdateLowerAltitude()
    {
        float limit = Math.Max(lerpRightFov, lerpLeftFov);
        // One unit goes with each call, whatever the frame time. Math.Max stops exactly at the
        // limit, so the test below is sure to be met.
        Eye.FieldOfView = Math.Max(limit, Eye.FieldOfView - 1);
        SetFlightAltitudeAndFieldOfViewRatio(GetFlightAltitudeFieldOfViewRatio(false));
        if (Eye.FieldOfView <= limit)
            transportState.Change(TransportationState.Landing);
    }

    void InitOperation()
    {
        signValue = 0;
        SetEnvorimentSoundEffectPitch(1);
        Settle(1);
        SetFlightAltitudeAndFieldOfViewRatio(GetFlightAltitudeFieldOfViewRatio(false));
        // Called last, so that whoever listens finds the climb stopped and the height settled.
        onFinishedTakeOffCallback?.Invoke();
    }

    void InitGround()
    {
        signValue = 0;
        SetEnvorimentSoundEffectPitch(0);
        Settle(0);
        // The mode is only reported here; this state does not leave it, which is the work of
        // EndMode.
        onFinishedLandingCallback?.Invoke(GetCurrentMode());
    }

    /// <summary>The camera follows the time evenly; those who fly rise late and sink early.</summary>
    void UpdateClimb()
    {
        float whole = ClimbSeconds;
        // The end is tested before the time moves, so the frame that reaches it is still carried
        // out in full and the state changes on the next call. With 1 second and frames of .25, the
        // fourth call reaches 1 and the fifth goes to Operation.
        if (signValue < 0 && elapsedSeconds <= 0)
            transportState.Change(TransportationState.Ground);
        else if (signValue > 0 && elapsedSeconds >= whole)
            transportState.Change(TransportationState.Operation);
        if (signValue == 0)
            return;
        elapsedSeconds = Math.Clamp(elapsedSeconds + Clock.Delta * signValue, 0, whole);
        float part = HeightNormalize = elapsedSeconds / whole;
        Eye.FieldOfView = float.Lerp(lerpLeftFov, cruisingFov, part);
        SetEnvorimentSoundEffectPitch(part);
        SetZAxisRotateBirdCamera(cruisingTurn * part, default);
        RotateCamera(part);
        float risen = Math.Clamp(birdPuppetEasingFunc(part), 0, 1);
        // The ship rises only to its share of the altitude ratio, while the others in puppetList
        // take the eased height alone.
        airShip.UpdateFlightAltitude(risen * GetFlightAltitudeFieldOfViewRatio(true));
        foreach (var puppet in puppetList)
            puppet.UpdateFlightAltitude(risen);
        ShowHeight(part);
        foreach (var building in buildingEntityList)
            (building as Entity.Field.IBuildingEntity)?.SetFogRatio(part);
    }
}
