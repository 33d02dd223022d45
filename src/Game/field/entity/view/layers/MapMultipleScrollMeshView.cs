/*
 * Holds one quad of scenery with a mesh and a material of its own, so that each piece can carry
 * its own cut and scroll values. Create builds the node, the triangles and the blending;
 * SetPicture then gives the corners their places and must run again when the size changes.
 */
using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>A piece of scenery: its middle, an edge or a corner.</summary>
public sealed partial class MapMultipleScrollMeshView : Component
{
    static readonly Prop srcBlend = "_SrcBlend",
        dstBlend = "_DstBlend",
        mainTex = "_MainTex",
        zeroClip = "_ZeroClipThreshold";

    public partial MeshView Renderer { get; private set; }
    public Material Material => Renderer.Material;

    /// <summary>-1, 0 or 1 to the right, and up.</summary>
    public (int X, int Y) Side { get; private set; }
    public Vector2 Size { get; private set; }

    internal static MapMultipleScrollMeshView Create(
        Node parent,
        (int X, int Y) side,
        MapConstants.BlendStructure blend,
        Shader shader,
        float zeroClipThreshold = 0
    )
    {
        var piece = new Node($"piece {side.X} {side.Y}", parent).Add<MapMultipleScrollMeshView>();
        piece.Side = side;
        piece.Renderer = piece.Node.Add<MeshView>();
        var mesh = piece.Renderer.Mesh = new Mesh("scenery");
        // Four corners and two triangles; SetPicture fills the corners in the order top left, top
        // right, bottom left, bottom right, which the indices rely on.
        mesh.Resize(4, 2);
        ((ReadOnlySpan<int>)[0, 1, 2, 2, 1, 3]).CopyTo(mesh.Triangles);
        piece.Renderer.Material = new(shader);
        (piece.Material[srcBlend], piece.Material[dstBlend], piece.Material[zeroClip]) = (
            (int)blend.SrcBlend,
            (int)blend.DstBlend,
            zeroClipThreshold
        );
        return piece;
    }

    public void SetPicture(Texture picture, Vector2 size)
    {
        Size = size;
        Material.Set(mainTex, picture);
        // One pixel of the picture stays one unit: a piece 300 wide from a picture of 1200 spans
        // 0.25 of it. A piece larger than the picture goes beyond 1.
        var (half, uv) = (size / 2, size / new Vector2(picture.Width, picture.Height));
        ((ReadOnlySpan<Vector3>)[new(-half.X, half.Y, 0), new(half, 0), new(-half, 0), new(half.X, -half.Y, 0)]).CopyTo(
            Renderer.Mesh!.Points
        );
        ((ReadOnlySpan<Vector2>)[new(0, uv.Y), uv, default, new(uv.X, 0)]).CopyTo(Renderer.Mesh.Uv);
    }

    protected override void OnTeardown() => Renderer.Mesh?.Destroy();
}
