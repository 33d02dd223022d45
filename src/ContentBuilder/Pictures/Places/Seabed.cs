/*
 * Paints underwater maps as two boards with the same content, one of them attached to the other as
 * the board above. The public Paint first works out what is strewn about, then runs the private
 * Paint once for each board, which lays sand, ridges, hollows and rock in a fixed order before
 * chains, strewn things and furniture. Swell, Reefs and Depths supply fields of numbers per cell,
 * and thresholds on them decide what lies where. Pictures made for dry land pass through Blue,
 * which turns them into the few tones of the sea.
 */
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// The floor of the sea: sand in rippled patches, hollows that grow darker away from the rock in a few flat tones, and groups of rock, weed and what somebody
/// has lost. Everything is one blue, but for lamps. No light of the waves comes down here.
/// </summary>
sealed class Seabed : IPainter
{
    /// <summary>
    /// Blue picks from this by brightness: the first letter for the darkest colours, the last for
    /// the brightest.
    /// </summary>
    const string blues = "Klmwn";

    public string Look => "deep";
    public bool IsSeenFromAbove => true;

    static Board.Stamp[] Ground(params Picture[] pictures) => [.. pictures.Select(p => new Board.Stamp(p) { IsWater = true })];

    /// <summary>
    /// Three of the six are bare, so about half of the cells show no mark.
    /// </summary>
    readonly Board.Stamp[] plain = Ground(
        Grounds.Marked('m'),
        Grounds.Marked('m', ("ww", 4, 5)),
        Grounds.Marked('m', ("l.l\n.l.", 9, 8)),
        Grounds.Marked('m'),
        Grounds.Marked('m', ("www\n...w", 8, 11), ("ll", 2, 3)),
        Grounds.Marked('m')
    );

    /// <summary>
    /// Ripples(0) stands twice, so that whole ripples are more common than washed ones. Hollow and
    /// abyss have a single flat tile each.
    /// </summary>
    readonly Contour sand = new(Ground(Ripples(0), Ripples(1), Ripples(0), Ripples(2)), 'w', ragged: .06),
        hollow = new([new(new Picture(16, 16, '-'))], '-', ragged: .16),
        abyss = new([new(new Picture(16, 16, '_'))], '_', ragged: .16);
    readonly Rims land = new(6, 1, (m, v, _) => Wall(m, v, 6, 'l', boulders)), // is lost in the dark
        ridge = new(6, 1, (m, v, _) => Wall(m, v, 7, 'w', cracks), isWater: true);

    /// <summary>Rock that rises from the sand: one sees its front, and its lip catches the light.</summary>
    /// <param name="top">What lies behind the lip.</param>
    static Picture Wall(int m, int v, double tall, char top, string[] marks)
    {
        var p = Picture.Paint(16, 16, (x, y) =>
        {
            // Depth is negative outside the rock. The front grows with how far the rim looks down:
            // none at -.1 or less, half of tall at .15, all of it from .4 on.
            double depth = Rim.Depth(m, x, y, v),
                front = tall * Math.Clamp((Rim.Down(m, x, y) + .1) / .5, 0, 1);
            // Outside, only a rim with a front of more than 2 pixels throws a shadow, 2.5 pixels
            // wide.
            if (depth < 0)
                return front > 2 && depth > -2.5 ? '_' : Palette.Clear;
            if (depth < front - 1.3)
                return depth < 1 || (x + v * 3) % 7 == 0 ? 'K' : 'l';
            // The lip sits on top of the front and moves with it: for a front of 6 the face ends
            // at 4.7, the bright edge at 6.6 and the second tone at 8. Where there is no front,
            // the bright edge is still one pixel wide.
            return depth < front + .6 || depth < 1 ? 'n'
                : depth < front + 2 ? 'w'
                : top;
        });
        // Only cells wholly inside get a mark, and only variants 0 to 2, so each list of marks
        // needs three entries.
        return m == Rim.Full && v < 3 ? p.Draw(Picture.Text(marks[v]), 2 + v * 3, 3 + v * 2) : p;
    }

    static readonly string[] cracks = ["mm...\n..mmm", "..nn\nnn..", "m..\n.mm"],
        boulders = ["..mmm..\n.mmmmmK\n.mmmmKK\n..KKKK.", ".mmm.\nmmmmK\n.KKK.", "...mm..\n.mmmmK.\nmmmmmKK\n.KKKKK."];

