/*
 * Builds the mesh that shows the ground and bends its rows into a wave. CreateInstance must run
 * first; until then the methods that change the mesh do nothing. UpdateRaster advances the phase
 * and rewrites the points, while ResetRaster lays them straight again.
 */
using Engine;

namespace Vorn.Battle;

/// <summary>The picture of the ground, on rows that can wave.</summary>
public sealed partial class RasterAnimation : Component
{
    const int width = 512,
        height = 256;
    static readonly Prop subTex = "_SubTex";

    RasterStatus rasterStatus = new();
    float startDegree;

    partial Mesh? mesh { get; set; }
    public partial MeshView MeshRenderer { get; set; }
    public Material Material
    {
        get => MeshRenderer.Material;
        set => MeshRenderer.Material = value;
    }

    public void CreateInstance()
    {
        mesh = new("battle ground");
        // Sized before the arrays are filled, as both counts depend on the number of rows.
        mesh.Resize(MeshRendererLogic.CountPoints(height), MeshRendererLogic.CountTriangles(height));
        MeshRendererLogic.CreateUv(mesh.Uv, height);
        MeshRendererLogic.CreateTrianges(mesh.Triangles, height);
        ResetRaster();
        MeshRenderer.Mesh = mesh;
    }

    public void SetRasterStatus(RasterStatus status) => rasterStatus = status;

    public void UpdateRaster()
    {
        if (!Enabled || mesh is null)
            return;
        // With a speed of 90 the phase has grown by 45 after half a second. ResetRaster does not
        // set it back, so a later wave goes on from there.
        startDegree += rasterStatus.speed * Clock.Delta;
        MeshRendererLogic.UpdateVertices(mesh.Points, width, height, startDegree, rasterStatus.frequency, rasterStatus.amplitude, default);
    }

    public void ResetRaster()
    {
        if (mesh != null)
            MeshRendererLogic.CreateVertices(mesh.Points, width, height, default);
    }

    public void Cutting(float range, float cuttingHeight)
    {
        if (mesh != null)
            MeshRendererLogic.Cutting(mesh.Points, width, height, range, cuttingHeight, default);
    }

    public void SetMultiSprite(Texture? texture)
    {
        if (texture is null || mesh is null)
            return;
        // The second coordinates scale with the texture's height: 512 over 256 gives 2. Without a
        // texture the earlier one stays.
        MeshRendererLogic.CreateUv(mesh.Uv2, width, height, (float)texture.Height / height, 0);
        Material.Set(subTex, texture);
    }

    /// <summary>
    /// The mesh was made here, so it is destroyed here.
    /// </summary>
    protected override void OnTeardown() => mesh?.Destroy();
}
