/*
 * Draws the water tiles of a map into one texture for each of four layers, through that layer's
 * own camera. Setup builds the meshes at the size of the whole map, shows one layer at a time
 * while its camera draws, and then switches the node off.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Map.Custom;

namespace Vorn.Map.Renderer;

/// <summary>Takes a picture of each layer of water, once for a map. The water shader makes the water from it.</summary>
public sealed partial class WaterViewMapRenderer : BaseMapRenderer
{
    protected override int InsideViewCountUpNum => 1;

    protected override IEnumerable<MapTileGroupLayerData> ExtractUseLayerDataList(IEnumerable<MapTileGroupLayerData> layers) =>
        layers.Where(l => IsTiles(l) && IsWater(l));

    public override void Setup(MapModel mapModel, FactoryMapBackground factory, MapCustomProperties? customProperties)
    {
        bool hasWater = mapModel.AssetData.TileInfo!.MapTileGroupData.IsExistWaterLayer;
        var range = mapModel.AssetData.MapRange;
        var size = new Vector2(range.width, range.height) * MapConstants.DotPerCell;
        if (hasWater)
        {
            Node.Active = true;
            base.Setup(mapModel, factory, null);
            ChangeMapViewSize(size, Vector3.Zero, true);
        }
        var (horizontal, vertical) = mapModel.GetIsLoop();
        for (int layer = 0; layer < 4; layer++)
        {
            // Only the layer being drawn stays on, so that no other water gets into its picture.
            // The loop runs for a map without water too, because PreRender then removes the
            // pictures left by an earlier map.
            for (int other = 0; other < 4; other++)
                SetLayerEnable(other, other == layer);
            PreRender((int)size.X, (int)size.Y, layer, hasWater && Find(layer, 0) != null, horizontal || vertical);
        }
        Node.Active = false;
    }

    protected override void CreateMapMeshInsideView(FactoryMapBackground factory, MapTileGroupLayerData layer, int slot)
    {
        base.CreateMapMeshInsideView(factory, layer, slot);
        // The base call has to come first, since it puts the mesh into this slot.
        var mesh = mainBGLayerMeshList[slot]!;
        mesh.Material.Use(Shader.Named("Vorn/MapWaterLayerShader"));
        mesh.Node.Layer = Layer.Water;
    }

    /// <summary>The picture of a large map is large, so there is none of a layer without water.</summary>
    static void PreRender(int width, int height, int layer, bool exists, bool repeat)
    {
        var camera = CommonCamera.Instance!.GetWaterLayerCamera(layer);
        if (!exists)
        {
            camera.Target?.Destroy();
            camera.Target = null;
            return;
        }
        // An existing target is remade at the new size instead of being replaced.
        if (camera.Target is { } target)
            target.Remake(width, height);
        else
            target = camera.Target = new($"Water {layer}", width, height);
        target.Wrap = repeat ? Wrap.Repeat : Wrap.Clamp;
        // Half the height in pixels makes one unit one pixel: a map 1280 high gives 640.
        camera.HalfHeight = height / 2f;
        camera.Draw();
    }
}
