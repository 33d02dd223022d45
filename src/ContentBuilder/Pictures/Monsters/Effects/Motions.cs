/*
 * Draws moving effects one moment at a time: a painter gets a canvas and a time t and puts down
 * what the effect looks like then. The table at the top binds names and sizes to the painters, and
 * gives the tones to those that take them as a string. A painter either asks for a tone pixel by
 * pixel or lays shapes, lines and discs over one another, so that later calls cover earlier ones.
 * x is 0 in the middle and y counts upwards from the foot, except where the picture is indexed
 * directly. Nothing is kept between calls, so moments may be drawn in any order.
 */
namespace ContentBuilder.Pictures.Monsters.Effects;

/// <summary>The large moving parts of which effects are put together. Their tones run from hot to cool.</summary>
static class Motions
{
    /// <summary>
    /// A full circle in radians. An angle divided by it is a share of the round, and a share
    /// multiplied by it is an angle again.
    /// </summary>
    const double turn = Math.PI * 2;

    /// <summary>
    /// Painters with a tones parameter get their string bound here, first tone hottest; the others
    /// name their tones in their bodies. The last line turns five ramps into ten entries, such as
    /// ring_gold and circle_gold.
    /// </summary>
    public static readonly Motion[] All =
    [
        new("burst", 56, 56, 6, (c, t) => Burst(c, t, "5JEDC")),
        new("slash", 72, 60, 6, (c, t) => Slash(c, t, "55pon")),
        new("flame", 32, 52, 9, (c, t) => Flame(c, t, "eJEDCB")),
        new("crystal", 56, 52, 8, Crystal),
        new("bolt", 40, 184, 6, Bolt),
        new("splash", 64, 56, 9, Splash),
        new("wave", 152, 60, 9, Wave),
        new("spikes", 64, 48, 8, Spikes),
        new("whirl", 56, 60, 8, Whirl),
        new("beam", 40, 184, 8, (c, t) => Beam(c, t, "5eJE")),
        .. new[] { ("gold", "5JIH"), ("leaf", "5jih"), ("water", "5pon"), ("violet", "5YXW"), ("red", "eEDC") }.SelectMany(Coloured),
    ];

    /// <summary>
    /// A ramp needs at least four tones, because Circle reads tones[3] directly; Ring would manage
    /// with any length above zero.
    /// </summary>
    static Motion[] Coloured((string Name, string Tones) ramp) =>
        [
            new($"ring_{ramp.Name}", 72, 28, 7, (c, t) => Ring(c, t, ramp.Tones)),
            new($"circle_{ramp.Name}", 72, 28, 12, (c, t) => Circle(c, t, ramp.Tones)),
        ];

    /// <summary>0 to 1 while t goes from a to b.</summary>
    static double Part(double t, double a, double b) => Math.Clamp((t - a) / (b - a), 0, 1);

    /// <summary>Quick at first, then slower.</summary>
    static double Ease(double t) => 1 - (1 - t) * (1 - t);

    static double Square(double v) => v * v;

    /// <summary>A star of uneven points that tears open from its middle.</summary>
    static void Burst(Canvas c, double t, string tones)
    {
        // On a canvas 56 wide the star grows from 12.6 to 28 pixels by t = .5. The hole opens from
        // .35 on and would be complete only at 1.05, so at t = 1 a thin shell is still there (hole
        // is about .93).
        double size = c.Width / 2.0 * (.45 + .55 * Ease(Part(t, 0, .5))),
            hole = Part(t, .35, 1.05);
        c.Each(
            (x, y) =>
            {
                // y comes in counted from the foot, and the angle and distance below need it from
                // the middle.
                y -= c.Height / 2.0;
                // The round is cut into nine points. Adding 20 moves a from -4.5..4.5 to
                // 15.5..24.5, so the remainder by 9 below is not negative. near is 0 on the axis
                // of a point and 1 halfway to the next.
                double a = Math.Atan2(y, x) / turn * 9 + 20,
                    near = Math.Abs(a - Math.Round(a)) * 2;
                // The notches lie at .34 of the size and the tips between .7 and 1 of it, drawn
                // once per point. r is then 1 exactly on the ragged outline.
                double reach = size * (.34 + (.36 + .3 * Chance.Of((int)Math.Round(a) % 9, 1, 5)) * Math.Pow(1 - near, 1.7)),
                    r = Math.Sqrt(x * x + y * y) / reach;
                // Tones cool outwards and with time. With five tones, r = .6 at t = .5 gives (.6 +
                // .25) * 4 = 3.4, the fourth tone; the clamp catches sums past the last.
                return r > 1 || r < hole ? Palette.Clear : tones[Math.Clamp((int)((r + t * .5) * (tones.Length - 1)), 0, tones.Length - 1)];
            }
        );
    }

