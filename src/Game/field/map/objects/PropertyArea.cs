using System.Numerics;
using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>A part of the map.</summary>
public class PropertyAreaObject(MapObjectProperty property) : PropertyEntity(property)
{
    /// <summary>In whole cells, counted from the upper left corner of the map.</summary>
    public Area CellArea { get; set; } =
        new(Cells(property.TilePos.X), Cells(property.TilePos.Y), Cells(property.origin_width), Cells(property.origin_height));

    static float Cells(float pixels) => MathF.Round(pixels / MapConstants.DotPerCell);
}

/// <summary>Where somebody may walk about.</summary>
public class PropertyMoveArea(MapObjectProperty property) : PropertyAreaObject(property)
{
    public Area MoveArea => WorldArea;
}

/// <summary>Where no monsters are met.</summary>
public class PropertyNonEncountArea(MapObjectProperty property) : PropertyAreaObject(property);

/// <summary>Where the floor does something.</summary>
public class PropertyGimmick(MapObjectProperty property) : PropertyEntity(property)
{
    public Area GimmickArea => WorldArea;
    public bool GimmickEnabled { get; set; } = property.gimmick_enabled;
    public bool AllLayers { get; set; } = property.all_layers ?? true;
    public int LinkObjectId { get; set; } = property.link_object_id;
}

/// <summary>A floor that changes after some time.</summary>
public class PropertyTimeSwitchingGimmickArea(MapObjectProperty property) : PropertyGimmick(property)
{
    public float SwitchSeconds { get; set; } = property.switch_seconds;
}

/// <summary>A floor on which one slides.</summary>
public class PropertySlidingFloorGimmickArea(MapObjectProperty property) : PropertyGimmick(property)
{
    public Vector2 SlidingDirection { get; set; } = MapUtility.TransformDirection(property.sliding_direction);
    public string SlidingAnimName { get; set; } = property.sliding_anim_name;
    public FieldEntityConstants.FieldSpriteSpeedID SlidingSpeedID { get; set; } =
        (FieldEntityConstants.FieldSpriteSpeedID)property.sliding_speed_id;
}

/// <summary>A floor that hurts.</summary>
public class PropertyDamageFloorGimmickArea(MapObjectProperty property) : PropertyGimmick(property)
{
    /// <summary>Its cells, row by row.</summary>
    public List<Vector2> TargetCellList { get; } =
    [
        .. from row in Enumerable.Range(0, property.origin_height / MapConstants.DotPerCell)
        from column in Enumerable.Range(0, property.origin_width / MapConstants.DotPerCell)
        select property.TilePos / MapConstants.DotPerCell + new Vector2(column, row),
    ];
}
