using System.Numerics;
namespace Engine;

/// <summary>A sprite or a whole texture in a rectangle; with neither, the rectangle in plain colour.</summary>
public sealed partial class Picture : Graphic, IMain
{
    public string Main => nameof(Sprite);
    public Sprite? Sprite { get => sprite.Live(); set { if (sprite != value) { sprite = value; Redraw(); } } }
    /// <summary>Shown in place of a sprite: a camera's target, a photograph.</summary>
    public Texture? Texture { get => texture.Live(); set { if (texture != value) { texture = value; Redraw(); } } }
    /// <summary>The part of the texture that is shown; 0 to 1, beyond that by its wrap.</summary>
    public Area Part { get; set { if (field != value) { field = value; Redraw(); } } } = new(0, 0, 1, 1);
    /// <summary>How much of it is there, from the left: 0 to 1.</summary>
    public float Filled { get; set { if (field != value) { field = value; Redraw(); } } } = 1;
    /// <summary>The middle and the edges between a sprite's corners repeat; otherwise they stretch.</summary>
    public bool Repeats { get; set { if (field != value) { field = value; Redraw(); } } }
    /// <summary>Units for each pixel of the sprite, for its border and its own size.</summary>
    public float PixelSize { get; set { if (field != value) { field = value; Redraw(); } } } = 1;

    Sprite? sprite;
    Texture? texture;

    /// <summary>The size at which no pixel is stretched.</summary>
    public Vector2 NativeSize => PixelSize * (Texture is { } t ? new Vector2(t.Width, t.Height) : Sprite is { } s ? new(s.Area.Width, s.Area.Height) : default);
    public void TakeNativeSize() => Box.Resize(NativeSize);

    protected internal override void Draw(Quads quads, Area area) => throw new NotImplementedException();
}

/// <summary>Takes and stops hits without drawing.</summary>
public sealed partial class HitArea : Graphic
{
    protected internal override void Draw(Quads quads, Area area) { }
}
