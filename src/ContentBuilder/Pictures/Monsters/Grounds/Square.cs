namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>A square in town by day. Everybody has gone in and watches from behind the panes.</summary>
sealed class Square(BeastFile props) : Ground(props)
{
    const int floor = 126,
        lane = 250, // between two houses
        laneWidth = 26;
    static readonly (string Wall, string Shade, string Roof, string Edge)[] paints =
    [
        ("white3", "white2", "skin2", "skin1"),
        ("straw4", "straw3", "slab4", "slab3"),
        ("skin4", "skin3", "patina2", "patina1"),
        ("paper3", "paper2", "earth3", "earth2"),
        ("chart4", "chart3", "slab4", "slab3"),
    ];

    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 56, "water2");
        s.Band(56, 70, "water3");
        s.Band(70, floor, "water4");
        s.Strokes(53, 56, .5, 3, "water3", 60);
        s.Heap(180, 70, 110, 18, 7, "chart3", "chart4", "white4");
        s.Heap(392, 64, 120, 18, 9, "chart3", "chart4", "white4");
        for (int x = -6, i = 0; x < Width; i++)
        {
            int wide = 34 + (int)(Chance.Of(i, 1, 23) * 22);
            Front(x, wide, 28 + (int)(Chance.Of(i, 2, 23) * 14), paints[(i * 2 + i / 5) % paints.Length], i);
            x += wide;
            if (x >= lane && x - wide < lane)
            {
                Lane(x);
                x += laneWidth;
            }
        }
        s.Flags(floor, Height, 62, 33, "paving3", "paving4", "paving2");
        s.Band(floor, floor + 3, "paving1"); // the shadow of the houses, on the pavement before them
        s.Band(floor + 3, floor + 9, "paving4");
        s.Band(floor + 9, floor + 10, "white3");
        s.Band(floor + 10, floor + 12, "paving1");
        foreach (int x in (int[])[30, 486])
        {
            s.Shape("earth1", x - 15, 140, x - 12, 154, x + 12, 154, x + 15, 140);
            s.Shape("earth2", x - 14, 140, x - 11, 153, x - 1, 153, x - 1, 140);
            s.Leaves(x, 142, 46, 46, 6, x, "leaf0", "leaf1", "leaf2", "leaf3");
        }
    }

    /// <summary>It leads back to a house that stands across it.</summary>
    void Lane(int x)
    {
        var s = Scene;
        s.Shape("skin2", x + 2, floor - 28, x + 13, floor - 38, x + 24, floor - 28);
        s.Picture.Fill(x + 4, floor - 28, 18, 16, Ramp.Tone("paper2")).Fill(x, floor - 12, laneWidth, 12, Ramp.Tone("paving2"));
        Window(x + 10, floor - 24);
        s.Shape("paving3", x + 7, floor - 12, x + 19, floor - 12, x + 25, floor, x + 1, floor);
    }

    void Front(int x, int wide, int tall, (string Wall, string Shade, string Roof, string Edge) paint, int seed)
    {
        var p = Scene.Picture;
        int top = floor - tall,
            ridge = top - 13 - seed % 3 * 3;
        if (seed % 2 == 0)
            p.Fill(x + wide - 12, ridge - 3, 6, 14, Ramp.Tone("red1")).Fill(x + wide - 13, ridge - 4, 8, 2, Ramp.Tone("red0"));
        Scene.Shape(paint.Roof, x - 1, top + 1, x + 6, ridge, x + wide - 6, ridge, x + wide + 1, top + 1);
        p.Fill(x, top, wide, 1, Ramp.Tone(paint.Edge));
        p.Fill(x, top + 1, wide, tall - 1, Ramp.Tone(paint.Wall)).Fill(x, top + 1, wide, 2, Ramp.Tone(paint.Shade));
        p.Fill(x + wide - 2, top + 1, 2, tall - 1, Ramp.Tone(paint.Shade));
        int door = seed % 2 == 0 ? x + 6 : x + wide - 15;
        for (int y = top + 7; y < floor - 10; y += 16)
        for (int i = x + 6; i < x + wide - 10; i += 13)
            if (y + 16 < floor - 10 || Math.Abs(i - door) > 10)
                Window(i, y);
        p.Fill(door - 1, floor - 18, 11, 18, Ramp.Tone("earth1"))
            .Fill(door, floor - 17, 9, 17, Ramp.Tone(seed % 3 == 0 ? "patina2" : "red1"));
        p.Fill(door + 7, floor - 9, 1, 2, Ramp.Tone("gold3"));
    }

    void Window(int x, int y)
    {
        var p = Scene.Picture;
        p.Fill(x - 1, y - 1, 8, 10, Ramp.Tone("earth1")).Fill(x, y, 6, 8, Ramp.Tone("water1"));
        p.Fill(x, y, 2, 3, Ramp.Tone("water3")).Fill(x, y + 4, 6, 1, Ramp.Tone("earth1"));
        p.Fill(x - 1, y + 9, 8, 1, Ramp.Tone("white4"));
    }
}
