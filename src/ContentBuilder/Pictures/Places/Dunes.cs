namespace ContentBuilder.Pictures.Places;

/// <summary>Ridges that the wind has left in a desert: a bright crest, and the side in its lee. They come in trains, with flat sand between them.</summary>
static class Dunes
{
    const int apart = 4, // cells from one to the next
        rows = 2;

    static readonly Board.Stamp[] all = [.. Enumerable.Range(0, 7).Select(v => new Board.Stamp(Ridge(v)))];

    static Picture Ridge(int variant)
    {
        int width = 40 + variant * 17 % 41,
            tall = 7 + variant * 3 % 6;
        double bow = 5 + variant % 3 * 2,
            turn = variant * 1.7;
        var p = new Picture((width + 15) / 16 * 16, 32);
        for (int x = 0; x < width; x++)
        {
            double along = (x + .5) * 2 / width - 1,
                crest = 8 + bow * along * along + 1.8 * Math.Sin(along * 4 + turn),
                lee = tall * (1 - along * along) * (1 + .25 * Math.Sin(along * 9 + turn));
            int top = (int)Math.Round(crest);
            for (int y = 0; y < lee + 2; y++)
                p[x, top + y] =
                    y == 0 ? 'e'
                    : y == 1 && lee > 3 ? 't'
                    : y <= lee || (x + y) % 2 == 0 ? 'S'
                    : Palette.Clear;
        }
        return p;
    }

    /// <param name="isSand">Whole ones lie there only.</param>
    public static void Lay(Board board, Func<int, int, bool> isSand)
    {
        for (int row = 0; row < board.Height / rows; row++)
        for (int column = 0; column < board.Width / apart; column++)
        {
            int chance = Grounds.Hash(column, row, 95),
                x = column * apart + row % 2 * (apart / 2) + chance % 3 - 1,
                y = row * rows + chance / 4 % 2;
            if (Swell.At(x, y, 11, 96) + chance / 16 % 10 * .04 < .14)
                continue;
            var stamp = all[chance / 256 % all.Length];
            int width = stamp.Frames[0].Width / 16;
            if (Enumerable.Range(0, (width + 2) * 4).All(i => isSand(x - 1 + i % (width + 2), y - 1 + i / (width + 2))))
                board.Lay(stamp, x * 16, y * 16);
        }
    }
}
