/*
 * Paints the pictures of the title demo and hands each to the output under "demo/". Write is the
 * entry; the other methods each make a whole picture or paint one thing into it. All variety comes
 * from a fixed seed or from arithmetic on coordinates, so the same logo gives the same pixels on
 * each run. Order matters within a picture: what is far is painted first and what is near covers
 * it. Mountains, hills and grass take their outlines from repeating functions, so that their ends
 * meet.
 */
namespace ContentBuilder.Pictures.Title;

/// <summary>
/// What is seen when nobody plays with the title: its name comes up out of the sea, behind it a drowned town with all its windows lit, and then the land
/// runs by.
/// </summary>
static class Demo
{
    /// <summary>
    /// Shore is the panel row at which houses and towers end; the rows from 76 down stay clear.
    /// Period is the width after which the outlines of hills and grass repeat, half the width of
    /// their pictures.
    /// </summary>
    const int Width = 640,
        Height = 270,
        Horizon = 135,
        PanelWidth = 360,
        PanelHeight = 90,
        Shore = 76,
        Period = 40;

    public static void Write(Output output, Logo logo)
    {
        var name = logo.DrawWide(PanelWidth, PanelHeight);
        output.Write("demo/name", Shaded(name));
        // Same shape and size as the name, in one flat tone, so that the two match pixel for
        // pixel.
        output.Write("demo/letters", name.Map((_, _, c) => c == Palette.Clear ? c : '5'));
        output.Write("demo/drowned_town", Town());
        output.Write("demo/sea", Sea());
        output.Write("demo/mountains", Mountains(), wrap: "across");
        // The index becomes part of the asset's name, so reordering the pieces changes what hill_0
        // and the others show.
        for (int i = 0; i < pieces.Length; i++)
            output.Write($"demo/hill_{i}", Hill(pieces[i]));
        output.Write("demo/grass", Grass());
    }

    /// <summary>Dusk gathers around the letters, so that they can be read before the windows.</summary>
    static Picture Shaded(Picture name) =>
        name.Map(
            (x, y, c) =>
            {
                if (c != Palette.Clear)
                    return c;
                // The limit makes the search round: (4, 1) gives 17 and counts, (3, 3) gives 18
                // and does not. Near the rim this reads up to 4 pixels outside the picture and
                // relies on the indexer to accept that.
                for (int i = -4; i <= 4; i++)
                for (int j = -4; j <= 4; j++)
                    if (i * i + j * j < 18 && name[x + i, y + j] != Palette.Clear)
                        return '_';
                return c;
            }
        );

    /// <summary>Roofs before roofs; the nearer ones are darker. It stands on the horizon and is lower at its ends.</summary>
    static Picture Town()
    {
        var town = new Picture(PanelWidth, PanelHeight);
        uint seed = 7;
        // The shift leaves 24 bits, so the cast cannot turn negative, and "to" is exclusive. The
        // first call turns 7 into 1025555898, shifted 4006077, which modulo 9 is 6: the first
        // house stands at x = 12. Each call moves the seed on, so one call more or less changes
        // all houses after it.
        int Next(int from, int to) => from + (int)((seed = seed * 1664525 + 1013904223) >> 8) % (to - from);
        foreach (var (tone, lift) in new[] { ('O', 24), ('N', 12), ('M', 0) })
            for (int x = 6 + Next(0, 9); x < PanelWidth - 24; )
            {
                // The height falls with the square of the distance from the middle: 120 pixels
                // out, a back row loses 16 and the front row 9. The minimum of 7 leaves room for
                // just one row of windows.
                int width = Next(9, 19),
                    side = Math.Abs(x + width / 2 - PanelWidth / 2),
                    height = Math.Max(7, 20 + lift + Next(-5, 6) - side * side / (lift == 0 ? 1600 : 900));
                House(town, x, Shore - height, width, height, tone, Next(0, 8));
                x += width + Next(-1, 3);
            }
        // The towers come after all three rows of houses and so stand before them.
        Tower(town, 118, 64, 'N');
        Tower(town, 246, 52, 'M');
        return town;
    }

