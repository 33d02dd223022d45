/*
 * Hands requests about the view from above to the objects that do the work: Flight.View for camera
 * and sky, Flight.Autopilot for steered flights, Flight.Taxi and Vehicles for planes and boarding.
 * It keeps no state of its own. When there is no view, calls through Above do nothing and its
 * getters give 0, so a script need not ask first. The autopilot's Add methods and
 * StartAirShipAutoManipulate work on the same object.
 */
using System.Numerics;
using Vorn.Entity.Field;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// The view from above, for scripts and for those who steer there.
partial class FieldController
{
    /// <summary>
    /// Read anew at each call instead of being kept, so a view that comes or goes is noticed at
    /// once.
    /// </summary>
    BirdViewController? Above => Flight.View;

    public void ChangeView(ViewType type, bool includeTakeOffOrLanding, bool showShip, float timeScale) =>
        Flight.ChangeView(type, includeTakeOffOrLanding, showShip, timeScale);

    public void ChangeTransportationViewType(ViewType transitionViewType) => Flight.ChangeTransportationViewType(transitionViewType);

    /// <summary>
    /// 0 is also the answer without a view, so it does not tell whether one exists.
    /// </summary>
    public float GetBirdviewHeight() => Above?.HeightNormalize ?? 0;

    public void FixedRotateCamera(float heightNormalize) => Above?.FixedRotateCamera(heightNormalize);

    public float GetZAxisRotateBirdCamera() => Above?.Turn ?? 0;

    /// <summary>
    /// MapScrollOffset is read at the moment of the call. Before the frame's scroll update the
    /// angle therefore goes together with the previous offset.
    /// </summary>
    public void SetZAxisRotateBirdCamera(float degAngle) => Above?.SetZAxisRotateBirdCamera(degAngle, MapScrollOffset);

    public void LookUpBirdCamera(float lookupValue) => Above?.LookUpBirdCamera(lookupValue);

    public void BankBirdCamera(float bankValue) => Above?.BankBirdCamera(bankValue);

    public float GetFlightAltitudeFieldOfViewRatio(bool isClamp) => Above?.GetFlightAltitudeFieldOfViewRatio(isClamp) ?? 0;

    public void SetFlightAltitudeAndFieldOfViewRatio(float ratio) => Above?.SetFlightAltitudeAndFieldOfViewRatio(ratio);

    public void SetAirshipFlightAltitudeRatio(float minRatio, float maxRatio) => Above?.SetAirshipFlightAltitudeRatio(minRatio, maxRatio);

    public void UpdateStateSwitchLandable() => Vehicles.UpdateStateSwitchLandable();

    /// <summary>
    /// The id goes to the view as it is. Unlike in RideOnTransportation, the player's number is not
    /// translated here.
    /// </summary>
    public float GetBirdviewEntityPosition(int entityId) => Above?.GetEntityPosition(entityId) ?? 0;

    public void SetBirdviewEntityPosition(int entityId, float yPos) => Above?.SetEntityPosition(entityId, yPos);

    public void SetWorldmapSkybox(string name, bool secondary) => Above?.SetSkyboxSprites(name, secondary);

    public void SetWorldmapSkyboxMaterialParam(string name, float value) => Above?.SetSkyboxMaterialParam(name, value);

    public void FadeToWorldmapSkybox(string name, float seconds) => Above?.FadeToSky(name, seconds);

    public void StartAirShipAutoManipulate() => Flight.Autopilot.StartTask();

    public void AddAirShipAutoChangeRotateTask(float requiredSec, float? startRotate, float addRotate) =>
        Flight.Autopilot.AddChangeRotateTask(requiredSec, startRotate, addRotate);

    /// <summary>
    /// The altitude is given as the ratio to reach, while the turn above is given as an amount to
    /// add. A start of null is handed on as null.
    /// </summary>
    public void AddAirShipAutoChangeFlightAltitudeTask(float requiredSec, float? startFilightAltitudeRatio, float endFlightAltitudeRatio) =>
        Flight.Autopilot.AddChangeFlightAltitudeTask(requiredSec, startFilightAltitudeRatio, endFlightAltitudeRatio);

    public void AddAirShipAutoMoveTask(float requiredSec, Vector2 direction, Speed speedId) =>
        Flight.Autopilot.AddMoveTask(requiredSec, direction, speedId);

    public void PlaneTaxi(FieldEntity moveTargetEntity, Data.RideStationContentData? rideStationContentData)
    {
        // The parameter may be null by its type, but a station is required: without one this
        // throws before the plane is asked to move. Only the station's cell is used.
        if (rideStationContentData is not { } station)
            throw new ArgumentException("ride station data is null!");
        Vehicles.PlaneTaxi(moveTargetEntity, new(station.CellX, station.CellY));
    }

    /// <summary>
    /// Only prepares the return; PlaneBackHome starts it, so this call comes first.
    /// </summary>
    public void PlaneBackHomeStartSetup() => Flight.Taxi.SetupBackHome();

    public void PlaneBackHome() => Flight.Taxi.StartBackHome();

    public void SkipGoBackPlane() => Flight.Taxi.Skip();

    /// <summary>
    /// The entity is found by GetFieldEntity, so the player's number and those of puppets work as
    /// well. If nothing is found, null is handed on.
    /// </summary>
    public void RideOnTransportation(int entityId, int transportationId) =>
        Vehicles.RideOnTransportation(GetFieldEntity(entityId), transportationId);
}
