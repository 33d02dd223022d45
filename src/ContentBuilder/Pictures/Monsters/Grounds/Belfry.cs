/*
 * Paints a bell tower from back to front on the scene it inherits: wall, arches, floor, posts,
 * beam, and last what hangs from the beam. Later calls cover earlier ones, so their order is the
 * depth of the picture. Heights are taken from the two constants, so that posts, ropes and bells
 * move along when the floor or the beam does.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>Up in the bell tower, by day: five bells on their beam, and a hook for a sixth.</summary>
sealed class Belfry(BeastFile props) : Ground(props)
{
    const int floor = 128,
        beam = 62;

    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, floor, "stone2");
        Stones();
        foreach (int x in (int[])[56, 156, 256, 356, 456])
            Arch(x, 22);
        // a board runs along the wall, and planks away from it
        s.Band(floor - 5, floor, "earth1");
        s.Band(floor - 5, floor - 4, "earth3");
        Planks(floor);
        // Posts stand midway between the arches and come before the beam, which has to cross in
        // front of them.
        foreach (int x in (int[])[8, 106, 206, 306, 406, 504])
            Post(x);
        s.Band(beam, beam + 9, "earth1");
        s.Band(beam, beam + 2, "earth3");
        s.Strokes(beam + 3, beam + 8, .3, 5, "earth0", 24);
        // The place at 256 is left out of the row: the hook goes there, with the small bell beside
        // it.
        foreach (int x in (int[])[56, 156, 356, 456])
            Put("hung_bell", x - 17, beam + 6);
        Put("bell_hook", 240, beam + 8);
        foreach (int x in (int[])[84, 184, 328, 428])
            Rope(x);
        Put("small_hung_bell", 258, beam + 7);
    }

    /// <summary>Few joints: the wall is behind all that matters.</summary>
    void Stones()
    {
        // Odd rows start 11 further on, half a stone, so that joints do not line up. A stone is
        // filled, or only underlined, or left as bare wall.
        for (int y = 40, row = 0; y < floor; y += 9, row++)
        for (int x = row % 2 * 11; x < Width; x += 22)
            if (Chance.Of(x, y, 3) < .3)
                Scene.Picture.Fill(x, y, 20, 8, Ramp.Tone("stone1"));
            else if (Chance.Of(x, y, 4) < .3)
                Scene.Line("stone1", x, y + 8, x + 20, y + 8);
    }

    /// <summary>An opening with the morning in it, far over the water.</summary>
    void Arch(int x, int half)
    {
        int top = 84,
            sill = floor - 12;
        // The frame is four wider than the opening and goes first, so it is left as a border.
        Open("stone3", half + 4, sill + 3);
        Open("water4", half, sill);
        Scene.Picture.Fill(x - half, sill - 10, 2 * half, 10, Ramp.Tone("water3"));
        Scene.Heap(x - half * .3, sill - 14, half, 8, x, "white3", "white4");
        Scene.Picture.Fill(x - half - 6, sill, 2 * half + 12, 3, Ramp.Tone("stone4"));
        Scene.Picture.Fill(x - half - 6, sill + 3, 2 * half + 12, 1, Ramp.Tone("stone1"));

        void Open(string colour, int w, int bottom)
        {
            Scene.Oval(x, top, w, w * .8, colour);
            Scene.Picture.Fill(x - w, top, 2 * w, bottom - top, Ramp.Tone(colour));
        }
    }

    void Post(int x)
    {
        Scene.Picture.Fill(x - 5, 36, 10, floor - 34, Ramp.Tone("earth1"));
        Scene.Picture.Fill(x - 5, 36, 2, floor - 34, Ramp.Tone("earth2"));
        Scene.Picture.Fill(x + 4, 36, 1, floor - 34, Ramp.Tone("earth0"));
        // Two slanting braces carry the beam, mirrored about the post.
        Scene.Shape("earth1", x - 5, beam + 26, x - 22, beam + 8, x - 15, beam + 8, x - 5, beam + 18);
        Scene.Shape("earth1", x + 5, beam + 26, x + 22, beam + 8, x + 15, beam + 8, x + 5, beam + 18);
    }

    void Rope(int x)
    {
        // The rope steps aside by one pixel every nine rows, and every third row is darker, which
        // makes it look twisted.
        for (int y = beam + 9; y < floor + 4; y++)
            Scene.Picture.Fill(x + (y / 9 % 2), y, 2, 1, Ramp.Tone(y % 3 == 0 ? "straw2" : "straw4"));
        Scene.Picture.Fill(x - 1, floor + 2, 5, 7, Ramp.Tone("red2")).Fill(x - 1, floor + 2, 2, 7, Ramp.Tone("red3"));
    }
}
