/*
 * Paints indoor maps in two stages. Building the object draws every floor, wall, light and mat
 * stamp once, and Paint then lays those stamps on a new board without assigning any field. Paint
 * sorts each cell into floor, wall front or wall top by looking at its neighbours on the "ground"
 * surface, and afterwards adds sunlight, firelight, exit mats and, last, the furniture. The static
 * methods at the end are pure pixel rules that feed the stamps; only the wallpaper is drawn per
 * map, because its tones come from the map's settings.
 */
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// Rooms seen from above with one wall towards us. A map only says where walls and floors are; a wall above a floor shows its front, two
/// cells high.
/// </summary>
sealed class Rooms : IPainter
{
    public string Look => "indoors";

    /// <summary>
    /// Keyed by the name of the ground entry. Any entry whose name lacks "wall" is looked up here,
    /// so a new kind of floor needs a key or Paint throws.
    /// </summary>
    readonly Dictionary<string, Pattern> floors = new()
    {
        ["boards"] = new(Boards()),
        ["slabs"] = new(Grounds.Slabs),
        ["carpet"] = new(Carpet()),
    };
    /// <summary>
    /// One picture for each combination of the eight neighbours: the index is a bit mask in the
    /// order of Rim.Around, and a set bit means open on that side. Top reads the same bits that
    /// Paint sums up.
    /// </summary>
    readonly Board.Stamp[] tops = new Board.Stamp[256];
    readonly Dictionary<string, Board.Stamp> fronts = new() { ["wall"] = new(Plaster()), ["stone_wall"] = new(Stone()) };

    // Sunlight that falls through a window.
    readonly Board.Stamp daylight = new(
        Picture.Paint(32, 32, (x, y) => x - y / 2 is > 1 and < 12 && x - y / 2 != 6 && y is > 3 and < 27 && y != 15 ? '+' : Palette.Clear)
    );

    /// <summary>What a fire throws on the floor: half as far as it shines at night, and frayed.</summary>
    static Board.Stamp Firelight(int far) => new(Picture.Paint(far, far / 2, (x, y) =>
            {
                // The distance from the middle of the upper edge, where the wall is: 1 at the left
                // and right ends and at the bottom. Below .72 the glow is solid, below .86 every
                // second pixel is lit, and below 1 every fourth.
                double away = Math.Sqrt(Math.Pow((x + .5) * 2 / far - 1, 2) + Math.Pow((y + .5) * 2 / far, 2));
                return away < .72 || away < .86 && (x + y) % 2 == 0 || away < 1 && x % 2 == 0 && y % 2 == 0 ? '*' : Palette.Clear;
            }));

    /// <summary>
    /// Bit 0 of the index says that another exit lies to the left, bit 1 to the right; a set bit
    /// leaves that side without a hem. Paint builds its index in the same way.
    /// </summary>
    readonly Board.Stamp[] mats = [.. Enumerable.Range(0, 4).Select(i => new Board.Stamp(Mat((i & 1) == 0, (i & 2) == 0)))];
    readonly Board.Stamp wallShadow = new(new Picture(16, 3, '_'));

    public Rooms()
    {
        for (int n = 0; n < tops.Length; n++)
            tops[n] = new(Top(n));
    }

