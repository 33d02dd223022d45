using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// Mountains as ranges: massifs with several summits where there is room, single peaks around them, low crags and scree at their feet. What rock they are
/// of changes with the region.
/// </summary>
sealed class Ranges
{
    /// <summary>One of them stands on so many cells beside each other, and wants this many behind it.</summary>
    sealed record Size(int Width, int Behind, int FromEdge, int Share, Board.Stamp[][] Kinds);

    /// <summary>A summit of a massif: its middle and its foot in the picture, its height and half its width.</summary>
    readonly record struct Summit(int X, int Foot, int Height, int Half, int Seed);

    static readonly Func<Picture, Picture>[] rocks = [Brown, Grey, Green, Red];

    readonly Size[] sizes =
    [
        Made(
            4,
            2,
            2,
            34,
            96,
            64,
            [new(36, 4, 44, 26, 0), new(66, 5, 34, 24, 3), new(50, 0, 30, 34, 2), new(20, 1, 17, 15, 1), new(78, 0, 16, 14, 0)],
            [new(58, 5, 50, 28, 2), new(32, 4, 34, 22, 1), new(72, 1, 24, 20, 0), new(40, 0, 22, 26, 3)],
            [new(28, 6, 36, 22, 3), new(50, 7, 42, 22, 0), new(70, 4, 32, 20, 2), new(36, 0, 18, 24, 1), new(64, 0, 16, 22, 3)]
        ),
        Made(
            2,
            1,
            1,
            60,
            64,
            48,
            [new(30, 0, 26, 20, 2), new(46, 0, 16, 12, 0)],
            [new(24, 2, 25, 17, 0), new(40, 0, 24, 17, 3)],
            [new(34, 1, 31, 18, 1), new(20, 0, 17, 13, 2)]
        ),
        Made(
            1,
            0,
            0,
            82,
            48,
            32,
            [new(24, 2, 19, 15, 1)],
            [new(21, 1, 14, 12, 3), new(31, 0, 9, 9, 0)],
            [new(26, 3, 16, 13, 2), new(16, 1, 8, 8, 1)],
            [new(24, 4, 9, 14, 0)],
            [new(19, 7, 17, 12, 0)],
            [new(29, 6, 12, 12, 2), new(18, 3, 7, 8, 3)],
            [new(22, 0, 20, 13, 3), new(33, 5, 10, 9, 1)]
        ),
    ];

    static Size Made(int width, int behind, int fromEdge, int share, int pictureWidth, int height, params Summit[][] massifs) =>
        new(
            width,
            behind,
            fromEdge,
            share,
            [.. rocks.Select(r => massifs.Select(m => new Board.Stamp(r(Massif(pictureWidth, height, m)))).ToArray())]
        );

    static Picture Massif(int width, int height, Summit[] summits)
    {
        var p = new Picture(width, height);
        foreach (var s in summits)
        {
            var slope = Heights.Slope(s.Height, s.Half, s.Seed, width, height);
            // The lit side of what stands in front is parted from what is behind it.
            p.Draw(slope.Map((x, y, c) => c == 't' && slope[x - 1, y] == Palette.Clear ? 's' : c), s.X - width / 2, -s.Foot);
        }
        return p.Enclosed('q');
    }

    static Picture Brown(Picture p) => p;

    static Picture Grey(Picture p) => p.Recolour("qrstu", "K1234");

    static Picture Red(Picture p) => p.Recolour("rstu", "qrsS");

    /// <summary>Old mountains: grass climbs up to where the rock begins.</summary>
    static Picture Green(Picture p) =>
        p.Map(
            (x, y, c) => y > p.Height * .55 + (Grounds.Hash(x / 3, 0, 71) % 5 - 2) && "rstu".IndexOf(c) is >= 0 and var i ? "ghvi"[i] : c
        );

    public void Lay(Board board, Func<int, int, bool> isMountain)
    {
        var taken = new HashSet<(int, int)>();
        int[,] edge = Edges(board, isMountain);
        int At(int x, int y) => x < 0 || y < 0 || x >= board.Width || y >= board.Height ? 0 : edge[x, y];
        foreach (var size in sizes)
            for (int y = 0; y < board.Height; y++)
            for (int x = 0; x < board.Width; x++)
            {
                if (edge[x, y] <= size.FromEdge || Grounds.Hash(x, y, 72) % 100 >= size.Share)
                    continue;
                var cells = Enumerable.Range(0, size.Width).Select(i => (X: x + i, Y: y)).ToArray();
                if (cells.Any(c => At(c.X, c.Y) <= size.FromEdge || taken.Contains(c) || At(c.X, c.Y - size.Behind) == 0))
                    continue;
                taken.UnionWith(cells);
                if (size.Behind > 1)
                    taken.UnionWith(cells.Select(c => (c.X, c.Y - 1)));
                var kind = size.Kinds[Rock(x, y, edge[x, y])];
                board.Stand(kind[Grounds.Hash(x, y, 73) % kind.Length], x - 1, y);
            }
    }

    /// <summary>One range is of one rock; where it ends in meadows it is green.</summary>
    static int Rock(int x, int y, int edge)
    {
        double region = Swell.At(x, y, 48, 74);
        bool isGreen = edge < 3 && Swell.At(x, y, 9, 75) > (edge == 1 ? -.05 : .3);
        return isGreen ? 2
            : region < 0 ? 1
            : region < .35 ? 0
            : 3;
    }

    /// <summary>How many cells it is to the nearest one that is no mountain.</summary>
    static int[,] Edges(Board board, Func<int, int, bool> isMountain)
    {
        var edge = new int[board.Width, board.Height];
        for (int far = 1; far <= 4; far++)
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            if (
                isMountain(x, y)
                && (
                    far == 1
                    || Rim.Around.All(o =>
                        x + o.X >= 0 && y + o.Y >= 0 && x + o.X < board.Width && y + o.Y < board.Height && edge[x + o.X, y + o.Y] >= far - 1
                    )
                )
            )
                edge[x, y] = far;
        return edge;
    }
}
