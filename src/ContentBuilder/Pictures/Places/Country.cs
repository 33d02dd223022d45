/*
 * Paints a land map as layers of 16-pixel tiles, from meadow up to mountains and things. The same
 * pass runs twice over one surface, for an upper board and for the main board that holds it, so
 * that both agree on where everything lies. Grounds come first, then the sea that trims them, then
 * rivers, roads, trees and hills cell by cell, and last what spans many cells. Tiles are chosen by
 * a hash of the position and, for rivers and roads, by which neighbours they join.
 */
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// The land from far: coasts, rivers, roads, woods and mountains. What a cell shows repeats every eight cells, so that a large land needs
/// few tiles.
/// </summary>
sealed class Country : IPainter
{
    public string Look => "land";
    public bool IsSeenFromAbove => true;

    static Board.Stamp[] Stamps(IEnumerable<Picture> pictures) => [.. pictures.Select(p => new Board.Stamp(p))];

    readonly Board.Stamp[] plain = Stamps([
        Grounds.Marked('i'),
        Grounds.Marked('i', ("vv", 4, 5), ("vvv", 9, 11)),
        Grounds.Marked('i', ("jj", 8, 4)),
        Grounds.Marked('i', ("v.v\n.v.", 3, 9)),
        Grounds.Marked('i'),
    ]);
    readonly Rims coast = new(6, 4, (m, v, f) => Grounds.Sea(m, v, f, "ponwm", 'u', 's'), isWater: true),
        dunes = new(13, 1, (m, v, _) => Heights.Dunes(m, v), period: 64);
    readonly Rims marsh = new(10, 1, (m, v, _) => Heights.Marsh(m, v), period: 64),
        paper = new(3, 1, (m, v, _) => Heights.Paper(m, v));

    readonly Scattered ridges = new(Stamps(Enumerable.Range(0, 7).Select(Scattered.Dune)), 4, 2, .14, 95),
        pools = new(Stamps(Enumerable.Range(0, 6).Select(Scattered.Pool)), 4, 2, -.15, 97);

    // Meadows are not one colour: here the grass is longer, there it is hay.
    readonly Contour shade = Veil('-'),
        sun = Veil('+');

    /// <summary>
    /// The veil is both the whole tile and the tone of the border pieces, so no seam shows between
    /// them; beyond its border the ground below stays as it is.
    /// </summary>
    static Contour Veil(char veil) => new(Stamps([new Picture(16, 16, veil)]), veil, ragged: .045);

    /// <summary>
    /// Contour takes IsWater for its border pieces from the first of these. With ragged .4 a cell
    /// uses a whole tile only if all its corners are deeper than .6 (.4 * 1.5).
    /// </summary>
    readonly Contour deep = new(
        [.. Enumerable.Range(0, 6).Select(v => new Board.Stamp(Grounds.Deep(new(Rim.Full, v), v)) { IsWater = true })],
        'm',
        'w',
        ragged: .4
    );

    /// <summary>
    /// Three variants of sixteen shapes. The index is the sides joined (1 up, 2 right, 4 down, 8
    /// left) plus 16 times the variant: up and down in the second variant is 5 + 16 = 21.
    /// </summary>
    readonly Board.Stamp[] river = Stamps(Enumerable.Range(0, 48).Select(i => Heights.Stream(i % 16, i / 16, spring: 2.6))),
        road = Stamps(Enumerable.Range(0, 48).Select(i => Heights.Road(i % 16, i / 16)));

    readonly Ranges ranges = new();

    /// <summary>Off the grid, so that no two feet are on one line.</summary>
    static Picture Moved(Picture peak, int right, int up) => new Picture(peak.Width, peak.Height).Draw(peak, right, -up);

    readonly Board.Stamp[] woods = Stamps([
        Heights.Wood((4, 17, 4.2), (12, 16, 4.2), (8, 20, 4.4), (3, 25, 4), (13, 25, 4.2)),
        Heights.Wood((8, 15, 4.4), (3, 20, 4), (13, 20, 4.2), (8, 25, 4.6)),
        Heights.Wood((5, 16, 4.4), (12, 19, 4.6), (4, 23, 4.2), (11, 26, 4)),
        Heights.Wood((8, 15, 5.4), (3, 22, 4.2), (12, 23, 5)),
        Heights.Wood((4, 17, 4.2), (12, 17, 4.4), (8, 22, 5.6), (13, 26, 3.6)),
    ]);

