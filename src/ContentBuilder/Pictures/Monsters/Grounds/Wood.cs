/*
 * Paints a forest backdrop from back to front, so that what comes later covers what came before: a
 * pale band, three rows of trees, the hut, the ground, then the near trunks and leaves. Paint sets
 * order and places, Trees lays one row with its canopy, and Tree draws a single trunk, all on the
 * inherited Scene.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>A clearing in a wood where every tree has an elbow. Somebody lives further in.</summary>
sealed class Wood(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 130, "leaf3");
        s.Oval(262, 90, 120, 36, "leaf4", c => c == Ramp.Tone("leaf3"));
        // From far to near the rows are darker, thicker and wider apart, and the crown goes from
        // 66 up to 54, so that the further canopy still shows below the nearer one.
        Trees(3, 19, 5, 118, "meadow3", 66);
        Trees(4, 31, 8, 121, "leaf2", 60);
        Trees(5, 58, 13, 126, "leaf1", 54);
        // somebody's hut, with the lamp lit
        s.Oval(287, 113, 30, 20, "leaf4", c => c == Ramp.Tone("leaf2") || c == Ramp.Tone("leaf1") || c == Ramp.Tone("meadow3"));
        // The chimney goes before the roof, whose ridge at 96 leaves rows 92 to 95 standing out.
        s.Picture.Fill(296, 92, 5, 12, Ramp.Tone("earth1"));
        s.Shape("earth2", 273, 127, 273, 108, 301, 108, 301, 127);
        for (int plank = 277; plank < 301; plank += 5)
            s.Line("earth1", plank, 110, plank, 126);
        s.Shape("red1", 268, 110, 275, 96, 299, 96, 306, 110);
        s.Line("red2", 274, 98, 300, 98);
        s.Line("red0", 268, 110, 306, 110);
        // The glow is a pixel smaller on every side than the dark fill, which leaves a frame. The
        // bars must follow, or the glow would cover them.
        s.Picture.Fill(281, 112, 12, 11, Ramp.Tone("earth0"))
            .Fill(282, 113, 10, 9, Ramp.Tone("glow3"))
            .Fill(284, 114, 6, 6, Ramp.Tone("glow4"));
        s.Picture.Fill(286, 113, 1, 9, Ramp.Tone("earth0")).Fill(282, 117, 10, 1, Ramp.Tone("earth0"));

        double Rim(int x) => 124 + Chance.Wander(x / 40.0, 31) * 3;
        // Laid after trunks and hut to hide their feet: the hut's wall reaches down to 127, the
        // rim wanders about 124.
        s.Below(Rim, Height, "leaf1");
        s.Below(x => Rim(x) + 5 + Chance.Wander(x / 5.0, 33) * 2, Height, "leaf2");
        s.Patches(130, Height, 47, "meadow3", .36, 3);
        s.Scatter([Prop("tuft_a"), Prop("tuft_b")], 134, Height - 4, .04, 50);
        s.Scatter([Prop("toadstool_a"), Prop("toadstool_b")], 130, 168, .13, 57, (x, _) => x is < 140 or > 390);
        // the nearest trees frame the clearing
        Tree(60, 150, 26, 1, "leaf0");
        Tree(456, 152, 28, -1, "leaf0");
        foreach (var (x, w, h) in new[] { (40, 190, 76), (470, 200, 80), (170, 130, 58), (340, 130, 57), (255, 110, 54) })
            s.Leaves(x, h, w, h + 14, 8, x, "leaf0", "leaf0", "leaf1");
        s.Leaves(40, 156, 84, 22, 6, 72, "leaf0", "leaf1", "leaf2", "leaf3");
        s.Leaves(474, 158, 90, 24, 6, 73, "leaf0", "leaf1", "leaf2", "leaf3");
    }

    void Trees(int seed, int apart, int thick, int foot, string colour, int crown)
    {
        for (int i = 0; i * apart < Width + apart; i++)
            Tree(
                (int)((i + Chance.Of(i, 1, seed) * .8) * apart),
                foot + (int)(Chance.Of(i, 2, seed) * 3),
                thick * (.6 + .6 * Chance.Of(i, 3, seed)),
                Chance.Of(i, 4, seed) < .5 ? -1 : 1,
                colour
            );
        // The canopy has its trunks' colour and merges with them. Its edge hangs 27 lower at x = 0
        // than at 256, and 6.75 lower at 128. The finest ripple is taken without its sign, so it
        // only lengthens the leaves downwards.
        Scene.Above(
            x =>
                crown
                + 9 * Math.Pow(Math.Abs(x - 256) / 256.0, 2) * 3
                + Chance.Wander(x / 17.0, seed) * 7
                + Math.Abs(Chance.Wander(x / 4.0, seed + 1)) * 4,
            colour
        );
    }

    /// <summary>It goes up, changes its mind, and goes on.</summary>
    void Tree(double x, double foot, double thick, int side, string colour)
    {
        // For thick 26, foot 150 and side 1 the elbow is at 95.2, pushed 23.4 to the right. The
        // top at -30 is out of the picture, so no trunk shows an end.
        double h = thick / 2,
            bend = foot - 34 - thick * .8,
            out1 = side * thick * .9,
            up = -30;
        // Pairs of x and y run once round the trunk: up the left side, down the right, back along
        // the foot. Out of that order the outline would cross itself.
        Scene.Shape(
            colour,
            x - h * 2.1,
            foot + h * .2,
            x - h * 1.2,
            foot - thick * .3,
            x - h,
            foot - thick * .8,
            x + out1 - h,
            bend,
            x + out1 - h * .8 - side * h,
            bend - thick * 1.3,
            x - h * .7,
            up,
            x + h * .7,
            up,
            x + out1 + h * .8 - side * h,
            bend - thick * 1.1,
            x + out1 + h * 1.1,
            bend + thick * .1,
            x + h,
            foot - thick * .8,
            x + h * 1.2,
            foot - thick * .3,
            x + h * 2.1,
            foot + h * .2,
            x + h * .9,
            foot,
            x + h * .3,
            foot + h * .35,
            x - h * .5,
            foot
        );
    }
}
