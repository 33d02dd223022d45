namespace ContentBuilder.Pictures;

/// <summary>A grid of palette letters, from the top down. Keeping letters instead of colours makes outlines and recolouring exact.</summary>
sealed class Picture
{
    readonly char[] cells;
    public int Width { get; }
    public int Height { get; }

    public Picture(int width, int height, char fill = Palette.Clear)
    {
        (Width, Height) = (width, height);
        cells = new char[width * height];
        Array.Fill(cells, fill);
    }

    public static Picture FromRows(IReadOnlyList<string> rows)
    {
        var picture = new Picture(rows.Max(r => r.Length), rows.Count);
        for (int y = 0; y < rows.Count; y++)
        for (int x = 0; x < rows[y].Length; x++)
            picture[x, y] = rows[y][x];
        return picture;
    }

    /// <summary>Rows of letters, parted by line ends.</summary>
    public static Picture Text(string rows) => FromRows(rows.Split('\n'));

    public static Picture Paint(int width, int height, Func<int, int, char> paint) =>
        new Picture(width, height).Map((x, y, _) => paint(x, y));

    /// <summary>Reading outside gives Clear, writing outside does nothing.</summary>
    public char this[int x, int y]
    {
        get => x < 0 || y < 0 || x >= Width || y >= Height ? Palette.Clear : cells[y * Width + x];
        set
        {
            if (x >= 0 && y >= 0 && x < Width && y < Height)
                cells[y * Width + x] = value;
        }
    }

    public Picture Fill(int x, int y, int width, int height, char colour)
    {
        for (int j = y; j < y + height; j++)
        for (int i = x; i < x + width; i++)
            this[i, j] = colour;
        return this;
    }

    public Picture Draw(Picture other, int x, int y)
    {
        for (int j = 0; j < other.Height; j++)
        for (int i = 0; i < other.Width; i++)
            if (other[i, j] is not Palette.Clear and var above)
                this[x + i, y + j] = Palette.Over(this[x + i, y + j], above);
        return this;
    }

    public Picture Map(Func<int, int, char, char> change)
    {
        var result = new Picture(Width, Height);
        for (int y = 0; y < Height; y++)
        for (int x = 0; x < Width; x++)
            result[x, y] = change(x, y, this[x, y]);
        return result;
    }

    /// <summary>Exchanges colours: "CD" to "no" turns C into n and D into o.</summary>
    public Picture Recolour(string from, string to) => Map((_, _, c) => from.IndexOf(c) is >= 0 and var i ? to[i] : c);

    public Picture Part(int x, int y, int width, int height) => new Picture(width, height).Map((i, j, _) => this[x + i, y + j]);

    /// <summary>Set in the middle of a larger picture.</summary>
    public Picture Within(int width, int height) => new Picture(width, height).Draw(this, (width - Width) / 2, (height - Height) / 2);

    /// <summary>Only what differs from another picture of the same size: the moving part of an animation.</summary>
    public Picture Beyond(Picture still) => Map((x, y, c) => c == still[x, y] ? Palette.Clear : c);

    /// <summary>Adds a margin of one pixel and closes the shape with the dark tone of each neighbour, or one given tone.</summary>
    public Picture Outlined(char? tone = null)
    {
        var wide = new Picture(Width + 2, Height + 2).Draw(this, 1, 1);
        return wide.Map(
            (x, y, c) =>
            {
                if (c != Palette.Clear)
                    return c;
                foreach (var (dx, dy) in new[] { (0, -1), (-1, 0), (1, 0), (0, 1) })
                    if (wide[x + dx, y + dy] is not Palette.Clear and var near)
                        return tone ?? Palette.Outline(near);
                return c;
            }
        );
    }

    /// <summary>Closes the shape with one tone, a pixel further out, as far as the picture reaches.</summary>
    public Picture Enclosed(char tone)
    {
        bool Solid(int x, int y) => Palette.Alpha(this[x, y]) == 255;
        return Map((x, y, c) => Solid(x, y) || !(Solid(x - 1, y) || Solid(x + 1, y) || Solid(x, y - 1) || Solid(x, y + 1)) ? c : tone);
    }

    /// <summary>Red, green, blue, alpha, row by row from the top.</summary>
    public byte[] Pixels()
    {
        var pixels = new byte[cells.Length * 4];
        for (int i = 0; i < cells.Length; i++)
        {
            if (cells[i] == Palette.Clear)
                continue;
            uint colour = Palette.Colour(cells[i]);
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = (
                (byte)(colour >> 16),
                (byte)(colour >> 8),
                (byte)colour,
                (byte)Palette.Alpha(cells[i])
            );
        }
        return pixels;
    }
}
