/*
 * Paints a landscape as a pen drawing on paper: contour rings, a hatched ridge, a row of houses,
 * then ground with a grid in perspective. Contour and House draw straight into the shared Scene,
 * and later strokes cover earlier ones. The door needs its own blank patch, so it comes after the
 * houses and the ground.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>Ground whose name is gone: every street is there, in thin brown ink. One lamp has not heard of it.</summary>
sealed class Paper(BeastFile props) : Ground(props)
{
    const string ink = "earth3",
        faint = "beach4",
        hatch = "earth3";

    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, Height, "paper3");
        // lines of height in the place of clouds
        for (int ring = 0; ring < 5; ring++)
        {
            // The rings shrink evenly and must keep a positive size: the second set ends at 28 by
            // 2, and a sixth ring would have no height.
            Contour(134, 66, 84 - ring * 16, 13 - ring * 2.6, ring);
            Contour(366, 62, 100 - ring * 18, 10 - ring * 2, ring + 9);
        }
        // the far hills, hatched on their shady side
        double Hill(double x) =>
            94
            - 10 * Math.Exp(-Math.Pow((x - 120) / 46, 2))
            - 17 * Math.Exp(-Math.Pow((x - 330) / 60, 2))
            - 9 * Math.Exp(-Math.Pow((x - 430) / 30, 2));
        for (int x = 0; x < Width; x++)
        {
            s.Picture[x, (int)Hill(x)] = Ramp.Tone(ink);
            // Rows grow downward, so a larger Hill two columns on means a slope falling to the
            // right. It must fall more than .2 rows a column; the left hill reaches only about .19
            // and stays bare.
            if (x % 5 == 0 && Hill(x + 2) > Hill(x) + .4)
                s.Line(faint, x, Hill(x) + 2, x - 5, Hill(x) + 12);
        }
        // Steps are at least 22 and houses at most 22 wide, so neighbours can share a wall but not
        // overlap further.
        for (int x = 8; x < Width; x += 22 + (int)(Chance.Of(x, 0, 4) * 12))
            House(x, 112 + (int)(Chance.Of(x, 1, 4) * 6), 14 + (int)(Chance.Of(x, 2, 4) * 9), 10 + (int)(Chance.Of(x, 3, 4) * 10));
        // the ground: warmer where the ink was thick
        double Rim(int x) => 124 + Chance.Wander(x / 50.0, 31) * 2;
        s.Below(Rim, Height, ink);
        s.Below(x => Rim(x) + 1, Height, "straw4");
        s.Patches(128, Height, 43, "straw3", .42);
        // the ink of those has run out between the strokes of the pen
        for (int x = 0; x < Width; x++)
        for (int y = 128; y < Height; y++)
            if ((x + y * 2) % 6 > 2 && s.Picture[x, y] == Ramp.Tone("straw3"))
                s.Picture[x, y] = Ramp.Tone("straw4");
        // Both ends scale the same x, so the lines aim at one point above column 256. The outer
        // ones run far past the sides: -520 ends at column -680.
        foreach (double x in (double[])[-520, -330, -170, -60, 60, 170, 330, 520])
            s.Line(hatch, 256 + x * .42, 126, 256 + x * 1.8, Height);
        // The gaps widen toward the viewer: rows 134, 143, 155, 173 and so on, in dashes of six
        // pixels with three left out.
        for (double y = 134, step = 9; y < Height; y += step, step *= 1.42)
        for (int x = 0; x < Width; x++)
            if (x % 9 < 6)
                s.Picture[x, (int)y] = Ramp.Tone(hatch);
        // somebody put a cup down here
        for (int a = 0; a < 720; a++)
            if (a % 720 is < 560 or > 600)
                s.Picture.Fill(
                    (int)(404 + 34 * Math.Cos(a * Math.PI / 360)),
                    (int)(216 + 12 * Math.Sin(a * Math.PI / 360)),
                    2,
                    1,
                    Ramp.Tone(hatch)
                );
        // Wipes out whatever houses stand here, so the door is alone on blank paper.
        s.Picture.Fill(84, 98, 30, 22, Ramp.Tone("paper3"));
        Put("lit_door", 88, 102);
        Put("compass_rose", 404, 128);
    }

    /// <summary>
    /// The waves in the radius have whole numbers of periods, 3 and 5, so the ring closes.
    /// Quarter-degree steps stay under a pixel even at radius 100, which leaves no gaps.
    /// </summary>
    void Contour(double cx, double cy, double rx, double ry, int seed)
    {
        for (int a = 0; a < 1440; a++)
        {
            double t = a * Math.PI / 720,
                r = 1 + .16 * Math.Sin(t * 3 + 1) + .08 * Math.Sin(t * 5 + seed * .2);
            Scene.Picture[(int)(cx + rx * r * Math.Cos(t)), (int)(cy + ry * r * Math.Sin(t))] = Ramp.Tone(faint);
        }
    }

    void House(int x, int foot, int w, int h)
    {
        var s = Scene;
        // Filled before the outline so that the ridge and its hatching do not show through the
        // walls.
        s.Shape("paper3", x, foot, x, foot - h, x + w / 2.0, foot - h - 8, x + w + 1, foot - h, x + w + 1, foot);
        s.Line(ink, x, foot, x, foot - h, x + w / 2, foot - h - 8, x + w, foot - h, x + w, foot, x, foot);
        s.Line(ink, x, foot - h, x + w, foot - h);
        for (int i = x + 3; i < x + w - 3; i += 6)
            s.Line(faint, i, foot - h + 3, i + 2, foot - h + 3, i + 2, foot - h + 6, i, foot - h + 6, i, foot - h + 3);
    }
}
