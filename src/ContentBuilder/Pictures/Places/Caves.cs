using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>Halls and passages in rock, with pools; the rock above a floor shows a wall of stones that follows its border.</summary>
/// <param name="stones">What the walls are made of.</param>
/// <param name="slabs">A laid floor, in periods of 64 pixels.</param>
/// <param name="floorTones">The colours that floors have in place of kK1234x.</param>
/// <param name="massTones">The same for the mass above the walls, from kK1234.</param>
/// <param name="ink">Foam, shallows, middle and depth of the pools.</param>
/// <param name="litter">Small things on the floor.</param>
sealed class Caves(string look, Picture stones, Picture slabs, string floorTones, string massTones, string ink, params string[] litter)
    : IPainter
{
    /// <summary>A floor of sheets: ruled, and hatched where stone would be damp.</summary>
    bool IsPaper => look == "paper";

    const string Tones = "kK1234x";
    static readonly Picture stoneSlabs = Grounds.Slabs.Recolour("234x", "K121"),
        hallSlabs = Picture.Paint(64, 64, Flags);

    public string Look => look;

    /// <summary>Rock as the sea left it.</summary>
    public static Caves Natural =>
        new(
            "cave",
            Rock.Field(32, 32, "k1123", 1.35, (4, 5), (13, 3), (23, 6), (30, 13), (8, 15), (18, 15), (26, 22), (3, 25), (13, 26), (21, 30)),
            stoneSlabs,
            Tones,
            Tones[..^1],
            "onmml",
            "crack",
            "stones",
            "puddle",
            "moss",
            "crack",
            "bones"
        );

    /// <summary>Halls that people built and the sea took over.</summary>
    public static Caves Drowned =>
        new(
            "drowned",
            Picture.Paint(32, 32, Masonry),
            hallSlabs,
            "kK10232",
            Tones[..^1],
            "onmml",
            "crack",
            "stones",
            "puddle",
            "moss",
            "crack",
            "shell"
        );

    /// <summary>Rooms in a stack of drafts; where no room is, the page is blank.</summary>
    public static Caves Paper =>
        new(
            "paper",
            Picture.Paint(128, 32, Pages),
            Picture.Paint(64, 64, Sheets),
            "tsSeQdd",
            "5eSSst",
            "YXWWV",
            "tick",
            "crumbs",
            "old_house",
            "blot",
            "scribble",
            "old_boat",
            "crumbs",
            "note",
            "old_fish",
            "tick",
            "shaving",
            "old_tree"
        );

    readonly Board.Stamp[] floor =
        look == "paper"
            ? [new(Picture.Paint(16, 16, (_, y) => y % 8 == 7 ? 'Q' : 'e'))]
            :
            [
                .. new[]
                {
                    Grounds.Marked('2'),
                    Grounds.Marked('2', ("xx.\n211", 4, 6)),
                    Grounds.Marked('2', (".11.\n1..1", 8, 4), ("xx", 2, 11)),
                    Grounds.Marked('2', (".xx.\nx3x1\n1111", 5, 8)),
                    Grounds.Marked('2'),
                    Grounds.Marked('2', ("11", 10, 10)),
                }.Select(p => new Board.Stamp(p.Recolour(Tones, floorTones))),
            ];
    readonly Rims mass = new(3, 1, (m, v, _) => Rock.Mass(m, v).Recolour(Tones[..^1], massTones)),
        pool = new(6, 4, .35, (border, f) => Grounds.Sea(border, f, ink, floorTones[2], floorTones[2]));
    readonly Rims damp = new(3, 1, (m, v, _) =>
        look == "paper" ? Hatched(m, v) : Picture.Paint(16, 16, (x, y) => Rim.Depth(m, x, y, v) < 0 ? Palette.Clear : '-')
    );
    readonly Rims worn = new(5, 1, .3, (border, _) => Worn(border));
    readonly Rims[] walls =
    [
        .. Enumerable.Range(0, stones.Width / 16).Select(cell => new Rims(3, 1, (m, v, _) => Rock.Hanging(m, v, stones, cell * 16))),
    ];
    readonly Board.Stamp[] planks = [.. Enumerable.Range(0, 8).Select(i => new Board.Stamp(Grounds.Pier(i)))];
    readonly Board.Stamp[] carpet = [.. Enumerable.Range(0, 16).Select(i => new Board.Stamp(Carpet(i)))];
    readonly Pattern laid = new(slabs);

    public IPaintedMap Paint(MapFile map, Legend legend, Things things)
    {
        var surface = new Surface(map, legend, "ground");
        var board = new Board(surface.Width, surface.Height);
        Board.Stamp[] marks = [.. litter.Select(n => new Board.Stamp(things.Find("floor_" + n)!))];
        // Litter below somebody's feet looks like a mistake.
        var taken = map.Objects.SelectMany(o => new[] { (o.X, o.Y), (o.X, o.Y + 1) }).ToHashSet();
        string At(int x, int y) => surface[x, y]?.Name ?? "rock";
        bool IsRock(int x, int y) => At(x, y) == "rock";
        // The two cells of rock above a floor show the wall that hangs from the mass.
        bool IsMass(int x, int y) => IsRock(x, y) && IsRock(x, y + 1) && IsRock(x, y + 2);
        bool Wet(int x, int y) => At(x, y) is "pool" or "planks" or "ink";
        int Open(int x, int y, string name) =>
            (At(x, y - 1) == name ? 0 : 1)
            | (At(x + 1, y) == name ? 0 : 2)
            | (At(x, y + 1) == name ? 0 : 4)
            | (At(x - 1, y) == name ? 0 : 8);
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            if (!IsMass(x, y) || Rim.Around.Any(o => !IsMass(x + o.X, y + o.Y)))
                board.Lay(floor[Grounds.Hash(x, y) % floor.Length], x * 16, y * 16);
        if (map.Settings.ContainsKey("watercolour"))
            board.Lay(new(Washes.Paint(board.Width * 16, board.Height * 16)), 0, 0);
        damp.Lay(
            board,
            IsPaper
                ? (x, y) => Math.Sin(x * .53 + y * .31) + Math.Sin(y * .61 - x * .37 + 2) + .5 * Math.Sin(x * 1.3 + y * 1.1) > 1.15
                : (x, y) => Math.Sin(x * 1.1 + y * .5) + Math.Sin(y * 1.2 - x * .5) > .7
        );
        bool? Pool(int x, int y) => IsRock(x, y) ? null : Wet(x, y);
        if (!IsPaper)
            pool.Lay(board, Pool);
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            switch (At(x, y))
            {
                case "floor" when Grounds.Hash(x, y, 21) % 11 == 0 && !taken.Contains((x, y)):
                    board.Lay(marks[Grounds.Hash(x, y, 22) % marks.Length], x * 16, y * 16);
                    break;
                case "planks":
                    board.Lay(planks[Open(x, y, "planks") >> 1], x * 16, y * 16);
                    break;
                case "slabs":
                    laid.Lay(board, x, y);
                    break;
                case "carpet":
                    board.Lay(carpet[Open(x, y, "carpet")], x * 16, y * 16);
                    break;
            }
        if (IsPaper)
        {
            var thin = surface.Things.Where(t => t.Entry.Name == "thin").Select(t => (t.X, t.Y)).ToHashSet();
            worn.Lay(board, (x, y) => thin.Contains((x, y)));
            new Ink(Pool, surface).Lay(board); // over the edges of the sheets
        }
        for (int i = 0; i < walls.Length; i++)
            walls[i].Lay(board, (x, y) => IsMass(x, y), (_, _) => false, x => x % walls.Length == i);
        mass.Lay(board, (x, y) => IsMass(x, y));
        board.Furnish(surface, things);
        if (map.Grid("hidden") is { } hidden)
            for (int y = 0; y < board.Height; y++)
            for (int x = 0; x < board.Width; x++)
                if (hidden[x, y] != '.')
                    board.Cover(x, y, floor[0]);
        return board;
    }

    /// <summary>Pencil strokes, side by side; each ends where the hand lifted.</summary>
    static Picture Hatched(int m, int variant) =>
        Picture.Paint(16, 16, (x, y) => (x + y) % 4 == 0 && Rim.Depth(m, x, y, variant) > (x + y) / 4 * 5 % 4 - 1 ? 'Q' : Palette.Clear);

    /// <summary>Where somebody rubbed until the page grew thin: white, with frayed edges and what is left of a line here and there.</summary>
    static Picture Worn(Border border) => Picture.Paint(16, 16, (x, y) =>
        {
            double d = border.At(x, y).Depth;
            int variant = border.Variant % 5,
                fibre = (x * 7 + y * 11 + variant * 5) % 16;
            return d < 0 ? Palette.Clear
                : d < 1 ? 'S'
                : d < 2.6
                    ? fibre < 6 ? 'Q'
                        : '5'
                : fibre == 3 && (x / 4 + y / 3 + variant) % 4 == 0 ? 'Q'
                : '5';
        });

    /// <summary>Wide pale blocks on a dark plinth, green where the water stands at night.</summary>
    static char Masonry(int x, int y)
    {
        int row = y / 8,
            u = (x + row * 6) % 16,
            v = y % 8;
        bool wet = y > 22 + (x * 5 % 7 + x / 5 % 3) / 2;
        if (v == 7 || u == 15)
            return wet ? 'f' : '2';
        if (v == 0 || u == 0)
            return wet ? 'h' : '4';
        return wet
            ? (x + y) % 5 == 0
                ? 'h'
                : 'g'
            : (row * 3 + (x + row * 6) / 16) % 4 == 0
                ? 'x'
                : '3';
    }

    /// <summary>Large worn flags, calm and darker than any wall: what lies and walks on them is to be seen.</summary>
    static char Flags(int x, int y)
    {
        int row = y / 16,
            u = (x + row * 20) % 32,
            v = y % 16;
        if (v == 15 || u == 31)
            return '1';
        bool isCorner = (u is 0 or 30) && (v is 0 or 14);
        return isCorner ? '1'
            : v == 0 && u is > 3 and < 17 ? '2'
            : '0';
    }

    static readonly int[] pileWidths = [11, 9, 13, 8, 12, 10, 14, 9, 11, 13, 10, 8];

    /// <summary>Sheets on sheets, seen from their edges: high piles and low ones, some tied with a ribbon, and a bound year between them.</summary>
    static char Pages(int x, int y)
    {
        const string piles = "pr-pbplprpb-";
        int shelf = y / 16,
            u = (x + shelf * 53) % 128,
            v = y % 16,
            pile = 0;
        while (u >= pileWidths[pile])
            u -= pileWidths[pile++];
        char kind = piles[(pile + shelf * 5) % piles.Length];
        int top = kind switch
        {
            '-' => 7,
            'l' => 4,
            _ => 0,
        };
        if (u == 0 || v == 15)
            return 's';
        if (v < top)
            return v < 2 ? 'r' : 's';
        if (kind == 'b')
            return v is 4 or 11 ? 'H'
                : u == 1 ? 'c'
                : 'b';
        if (v == top)
            return 't';
        if (kind == 'r' && u == pileWidths[pile] / 2 && v > 3)
            return 'C';
        return (v + pile) % 3 == 0 ? 'S'
            : (v * 5 + pile * 3) % 7 == 0 ? '5'
            : 'e';
    }

    /// <summary>Loose sheets, laid side by side; some are written on.</summary>
    static char Sheets(int x, int y)
    {
        int row = y / 32,
            u = (x + row * 23) % 64,
            v = y % 32,
            left = u < 38 ? u : u - 38,
            right = (u < 38 ? 37 : 63) - u;
        if (v == 31 || right == 0)
            return 'S';
        if (v == 0 || left == 0)
            return '5';
        bool isWritten = (u < 38) == (row == 0);
        return isWritten && v % 5 == 2 && left > 4 && right > 3 + v * 7 % 11 && (u * 5 + v * 3) % 13 > 2 ? 'Q' : 'e';
    }

    /// <summary>Worn carpet with a golden hem where it ends.</summary>
    static Picture Carpet(int open) => Picture.Paint(16, 16, (x, y) =>
        {
            int d = 9;
            if ((open & 1) != 0)
                d = Math.Min(d, y);
            if ((open & 2) != 0)
                d = Math.Min(d, 15 - x);
            if ((open & 4) != 0)
                d = Math.Min(d, 15 - y);
            if ((open & 8) != 0)
                d = Math.Min(d, x);
            return d == 0 ? 'A'
                : d == 2 ? 'H'
                : d < 4 ? 'A'
                : (x + y) % 8 == 0 && (x - y + 16) % 8 == 0 ? 'C'
                : (x * 5 + y * 3) % 23 == 0 ? 'A'
                : 'B';
        });
}
