/*
 * Builds the tile meshes through the base class, then moves them to the minimap's render layer and
 * sets its own height to that of the minimap camera's node.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;

namespace Vorn.Map.Renderer;

/// <summary>The tiles as the small map shows them.</summary>
public sealed partial class MinimapViewMapRenderer : BaseMapRenderer
{
    public override void CreateInstance(Vector2 viewSize)
    {
        base.CreateInstance(viewSize);
        Node.Place = Node.Place with { Y = CommonCamera.Instance!.CameraFieldMinimapRT.Node.Place.Y };
    }

    protected override void CreateMapMeshInsideView(FactoryMapBackground factory, MapTileGroupLayerData layer, int slot)
    {
        base.CreateMapMeshInsideView(factory, layer, slot);
        // The base call fills these slots first; one left empty is skipped.
        for (int i = slot; i < slot + InsideViewCountUpNum; i++)
            mainBGLayerMeshList[i]?.Node.Layer = Layer.MinimapRender;
    }
}