    /// <summary>Sand lies in low ridges, close to each other; they run on from cell to cell, and some are washed away.</summary>
    static Picture Ripples(int gap) => Picture.Paint(16, 16, (x, y) =>
        {
            // The wave makes one full turn in 16 pixels, so ridges meet at the cell's sides.
            // Adding 16 matters at y = 0 where the wave is -1: the row becomes 15, not a negative
            // number.
            int wave = (int)Math.Round(1.2 * Math.Sin(x * Math.PI / 8)),
                row = (y + wave + 16) % 16;
            // Gap 1 or 2 wipes the middle of the second or third ridge; 0 leaves all three whole.
            bool isWashed = gap > 0 && row / 5 == gap && x is > 3 and < 12;
            return isWashed || row > 14 ? 'w'
                : row % 5 == 1 ? 'm'
                : row % 5 == 2 && (x + row) % 16 < 9 ? 'n'
                : 'w';
        });

    static Board.Stamp Weed(int height, int blades, int seed)
    {
        var p = new Picture(48, 48);
        for (int i = 0; i < blades; i++)
        {
            // Shortens each blade by 0 to 6 pixels, so height should stay above 6. Weed(17, 3, 1)
            // gets blades of 14, 16 and 11.
            int tall = height - (i * 5 + seed * 3) % 7,
                bottom = 44 - (i + seed) % 3;
            double foot = 22 + seed % 3 * 2 + (i - (blades - 1) / 2.0) * 3.4;
            for (int t = 0; t < tall; t++)
            {
                // The swing grows with t, so the foot stays in place and the tip bends most, by
                // about two pixels at t = 20.
                int x = (int)Math.Round(foot + Math.Sin(t * .38 + i * 1.3 + seed) * t * .11);
                p[x, bottom - t] = t > tall * .7 ? '8' : '7';
                // Leaves stick out by one pixel, four rows to a side in turn, with a gap after
                // every three and none at the tip.
                if (t % 4 != 3 && t < tall - 1)
                    p[x + (t / 4 + i) % 2 * 2 - 1, bottom - t] = t > tall * .5 ? '7' : '6';
            }
        }
        return new(p.Enclosed('l')) { Sways = true };
    }

    readonly Board.Stamp[] weeds = [Weed(17, 3, 1), Weed(12, 4, 2), Weed(21, 3, 3), Weed(9, 2, 4), Weed(15, 5, 5), Weed(19, 4, 6)];

    /// <summary>
    /// Order matters in the second list: Strew finds the anchor by its place and takes the barrel
    /// and the crate as numbers 2 and 3. A name that stands twice among the stones comes up twice
    /// as often.
    /// </summary>
    static readonly string[] stones = ["boulder", "coral", "field_stone", "urchin", "boulder"],
        lost =

        [
            "anchor",
            "boat",
            "barrel",
            "crate",
            "tea_chair",
            "globe",
            "bench",
            "lantern",
            "crab_pot",
            "handcart",
            "bell_on_floor",
            "bollard",
            "beached_boat",
            "telescope",
            "stove",
            "buoy",
        ];

    public IPaintedMap Paint(MapFile map, Legend legend, Things things)
    {
        var surface = new Surface(map, legend, "ground");
        var above = new Board(surface.Width, surface.Height, lifts: true);
        var board = new Board(surface.Width, surface.Height)
        {
            Above = above,
            WaterLook = new Dictionary<string, float>
            {
                ["water_blend_ratio"] = 0,
                ["noise_magnification"] = 1.6f,
                ["condensing_pattern_scale"] = 8,
                ["condensing_pattern_speed"] = .8f,
                ["condensing_pattern_intensity"] = 0,
                ["highlight_intensity"] = 0,
                ["reflection_intensity"] = 0,
            },
        };
        // Strew is lazy; the array makes it run once, and both boards get the same list.
        var strewn = Strew(map, surface, things).ToArray();
        Paint(above, surface, things, strewn);
        Paint(board, surface, things, strewn);
        return board;
    }

