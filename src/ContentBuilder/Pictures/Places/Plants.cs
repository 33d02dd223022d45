/*
 * Draws trees, pines and bushes as small pictures of palette characters. Tree and Bush lay a
 * shadow and put a crown from Crown over it, a tree with its trunk between them; Pine builds its
 * tiers of needles itself. Later drawing covers earlier, so the order of clumps, tiers and calls
 * shapes the result. Nothing is random: the same arguments give the same picture.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>Crowns from lit clumps: back to front, each clump light at the upper left and dark at the lower right.</summary>
static class Plants
{
    // hand-made leaf pattern: shifts the step borders so that they look like leaves, not like circles
    static readonly string[] leaf = ["+..-..+.", "++.-...-", ".+..+.--", "-..++..-", "--..+.+.", ".-+...++", "..++.-.+", "+..+.--."];

    static double Leaf(int x, int y) =>
        leaf[y & 7][x & 7] switch
        {
            '+' => 1,
            '-' => -1,
            _ => 0,
        };

    /// <summary>
    /// The ramp runs from dark to light and must not be empty. Where clumps overlap the last one
    /// wins, so those in front belong at the end of the list.
    /// </summary>
    public static Picture Crown(
        int w,
        int h,
        string ramp,
        double cx,
        double cy,
        double size,
        params (double X, double Y, double R)[] clumps
    )
    {
        var p = Picture.Paint(w, h, (x, y) =>
        {
            char c = Palette.Clear;
            foreach (var (X, Y, R) in clumps)
            {
                double a = (x + .5 - X) / R,
                    b = (y + .5 - Y) / R,
                    d = a * a + b * b;
                // The leaf pattern frays the border of a clump: with R = 8 it lies about 7.4 to
                // 8.5 pixels from the middle.
                if (d > 1 + Leaf(x, y) * .14)
                    continue;
                double own = -.55 * a - .8 * b,
                    all = -.45 * (x - cx) / size - .75 * (y - cy) / size;
                // In the middle of both clump and crown, on a '.' of the pattern, v is .46: a ramp
                // of 6 tones gives (int)2.76 = 2.
                double v = .46 + own * .30 + all * .34 + Leaf(x, y) * .055;
                c = ramp[Math.Clamp((int)(v * ramp.Length), 0, ramp.Length - 1)];
            }
            return c;
        });
        return p.Enclosed(ramp[0]);
    }

    /// <summary>
    /// Writes into p itself, over what is there, so it has to come before trunk and crown.
    /// </summary>
    static Picture Shadow(Picture p, double cx, double cy, double rx, double ry)
    {
        for (int y = 0; y < p.Height; y++)
        for (int x = 0; x < p.Width; x++)
            if (Math.Pow((x + .5 - cx) / rx, 2) + Math.Pow((y + .5 - cy) / ry, 2) < 1)
                p[x, y] = '_';
        return p;
    }

    public static Picture Tree(string ramp, int kind)
    {
        var p = Shadow(new Picture(48, 48), 26, 43, 15, 4.5);
        p.Draw(
            Picture.Text(
                """
                .qsssrq.
                .qsssrq.
                .qtssrq.
                .qtssrq.
                .qtsrrq.
                .qtsrrq.
                qstsrrrq
                qssqrrqq
                .qq..qq.
                """
            ),
            20,
            36
        );
        (double, double, double)[] a =
        [
            (24, 9, 8),
            (15, 13, 8),
            (33, 13, 8),
            (24, 16, 9),
            (10, 22, 7),
            (38, 22, 7),
            (18, 23, 8),
            (31, 23, 8),
            (13, 30, 6.5),
            (35, 30, 6.5),
            (24, 31, 8),
        ];
        (double, double, double)[] b =
        [
            (22, 8, 7.5),
            (30, 12, 8),
            (14, 15, 7.5),
            (23, 17, 8),
            (36, 20, 7.5),
            (10, 24, 7),
            (28, 24, 8),
            (18, 27, 8),
            (36, 29, 6.5),
            (27, 32, 7),
        ];
        return p.Draw(Crown(48, 48, ramp, 24, 20, 17, kind == 0 ? a : b), 0, 0);
    }

    public static Picture Pine()
    {
        var p = Shadow(new Picture(48, 48), 26, 44, 12, 3.5)
            .Fill(22, 38, 5, 7, 'r')
            .Fill(22, 38, 2, 7, 's')
            .Fill(21, 38, 1, 7, 'q')
            .Fill(27, 38, 1, 7, 'q');
        // The needles get their own picture so that Enclosed works on them without trunk and
        // shadow. The low, wide skirts come first; the upper ones cover their tops.
        var q = new Picture(48, 48);
        (int Top, int Bottom, int Half)[] skirts = [(19, 39, 13), (11, 30, 11), (4, 21, 8), (0, 12, 5)];
        foreach (var (top, bottom, half) in skirts)
            for (int y = top; y <= bottom; y++)
            for (int x = 0; x < 48; x++)
            {
                double a = x + .5 - 24.5,
                    r = half * (y - top + 1.0) / (bottom - top + 1);
                int hang = new[] { 0, 1, 3, 2, 0, 2, 3, 1 }[(x + top) & 7];
                // The lower border rises by 0 to 3 pixels for the fringe, and more towards the
                // sides: 13 from the middle adds 169 / 40 = 4.
                if (Math.Abs(a) > r + .3 || y > bottom - hang + 0 - (int)(a * a / 40))
                    continue;
                // Light comes from the left. In the middle v is .25, an 'h'; the lowest three rows
                // lose .45 and become 'g'.
                double v =
                    -a / half * .55 + .25 + ((x + y / 2) % 4 == 0 ? .16 : 0) - (y > bottom - hang - 3 ? .45 : 0) + (y - top < 5 ? -.3 : 0);
                q[x, y] =
                    v > .62 ? 'i'
                    : v > .2 ? 'h'
                    : v > -.28 ? 'g'
                    : 'f';
            }
        return p.Draw(q.Enclosed('f'), 0, 0);
    }

    public static Picture Bush(string ramp) =>
        Shadow(new Picture(16, 16), 9, 13, 7, 2.5)
            .Draw(Crown(16, 16, ramp, 8, 7, 7, (8, 5.5, 4.5), (4.5, 8.5, 3.8), (11.5, 8.5, 3.8), (8, 10, 4)), 0, 0);
}
