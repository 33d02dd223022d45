namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>
/// Brushes for battle backgrounds. No outlines and few steps, so that outlined figures stand out.
/// Every brush is fixed by its seed.
/// </summary>
sealed class Scene(int width, int height)
{
    readonly Outline outline = new(width, height);

    public Picture Picture { get; } = new(width, height);

    public void Band(int top, int bottom, string colour) => Picture.Fill(0, top, width, bottom - top, Ramp.Tone(colour));

    /// <summary>Fills from a line down (or up, for hanging rock) to an edge.</summary>
    public void Below(Func<int, double> line, int bottom, string colour)
    {
        for (int x = 0; x < width; x++)
        for (int y = (int)line(x); y < bottom; y++)
            Picture[x, y] = Ramp.Tone(colour);
    }

    public void Above(Func<int, double> line, string colour)
    {
        for (int x = 0; x < width; x++)
        for (int y = 0; y < (int)line(x); y++)
            Picture[x, y] = Ramp.Tone(colour);
    }

    public void Oval(double cx, double cy, double rx, double ry, string colour, Func<char, bool>? over = null)
    {
        for (int y = (int)(cy - ry) - 1; y <= cy + ry; y++)
        for (int x = (int)(cx - rx) - 1; x <= cx + rx; x++)
            if (Math.Pow((x + .5 - cx) / rx, 2) + Math.Pow((y + .5 - cy) / ry, 2) <= 1 && (over == null || over(Picture[x, y])))
                Picture[x, y] = Ramp.Tone(colour);
    }

    public void Shape(string colour, params double[] xy)
    {
        var points = xy.Chunk(2).ToList();
        var mask = outline.Polygon(points);
        for (int i = 0; i < mask.Length; i++)
            if (mask[i])
                Picture[i % width, i / width] = Ramp.Tone(colour);
    }

    /// <summary>A thin line from point to point.</summary>
    public void Line(string colour, params double[] xy)
    {
        for (int i = 0; i + 3 < xy.Length; i += 2)
        {
            double dx = xy[i + 2] - xy[i],
                dy = xy[i + 3] - xy[i + 1];
            int steps = (int)Math.Max(1, Math.Max(Math.Abs(dx), Math.Abs(dy)));
            for (int k = 0; k <= steps; k++)
                Picture[(int)Math.Round(xy[i] + dx * k / steps), (int)Math.Round(xy[i + 1] + dy * k / steps)] = Ramp.Tone(colour);
        }
    }

    /// <summary>A heap of round clumps on a flat base, in three tones: clouds and bushes. Each tone is the same heap, moved to the light and smaller.</summary>
    public void Heap(double cx, double baseY, double w, double h, int seed, params string[] darkToLight)
    {
        int flat = (int)baseY;
        for (int tone = 0; tone < darkToLight.Length; tone++)
        for (int i = 0; i < 9; i++)
        {
            var t = i / 8.0 * 2 - 1;
            var r = h * (.28 + .30 * (1 - t * t) + .12 * Chance.Of(i, 1, seed));
            var x = cx + t * w / 2 + (Chance.Of(i, 2, seed) - .5) * 4 - tone * r * .16;
            var y = baseY - r * .5 - (1 - t * t) * h * .42 * Chance.Of(i, 3, seed) - tone * r * .22;
            var size = r * (1 - tone * .2);
            for (int py = (int)(y - size); py < Math.Min(flat, y + size); py++)
            for (int px = (int)(x - size * 1.25); px <= x + size * 1.25; px++)
                if (Math.Pow((px + .5 - x) / (size * 1.25), 2) + Math.Pow((py + .5 - y) / size, 2) <= 1)
                    Picture[px, py] = Ramp.Tone(darkToLight[tone]);
        }
    }

    /// <summary>Short level strokes, longer and further apart toward the viewer: water, planks, worn ground.</summary>
    public void Strokes(int top, int bottom, double density, int seed, string colour, int longest = 14)
    {
        for (int y = top; y < bottom; y++)
        {
            var near = (y - top + 2.0) / (bottom - top);
            for (int x = 0; x < width; x += 8)
            {
                if (Chance.Of(x, y, seed) > density)
                    continue;
                var start = x + (int)(Chance.Of(x, y, seed + 1) * 8);
                Picture.Fill(start, y, 2 + (int)(near * longest * Chance.Of(x, y, seed + 2)), 1, Ramp.Tone(colour));
            }
        }
    }