    /// <summary>A blade's way through the air: its head runs ahead, its tail comes after.</summary>
    static void Slash(Canvas c, double t, string tones)
    {
        // The tail starts only when the head has arrived at t = .4. It would catch up at 1.05, so
        // a last scrap is left at t = 1.
        double head = Ease(Part(t, 0, .4)),
            tail = Part(t, .4, 1.05),
            radius = c.Width * .84;
        c.Each(
            (x, y) =>
            {
                // The blade runs on a circle whose centre lies to the lower left. way is 0 almost
                // straight above that centre and 1 almost level with it, so the cut goes from the
                // top down to the right.
                double dx = x + c.Width * .45,
                    dy = y + 3,
                    r = Math.Sqrt(dx * dx + dy * dy),
                    way = 1 - Part(Math.Atan2(dy, dx), .04, 1.5);
                // Past this check tail < way < head holds, so Part below never divides by zero.
                if (way <= tail || way >= head)
                    return Palette.Clear;
                // Thickness is measured inwards from the circle and runs out to nothing at head
                // and tail. The second sine makes the sweep fullest in the middle of its way.
                double thick = 10 * Math.Sin(Math.PI * Part(way, tail, head)) * Math.Sin(Math.PI * (.08 + .84 * way)),
                    off = radius - r;
                // One pixel outside the circle is let through and clamped to the first tone, which
                // gives a hot edge. The .99 keeps the index below the length: .99 * 5 is 4.95, so
                // 4.
                return off < -1 || off > thick ? Palette.Clear : tones[(int)(Math.Clamp(off / Math.Max(1, thick), 0, .99) * tones.Length)];
            }
        );
    }

    /// <summary>A tongue that licks upwards and tears off.</summary>
    static void Flame(Canvas c, double t, string tones)
    {
        double tall = c.Height * (.35 + .65 * Ease(Part(t, 0, .45))),
            lifted = Part(t, .55, 1.1);
        c.Each(
            (x, y) =>
            {
                double v = y / tall;
                if (v > 1)
                    return Palette.Clear;
                // The factor v holds the foot still while the tip sways, and -t * 4 makes the
                // bends travel upwards. belly is widest at about v = .29. Min stops the sine at
                // pi, since a negative one raised to .8 would be NaN.
                double sway = Chance.Wander(v * 2.6 - t * 4, 3) * 8 * v,
                    belly = Math.Pow(Math.Sin(Math.PI * Math.Min(1, Math.Pow(v, .62) * .93 + .07)), .8);
                // The belly closes to almost nothing at the tip, so the divisor is held at .5 or
                // more.
                double half = c.Width * .46 * belly * (1 - .5 * lifted),
                    side = Math.Abs(x - sway) / Math.Max(.5, half);
                if (side > 1 || v < lifted * (.8 + .2 * Chance.Wander(x / 4, 9)))
                    return Palette.Clear;
                // The foot and the middle stay hot, while the sides, the tip and a flame that has
                // torn off cool down. The blot moves upwards with t and breaks the bands between
                // tones.
                double heat = side * .62 + v * .5 + lifted * .35 + (Chance.Blot(x / 5, y / 7 - t * 9, 4) - .5) * .35;
                return tones[Math.Clamp((int)(heat * tones.Length), 0, tones.Length - 1)];
            }
        );
    }

