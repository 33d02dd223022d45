namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>On a long wooden bridge, by day. Behind its rail the river goes to the sea, as it does all day.</summary>
sealed class Bridge(BeastFile props) : Ground(props)
{
    const int floor = 126,
        rail = 100;

    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 62, "water3");
        s.Band(62, 90, "water4");
        s.Strokes(58, 62, .5, 4, "water4", 60);
        s.Heap(120, 72, 110, 16, 8, "water4", "white4");
        s.Heap(372, 66, 130, 18, 11, "water4", "white4");
        // both banks, and between them the sea
        s.Below(x => 86 - 9 * Math.Pow(Math.Abs(x - 270) / 270.0, .8) + Chance.Wander(x / 13.0, 3) * 2, 92, "leaf2");
        s.Below(x => 89 - 5 * Math.Pow(Math.Abs(x - 270) / 270.0, .8) + Chance.Wander(x / 17.0, 5) * 2, 92, "leaf1");
        s.Band(90, floor, "water2");
        s.Band(90, 92, "water1");
        s.Strokes(93, floor - 4, .22, 21, "water3", 30);
        s.Strokes(100, floor, .12, 22, "water4", 18);
        Put("far_sail", 262, 82);
        Planks(floor);
        s.Band(floor - 3, floor, "earth1");
        s.Band(floor - 3, floor - 2, "earth3");
        // a rail that many have leaned on
        s.Band(rail, rail + 5, "earth2");
        s.Band(rail, rail + 1, "earth3");
        s.Band(rail + 4, rail + 5, "earth0");
        s.Band(rail + 13, rail + 15, "earth1");
        for (int x = 14; x < Width; x += 69)
            s.Picture.Fill(x, rail - 6, 8, floor - rail + 8, Ramp.Tone("earth1"))
                .Fill(x, rail - 6, 3, floor - rail + 8, Ramp.Tone("earth3"))
                .Fill(x, rail - 7, 8, 1, Ramp.Tone("earth4"));
    }
}
