/*
 * Paints a snowy mountain top from far to near: sky, three distant peaks, a bank of cloud across
 * their feet, then the snowfield with rocks and a pile of stones. Peak, Rock and Stone are small
 * stamps on the shared Scene, each laying a dark body first and lighter faces over it. The order
 * of calls in Paint decides what hides what.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>Snow at the top of a mountain, over the clouds, with the heap of stones that everybody leaves who came so far.</summary>
sealed class Summit(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 52, "water1");
        s.Band(52, 74, "water2");
        s.Band(74, 120, "water3");
        s.Strokes(49, 52, .5, 3, "water2", 60);
        s.Strokes(71, 74, .5, 4, "water3", 60);

        // what else is high enough
        Peak(104, 62, 86);
        Peak(396, 50, 110);
        Peak(300, 82, 46);
        // Heaps 88 wide stand 46 apart, so they overlap into one bank. It starts left of the
        // picture and runs past its right side to leave no gap at the edges.
        for (int x = -20, i = 0; x < Width + 40; x += 46, i++)
            s.Heap(x, 124, 88, 18 + 8 * Chance.Of(i, 1, 5), i, "chart3", "chart4", "white4");

        // The cosine makes the ground a low dome: before the wander, row 118 at column 256 and
        // nearly 124 at column 0.
        double Rim(int x) => 121 - 3 * Math.Cos((x - 256) / 90.0) + Chance.Wander(x / 40.0, 31) * 3;
        s.Below(Rim, Height, "chart3");
        s.Below(x => Rim(x) + 3 + Chance.Wander(x / 14.0, 7) * 2, Height, "white4");
        s.Patches(130, Height, 47, "chart4", .34);
        Rock(52, 146, 66, 34);
        Rock(470, 142, 78, 40);
        Rock(432, 152, 30, 14);
        // Each stone is 6 narrower and 6 higher but 7 tall, so it covers the top row of the one
        // below. The light edge there shows only where the lower stone sticks out. Odd stones
        // shift 2 to the right.
        for (int i = 0, wide = 34, foot = 140; i < 5; i++, wide -= 6, foot -= 6)
            Stone(108 - wide / 2 + i % 2 * 2, foot, wide, 7);
    }

    /// <summary>
    /// The base is always row 126, which the clouds and snow cover later. The snow cap is 20 rows
    /// deep at any height; only its width follows half.
    /// </summary>
    void Peak(int x, int top, int half)
    {
        Scene.Shape("slab3", x - half, 126, x, top, x + half, 126);
        Scene.Shape("slab4", x - half, 126, x, top, x - half / 4, 126);
        Scene.Shape("white4", x - half / 3.0, top + 20, x, top, x + half / 8.0, top + 9, x - 3, top + 17, x - half / 8.0, top + 13);
        Scene.Shape("chart4", x, top, x + half / 3.0, top + 20, x + half / 7.0, top + 15, x + half / 8.0, top + 9);
    }

    /// <summary>With snow on its head.</summary>
    void Rock(int x, int foot, int wide, int tall)
    {
        double half = wide / 2.0;
        Scene.Shape(
            "stone1",
            x - half,
            foot,
            x - half * .7,
            foot - tall * .7,
            x,
            foot - tall,
            x + half * .8,
            foot - tall * .6,
            x + half,
            foot
        );
        Scene.Shape("stone2", x - half, foot, x - half * .7, foot - tall * .7, x, foot - tall, x - half * .1, foot);
        // The snow rises 2 rows above the tip and reaches a little past both shoulders, .75
        // against .7 and .85 against .8, so it lies on the rock like a cover.
        Scene.Shape(
            "white4",
            x - half * .75,
            foot - tall * .66,
            x,
            foot - tall - 2,
            x + half * .85,
            foot - tall * .56,
            x + half * .3,
            foot - tall * .68,
            x - half * .2,
            foot - tall * .56
        );
    }

    /// <summary>
    /// The bottom row is foot - 1. The lit face and top edge start at the left and stop short,
    /// leaving stone1 as shade on the right: for wide 34 they are 22 and 17 pixels long.
    /// </summary>
    void Stone(int x, int foot, int wide, int tall) =>
        Scene
            .Picture.Fill(x, foot - tall, wide, tall, Ramp.Tone("stone1"))
            .Fill(x + 1, foot - tall, wide * 2 / 3, tall - 1, Ramp.Tone("stone2"))
            .Fill(x + 2, foot - tall, wide / 2, 1, Ramp.Tone("stone3"));
}