    /// <summary>Ice that stands up all at once, and breaks.</summary>
    static void Crystal(Canvas c, double t)
    {
        double grown = Ease(Part(t, 0, .35)),
            gone = Part(t, .75, 1);
        // Foot, lean, height and half width of five crystals. The tallest comes last because it
        // has to stand in front.
        foreach (
            var (foot, lean, tall, wide) in new[]
            {
                (-13.0, -9.0, 26.0, 6.0),
                (14, 10, 24, 6),
                (-5, -4, 38, 7.5),
                (7, 5, 33, 7),
                (0, 0, 48, 8.5),
            }
        )
        {
            // shoulder is where the crystal is widest, and mid is its axis at that height, hence
            // the same .72 in both. The width is full at grown = .71, before the height is.
            double top = tall * grown,
                x = foot + lean * grown,
                shoulder = top * .72,
                w = wide * Math.Min(1, grown * 1.4),
                mid = foot + lean * grown * .72;
            // The outline is one pixel wider than the faces and goes first, so that only its rim
            // shows once they cover it.
            c.Shape('n', (foot - w * .7 - 1, 0), (mid - w - 1, shoulder), (x, top + 1.5), (mid + w + 1, shoulder), (foot + w * .7 + 1, 0));
            c.Shape('p', (foot - w * .7, 0), (mid - w, shoulder), (x, top), (mid, shoulder - 3), (foot, 0));
            c.Shape('o', (foot, 0), (mid, shoulder - 3), (x, top), (mid + w, shoulder), (foot + w * .7, 0));
            c.Shape('5', (mid - w, shoulder), (x, top), (mid - w * .3, shoulder - 2));
            if (t is > .4 and < .6)
                c.Line(mid - w * .6, shoulder * .3, mid - w * .3, shoulder * .8, .7, '5');
        }
        // These are raw picture coordinates, counted from a corner. The blots do not depend on t
        // and gone only rises, so a patch that has broken off stays off.
        if (gone > 0)
            for (int j = 0; j < c.Height; j++)
            for (int i = 0; i < c.Width; i++)
                if (Chance.Blot(i / 4.0, j / 4.0, 8) < gone)
                    c.Picture[i, j] = Palette.Clear;
    }

    /// <summary>It strikes, is thought over, and strikes again.</summary>
    static void Bolt(Canvas c, double t)
    {
        // Six looks: 0 and 1 are the first strike, 2 leaves the canvas as it was, and 3 to 5 are
        // the second. The seed changes with the strike, so looks of one strike share a path.
        int look = (int)(t * 6);
        if (look == 2)
            return;
        int seed = look < 2 ? 1 : 5;
        var joints = new List<(double X, double Y)>();
        // Joints go from the top down in steps of 9 to 20 pixels. They stray up to 13 sideways,
        // but less from y = 30 down: at y = 10 the factor is .5, so 6.5. The joint added last
        // brings the bolt to the middle of the ground.
        for (double y = c.Height; y > 4; y -= 9 + Chance.Of((int)y, 1, seed) * 11)
            joints.Add(((Chance.Of((int)y, 2, seed) - .5) * 26 * Math.Min(1, y / 40 + .25), y));
        joints.Add((0, 2));
        double thick =
            look is 0 or 5 ? .5
            : look == 4 ? 1.2
            : 2;
        // Widest and coolest first, so the hot core ends on top: radii 3.4, 2.5 and 1.5 in looks 1
        // and 3. Looks 0 and 5 are a single thin line.
        foreach (var (r, tone) in look is 0 or 5 ? [(thick, 'J')] : new[] { (thick + 1.4, 'I'), (thick + .5, 'J'), (thick - .5, '5') })
        {
            for (int i = 0; i + 1 < joints.Count; i++)
                c.Line(joints[i].X, joints[i].Y, joints[i + 1].X, joints[i + 1].Y, r, tone);
            // Every third joint from the third on gets a branch, to the right for an even index
            // and to the left for an odd one.
            for (int i = 2; i < joints.Count - 1; i += 3)
                c.Line(joints[i].X, joints[i].Y, joints[i].X + (i % 2 == 0 ? 13 : -13), joints[i].Y - 12, r * .5, tone);
        }
        // Seven rays from the point of impact, spread over half a circle because 6 * .52 is nearly
        // pi.
        if (look is 1 or 3)
            for (int i = 0; i < 7; i++)
                c.Line(0, 2, Math.Cos(i * .52) * 15, 2 + Math.Sin(i * .52) * 8, .7, i % 2 == 0 ? 'J' : '5');
    }