    /// <summary>The last trees before the meadow stand in no line.</summary>
    readonly Board.Stamp[] edges = Stamps(
        new[]
        {
            Moved(Heights.Wood((5, 16, 4.4), (12, 19, 4.6), (7, 24, 4.2)), 4, 3),
            Moved(Heights.Wood((8, 16, 5), (3, 21, 4), (12, 23, 4.4)), -4, 1),
            Moved(Heights.Wood((4, 17, 4.2), (11, 17, 4.4), (8, 23, 5.4)), 0, 5),
            Moved(Heights.Wood((9, 17, 5.6), (6, 24, 4)), 5, -1),
            Moved(Heights.Wood((6, 17, 4.6), (12, 21, 3.8), (4, 24, 4)), -5, -2),
            Moved(Heights.Wood((8, 15, 4.2), (3, 20, 4), (13, 20, 4.4), (8, 24, 4.6)), 1, -2),
            Moved(Heights.Wood((8, 20, 6)), 2, 2),
        }.Select(Shaded)
    );

    /// <summary>
    /// A clear dot turns to shadow if a tree dot lies one or two steps up and to the left, so the
    /// shadow falls to the lower right.
    /// </summary>
    static Picture Shaded(Picture trees) =>
        trees.Map((x, y, c) => c == Palette.Clear && (trees[x - 1, y - 1] != c || trees[x - 2, y - 2] != c) ? '_' : c);

    /// <summary>
    /// The method's name hides the class Chart in here, hence Places.Chart.
    /// </summary>
    public Picture Chart(MapFile map, Legend legend, bool isWhite) =>
        Places.Chart.Draw(new(map, legend, "ground"), isWhite ? Unwritten.Taken(map) : static (_, _) => false);

    /// <summary>Below woods and mountains, for those who see the ground between them.</summary>
    readonly Rims floor = new(3, 1, (m, v, _) => Grounds.Patch(m, v, 'g', 'g', 'y')),
        scree = new(3, 1, (m, v, _) => Grounds.Patch(m, v, 't', 's', 'v'));

    public IPaintedMap Paint(MapFile map, Legend legend, Things things)
    {
        var surface = new Surface(map, legend, "ground");
        var above = new Board(surface.Width, surface.Height, lifts: true);
        var board = new Board(surface.Width, surface.Height) { Above = above };
        var strewn = new Strewn(map, surface);
        Paint(above, surface, things, strewn, isAbove: true);
        Paint(board, surface, things, strewn, isAbove: false);
        return board;
    }

