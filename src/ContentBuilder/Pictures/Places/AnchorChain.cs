namespace ContentBuilder.Pictures.Places;

/// <summary>A chain that lies on the floor of the sea, in loose bends: links one sees from above take turns with links one sees from the side.</summary>
static class AnchorChain
{
    const int Links = 8; // pixels from one to the next but one
    const double slack = 22;

    /// <summary>Where it lies at a part of its length, in pixels.</summary>
    public static (double X, double Y) At((double X, double Y) from, (double X, double Y) to, double part)
    {
        double aside = slack * Math.Sin(part * Math.PI) + 7 * Math.Sin(part * Math.PI * 4);
        return (from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part + aside);
    }

    /// <summary>As large as the map's cells from the first to the last that it touches.</summary>
    public static (Picture Picture, int X, int Y) Paint((double X, double Y) from, (double X, double Y) to)
    {
        int left = (int)Math.Min(from.X, to.X) / 16 * 16 - 16,
            top = (int)Math.Min(from.Y, to.Y) / 16 * 16 - 16,
            width = ((int)Math.Max(from.X, to.X) - left) / 16 * 16 + 32,
            height = ((int)Math.Max(from.Y, to.Y) - top + (int)slack) / 16 * 16 + 32;
        var p = new Picture(width, height);
        var last = At(from, to, 0);
        double length = 0;
        for (double part = 0; part <= 1; part += .001)
        {
            var (x, y) = At(from, to, part);
            double dx = x - last.X,
                dy = y - last.Y,
                step = Math.Sqrt(dx * dx + dy * dy);
            if (step < .5)
                continue;
            length += step;
            last = (x, y);
            double along = length % Links,
                wide = along < 5 ? 1.5 * Math.Sin((along + .4) * Math.PI / 5.4) : 0;
            foreach (int side in new[] { -1, 1 })
            {
                int px = (int)Math.Round(x - left - dy / step * wide * side),
                    py = (int)Math.Round(y - top + dx / step * wide * side);
                p[px, py] = along < 5 ? 'n' : 'o';
                if (p[px, py + 1] == Palette.Clear)
                    p[px, py + 1] = 'K';
            }
        }
        return (p, left, top);
    }
}