    /// <summary>
    /// Patches of a neighbouring tone on ground that runs away from the viewer: the same blots everywhere, seen flatter
    /// and smaller the further they are. Blades roughen the edges where grass grows.
    /// </summary>
    public void Patches(int top, int bottom, int seed, string colour, double share, int blades = 0, double size = 1)
    {
        for (int x = 0; x < width; x++)
        for (int y = top; y < bottom; y++)
        {
            var near = (y - top) / (double)(bottom - top);
            var far = 1 / (near + Chance.Of(x, 0, seed) * blades * near / 60 + .45);
            double u = (x - width / 2) * far / 60 / size + 40,
                v = far * far * 4.2 / size;
            if (Chance.Blot(u + Chance.Wander(v * 3, seed) * .3, v, seed) * .72 + Chance.Blot(u * 2.7, v * 2.7, seed + 7) * .28 < share)
                Picture[x, y] = Ramp.Tone(colour);
        }
    }

    /// <summary>
    /// A bush or a tree's crown: many small clumps, back to front, each with a dark foot and a lit top; the side away from the light stays
    /// dark.
    /// </summary>
    public void Leaves(double cx, double baseY, double w, double h, double clump, int seed, params string[] darkToLight)
    {
        for (double y = baseY - h; y < baseY; y += clump * .62)
        {
            var half = w / 2 * Math.Sqrt(Math.Max(0, 1 - Math.Pow((baseY - y) / h, 2.4)));
            for (double x = cx - half; x <= cx + half; x += clump * 1.15)
            {
                int a = (int)x,
                    b = (int)y;
                double px = x + (Chance.Of(a, b, seed) - .5) * clump,
                    py = y + (Chance.Of(a, b, seed + 1) - .5) * clump;
                var r = clump * (.7 + .35 * Chance.Of(a, b, seed + 2));
                var light = .35 + (baseY - y) / h * .7 - (px - cx) / w * .8 + Chance.Of(a, b, seed + 3) * .25;
                var tones = Math.Clamp(1 + (int)(light * 2.8), 1, darkToLight.Length);
                for (int t = 0; t < tones; t++)
                    Oval(px - t * r * .2, py - t * r * .3, r * (1.15 - t * .3), r * (1 - t * .28), darkToLight[t]);
            }
        }
    }

    /// <summary>
    /// One layer of a cave: rock all round an opening, with hanging and standing teeth of the same tone,
    /// and a thin lit edge on the faces that look to the light. Draw the farthest and palest layer first.
    /// </summary>
    public void Vault(double cx, double half, int top, int floor, double tooth, int seed, string colour, string edge)
    {
        double Tooth(int x, int s)
        {
            var longest = .0;
            for (int i = (int)(x / tooth) - 1; i <= (int)(x / tooth) + 1; i++)
            {
                double at = (i + Chance.Of(i, 1, s)) * tooth,
                    wide = tooth * (.35 + .5 * Chance.Of(i, 2, s));
                var t = Math.Abs(x - at) / wide;
                if (t < 1)
                    longest = Math.Max(longest, tooth * (.3 + 1.5 * Chance.Of(i, 3, s)) * Math.Pow(1 - t, 1.5));
            }
            return longest;
        }
        bool Rock(int x, int y)
        {
            var side = Math.Abs((x - cx) / half);
            var roof = top + Math.Pow(side, 3.2) * (floor - top) * .8 + Chance.Wander(x / 23.0, seed) * 4 + Tooth(x, seed);
            var ground = floor - Math.Pow(side, 5) * (floor - top) * .35 - Tooth(x, seed + 9) * Math.Min(1, side * side) * .8;
            return y < roof || y > ground;
        }
        // Open is only what can be reached from the middle; pockets behind it are rock too.
        var open = new bool[width * height];
        var next = new Stack<(int X, int Y)>([((int)cx, (top + floor * 2) / 3)]);
        while (next.TryPop(out var p))
        {
            if (p.X < 0 || p.Y < 0 || p.X >= width || p.Y >= floor || open[p.Y * width + p.X] || Rock(p.X, p.Y))
                continue;
            open[p.Y * width + p.X] = true;
            next.Push((p.X - 1, p.Y));
            next.Push((p.X + 1, p.Y));
            next.Push((p.X, p.Y - 1));
            next.Push((p.X, p.Y + 1));
        }
        for (int x = 0; x < width; x++)
        for (int y = 0; y < floor + Chance.Wander(x / 13.0, seed + 4) * 3; y++)
        {
            if (open[y * width + x])
                continue;
            var inward = Math.Clamp(x + (x < cx ? 2 : -2), 0, width - 1);
            Picture[x, y] = Ramp.Tone(open[y * width + inward] ? edge : colour);
        }
    }

