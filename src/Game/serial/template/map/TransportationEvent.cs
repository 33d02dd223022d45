using System.Numerics;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.UI;
using static Vorn.Map.MapConstants;
using Key = System.Input.Key;

namespace Serial.Template.Map;

/// <summary>What happens around vehicles: bodies that woods and rivers half hide, help about keys, and the submarine's two worlds.</summary>
public partial class TransportationEvent : FieldPlugIn
{
    /// <summary>A map, and the one below the water.</summary>
    public readonly record struct SubmarineTransition(int groundMapId, int seabedMapId);

    /// <summary>The submarine's looks above and below.</summary>
    public readonly record struct SubmarineCharacterAssetId(int groundAssetId, int seabedAssetId);

    // Kinds of ground.
    protected virtual int[] RiverFootAttribute => [];
    protected virtual int[] ForestFootAttribute => [];
    public virtual IReadOnlyList<SubmarineTransition> SubmarineTransitionList => [];

    // By vehicle.
    public virtual IReadOnlyDictionary<int, SubmarineCharacterAssetId> SubmarineCharacterAssetIdList { get; } =
        new Dictionary<int, SubmarineCharacterAssetId>();
    public virtual IReadOnlyDictionary<int, int[]> MultipleConfirmLandingFootIds { get; } = new Dictionary<int, int[]>();
    public virtual IReadOnlyDictionary<int, FieldRideOnEntity.RideOnEntityAnimationStructure> RideOnCharaAnimationStructure { get; } =
        new Dictionary<int, FieldRideOnEntity.RideOnEntityAnimationStructure>();

    /// <summary>Vehicles with help of their own about keys.</summary>
    protected virtual int[] NonUpdateKeyHelpTransportationId => [];

    public virtual void Initialize() { }

    /// <summary>A new map: vehicles that wait in the woods are half hidden. The function tells the ground at a place.</summary>
    public virtual void Setup(Func<Vector3, int> getAttributeFunc)
    {
        foreach (var owned in UserDataManager.Instance.OwnedTransportationList)
            if (entityHandle?.GetTransportation(owned.Id) is { Enable: true, MapObject: FieldNonPlayer body } vehicle)
                Hide(body, IsSemiTransparentBody(vehicle.type, getAttributeFunc(body.Node.WorldPlace)));
    }

    /// <summary>True when nothing more is to be done for the landing.</summary>
    public virtual bool OnStartLanding(Func<int, bool> canLandFunc) => false;

    /// <summary>The player changes from one vehicle to another; walking is one, too.</summary>
    public virtual void OnChange(int currentTransportId, int destTransportId, bool skip, int footAttribute)
    {
        if (entityHandle?.GetTransportation(currentTransportId)?.MapObject is FieldNonPlayer left)
            Hide(left, IsSemiTransparentBody(TypeOf(currentTransportId), footAttribute));
        if (Player is { } player)
            Hide(player, IsHidden(TypeOf(destTransportId), footAttribute));
    }

    /// <summary>Who steps into the woods is hidden before the step, who steps out is seen after it. Whoever flies is not touched.</summary>
    public virtual void OnStartMove(int transportId, int frontFootAttribute)
    {
        if (IsHidden(TypeOf(transportId), frontFootAttribute))
            Player?.ConversionSemiTransparentBody();
    }

    public virtual void OnMoveFinished(int transportId, int footAttribute)
    {
        UpdateTransportationKeyHelp(transportId, footAttribute);
        int type = TypeOf(transportId);
        if (!Flies(type) && !IsSemiTransparentBody(type, footAttribute))
            Player?.ConversionOpaqueBody();
    }

    public virtual void OnHitCollider(int transportId) { }

    public virtual void OnTransportationEnabled(int transportId, IInteractiveEntity transportEntity) { }

    public virtual bool IsLandingEvent(int transportationId) => false;

    /// <summary>Vehicles that may stand in the same place; null for none.</summary>
    public virtual IReadOnlyList<int>? GetIgnoreDuplicateTransportationList(int transportationId) => null;

    public virtual bool IsRideOnTransportation(int transportationId, out int frontAssetId, out int overlayAssetId)
    {
        (frontAssetId, overlayAssetId) = (0, 0);
        return false;
    }

    /// <summary>The world is seen from above with this vehicle.</summary>
    public virtual bool ContainsBird(int transportationId) => false;

    public virtual Vector3 SubmarineOffset() => default;

    /// <summary>False when the help was left as it is.</summary>
    public bool UpdateTransportationKeyHelp(int transportId, int footAttribute)
    {
        if (!SystemConfig.Instance.IsTouchGamepadEnabled || NonUpdateKeyHelpTransportationId.Contains(transportId))
            return false;
        int landing = Row(transportId)?.ConfirmLandingFootId ?? 0;
        if (landing != 0 && landing != footAttribute)
            MapUIManager.Instance.SetTransportationKeyHelp("MENU_KEY_HELP_GET_OFF", Key.Action);
        else
            MapUIManager.Instance.SetTransportationKeyHelp(transportId);
        return true;
    }

    /// <summary>The other one of the two maps between which the submarine dives.</summary>
    public int GetSubmarineTransitionMapId(int targetMapId)
    {
        var pair = PairOf(targetMapId);
        return pair.groundMapId == targetMapId ? pair.seabedMapId : pair.groundMapId;
    }

    /// <summary>Also for maps between which nobody dives.</summary>
    public bool IsSeabed(int map)
    {
        foreach (var pair in SubmarineTransitionList)
            if (pair.seabedMapId == map)
                return true;
        return false;
    }

    SubmarineTransition PairOf(int map)
    {
        foreach (var pair in SubmarineTransitionList)
            if (pair.groundMapId == map || pair.seabedMapId == map)
                return pair;
        throw new ArgumentException($"not found ground or seabed map id : targetMapId = {map}");
    }

    public int GetSubmarineCharaAssetId(int transportationId, bool isDiving)
    {
        if (!SubmarineCharacterAssetIdList.TryGetValue(transportationId, out var looks))
            throw new ArgumentException($"not found submarine asset id : transportationId = {transportationId}");
        return isDiving ? looks.seabedAssetId : looks.groundAssetId;
    }

    public bool IsMultipleConfirmLandingFootIds(
        int transportationId,
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out int[]? footIds
    ) => MultipleConfirmLandingFootIds.TryGetValue(transportationId, out footIds);

    public bool IsSemiTransparentBody(int transportationType, int footAttribute) =>
        ForestFootAttribute.Contains(footAttribute)
        || transportationType == (int)TransportationType.YellowKelpar && RiverFootAttribute.Contains(footAttribute);

    FieldCharaEntity? Player => entityHandle?.GetPlayerEntity() as FieldCharaEntity;

    static Vorn.Data.Master.Transportation? Row(int vehicle) => MasterManager.GetData<Vorn.Data.Master.Transportation>(vehicle);

    static int TypeOf(int vehicle) => Row(vehicle)?.TypeId ?? 0;

    static bool Flies(int type) => PlaneTable.Contains((TransportationType)type) || LowFlyingTable.Contains((TransportationType)type);

    bool IsHidden(int type, int ground) => !Flies(type) && IsSemiTransparentBody(type, ground);

    static void Hide(FieldCharaEntity body, bool isHidden)
    {
        if (isHidden)
            body.ConversionSemiTransparentBody();
        else
            body.ConversionOpaqueBody();
    }
}
