namespace ContentBuilder.Pictures.Interface;

/// <summary>The small parts of windows that stretch: each is cut so that its edges keep their size.</summary>
static class Controls
{
    /// <summary>Three rows of a bar: light edge, body, shade. It lies on an empty one and is cut off at its value.</summary>
    public static Picture Gauge(string ramp) => new Picture(5, 5).Map((x, y, c) => x is 0 or 4 || y is 0 or 4 ? c : ramp[3 - y]);

    public static readonly Picture EmptyGauge = new Picture(5, 5).Map(
        (x, y, _) =>
            x is 0 or 4 && y is 0 or 4 ? Palette.Clear
            : x is 0 or 4 || y is 0 or 4 ? 'k'
            : y == 1 ? 'K'
            : '1'
    );

    /// <summary>The chosen row: a raised strip that begins with a lit edge.</summary>
    public static readonly Picture Choice = new Picture(3, 3, 'N').Fill(0, 0, 1, 3, 'I');

    public static readonly Picture Track = new Picture(3, 3, 'k').Fill(1, 1, 1, 1, '1');
    public static readonly Picture Thumb = new Picture(5, 5, 'k').Fill(1, 1, 1, 3, 'J').Fill(2, 1, 1, 3, 'I').Fill(3, 1, 1, 3, 'H');

    /// <summary>An index tab, of paper when it is chosen, else of the night ground.</summary>
    public static Picture Tab(bool chosen)
    {
        var (line, top, ground) = chosen ? ('q', 'e', 'Q') : ('k', 'N', 'M');
        return new Picture(9, 9, ground).Map(
            (x, y, c) =>
            {
                int side = Math.Min(x, 8 - x);
                return side + y < 2 ? Palette.Clear
                    : side == 0 || y == 0 || side + y == 2 ? line
                    : y == 1 ? top
                    : c;
            }
        );
    }
}
