/*
 * Paints ground, water, quay and pier cells of 16 by 16 pixels, and larger pictures of paving and
 * long grass. The painters hand Picture.Paint a function that names one palette letter per pixel;
 * those that take a Border ask it for the pixel's depth and test bands of depth from the outside
 * inwards, so the order of the tests matters. Pebbles, shells and crests appear only where the
 * border is whole. Variety comes from Hash or from the variant number, never from a random source,
 * so equal arguments give equal pictures. Moving water takes a frame, and its four frames close
 * into a loop.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>Grounds: flat colour, few hand-made marks that stay inside the cell, and a rim by rule.</summary>
static class Grounds
{
    /// <summary>
    /// Mixes a cell and a salt n into a number from 0 to 2147483647. Callers take it modulo a small
    /// count and use the rest as an index or offset, so it must not be negative; another n gives
    /// another choice for the same cell.
    /// </summary>
    public static int Hash(int x, int y, int n = 0)
    {
        // The products can overflow and a negative int is cast to uint; both have to wrap, even in
        // a build that checks arithmetic.
        unchecked
        {
            uint h = (uint)(x * 73856093 ^ y * 19349663 ^ (n + 7) * 83492791);
            h ^= h >> 13;
            h *= 0x5bd1e995;
            h ^= h >> 15;
            return (int)(h & 0x7fffffff);
        }
    }

    /// <summary>Marks at places given as "x,y" pairs.</summary>
    public static Picture Marked(char flat, params (string Mark, int X, int Y)[] marks)
    {
        var p = new Picture(16, 16).Fill(0, 0, 16, 16, flat);
        foreach (var m in marks)
            p.Draw(Picture.Text(m.Mark), m.X, m.Y);
        return p;
    }

    const string tuft = "i...i\n.i.i.\n.hih.",
        blade = "i.\nhi",
        dark = ".h.h\nhhh.",
        petal = ".5.\n5I5\n.5.",
        bud = ".E.\nEDE\n.h.";
    public static readonly Picture[] Grass =
    [
        Marked('v'),
        Marked('v', (blade, 4, 9)),
        Marked('v', (dark, 9, 4), (blade, 3, 11)),
        Marked('v', (tuft, 6, 6), (dark, 1, 12)),
        Marked('v', (dark, 3, 3)),
        Marked('v', (tuft, 2, 3), (blade, 11, 10)),
        Marked('v', (petal, 9, 3), (blade, 3, 10)),
        Marked('v', (bud, 3, 8), (dark, 9, 3)),
    ];

    /// <summary>Trodden earth with pebbles; the upper rim lies in the shadow of the grass, blades hang over it.</summary>
    public static Picture Path(Border border) => Picture.Paint(16, 16, (x, y) =>
        {
            var (depth, down, _) = border.At(x, y);
            // The earth begins one pixel inside the border, so d = 0 lies at depth 1. A blade is 0
            // or 1 by column, and shade is set only where the rim faces up.
            double d = depth - 1,
                blade = "0110001110010010"[x] - '0',
                shade = -down > .3 ? 1.6 : 0;
            if (d < 0)
                return d > -1.2 ? 'h' : '.';
            // Below an upper rim, columns with a blade stay grass for 1.2 pixels more: at d = 1,
            // column 1 gives 'h' and column 0 gives 's'.
            if (shade > 0 && d < blade * 1.2)
                return 'h';
            // The shadow is 1.6 deep, or 2.6 under a blade, and nothing at the other rims. Pebbles
            // come after the rim bands, so they cannot cover them.
            return d < shade + (shade > 0 ? blade : 0) ? 's'
                : d < shade + 1.2 ? 't'
                : border.IsWhole ? pebbles[border.Variant % pebbles.Length][y][x]
                : 'S';
        });

    static readonly string[][] pebbles =
    [
        Blank(),
        Blank((3, 4, "tt"), (4, 3, "u"), (11, 10, "ttt"), (11, 9, "uu")),
        Blank((8, 5, "uuu"), (8, 6, "ttt"), (2, 12, "tt")),
        Blank((5, 9, "tt"), (12, 3, "t")),
        Blank((2, 3, "uuuu"), (9, 12, "ttt")),
    ];

    /// <summary>
    /// Each mark overwrites as many letters as it has, so rows stay 16 long. A mark must end within
    /// its row, x + length at most 16, or Remove throws.
    /// </summary>
    static string[] Blank(params (int X, int Y, string S)[] marks)
    {
        var r = Enumerable.Repeat(new string('S', 16), 16).ToArray();
        foreach (var (x, y, s) in marks)
            r[y] = r[y].Remove(x, s.Length).Insert(x, s);
        return r;
    }

    /// <summary>A plain ground with a darker seam: beach, desert, long grass.</summary>
    public static Picture Patch(int m, int variant, char flat, char seam, char outer) => Patch(new Border(m, variant), flat, seam, outer);

    /// <summary>
    /// The seam lies inside the border and the outer letter in the one pixel outside it: depth -0.5
    /// gives outer, 0.5 seam, 2 flat.
    /// </summary>
    public static Picture Patch(Border border, char flat, char seam, char outer) => Picture.Paint(16, 16, (x, y) =>
        {
            double d = border.At(x, y).Depth;
            return d < -1 ? '.'
                : d < 0 ? outer
                : d < 1.1 ? seam
                : flat;
        });

    /// <summary>
    /// One entry for each of the remainders 2 to 5 that Beach lets through; a change in their
    /// number must go with the 6 and the 2 there.
    /// </summary>
    static readonly (string, int, int)[] shells = [("SSS\n..SS", 3, 4), ("SSSS", 8, 10), (".e.\neDS\n.S.", 6, 7), ("SS", 2, 12)];

    public static Picture Beach(Border border)
    {
        var p = Patch(border, 'u', 'S', 'h');
        if (!border.IsWhole || border.Variant % 6 < 2)
            return p;
        // Variant 9 leaves 3 after division by 6 and takes the shell at index 1; remainders 0 and
        // 1 have returned already.
        var (shell, x, y) = shells[border.Variant % 6 - 2];
        return p.Draw(Picture.Text(shell), x, y);
    }

    /// <summary>Longer grass in soft bays that know nothing of cells; here and there it stands in tufts, or blooms.</summary>
    public static Picture LongGrass(int width, int height)
    {
        // A height made of four waves, measured in cells; grass is long where it is above 0. The
        // -.65 lowers the whole, so a smaller number there means more long grass.
        static double Length(double x, double y) =>
            Math.Sin(x * .5 + y * .3)
            + Math.Sin(y * .6 - x * .35 + 2)
            + .5 * Math.Sin(x * 1.3 + y * 1.1)
            + .22 * Math.Sin(x * 2.9 - y * 2.3)
            - .65;
        var p = Picture.Paint(width, height, (x, y) =>
        {
            // Roughens the edge by at most .08, too little to reach the places where tufts stand,
            // which need more than .35.
            double ragged = .04 * (Math.Sin(x * .55 + y * .9) + Math.Sin(x * .8 - y * .5));
            return Length(x / 16.0, y / 16.0) + ragged > 0 ? 'y' : '.';
        });
        // A tuft needs a cell whose middle lies well inside a bay, and then three of five hash
        // values choose its kind. The widest tuft has 10 pixels and moves by up to 5, the tallest
        // 5 rows and moves by up to 6, so none leaves its cell.
        for (int y = 0; y < height / 16; y++)
        for (int x = 0; x < width / 16; x++)
            if (Length(x + .5, y + .5) > .35 && Hash(x, y, 21) % 5 is var kind and < 3)
                p.Draw(meadow[kind], x * 16 + Hash(x, y, 22) % 6, y * 16 + Hash(x, y, 23) % 7);
        return p;
    }

    static readonly Picture[] meadow =
    [
        Picture.Text("..i....i..\n.ih.i.hi..\n..hihihhi.\n.hhhhhhhh.\n..gghgghg."),
        Picture.Text("i...i..\n.i.hi.i\n.hihihh\n..hhhg."),
        Picture.Text("..5...i..5\n.5I5.i..5I5\n..5h.hih.5\n..hhhhhhhh\n...gghgg.."),
    ];

    /// <summary>Water, four pictures: foam breathes at the shore, crests wander in the open. ramp: foam, shallow, middle, open, deep</summary>
    public static Picture Sea(int m, int variant, int frame, string ramp, char wet, char bank) =>
        Sea(new Border(m, variant), frame, ramp, wet, bank);

    public static Picture Sea(Border border, int frame, string ramp = "ponwm", char wet = 'S', char bank = '.')
    {
        // The shore moves out and back by the same way, so frame 3 leads into frame 0 without a
        // jump. The frame must be 0 to 3.
        double breath = new[] { 0, .6, 1.1, .6 }[frame];
        // Height of the visible bank: none until down falls below -.15, and the full 4.5 from -.65
        // on. At -.4 it is half, 2.25.
        static double Side(double down) => 4.5 * Math.Clamp((-down - .15) / .5, 0, 1);
        // Pixels left, right or below the cell count as open water without asking the border.
        // Above is not tested, since IsFoot never looks there.
        bool IsOpen(int x, int y) => x is < 0 or > 15 || y > 15 || border.At(x, y) is var (s, down, _) && s >= Side(down);
        bool IsFoot(int x, int y) => IsOpen(x, y + 1) || IsOpen(x - 1, y) || IsOpen(x + 1, y);
        var p = Picture.Paint(16, 16, (x, y) =>
        {
            var (s, down, steepness) = border.At(x, y);
            // Wet ground and foam follow d and so move with the breath; the deeper bands follow
            // the still distance. On a slope of steepness .5, s = 2 becomes off = 4 and already
            // shows ramp[2] instead of ramp[1].
            double d = s - breath,
                off = s / Math.Min(1, steepness); // off a slope the shallows are as narrow as before a straight shore
            if (bank != '.' && s > 0)
            { // land above the water shows its side; the side runs out where the shore turns
                double side = Side(down);
                // The dark foot needs a side above 2, so it fades out before the bank itself does.
                if (s < side)
                    return s > side - 1 && side > 2 && IsFoot(x, y) ? 'k' : bank;
                // Right under a high bank lies shallow water in place of foam.
                if (side > 1.5 && s < side + 1)
                    return ramp[1];
            }
            return s < -1.2 ? '.'
                : d < 0 ? wet
                : d < 1.3 ? ramp[0]
                : off < 3.4 ? ramp[1]
                : off < 5.6 ? ramp[2]
                : ramp[3];
        });
        // The ramp needs a fifth letter here, for the second crest.
        if (border.IsWhole)
            Crests(p, border.Variant, frame, ramp[2], ramp[4]);
        return p;
    }

    /// <summary>The open sea is darker; its crests are fewer.</summary>
    public static Picture Deep(Border border, int frame)
    {
        // Crests take 'w' and 'n', since they would vanish in the 'm' of the fill.
        var p = Picture.Paint(16, 16, (x, y) => (border.At(x, y).Depth < 0 ? '.' : 'm'));
        if (border.IsWhole)
            Crests(p, border.Variant, frame, 'w', 'n');
        return p;
    }

    /// <summary>A crest grows, breaks and goes; each variant has its own place and time.</summary>
    static void Crests(Picture p, int variant, int frame, char a, char b)
    {
        // The 'q' is only a mask, replaced by the caller's letter before drawing.
        string[] wave = ["..qqq", ".qqqq.\nqq..qq", "..qqqq..\nqqq..qqq", "qqq..qqq"];
        (int X, int Y)[] at = [(2, 3), (8, 9), (5, 12), (9, 2), (1, 8), (6, 5)];
        var (x, y) = at[variant % 6];
        // The variant shifts the phase, so neighbours of different variants do not break together,
        // and after four frames the wave is back at its start.
        p.Draw(Picture.Text(wave[(frame + variant) % 4].Replace('q', a)), x, y);
        // Every third variant has a second crest, two phases away from the first. Variant 0 has
        // its first at (2, 3) and its second at (0, 11).
        if (variant % 3 == 0)
            p.Draw(Picture.Text(wave[(frame + variant + 2) % 4].Replace('q', b)), (x + 7) % 9, (y + 8) % 14);
    }

    public static readonly Picture Slabs = Laid(64, 64);

    /// <summary>Of quays and market places, which are wide: it repeats only after half a screen.</summary>
    public static readonly Picture Paving = Laid(192, 160);

    /// <summary>Slabs in rows; both sizes in twos of cells.</summary>
    static Picture Laid(int width, int height) => Picture.Paint(width, height, (x, y) =>
        {
            // Each row is shifted by its own amount and wraps at the width, which must be a
            // multiple of 32 for the joints to meet at the edge. In row 1 the shift is 5, so x =
            // 20 falls on u = 25.
            int row = y / 8,
                along = (x + (row * 37 + row / 2 * 5) % 32) % width,
                u = along % 32,
                v = y % 8;
            // Rows alternate between two ways of cutting 32 pixels into three slabs. The last cut,
            // 32, is above every u and ends the search below.
            int[] cuts = row % 2 == 0 ? [0, 10, 21, 32] : [0, 13, 22, 32];
            int i = 0;
            while (cuts[i + 1] <= u)
                i++;
            // The slab's number in its row goes into the hash, so all pixels of a slab agree, even
            // when the edge of the picture cuts it. Wide paving draws from 12 kinds instead of 9,
            // so marked slabs are rarer.
            int left = u - cuts[i],
                right = cuts[i + 1] - 1 - u,
                kind = Hash(i + along / 32 * 3, row, 5) % (width > 64 ? 12 : 9);
            if (v == 7 || right == 0)
                return '2';
            if (left == 0 && v == 0 || right == 1 && v == 6)
                return 'x';
            if (v == 0 || left == 0)
                return kind == 0 ? '4' : '3';
            return kind == 0 ? '3'
                : kind == 1 && (v + left) % 5 == 0 ? '2'
                : 'x';
        });

    /// <summary>The middle of a market: stones in rings around a lamp, with a star of sandstone.</summary>
    public static Picture Round(int width, int height) => Picture.Paint(width, height, (x, y) =>
        {
            const int ring = 8;
            // Measured from pixel centres; turn runs from 0 to 1, beginning at the right and going
            // clockwise on the screen.
            double dx = x + .5 - width / 2.0,
                dy = y + .5 - height / 2.0,
                far = Math.Sqrt(dx * dx + dy * dy),
                turn = (Math.Atan2(dy, dx) / (2 * Math.PI) + 1) % 1;
            // Only whole rings that fit the height are painted: a height of 96 gives rings 0 to 5,
            // a radius of 48.
            int row = (int)(far / ring),
                last = height / 2 / ring - 1;
            if (row > last)
                return Palette.Clear;
            // Eight points, every second one shorter; each has a light side and a dark one.
            double beside = ((turn * 8 + .5) % 1 - .5) * far * Math.PI / 4;
            bool isLong = (int)(turn * 8 + .5) % 2 == 0;
            // The distance from the nearest of eight axes, in pixels along the arc, is held
            // against a half width that shrinks outwards: long points end at 55 pixels, short ones
            // near 41.
            if (Math.Abs(beside) < (isLong ? 11 - far * .2 : 9 - far * .22))
                return Math.Abs(beside) < .5 || far % ring < 1 ? 's'
                    : beside < 0 ? 'u'
                    : 't';
            // Stones are about 13 pixels long and their number is a multiple of 8, at least 8, so
            // each eighth of a ring is divided alike. Ring 5 gets 16.
            int stones = Math.Max(1, (int)Math.Round(row * 2 * Math.PI * ring / 13 / 8)) * 8;
            double along = turn * stones + row % 2 * .5;
            // The fraction of a stone is turned back into pixels, so joints stay one pixel wide at
            // any radius.
            if (far % ring < 1 || along % 1 * 2 * Math.PI * far / stones < 1)
                return '2';
            // The light comes from the upper left: outer edges shine on that half, inner edges on
            // the opposite one.
            bool isLit = far % ring > ring - 1.2 ? dx + dy < 0 : far % ring < 2.2 && dx + dy > 0;
            return row == last
                ? isLit
                    ? '5'
                    : '4'
                : isLit
                    ? '4'
                    : Hash(row, (int)along, 6) % 5 == 0
                        ? 'x'
                        : '3';
        });

    /// <summary>Curb stones on the sides without neighbour (bits N E S W).</summary>
    public static Picture Curb(int sides) => Picture.Paint(16, 16, (x, y) =>
        {
            int d = 99;
            int t = 0;
            void Side(int bit, int dist, int along)
            {
                // The nearest open side owns the pixel. At equal distance the one asked first
                // keeps it, which settles the corners; with no open side d stays 99 and the cell
                // is empty.
                if ((sides >> bit & 1) == 1 && dist < d)
                {
                    d = dist;
                    t = along;
                }
            }
            Side(0, y, x);
            Side(1, 15 - x, y);
            Side(2, 15 - y, x);
            Side(3, x, y);
            return d > 4 ? '.'
                : d == 4 ? '2'
                : t % 8 == 7 ? '2'
                : d == 0 ? '3'
                : d == 3 ? '3'
                : '4';
        });

    /// <summary>The face of the quay above the water.</summary>
    public static Picture Wall(int frame) => Picture.Paint(16, 16, (x, y) =>
        {
            // The waterline stands at row 12 or 13 in steps 8 pixels long, which move 4 pixels
            // left with each frame.
            int line = 12 + (x / 4 + frame) % 4 / 2;
            if (y > line)
                return y == line + 1 ? 'o' : 'n';
            if (y == line)
                return 'p';
            if (y < 1)
                return 'k';
            // Courses are 5 rows high and blocks 8 pixels long, so joints meet from cell to cell;
            // each course is shifted by 5.
            int row = (y - 1) / 5,
                v = (y - 1) % 5,
                u = (x + row * 5) % 8;
            if (y > 9)
                return v == 4 || u == 7 ? 'f' : 'g';
            return v == 4 || u == 7 ? 'K'
                : v == 0 ? '2'
                : '1';
        });

    /// <summary>Planks; sides without neighbour get a beam (bits E S W).</summary>
    public static Picture Pier(int sides) => Picture.Paint(16, 16, (x, y) =>
        {
            bool e = (sides & 1) != 0,
                s = (sides & 2) != 0,
                w = (sides & 4) != 0;
            // Side beams are tested first and so run through to the bottom, past the front beam.
            if ((w && x == 0) || (e && x == 15))
                return 'q';
            if (s && y > 12)
                return y == 13 ? 's' : 'r';
            if ((w && x == 2 || e && x == 13) && y % 4 == 1)
                return 'r';
            // A plank is 4 rows: light, two of body, dark gap. The hash takes x / 9, so a plank
            // may change its tone at column 9.
            int v = y % 4;
            return v == 3 ? 'r'
                : v == 0 ? 'u'
                : Hash(x / 9, y / 4, 2) % 3 == 0 ? 's'
                : 't';
        });

    /// <summary>Below the front edge of a deck; long ones stand on piles in between (bit 8).</summary>
    public static Picture PierLegs(int sides) => Picture.Paint(16, 16, (x, y) =>
        {
            // The middle pile comes before the shadow below, which would otherwise cover its upper
            // part. It reaches row 12, three rows lower than the legs.
            if ((sides & 8) != 0 && x is > 4 and < 11 && y > 0)
                return y > 12 ? '.'
                    : y == 12 ? 'p'
                    : x == 5 || x == 10 || y == 1 ? 'q'
                    : x == 6 ? 's'
                    : 'r';
            if (y == 0)
                return 'q';
            // Bit 4 sets the left leg and bit 1 the right one.
            bool leg = (sides & 4) != 0 && x is > 0 and < 5 || (sides & 1) != 0 && x is > 10 and < 15;
            if (leg && y < 9)
                return x is 1 or 11 ? 's'
                    : x is 4 or 14 ? 'q'
                    : 'r';
            if (leg && y == 9)
                return 'p';
            return y < 5 ? '_' : '.';
        });
}
