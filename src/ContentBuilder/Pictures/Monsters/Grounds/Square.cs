/*
 * Paints a row of house fronts with a lane between two of them, distant roofs behind and a paved
 * square before. Paint works from back to front: Behind, then Front for each house with Lane in
 * its gap, then the flagstones, the pavement and two tubs of leaves. Front picks its details from
 * the house's index and notes each door's column in the shared list. Pavement reads that list to
 * lay the doorsteps, so it has to run after the last Front.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>A square in town by day. Everybody has gone in and watches from behind the panes.</summary>
sealed class Square(BeastFile props) : Ground(props)
{
    const int floor = 126,
        lane = 236, // between two houses
        laneWidth = 46,
        laneEnd = 17; // how much higher its far end lies
    /// <summary>
    /// Paint picks a row with (i * 2 + i / 5) % 5, giving 0, 2, 4, 1, 3 and then 1, 3, 0, 2, 4.
    /// Neighbours therefore never match, and each run of five pairs the walls with other doors.
    /// </summary>
    static readonly (string Wall, string Shade, string Roof, string Edge)[] paints =
    [
        ("white3", "white2", "skin2", "skin1"),
        ("straw4", "straw3", "slab4", "slab3"),
        ("skin4", "skin3", "patina2", "patina1"),
        ("paper3", "paper2", "earth3", "earth2"),
        ("skin3", "skin2", "slab3", "slab2"),
    ];
    static readonly string[] doors = ["patina2", "earth2", "slab2", "red1", "leaf1"];

    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 56, "water2");
        s.Band(56, 70, "water3");
        s.Band(70, floor, "water4");
        s.Strokes(53, 56, .5, 3, "water3", 60);
        s.Heap(180, 70, 110, 18, 7, "chart3", "chart4", "white4");
        s.Heap(392, 64, 120, 18, 9, "chart3", "chart4", "white4");
        Behind();
        for (int x = -6, i = 0; x < Width; i++)
        {
            int wide = 36 + (int)(Chance.Of(i, 1, 23) * 22);
            // The house that would cross the lane is cut to end exactly on it. The test x == lane
            // below depends on this; without it the lane could be skipped.
            if (x < lane && x + wide > lane)
                wide = lane - x;
            Front(x, wide, 30 + (int)(Chance.Of(i, 2, 23) * 16), paints[(i * 2 + i / 5) % paints.Length], i);
            x += wide;
            if (x == lane)
            {
                Lane(x);
                x += laneWidth;
            }
        }
        // Laid after the fronts and before Pavement, which covers the upper rows of the
        // flagstones.
        s.Flags(floor, Height, 62, 33, "paving3", "paving4", "paving2");
        Pavement();
        foreach (int x in (int[])[30, 486])
        {
            // A tub, wider at the rim than at the foot. The leaves reach two rows below the rim
            // and hide it, and x as their seed makes the two bushes differ.
            s.Shape("earth1", x - 15, 140, x - 12, 154, x + 12, 154, x + 15, 140);
            s.Shape("earth2", x - 14, 140, x - 11, 153, x - 1, 153, x - 1, 140);
            s.Leaves(x, 142, 46, 46, 6, x, "leaf0", "leaf1", "leaf2", "leaf3");
        }
    }

    /// <summary>Roofs and a bell tower of the streets beyond, pale with distance.</summary>
    void Behind()
    {
        var s = Scene;
        for (int x = 6, i = 0; x < Width; x += 30 + (int)(Chance.Of(i++, 4, 23) * 30))
            if (x < lane - 26 || x > lane + laneWidth)
                s.House(x, floor - 20, 26, 22 + i * 7 % 12, 9, i, "stone4", "stone3", i % 2 == 0 ? "stone3" : "dusk4", "stone2", 1);
        const int tower = 196;
        s.Picture.Fill(tower, 62, 18, 50, Ramp.Tone("white3")).Fill(tower + 13, 62, 5, 50, Ramp.Tone("stone3"));
        s.Picture.Fill(tower + 5, 67, 7, 10, Ramp.Tone("stone2")).Fill(tower + 7, 69, 3, 5, Ramp.Tone("gold3"));
        s.Picture.Fill(tower - 1, 61, 20, 2, Ramp.Tone("stone3"));
        s.Shape("slab4", tower - 1, 61, tower + 9, 44, tower + 19, 61);
    }

    /// <summary>The houses' shadow lies on it; a kerb parts it from the street.</summary>
    void Pavement()
    {
        var s = Scene;
        s.Band(floor, floor + 10, "paving4");
        // The joints lean away from the middle column, twice as far at the bottom as at the top,
        // so that they seem to run into the distance.
        for (int x = 7; x < Width; x += 17)
            s.Line("paving3", x + (x - Width / 2) / 24.0, floor, x + (x - Width / 2) / 12.0, floor + 9);
        // Shadow at the foot of the houses, painted over the joints but under the doorsteps.
        s.Band(floor, floor + 3, "paving1");
        s.Strokes(floor + 3, floor + 4, .7, 5, "paving2", 9);
        s.Band(floor + 10, floor + 11, "white3");
        s.Band(floor + 11, floor + 14, "paving1");
        foreach (int x in steps)
        {
            s.Picture.Fill(x - 2, floor, 14, 2, Ramp.Tone("white3")).Fill(x - 3, floor + 2, 16, 2, Ramp.Tone("white2"));
            s.Picture.Fill(x - 3, floor + 4, 17, 1, Ramp.Tone("paving1"));
        }
        // Last, so that the lane's paving runs out over the joints and the top of the kerb.
        s.Shape("paving3", lane + 3, floor, lane + laneWidth - 3, floor, lane + laneWidth + 3, floor + 11, lane - 3, floor + 11);
    }

    /// <summary>
    /// Left column of each door, added by Front in house order and read by Pavement.
    /// </summary>
    readonly List<int> steps = [];

    /// <summary>It leads back between two walls, to a tree and a house that stands across it.</summary>
    void Lane(int x)
    {
        var s = Scene;
        int far = floor - laneEnd,
            left = x + 13,
            right = x + laneWidth - 13;
        // Clears the gap down to the lane's far end, removing anything Behind left there.
        s.Picture.Fill(x, floor - 46, laneWidth, 46 - laneEnd, Ramp.Tone("water4"));
        s.House(left - 2, far, right - left + 4, 15, 9, 3, "paper3", "paper2", "skin2", "earth1", 1);
        s.Leaves(right - 2, far + 1, 13, 20, 4, 5, "leaf1", "leaf2", "leaf3");
        s.Shape("paving3", left, far, right, far, x + laneWidth, floor, x, floor);
        // Courses at rows 111, 114, 118 and 123, further apart toward the viewer. The 13 is the
        // inset of left and right, so the ends follow the walls; change them together.
        for (int y = far + 2, tall = 3; y < floor; y += tall++)
            s.Line("paving2", left - (y - far) * 13.0 / laneEnd, y, right + (y - far) * 13.0 / laneEnd, y);
        s.Shape("earth2", x, floor - 44, left, far - 19, left, far, x, floor);
        s.Shape("skin2", x + laneWidth, floor - 44, right, far - 19, right, far, x + laneWidth, floor);
        s.Shape("earth1", x + 4, floor - 30, x + 9, floor - 30, x + 9, floor - 20, x + 4, floor - 18);
        s.Line("earth1", x, floor - 1, left, far);
        s.Line("earth1", x + laneWidth - 1, floor - 1, right, far);
    }

    void Front(int x, int wide, int tall, (string Wall, string Shade, string Roof, string Edge) paint, int seed)
    {
        var p = Scene.Picture;
        int top = floor - tall,
            ridge = top - 13 - seed % 3 * 3;
        // Even houses get a chimney, drawn before the roof so that the roof hides its foot. It
        // reaches ridge + 10, and the roof is at least 13 rows high.
        if (seed % 2 == 0)
            p.Fill(x + wide - 12, ridge - 3, 6, 14, Ramp.Tone("red1")).Fill(x + wide - 13, ridge - 4, 8, 2, Ramp.Tone("red0"));
        Scene.Shape(paint.Roof, x - 1, top + 1, x + 6, ridge, x + wide - 6, ridge, x + wide + 1, top + 1);
        for (int y = ridge + 3; y < top; y += 4) // rows of tiles
        for (int i = x + 5 + y % 3; i < x + wide - 8; i += 9)
            p.Fill(i, y, 4, 1, Ramp.Tone(paint.Edge));
        p.Fill(x - 1, top, wide + 2, 1, Ramp.Tone(paint.Edge));
        p.Fill(x, top + 1, wide, tall - 1, Ramp.Tone(paint.Wall)).Fill(x, top + 1, wide, 3, Ramp.Tone(paint.Shade));
        p.Fill(x + wide - 4, top + 1, 4, tall - 1, Ramp.Tone(paint.Shade)).Fill(x + wide - 1, top + 1, 1, tall - 1, Ramp.Tone("earth1"));
        p.Fill(x, floor - 4, wide, 4, Ramp.Tone("paving2")).Fill(x, floor - 5, wide, 1, Ramp.Tone("paving4"));
        int door = seed % 2 == 0 ? x + 6 : x + wide - 17;
        // Only the lowest row of windows makes way for the door. With tall 40 the rows start 33
        // and 17 above the floor: the upper keeps all its windows, the lower drops those within 10
        // columns of the door.
        for (int y = top + 7; y < floor - 12; y += 16)
        for (int i = x + 6; i < x + wide - 12; i += 13)
            if (y + 16 < floor - 12 || Math.Abs(i - door) > 10)
                Window(i, y, hasFlowers: (i + y + seed) % 3 == 0);
        p.Fill(door - 1, floor - 19, 11, 19, Ramp.Tone("earth1")).Fill(door, floor - 18, 9, 18, Ramp.Tone(doors[seed % doors.Length]));
        p.Fill(door + 2, floor - 16, 5, 4, Ramp.Tone("water3")).Fill(door + 7, floor - 9, 1, 2, Ramp.Tone("gold3"));
        p.Fill(door - 2, floor - 20, 13, 1, Ramp.Tone("white4"));
        steps.Add(door);
    }

    void Window(int x, int y, bool hasFlowers)
    {
        var p = Scene.Picture;
        p.Fill(x - 1, y - 1, 8, 10, Ramp.Tone("earth1")).Fill(x, y, 6, 8, Ramp.Tone("water1"));
        p.Fill(x, y, 2, 3, Ramp.Tone("water3")).Fill(x, y + 4, 6, 1, Ramp.Tone("earth1"));
        p.Fill(x - 1, y + 9, 8, 1, Ramp.Tone("white4"));
        if (!hasFlowers)
            return;
        // The box covers the sill. Blossoms alternate: red3 at y + 7, gold3 one row lower.
        p.Fill(x - 1, y + 8, 8, 2, Ramp.Tone("leaf2"));
        for (int i = 0; i < 8; i += 2)
            p[x - 1 + i, y + 7 + i / 2 % 2] = Ramp.Tone(i % 4 == 0 ? "red3" : "gold3");
    }
}
