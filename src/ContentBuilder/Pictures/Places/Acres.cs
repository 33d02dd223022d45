/*
 * Decides each pixel on its own: its distance from a wavy outline makes it clear or hedge, and its
 * place across the width picks a plot, whose number sets crop and row direction.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>Fields as they lie on the land from far: bent plots between hedges, none with a straight side.</summary>
static class Acres
{
    // Wheat, cabbages, ploughed earth, hay: light, dark, seam between rows.
    static readonly string[] crops = ["JIH", "hgy", "sra", "ujv", "IHG"];

    public static Picture Paint(int width, int height, int seed)
    {
        int plots = Math.Max(2, width / 15);
        // Strays at most 2.3 pixels (1.6 + .7); each n shifts the waves, so no two edges run
        // parallel.
        double Bend(double t, int n) => Math.Sin(t * .19 + seed * 2.1 + n * 1.7) * 1.6 + Math.Sin(t * .47 + seed + n) * .7;
        var p = Picture.Paint(width, height, (x, y) =>
        {
            // Distances are positive inside. With side and end both 1, d is 5 - √32, about -.7, so
            // the corner pixel stays clear.
            double left = x - 2 - Bend(y, 1),
                right = width - 3 - x + Bend(y, 2),
                top = y - 2 - Bend(x, 3),
                bottom = height - 3 - y + Bend(x, 4),
                side = Math.Min(left, right),
                end = Math.Min(top, bottom),
                // Corners are round.
                d = side < 5 && end < 5 ? 5 - Math.Sqrt((5 - side) * (5 - side) + (5 - end) * (5 - end)) : Math.Min(side, end);
            if (d < 0)
                return Palette.Clear;
            double along = (x + Bend(y, 5)) / width * plots,
                beside = along - Math.Floor(along);
            // Bending can push along below 0 or past the last plot.
            int plot = Math.Clamp((int)along, 0, plots - 1);
            // Plot 0 needs no seam, as the outer hedge borders it.
            bool isHedge = d < 1.3 || plot > 0 && beside * width / plots < 1.5;
            if (isHedge)
                return Grounds.Hash(x / 2, y / 2, seed) % 7 is 0 ? 'i' : 'h';
            // Steps of two through five crops keep neighbours different.
            string crop = crops[(plot * 2 + seed) % crops.Length];
            int row = plot % 2 == 0 ? x + (int)Bend(y, 6) : y + (int)Bend(x, 7);
            return row % 3 == 0 ? crop[2]
                : (x * 5 + y * 3) % 7 < 3 ? crop[0]
                : crop[1];
        });
        return p;
    }
}
