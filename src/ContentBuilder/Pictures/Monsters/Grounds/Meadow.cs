/*
 * Paints a battle background from far to near: sky bands and clouds, two headlands, the sea over
 * their feet, then the grass. Each step covers part of the one before, so the order of calls in
 * Paint is the depth. The edge of the grass comes from one local function, which the soil, both
 * greens and the row of rim props share.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>Grass above the sea; the far light stands on its headland.</summary>
sealed class Meadow(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 56, "water2");
        s.Band(56, 72, "water3");
        s.Band(72, 86, "chart3");
        s.Band(86, 96, "water4");
        // Strokes in the next band's colour break up the straight border. They lengthen toward it:
        // with longest 60 over three rows, row 53 gets up to about 42 pixels and row 55 up to
        // about 82.
        s.Strokes(53, 56, .5, 3, "water3", 60);
        s.Strokes(69, 72, .5, 4, "chart3", 60);
        s.Strokes(84, 86, .5, 5, "water4", 60);
        s.Heap(128, 76, 96, 22, 7, "chart3", "chart4", "white4");
        s.Heap(300, 70, 110, 22, 9, "chart3", "chart4", "white4");
        s.Heap(214, 88, 60, 9, 15, "chart4", "white4");
        s.Heap(452, 68, 70, 13, 12, "chart3", "chart4", "white4");
        // far headland, in the colours of the air
        s.Below(x => 97 - 15 * Math.Pow(Math.Clamp((x - 300) / 150.0, 0, 1), .6) + Chance.Wander(x / 14.0, 3) * 2, 96, "white2");
        s.Below(x => 98 - 12 * Math.Pow(Math.Clamp((x - 330) / 130.0, 0, 1), .7) + Chance.Wander(x / 9.0, 4) * 2, 96, "stone2");
        Put("far_light", 384, 62);
        s.Band(94, 118, "water2");
        s.Band(94, 96, "water1");
        s.Band(108, 118, "water3");
        s.Strokes(97, 108, .25, 21, "water3");
        s.Strokes(104, 114, .2, 22, "water4");
        Put("far_sail", 288, 88);
        Put("far_sail", 196, 93);
        // the edge of the meadow
        double Rim(int x) => 117 + Chance.Wander(x / 60.0, 31) * 4;
        // Each fill starts lower and covers the rest, so three rows of earth4 and roughly four of
        // leaf2 stay visible above meadow2.
        s.Below(x => Rim(x) - 3, 130, "earth4");
        s.Below(Rim, Height, "leaf2");
        s.Below(x => Rim(x) + 4 + Chance.Wander(x / 5.0, 33) * 2, Height, "meadow2");
        s.Patches(124, Height, 41, "meadow3", .44, 3);
        s.Scatter([Prop("tuft_a"), Prop("tuft_b")], 132, Height - 4, .045, 50);
        for (int x = 0; x < Width; x += 5)
            Put(Chance.Of(x, 1, 60) > .5 ? "rim_a" : "rim_b", x, (int)Rim(x) - 4);
        s.Scatter([Prop("bloom_a"), Prop("bloom_b")], 128, 166, .16, 55, (x, _) => x is < 130 or > 400);
        s.Leaves(66, 134, 96, 40, 7, 70, "leaf0", "leaf1", "leaf2", "leaf3");
        s.Leaves(462, 138, 120, 46, 7, 71, "leaf0", "leaf1", "leaf2", "leaf3");
    }
}
