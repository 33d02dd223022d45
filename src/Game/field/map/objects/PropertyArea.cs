using System.Numerics;
using Engine;
using Vorn.Entity.Field;
namespace Vorn.Map;

/// <summary>A part of the map.</summary>
public class PropertyAreaObject(MapObjectProperty property) : PropertyEntity(property)
{
    /// <summary>In whole cells, counted from the upper left corner of the map.</summary>
    public Area CellArea { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        CellArea = new(Cells(TilePosition.X), Cells(TilePosition.Y), Cells(Size.X), Cells(Size.Y));
        static float Cells(float pixels) => MathF.Round(pixels / MapConstants.DotPerCell);
    }
}

/// <summary>Where somebody may walk about.</summary>
public class PropertyMoveArea(MapObjectProperty property) : PropertyAreaObject(property)
{
    public Area MoveArea { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        MoveArea = WorldArea;
    }
}

/// <summary>Where no monsters are met.</summary>
public class PropertyNonEncountArea(MapObjectProperty property) : PropertyAreaObject(property);

/// <summary>Where the floor does something.</summary>
public class PropertyGimmick(MapObjectProperty property) : PropertyEntity(property)
{
    public Area GimmickArea { get; set; }
    public bool GimmickEnabled { get; set; }
    public bool AllLayers { get; set; }
    public int LinkObjectId { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (GimmickArea, GimmickEnabled, AllLayers, LinkObjectId) = (WorldArea, property.gimmick_enabled, property.all_layers ?? true, property.link_object_id);
    }
}

/// <summary>A floor that changes after some time.</summary>
public class PropertyTimeSwitchingGimmickArea(MapObjectProperty property) : PropertyGimmick(property)
{
    public float SwitchSeconds { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        SwitchSeconds = property.switch_seconds;
    }
}

/// <summary>A floor on which one slides.</summary>
public class PropertySlidingFloorGimmickArea(MapObjectProperty property) : PropertyGimmick(property)
{
    public Vector2 SlidingDirection { get; set; }
    public string SlidingAnimName { get; set; } = "";
    public FieldEntityConstants.FieldSpriteSpeedID SlidingSpeedID { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (SlidingDirection, SlidingAnimName) = (MapUtility.TransformDirection(property.sliding_direction), property.sliding_anim_name);
        SlidingSpeedID = (FieldEntityConstants.FieldSpriteSpeedID)property.sliding_speed_id;
    }
}

/// <summary>A floor that hurts.</summary>
public class PropertyDamageFloorGimmickArea(MapObjectProperty property) : PropertyGimmick(property)
{
    /// <summary>Its cells, row by row.</summary>
    public List<Vector2> TargetCellList { get; } = [];

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        for (int row = 0; row < property.origin_height / MapConstants.DotPerCell; row++)
            for (int column = 0; column < property.origin_width / MapConstants.DotPerCell; column++)
                TargetCellList.Add(TilePosition / MapConstants.DotPerCell + new Vector2(column, row));
    }
}
