using System.Globalization;
using System.Numerics;
using Engine;
namespace Vorn.Map;

/// <summary>What a map says about a thing on it. Each kind of thing has a class of its own, which adds what concerns only it.</summary>
public class PropertyEntity
{
    public int TmeId { get; set; }
    public int ObjectId { get; set; }
    public int ObjectType { get; set; }
    /// <summary>A sum of sides.</summary>
    public int Direction { get; set; }
    public int EntityId { get; set; }
    /// <summary>Pixels from the upper left corner of the map to its own lower left one.</summary>
    public Vector2 TilePosition { get; set; }
    public bool BirdviewPuppet { get; set; }
    public float FlightAltitude { get; set; }
    /// <summary>The floor it belongs to; whoever makes the thing says so.</summary>
    public int MyLayer { get; set; }
    public Vector2 Size { get; set; }
    public Vector3 Pos { get; set; }
    public string Name { get; set; } = "";
    public bool Affected { get; set; }
    /// <summary>The vehicles that it is there for; null for all.</summary>
    public List<int>? TargetTransportationIdList { get; set; }
    public bool VisibleMinimap { get; set; }
    public bool ConfirmLanding { get; set; }

    public PropertyEntity(MapObjectProperty property) => ConvertPropertyToData(property);

    /// <summary>Called once, for the whole class, when it is made.</summary>
    protected virtual void ConvertPropertyToData(MapObjectProperty property)
    {
        (TmeId, ObjectId, ObjectType, EntityId, Name) = (property.TmeId, property.object_id, property.object_type, property.entity_id, property.name);
        (TilePosition, Size, Pos, Direction) = (property.TilePos, new(property.origin_width, property.origin_height), property.pos, property.direction ?? 0);
        (BirdviewPuppet, FlightAltitude) = (property.birdview_puppet, property.flight_altitude_ratio * MapConstants.BirdViewFlightAltitude);
        (Affected, VisibleMinimap, ConfirmLanding) = (property.affected, property.visible_minimap, property.confirm_landing);
        SetTargetTransportationIds(property.target_transportation_ids);
    }

    public void SetTargetTransportationIds(string ids) => TargetTransportationIdList = ids == "" ? null : Numbers(ids);
    public bool CheckIfNeedTargetTransportation() => TargetTransportationIdList != null;
    public bool CheckTargetTransportationIds(int transportationId) => TargetTransportationIdList?.Contains(transportationId) != false;

    private protected static List<int> Numbers(string list) => [.. list.Split(',').Select(n => int.Parse(n, CultureInfo.InvariantCulture))];
    /// <summary>Of things that cover a part of the map: left and upper edge in the world, and size.</summary>
    internal Area WorldArea => new(Pos.X - Size.X / 2, Pos.Y - Size.Y / 2, Size.X, Size.Y);
}
