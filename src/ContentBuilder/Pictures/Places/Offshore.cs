namespace ContentBuilder.Pictures.Places;

/// <summary>What swims below the surface far from any shore: shadows, since a ship passes over them.</summary>
static class Offshore
{
    const int apart = 16, // cells: about one to a screen
        period = 8; // of the waves: what lies on the same ones needs no tiles of its own
    const double deepEnough = .8;

    static readonly Board.Stamp[] shadows = [new(School(0)), new(Whale), new(School(1)), new(School(2))];

    static Picture School(int variant)
    {
        var fish = Picture.Text(variant == 1 ? "..ll.\nllll.\nl.lll\n....l" : "l..ll.\nllllll\nl..ll.");
        var p = new Picture(64, 48);
        for (int i = 0; i < 9 + variant * 2; i++)
        {
            double far = 5 + i * 2.1,
                turn = i * 2.4 + variant;
            p.Draw(fish, 29 + (int)(far * 1.15 * Math.Cos(turn)), 22 + (int)(far * .7 * Math.Sin(turn)));
        }
        return p;
    }

    /// <summary>From above, on her way west.</summary>
    static Picture Whale => Picture.Paint(64, 32, (x, y) =>
        {
            double along = (x - 4) / 44.0,
                aside = Math.Abs(y - 15.5);
            bool isBody = along is > 0 and < 1 && aside < 7.5 * Math.Pow(Math.Sin(Math.PI * Math.Pow(along, .62)), .8) + 1,
                isFin = x is > 17 and < 27 && aside < 13 && Math.Abs(x - 15 - aside * .8) < 2.2,
                isTail = x is > 46 and < 56 && Math.Abs(aside - (x - 46) * .85) < 2.2;
            return isBody || isFin || isTail ? '_' : Palette.Clear;
        });

    public static void Lay(Board board, Func<int, int, double> depth)
    {
        for (int row = 0; row < board.Height / apart; row++)
        for (int column = 0; column < board.Width / apart; column++)
        {
            int chance = Grounds.Hash(column, row, 91),
                x = column * apart + chance % 2 * period + 2,
                y = row * apart + chance / 2 % 2 * period + 2;
            bool isDeep = Enumerable.Range(0, 25).All(i => depth(x + i % 5, y + i / 5) > deepEnough);
            if (isDeep)
                board.Lay(shadows[chance / 64 % shadows.Length], x * 16, y * 16);
        }
    }
}
