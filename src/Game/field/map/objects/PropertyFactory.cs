/*
 * Turns the raw records of a map into typed property objects. CreateAll goes through the floors
 * and their records in order and hands each record to Create, which picks the class by
 * object_type. The constructors do the reading and may throw, for example on a list of numbers
 * that can't be parsed. CreateAll catches this for each record by itself, so that one bad record
 * does not cost the map the others.
 */
using Engine;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Gives everything that a designer placed on a map its own class of properties.</summary>
public static class PropertyFactory
{
    /// <summary>Null for what is no thing of its own.</summary>
    public static PropertyEntity? Create(MapObjectProperty property) =>
        (ObjectType)property.object_type switch
        {
            ObjectType.PointIn => new PropertyPointIn(property),
            ObjectType.TileAnimation => new PropertyTileAnimRegion(property),
            ObjectType.Event or ObjectType.SavePoint => new PropertyEvent(property),
            ObjectType.GotoMap => new PropertyGotoMap(property),
            ObjectType.ToLayer => new PropertyToLayer(property),
            ObjectType.Entity => new PropertyDefaultEntity(property),
            ObjectType.NPC or ObjectType.ShopNPC => Npc(property),
            ObjectType.TreasureBox => new PropertyTresureBox(property),
            ObjectType.OpenTrigger => new PropertyOpenTrigger(property),
            ObjectType.AnimEntity => new PropertyDefaultAnimEntity(property),
            ObjectType.EffectEntity => new PropertyEffectEntity(property),
            ObjectType.ScreenEffect => new PropertyScreenEffect(property),
            ObjectType.MoveArea => new PropertyMoveArea(property),
            ObjectType.Polyline => new PropertyPolyline(property),
            ObjectType.ChangeOffset => new PropertyChangeOffset(property),
            ObjectType.RelayInteraction => new PropertyRelayInteraction(property),
            ObjectType.MinimapIcon => new PropertyMinimapIcon(property),
            ObjectType.CollisionEntity => new PropertyColliderEntity(property),
            ObjectType.TelepoPoint => new PropertyTelepoPoint(property),
            ObjectType.TransportationEventAction => new PropertyTransportationEventAction(property),
            ObjectType.IgnoreRoute => new PropertyEntity(property),
            ObjectType.NonEncountArea => new PropertyNonEncountArea(property),
            ObjectType.TimeSwitchingGimmickArea => new PropertyTimeSwitchingGimmickArea(property),
            ObjectType.SlidingFloorGimmickArea => new PropertySlidingFloorGimmickArea(property),
            ObjectType.DamageFloorGimmickArea => new PropertyDamageFloorGimmickArea(property),
            ObjectType.RandomEvent => new PropertyEventRandom(property),
            _ => null,
        };

    /// <summary>Everybody looks like somebody: the first row stands for whoever has no look.</summary>
    static PropertyNpc Npc(MapObjectProperty property)
    {
        // This has to come before the constructor, which reads asset_id at once. Only 0 is
        // replaced; any other number goes through as it is.
        if (property.asset_id == 0)
            property.asset_id = 1;
        return new(property);
    }

    /// <summary>All things of some floors. One that the tables know nothing of is left out, with a line in the log.</summary>
    public static List<PropertyEntity> CreateAll(string mapName, IEnumerable<MapObjectGroupData> floors)
    {
        // Keeps the order of the floors and of the records within each; it is empty, not null,
        // when nothing could be made.
        var all = new List<PropertyEntity>();
        foreach (var floor in floors)
        foreach (var thing in floor.properties)
            try
            {
                // A type without a case in Create ends here without a line in the log. Only an
                // exception is logged, so a new kind of thing needs its case there or it is
                // silently missing.
                if (Create(thing) is not { } property)
                    continue;
                // The constructor of an icon has set its floor to -1, which must survive. The
                // others still have 0 at this point and get the floor of the group they were found
                // in.
                if (property is not PropertyMinimapIcon)
                    property.MyLayer = (int)floor.layer;
                // Reached only when the constructor has run to its end, so nothing half read gets
                // into the list.
                all.Add(property);
            }
            catch (Exception e)
            {
                Log.Error($"The map \"{mapName}\" has no object {thing.TmeId} \"{thing.name}\" on {floor.layerName}: {e.Message}");
            }
        return all;
    }
}
