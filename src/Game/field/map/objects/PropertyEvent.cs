using Vorn.Data.Master;
namespace Vorn.Map;

/// <summary>A thing that makes something happen: by a step onto it, by a talk, or by a script.</summary>
public class PropertyEvent(MapObjectProperty property) : PropertyEntity(property)
{
    public int ActionId { get; set; }
    /// <summary>What happens, by its name in the master table; null for nothing.</summary>
    public string? ActionName { get; set; }
    public int ScriptId { get; set; }
    public int LinkObjectId { get; set; }
    public int SoundId { get; set; }
    public bool Gimmick { get; set; }
    /// <summary>Walls for those who look for a way, which are open as long as the way leads here.</summary>
    public int IgnoreRouteLinkObjectId { get; set; } = -1;

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (ActionId, ActionName) = (property.action_id, MasterManager.GetData<Data.Master.Action>(property.action_id)?.ActionName);
        (ScriptId, LinkObjectId, SoundId, Gimmick, IgnoreRouteLinkObjectId) = (property.script_id, property.link_object_id, property.se_id, property.gimmick, property.ignore_route_link_object_id);
    }
}

/// <summary>A way to another map.</summary>
public class PropertyGotoMap(MapObjectProperty property) : PropertyEvent(property)
{
    public int MapId { get; set; }
    /// <summary>Group and name of that map; null when there is none.</summary>
    public string? AssetGroupName { get; set; }
    public string? AssetName { get; set; }
    /// <summary>Where one arrives there.</summary>
    public int PointId { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (MapId, PointId) = (property.map_id, property.point_id);
        var map = MasterManager.GetData<Data.Master.Map>(MapId);
        (AssetGroupName, AssetName) = (map?.AssetName, map?.MapName);
    }
}

/// <summary>Something that happens only now and then.</summary>
public class PropertyEventRandom(MapObjectProperty property) : PropertyEvent(property)
{
    public int Percentage { get; set; }
    public int PercentageRate { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (Percentage, PercentageRate) = (property.percentage, property.percentage_rate);
    }
}

/// <summary>A door that opens for those who walk against it.</summary>
public class PropertyOpenTrigger(MapObjectProperty property) : PropertyEvent(property)
{
    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        Direction = property.direction ?? MapConstants.AcceptActionAniwhare;
    }
}

/// <summary>Stairs to another floor.</summary>
public class PropertyToLayer(MapObjectProperty property) : PropertyEvent(property)
{
    /// <summary>A <see cref="MapConstants.ChangeLayer"/>.</summary>
    public int Layer { get; set; }
    public int GetLayerType() => Layer;

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        Layer = property.layer;
    }
}

/// <summary>An area in which figures stand beside their places, on a bridge for example.</summary>
public class PropertyChangeOffset(MapObjectProperty property) : PropertyEvent(property)
{
    public int OffsetX { get; set; }
    public int OffsetY { get; set; }
    public int ShadowOffsetX { get; set; }
    public int ShadowOffsetY { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (OffsetX, OffsetY, ShadowOffsetX, ShadowOffsetY) = (property.offset_x, property.offset_y, property.shadow_offset_x, property.shadow_offset_y);
    }
}
