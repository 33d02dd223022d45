namespace ContentBuilder.Pictures.Title;

/// <summary>The sky at dusk and the light that goes round in it.</summary>
static class Sky
{
    const string Tones = "LMNOPRE";
    static readonly int[] starts = [0, 34, 66, 92, 110, 122, 129, 999];
    static readonly (int X, int Y)[] stars =
    [
        (268, 12),
        (296, 22),
        (318, 9),
        (347, 17),
        (402, 8),
        (428, 21),
        (455, 13),
        (246, 5),
        (470, 34),
        (492, 7),
        (511, 25),
        (538, 14),
        (-12, 18),
        (-31, 6),
        (-58, 23),
        (-69, 11),
    ];

    /// <summary>A sky as wide as the picture, whose column "left" is the scene's middle part's first.</summary>
    public static void Draw(Picture picture, int left, int horizon)
    {
        // Flat bands; where two meet, one row of each is exchanged. More would flicker.
        for (int band = 0; band < Tones.Length; band++)
            picture.Fill(0, starts[band], picture.Width, Math.Min(horizon + 1, starts[band + 1]) - starts[band], Tones[band]);
        foreach (var (x, y) in stars)
            picture[left + x, y] = '3';
        for (int band = 1; band < 5; band++)
        {
            picture.Fill(0, starts[band] - 2, picture.Width, 1, Tones[band]);
            picture.Fill(0, starts[band] + 1, picture.Width, 1, Tones[band - 1]);
        }
        Clouds(picture, left);
    }

    /// <summary>The sun, already under the horizon, lights them from below.</summary>
    static void Clouds(Picture picture, int left)
    {
        (int X, int Y, int[] Radii, char Body, char Lit)[] clouds =
        [
            (300, 112, [5, 8, 12, 9, 13, 8, 5], 'N', 'P'),
            (28, 122, [4, 7, 10, 7, 5, 8, 4], 'O', 'R'),
            (150, 127, [3, 5, 4, 6, 3], 'O', 'R'),
            (436, 90, [5, 9, 13, 10, 12], 'M', 'O'),
            (238, 130, [3, 4, 3], 'P', 'E'),
            (-66, 108, [6, 9, 7, 11, 8, 5], 'N', 'P'),
            (508, 118, [4, 8, 6, 9, 5], 'O', 'R'),
        ];
        foreach (var cloud in clouds)
        {
            var shape = Cloud.Heap(cloud.Radii, cloud.Body);
            picture.Draw(
                shape.Map((x, y, c) => c != Palette.Clear && y >= shape.Height - 2 ? cloud.Lit : c),
                left + cloud.X - Cloud.Left,
                cloud.Y - shape.Height
            );
        }
    }

    /// <summary>
    /// Two opposite beams of a lamp, seen in perspective: the turn is 0 when they lie across, a quarter when one points at the viewer.
    /// Light does not add colours: inside it every tone of the sky becomes the next one.
    /// </summary>
    public static void Shine(Picture picture, int lampX, int lampY, int horizon, double turn)
    {
        const double far = 420,
            reach = 1100; // from the viewer to the lamp, and of the light, in pixels
        double across = Math.Cos(turn * Math.Tau),
            near = Math.Sin(turn * Math.Tau),
            up = horizon - lampY;
        double flash = 15 + 14 * Math.Pow(Math.Abs(near), 12);
        for (int x = 0; x < picture.Width; x++)
        for (int y = 0; y < horizon; y++)
        {
            int tone = Tones.IndexOf(picture[x, y]);
            if (tone is < 0 or > 3)
                continue;
            double dx = x - lampX,
                glow = Math.Sqrt(dx * dx + (y - lampY) * (y - lampY));
            int more =
                glow < flash ? 2
                : glow < flash * 1.6 || IsLit(dx, y, across, near) || IsLit(dx, y, -across, -near) ? 1
                : 0;
            picture[x, y] = Tones[Math.Min(tone + more, 4)];
        }

        bool IsLit(double dx, int y, double across, double near)
        {
            double along = dx * far / (far * across + dx * near); // how far out on the beam this column shows
            if (along is < 0 or > reach || double.IsNaN(along))
                return false;
            double size = far / (far - along * near),
                fading = Math.Sqrt(1 - along / reach);
            return size is > 0 and < 12 && Math.Abs(horizon - up * size - y) <= (3 + along * 0.07 * fading) * size;
        }
    }
}
