using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
namespace Vorn.Map.Filter;

public enum Category { None, ColorFilter, ScreenFilter, ColorGradation, ScreenEffectFilter }

/// <summary>Covers the whole field. Scripts know it by its category and number.</summary>
public abstract partial class FilterEntityBase : FieldEntity
{
    protected partial MeshView view { get; set; }

    public abstract Category Category { get; }
    public int Id { get; private set; }
    public Material Material => view.Material;
    /// <summary>Of its square, in units.</summary>
    protected Vector2 MeshSize { get; private set; }

    /// <summary>The square is so many times as large as the view.</summary>
    internal void Create(int id, Shader shader, float scale, Layer layer)
    {
        Id = id;
        Node.Layer = layer;
        view = Node.Add<MeshView>();
        view.Material = new(shader) { Queue = MapConstants.RenderQueue.ColorFilter };
        view.Mesh = new("filter");
        view.Mesh.Resize(4, 2);
        ((ReadOnlySpan<Vector2>)[new(1, 1), new(0, 0), new(0, 1), new(1, 0)]).CopyTo(view.Mesh.Uv);
        ((ReadOnlySpan<int>)[0, 1, 2, 0, 3, 1]).CopyTo(view.Mesh.Triangles);
        CreateMesh(CommonCamera.Instance!.CameraFieldTileMap.HalfHeight, scale);
        Hide(0);
    }

    protected void CreateMesh(float halfHeight, float scale)
    {
        MeshSize = 2 * halfHeight * scale * new Vector2(Math.Min(FrontRenderTarget.GetAspectRatio(), MapConstants.AspectLimit), 1);
        var half = MeshSize / 2;
        ((ReadOnlySpan<Vector3>)[new(half, 0), new(-half, 0), new(-half.X, half.Y, 0), new(half.X, -half.Y, 0)]).CopyTo(view.Mesh!.Points);
    }

    /// <summary>Another view of the map is shown from now on.</summary>
    public virtual void SetTargetObject(Node? target) { }

    protected override void OnTeardown()
    {
        view.Mesh?.Destroy();
        base.OnTeardown();
    }
}
