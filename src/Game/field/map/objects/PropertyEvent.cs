using Vorn.Data.Master;

namespace Vorn.Map;

/// <summary>A thing that makes something happen: by a step onto it, by a talk, or by a script.</summary>
public class PropertyEvent(MapObjectProperty property) : PropertyEntity(property)
{
    public int ActionId { get; set; } = property.action_id;

    /// <summary>What happens, by its name in the master table; null for nothing.</summary>
    public string? ActionName { get; set; } = MasterManager.GetData<Data.Master.Action>(property.action_id)?.ActionName;
    public int ScriptId { get; set; } = property.script_id;
    public int LinkObjectId { get; set; } = property.link_object_id;
    public int SoundId { get; set; } = property.se_id;
    public bool Gimmick { get; set; } = property.gimmick;

    /// <summary>Walls for those who look for a way, which are open as long as the way leads here.</summary>
    public int IgnoreRouteLinkObjectId { get; set; } = property.ignore_route_link_object_id;
}

/// <summary>A way to another map.</summary>
public class PropertyGotoMap(MapObjectProperty property) : PropertyEvent(property)
{
    public int MapId { get; set; } = property.map_id;

    /// <summary>Where one arrives there.</summary>
    public int PointId { get; set; } = property.point_id;
}

/// <summary>Something that happens only now and then.</summary>
public class PropertyEventRandom(MapObjectProperty property) : PropertyEvent(property)
{
    public int Percentage { get; set; } = property.percentage;
    public int PercentageRate { get; set; } = property.percentage_rate;
}

/// <summary>A door that opens for those who walk against it, from all sides when nothing is said.</summary>
public class PropertyOpenTrigger : PropertyEvent
{
    public PropertyOpenTrigger(MapObjectProperty property)
        : base(property) => Direction = property.direction ?? MapConstants.AcceptActionAniwhare;
}

/// <summary>Stairs to another floor.</summary>
public class PropertyToLayer(MapObjectProperty property) : PropertyEvent(property)
{
    /// <summary>A <see cref="MapConstants.ChangeLayer"/>.</summary>
    public int Layer { get; set; } = property.layer;

    public int GetLayerType() => Layer;
}

/// <summary>An area in which figures stand beside their places, on a bridge for example.</summary>
public class PropertyChangeOffset(MapObjectProperty property) : PropertyEvent(property)
{
    public int OffsetX { get; set; } = property.offset_x;
    public int OffsetY { get; set; } = property.offset_y;
    public int ShadowOffsetX { get; set; } = property.shadow_offset_x;
    public int ShadowOffsetY { get; set; } = property.shadow_offset_y;
}
