using System.Numerics;

namespace Engine;

/// <summary>
/// A node that clips move. Place, turn and scale are changed from where the node rests, so that it can stand anywhere; when others move it,
/// that becomes its rest.
/// </summary>
sealed class Puppet(Node node)
{
    Vector3 rest,
        shown = new(float.NaN),
        offset;
    float restTurn,
        shownTurn = float.NaN;
    Vector3 restScale,
        shownScale = new(float.NaN);
    Vector2 growth = Vector2.One;

    readonly SpriteView? view = node.Get<SpriteView>();
    readonly Renderer? renderer = node.Get<Renderer>();
    readonly Picture? picture = node.Get<Picture>();
    readonly Graphic? graphic = node.Get<Graphic>();
    Group? group = node.Get<Group>();

    internal Node Node => node;
    internal Material? Material => renderer?.Material ?? graphic?.Material;

    internal void Move(int axis, float by)
    {
        var now = Place;
        if (now != shown)
            (rest, offset) = (now, default);
        offset[axis] = by;
        Place = rest + offset;
        shown = Place;
    }

    /// <summary>An element of the UI keeps its distance when its parent changes; so the distance is what is animated.</summary>
    Vector3 Place
    {
        get => node.Box is { } b ? new(b.Offset, node.Place.Z) : node.Place;
        set
        {
            if (node.Box is { } b)
                b.Offset = new(value.X, value.Y);
            else
                node.Place = value;
        }
    }

    internal void Turn(float by)
    {
        var now = node.Turn;
        if (now.Z != shownTurn)
            restTurn = now.Z;
        node.Turn = now with { Z = restTurn + by };
        shownTurn = node.Turn.Z;
    }

    /// <summary>NaN leaves an axis as it is.</summary>
    internal void Grow(Vector2 factor)
    {
        if (node.Scale != shownScale)
            (restScale, growth) = (node.Scale, Vector2.One);
        growth = new(float.IsNaN(factor.X) ? growth.X : factor.X, float.IsNaN(factor.Y) ? growth.Y : factor.Y);
        node.Scale = shownScale = restScale * new Vector3(growth, 1);
    }

    /// <summary>A whole branch of the UI fades by its group; it gets one when the node itself draws nothing.</summary>
    internal void Fade(float alpha)
    {
        if (group is null && graphic is null && renderer is null)
            group = node.Add<Group>();
        if (group != null)
            group.Alpha = alpha;
        else if (graphic != null)
            graphic.Color = graphic.Color.WithAlpha(alpha);
        else
            renderer!.Color = renderer.Color.WithAlpha(alpha);
    }

    internal void Tint(Color color)
    {
        graphic?.Color = color;
        renderer?.Color = color;
    }

    internal void Show(Sprite? sprite)
    {
        view?.Sprite = sprite;
        picture?.Sprite = sprite;
    }
}