    void Paint(Board board, Surface surface, Things things, Strewn strewn, bool isAbove)
    {
        string At(int x, int y) => surface[x, y]?.Name ?? "sea";
        bool Wet(int x, int y) => At(x, y) == "sea";
        int Sides(int x, int y, Func<string, bool> same) =>
            (same(At(x, y - 1)) ? 1 : 0) | (same(At(x + 1, y)) ? 2 : 0) | (same(At(x, y + 1)) ? 4 : 0) | (same(At(x - 1, y)) ? 8 : 0);
        // A thing counts over its whole width, but only in its row Y: at X 10 with width 3 it
        // gives x 10, 11 and 12.
        var goals = surface.Things.SelectMany(t => Enumerable.Range(t.X, t.Entry.Width).Select(x => (x, t.Y))).ToHashSet();
        // Gives one side only, the first that has a thing or a mountain in the order up, right,
        // left, down; 0 if there is none.
        int Goals(int x, int y)
        {
            bool Is(int dx, int dy) => goals.Contains((x + dx, y + dy)) || At(x + dx, y + dy) == "mountain";
            return Is(0, -1) ? 1
                : Is(1, 0) ? 2
                : Is(-1, 0) ? 8
                : Is(0, 1) ? 4
                : 0;
        }
        // A river flows into the sea on one side only, straight on if it can.
        int Bed(int x, int y)
        {
            // Turning the four bits by two gives the opposite side. A river from above (1) has
            // ahead 4 and becomes 5 if sea lies below. With sea only right and left (10), sea &
            // -sea keeps the lowest bit, 2, and the bed is 3. Beds with no neighbour, or more than
            // one, stay as they are.
            int sides = Sides(x, y, n => n is "river" or "bridge"),
                sea = Sides(x, y, n => n == "sea"),
                ahead = (sides << 2 | sides >> 2) & 15;
            return sides is not (1 or 2 or 4 or 8) ? sides
                : (sea & ahead) != 0 ? sides | ahead
                : sides | sea & -sea;
        }
        // The pictures named here must be among the things: the ! only quiets the compiler and
        // checks nothing at run time.
        var hills = Stamps([things.Find("hill_1")!, things.Find("hill_2")!]);
        Board.Stamp mouth = new(things.Find("river_mouth")!),
            bridge = new(things.Find("land_bridge")!),
            spring = new(things.Find("land_spring")!);

        // Land reaches half a cell into the water around it.
        bool HasLand(int x, int y) => !Wet(x, y) || Rim.Around.Any(o => !Wet(x + o.X, y + o.Y));
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            if (HasLand(x, y))
                board.Lay(plain[Chance(x, y) % plain.Length], x * 16, y * 16);
        // Both veils read this one swell from opposite ends: above .14 the grass is longer, below
        // -.34 it is hay, and between them the meadow stays plain. Mountains add .5, so there the
        // longer grass starts at -.36.
        double Grass(int x, int y) => Swell.At(x, y, 21, 50) + .42 * Swell.At(x, y, 7, 51);
        shade.Lay(board, (x, y) => Grass(x, y) + (At(x, y) == "mountain" ? .5 : 0) - .14, HasLand);
        sun.Lay(board, (x, y) => -.34 - Grass(x, y), HasLand);
        dunes.Lay(board, (x, y) => At(x, y) == "dunes");
        marsh.Lay(board, (x, y) => At(x, y) == "marsh");
        paper.Lay(board, (x, y) => At(x, y) == "paper");
        ridges.Lay(board, (x, y) => At(x, y) == "dunes");
        pools.Lay(board, (x, y) => At(x, y) == "marsh");
        if (isAbove)
        {
            floor.Lay(board, (x, y) => At(x, y) == "wood");
            scree.Lay(board, (x, y) => At(x, y) == "mountain");
        }
        // The sea comes after all the grounds, because the meadow was also laid in water cells
        // beside land and the coast has to cover part of it.
        var depths = new Depths(board.Width, board.Height, Wet);
        coast.Lay(board, (x, y) => Wet(x, y));
        deep.Lay(board, depths.At, (x, y) => Wet(x, y) && Rim.Around.All(o => Wet(x + o.X, y + o.Y)));
        Offshore.Lay(board, (x, y) => Wet(x, y) ? depths.At(x, y) : 0);
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
        {
            string name = At(x, y);
            // The variant is picked once per cell, and line is where its sixteen shapes begin: 0,
            // 16 or 32.
            int chance = Chance(x, y),
                line = chance % 3 * 16;
            // Under a bridge only up and down (5) are kept, so the water crosses the road. A
            // mountain above opens the upper side, as if the river came out of it.
            if (name is "river" or "bridge")
                board.Lay(river[(Bed(x, y) & (name == "bridge" ? 5 : 15) | (At(x, y - 1) == "mountain" ? 1 : 0)) + line], x * 16, y * 16);
            // Exactly 4 means that the river goes on below and touches no water or mountain on its
            // other sides.
            if (name == "river" && Sides(x, y, n => n is "river" or "bridge" or "sea" or "mountain") == 4)
                board.Lay(spring, x * 16, y * 16);
            if (name == "sea" && At(x, y - 1) == "river")
                board.Lay(mouth, x * 16, y * 16);
            if (name == "road")
            {
                // Only a road with a single neighbour is led on: coming from below (4) with a
                // house above (1), it becomes 5. A lone cell without neighbours stays 0.
                int sides = Sides(x, y, n => n is "road" or "bridge");
                // A road that ends leads to something.
                if (sides is 1 or 2 or 4 or 8)
                    sides |= Goals(x, y) & ~sides;
                board.Lay(road[sides + line], x * 16, y * 16);
            }
            if (name == "bridge")
                board.Lay(bridge, x * 16, y * 16);
            // Its crowns would hide a road behind it.
            if (name == "wood" && At(x, y - 1) is not ("road" or "bridge"))
            {
                // Edge trees are picked by the full position, not by the eight-cell repeat that
                // the inner woods follow.
                bool isEdge = Rim.Around.Any(o => At(x + o.X, y + o.Y) != "wood");
                board.Stand(isEdge ? edges[Grounds.Hash(x, y, 56) % edges.Length] : woods[chance % woods.Length], x - 1, y, hides: false);
            }
            // One value in four leaves the cell bare; 1, 2 and 3 move the hill by -4, 0 or 4
            // pixels across.
            if (name == "hills" && Grounds.Hash(x, y, 55) % 4 is var hill and > 0)
                board.Lay(hills[chance % hills.Length], x * 16 + hill * 4 - 8, y * 16 + chance / 8 % 3 * 3 - 4);
        }
        // Mountains wait until all cells are done, so that no later cell's tile is laid over them.
        ranges.Lay(board, (x, y) => At(x, y) == "mountain");
        strewn.Lay(board);
        board.Furnish(surface, things);
    }

    /// <summary>
    /// The mask keeps the low three bits, so x 9 gives the same as x 1, and -1 the same as 7.
    /// </summary>
    static int Chance(int x, int y) => Grounds.Hash(x & 7, y & 7);
}
