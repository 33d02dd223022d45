namespace Engine;

/// A sprite in a rectangle: its corners keep their size, edges and middle stretch or repeat.
partial class Quads
{
    /// <summary>Adds the sprite with so many units for each of its pixels; its texture must be in use.</summary>
    public void Add(Sprite sprite, Area area, float pixel, bool repeats, uint tint)
    {
        var (source, border) = (sprite.Area, sprite.Border);
        if (border == default && !repeats)
        {
            Add(area, sprite.Uv, tint);
            return;
        }
        // Where the room is too narrow for both corners, they shrink alike.
        float across = Math.Min(1, area.Width / Math.Max(1e-3f, (border.Left + border.Right) * pixel)),
            up = Math.Min(1, area.Height / Math.Max(1e-3f, (border.Bottom + border.Top) * pixel));
        Span<float> x = [area.X, area.X + border.Left * pixel * across, area.Right - border.Right * pixel * across, area.Right];
        Span<float> y = [area.Y, area.Y + border.Bottom * pixel * up, area.Top - border.Top * pixel * up, area.Top];
        Span<float> u = [source.X, source.X + border.Left, source.Right - border.Right, source.Right];
        Span<float> v = [source.Y, source.Y + border.Bottom, source.Top - border.Top, source.Top];
        for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++)
        {
            Area place = new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                pixels = new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]);
            if (place.Width <= 0 || place.Height <= 0 || pixels.Width <= 0 || pixels.Height <= 0)
                continue;
            float width = repeats && column == 1 ? pixels.Width * pixel : place.Width,
                height = repeats && row == 1 ? pixels.Height * pixel : place.Height;
            for (float top = place.Y; top < place.Top - 1e-3f; top += height)
            for (float left = place.X; left < place.Right - 1e-3f; left += width)
            {
                // The last ones are cut off.
                float w = Math.Min(width, place.Right - left),
                    h = Math.Min(height, place.Top - top);
                AddPiece(
                    sprite,
                    new(left, top, w, h),
                    pixels with
                    {
                        Width = pixels.Width * w / width,
                        Height = pixels.Height * h / height,
                    },
                    tint
                );
            }
        }
    }

    void AddPiece(Sprite sprite, Area place, Area pixels, uint tint)
    {
        float w = sprite.Texture.Width,
            h = sprite.Texture.Height;
        Add(place, new(pixels.X / w, pixels.Y / h, pixels.Width / w, pixels.Height / h), tint);
    }
}
