/*
 * Paints land for a view from afar: dunes, marsh and bare paper as patches, streams and roads as
 * lines through a cell, and peaks and woods as larger pictures. Patches come from Grounds.Patch
 * and get their marks only when the cell is full, chosen by the variant. Stream and Road both turn
 * the distance given by Across into bands of letters, so a change to the curve moves both. Peak is
 * Slope with an outline, and Slope alone can be used where none is wanted.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>What the land is made of when one sees it from far.</summary>
static class Heights
{
    public static Picture Dunes(int m, int v)
    {
        var p = Grounds.Patch(m, v, 'u', 'S', 'v');
        // A full cell looks its variant up directly, so v must be 0 to 12 here; at a rim it is not
        // used for marks.
        if (m == Rim.Full)
            foreach (var (mark, x, y) in dunes[v])
                p.Draw(Picture.Text(mark), x, y);
        return p;
    }

    const string ripples = "SSSS..SSS\n.........\n..SSSSS..",
        grass = "..v..\nv.vv.\n.vvhv",
        pebbles = "St..\n..Se";
    static readonly (string Mark, int X, int Y)[][] dunes =
    [
        [],
        [],
        [(ripples, 4, 8)],
        [],
        [],
        [(pebbles, 2, 11)],
        [],
        [],
        [],
        [(grass, 8, 5)],
        [],
        [(ripples, 2, 2)],
        [],
    ];

    /// <summary>Wet meadow: reeds and mirrors of water, and much between them that is neither.</summary>
    public static Picture Marsh(int m, int v)
    {
        var p = Grounds.Patch(m, v, 'v', 'y', 'h');
        // For a full cell v must be 0 to 9. Several marks may share one entry and are drawn in the
        // order given.
        if (m == Rim.Full)
            foreach (var (mark, x, y) in marshes[v])
                p.Draw(Picture.Text(mark), x, y);
        return p;
    }

    const string reeds = "g..g..\ngg.g.g\n.ggggh",
        reed = "..g\ng.g\ngg.",
        puddle = "..oooo..\n.onnnnoo\nonnppnno\n.oonnoo.",
        moss = "yy.yyy\n.yyyy.";
    static readonly (string Mark, int X, int Y)[][] marshes =
    [
        [],
        [(reed, 12, 3)],
        [],
        [],
        [(reeds, 3, 4)],
        [(moss, 5, 9)],
        [(puddle, 6, 8), (reeds, 1, 3)],
        [(reed, 9, 9), (moss, 2, 3)],
        [],
        [],
    ];

    /// <summary>Land whose name is gone: bare paper with a hem of ink.</summary>
    public static Picture Paper(int m, int v)
    {
        var p = Grounds.Patch(m, v, 'e', 'u', 't');
        // Variant 0 stays blank. The variant also sets the place: 1 draws at (4, 5), 2 at (8, 10).
        if (m == Rim.Full && v > 0)
            p.Draw(Picture.Text(v == 1 ? "ddd..d" : "d\n.d"), v * 4, v * 5);
        return p;
    }

    /// <summary>How a stream looks across.</summary>
    /// <param name="spring">How much wider it is where it begins.</param>
    public static Picture Stream(int n, int variant, double spring) =>
        Picture.Paint(16, 16, (x, y) => Across(n, variant, x, y, spring) switch
            {
                < 1.2 => 'o',
                < 2.6 => 'n',
                < 3.5 => 'h',
                _ => '.',
            });

    /// <summary>Trodden earth: worn in the middle, with stones, and grass that grows into it from both sides.</summary>
    public static Picture Road(int n, int variant) => Picture.Paint(16, 16, (x, y) =>
        {
            // Blades of 0 to 2 depend on x, y and variant, so the fringe is ragged along roads in
            // either direction.
            double d = Across(n, variant, x, y, 0),
                blade = "0120210010210201"[(x + y * 3 + variant * 5) & 15] - '0';
            int stone = Grounds.Hash(x, y, 70 + variant) % 13;
            // A blade takes from the earth and adds to the grass: at d = 3.6 a blade of 2 gives
            // 'v', since the limit is 3.9, while a blade of 0 gives '.'.
            return d < 2.2 - blade * .3
                    ? (
                        stone == 0 ? 't'
                        : d < 1 && stone < 7 ? 'u'
                        : 'S'
                    )
                : d < 2.9 - blade * .3 ? 't'
                : d < 3.4 + blade * .25 ? 'v'
                : '.';
        });

    /// <summary>How far a pixel lies from the curve through the open sides (bits N E S W). It wanders, but meets each side in the middle.</summary>
    static double Across(int n, int variant, int x, int y, double spring)
    {
        double u = x + .5,
            v = y + .5,
            d = 99;
        // A quarter circle of radius 8 around a corner of the cell, which meets both sides next to
        // that corner in their middle.
        double Arc(double cx, double cy) => Math.Abs(Math.Sqrt((u - cx) * (u - cx) + (v - cy) * (v - cy)) - 8);
        // Both sines are 0 at t = 0 and t = 16, so the line is back in the middle at the edge and
        // fits any variant next door. Variant 2 adds a bow of 1.1 to one side.
        double Wander(double t) =>
            variant switch
            {
                0 => 1.4,
                1 => -1.5,
                _ => .3,
            } * Math.Sin(t / 16 * Math.PI * 2)
            + (variant == 2 ? 1.1 * Math.Sin(t / 16 * Math.PI) : 0);
        double bend = Wander(v),
            sway = Wander(u);
        // Each pair of open sides has its own curve and the nearest counts, so a crossing of four
        // sides joins two lines and four arcs. With no open side d stays 99 and nothing shows.
        if ((n & 5) == 5)
            d = Math.Min(d, Math.Abs(u - 8 - bend));
        if ((n & 10) == 10)
            d = Math.Min(d, Math.Abs(v - 8 - sway));
        if ((n & 3) == 3)
            d = Math.Min(d, Arc(16, 0));
        if ((n & 6) == 6)
            d = Math.Min(d, Arc(16, 16));
        if ((n & 12) == 12)
            d = Math.Min(d, Arc(0, 16));
        if ((n & 9) == 9)
            d = Math.Min(d, Arc(0, 0));
        // A single open side gives a line that stops at the middle.
        if (n is 1)
            d = v < 9 ? Math.Abs(u - 8) : 99;
        if (n is 4)
            d = v > 7 ? Math.Abs(u - 8) : 99;
        if (n is 2)
            d = u > 7 ? Math.Abs(v - 8) : 99;
        if (n is 8)
            d = u < 9 ? Math.Abs(v - 8) : 99;
        // The end is rounded off by a pool around the middle, a little wider than high; spring
        // widens just this pool, so it has no effect on cells with two or more open sides.
        if (n is 1 or 2 or 4 or 8)
            d = Math.Min(d, Math.Sqrt((u - 8) * (u - 8) + (v - 8) * (v - 8) * 1.4) - spring);
        return d;
    }

    /// <summary>A peak on three cells: a crooked ridge parts light from shade, snow follows the ridge.</summary>
    public static Picture Peak(int h, int half, int seed, int width = 48, int height = 32) =>
        Slope(h, half, seed, width, height).Enclosed('q');

    /// <summary>A peak without its outline.</summary>
    public static Picture Slope(int h, int half, int seed, int width, int height)
    {
        var p = new Picture(width, height);
        int[] ridge = [0, 0, 1, 2, 2, 1, 0, 0, 1, 2, 3, 3, 2, 1, 1, 2, 3, 4, 4, 3, 2, 2, 3, 4, 5, 5, 4, 4, 5, 5, 5, 5];
        // t counts rows down from the summit, so h must be at most height - 1 for the summit to
        // lie in the picture.
        for (int y = height - 1 - h; y < height; y++)
        {
            int t = y - height + 1 + h;
            // The slope widens from 1.4 at the summit to half + .4 at the foot. The ridge is taken
            // relative to its first value, so r = 0 at the top for every seed.
            double w = 1.4 + t * (half - 1.0) / h,
                r = ridge[(t + seed * 2) % 32] - ridge[seed * 2 % 32];
            if (t > 7)
                w += new[] { 0, 0, .8, .8, 0, -.6 }[(t + seed) % 6];
            for (int x = 0; x < width; x++)
            {
                double a = x + .5 - width / 2 + (seed - 1.5) * .5;
                // The foot is curved: with width 48, a column 20 pixels from the middle ends 4.4
                // rows higher, and each fifth column one row more.
                if (Math.Abs(a) > w || y > height - 1 - a * a * .011 * 24 / (width / 2) - (x % 5 == 0 ? 1 : 0))
                    continue;
                // Left of the ridge is light. Snow covers about the upper quarter with a ragged
                // hem, and only peaks higher than 26 have any.
                bool lit = a < r,
                    snow = t < h * .26 + new[] { 2, 0, 1, 3, 1, 0 }[(x + seed) % 6] && h > 26;
                double spur = r - 6 - (t - h * .45) * .45; // a second, smaller ridge on the lit side
                // From about half the height down, a groove moves left on the light side and a
                // fold right on the dark side, both starting from the ridge, so they follow its
                // bends.
                bool groove = lit && t > h * .45 && a > spur - 1.6 && a < spur,
                    fold = !lit && t > h * .5 + (a - r) * .4 && a > r + 3 + (t - h * .5) * .5;
                p[x, y] = snow
                    ? lit
                        ? '5'
                        : '4'
                    : lit
                        ? groove
                            ? 's'
                            : a > r - 1.6
                                ? 'u'
                                : 't'
                        : fold
                            ? 's'
                            : 'r';
            }
        }
        return p;
    }

    public static Picture Wood(params (double, double, double)[] crowns)
    {
        var p = new Picture(48, 32);
        // Each x counts from the middle one of three cells, hence the 16. Later crowns cover
        // earlier ones, so the order given decides which stands in front.
        foreach (var (x, y, r) in crowns)
            p.Draw(Plants.Crown(48, 32, "fghhi", x + 16, y, r * 1.3, (x + 16, y, r)), 0, 0);
        return p;
    }
}
