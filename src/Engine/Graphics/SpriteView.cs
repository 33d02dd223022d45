using System.Numerics;

namespace Engine;

/// <summary>A sprite that stands on its pivot.</summary>
public sealed partial class SpriteView : Renderer, IMain
{
    public string Main => nameof(Sprite);
    public partial Sprite? Sprite { get; set; }

    /// <summary>Mirrored about its pivot.</summary>
    public bool Flip { get; set; }

    /// <summary>Stretched to this size, all but its border; 0 is its own.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Fills the size with repetitions in place of stretching.</summary>
    public bool Repeats { get; set; }

    /// <summary>The rectangle that it covers before it is placed in the world.</summary>
    public Area Area
    {
        get
        {
            if (Sprite is not { } s)
                return default;
            var size = Size == default ? new(s.Area.Width, s.Area.Height) : Size;
            return new(-size.X * (Flip ? 1 - s.Pivot.X : s.Pivot.X), -size.Y * s.Pivot.Y, size.X, size.Y);
        }
    }

    internal override float Reach =>
        Sprite is not { } s ? 0
        : Size == default ? s.Reach
        : s.Reach + Size.X + Size.Y;

    internal override void Draw(in Matrix4x4 place)
    {
        if (Sprite is not { } s)
            return;
        if (Size != default)
        {
            DrawSliced(s, place);
            return;
        }
        var look = Look;
        var corners = Batch.Add(look, s.Texture, 1);
        var (a, uv, row, tint) = (s.Local, s.Uv, look.Row, Tint);
        var (left, right) = Flip ? (-a.X, -a.Right) : (a.X, a.Right);
        Vector3 across = new(place.M11, place.M12, place.M13),
            up = new(place.M21, place.M22, place.M23),
            low = place.Translation + up * a.Y,
            high = place.Translation + up * a.Top;
        corners[0] = new(low + across * left, new(uv.X, uv.Y), tint) { Row = row };
        corners[1] = new(low + across * right, new(uv.Right, uv.Y), tint) { Row = row };
        corners[2] = new(high + across * right, new(uv.Right, uv.Top), tint) { Row = row };
        corners[3] = new(high + across * left, new(uv.X, uv.Top), tint) { Row = row };
    }

    static readonly Quads slices = new();

    void DrawSliced(Sprite s, in Matrix4x4 place)
    {
        if (s.Texture is RenderTarget { IsBlank: true } && Look.Look.KeepsGround)
            return;
        slices.Clear();
        slices.Use(s.Texture);
        slices.Add(s, Area, 1, Repeats, Tint);
        var corners = Batch.Add(Look, s.Texture, slices.Count);
        for (int i = 0; i < corners.Length; i++)
        {
            var c = slices.Corners[i];
            if (Flip)
                c.Place.X = -c.Place.X;
            corners[i] = c with { Place = Vector3.Transform(c.Place, place), Row = Look.Row };
        }
    }
}
