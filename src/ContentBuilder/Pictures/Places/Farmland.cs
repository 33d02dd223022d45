/*
 * Builds a fixed set of field pictures once, when the class is first used. Pastures come from a
 * bent outline with a fence raised on it, orchards from trees on a staggered grid, and hay from an
 * oval dotted with stacks. Hashes and seeds vary them, so each picture comes out the same on every
 * run.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>What people have made of the land, as one sees it from far: pastures and orchards behind walls and hedges. One walks over all of it.</summary>
static class Farmland
{
    /// <summary>
    /// Static fields are set in the order they are written, so these sprites must stay above All,
    /// which draws them, and fruit above blossom.
    /// </summary>
    static readonly Picture sheep = Picture.Text(".4555.\nk45554\nk44443\n.k..k."),
        stack = Picture.Text("..JI..\n.JJIH.\nJJIIHH\nJIIHHG\n.GGGG_"),
        fruit = Picture.Text(".fgf..\nfhihgf\nhiChgf\nghhgCf\nfghgff\n.fqf__\n..q___"),
        blossom = fruit.Recolour("hiC", "ij5");

    public static readonly Picture[] All =
    [
        Pasture(64, 48, 1, isHedge: false),
        Pasture(80, 48, 2, isHedge: true),
        Orchard(64, 48, 0, fruit),
        Pasture(96, 48, 4, isHedge: true, fruit),
        Acres.Paint(64, 48, 6),
        Pasture(48, 48, 3, isHedge: false),
        Orchard(48, 48, 1, blossom),
        Orchard(80, 48, 2, blossom),
        Acres.Paint(80, 48, 5),
        Acres.Paint(48, 32, 8),
        Hay(64, 32),
        Pasture(64, 48, 7, isHedge: false, stack),
    ];

    static double Bend(double t, int seed) => Math.Sin(t * .11 + seed * 2.3) * 2.4 + Math.Sin(t * .29 + seed) * 1.1;

    /// <summary>
    /// Here d is minus the height above the foot of the wall. Below the cap the joints move two
    /// pixels with each row, as in laid stone.
    /// </summary>
    static char Stone(int x, int y, double d) =>
        d > 0 ? '_'
        : d < -2
            ? (x + y) % 5 == 0 ? '5'
                : '4'
        : (x + (int)d * 2) % 4 == 0 ? 'K'
        : '2';

    static char Leaves(int x, int y, double d) =>
        d > 0 ? '_'
        : d < -3
            ? Grounds.Hash(x / 2, y, 82) % 5 == 0 ? 'i'
                : 'h'
        : Grounds.Hash(x, y / 2, 82) % 4 == 0 ? 'f'
        : 'g';

    /// <summary>A closed field of longer grass; its fence is open at one place.</summary>
    /// <param name="within">What stands in it; usually sheep.</param>
    static Picture Pasture(int width, int height, int seed, bool isHedge, Picture? within = null)
    {
        int thick = isHedge ? 5 : 4;
        // Distance from the border, positive within. Where both sides are nearer than 7 the corner
        // is rounded: side 3 and end 4 give 7 - √(16 + 9) = 2.
        double Inside(double x, double y)
        {
            double side = Math.Min(x - 3 - Bend(y, seed), width - 4 - x + Bend(y, seed + 1)),
                end = Math.Min(y - 5 - Bend(x, seed + 2) * .6, height - 5 - y + Bend(x, seed + 3) * .6);
            return side < 7 && end < 7 ? 7 - Math.Sqrt((7 - side) * (7 - side) + (7 - end) * (7 - end)) : Math.Min(side, end);
        }
        var p = Picture.Paint(width, height, (x, y) =>
        {
            bool isGate = y > height / 2 && x > width / 2 && x < width / 2 + 10;
            // Looks down from the pixel for the border line: if it runs 3 rows below, this pixel
            // is fence at height 3. The lowest height that fits wins.
            if (!isGate)
                for (int up = 0; up <= thick; up++) // it stands up from its line
                    if (Inside(x, y + up) is >= 0 and < 1.6)
                        return isHedge ? Leaves(x, y, -up) : Stone(x, y, -up);
            return Inside(x, y) < 0 ? Palette.Clear
                : Grounds.Hash(x, y, 83) % 41 == 0 ? 'j'
                : seed % 2 == 0 && (x + y * 3) % 23 == 0 ? 'v'
                : '-';
        });
        // A width of 64 gives 5 sprites. Both sizes must be above 26 for the remainders to work;
        // the places are not checked against each other, so sprites may overlap.
        for (int i = 0; i < width / 16 + 1; i++)
            p.Draw(within ?? sheep, 10 + Grounds.Hash(i, seed, 84) % (width - 26), 12 + i * 37 % (height - 26));
        return p;
    }

    static Picture Orchard(int width, int height, int seed, Picture tree)
    {
        var p = new Picture(width, height);
        // Trees stand 11 pixels apart, odd rows 4 further right, and a hash of 0 in 8 leaves a
        // gap. The ground between them stays clear.
        for (int row = 0; row * 11 < height - 9; row++)
        for (int i = 0; i * 11 < width - 12; i++)
            if (Grounds.Hash(i, row, 85 + seed) % 8 > 0)
                p.Draw(tree, 2 + i * 11 + row % 2 * 4, 2 + row * 11 + Grounds.Hash(i, row, 86) % 2);
        return p;
    }

    static Picture Hay(int width, int height)
    {
        var p = Picture.Paint(width, height, (x, y) => Math.Pow((x - width / 2.0) / (width / 2.0 - 2), 2)
                + Math.Pow((y - height / 2.0 + Bend(x, 1) * .5) / (height / 2.0 - 3), 2)
            > 1
                ? Palette.Clear
            : y % 4 == 0 && x % 7 < 5 ? 'J'
            : '+');
        // These places are set by hand for a field of 64 by 32.
        foreach (var (x, y) in new[] { (14, 8), (30, 5), (42, 12), (24, 18), (48, 20) })
            p.Draw(stack, x, y);
        return p;
    }
}