    /// <summary>
    /// "which" does two things: below 3 it adds a chimney, one pixel higher than the roof, and it
    /// shifts the pattern of the window tones.
    /// </summary>
    static void House(Picture town, int x, int y, int width, int height, char tone, int which)
    {
        town.Fill(x, y, width, height, tone);
        for (int row = 1; row <= width / 2; row++)
            town.Fill(x - 1 + row, y - row, width + 2 - 2 * row, 1, tone);
        if (which < 3)
            town.Fill(x + width / 4, y - width / 2 - 1, 2, width / 2, tone);
        // The limits keep at least one pixel of wall below and to the right of each 2 by 3 window.
        for (int wy = y + 3; wy < y + height - 3; wy += 7)
        for (int wx = x + 2; wx < x + width - 2; wx += 4)
            town.Fill(wx, wy, 2, 3, (wx * 7 + wy * 3 + which) % 5 == 0 ? 'I' : 'J');
    }

    /// <summary>
    /// The height must be at least 35, or the lowest window, at rows 32 to 34 from the top, would
    /// hang below the shore.
    /// </summary>
    static void Tower(Picture town, int x, int height, char tone)
    {
        int top = Shore - height;
        town.Fill(x, top, 11, height, tone).Fill(x - 1, top, 13, 2, tone);
        for (int row = 0; row < 14; row++)
            town.Fill(x + 1 + row / 3, top - row, 9 - row / 3 * 2, 1, tone);
        town.Fill(x + 4, top + 5, 3, 6, 'J').Fill(x + 4, top + 18, 3, 3, 'I').Fill(x + 4, top + 32, 3, 3, 'J');
    }

    /// <summary>Evening over an empty sea, in which the sky lies upside down.</summary>
    static Picture Sea()
    {
        var picture = new Picture(Width, Height);
        // The sky also fills the horizon row itself, so it has to be drawn before the water.
        Sky.Draw(picture, (Width - 480) / 2, Horizon);
        for (int y = Horizon; y < Height; y++)
        for (int x = 0; x < Width; x++)
        {
            // Strokes lengthen from 7 pixels at the horizon to 33 at the bottom; row * 37 shifts
            // them against each other. At y = 139 (below 4, row 1) stroke 6 passes the test with
            // 55 % 11 = 0 and glitters at x = 5 to 9.
            int below = y - Horizon,
                row = below / 3,
                length = 7 + below / 5,
                stroke = (x + row * 37) / length;
            bool glitters = below % 3 == 1 && (stroke * 7 + row * 13) % 11 < 3 && (x + row * 37) % length < length * 3 / 4;
            // Below 1 is the sun's own path, below 2 its fringe; its half width grows from 14
            // pixels to about 68.
            double sun = Math.Abs(x - Width / 2) / (14.0 + below * 0.4);
            picture[x, y] = glitters
                ? sun < 1
                    ? below < 30
                        ? 'E'
                        : 'R'
                    : sun < 2
                        ? 'P'
                        : below < 10
                            ? 'O'
                            : below < 34
                                ? 'N'
                                : 'M'
                : below < 4
                    ? 'O'
                    : below < 10
                        ? 'N'
                        : below < 34
                            ? 'M'
                            : 'L';
        }
        return picture;
    }

    /// <summary>Two ranges that close into a ring.</summary>
    static Picture Mountains()
    {
        var picture = new Picture(320, 64);
        foreach (var (tone, light, height, rough, shift) in new[] { ('N', 'O', 44, 15, 0), ('M', 'N', 30, 11, 3) })
            for (int x = 0; x < picture.Width; x++)
            {
                // One turn spans the picture and the sines have whole frequencies, so column 320
                // would equal column 0. A fractional frequency would leave a seam.
                double a = Math.Tau * x / picture.Width;
                double Ridge(double at) =>
                    height
                    + rough * Math.Sin(3 * at + shift)
                    + rough * .55 * Math.Sin(7 * at + 2 * shift)
                    + 2 * Math.Sin(29 * at)
                    + 1.4 * Math.Sin(53 * at);
                // The far ridge can rise above the 64 rows; top is then negative, the loop starts
                // at 0 and the column gets no light edge.
                int top = picture.Height - (int)Ridge(a);
                for (int y = Math.Max(0, top); y < picture.Height; y++)
                    picture[x, y] = y == top ? light : tone;
            }
        return picture;
    }

    /// <summary>What stands on each half of a piece of country: a round tree, a tall one, a bush, a house, or nothing.</summary>
    static readonly string[] pieces = ["ot", "-b", "h-", "bo", "-t"];

