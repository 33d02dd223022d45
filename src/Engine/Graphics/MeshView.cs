using System.Numerics;

namespace Engine;

/// <summary>A mesh in the world; its main texture is a value of its material.</summary>
public sealed partial class MeshView : Renderer
{
    public partial Mesh? Mesh { get; set; }

    /// <summary>Draws only these of its triangles; null for all.</summary>
    public (int First, int Count)? Part { get; set; }

    internal override float Reach =>
        Mesh is { Count: > 0 } m ? Vector3.Max(Vector3.Abs(m.Bounds.Low), Vector3.Abs(m.Bounds.High)).Length() : 0;

    internal override void Draw(in Matrix4x4 place) => Batch.Add(this);
}
