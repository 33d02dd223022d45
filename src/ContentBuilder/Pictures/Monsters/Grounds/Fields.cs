/*
 * Paints farmland from the sky forwards: clouds, three hills, the near meadow, then elms at both
 * sides. Hills are functions from a column to a row, and the same function places the corn and
 * hedges that stand on them. Things on a hill are painted after it and before the next one, which
 * hides whatever hangs too low.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>Grass far from the sea: hedges, corn and a farm on the next hill.</summary>
sealed class Fields(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 58, "water2");
        s.Band(58, 76, "water3");
        s.Band(76, 120, "water4");
        s.Strokes(55, 58, .5, 3, "water3", 60);
        s.Strokes(73, 76, .5, 4, "water4", 60);
        s.Heap(70, 72, 120, 20, 17, "chart3", "chart4", "white4");
        s.Heap(250, 66, 90, 16, 19, "chart3", "chart4", "white4");
        s.Heap(410, 78, 130, 22, 5, "chart3", "chart4", "white4");

        // three hills, the farthest in the colours of the air
        s.Below(x => 92 - 12 * Bump(x, 150, 110) - 9 * Bump(x, 400, 90) + Chance.Wander(x / 17.0, 6) * 2, Height, "patina3");
        // Kept apart from the small wander of the hill's outline, so that corn and hedges follow
        // the smooth slope.
        double Middle(int x) => 101 - 11 * Bump(x, 320, 100) - 5 * Bump(x, 40, 70);
        s.Below(x => Middle(x) + Chance.Wander(x / 9.0, 8), Height, "leaf2");
        Corn(250, 305, Middle, 5, "straw3");
        Corn(318, 356, Middle, 4, "leaf3");
        Corn(14, 66, Middle, 5, "leaf3");
        s.House(372, 102, 15, 8, 6, 4, "white3", "white2", "red2", "stone1", .5);
        s.House(388, 103, 10, 6, 5, 5, "earth3", "earth2", "red1", "earth1", .3);
        double Near(int x) => 110 - 6 * Bump(x, 110, 120) - 3 * Bump(x, 480, 70);
        Hedge(Middle, 8, 27);
        s.Below(x => Near(x) + Chance.Wander(x / 11.0, 9), Height, "meadow3");
        Corn(120, 190, Near, 6, "straw3");
        Hedge(Near, 0, 28);

        // The outline of the near meadow, used for both greens and again for the tufts that cover
        // the seam.
        double Rim(int x) => 120 + Chance.Wander(x / 60.0, 31) * 3;
        s.Below(Rim, Height, "leaf2");
        s.Below(x => Rim(x) + 4 + Chance.Wander(x / 5.0, 33) * 2, Height, "meadow2");
        s.Patches(126, Height, 47, "meadow3", .44, 3);
        s.Scatter([Prop("tuft_a"), Prop("tuft_b")], 134, Height - 4, .045, 52);
        for (int x = 0; x < Width; x += 5)
            Put(Chance.Of(x, 1, 60) > .5 ? "rim_a" : "rim_b", x, (int)Rim(x) - 4);
        // Flowers keep to the sides and leave the middle free for fighters.
        s.Scatter([Prop("bloom_a"), Prop("bloom_b")], 130, 168, .16, 57, (x, _) => x is < 120 or > 410);
        Elm(44, 136, 104);
        Elm(476, 140, 122);
    }

    /// <summary>
    /// A smooth hill: 1 at its middle, about .37 at a distance of wide, and nearly 0 at twice that.
    /// </summary>
    static double Bump(double x, double middle, double wide) => Math.Exp(-Math.Pow((x - middle) / wide, 2));

    /// <summary>A field on a slope, in rows.</summary>
    void Corn(int from, int to, Func<int, double> slope, int tall, string colour)
    {
        // Adding y to the column slants the ends of the field, and columns that divide by seven
        // stay bare as furrows. With tall = 5, rows 3 to 7 below the slope are filled.
        for (int x = from; x < to; x++)
        for (int y = 3; y < 3 + tall; y++)
            if ((x + y) % 7 != 0)
                Scene.Picture[x + y, (int)slope(x) + y] = Ramp.Tone(colour);
    }

    void Hedge(Func<int, double> slope, int down, int seed)
    {
        // x / 40 is a whole number, so ten bushes in a row share one draw and the gaps are 40
        // wide.
        for (int x = 0; x < Width; x += 4)
            if (Chance.Of(x / 40, 0, seed) < .75)
                Scene.Oval(x, slope(x) + down, 3.5, 1.6 + Chance.Of(x, 1, seed) * 1.6, Chance.Of(x, 2, seed) < .3 ? "leaf2" : "leaf1");
    }

    void Elm(int x, int foot, int wide)
    {
        Scene.Shape("earth1", x - 7, foot, x - 4, foot - 46, x + 4, foot - 46, x + 8, foot);
        Scene.Shape("earth2", x - 5, foot - 1, x - 3, foot - 46, x, foot - 46, x - 1, foot - 1);
        // The crown comes after the trunk and hides its top; the small leaves at the end cover its
        // foot.
        Scene.Leaves(x, foot - 22, wide, 78, 7, x, "leaf0", "leaf1", "leaf2", "leaf3");
        Scene.Leaves(x, foot + 3, 34, 9, 4, x + 1, "leaf0", "leaf1", "leaf2");
    }
}
