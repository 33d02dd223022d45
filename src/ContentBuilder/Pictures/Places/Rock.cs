namespace ContentBuilder.Pictures.Places;

/// <summary>Rock as stones side by side: the nearest centre owns a pixel, its place in the stone gives the light.</summary>
static class Rock
{
    /// <summary>centres in a field that repeats every w x h pixels; tall > 1 makes upright stones</summary>
    public static Picture Field(int w, int h, string ramp, double tall, params (double X, double Y)[] centres) =>
        Picture.Paint(w, h, (x, y) =>
        {
            double best = 1e9,
                next = 1e9,
                bx = 0,
                by = 0;
            foreach (var (cx, cy) in centres)
                for (int i = -1; i <= 1; i++)
                for (int j = -1; j <= 1; j++)
                {
                    double a = x + .5 - cx - i * w,
                        b = (y + .5 - cy - j * h) / tall,
                        d = Math.Sqrt(a * a + b * b);
                    if (d < best)
                    {
                        next = best;
                        best = d;
                        bx = a;
                        by = b;
                    }
                    else if (d < next)
                        next = d;
                }
            double v = -.6 * bx - .8 * by;
            return next - best < 1.1
                ? ramp[0]
                : ramp[
                    v > 2.6 ? 4
                    : v > .2 ? 3
                    : v > -2.8 ? 2
                    : 1
                ];
        });

    /// <summary>The unlit mass above the walls of a cave; its lip is light where it looks down on a wall.</summary>
    public static Picture Mass(int m, int variant) => Picture.Paint(16, 16, (x, y) =>
        {
            double d = Rim.Depth(m, x, y, variant);
            bool down = Rim.Down(m, x, y) > .35;
            return d < 0 ? '.'
                : d < 1.2
                    ? down ? '4'
                        : '2'
                : d < 2.4
                    ? down ? '3'
                        : '1'
                : d < 3.5
                    ? down ? '1'
                        : 'K'
                : d < 4.6 ? 'K'
                : 'k';
        });

    /// <summary>What hangs below the mass: the wall starts at its lower border and follows it, so that slopes stay slopes.</summary>
    public static Picture Hanging(int m, int variant, Picture field, int shift, int tall = 30)
    {
        var p = new Picture(16, 48);
        for (int x = 0; x < 16; x++)
        {
            double u = (x + .5) / 16,
                above = Rim.At(m, u, 0, variant);
            for (int y = 0; y <= 16; y++)
            {
                double here = Rim.At(m, u, Math.Min(1, (y + .5) / 16), variant);
                if (above >= 0 && here < 0 && Rim.Down(m, x, y) > .25)
                    for (int v = 0; v < tall + 3 && y + v < 48; v++)
                        p[x, y + v] =
                            v < 2 || v == tall - 1 ? 'k'
                            : v >= tall ? '_'
                            : field[(x + shift) % field.Width, v % 32];
                above = here;
            }
        }
        return p;
    }

    public static Picture Spike(int h, string ramp)
    {
        var p = new Picture(16, 32);
        for (int x = 2; x < 16; x++)
        for (int y = 28; y < 31; y++)
            if (Math.Pow((x - 9) / 6.5, 2) + Math.Pow((y - 29) / 2.0, 2) < 1)
                p[x, y] = '_';
        var q = new Picture(16, 32);
        for (int y = 30 - h; y < 30; y++)
        {
            double t = (y - 30.0 + h) / h,
                half = .7 + t * 3.2 + t * t * 2 + (y % 7 == 0 ? .8 : 0);
            for (int x = 0; x < 16; x++)
            {
                double a = x + .5 - 7.5;
                if (Math.Abs(a) <= half)
                    q[x, y] = ramp[
                        y % 7 == 1 && a > -half * .4 ? 1
                        : a < -half * .4 ? 4
                        : a < half * .25 ? 3
                        : 2
                    ];
            }
        }
        return p.Draw(q.Enclosed(ramp[0]), 0, 0);
    }
}
