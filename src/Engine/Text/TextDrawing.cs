using System.Numerics;

namespace Engine;

/// <summary>How a text's own space lies on the pixels that it is seen in. Lines begin on whole ones, unless the text is turned or stretched.</summary>
readonly record struct PixelGrid(float Scale, Vector2? Corner)
{
    internal Vector2 Snap(Vector2 point)
    {
        if (Corner is not { } origin)
            return point;
        var pixel = point * Scale + origin;
        return (new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) - origin) / Scale;
    }
}

partial class TextLayout
{
    /// <summary>Where the letters of a line begin in a rectangle.</summary>
    internal Vector2 Begin(int line, Area area, Align align)
    {
        float top = area.Top - (area.Height - Size.Y) * ((int)align / 3) / 2;
        return line < 0
            ? new(area.X, top)
            : new(area.X + (area.Width - lines[line].Width) * ((int)align % 3) / 2, top - lines[line].Baseline);
    }

    /// <summary>Writes its letters into a rectangle.</summary>
    internal void Draw(Quads quads, Area area, Align align, uint color, in PixelGrid grid, Material? material)
    {
        const float half = .5f; // always goes up: letters would touch if one went up and the next one down
        int height = Math.Max(1, (int)MathF.Round(size * grid.Scale));
        for (int number = 0; number < lines.Count; number++)
        {
            var begin = grid.Snap(Begin(number, area, align));
            for (int i = lines[number].Pieces.First; i < lines[number].Pieces.End; i++)
            {
                var piece = pieces[i];
                uint tint = piece.Color == 0 ? color : piece.Color & 0x00ffffff | color & 0xff000000;
                float x = piece.X;
                foreach (var glyph in piece.Glyphs)
                {
                    var picture = GlyphAtlas.Find(piece.Face!, glyph.Id, height);
                    if (picture.Page is { } page)
                    {
                        quads.Use(page, material);
                        float left = MathF.Floor((x + glyph.X) * size * grid.Scale + picture.Left + half),
                            bottom = MathF.Round(glyph.Y * size * grid.Scale) + picture.Bottom;
                        quads.Add(
                            new(
                                begin.X + left / grid.Scale,
                                begin.Y + bottom / grid.Scale,
                                picture.Width / grid.Scale,
                                picture.Height / grid.Scale
                            ),
                            picture.Uv,
                            tint
                        );
                    }
                    x += glyph.Advance;
                }
            }
        }
    }
}
