using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Belongs to a way out of the map: where one comes back to after a teleport.</summary>
public sealed partial class TelepoPointData
{
    readonly int mapId;
    readonly PropertyTelepoPoint property;

    /// <summary>Where one arrives then.</summary>
    public partial FieldEntity? PointInEntity { get; private set; }

    public TelepoPointData(int mapId, PropertyTelepoPoint property, FieldEntity? pointInEntity) =>
        (this.mapId, this.property, PointInEntity) = (mapId, property, pointInEntity);

    public bool ComparisonGotoMapEntityId(int entityId) => entityId == property.GotoEntityId;

    public TelepoCacheItem? CreateCacheItem() => PointInEntity?.Property is { } point ? new(mapId, point.ObjectId) : null;
}