    public IPaintedMap Paint(MapFile map, Legend legend, Things things)
    {
        var surface = new Surface(map, legend, "ground");
        // Only a setting of exactly two characters counts as wallpaper; otherwise plain plaster is
        // used. Stone walls keep their stone either way.
        var paper = map.Settings.GetValueOrDefault("wallpaper") is { Length: 2 } tones ? new Board.Stamp(Papered(tones)) : null;
        var board = new Board(surface.Width, surface.Height);
        // A cell without an entry counts as wall, which is also why the floor branch may use the
        // entry without a null check.
        bool IsWall(int x, int y) => surface[x, y] is not { } e || e.Name.Contains("wall");
        // The two wall cells directly above a floor form the front. With wall in rows 0 to 2 and
        // floor in row 3, rows 1 and 2 are front and row 0 is seen from above; the picture, 32
        // pixels tall, is laid once, at row 1.
        bool IsFront(int x, int y) => IsWall(x, y) && (!IsWall(x, y + 1) || !IsWall(x, y + 2));
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            if (!IsWall(x, y))
            {
                floors[surface[x, y]!.Name].Lay(board, x, y);
                if (IsWall(x, y - 1))
                    board.Lay(wallShadow, x * 16, y * 16);
            }
            else if (!IsFront(x, y))
                board.Lay(
                    tops[
                        Enumerable
                            .Range(0, 8)
                            .Sum(i =>
                                IsWall(x + Rim.Around[i].X, y + Rim.Around[i].Y) && !IsFront(x + Rim.Around[i].X, y + Rim.Around[i].Y)
                                    ? 0
                                    : 1 << i
                            )
                    ],
                    x * 16,
                    y * 16
                );
            else if (!IsFront(x, y - 1) || IsWall(x, y + 1))
                board.Lay(surface[x, y]?.Name is "stone_wall" ? fronts["stone_wall"] : paper ?? fronts["wall"], x * 16, y * 16);
        // The stamp covers two by two cells, starting one row below the window. The cell tested is
        // its lower right one, so no sunlight is laid if a wall stands there.
        foreach (var (entry, x, y) in surface.Things)
            if (entry.Words.ContainsKey("daylight") && !IsWall(x + 1, y + 2)) // it falls to the right
                board.Lay(daylight, x * 16, (y + 1) * 16);
        foreach (var (entry, x, y) in surface.Things.Where(t => t.Entry.Words.ContainsKey("light")))
        {
            // In pixels: the middle of the thing, whose width is counted in cells, and the full
            // width of the glow. The word "light" has to be a whole number, or parsing throws.
            int middle = x * 16 + 8 * entry.Width,
                reach = int.Parse(entry.Words["light"]);
            // Narrows the glow by a cell at a time until both its ends lie over floor in the row
            // below. With middle 56 and reach 48 it spans pixels 32 to 79; if cell 4 is wall,
            // reach 32 still ends at 71 in that cell, and 16 fits with 48 to 63.
            while (reach > 0 && (IsWall((middle - reach / 2) / 16, y + 1) || IsWall((middle + reach / 2 - 1) / 16, y + 1)))
                reach -= 16;
            if (reach > 0)
                board.Lay(Firelight(reach), middle - reach / 2, (y + 1) * 16);
        }
        foreach (var o in map.Objects.Where(o => o.Kind == "exit"))
        {
            // Exits next to each other in a row share one long mat, hemmed only at its outer ends.
            bool Beside(int dx) => map.Objects.Exists(other => other.Kind == "exit" && (other.X, other.Y) == (o.X + dx, o.Y));
            board.Lay(mats[(Beside(-1) ? 1 : 0) + (Beside(1) ? 2 : 0)], o.X * 16, o.Y * 16);
        }
        board.Furnish(surface, things);
        return board;
    }

    /// <summary>A wall from above: an edge towards every open neighbour, corners too.</summary>
    static Picture Top(int open) => Picture.Paint(16, 16, (x, y) =>
        {
            // Distance to the nearest open side, 99 if there is none. A side neighbour measures
            // along one axis; a corner takes the larger of two, which gives a square corner. With
            // only the right side open, column 15 is 0, column 14 is 1, and from column 10
            // leftwards all is 'k'.
            int d = 99;
            for (int i = 0; i < 8; i++)
                if ((open >> i & 1) == 1)
                    d = Math.Min(
                        d,
                        Math.Max(
                            Rim.Around[i].X switch
                            {
                                1 => 15 - x,
                                -1 => x,
                                _ => 0,
                            },
                            Rim.Around[i].Y switch
                            {
                                1 => 15 - y,
                                -1 => y,
                                _ => 0,
                            }
                        )
                    );
            return d == 0 ? 'q'
                : d < 4
                    ? d == 1 ? 't'
                        : 's'
                : d == 4 ? 'q'
                : 'k';
        });