    /// <summary>A crown of drops round a column that falls back.</summary>
    static void Splash(Canvas c, double t)
    {
        double up = Math.Sin(Math.PI * Part(t, 0, 1)),
            tall = 44 * Math.Sin(Math.PI * Part(t, 0, .85));
        c.Each(
            (x, y) =>
            {
                // The column is about 15 to each side at its foot and 6 at its top, and the wander
                // moves its edges. Max keeps the division valid when the column has no height
                // left.
                double half = 6 + 9 * Square(1 - Math.Min(1, y / Math.Max(1, tall))) + 2 * Chance.Wander(y / 5 + t * 8, 3),
                    side = Math.Abs(x) / half;
                if (y > tall - Square(x) / 9 || side > 1)
                    return Palette.Clear;
                return side > .85 || y > tall - 3 - Square(x) / 9 ? '5'
                    : Chance.Blot(x / 3, y / 8 + t * 6, 6) < .4 ? 'p'
                    : x < 0 ? 'o'
                    : 'n';
            }
        );
        for (int i = 0; i < 14; i++)
        {
            // Drops fly on a parabola, 112.5 * t * t being the fall. With a draw of .5 the speed
            // is 90: y is 24 at t = .4 and below zero at t = .9, where the drop has landed and is
            // skipped.
            double side = i % 2 == 0 ? 1 : -1,
                speed = .4 + Chance.Of(i, 1, 7) * .6,
                x = side * (6 + 26 * speed * t),
                y = 6 + 120 * (.55 + .4 * Chance.Of(i, 2, 7)) * t - 150 * t * t * .75,
                r = 2.6 * (1 - t * .6);
            if (y < 0)
                continue;
            c.Disc(x, y, r, 'n');
            c.Disc(x - .5, y + .5, r * .7, 'o');
            c.Dot(x - 1, y + 1, '5');
        }
        for (int i = 0; i < 40; i++)
            c.Dot(Math.Cos(i / 40.0 * turn) * 28 * up, 3 + Math.Sin(i / 40.0 * turn) * 3, i % 3 == 0 ? '5' : 'p');
    }

    /// <summary>The sea comes by in person: a breaker that rises, runs from left to right and sinks, and is whole all the way.</summary>
    static void Wave(Canvas c, double t)
    {
        // The front goes from -60 to 70. The height peaks at 52 near t = .52, and the .03 and .9
        // keep the sine above zero at both ends, so the wave never vanishes.
        double front = -60 + 130 * t,
            high = 52 * Math.Sin(Math.PI * (.03 + .9 * t));
        c.Each(
            (x, y) =>
            {
                double back = front - x; // how far behind the front
                // How far the front leans at this height: forward by up to 13 in the upper part,
                // hollow by up to 5 below it. At high = 50 the lip at y = 47.5 reaches front + 13,
                // and y = 15 only front - 5.
                double curl =
                    y > high * .6
                        ? 13 * Math.Sin(Math.PI / 2 * Part(y, high * .6, high * .95))
                        : -5 * Math.Sin(Math.PI * Part(y, 0, high * .6));
                if (back < -curl)
                    return Palette.Clear;
                // The back falls away with the square of the distance: 26 pixels behind the front
                // it is 24 lower.
                double top = high - Square(Math.Max(0, back - 2)) / 24 + 1.5 * Chance.Wander(x / 4 + t * 6, 2);
                if (y > top)
                    return Palette.Clear;
                double foam = 5 + 2.5 * Chance.Wander(x / 3, 5);
                // && binds first: foam on the crest needs a height above .3 of the wave, while the
                // strip along the front is foam all the way down.
                if (top - y < foam && y > high * .3 || back + curl < 2.2)
                    return '5';
                return top - y < foam + 4
                    ? 'p'
                    : Chance.Blot((x + t * 40) / 9, (y - back * .5) / 4, 6) switch
                    {
                        < .38 => 'o',
                        < .68 => 'n',
                        _ => 'm',
                    };
            }
        );
    }