    /// <summary>Moves every tone of a ramp that lies in an oval one step up: light on the ground.</summary>
    public void Lighten(double cx, double cy, double rx, double ry, string ramp)
    {
        var tones = Ramp.Of(ramp).Letters;
        for (int y = (int)(cy - ry); y <= cy + ry; y++)
        for (int x = (int)(cx - rx); x <= cx + rx; x++)
        {
            var i = tones.IndexOf(Picture[x, y]);
            if (i >= 0 && i + 1 < tones.Length && Math.Pow((x + .5 - cx) / rx, 2) + Math.Pow((y + .5 - cy) / ry, 2) <= 1)
                Picture[x, y] = tones[i + 1];
        }
    }

    /// <summary>Warm light: the tones of one ramp in an oval change to the same steps of another.</summary>
    public void Warm(double cx, double cy, double rx, double ry, string from, string to)
    {
        var tones = Ramp.Of(from).Letters;
        for (int y = (int)(cy - ry); y <= cy + ry; y++)
        for (int x = (int)(cx - rx); x <= cx + rx; x++)
        {
            var i = tones.IndexOf(Picture[x, y]);
            if (i >= 0 && Math.Pow((x + .5 - cx) / rx, 2) + Math.Pow((y + .5 - cy) / ry, 2) <= 1)
                Picture[x, y] = Ramp.Of(to).Letters[i];
        }
    }

    /// <summary>Flagstones that run to a point behind the horizon; a few are a tone lighter.</summary>
    public void Flags(int top, int bottom, int vanishY, int seed, string stone, string other, string joint)
    {
        var row = 0;
        for (double y = top, tall = 5; y < bottom; y += tall, tall *= 1.24, row++)
        for (int py = (int)y; py < Math.Min(bottom, (int)(y + tall)); py++)
        for (int x = 0; x < width; x++)
        {
            int Stone(int px, int at) => (int)((px - width / 2) / (double)(at - vanishY) * 2.1 + (row % 2) * .5 + 50);
            var across = Stone(x, py);
            var line = py == (int)y || across != Stone(x - 1, py) || across != Stone(x, py - 1);
            Picture[x, py] = Ramp.Tone(
                line ? joint
                : Chance.Of(across, row, seed) < .22 ? other
                : stone
            );
        }
    }

    /// <summary>A plain house with some windows lit; those are all in its front.</summary>
    public void House(int x, int foot, int w, int h, int roof, int seed, string wall, string shade, string top, string window, double lit)
    {
        Picture.Fill(x, foot - h, w, h, Ramp.Tone(wall));
        Picture.Fill(x + w - w / 4, foot - h, w / 4, h, Ramp.Tone(shade));
        Shape(top, x - 1, foot - h, x + w / 2.0, foot - h - roof, x + w + 1, foot - h);
        for (int j = foot - h + 3; j < foot - 4; j += 7)
        for (int i = x + 3; i + 2 <= x + w - w / 4; i += 5)
            Picture.Fill(i, j, 2, 3, Ramp.Tone(Chance.Of(i, j, seed) < lit ? window : shade));
    }

    /// <summary>Puts a small pixel map down, scattered; the map's foot is its last row.</summary>
    public void Scatter(Picture[] marks, int top, int bottom, double density, int seed, Func<int, int, bool>? where = null)
    {
        for (int y = top; y < bottom; y += 5)
        for (int x = 0; x < width; x += 11)
        {
            if (Chance.Of(x, y, seed) > density)
                continue;
            int px = x + (int)(Chance.Of(x, y, seed + 1) * 11),
                py = y + (int)(Chance.Of(x, y, seed + 2) * 5);
            if (where != null && !where(px, py))
                continue;
            var mark = marks[(int)(Chance.Of(x, y, seed + 3) * marks.Length)];
            Picture.Draw(mark, px, py - mark.Height);
        }
    }
}
