/*
 * Paints a river mouth before sunrise, from the sky down to the wet sand: bands of dusk, the
 * half-risen sun, pages in the air, a town and a headland, then the sea with lit houses under it.
 * Each layer covers the lower part of the one before, and so the horizon cuts the sun and the sand
 * cuts the sea. The scattered shapes are placed by Chance with fixed seeds.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>The river mouth before sunrise. The tide is out, and under what is left of it Evenmouth sits at supper.</summary>
sealed class LastGround(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 52, "violet1");
        s.Band(52, 64, "dusk1");
        s.Band(64, 76, "dusk2");
        s.Band(76, 88, "dusk3");
        s.Band(88, 100, "dusk4");
        s.Strokes(49, 52, .5, 2, "dusk1", 70);
        s.Strokes(61, 64, .5, 3, "dusk2", 70);
        s.Strokes(73, 76, .5, 4, "dusk3", 70);
        s.Strokes(86, 88, .5, 5, "dusk4", 70);
        // The red glow takes only the two lowest dusk tones, so it stays within the sky it belongs
        // to. The sea starts at row 100 and later hides its lower half.
        s.Oval(256, 99, 40, 15, "red4", c => c == Ramp.Tone("dusk4") || c == Ramp.Tone("dusk3"));
        s.Oval(256, 100, 22, 9, "glow4");
        foreach (var (x, y, w) in new[] { (150, 60, 60), (188, 63, 40), (392, 70, 70), (350, 73, 40), (452, 57, 44), (260, 81, 36) })
            s.Oval(x, y, w, 2.2, y < 64 ? "dusk2" : "dusk4");
        // pages on their way to the wave
        for (int i = 0; i < 26; i++)
        {
            // A page is a crooked square with r from 2 to 4.5, set anywhere across the width
            // between rows 44 and 90.
            double x = Chance.Of(i, 1, 9) * Width,
                y = 44 + Chance.Of(i, 2, 9) * 46,
                r = 2 + Chance.Of(i, 3, 9) * 2.5;
            s.Shape(i % 3 == 0 ? "paper4" : "paper3", x - r, y - r * .4, x + r * .5, y - r, x + r, y + r * .2, x - r * .4, y + r);
        }
        // Saltmouth on its hill to the left, the far light to the right
        s.Below(x => 101 - 18 * Math.Exp(-Math.Pow((x - 60) / 70.0, 2)) + Chance.Wander(x / 15.0, 4), 102, "violet1");
        for (int x = 6; x < 150; x += 13)
            s.House(
                x,
                (int)(102 - 15 * Math.Exp(-Math.Pow((x - 60) / 70.0, 2)) + Chance.Of(x, 1, 5) * 6),
                9,
                8 + (int)(Chance.Of(x, 2, 5) * 5),
                5,
                x,
                "dusk0",
                "violet1",
                "violet1",
                "glow3",
                .6
            );
        // The headland starts to rise at x = 370 and is at its full 11 rows from 480 on.
        s.Below(x => 101 - 11 * Math.Pow(Math.Clamp((x - 370) / 110.0, 0, 1), .6) + Chance.Wander(x / 12.0, 6), 102, "violet1");
        Put("far_light", 412, 64);
        // the sea, and the drowned windows
        s.Band(100, 138, "dusk1");
        s.Band(100, 101, "dusk0");
        s.Strokes(102, 138, .3, 8, "dusk2", 22);
        s.Strokes(101, 120, .12, 9, "dusk3", 14);
        // The sun's path on the water, on every second row and wider towards the viewer: 10 to 19
        // pixels at row 102, 42 to 51 at row 134.
        for (int y = 102; y < 136; y += 2)
            s.Picture.Fill(
                256 - (y - 96) / 2 - (int)(Chance.Of(y, 1, 12) * 8),
                y,
                y - 92 + (int)(Chance.Of(y, 2, 12) * 10),
                1,
                Ramp.Tone(y % 4 == 0 ? "red4" : "dusk4")
            );
        for (int row = 0; row < 3; row++)
        for (int x = row * 13 - 8; x < Width; x += 24 + (int)(Chance.Of(x, row, 14) * 16))
        {
            // Keeps houses out of the sun's path, and further out in the nearer rows, as the path
            // widens: 34 pixels in the first, 50 in the third.
            if (Math.Abs(x - 250) < 34 + row * 8)
                continue;
            // a cottage, a hall, a tower, a gable
            var (wider, higher, steeper) = new[] { (0, 0, 0), (8, -1, -1), (-4, 7, 3), (-2, 3, 3) }[(int)(Chance.Of(x, row, 16) * 4)];
            // Nearer rows stand lower and are larger. The narrowest house, a tower in the first
            // row, is 6 wide.
            int foot = 113 + row * 9,
                w = 10 + row * 2 + wider,
                h = 5 + row + higher;
            // One tone throughout makes the house a mere shadow; its light comes from the windows
            // below.
            s.House(x, foot, w, h, 3 + row + steeper, x + row, "dusk0", "dusk0", "dusk0", "dusk0", 0);
            // The first window is certain, so no house is quite dark; the others are drawn by
            // chance. The bound keeps them inside the wall, and a house 6 wide has room for just
            // one.
            for (int i = x + 2; i + 2 < x + w; i += 5)
                if (i == x + 2 || Chance.Of(i, row, 15) < .5)
                    s.Picture.Fill(i, foot - Math.Max(5, h - 2), 2, 2, Ramp.Tone(Chance.Of(i, row, 17) < .6 ? "glow3" : "glow1"));
        }
        // Strokes over the houses put them under the water.
        s.Strokes(104, 136, .1, 18, "dusk2", 12);
        // wet sand that keeps some of the sky
        double Shore(int x) => 134 + Chance.Wander(x / 50.0, 11) * 3;
        // One line, used three times: a rim of sky colour one row high, three rows of dark wet
        // sand, then the lighter sand.
        s.Below(Shore, Height, "dusk3");
        s.Below(x => Shore(x) + 1, Height, "slab2");
        s.Below(x => Shore(x) + 4, Height, "slab3");
        s.Patches(140, Height, 83, "slab4", .3);
        s.Patches(140, Height, 84, "dusk1", .2);
        s.Scatter([Prop("pebble_a"), Prop("pebble_b"), Prop("scrap")], 142, Height - 4, .03, 15);
    }
}
