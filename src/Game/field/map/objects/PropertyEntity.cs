using System.Globalization;
using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>What a map says about a thing on it. Each kind of thing has a class of its own, which adds what concerns only it.</summary>
public class PropertyEntity(MapObjectProperty property)
{
    public int TmeId { get; set; } = property.TmeId;
    public int ObjectId { get; set; } = property.object_id;
    public int ObjectType { get; set; } = property.object_type;

    /// <summary>A sum of sides.</summary>
    public int Direction { get; set; } = property.direction ?? 0;
    public int EntityId { get; set; } = property.entity_id;

    /// <summary>Pixels from the upper left corner of the map to its own lower left one.</summary>
    public Vector2 TilePosition { get; set; } = property.TilePos;
    public bool BirdviewPuppet { get; set; } = property.birdview_puppet;
    public float FlightAltitude { get; set; } = property.flight_altitude_ratio * MapConstants.BirdViewFlightAltitude;

    /// <summary>The floor it belongs to; whoever makes the thing says so.</summary>
    public int MyLayer { get; set; }
    public Vector2 Size { get; set; } = new(property.origin_width, property.origin_height);
    public Vector3 Pos { get; set; } = property.pos;
    public string Name { get; set; } = property.name;
    public bool Affected { get; set; } = property.affected;

    /// <summary>The vehicles that it is there for; null for all.</summary>
    public List<int>? TargetTransportationIdList { get; set; } =
        property.target_transportation_ids == "" ? null : Numbers(property.target_transportation_ids);
    public bool VisibleMinimap { get; set; } = property.visible_minimap;
    public bool ConfirmLanding { get; set; } = property.confirm_landing;

    public bool CheckIfNeedTargetTransportation() => TargetTransportationIdList != null;

    public bool CheckTargetTransportationIds(int transportationId) => TargetTransportationIdList?.Contains(transportationId) != false;

    private protected static List<int> Numbers(string list) => [.. list.Split(',').Select(n => int.Parse(n, CultureInfo.InvariantCulture))];

    /// <summary>Of things that cover a part of the map: left and upper edge in the world, and size.</summary>
    internal Area WorldArea => new(Pos.X - Size.X / 2, Pos.Y - Size.Y / 2, Size.X, Size.Y);
}
