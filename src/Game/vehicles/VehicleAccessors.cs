using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;
namespace Vorn.Map;

// What the field will do with vehicles, the view from above and floors that hurt. Whoever makes them takes these operations to the others of their interface.

partial interface IMapAccessor
{
    /// <summary>Puts a vehicle of the party somewhere, or takes it away.</summary>
    void TransportationEnabled(int transportationId, bool enable, int stayMapId, Vector2? mapPos, Layer? layer, int? direction, bool isScript) => Vehicles.NotYet();
    void SwitchActiveToAllExistingTransportation(bool active) => Vehicles.NotYet();
    /// <summary>The leader's figure and the view stand on the vehicle.</summary>
    void SetPositionToTransportation(int destTransportationId, bool callScript) => Vehicles.NotYet();

    void ChangeView(ViewType type, bool includeTakeOffOrLanding, bool showShip, float timeScale) => Vehicles.NotYet();
    bool IsDuringTakeoffAndLanding => false;
    /// <summary>From 0 on the ground to 1.</summary>
    float GetBirdviewHeight() => 0;
    void FixedRotateCamera(float heightNormalize) { }

    /// <summary>Which part of the world the small map shows.</summary>
    void SetGpsId(int gpsId) => Vehicles.NotYet();
    /// <summary>Who stands there is hurt as the map says.</summary>
    void DamageFloorExcute(FieldEntity entity, int cellX, int cellY) => Vehicles.NotYet();
    /// <summary>0 forbids all ways out of this map by craft or thing, 2 the simple ones.</summary>
    void AddMovingContentsInInvalidList(int invalidType) => Vehicles.NotYet();

    void StartAirShipAutoManipulate() => Vehicles.NotYet();
    /// <summary>Without a start it begins as things are when it is asked for; so with the height.</summary>
    void AddAirShipAutoChangeRotateTask(float requiredSec, float? startRotate, float addRotate) { }
    void AddAirShipAutoChangeFlightAltitudeTask(float requiredSec, float? startFilightAltitudeRatio, float endFlightAltitudeRatio) { }
    void AddAirShipAutoMoveTask(float requiredSec, Vector2 direction, Speed speedId) { }
}

partial interface IEntityAccessor
{
    /// <summary>Null for a vehicle that the field does not know.</summary>
    TransportationInfo? GetTransportation(int id) => null;
    /// <summary>Null on foot.</summary>
    TransportationInfo? GetCurrentTransportation() => null;
    /// <summary>How high somebody is over the land that is seen from above; 0 while it is not.</summary>
    float GetBirdviewEntityPosition(int entityId) => 0;
    void SetBirdviewEntityPosition(int entityId, float yPos) { }
    /// <summary>Only characters ride.</summary>
    void RideOnTransportation(int entityId, int transportationId) => throw new ArgumentException("Can not ride on transportation!please check transportationId.");
    void RideOutTransportation(int entityId)
    {
        if (GetFieldEntity(entityId) is not FieldCharaEntity rider) throw new ArgumentException("Type is not a character!\nplease check object_type.");
        rider.ReturnRidingCharaAsset();
        rider.RideOut();
    }
}

partial interface IEventAccessor
{
    /// <summary>A mount runs away over these places.</summary>
    void EventEscapeKelpar(FieldEntity kelparEntity, IReadOnlyList<Vector3> moveList) { }
}

static class Vehicles { public static void NotYet([System.Runtime.CompilerServices.CallerMemberName] string what = "") => Log.Info($"{what} is not there yet: the scene goes on without"); }