    /// <summary>Any number of pieces stand side by side, half over each other if need be.</summary>
    static Picture Hill(string things)
    {
        var picture = new Picture(2 * Period, 92);
        for (int x = 0; x < picture.Width; x++)
        {
            double a = Math.Tau * x / Period;
            // Top stays within 19 to 23 and near within 36 to 40, so the bands below never cross
            // each other or row 54.
            int top = (int)Math.Round(21 + 2.4 * Math.Sin(a)),
                near = (int)Math.Round(38 + 1.6 * Math.Sin(a + 2));
            for (int y = top; y < picture.Height; y++)
                picture[x, y] =
                    y == top ? 'i'
                    : y < top + 2 ? 'h'
                    : y < near
                        ? (y * 5 + x * 3) % 17 == 0 ? 'h'
                            : 'g'
                    : y == near ? 'i'
                    : y < near + 2 ? 'y'
                    : y < 54
                        ? (y * 7 + x * 4) % 23 == 0 ? 'y'
                            : 'h'
                    : y == 54 ? 'u'
                    : y < 64
                        ? (x / 3 + y) % 13 == 0 ? 's'
                            : 't'
                    : y == 64 ? 's'
                    : 'g';
        }
        // Feet end at row 26, below the ground line, so nothing floats where the hill dips.
        for (int half = 0; half < 2; half++)
            if (Thing(things[half]) is { } thing)
                picture.Draw(thing, half * Period + 11, 26 - thing.Height);
        return picture;
    }

    /// <summary>
    /// Trunks are filled first and the crown is painted over them. Any other kind gives null, which
    /// Hill skips.
    /// </summary>
    static Picture? Thing(char kind) =>
        kind switch
        {
            'o' => Crown(new Picture(15, 26).Fill(6, 18, 3, 8, 'r'), 7, 9, 7, 9),
            't' => Crown(new Picture(9, 26).Fill(3, 21, 2, 5, 'r'), 4, 11, 4, 11),
            'b' => Crown(new Picture(17, 11), 8, 6, 8, 5),
            'h' => House(),
            _ => null,
        };

    /// <summary>Leaves, lit from the upper left.</summary>
    static Picture Crown(Picture tree, int middle, int height, int half, int up)
    {
        for (int x = 0; x < tree.Width; x++)
        for (int y = 0; y < height + up; y++)
        {
            // The .4 lets pixels at the full radius pass, which would otherwise give exactly 1;
            // edge, from 0 to .18, frays the rim.
            double dx = (x - middle) / (half + .4),
                dy = (y - height) / (up + .4),
                edge = (x * 5 + y * 3) % 7 * .03;
            if (dx * dx + dy * dy < 1 - edge)
                tree[x, y] =
                    dx + dy < -.7 ? 'i'
                    : dx + dy < 0 ? 'h'
                    : dx + dy < .7 ? 'g'
                    : 'f';
        }
        return tree;
    }

    static Picture House()
    {
        var house = new Picture(18, 17)
            .Fill(2, 8, 14, 9, 'e')
            .Fill(11, 8, 5, 9, 'u')
            .Fill(5, 11, 3, 3, 'J')
            .Fill(11, 11, 3, 6, 's')
            .Fill(12, 1, 2, 5, 'r');
        // The roof covers the chimney but for its top row; its right and left ends step inwards in
        // turn.
        for (int row = 0; row < 6; row++)
            house.Fill(
                1 + row / 2,
                7 - row,
                16 - row,
                1,
                row == 0 ? 'A'
                    : row < 4 ? 'B'
                    : 'C'
            );
        return house;
    }

    /// <summary>Blades close before the eye.</summary>
    static Picture Grass()
    {
        var picture = new Picture(2 * Period, 34);
        for (int x = 0; x < picture.Width; x++)
        {
            // Blades are 0 to 9 high: at 3 gives 4 + 3 = 7, so top is 7. Using x % Period makes
            // both halves alike.
            int at = x % Period,
                blade = at * 13 % 7 + at * 5 % 4,
                top = 14 - blade;
            for (int y = top; y < picture.Height; y++)
                picture[x, y] =
                    y < top + 3 ? 'h'
                    : y < 18 ? 'g'
                    : 'f';
        }
        return picture;
    }
}