    /// <summary>The ground objects.</summary>
    static void Spikes(Canvas c, double t)
    {
        int i = 0;
        // From the outside in, so that the tall middle one is drawn over its neighbours.
        foreach (var (x, tall, wide) in new[] { (-21.0, 22.0, 6.0), (20, 26, 6.5), (-11, 34, 7), (10, 38, 7.5), (0, 46, 9) })
        {
            // Spikes start .04 apart: the first is up at t = .25, the fifth at .41. From .7 on the
            // second term takes over and they sink, slowly at first: .75 of the height is left at
            // .85.
            double up = tall * Math.Min(Ease(Part(t, .04 * i, .25 + .04 * i)), 1 - Square(Part(t, .7, 1))),
                lean = x * .25;
            // Counted before the skip, or a spike that is still hidden would shift the delays of
            // those after it.
            i++;
            if (up < 2)
                continue;
            c.Shape('q', (x - wide - 1, 0), (x + lean, up + 2), (x + wide + 1, 0));
            c.Shape('t', (x - wide, 0), (x + lean, up), (x - wide * .1, 0));
            c.Shape('u', (x - wide, 0), (x + lean, up), (x - wide * .6, 0));
            c.Shape('s', (x - wide * .1, 0), (x + lean, up), (x + wide, 0));
            c.Shape('r', (x + wide * .5, 0), (x + lean, up), (x + wide, 0));
        }
        for (int k = 0; k < 12; k++)
        {
            // A stone is back on the ground at t = s * 2 / 3, so one with s = .9 is gone after .6.
            double s = .5 + Chance.Of(k, 1, 3),
                px = (k % 2 == 0 ? 1 : -1) * (4 + 40 * s * t),
                py = 70 * s * t - 105 * t * t;
            if (py >= 0 && t < .9)
                c.Disc(px, py, 1 + Chance.Of(k, 2, 3), k % 3 == 0 ? 'u' : 's');
        }
    }

    /// <summary>Rings of wind, wider above.</summary>
    static void Whirl(Canvas c, double t)
    {
        double strong = Math.Sin(Math.PI * Part(t, 0, 1));
        for (int ring = 0; ring < 8; ring++)
        {
            double y = 4 + ring * 7 * (.5 + .5 * strong),
                wide = (6 + ring * 2.7) * (.5 + .5 * strong),
                start = t * turn * 1.5 + ring * .9,
                length = 2.6 + 2 * strong;
            // The widest ring has a radius of 24.9, so a step of .04 is about one pixel and the
            // discs close into a band.
            for (double a = 0; a < length; a += .04)
            {
                // z is the depth: above zero is the near side, which is drawn lower and brighter.
                // The sine lets the arc run thin at both ends.
                double x = Math.Cos(start + a) * wide,
                    z = Math.Sin(start + a),
                    thick = 1.7 * Math.Sin(Math.PI * a / length);
                c.Disc(
                    x,
                    y - z * wide * .22,
                    thick,
                    z > .2 ? '5'
                        : z > -.4 ? 'p'
                        : 'z'
                );
            }
        }
    }

