using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>The floor of the sea: sand in long ripples, over which the light of the waves wanders. Everything is one blue, but for lamps.</summary>
sealed class Seabed : IPainter
{
    const int period = 8,
        frames = 6;
    const string blues = "Klmwn";

    public string Look => "deep";
    public bool IsSeenFromAbove => true;

    readonly Board.Stamp[] sand =
    [
        .. Enumerable
            .Range(0, period * period)
            .Select(i => new Board.Stamp([.. Enumerable.Range(0, frames).Select(f => Sand(i % period * 16, i / period * 16, f))])),
    ];
    readonly Rims rock = new(3, 1, (m, v, _) => Grounds.Patch(m, v, 'l', 'K', 'l'));
    readonly Board.Stamp[] kelp =
    [
        .. new[] { "..n..\n..w.n\nn.mw.\nwm.m.\n.mmm.\n..ml.\n.lm..\n..l..", ".n...\n.w.n.\n.mmw.\nnm.m.\n.mlm.\n..ml.\n.ll.." }.Select(
            rows => new Board.Stamp(Picture.Text(rows).Outlined('l'))
        ),
    ];

    /// <summary>It repeats every eight cells.</summary>
    static Picture Sand(int left, int top, int frame) => Picture.Paint(16, 16, (px, py) =>
        {
            const double whole = 2 * Math.PI / (period * 16);
            double x = (left + px) * whole,
                y = (top + py) * whole,
                time = frame * 2 * Math.PI / frames;
            double ripple = Math.Sin(9 * y + 2.2 * Math.Sin(x)),
                net = Math.Abs(
                    Math.Sin(x + 1.4 * Math.Sin(y) + .35 * Math.Sin(time)) + Math.Sin(y + 1.3 * Math.Sin(x) + .35 * Math.Cos(time))
                );
            return net < .03 ? 'n'
                : net < .08 || ripple > .86 ? 'w'
                : 'm';
        });

    public IPaintedMap Paint(MapFile map, Legend legend, Things things)
    {
        var surface = new Surface(map, legend, "ground");
        var above = new Board(surface.Width, surface.Height, lifts: true);
        var board = new Board(surface.Width, surface.Height) { Above = above };
        Paint(above, surface, things);
        Paint(board, surface, things);
        return board;
    }

    void Paint(Board board, Surface surface, Things things)
    {
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            board.Lay(sand[x % period + y % period * period], x * 16, y * 16);
        rock.Lay(board, (x, y) => surface[x, y]?.Name == "rock");
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            if (surface[x, y]?.Name == "kelp")
                board.Stand(kelp[Grounds.Hash(x & 7, y & 7) % kelp.Length], x, y);
        board.Furnish(surface, things);
    }

    /// <summary>What the sea has taken. Somebody is at home behind every pane.</summary>
    public static Picture Drowned(Picture p) =>
        p.Map(
            (x, y, c) =>
                Palette.Alpha(c) < 255 ? Palette.Clear
                : c is 'z' or 'Z' or 'k' || c == 'I' && p[x - 1, y] == 'k' ? 'T'
                : Blue(c)
        );

    static char Blue(char c)
    {
        uint colour = Palette.Colour(c);
        double light = ((colour >> 16 & 255) * .3 + (colour >> 8 & 255) * .59 + (colour & 255) * .11) / 255;
        return blues[Math.Clamp((int)(light * blues.Length), 0, blues.Length - 1)];
    }
}
