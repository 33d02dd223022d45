using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Puts up the walls of a map, floor by floor.</summary>
public sealed partial class MapColliderCreator
{
    partial Node? bottomLayerCollisionBase { get; set; }
    partial Node? groundLayerCollisionBase { get; set; }
    partial Node? upperLayerCollisionBase { get; set; }

    public MapColliderCreator(Node root)
    {
        bottomLayerCollisionBase = new("BottomCollision", root);
        groundLayerCollisionBase = new("GroundCollision", root);
        upperLayerCollisionBase = new("UpperCollision", root);
    }

    /// <summary>All walls of a floor; there are none on the ceiling.</summary>
    public Node? GetBaseLayer(Layer layer) =>
        layer switch
        {
            Layer.BottomLayer => bottomLayerCollisionBase,
            Layer.GroundLayer => groundLayerCollisionBase,
            Layer.UpperLayer => upperLayerCollisionBase,
            _ => null,
        };

    /// <summary>Walls that are not enabled let everybody through. The callback gets each group with the object that carries it.</summary>
    public void CreateMapColliders(
        IEnumerable<MapCollisionGroupBase>? groups,
        bool initEnable = true,
        Action<MapCollisionGroupBase, Node>? callback = null
    )
    {
        foreach (var group in groups ?? [])
        {
            if (GetBaseLayer(group.Layer) is not { } floor)
                continue;
            var parts = new Node("collision_parts", floor) { Layer = group.Layer };
            for (int i = 0; i < group.Vertices.Length; i++)
            {
                var node = new Node($"PolygonCollider_{i}", parts) { Layer = group.Layer };
                node.Add<PolygonShape>().Points = group.Vertices[i];
                var wall = node.Add<FieldColliderEntity>();
                wall.Init((int)group.EventIds[i]);
                wall.SetEnable(initEnable);
            }
            callback?.Invoke(group, parts);
        }
    }
}