    /// <summary>Plaster above, wood below.</summary>
    static Picture Plaster() => Picture.Paint(16, 32, (x, y) => y switch
            {
                < 2 => 'q',
                2 => 't',
                < 5 => 's',
                5 => 'r',
                < 8 => 'c',
                < 19 => x == 3 && y % 4 == 1 || x == 11 && y % 4 == 3 ? 'c' : 'd',
                19 => 'q',
                20 => 'u',
                < 29 => (x % 8) switch
                {
                    7 => 'q',
                    0 => 't',
                    6 => 'r',
                    _ => 's',
                },
                29 => 't',
                30 => 'r',
                _ => 'q',
            });

    /// <summary>"wallpaper no" above the grids: stripes and small flowers in two tones.</summary>
    static Picture Papered(string tones) =>
        Plaster()
            .Map(
                (x, y, c) =>
                    y is < 6 or > 18 || c is not ('c' or 'd') ? c
                    : y < 8 || x % 8 == 0 ? tones[0]
                    : (x % 8, y % 6) is (4, 1) or (3, 2) or (5, 2) or (4, 3) ? tones[0]
                    : tones[1]
            );

    static Picture Stone() => Picture.Paint(16, 32, (x, y) =>
        {
            // Courses are six pixels high and stones eight wide, each course shifted by five. In
            // row 1 the joint falls on x = 3, since 3 + 5 is 8. The cell is two stones wide, so
            // joints meet those of the next cell.
            int row = y / 6,
                u = (x + row * 5) % 8;
            return y < 2 || y == 31 ? 'K'
                : y % 6 == 5 || u == 0 ? '1'
                : y % 6 == 0 || u == 1 ? '3'
                : (row + (x + row * 5) / 8) % 3 == 0 ? 'x'
                : '2';
        });

    /// <summary>Where one wipes one's feet on the way out.</summary>
    static Picture Mat(bool ends, bool endsRight) => Picture.Paint(16, 16, (x, y) =>
        {
            // A side without a hem counts as 9 away. The vertical distance is 5 at most, so that
            // side never decides and the pattern runs out to the cell's edge.
            int side = Math.Min(ends ? x - 1 : 9, endsRight ? 14 - x : 9),
                d = Math.Min(side, Math.Min(y - 3, 13 - y));
            return d < 0 ? Palette.Clear
                : d == 0 ? 'f'
                : d == 1 ? 'i'
                : d == 3 || (x + y) % 4 == 0 ? 'g'
                : 'h';
        });

    static Picture Boards() => Picture.Paint(32, 32, (x, y) =>
        {
            // Four rows of boards, each shifted 13 pixels against the one above; u is the place
            // along a board and wraps at 32, so the picture repeats sideways. The butt joint, u =
            // 0, falls on x = 0, 19, 6 and 25.
            int row = y / 8,
                u = (x + row * 13) % 32,
                v = y % 8;
            if (v == 7)
                return u % 16 < 3 ? 'r' : 's';
            if (u == 0 || u is 2 or 30 && v == 3)
                return 'r';
            if (v == 0 && u < 20)
                return 'S';
            return v == 4 && u is > 8 and < 14 || v == 3 && u is > 19 and < 26 ? 's' : 't';
        });

    /// <summary>
    /// Both diagonals repeat every 16 pixels, so the lines join across the picture's edges; 'H'
    /// marks the middle of each lozenge between them.
    /// </summary>
    static Picture Carpet() => Picture.Paint(32, 32, (x, y) => (x + y) % 16 == 0 || (x - y + 32) % 16 == 0 ? 'C'
            : (x % 16, y % 16) is (8, 0) or (0, 8) ? 'H'
            : 'B');
}
