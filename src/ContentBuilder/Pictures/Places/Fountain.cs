/*
 * Paints one frame of a fountain from simple shapes tested pixel by pixel. Shadow, basin, column
 * and bell are laid over each other from back to front, and the falling water is drawn last so
 * that it runs in front. Only the water depends on the frame.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>The fountain of a market: a round basin, a bowl on a column, and a bronze bell from which the water comes.</summary>
static class Fountain
{
    /// <summary>
    /// Tied to the speeds of the water: four frames move the rings by 4 * 1.25 = 5 and the drops by
    /// 4 * 2 = 8, one full period each, so the loop closes without a jump.
    /// </summary>
    public const int Frames = 4;

    const int Width = 48,
        Height = 54,
        Middle = Width / 2,
        Rim = 37, // the middle of the basin's rim
        Wall = 8, // and how high it stands
        Bowl = 19;

    /// <summary>
    /// Below 1 the centre of the pixel lies inside the ellipse; cy is its middle row, rx and ry its
    /// radii.
    /// </summary>
    static double Round(double x, double y, double cy, double rx, double ry) =>
        Math.Sqrt(Math.Pow((x + .5 - Middle) / rx, 2) + Math.Pow((y + .5 - cy) / ry, 2));

    public static Picture Paint(int frame)
    {
        var basin = Picture.Paint(Width, Height, (x, y) =>
        {
            // Tested from the inside out, so each larger ellipse only gets the ring that the
            // smaller ones left.
            if (Round(x, y, Rim, 18.5, 6.5) < 1)
                return Water(x, y, frame);
            if (Round(x, y, Rim, 22.5, 9.5) < 1)
                return Round(x, y, Rim, 19.5, 7.3) < 1 ? '2'
                    : (x - Middle) * .5 + (y - Rim) < -4 || y > Rim + 6 ? '5'
                    : '4';
            bool isWall = Math.Abs(x + .5 - Middle) < 22.5 && y > Rim && Round(x, y, Rim + Wall, 22.5, 9.5) < 1;
            if (!isWall)
                return Palette.Clear;
            // The arcsine turns x into an angle round the wall, so the stones get narrower towards
            // the sides. Adding 20 keeps the values positive; otherwise the cast, which cuts
            // towards zero, would make the middle stone twice as wide.
            bool isSeam = (int)(Math.Asin((x + .5 - Middle) / 22.5) * 7 + 20) != (int)(Math.Asin((x - .5 - Middle) / 22.5) * 7 + 20);
            return isSeam ? '1'
                : x < Middle - 8 ? '3'
                : x < Middle + 10 ? 'x'
                : '2';
        });
        var column = Picture.Paint(Width, Height, (x, y) =>
        {
            double a = x + .5 - Middle;
            if (Round(x, y, Bowl, 8, 2.2) < 1)
                return y < Bowl ? 'o' : 'p';
            if (Round(x, y, Bowl, 10, 3.6) < 1)
                return a < 2 ? '5' : '4';
            // The stem narrows from 8 under the bowl to 8 - 6 * .9 = 2.6 six rows down, just where
            // the straight part takes over.
            double half =
                y < Bowl + 7 ? 8 - (y - Bowl) * .9
                : y > Rim - 3 ? 4.5
                : 2.6;
            return y <= Bowl || y > Rim || Math.Abs(a) > half ? Palette.Clear
                : a < -half * .3 ? '4'
                : a < half * .4 ? '3'
                : '2';
        });
        var bell = Picture.Text("...77...\n..7887..\n..8987..\n.789877.\n.789877.\n.788776.\n78998766\n77777666").Enclosed('f');
        var all = new Picture(Width, Height).Draw(Shade(), 0, 0).Draw(basin.Enclosed('K'), 0, 0).Draw(column.Enclosed('K'), 0, 0);
        all.Draw(bell.Within(10, 10).Enclosed('f'), Middle - 5, Bowl - 11);
        Spill(all, frame);
        return all;
    }

    static Picture Shade() => Picture.Paint(Width, Height, (x, y) => Round(x - 4, y, Rim + Wall - 1, 22, 9.5) < 1 ? '_' : Palette.Clear);

    /// <summary>Rings go out from where the water falls in.</summary>
    static char Water(int x, int y, int frame)
    {
        // The two middles lie 11 pixels beside the column, where the threads of Spill come down.
        // Heights count 2.2 times, which flattens the rings like the basin.
        double left = Math.Sqrt(Math.Pow(x + .5 - Middle + 11, 2) + Math.Pow((y + .5 - Rim) * 2.2, 2)),
            right = Math.Sqrt(Math.Pow(x + .5 - Middle - 11, 2) + Math.Pow((y + .5 - Rim) * 2.2, 2)),
            near = Math.Min(left, right);
        if (near < 2)
            return '5';
        return (near - frame * 1.25 + 10) % 5 < 1.2 && near < 9 ? 'o'
            : y < Rim - 3 ? 'm'
            : 'n';
    }

    /// <summary>Two threads of water from the bowl, in drops that fall.</summary>
    static void Spill(Picture p, int frame)
    {
        for (int t = 0; t <= Rim - Bowl; t++)
        {
            // Goes from 8 at the bowl to 11 at the water, fast at first. The left thread takes one
            // more pixel off because Middle lies between two pixels: 15 and 32 are equally far
            // from it.
            int beside = (int)(8 + 3.2 * Math.Sqrt(t / (double)(Rim - Bowl)));
            char drop =
                (t - frame * 2 + 16) % 8 < 2 ? '5'
                : (t - frame * 2 + 16) % 8 < 5 ? 'p'
                : 'o';
            foreach (int x in new[] { Middle - beside - 1, Middle + beside })
                p[x, Bowl + t] = drop;
        }
    }
}
