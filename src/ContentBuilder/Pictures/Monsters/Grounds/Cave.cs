/*
 * Paints a cave from the far light forwards: ever darker vaults, the lake with its lamps, the near
 * wall, the shore, and a last dark frame round it all. Each layer covers part of the one before,
 * so the order must stay. One step also reads pixels that are already painted.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>A drowned hall: under the lake the lamps still burn.</summary>
sealed class Cave(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 110, "water3");
        s.Vault(226, 62, 74, 104, 7, 2, "water2", "water2");
        s.Vault(232, 112, 62, 105, 10, 3, "water1", "water2");
        s.Vault(244, 172, 50, 107, 15, 5, "deep1", "water1");
        // the lake, with lamps still burning under it
        s.Band(104, 136, "water1");
        s.Band(104, 105, "deep1");
        s.Oval(226, 108, 56, 6, "water2");
        s.Oval(226, 106, 34, 2.4, "water3");
        s.Strokes(107, 134, .16, 8, "water2", 20);
        s.Strokes(106, 134, .05, 9, "water3", 12);
        // Three ovals inside one another, the largest first, make a glow with a bright heart.
        foreach (var (x, y) in new[] { (132, 117), (196, 124), (268, 119), (330, 125), (384, 115) })
        {
            s.Oval(x, y, 14, 3.8, "water2");
            s.Oval(x, y, 9, 2.5, "patina3");
            s.Oval(x, y, 5, 1.5, "gold4");
        }
        s.Vault(256, 236, 34, 140, 24, 6, "slab1", "slab2");
        double Shore(int x) => 131 + Chance.Wander(x / 50.0, 11) * 3 + Chance.Wander(x / 9.0, 12) * 1.2;
        // A bright line one pixel high along the water. Where the near wall already stands just
        // above the shore, it starts at Shore and the next call hides it; so the wall must be
        // painted before.
        s.Below(x => s.Picture[x, (int)Shore(x) - 2] == Ramp.Tone("slab1") ? Shore(x) : Shore(x) - 1, Height, "water3");
        s.Below(Shore, Height, "slab1");
        s.Below(x => Shore(x) + 3, Height, "slab3");
        s.Patches(136, Height, 13, "slab4", .3);
        s.Patches(136, Height, 14, "slab2", .2);
        s.Scatter([Prop("pebble_a"), Prop("pebble_b")], 140, Height - 4, .03, 15);
        s.Vault(256, 262, 4, 134, 32, 8, "ink1", "slab1");
    }
}
