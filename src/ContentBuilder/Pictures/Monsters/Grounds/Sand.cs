/*
 * Paints a beach background from far to near: sky and clouds, a distant shore, the sea with its
 * sails, the sand, then the wreck and reeds. Each step paints over the last, so the order in Paint
 * is the depth. The waterline is one local function, and the foam and wet sand are offsets from
 * it.
 */
namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>A beach at low tide, with the ribs of a ship that stayed.</summary>
sealed class Sand(BeastFile props) : Ground(props)
{
    protected override void Paint()
    {
        var s = Scene;
        s.Band(0, 60, "water3");
        s.Band(60, 72, "chart3");
        s.Band(72, 84, "water4");
        s.Band(84, 96, "paper3");
        s.Strokes(57, 60, .5, 3, "chart3", 60);
        s.Strokes(69, 72, .5, 4, "water4", 60);
        s.Strokes(81, 84, .5, 5, "paper3", 60);
        s.Heap(196, 84, 120, 16, 8, "paper3", "white4");
        s.Heap(384, 74, 100, 18, 11, "water4", "white4");
        s.Heap(84, 68, 80, 14, 13, "water4", "white4");
        // the next bay
        s.Below(x => 97 - 13 * Math.Pow(Math.Clamp((150 - x) / 150.0, 0, 1), .7) + Chance.Wander(x / 11.0, 3) * 1.5, 97, "white2");
        // The sea starts above row 97, where the far shore ends, and so cuts its foot off level.
        s.Band(95, 122, "water2");
        s.Band(95, 97, "water1");
        s.Band(110, 122, "water3");
        s.Strokes(98, 110, .25, 21, "water3");
        s.Strokes(105, 118, .25, 22, "water4");
        Put("far_sail", 330, 91);
        Put("far_sail", 364, 88);
        Put("far_sail", 232, 94);
        // three edges of foam, each an older wave
        double Edge(int x) => 118 + Chance.Wander(x / 46.0, 31) * 4;
        // Each fill runs to the bottom and the next covers all but its top strip, so these five
        // must stay in this order. The second white4 and the earth3 share one wander, which keeps
        // that foam line exactly one row thick.
        s.Below(Edge, Height, "white4");
        s.Below(x => Edge(x) + 2, Height, "chart3");
        s.Below(x => Edge(x) + 5 + Chance.Wander(x / 20.0, 7) * 2, Height, "white4");
        s.Below(x => Edge(x) + 6 + Chance.Wander(x / 20.0, 7) * 2, Height, "earth3");
        s.Below(x => Edge(x) + 13 + Chance.Wander(x / 33.0, 8) * 3, Height, "beach3");
        s.Patches(136, Height, 44, "beach4", .42);
        s.Patches(142, Height, 45, "beach2", .16);
        s.Scatter([Prop("shell_a"), Prop("shell_b"), Prop("pebble_b")], 140, Height - 4, .035, 15);
        // ribs of a ship
        Put("wreck", 40, 74);
        foreach (var (x, h) in new[] { (396, 14), (410, 17), (425, 20), (441, 24), (458, 28), (477, 33) })
        {
            // Ribs nearer the viewer stand lower and thicker: x 396 gives foot 118 and width 4, x
            // 477 gives foot 145 and width 7.
            int foot = 118 + (x - 396) / 3,
                w = 4 + (x - 396) / 22;
            s.Picture.Fill(x, foot - h, w, h, Ramp.Tone("earth1"))
                .Fill(x, foot - h, w / 2, h, Ramp.Tone("earth2"))
                .Fill(x, foot - h, w, 1, Ramp.Tone("earth3"))
                .Fill(x - 2, foot, w + 8, 1, Ramp.Tone("beach2"));
        }
        // Keeps the reeds to the lower corners. At row 134 a reed must be over 257 columns from
        // column 256; at row 180 over 207 is enough, so x below 49 or above 463.
        s.Scatter([Prop("reed_a"), Prop("reed_b")], 134, 182, .5, 66, (x, y) => Math.Abs(x - 256) > 262 - (y - 130) * 1.1);
    }
}