    /// <summary>Light from above, which opens like a door.</summary>
    static void Beam(Canvas c, double t, string tones)
    {
        // The power shifts the widest moment forward to about t = .37, so the beam opens faster
        // than it closes.
        double half = 17 * Math.Sin(Math.PI * Math.Pow(t, .7));
        c.Each(
            (x, y) =>
            {
                // The lowest nine pixels flare by up to 35 percent where the light meets the
                // ground.
                double side =
                    Math.Abs(x) / Math.Max(.6, half * (1 + Square(Math.Max(0, 1 - y / 9)) * .35)) + .07 * Chance.Wander(y / 6 - t * 14, 3);
                // The outer fifth is a chequer, which softens the edge without a further tone.
                // Squaring side widens the hot core: with four tones it reaches to side = .5.
                return side > 1 || side > .8 && ((int)x + (int)y) % 2 == 0
                    ? Palette.Clear
                    : tones[Math.Clamp((int)(side * side * tones.Length), 0, tones.Length - 1)];
            }
        );
    }

    /// <summary>Runs outwards over the ground.</summary>
    static void Ring(Canvas c, double t, string tones)
    {
        double reach = .25 + .75 * Ease(t),
            thick = .3 * (1 - t) + .05;
        c.Each(
            (x, y) =>
            {
                // Distance in shares of the half canvas, so 1 is an ellipse that touches its
                // borders.
                double r = Math.Sqrt(Square(x / (c.Width / 2.0)) + Square((y - c.Height / 2.0) / (c.Height / 2.0)));
                // Hottest at the outer edge, cooler inwards and with time. With four tones at t =
                // .5, reach is .8125 and thick .2, so r = .7 gives 1.8 + .7 = 2.5, the third tone.
                return r > reach || r < reach - thick
                    ? Palette.Clear
                    : tones[Math.Clamp((int)((reach - r) / thick * tones.Length * .8 + t * 1.4), 0, tones.Length - 1)];
            }
        );
    }

    /// <summary>What is drawn on the ground while somebody chants: a rim, marks that wander round it, a compass rose.</summary>
    static void Circle(Canvas c, double t, string tones)
    {
        // Open by t = .25, and shrunk to .4 at t = 1. flat presses the circle into the canvas: 25
        // / 72 for one of 72 by 28.
        double size = Math.Min(Ease(Part(t, 0, .25)), 1 - Part(t, .85, 1.1)),
            half = c.Width / 2.0 - 1.5,
            flat = (c.Height - 3.0) / c.Width;
        (double X, double Y) At(double a, double r) =>
            (Math.Cos(a) * half * r * size, c.Height / 2.0 + Math.Sin(a) * half * r * size * flat);
        // At full size a step is less than half a pixel, so the rims have no gaps.
        for (double a = 0; a < turn; a += .012)
        {
            var (x, y) = At(a, 1);
            c.Dot(x, y, tones[Math.Sin(a) > 0 ? 3 : 2]);
            (x, y) = At(a, .74);
            c.Dot(x, y, tones[Math.Sin(a) > 0 ? 3 : 2]);
            // Nine marks, each a third of its share long, that move towards smaller angles as t
            // grows.
            if (Math.Sin((a + t * 1.6) * 9) > .5)
            {
                (x, y) = At(a, .87);
                c.Dot(x, y, tones[1]);
                c.Dot(x, y + 1, tones[0]);
            }
        }
        // a compass rose that looks for north
        for (int i = 0; i < 8; i++)
        {
            double a = i * turn / 8 - t * 1.2,
                reach = i % 2 == 0 ? .7 : .42;
            var (tipX, tipY) = At(a, reach);
            foreach (int side in (int[])[-1, 1])
            {
                // The feet lie half a step to either side of the point, so neighbouring points
                // meet there.
                var (x, y) = At(a + side * turn / 16, .2);
                c.Line(x, y, tipX, tipY, .4, tones[side < 0 ? 0 : 1]);
            }
        }
    }
}
