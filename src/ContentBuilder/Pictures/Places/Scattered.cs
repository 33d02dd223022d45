namespace ContentBuilder.Pictures.Places;

/// <summary>What lies on one ground in loose groups, wider than a cell: dunes in a desert, pools in a marsh. None is cut where the ground ends.</summary>
/// <param name="columns">Cells from one to the next, and from row to row.</param>
/// <param name="rare">How much of the ground stays bare: 0 about half of it.</param>
sealed class Scattered(Board.Stamp[] all, int columns, int rows, double rare, int seed)
{
    public void Lay(Board board, Func<int, int, bool> isGround)
    {
        for (int row = 0; row < board.Height / rows; row++)
        for (int column = 0; column < board.Width / columns; column++)
        {
            int chance = Grounds.Hash(column, row, seed),
                x = column * columns + row % 2 * (columns / 2) + chance % 3 - 1,
                y = row * rows + chance / 4 % 2;
            if (Swell.At(x, y, 11, seed + 1) + chance / 16 % 10 * .04 < rare)
                continue;
            var stamp = all[chance / 256 % all.Length];
            int width = stamp.Frames[0].Width / 16 + 2,
                height = stamp.Frames[0].Height / 16 + 2;
            if (Enumerable.Range(0, width * height).All(i => isGround(x - 1 + i % width, y - 1 + i / width)))
                board.Lay(stamp, x * 16, y * 16);
        }
    }

    /// <summary>A ridge that the wind has left: a bright crest, and the side in its lee.</summary>
    public static Picture Dune(int variant)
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

    /// <summary>Dark water between reeds, with a little of the sky in it.</summary>
    public static Picture Pool(int variant)
    {
        int width = 24 + variant * 13 % 31,
            height = 9 + variant * 5 % 8;
        var p = Picture.Paint((width + 8 + 15) / 16 * 16, 32, (x, y) =>
        {
            double right = (x - 4 - width / 2.0) / (width / 2.0),
                down = (y - 17) / (height / 2.0),
                turn = Math.Atan2(down, right),
                depth =
                    1 + .16 * Math.Sin(turn * 3 + variant) + .1 * Math.Sin(turn * 5 + variant * 2) - Math.Sqrt(right * right + down * down);
            return depth < -.12 ? Palette.Clear
                : depth < 0 ? 'h'
                : depth < .12 ? 'o'
                : depth > .35 && (y + variant) % 5 == 0 && (x + variant * 3) % 13 < 5 ? 'o'
                : 'n';
        });
        var reeds = Picture.Text("..g...\n..g.g.\ng.g.g.\ngg.ggg\n.gggg.");
        return p.Draw(reeds, 1 + variant % 3, 12 - variant % 2).Draw(reeds, width - 4, 15 + variant % 3);
    }
}
