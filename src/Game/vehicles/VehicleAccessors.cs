using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

partial interface IMapAccessor
{
    /// <summary>The party goes on by this vehicle; below 0 on foot.</summary>
    void ChangeTransportation(int transportationId, bool changeCollisionEnable, bool isBackground, ViewType viewType);

    /// <summary>The present vehicle comes along to another map.</summary>
    void ChangeTransportationStayMap(int mapId);

    /// <summary>Puts a vehicle of the party somewhere, or takes it away.</summary>
    void TransportationEnabled(
        int transportationId,
        bool enable,
        int stayMapId,
        Vector2? mapPos,
        Layer? layer,
        int? direction,
        bool isScript
    );
    void SwitchActiveToAllExistingTransportation(bool active);

    /// <summary>The leader's figure and the view stand on the vehicle.</summary>
    void SetPositionToTransportation(int destTransportationId, bool callScript);
    bool IsDuringTakeoffAndLanding { get; }

    /// <summary>Who stands there is hurt as the map says.</summary>
    void DamageFloorExcute(FieldEntity entity, int cellX, int cellY);

    // The view from above.
    void ChangeView(ViewType type, bool includeTakeOffOrLanding, bool showShip, float timeScale);

    /// <summary>The present vehicle is seen from above from now on, or flat again.</summary>
    void ChangeTransportationViewType(ViewType transitionViewType);

    /// <summary>From 0 on the ground to 1.</summary>
    float GetBirdviewHeight();
    void FixedRotateCamera(float heightNormalize);

    /// <summary>How the map is turned, in degrees from 0 to 360.</summary>
    float GetZAxisRotateBirdCamera();
    void SetZAxisRotateBirdCamera(float degAngle);
    void LookUpBirdCamera(float lookupValue);
    void BankBirdCamera(float bankValue);

    /// <summary>From 0 low to 1 high.</summary>
    float GetFlightAltitudeFieldOfViewRatio(bool isClamp);
    void SetFlightAltitudeAndFieldOfViewRatio(float ratio);
    void SetAirshipFlightAltitudeRatio(float minRatio, float maxRatio);

    /// <summary>The guides and the shadow tell whether one can land here.</summary>
    void UpdateStateSwitchLandable();

    /// <summary>A plane goes to a station by itself. Later it prepares to go home, does so, or is at home at once.</summary>
    void PlaneTaxi(FieldEntity moveTargetEntity, Data.RideStationContentData? rideStationContentData);
    void PlaneBackHomeStartSetup();
    void PlaneBackHome();
    void SkipGoBackPlane();

    /// <summary>Which part of the world the small map shows.</summary>
    void SetGpsId(int gpsId);

    /// <summary>0 forbids all ways out of this map by craft or thing, 2 the simple ones.</summary>
    void AddMovingContentsInInvalidList(int invalidType);

    void StartAirShipAutoManipulate();

    /// <summary>Without a start it begins as things are when it is asked for; so with the height.</summary>
    void AddAirShipAutoChangeRotateTask(float requiredSec, float? startRotate, float addRotate);
    void AddAirShipAutoChangeFlightAltitudeTask(float requiredSec, float? startFilightAltitudeRatio, float endFlightAltitudeRatio);
    void AddAirShipAutoMoveTask(float requiredSec, Vector2 direction, Speed speedId);
}

partial interface IEntityAccessor
{
    /// <summary>Null for a vehicle that the field does not know.</summary>
    TransportationInfo? GetTransportation(int id);
    TransportationInfo? GetCurrentTransportation();

    /// <summary>How high somebody is over the land that is seen from above; 0 while it is not.</summary>
    float GetBirdviewEntityPosition(int entityId);
    void SetBirdviewEntityPosition(int entityId, float yPos);

    /// <summary>Only characters ride, and only what is ridden.</summary>
    void RideOnTransportation(int entityId, int transportationId);
    void RideOutTransportation(int entityId)
    {
        if (GetFieldEntity(entityId) is not FieldCharaEntity rider)
            throw new ArgumentException("Type is not a character!\nplease check object_type.");
        rider.ReturnRidingCharaAsset();
        rider.RideOut();
    }
}

partial interface IEventAccessor
{
    /// <summary>The player acts on a vehicle that waits.</summary>
    void EventTransportationTalk(PropertyTransportation property, FieldEntity entity);

    /// <summary>The player walks onto one, or off it.</summary>
    void EventTransportation(int transportId, FieldEntity entity, Vector3 destPosition);
    void EventTransportationLanding(int transportId, FieldEntity entity, Vector3 destPosition);

    /// <summary>The vehicle does what its script says.</summary>
    void EventTransportationRunOtherScript(PropertyTransportation? property, int scriptId);

    // Between the sea and its floor, at the same cell.
    void EventTransportationDiving(int destMapId, Vector3 cellPosition, int submarineId, FieldSpriteEntity submarine);
    void EventTransportationSurface(int destMapId, Vector3 cellPosition, int submarineId, FieldSpriteEntity submarine);
    void SetSubmarineController(SubmarineController? submarine);

    /// <summary>For vehicles that are seen from near and from above.</summary>
    void EventChangeTransportationViewType(ViewType transitionViewType);

    /// <summary>A mount runs away over these places.</summary>
    void EventEscapeKelpar(FieldEntity kelparEntity, IReadOnlyList<Vector3> moveList);

    /// <summary>The party is getting on or off.</summary>
    bool IsTransportationRunningAction { get; }
}
