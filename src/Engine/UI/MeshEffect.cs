using System.Numerics;
namespace Engine;

/// <summary>Changes what the graphic on its node has drawn. Effects are applied in their order on the node.</summary>
public abstract partial class MeshEffect : Component
{
    /// <summary>The element's quads are those from the given one on: to be changed in place, in the element's own space, or added to.</summary>
    protected internal abstract void Change(Quads quads, int first);

    /// <summary>The effect's own values changed.</summary>
    public void Refresh() => Node.Get<Graphic>()?.Redraw();
}

/// <summary>The element once more behind itself, moved and in another colour.</summary>
public sealed partial class Shadow : MeshEffect
{
    public Color Color { get; set { if (field != value) { field = value; Refresh(); } } } = Color.Black;
    public Vector2 Distance { get; set { if (field != value) { field = value; Refresh(); } } } = new(4, -4);

    protected internal override void Change(Quads quads, int first) => throw new NotImplementedException();
}

/// <summary>A rim around the element.</summary>
public sealed partial class Outline : MeshEffect
{
    public Color Color { get; set { if (field != value) { field = value; Refresh(); } } } = Color.Black;
    public float Width { get; set { if (field != value) { field = value; Refresh(); } } } = 4;

    protected internal override void Change(Quads quads, int first) => throw new NotImplementedException();
}
