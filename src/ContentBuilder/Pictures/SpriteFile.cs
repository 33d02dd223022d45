namespace ContentBuilder.Pictures;

/// <summary>Pictures as assets.</summary>
static class SpriteFile
{
    /// <summary>A sprite of its own.</summary>
    /// <param name="pivot">The point it stands on, from 0 0, lower left, to 1 1.</param>
    /// <param name="border">The width of the edges that keep their size when it is stretched.</param>
    /// <param name="wrap">"across" when it goes on and on to the sides.</param>
    public static void Write(
        this Output output,
        string place,
        Picture picture,
        string pivot = "0.5 0.5",
        int border = 0,
        string wrap = ""
    ) =>
        output.Write(
            $"pictures/{place}.png",
            PngFile.Write(
                picture.Width,
                picture.Height,
                picture.Pixels(),
                ("pivot", pivot),
                ("border", border == 0 ? "" : $"{border} {border} {border} {border}"),
                ("wrap", wrap)
            )
        );

    /// <summary>Many sprites on one texture; the list names them, with their places counted from the lower left.</summary>
    /// <param name="hasKeys">The game can ask for each sprite by itself, too.</param>
    public static void WriteAtlas(
        this Output output,
        string place,
        IEnumerable<(string Name, Picture Picture)> sprites,
        string pivot = "0.5 0.5",
        bool hasKeys = false
    )
    {
        const int room = 512;
        var placed = new List<(string Name, Picture Picture, int X, int Y)>();
        int x = 0,
            y = 0,
            row = 0;
        foreach (var (name, picture) in sprites.OrderByDescending(s => s.Picture.Height).ThenBy(s => s.Name, StringComparer.Ordinal))
        {
            if (x + picture.Width > room)
                (x, y, row) = (0, y + row + 1, 0);
            placed.Add((name, picture, x, y));
            (x, row) = (x + picture.Width + 1, Math.Max(row, picture.Height));
        }
        var page = new Picture(placed.Max(p => p.X + p.Picture.Width), y + row);
        foreach (var p in placed)
            page.Draw(p.Picture, p.X, p.Y);

        string file = place[(place.LastIndexOf('/') + 1)..];
        output.Write($"pictures/{place}.page.png", PngFile.Write(page.Width, page.Height, page.Pixels()));
        output.Write(
            $"pictures/{place}.atlas",
            $"page {file}.page.png\n"
                + string.Concat(
                    placed
                        .OrderBy(p => p.Name, StringComparer.Ordinal)
                        .Select(p =>
                            $"{p.Name} {p.X} {page.Height - p.Y - p.Picture.Height} {p.Picture.Width} {p.Picture.Height} {pivot}\n"
                        )
                )
        );
        if (hasKeys)
            foreach (var p in placed)
                output.Name($"pictures/{place}.atlas", p.Name);
    }
}