    void Paint(Board board, Surface surface, Things things, (Board.Stamp Stamp, int X, int Y)[] strewn)
    {
        bool IsRock(int x, int y) => surface[x, y]?.Name == "rock";
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            board.Lay(plain[Grounds.Hash(x, y, 70) % plain.Length], x * 16, y * 16);
        var depths = new Depths(board.Width, board.Height, (x, y) => !IsRock(x, y));
        // 1.5 at the heart of a reef, falling to 0 at a distance of 1.5. It lowers Far by up to
        // 4.5 and raises Sand by up to .75, so reefs tend to stand on light, sandy ground.
        double Near(int x, int y) => Math.Max(0, 1.5 - Reefs.At(x, y).Far);
        double Far(int x, int y) => depths.At(x, y) * .5 + 3 * Swell.At(x, y, 24, 73) + 1.4 * Swell.At(x, y, 8, 79) - 3 * Near(x, y);
        double Sand(int x, int y) => Swell.At(x, y, 13, 74) + .35 * Swell.At(x, y, 5, 75) + .5 * Near(x, y) - .42;
        sand.Lay(board, Sand, (x, y) => !IsRock(x, y));
        var towns = surface.Things.Where(t => t.Entry.Name == "drowned_town").ToArray();
        // A flat lozenge around the town's cell: seven cells wide in its own row, five in the rows
        // directly above and below.
        bool IsBelowTown(int x, int y) => towns.Any(t => Math.Abs(x - t.X) <= 3 - Math.Abs(y - t.Y) && Math.Abs(y - t.Y) < 2);
        // Laid before the hollows, so their tones fall over the ridges too; the land comes after
        // them and is not darkened.
        ridge.Lay(board, (x, y) => !IsRock(x, y) && (IsBelowTown(x, y) || Reefs.At(x, y) is (< 1, Reefs.Kind.Ridge)));
        hollow.Lay(board, (x, y) => Far(x, y) - 1.2, (_, _) => true);
        // Uses the same field as the hollow with a higher threshold, so the darkest tone lies
        // within the hollow and not beside it.
        abyss.Lay(board, (x, y) => Far(x, y) - 3.6, (_, _) => true);
        land.Lay(board, (x, y) => IsRock(x, y));
        foreach (var (from, to) in Chains(surface))
        {
            var (chain, x, y) = AnchorChain.Paint(from, to);
            board.Lay(new(chain), x, y);
        }
        // Strewn stamps are 48 pixels wide, three cells; starting one cell to the left puts their
        // middle on cell x.
        foreach (var (stamp, x, y) in strewn)
            board.Stand(stamp, x - 1, y);
        board.Furnish(surface, things);
    }

    /// <summary>From the stern of a wreck to the town whose roofs its anchor has missed.</summary>
    static IEnumerable<((double X, double Y) From, (double X, double Y) To)> Chains(Surface surface) =>
        from wreck in surface.Things
        where wreck.Entry.Name == "wreck"
        from town in surface.Things
        where town.Entry.Name == "drowned_town"
        select ((wreck.X * 16 + 14.0, wreck.Y * 16 + 4.0), (town.X * 16 + 72.0, town.Y * 16 + 12.0));

    /// <summary>Weed in groves, stones, and in the middle of some of them something that fell from a ship. The bell passes over all of it.</summary>
    IEnumerable<(Board.Stamp, int, int)> Strew(MapFile map, Surface surface, Things things)
    {
        Board.Stamp[] Sunk(string[] names) =>
            [
                .. names
                    .Select(things.Find)
                    .OfType<Picture>()
                    .Select(p => new Board.Stamp(new Picture(48, 48).Draw(Sunken(p), 24 - p.Width / 2, 46 - p.Height))),
            ];
        // Sunk leaves out names for which there is no picture. The numbers used below fit only as
        // long as every name in the list has one.
        Board.Stamp[] rocks = Sunk(stones),
            finds = Sunk(lost);
        foreach (var (from, to) in Chains(surface))
        {
            // The chain is measured in pixels and the list in cells. Its end at 72, 12 from the
            // town's corner puts the anchor four cells to the right, in the town's own row.
            yield return (finds[Array.IndexOf(lost, "anchor")], (int)to.X / 16, (int)to.Y / 16);
            foreach (
                var (part, what) in new[]
                {
                    (.16, finds[3]),
                    (.3, weeds[1]),
                    (.36, weeds[4]),
                    (.56, finds[2]),
                    (.74, weeds[0]),
                    (.8, weeds[3]),
                }
            )
            {
                var (x, y) = AnchorChain.At(from, to, part);
                yield return (what, (int)x / 16, (int)(y - 14) / 16);
            }
        }
        // Keeps nine by five cells clear around each object of the map, from two to its left to
        // six to its right and two up and down. Things along the chain are placed before this and
        // do not heed it.
        var kept = map.Objects.SelectMany(o => Enumerable.Range(0, 45).Select(i => (o.X + i % 9 - 2, o.Y + i / 9 - 2))).ToHashSet();
        for (int y = 1; y < surface.Height - 1; y++)
        for (int x = 1; x < surface.Width - 1; x++)
        {
            string? name = surface[x, y]?.Name;
            if (name == "rock" || kept.Contains((x, y)))
                continue;
            // Two hashes with different seeds: the first, 0 to 999, decides whether something lies
            // here, the second which one, so that the choice does not depend on the chance.
            int chance = Grounds.Hash(x, y, 76) % 1000,
                kind = Grounds.Hash(x, y, 77);
            var (far, group) = Reefs.At(x, y);
            // Shares in thousandths, where the first arm that fits wins. Inside a grove, a chance
            // of 0 to 699 gives weed, 700 to 759 a stone and the rest nothing.
            var (weed, stone) = (far, group) switch
            {
                (> 1.4, _) => (4, 16),
                (> 1, Reefs.Kind.Ridge) => (350, 60),
                (> 1, _) => (80, 60),
                (_, Reefs.Kind.Ridge) => (0, 300),
                (_, Reefs.Kind.Grove) => (700, 60),
                _ => (120, 160),
            };
            // Six in a thousand cells of the open ground get a lost thing. This is tested before
            // the weed, as is the heart of a wreck group, which always holds one.
            bool isAlone = far > 1.4 && chance > 993;
            if (isAlone || far == 0 && group == Reefs.Kind.Wreck)
                yield return (finds[kind / 64 % finds.Length], x, y);
            else if (name == "kelp" || chance < weed)
                yield return (weeds[kind % weeds.Length], x, y);
            else if (chance < weed + stone)
                yield return (rocks[kind / 64 % rocks.Length], x, y);
        }
    }

