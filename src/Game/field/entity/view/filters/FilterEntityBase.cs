using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Systems;

namespace Vorn.Map.Filter;

public enum Category
{
    None,
    ColorFilter,
    ScreenFilter,
    ColorGradation,
    ScreenEffectFilter,
}

/// <summary>Covers the whole field. Scripts know it by its category and number.</summary>
public abstract partial class FilterEntityBase : FieldEntity
{
    public enum FadeState
    {
        None,
        FadeOut,
        FadeIn,
    }

    readonly StateMachine<FadeState> fadeState = new();
    float fadeDuration; // below 0 while it fades out

    protected FilterEntityBase()
    {
        fadeState.Add(FadeState.None);
        fadeState.Add(FadeState.FadeOut, update: UpdateAlpha, exit: () => TargetColor = TargetColor.WithAlpha(0));
        fadeState.Add(FadeState.FadeIn, update: UpdateAlpha, exit: () => TargetColor = TargetColor.WithAlpha(1));
        fadeState.Change(FadeState.None);
    }

    protected partial MeshView view { get; set; }

    public abstract Category Category { get; }
    public Color TargetColor { get; protected set; }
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

    /// <summary>Lets its colour come up, from how much of it is there; the other way breaks off at its own end.</summary>
    public virtual void FadeIn(float duration) => Fade(FadeState.FadeIn, duration);

    public virtual void FadeOut(float duration) => Fade(FadeState.FadeOut, -duration);

    void Fade(FadeState way, float duration)
    {
        fadeState.Change(way);
        fadeDuration = duration;
    }

    void UpdateAlpha()
    {
        float alpha = fadeDuration == 0 ? -1 : TargetColor.A + Clock.Delta / fadeDuration;
        TargetColor = TargetColor.WithAlpha(Math.Clamp(alpha, 0, 1));
        if (alpha is < 0 or > 1)
            fadeState.Change(FadeState.None);
    }

    public override void UpdateEntity()
    {
        UpdateFades();
        fadeState.Update();
    }

    /// <summary>For another map: clear, and hidden.</summary>
    internal virtual void Renew()
    {
        fadeState.Change(FadeState.None);
        TargetColor = Color.White.WithAlpha(0);
        Hide(0);
    }

    /// <summary>Another view of the map is shown from now on.</summary>
    public virtual void SetTargetObject(Node? target) { }

    protected override void OnTeardown()
    {
        view.Mesh?.Destroy();
        base.OnTeardown();
    }
}
