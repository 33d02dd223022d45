namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>Grass above the sea; the far light stands on its headland.</summary>
sealed class Meadow(BeastFile props) : Ground(props)
{
    public override Picture Paint()
    {
        var s = Scene;
        s.Band(0, 30, "water2"); s.Band(30, 58, "water3"); s.Band(58, 80, "chart3"); s.Band(80, 96, "water4");
        s.Strokes(26, 30, .5, 3, "water3", 60); s.Strokes(54, 58, .5, 4, "chart3", 60); s.Strokes(77, 80, .5, 5, "water4", 60);
        s.Heap(128, 54, 96, 26, 7, "chart3", "chart4", "white4");
        s.Heap(318, 42, 120, 28, 9, "chart3", "chart4", "white4");
        s.Heap(232, 74, 70, 12, 15, "chart4", "white4");
        s.Heap(452, 58, 70, 15, 12, "chart3", "chart4", "white4");
        // far headland, in the colours of the air
        s.Below(x => 97 - 24 * Math.Pow(Math.Clamp((x - 300) / 150.0, 0, 1), .6) + Chance.Wander(x / 14.0, 3) * 2, 96, "white2");
        s.Below(x => 98 - 20 * Math.Pow(Math.Clamp((x - 330) / 130.0, 0, 1), .7) + Chance.Wander(x / 9.0, 4) * 2, 96, "stone2");
        Put("far_light", 384, 53);
        s.Band(94, 118, "water2"); s.Band(94, 96, "water1");
        s.Band(108, 118, "water3");
        s.Strokes(97, 108, .25, 21, "water3"); s.Strokes(104, 114, .2, 22, "water4");
        Put("far_sail", 288, 88);
        Put("far_sail", 196, 93);
        // the edge of the meadow
        double Rim(int x) => 117 + Chance.Wander(x / 60.0, 31) * 4;
        s.Below(x => Rim(x) - 3, 130, "earth4");
        s.Below(Rim, Height, "leaf2");
        s.Below(x => Rim(x) + 4 + Chance.Wander(x / 5.0, 33) * 2, Height, "meadow2");
        s.Patches(124, 256, 41, "meadow3", .44, 3);
        s.Scatter([Prop("tuft_a"), Prop("tuft_b")], 132, 252, .045, 50);
        for (int x = 0; x < Width; x += 5) Put(Chance.Of(x, 1, 60) > .5 ? "rim_a" : "rim_b", x, (int)Rim(x) - 4);
        s.Scatter([Prop("bloom_a"), Prop("bloom_b")], 128, 166, .16, 55, (x, _) => x is < 130 or > 400);
        s.Leaves(66, 134, 96, 40, 7, 70, "leaf0", "leaf1", "leaf2", "leaf3");
        s.Leaves(462, 138, 120, 46, 7, 71, "leaf0", "leaf1", "leaf2", "leaf3");
        return s.Picture;
    }
}
