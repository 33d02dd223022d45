namespace ContentBuilder.Pictures.Places;

/// <summary>Things that somebody has drawn on stiff paper, cut out and set up; the colouring was begun on the left and never finished.</summary>
static class Draft
{
    /// <param name="done">How much of it has its colours.</param>
    public static Picture Of(Picture thing, double done)
    {
        var drawn = thing.Map(
            (x, y, c) =>
                Palette.Alpha(c) < 255 ? Palette.Clear
                : x + "0120121021"[y % 10] - '0' < thing.Width * done ? c
                : Pencil(c)
        );
        var cut = new Picture(thing.Width + 4, thing.Height + 2).Draw(drawn, 2, 2).Enclosed('5').Enclosed('s');
        var shadow = new Picture(cut.Width + 3, cut.Height);
        for (int x = 0; x < cut.Width; x++)
            if (cut[x, cut.Height - 2] != Palette.Clear)
                shadow.Fill(x + 1, cut.Height - 3, 3, 3, '_');
        return shadow.Draw(cut, 0, 0);
    }

    /// <summary>Nothing but its lines, on paper.</summary>
    public static Picture Lines(Picture thing)
    {
        double Bright(int x, int y) =>
            Palette.Colour(thing[x, y]) is var c ? (c >> 16 & 255) * .3 + (c >> 8 & 255) * .59 + (c & 255) * .11 : 0;
        bool Has(int x, int y) => Palette.Alpha(thing[x, y]) == 255;
        return thing.Map(
            (x, y, _) =>
                !Has(x, y) ? Palette.Clear
                : !Has(x - 1, y) || !Has(x + 1, y) || !Has(x, y - 1) || !Has(x, y + 1) || Bright(x, y) < 50 ? 't'
                : Bright(x, y) < 100 ? 'd'
                : 'e'
        );
    }

    /// <summary>Drawn on the floor in thin lines, and rubbed out again with a broad hand.</summary>
    public static Picture Rubbed(Picture thing) =>
        thing.Map(
            (x, y, c) =>
            {
                double hand = Math.Sin(x * .09 + y * .16) + .6 * Math.Sin(y * .05 - x * .13 + 1);
                return Palette.Alpha(c) < 255 || c is not ('q' or 'k' or 'K' or 'f' or 'A' or 'V' or '1') || hand < -.5 ? Palette.Clear
                    : hand < .9 ? 'S'
                    : 's';
            }
        );

    static char Pencil(char c)
    {
        uint colour = Palette.Colour(c);
        double bright = (colour >> 16 & 255) * .3 + (colour >> 8 & 255) * .59 + (colour & 255) * .11;
        return bright < 50 ? 's'
            : bright < 95 ? 'S'
            : bright < 135 ? 'Q'
            : 'e';
    }
}
