using System.Numerics;

namespace Engine;

/// <summary>A sprite or a whole texture in a rectangle; with neither, the rectangle in plain colour.</summary>
public sealed partial class Picture : Graphic, IMain
{
    Sprite? sprite;
    Texture? texture,
        drawn;

    public string Main => nameof(Sprite);
    public Sprite? Sprite
    {
        get => sprite.Live();
        set => Change(ref sprite, value);
    }

    /// <summary>Shown in place of a sprite: a camera's target, a photograph.</summary>
    public Texture? Texture
    {
        get => texture.Live();
        set => Change(ref texture, value);
    }

    /// <summary>The part of the texture that is shown: 0 to 1, beyond that by its wrap.</summary>
    public Area Part
    {
        get;
        set => Change(ref field, value);
    } = new(0, 0, 1, 1);

    /// <summary>How much of it is there, from the left: 0 to 1.</summary>
    public float Filled
    {
        get;
        set => Change(ref field, value);
    } = 1;

    /// <summary>Units for each pixel of the sprite.</summary>
    public float PixelSize
    {
        get;
        set => Change(ref field, value);
    } = 1;

    /// <summary>The middle repeats, and so do the edges between the corners of a sprite with a border; otherwise they stretch.</summary>
    public bool Repeats
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The size at which no pixel is stretched.</summary>
    public Vector2 NativeSize =>
        PixelSize
        * (
            Texture is { } t ? new Vector2(t.Width, t.Height)
            : Sprite is { } s ? new(s.Area.Width, s.Area.Height)
            : default
        );

    public void TakeNativeSize() => Box.Resize(NativeSize);

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }

    internal override bool IsOutdated => drawn is { IsGone: true };

    protected internal override void Draw(Quads quads, Area area)
    {
        drawn = null;
        if (sprite is { IsGone: true } || texture is { IsGone: true })
            return;
        drawn = texture ?? sprite?.Texture ?? Texture.White;
        if (drawn.IsGone || Filled <= 0)
            return;
        quads.Use(drawn, Material);
        int first = quads.Count;
        if (texture != null || sprite is null)
            quads.Add(area, Part, Color.Packed);
        else
            quads.Add(sprite, area, PixelSize, Repeats, Color.Packed);
        if (Filled < 1)
            CutRight(quads.From(first), area.X + area.Width * Filled);
    }

    static void CutRight(Span<Corner> corners, float end)
    {
        for (int i = 0; i < corners.Length; i += 4)
        {
            float left = corners[i].Place.X,
                right = corners[i + 1].Place.X;
            if (right <= end)
                continue;
            float part = Math.Max(0, (end - left) / (right - left));
            for (int k = 0; k < 2; k++)
            {
                ref readonly var from = ref corners[i + 3 * k]; // bottom left, then top left
                ref var to = ref corners[i + 1 + k];
                to.Place.X = left + (right - left) * part;
                to.Uv.X = from.Uv.X + (to.Uv.X - from.Uv.X) * part;
            }
        }
    }
}

/// <summary>Takes and stops hits without drawing.</summary>
public sealed partial class HitArea : Graphic
{
    protected internal override void Draw(Quads quads, Area area) { }
}
