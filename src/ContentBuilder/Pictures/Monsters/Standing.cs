namespace ContentBuilder.Pictures.Monsters;

/// <summary>What follows from a finished figure: its place on the ground, its shadow, its portrait for lists.</summary>
static class Standing
{
    /// <summary>A shadow by its size: what its name ends in, and how far it reaches in front of the feet.</summary>
    static readonly (int Widest, string Tag, int Height)[] shadows = [(36, "_S", 6), (64, "_M", 10), (110, "_L", 16), (int.MaxValue, "_LL", 24)];

    /// <summary>How high they hover.</summary>
    const int air = 7;

    /// <summary>Without its empty margin. The feet touch the last row, and their middle is that of the picture; what flies has air below it.</summary>
    public static Picture Trimmed(Picture picture, bool flies)
    {
        var (left, top, right, bottom) = Reach(picture, 0);
        var (footLeft, _, footRight, _) = flies ? (left, top, right, bottom) : Reach(picture, bottom - (bottom - top) / 8 + 1);
        int middle = (footLeft + footRight + 1) / 2, half = Math.Max(middle - left, right + 1 - middle);
        return picture.Part(middle - half, top, half * 2, bottom - top + 1 + (flies ? air : 0));
    }

    /// <summary>A flat oval under what stands in the lowest fifth. As wide as the figure's picture at least, so that both share a middle.</summary>
    public static (string Tag, Picture Picture) Shadow(Picture figure, bool flies)
    {
        const int spare = 6;
        var (left, _, right, _) = flies ? (figure.Width / 6, 0, figure.Width * 5 / 6, 0) : Reach(figure, figure.Height * 4 / 5);
        double half = (right - left) / 2.0 + 3, middle = (left + right + 1) / 2.0 + spare;
        var (_, tag, height) = shadows.First(s => half * 2 <= s.Widest);
        return (tag, Picture.Paint(figure.Width + spare * 2, height, (x, y) =>
            Math.Pow((x + .5 - middle) / half, 2) + Math.Pow((y + .5 - height / 2.0) / (height / 2.0), 2) <= 1 ? 'k' : Palette.Clear));
    }

    /// <summary>The whole figure, or as much as fits of its upper right, where its face is.</summary>
    public static Picture Portrait(Picture figure, int size)
    {
        int x = figure.Width <= size ? (figure.Width - size) / 2 : figure.Width - size, y = figure.Height <= size ? figure.Height - size : 0;
        return figure.Part(x, y, size, size);
    }

    static (int Left, int Top, int Right, int Bottom) Reach(Picture picture, int from)
    {
        int left = picture.Width, top = picture.Height, right = -1, bottom = -1;
        for (int y = from; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
                if (picture[x, y] != Palette.Clear) (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
        return (left, top, right, bottom);
    }
}
