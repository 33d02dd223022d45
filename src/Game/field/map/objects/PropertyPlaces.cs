namespace Vorn.Map;

/// <summary>Where one arrives on a map.</summary>
public class PropertyPointIn(MapObjectProperty property) : PropertyEntity(property)
{
    public int LinkObjectId { get; set; }
    /// <summary>The message that names the place.</summary>
    public string TitleId { get; set; } = "";
    public MapConstants.MapTitleType TitleType { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (LinkObjectId, TitleId, TitleType) = (property.link_object_id, property.title_id, (MapConstants.MapTitleType)property.title_type);
    }
}

/// <summary>Where one comes back to after a teleport.</summary>
public class PropertyTelepoPoint(MapObjectProperty property) : PropertyEntity(property)
{
    /// <summary>The way out that belongs to it.</summary>
    public int GotoEntityId { get; set; }
    public int PointInEntityId { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (GotoEntityId, PointInEntityId) = (property.goto_entity_id, property.pointin_entity_id);
    }
}

/// <summary>A mark on the small map.</summary>
public class PropertyMinimapIcon(MapObjectProperty property) : PropertyEntity(property)
{
    public int IconType { get; set; }
    public bool Enable { get; set; } = true;

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (IconType, MyLayer) = (property.minimap_icon_type, -1);
        if (property.direction <= 0) Direction = MapConstants.DirectionBitDown;
    }
}

/// <summary>A wall of its own.</summary>
public class PropertyColliderEntity(MapObjectProperty property) : PropertyEntity(property)
{
    public MapConstants.CollisionId CollisionType { get; set; }
    public int ThroughConditionType { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (CollisionType, ThroughConditionType) = ((MapConstants.CollisionId)property.collision_type, property.through_condition_type);
    }
}

/// <summary>A counter over which one can talk, as far as this many cells.</summary>
public class PropertyRelayInteraction(MapObjectProperty property) : PropertyEntity(property)
{
    public int HorizontalCellLimit { get; set; }
    public int VerticalCellLimit { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (HorizontalCellLimit, VerticalCellLimit) = (property.origin_width / MapConstants.DotPerCell, property.origin_height / MapConstants.DotPerCell);
    }
}

/// <summary>A part of the map whose tiles move when they are told to.</summary>
public class PropertyTileAnimRegion(MapObjectProperty property) : PropertyEntity(property)
{
    public bool IsReverse { get; set; }
    public bool IsLoop { get; set; }
    /// <summary>The tiles of all floors move, not only those of its own.</summary>
    public bool AllLayers { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (IsReverse, IsLoop, AllLayers) = (property.reverse, property.is_loop, property.all_layers ?? true);
    }
}
