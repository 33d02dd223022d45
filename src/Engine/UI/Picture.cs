using System.Numerics;
namespace Engine;

/// <summary>A sprite or a whole texture in a rectangle; with neither, the rectangle in plain colour.</summary>
public sealed partial class Picture : Graphic, IMain
{
    Sprite? sprite;
    Texture? texture, drawn;

    public string Main => nameof(Sprite);
    public Sprite? Sprite { get => sprite.Live(); set => Change(ref sprite, value); }
    /// <summary>Shown in place of a sprite: a camera's target, a photograph.</summary>
    public Texture? Texture { get => texture.Live(); set => Change(ref texture, value); }
    /// <summary>The part of the texture that is shown: 0 to 1, beyond that by its wrap.</summary>
    public Area Part { get; set => Change(ref field, value); } = new(0, 0, 1, 1);
    /// <summary>How much of it is there, from the left: 0 to 1.</summary>
    public float Filled { get; set => Change(ref field, value); } = 1;
    /// <summary>Units for each pixel of the sprite.</summary>
    public float PixelSize { get; set => Change(ref field, value); } = 1;
    /// <summary>The middle repeats, and so do the edges between the corners of a sprite with a border; otherwise they stretch.</summary>
    public bool Repeats { get; set => Change(ref field, value); }

    /// <summary>The size at which no pixel is stretched.</summary>
    public Vector2 NativeSize => PixelSize * (Texture is { } t ? new Vector2(t.Width, t.Height) : Sprite is { } s ? new(s.Area.Width, s.Area.Height) : default);
    public void TakeNativeSize() => Box.Resize(NativeSize);

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
    }

    internal override bool HasLostTexture => drawn is { IsGone: true };

    protected internal override void Draw(Quads quads, Area area)
    {
        drawn = null;
        if (sprite is { IsGone: true } || texture is { IsGone: true }) return;
        drawn = texture ?? sprite?.Texture ?? Texture.White;
        if (drawn.IsGone || Filled <= 0) return;
        quads.Use(drawn, Material);
        int first = quads.Count;
        if (texture != null || sprite is null) quads.Add(area, Part, Color.Packed);
        else Draw(quads, sprite, area);
        if (Filled < 1) CutRight(quads.From(first), area.X + area.Width * Filled);
    }

    void Draw(Quads quads, Sprite sprite, Area area)
    {
        var (source, border, pixel) = (sprite.Area, sprite.Border, PixelSize);
        if (border == default && !Repeats) { AddPiece(quads, sprite, area, source); return; }
        // Where the room is too narrow for both corners, they shrink alike.
        float across = Math.Min(1, area.Width / Math.Max(1e-3f, (border.Left + border.Right) * pixel)), up = Math.Min(1, area.Height / Math.Max(1e-3f, (border.Bottom + border.Top) * pixel));
        Span<float> x = [area.X, area.X + border.Left * pixel * across, area.Right - border.Right * pixel * across, area.Right];
        Span<float> y = [area.Y, area.Y + border.Bottom * pixel * up, area.Top - border.Top * pixel * up, area.Top];
        Span<float> u = [source.X, source.X + border.Left, source.Right - border.Right, source.Right];
        Span<float> v = [source.Y, source.Y + border.Bottom, source.Top - border.Top, source.Top];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                Area place = new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]), pixels = new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]);
                if (place.Width <= 0 || place.Height <= 0 || pixels.Width <= 0 || pixels.Height <= 0) continue;
                float width = Repeats && column == 1 ? pixels.Width * pixel : place.Width, height = Repeats && row == 1 ? pixels.Height * pixel : place.Height;
                for (float top = place.Y; top < place.Top - 1e-3f; top += height)
                    for (float left = place.X; left < place.Right - 1e-3f; left += width)
                    {
                        // The last ones are cut off.
                        float w = Math.Min(width, place.Right - left), h = Math.Min(height, place.Top - top);
                        AddPiece(quads, sprite, new(left, top, w, h), pixels with { Width = pixels.Width * w / width, Height = pixels.Height * h / height });
                    }
            }
    }

    void AddPiece(Quads quads, Sprite sprite, Area place, Area pixels)
    {
        float w = sprite.Texture.Width, h = sprite.Texture.Height;
        quads.Add(place, new(pixels.X / w, pixels.Y / h, pixels.Width / w, pixels.Height / h), Color.Packed);
    }

    static void CutRight(Span<Corner> corners, float end)
    {
        for (int i = 0; i < corners.Length; i += 4)
        {
            float left = corners[i].Place.X, right = corners[i + 1].Place.X;
            if (right <= end) continue;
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
