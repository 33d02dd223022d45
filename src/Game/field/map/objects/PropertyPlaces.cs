namespace Vorn.Map;

/// <summary>Where one arrives on a map.</summary>
public class PropertyPointIn(MapObjectProperty property) : PropertyEntity(property)
{
    public int LinkObjectId { get; set; } = property.link_object_id;

    /// <summary>The message that names the place.</summary>
    public string TitleId { get; set; } = property.title_id;
    public MapConstants.MapTitleType TitleType { get; set; } = (MapConstants.MapTitleType)property.title_type;
}

/// <summary>Where one comes back to after a teleport.</summary>
public class PropertyTelepoPoint(MapObjectProperty property) : PropertyEntity(property)
{
    /// <summary>The way out that belongs to it.</summary>
    public int GotoEntityId { get; set; } = property.goto_entity_id;
    public int PointInEntityId { get; set; } = property.pointin_entity_id;
}

/// <summary>A mark on the small map.</summary>
public class PropertyMinimapIcon : PropertyEntity
{
    public int IconType { get; set; }
    public bool Enable { get; set; } = true;

    public PropertyMinimapIcon(MapObjectProperty property)
        : base(property)
    {
        (IconType, MyLayer) = (property.minimap_icon_type, -1);
        if (property.direction <= 0)
            Direction = MapConstants.DirectionBitDown;
    }
}

/// <summary>A wall of its own.</summary>
public class PropertyColliderEntity(MapObjectProperty property) : PropertyEntity(property)
{
    public MapConstants.CollisionId CollisionType { get; set; } = (MapConstants.CollisionId)property.collision_type;
    public int ThroughConditionType { get; set; } = property.through_condition_type;
}

/// <summary>A counter over which one can talk, as far as this many cells.</summary>
public class PropertyRelayInteraction(MapObjectProperty property) : PropertyEntity(property)
{
    public int HorizontalCellLimit { get; set; } = property.origin_width / MapConstants.DotPerCell;
    public int VerticalCellLimit { get; set; } = property.origin_height / MapConstants.DotPerCell;
}

/// <summary>A part of the map whose tiles move when they are told to.</summary>
public class PropertyTileAnimRegion(MapObjectProperty property) : PropertyEntity(property)
{
    public bool IsReverse { get; set; } = property.reverse;
    public bool IsLoop { get; set; } = property.is_loop;

    /// <summary>The tiles of all floors move, not only those of its own.</summary>
    public bool AllLayers { get; set; } = property.all_layers ?? true;
}
