/*
 * Builds the ground from six quads on a chain of nodes, so a turn of one strip carries along the
 * strips after it. Init makes nodes and meshes and ends with Fit, which cuts the picture into
 * bands and writes corners and texture coordinates. RotateMeshes then bends the chain; after Init
 * it and Fit can be called again in any order, as neither touches what the other sets.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;

namespace Vorn.Map;

/// <summary>The ground of the view from above: strips that show the flat picture of the map, each hanging on the one before it.</summary>
public sealed partial class BirdViewMesh : Component
{
    const int strips = 6,
        queue = 2001;
    static readonly Prop mainTex = "_MainTex",
        fogRatio = "_FogRatio";

    [MayBeEmpty]
    readonly LiveList<MeshView> meshRenderers = new();
    float renderTextureDrawRectScale = 1;

    /// <summary>One for all strips.</summary>
    public Material Material { get; } = new(Shader.Named("Vorn/BirdViewStripShader")) { Queue = queue };
    public float MeshWidth { get; private set; }
    public float MeshHeight { get; private set; }

    /// <summary>Degrees between two strips.</summary>
    public float Bend { get; private set; }

    static RenderTarget Picture => FrontRenderTarget.GetRenderTex(FrontRenderTarget.Type.kBirdViewPreRender);

    public void Init()
    {
        var parent = Node;
        for (int i = 0; i < strips; i++)
        {
            parent = new Node("mesh", parent) { Layer = Layer.BirdMesh };
            var strip = parent.Add<MeshView>();
            strip.Mesh = new("strip");
            // Corners run far left, far right, near left, near right. Fit has to write Points and
            // Uv in this same order, or the two triangles no longer form a quad.
            strip.Mesh.Resize(4, 2);
            ((ReadOnlySpan<int>)[0, 1, 2, 2, 1, 3]).CopyTo(strip.Mesh.Triangles);
            strip.Material = Material;
            meshRenderers.Add(strip);
        }
        Fit();
    }

    /// <summary>The picture has another shape, or only its middle part is shown.</summary>
    public void Fit(float scale = 1)
    {
        var size = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kBirdViewPreRender);
        var (width, height) = (MathF.Truncate(size.X), MathF.Truncate(size.Y));
        MeshWidth = width * MapConstants.BirdViewScale;
        MeshHeight = height * MapConstants.BirdViewScale;
        // Share of the picture that is shown. With a picture as high as the view and a scale of .5
        // it is .5, so left becomes .25 and the texture runs from .25 to .75 across.
        renderTextureDrawRectScale = height * scale / Picture.Height;
        Material.Set(mainTex, Picture);
        float v = 0,
            edge = -MeshHeight / 2,
            left = (1 - renderTextureDrawRectScale) / 2;
        for (int i = 0; i < strips; i++)
        {
            if (meshRenderers[i] is not { Mesh: { } mesh } strip)
                continue;
            // Here edge still holds the depth of the strip before, so this one starts where that
            // one ends; the first starts half the mesh height back.
            strip.Node.Place = new(0, 0, edge);
            edge = BentGround.Heights[i] * MeshHeight;
            float bottom = v * renderTextureDrawRectScale + left,
                top = bottom + BentGround.Heights[i] * renderTextureDrawRectScale;
            (
                (ReadOnlySpan<Vector3>)
                    [new(-MeshWidth / 2, 0, edge), new(MeshWidth / 2, 0, edge), new(-MeshWidth / 2, 0, 0), new(MeshWidth / 2, 0, 0)]
            ).CopyTo(mesh.Points);
            ((ReadOnlySpan<Vector2>)[new(left, top), new(1 - left, top), new(left, bottom), new(1 - left, bottom)]).CopyTo(mesh.Uv);
            v += BentGround.Heights[i];
        }
    }

    public void RotateMeshes(float angle)
    {
        Bend = angle;
        // The first strip stays level. Each turn is relative to the parent, so at 5 degrees the
        // last strip leans by 25.
        for (int i = 1; i < strips; i++)
            meshRenderers[i]?.Node.Turn = new(angle, 0, 0);
    }

    public static void SetTextureFilter(Engine.Filter filter) => Picture.Filter = filter;

    public void UpdateFogRatio(float normalized) => Material[fogRatio] = normalized;

    protected override void OnTeardown()
    {
        foreach (var strip in meshRenderers)
            strip.Mesh?.Destroy();
    }
}
