namespace ContentBuilder.Pictures.Places;

/// <summary>Things that join their neighbours of the same kind; the bits are north, east, south, west.</summary>
static class Joined
{
    /// <summary>Fence: a post, and rails towards the neighbours (bits N E S W).</summary>
    public static Picture Fence(int n)
    {
        var p = new Picture(16, 16);
        if ((n & 1) != 0)
            p.Fill(6, 0, 4, 6, 'q').Fill(7, 0, 2, 6, 't');
        if ((n & 4) != 0)
            p.Fill(6, 10, 4, 6, 'q').Fill(7, 10, 2, 6, 't');
        foreach (int y in new[] { 4, 9 })
        {
            if ((n & 8) != 0)
                p.Fill(0, y - 1, 7, 4, 'q').Fill(0, y, 7, 1, 'u').Fill(0, y + 1, 7, 1, 't');
            if ((n & 2) != 0)
                p.Fill(9, y - 1, 7, 4, 'q').Fill(9, y, 7, 1, 'u').Fill(9, y + 1, 7, 1, 't');
        }
        return p.Draw(
            Picture.Text(".qqqq.\nquutsq\nquttsq\nquttsq\nquttsq\nquttsq\nquttsq\nquttsq\nquttsq\nquttsq\nquttsq\nquttsq\n.qqqq__"),
            5,
            1
        );
    }

    public static Picture Flowers(string c, int n)
    {
        var p = new Picture(16, 16)
            .Fill(0, 3, 16, 12, 'r')
            .Fill(0, 3, 16, 1, 'q')
            .Fill(0, 14, 16, 1, 'q')
            .Fill(0, 13, 16, 1, '3')
            .Fill(7, 13, 1, 1, '2')
            .Fill(15, 13, 1, 1, '2');
        if ((n & 8) == 0)
            p.Fill(0, 3, 1, 12, 'q').Fill(1, 4, 1, 10, '4');
        if ((n & 2) == 0)
            p.Fill(15, 3, 1, 12, 'q').Fill(14, 4, 1, 10, '3');
        for (int y = 4; y < 13; y++)
        for (int x = (n & 8) == 0 ? 2 : 0; x < ((n & 2) == 0 ? 14 : 16); x++)
            p[x, y] = (
                (x * 3 + y * 5) % 8 < 2 ? 'g'
                : (x + y * 3) % 8 < 2 ? 'i'
                : 'h'
            );
        p.Fill(2, 12, 12, 1, 'g');
        var f = Picture.Text(".@.\n@J&\n.&g".Replace('@', c[0]).Replace('&', c[1]));
        foreach (var (x, y) in new[] { (2, 2), (7, 4), (12, 2), (3, 8), (9, 9) })
            p.Draw(f, x, y);
        return p;
    }

    /// <summary>Clipped green as high as a child; its clumps run on from cell to cell.</summary>
    public static Picture Hedge(int n)
    {
        bool east = (n & 2) != 0,
            west = (n & 8) != 0;
        (double X, double Y, double R)[] row =
        [
            (0, 7, 4.8),
            (5.4, 6, 4.6),
            (10.8, 7.2, 4.8),
            (3, 11.5, 4.8),
            (8, 11, 4.6),
            (13.4, 11.8, 4.8),
            (0, 16, 4.6),
            (5.6, 16, 4.8),
            (11, 16, 4.6),
        ];
        var clumps = row.SelectMany(c => new[] { c, (c.X + 16, c.Y, c.R), (c.X - 16, c.Y, c.R) })
            .Where(c => (west || c.Item1 > 4) && (east || c.Item1 < 12))
            .OrderBy(c => c.Item2)
            .ToArray();
        var p = new Picture(16, 22).Fill(west ? 0 : 2, 19, 16 - (west ? 0 : 2), 3, '_');
        return p.Draw(Plants.Crown(16, 21, "fghij", 8, 9, 24, clumps), 0, 0);
    }

    /// <summary>Field stones laid without mortar, knee-high, with moss on top; one sees its front where it is open to the south.</summary>
    public static Picture Wall(int n)
    {
        string[] top = ["4444K34443K44443", "44h3K43343K4hh34", "KKKKKKKKKKKKKKKK", "344443K44hh3K344", "hh4333K4h433K3hh"],
            front =

            [
                "KKKKKKKKKKKKKKKK",
                "44443K34444K4433",
                "33332K33332K3332",
                "32222K32221K2221",
                "KKKKKKKKKKKKKKKK",
                "43K344443K34444K",
                "32K233332K23332K",
                "21K222221K12222K",
            ];
        var p = new Picture(16, 16);
        for (int y = (n & 1) == 0 ? 2 : 0; y < 16; y++)
        for (int x = (n & 8) == 0 ? 1 : 0; x < ((n & 2) == 0 ? 15 : 16); x++)
        {
            bool isEdge = y == 2 && (n & 1) == 0 || y == 15 && (n & 4) == 0 || x == 1 && (n & 8) == 0 || x == 14 && (n & 2) == 0;
            p[x, y] =
                isEdge ? 'K'
                : y > 7 && (n & 4) == 0 ? front[y - 8][x]
                : (n & 5) != 0 ? Coping(x, y)
                : top[(y + 3) % 5][x];
        }
        int shade = (n & 1) == 0 ? 4 : 0;
        return (n & 2) == 0 ? new Picture(20, 16).Fill(15, shade, 5, 16 - shade, '_').Draw(p, 0, 0) : p;
    }

    /// <summary>The top of a wall that runs away from us: rough stones in two rows, with moss, and its side in the shade.</summary>
    static char Coping(int x, int y)
    {
        string[] stones = ["4443K4443", "4333K4h33", "3332Khh32", "KKKK43KKK", "443K4444K", "433K3433K", "332K3332K", "KKKKKKKKK"];
        return x switch
        {
            < 2 => '2',
            < 11 => stones[y % 8][x - 2],
            11 => 'K',
            _ => (y + x / 14) % 4 == 3 ? 'K' : '1',
        };
    }

    /// <summary>A kitchen garden: furrows that join, cabbages on them.</summary>
    public static Picture Crops(int n)
    {
        var p = Picture.Paint(16, 16, (x, y) => (
                (n & 8) == 0 && x == 0 || (n & 2) == 0 && x == 15 || (n & 1) == 0 && y == 0 || (n & 4) == 0 && y == 15
                    ? 'q'
                    : (y % 8) switch
                    {
                        7 => 'q',
                        0 => 's',
                        1 => 's',
                        6 => 'r',
                        _ => 'r',
                    }
            ));
        foreach (var (x, y) in new[] { (1, 1), (9, 1), (1, 9), (9, 9) })
            p.Draw(Picture.Text("..gg..\n.gjig.\ngjihhg\ngihjhg\n.gggg."), x, y);
        return p;
    }

    /// <summary>A way down between two walls: each step is narrower and darker than the one above it.</summary>
    /// <param name="tones">Outline, wall, then edge, tread and riser of each of the four steps.</param>
    public static Picture Steps(string tones, int n) => Picture.Paint(16, 16, (x, y) =>
        {
            int step = y / 4,
                wall = 3 + step;
            int side = Math.Min((n & 8) == 0 ? x : 99, (n & 2) == 0 ? 15 - x : 99);
            if (side < wall)
                return side == 0 || side == wall - 1 ? tones[0] : tones[1];
            return tones[
                2
                    + step * 3
                    + (y % 4) switch
                    {
                        0 => 0,
                        3 => 2,
                        _ => 1,
                    }
            ];
        });
}
