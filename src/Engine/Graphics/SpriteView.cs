/*
 * Draws a sprite about its pivot, either at its own size or stretched to Size. Without a Size,
 * Draw computes the four corners straight from the edges stored in the sprite. With one,
 * DrawSliced has a shared Quads cut the sprite into pieces and moves their corners into the world.
 */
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
    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            // Only 0 in both directions means the sprite's own size; (0, 5) counts as a size with
            // no width.
            isSized = value != default;
        }
    }
    bool isSized;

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
            // With width 10 and pivot 0.2 this spans -2 to 8, and flipped -8 to 2.
            return new(-size.X * (Flip ? 1 - s.Pivot.X : s.Pivot.X), -size.Y * s.Pivot.Y, size.X, size.Y);
        }
    }

    /// <summary>
    /// A generous bound: a centred 30 x 40 reaches 25, but this gives 70 plus the sprite's own
    /// reach.
    /// </summary>
    internal override float Reach =>
        Sprite is not { } s ? 0
        : isSized ? s.Reach + Size.X + Size.Y
        : s.Reach;

    internal override void Draw(in Matrix4x4 place)
    {
        if (Sprite is not { } s)
            return;
        // Border and Repeats have an effect only on this path.
        if (isSized)
        {
            DrawSliced(s, place);
            return;
        }
        var look = Look;
        var corners = Batch.Add(look, s.Texture, 1);
        int row = look.Row;
        var across = Flip ? -place.X : place.X;
        float tint = BitConverter.UInt32BitsToSingle(Tint);
        // A corner is W + X * x + Y * y, so sharing these four sums saves a full matrix product
        // per corner.
        Vector4 toLeft = across * s.Left,
            toRight = across * s.Right,
            low = place.W + place.Y * s.Bottom,
            high = place.W + place.Y * s.Top;
        Corner.Put(ref corners[0], low + toLeft, s.UvLeftLow, tint, row);
        Corner.Put(ref corners[1], low + toRight, s.UvRightLow, tint, row);
        Corner.Put(ref corners[2], high + toRight, s.UvRightHigh, tint, row);
        Corner.Put(ref corners[3], high + toLeft, s.UvLeftHigh, tint, row);
    }

    /// <summary>
    /// Shared by all views: its content lasts only until the next DrawSliced, which clears it.
    /// </summary>
    static readonly Quads slices = new();

    void DrawSliced(Sprite s, in Matrix4x4 place)
    {
        if (s.Texture is RenderTarget { IsBlank: true } && Look.Look.KeepsGround)
            return;
        slices.Clear();
        slices.Use(s.Texture);
        // At 1 unit per pixel, a borderless sprite 10 wide that repeats over 25 gives pieces of
        // 10, 10 and 5.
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
