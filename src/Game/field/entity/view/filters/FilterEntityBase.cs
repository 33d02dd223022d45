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
    /// <summary>It is so many times as large as the widest view.</summary>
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
        SetSize(2 * scale * CommonCamera.Instance!.CameraFieldTileMap.HalfHeight * new Vector2(MapConstants.AspectLimit, 1));
        Hide(0);
    }

    protected void SetSize(Vector2 size)
    {
        var half = size / 2;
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
