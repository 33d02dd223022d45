namespace ContentBuilder.Pictures.Places;

/// <summary>What there is on the floor of the sea lies in groups, about one to a screen: between them it is quiet.</summary>
static class Reefs
{
    public enum Kind
    {
        Ridge,
        Grove,
        Wreck,
    }

    const int width = 13,
        height = 9;

    /// <summary>The nearest group.</summary>
    /// <returns>How far its middle is: below 1 inside it, 0 only on the middle itself.</returns>
    public static (double Far, Kind Kind) At(int x, int y)
    {
        var nearest = (Far: double.MaxValue, Kind: Kind.Ridge);
        for (int row = y / height - 1; row <= y / height + 1; row++)
        for (int column = x / width - 1; column <= x / width + 1; column++)
        {
            int dx = x - column * width - 2 - Grounds.Hash(column, row, 81) % (width - 4),
                dy = y - row * height - 2 - Grounds.Hash(column, row, 82) % (height - 4);
            if (dx == 0 && dy == 0)
                return (0, KindOf(column, row));
            double size = 2.6 + Grounds.Hash(column, row, 83) % 3 * .6,
                far = Math.Sqrt(dx * dx + dy * dy * 2.2) / size + .3 * Swell.At(x, y, 4, 84);
            if (far < nearest.Far)
                nearest = (Math.Max(far, .01), KindOf(column, row));
        }
        return nearest;
    }

    static Kind KindOf(int column, int row) => (Kind)((column + 2 * row + Grounds.Hash(column, row, 85) % 2) % 3);
}
