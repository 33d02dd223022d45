using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>The walls of a layer: the outline of each in the world, and its shape of wall.</summary>
public abstract class MapCollisionGroupBase(MapConstants.CollisionId[] eventIds, Vector2[][] vertices, Layer layer)
{
    public MapConstants.CollisionId[] EventIds => eventIds;
    public Vector2[][] Vertices => vertices;
    public Layer Layer => layer;
}

/// <summary>The walls of a floor, for those who walk.</summary>
public sealed class MapCollisionGroupData(MapConstants.CollisionId[] eventIds, Vector2[][] vertices, Layer layer, string layerName)
    : MapCollisionGroupBase(eventIds, vertices, layer)
{
    public string LayerName => layerName;
}

/// <summary>What stops a kind of vehicle, by its row of the vehicles' groups.</summary>
public sealed class MapCollisionTransportation(MapConstants.CollisionId[] eventIds, Vector2[][] vertices, int id)
    : MapCollisionGroupBase(eventIds, vertices, Layer.GroundLayer)
{
    public int Id => id;
}