    /// <summary>
    /// Keeps only opaque pixels, so half-transparent ones such as shadows are dropped before the
    /// rest turns blue.
    /// </summary>
    static Picture Sunken(Picture p) => p.Map((_, _, c) => Palette.Alpha(c) < 255 ? Palette.Clear : Blue(c));

    /// <summary>What the sea has taken. Somebody is at home behind every pane.</summary>
    public static Picture Drowned(Picture p) =>
        p.Map(
            (x, y, c) =>
                Palette.Alpha(c) < 255 ? Palette.Clear
                : c is 'z' or 'Z' or 'k' || c == 'I' && p[x - 1, y] == 'k' ? 'T'
                : Blue(c)
        );

    /// <summary>A ship that lies on her side, without what stood above her deck. The sand has crept up over her keel.</summary>
    public static Picture Wreck(Picture ship)
    {
        const int bank = 10; // how far the sand reaches beyond her
        // Hull columns are copied from 10 to 22 pixels above this row, by x * 7 % 13, which leaves
        // a jagged broken edge. Each six columns to the right land one pixel higher, and so the
        // ship lists.
        int deck = ship.Height * 11 / 20;
        var hull = new Picture(ship.Width + bank * 2, ship.Height - deck + 28);
        for (int x = 0; x < ship.Width; x++)
        for (int y = deck - 10 - x * 7 % 13; y < ship.Height - 6; y++)
            if (Palette.Alpha(ship[x, y]) == 255)
                hull[x + bank, y - deck + 24 - x / 6] = Blue(ship[x, y]);
        for (int x = 0; x < hull.Width; x++)
        {
            // Keel is the row where the lowest copied pixels of the hull land, with the same slope
            // of one in six. Swell is 0 near both ends and 1 in the middle, so the bank tapers;
            // the half pixel keeps the root above zero.
            double along = (x + .5) * 2 / hull.Width - 1,
                swell = Math.Sqrt(1 - along * along),
                keel = ship.Height - deck + 17 - (x - bank) / 6.0;
            // In the middle the sand reaches about 3 to 11 pixels above the keel and 5 to 7 below.
            // It is drawn after the hull and covers its bottom.
            int top = (int)Math.Round(keel - swell * (7 + 2.5 * Math.Sin(x * .16) + 1.5 * Math.Sin(x * .41))),
                bottom = (int)Math.Round(keel + swell * (6 + Math.Sin(x * .23)));
            for (int y = top; y < bottom; y++)
            {
                bool isRipple = (y - top) % 5 == 3 && (x + y * 5) % 17 < 11;
                hull[x, y] =
                    y == top ? 'w'
                    : isRipple ? 'l'
                    : 'm';
            }
        }
        return hull;
    }

    static char Blue(char c)
    {
        uint colour = Palette.Colour(c);
        // Weighted brightness from 0 to 1. A middle grey of 128 gives .5, times five is 2.5, so
        // 'm'; pure white would give index 5, which the clamp brings back to 4. Alpha is ignored,
        // so callers sort out transparent pixels first.
        double light = ((colour >> 16 & 255) * .3 + (colour >> 8 & 255) * .59 + (colour & 255) * .11) / 255;
        return blues[Math.Clamp((int)(light * blues.Length), 0, blues.Length - 1)];
    }
}
