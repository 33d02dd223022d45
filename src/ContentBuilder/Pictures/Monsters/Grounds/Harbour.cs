/*
 * Paints a harbour at night from back to front: sky, moon and clouds, the town in three rows, the
 * water with its reflections, ships, and the quay with lamps and bollards. The water hides the
 * feet of the houses and the quay hides the lower edge of the water, so the order must stay.
 * Places and sizes that look random come from Chance with fixed seeds.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>The quay at night, with the town on its hill.</summary>
sealed class Harbour(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 68, "deep1");
        s.Band(68, 110, "violet1");
        s.Strokes(64, 68, .6, 2, "violet1", 70);
        // Stars start at row 36, the first that ends up in the picture.
        for (int i = 0; i < 60; i++)
            s.Picture[(int)(Chance.Of(i, 1, 3) * Width), 36 + (int)(Chance.Of(i, 2, 3) * 50)] = Ramp.Tone(i % 4 == 0 ? "white4" : "stone2");
        s.Oval(330, 68, 9, 9, "paper3");
        // A second disc in the colour of the upper sky bites the moon into a crescent. The
        // condition spares the violet band, where that colour would show as a stain.
        s.Oval(334, 65.5, 8, 8, "deep1", c => c != Ramp.Tone("violet1"));
        foreach (var (x, y, w) in new[] { (286, 81, 46), (350, 79, 34), (110, 58, 44), (142, 61, 36), (88, 61, 30), (440, 62, 40) })
            s.Oval(x, y, w, 2, "violet2");
        // the town climbs the hill
        double Hill(double x) => 10 * Math.Exp(-Math.Pow((x - 190) / 90.0, 2));
        s.Below(x => 84 - Hill(x) + Chance.Wander(x / 20.0, 4) * 2, 110, "ink2");
        for (int row = 0; row < 3; row++)
        for (int x = 4 + row * 9; x < Width; x += 20 + (int)(Chance.Of(x, row, 5) * 9))
        {
            var h = 10 + (int)(Chance.Of(x, row, 6) * 8);
            // Rows come forward as they go down, and the hill lifts the front ones less. At its
            // top, x = 190, the rows stand at 80, 92 and 105.
            s.House(
                x,
                (int)(90 + row * 8 - Hill(x) * (1 - row / 2.2)),
                14 + (int)(Chance.Of(x, row, 7) * 6),
                h,
                6,
                8 + row,
                row == 2 ? "slab2"
                    : row == 1 ? "violet1"
                    : "slab1",
                "slab1",
                row == 0 ? "ink2" : "ink1",
                row == 2 ? "gold3"
                    : row == 1 ? "gold2"
                    : "gold1",
                row == 2 ? .45 : .25
            );
        }
        s.Band(106, 136, "deep1");
        s.Band(106, 107, "ink1");
        s.Strokes(108, 136, .25, 10, "deep2", 16);
        // Reflections: some columns are chosen, and in them short dashes on every second row,
        // which shift a little so that the light seems to tremble.
        for (int x = 30; x < Width; x += 7)
            if (Chance.Of(x, 0, 11) < .4)
                for (int y = 108; y < 126; y += 2)
                    if (Chance.Of(x, y, 12) < .6)
                        s.Picture.Fill(x + (int)(Chance.Of(x, y, 13) * 3), y, 3, 1, Ramp.Tone(y < 116 ? "gold3" : "gold2"));
        Put("ship", 372, 40);
        Put("ship", 64, 46, true);
        // the quay
        s.Flags(138, Height, 70, 30, "slab2", "slab3", "slab1");
        s.Band(133, 135, "slab4");
        s.Band(135, 139, "slab1");
        foreach (var (x, y) in new[] { (100, 76), (412, 88) }) // the right one stands below the signs of fights
        {
            // The light falls on the slab tones of the quay, so the flags must lie there first.
            // The lamp itself is drawn over its own glow.
            s.Lighten(x, y + 75, 76, 18, "slab");
            s.Warm(x, y + 74, 46, 10, "slab", "lamplit");
            s.Oval(x + .5, y + 11.5, 15, 15, "earth0");
            s.Oval(x + .5, y + 11.5, 10, 10, "earth1");
            Put("lamp_post", x - 8, y);
        }
        foreach (var x in new[] { 168, 256, 344 })
            Put("bollard", x, 125);
    }
}
