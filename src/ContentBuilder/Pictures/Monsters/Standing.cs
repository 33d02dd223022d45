namespace ContentBuilder.Pictures.Monsters;

/// <summary>
/// A figure on the ground: without its empty margin, feet on the last row and their middle in that of the picture. What flies has air below
/// it.
/// </summary>
sealed class Standing
{
    const int air = 7,
        spare = 6,
        shine = 26; // how far a flame lights the ground beside its bearer

    /// <summary>A shadow by its size: what its name ends in, and its height. Constants of the game tell how far each lies in front of the feet.</summary>
    static readonly (int Widest, string Tag, int Height)[] shadows =
    [
        (36, "_S", 6),
        (64, "_M", 10),
        (110, "_L", 16),
        (int.MaxValue, "_LL", 24),
    ];

    readonly (int X, int Y) face;

    public Picture Figure { get; }

    /// <summary>A flat oval below, as wide as the figure's picture at least, so that both share a middle.</summary>
    public Picture Shadow { get; }
    public string ShadowTag { get; }

    public Standing(Picture drawn, bool flies, bool burns, (int X, int Y) face)
    {
        var (left, top, right, bottom) = Reach(drawn, 0);
        var (footLeft, _, footRight, _) = flies ? (left, top, right, bottom) : Reach(drawn, bottom - (bottom - top) / 8 + 1);
        int middle = (footLeft + footRight + 1) / 2,
            half = Math.Max(middle - left, right + 1 - middle);
        Figure = drawn.Part(middle - half, top, half * 2, bottom - top + 1 + (flies ? air : 0));
        this.face = (face.X - middle + half, face.Y - top);

        var (from, _, to, _) = flies ? (Figure.Width / 6, 0, Figure.Width * 5 / 6, 0) : Reach(Figure, Figure.Height * 4 / 5);
        double across = (to - from) / 2.0 + 3,
            centre = (from + to + 1) / 2.0 + spare;
        (_, ShadowTag, int height) = shadows.First(s => across * 2 <= s.Widest);
        Shadow = Picture.Paint(Figure.Width + spare * 2, height, (x, y) =>
            Math.Pow((x + .5 - centre) / across, 2) + Math.Pow((y + .5 - height / 2.0) / (height / 2.0), 2) <= 1 ? '_' : Palette.Clear
        );
        if (burns)
            (Shadow, ShadowTag) = (Lit(Shadow), shadows[^1].Tag);
    }

    /// <summary>The shadow of a flame's bearer lies in a warm pool that fades outwards, as deep as the largest shadow.</summary>
    static Picture Lit(Picture shadow)
    {
        int width = shadow.Width + shine * 2,
            height = shadows[^1].Height + 6,
            below = (shadows[^1].Height - shadow.Height) / 3; // a third of each shadow lies in front of the feet
        return Picture.Paint(width, height, (x, y) =>
        {
            if (shadow[x - shine, y - (height - below - shadow.Height)] != Palette.Clear)
                return '_';
            double far = Math.Sqrt(Math.Pow((x + .5) * 2 / width - 1, 2) + Math.Pow((y + .5) * 2 / height - 1, 2));
            bool isOdd = (x + y) % 2 != 0;
            return far < .5 ? '!'
                : far < .62
                    ? isOdd ? '!'
                        : '*'
                : far < .82 ? '*'
                : far < 1 && isOdd ? '*'
                : Palette.Clear;
        });
    }

    /// <summary>From the middle of the picture, up is positive.</summary>
    public (int X, int Y) Face => (face.X - Figure.Width / 2, Figure.Height / 2 - face.Y);

    /// <summary>Its face, with as much around it as there is room for.</summary>
    public Picture Portrait(int size)
    {
        int From(int face, int length) => length <= size ? (length - size) / 2 : Math.Clamp(face - size / 2, 0, length - size);
        return Figure.Part(
            From(face.X, Figure.Width),
            Figure.Height <= size ? Figure.Height - size : From(face.Y, Figure.Height),
            size,
            size
        );
    }

    static (int Left, int Top, int Right, int Bottom) Reach(Picture picture, int from)
    {
        int left = picture.Width,
            top = picture.Height,
            right = -1,
            bottom = -1;
        for (int y = from; y < picture.Height; y++)
        for (int x = 0; x < picture.Width; x++)
            if (picture[x, y] != Palette.Clear)
                (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
        return (left, top, right, bottom);
    }
}
