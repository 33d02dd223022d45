using System.Numerics;

namespace Engine;

/// <summary>Changes what the graphic on its node has drawn. Effects are applied in their order on the node.</summary>
public abstract partial class MeshEffect : Component
{
    /// <summary>The element's quads are those from the given one on: to be changed in place, in the element's own space, or added to.</summary>
    protected internal abstract void Change(Quads quads, int first);

    /// <summary>The effect's own values changed.</summary>
    public void Refresh() => Node.Get<Graphic>()?.Redraw();

    /// <summary>Puts the element behind itself once more, moved and in another colour.</summary>
    private protected static void AddBehind(Quads quads, int count, Vector2 by, Color color)
    {
        int last = quads.Count - count;
        quads.Repeat(quads, last, count); // the copy becomes the element itself, and what was it goes behind
        foreach (ref var corner in quads.From(last)[..(count * 4)])
        {
            corner.Place += new Vector3(by, 0);
            corner.Tint = color.WithAlpha(color.A * (corner.Tint >> 24) / 255).Packed;
        }
    }
}

/// <summary>The element once more behind itself, moved and in another colour.</summary>
public sealed partial class Shadow : MeshEffect
{
    public Color Color
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh();
            }
        }
    } = Color.Black;
    public Vector2 Distance
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh();
            }
        }
    } = new(4, -4);

    protected internal override void Change(Quads quads, int first) => AddBehind(quads, quads.Count - first, Distance, Color);
}

/// <summary>A rim around the element.</summary>
public sealed partial class Outline : MeshEffect
{
    public Color Color
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh();
            }
        }
    } = Color.Black;
    public float Width
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh();
            }
        }
    } = 4;

    protected internal override void Change(Quads quads, int first)
    {
        int count = quads.Count - first;
        for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
            if (x != 0 || y != 0)
                AddBehind(quads, count, new Vector2(x, y) * Width, Color);
    }
}
