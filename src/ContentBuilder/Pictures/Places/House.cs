/*
 * Paints a whole house from one row of a table, and can set a finished house picture on piles over
 * water. The constructor turns the row into pixels and choices, then Paint lays shadow, wall,
 * roof, openings and ornaments over one another; each layer covers the former, so their order
 * counts. WallAt and RoofAt name the letter of a single pixel, and both depend on Front, the line
 * where roof and wall meet. Afloat needs no House object, only a picture whose walls end three
 * rows above its bottom, as Paint leaves them.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>
/// The table's form column is parsed by these names in any case, so renaming a member changes which
/// rows can be read. Front shows its gable to the viewer; the others show the long side of the
/// roof.
/// </summary>
enum Form
{
    Hip,
    Front,
    Thatch,
    Ridge,
}

/// <summary>A house is painted whole, in periods of 8 and 16, and cut into cells afterwards: equal cells fall together.</summary>
sealed class House
{
    readonly Drawings parts;
    const int Floor = 24;
    /// <summary>
    /// W and H are in pixels, 16 to a cell; doorCell counts cells from the left, beginning with 0.
    /// </summary>
    readonly int cells,
        W,
        H,
        doorCell,
        floors;
    readonly Form form;
    /// <summary>
    /// Roof is a row of letters used by index: 0 for edges, higher ones for the tones of the tiles.
    /// Course needs at least four letters and Dormer five; only RoofAt's own lookups clamp the
    /// index.
    /// </summary>
    readonly string wall,
        roof;
    readonly Sheet.Row row;
    readonly int open;

    /// <param name="row">A line of houses.csv.</param>
    /// <param name="parts">Doors, windows and signs.</param>
    /// <param name="open">How far the door is open, a stage of <see cref="DoorLeaf"/>.</param>
    public House(Sheet.Row row, Drawings parts, int open)
    {
        (this.row, this.parts, this.open) = (row, parts, open);
        (cells, doorCell, floors, form) = (
            int.Parse(row["cells"]),
            int.Parse(row["door_cell"]),
            int.Parse(row["floors"]),
            Enum.Parse<Form>(row["form"], ignoreCase: true)
        );
        (W, H, wall, roof) = (cells * 16, int.Parse(row["rows"]) * 16, row["wall"], row["roof"]);
    }

    /// <summary>
    /// The eave leaves 30 rows for the ground floor and 24 for each further one: H = 80 with two
    /// floors gives 26. The table's rows must be enough to keep it below the top of the roof.
    /// </summary>
    int Eave => H - 30 - (floors - 1) * Floor;

    /// <summary>
    /// An empty cell in the table means the usual part.
    /// </summary>
    Picture Part(string column, string usual) => parts[row[column] is { Length: > 0 } name ? name : usual];

    public Picture Paint()
    {
        // Sixteen pixels wider than the house, for the shadow on the ground at its right.
        var p = new Picture(W + 16, H);
        // The shadow grows by a pixel per row up to 12. It comes first, so that the wall covers
        // its left edge.
        for (int y = 0; y < 26; y++)
            p.Fill(W - 4, H - 26 + y, Math.Min(12, 2 + y), 1, '_');
        p.Fill(6, H - 2, W, 2, '_');
        // Walls stand 3 pixels in from both sides, so the roof juts out over them.
        for (int y = 0; y < H - 2; y++)
        for (int x = 3; x < W - 3; x++)
            if (y >= Front(x))
                p[x, y] = WallAt(x, y);
        for (int y = 0; y < H; y++)
        for (int x = 0; x < W; x++)
            if (RoofAt(x, y) is not Palette.Clear and var c)
                p[x, y] = c;
        // The roof's shadow follows its lower edge, also along a gable. Doors and windows are
        // drawn after it.
        var shadow = new Picture(1, 3, '_');
        for (int x = 3; x < W - 3; x++)
            p.Draw(shadow, x, Front(x));

        // Tones are replaced letter by letter; an entry without exactly three letters leaves the
        // door as it is drawn.
        Picture door = Part("door", "door").Recolour("tsr", row["door_tones"] is { Length: 3 } tones ? tones : "tsr"),
            window = Part("window", "window").Recolour("XY", row["shutters"]);
        p.Draw(DoorLeaf.Open(door, open), doorCell * 16 + 8 - door.Width / 2, H - 1 - door.Height);
        // Houses of more than three cells have no windows in their outermost cells.
        for (int floor = 0; floor < floors; floor++)
        for (int c = cells > 3 ? 1 : 0; c < (cells > 3 ? cells - 1 : cells); c++)
        {
            int bottom = H - 11 - floor * Floor;
            // On the ground floor a window is left out if it would touch the door: with widths
            // that sum to 34, the limit of 17 removes the cells on both sides as well. On a gable
            // the door's column stays free higher up too.
            if (
                floor == 0 && Math.Abs(c - doorCell) * 16 < (door.Width + window.Width) / 2
                || floor > 0 && form == Form.Front && c == doorCell
            )
                continue;
            // Keeps windows 7 pixels away from the ends of the house, clear of the corner beams.
            // The house must be wide enough for that, or Clamp throws.
            int middle = Math.Clamp(c * 16 + 8, 7 + window.Width / 2, W - 7 - window.Width / 2);
            p.Draw(window, middle - window.Width / 2, bottom - window.Height);
            if (row["flowers"] is { Length: 2 } flowers)
                p.Draw(parts["window_box"].Recolour("XY", flowers), c * 16 + 3, bottom - 3);
        }
        if (row["awning"] is { Length: 2 } cloth)
            Awning(p, H - 32, cloth);
        // A gable carries a round window where the other forms have a chimney.
        if (form == Form.Front)
            p.Draw(parts["round_window"], W / 2 - 5, Eave - 11);
        else
            Chimney(p, W - 26, form == Form.Thatch ? 3 : 0);
        int dormers = row["dormers"] is { Length: > 0 } count ? int.Parse(count) : 0;
        // Dormers are spread evenly from 20 to W - 52: two on a house 112 wide begin at 20 and 60.
        // Max avoids a division by zero for a single one, which stands at 20.
        for (int i = 0; i < dormers; i++)
            Dormer(p, 20 + i * (W - 72) / Math.Max(1, dormers - 1), Eave - 24);
        if (row["sign"] is { Length: > 0 } sign)
            p.Draw(parts[sign], doorCell * 16, H - 24 - door.Height / 2);
        return p;
    }

    /// <summary>The line where the roof ends and the wall begins.</summary>
    int Front(int x) => form == Form.Front ? (int)(Eave + 4 - 26 * (1 - Math.Abs(x + .5 - W / 2.0) / (W / 2.0))) : Eave;

    char RoofAt(int x, int y)
    {
        int end = Front(x);
        char At(int i) => roof[Math.Clamp(i, 0, roof.Length - 1)];
        if (form == Form.Front)
        { // two slopes, seen from the gable: courses run along the front edge
            // Depth counts rows up from the front edge, and every column is equally deep, so the
            // far edge repeats the slant of the gable. At the middle it always reaches row 2,
            // however high the house is.
            int depth = end - y,
                back = Eave - 24;
            if (depth <= 0 || depth > back)
                return Palette.Clear;
            bool left = x < W / 2;
            if (depth == back || x == 0 || x == W - 1)
                return At(0);
            // A board of three rows follows the front edge, closed off by a dark line at depth 4.
            if (depth <= 3)
                return depth == 1 ? At(0) : (depth == 3 ? 'u' : 't');
            if (depth == 4)
                return At(0);
            if (x == W / 2 || x == W / 2 - 1)
                return At(left ? 4 : 3);
            // Courses are 6 rows deep, and every other one is shifted by half of the 8 pixel tile.
            int v = (depth - 5) % 6,
                row = (depth - 5) / 6;
            int u = (x + row % 2 * 4) % 8,
                tone = left ? 2 : 1; // plain courses: round tiles would shear
            return At(
                v == 5 || u == 7 && v > 2 ? tone - 1
                : v < 2 && u < 4 && left && Grounds.Hash((x + row % 2 * 4) / 8, row, 4) % 3 == 0 ? 3
                : tone
            );
        }
        int top = form == Form.Thatch ? 5 : 4;
        double t = (y - top) / (double)(Eave - top);
        // How many pixels are missing at each end of a row. A hip loses 15 at the top and 7.5
        // halfway down; thatch is rounded quickly over its first quarter, and the rest are nearly
        // straight.
        double cut = form switch
        {
            Form.Hip => 15 * (1 - t),
            Form.Thatch => t < .28 ? 7 - t * 18 : 2 - t * 2,
            _ => 3 * (1 - t),
        };
        if (y < top || y > Eave || x < cut || x >= W - cut)
            return Palette.Clear;
        bool edge = x < cut + 1 || x >= W - cut - 1 || y == top || y == Eave;
        if (edge)
            return At(0);
        if (form == Form.Thatch)
        {
            // straw: strokes of 6 to 9 pixels, two laps with a ragged edge, a bound ridge
            int fray = Grounds.Hash(x / 2, 7) % 3,
                lap = (y - top - 8) % 15,
                stroke = Grounds.Hash(x, (y + Grounds.Hash(x, 3) % 8) / 8) % 7;
            // These tests go from the edges to the field: ragged eave, bound ridge, shadow of a
            // lap, and only then loose straw.
            if (y > Eave - 3 - fray)
                return At(stroke < 3 ? 0 : 1);
            if (y < top + 7)
                return At(
                    y == top + 6 ? 1
                    : (x + y) % 8 == 0 || (x - y + 64) % 8 == 0 ? 2
                    : y == top + 1 ? 4
                    : 3
                );
            // The shadow is one to three rows high, by the fray of the column, and always ends on
            // the same row of the lap.
            if (lap >= 13 - fray && lap < 14)
                return At(1);
            return At(
                stroke == 0 ? 1
                : stroke == 1 || lap < 2 && stroke < 4 ? 3
                : 2
            );
        }
        if (y <= top + 3)
            return y == top + 3
                ? At(1)
                : At(
                    x % 8 == 0 ? 1
                    : y == top + 1 ? 4
                    : 3
                );
        // The left rim catches light and the right one lies in shade, as on the walls.
        if (x < cut + 3)
            return At(x < cut + 2 ? 4 : 3);
        if (x >= W - cut - 3)
            return At(1);
        return Course(x, (y - top - 4) % 6, (y - top - 4) / 6, 2);
    }

    // round tiles: each row ends in a chain of bows, the next row is shifted by half a tile
    static readonly int[] bow = [2, 3, 4, 5, 5, 4, 3, 2];

    /// <summary>
    /// The dark bow falls on row edge of the course: x = 10 in row 1 gives u = 6 and an edge of 4,
    /// so v = 4 is dark.
    /// </summary>
    char Course(int x, int v, int row, int tone)
    {
        int u = (x + row % 2 * 4) % 8,
            edge = bow[u];
        // About three of four tiles shine just above their bow. The remainders by 4 make this
        // pattern repeat after 32 pixels and four courses, which keeps the number of different
        // cells small.
        bool lit = u is > 0 and < 4 && v == edge - 1 && Grounds.Hash((x + row % 2 * 4) / 8 % 4, row % 4, 4) % 4 != 0;
        return roof[
            v == edge ? tone - 1
            : lit ? tone + 1
            : tone
        ];
    }

    char WallAt(int x, int y)
    {
        bool left = x == 3,
            right = x == W - 4;
        // Counted up from the foot of the wall, so plinth and beams keep their place whatever the
        // height of the house.
        int v = H - 3 - y;
        if (left || right || v == 0)
            return 'q';
        // Rows 1 to 4 are a stone plinth under every kind of wall, so the patterns below never see
        // a v under 5.
        if (v < 5)
            return (
                v == 4 ? '4'
                : (x + (v > 2 ? 4 : 0)) % 8 == 0 || v == 2 ? '1'
                : x > W - 12 ? '2'
                : '3'
            );
        switch (wall)
        {
            case "stone":
                // Courses 5 rows high of blocks 10 long, each shifted by half a block against the
                // one below.
                int r = v / 5,
                    u = (x + r * 5) % 10;
                return v % 5 == 0 || u == 0 ? '2'
                    : v % 5 == 4 || u == 1 ? '4'
                    : x > W - 12 ? 'x'
                    : '3';
            case "wood":
                return v % 4 == 0 ? 'r'
                    : v % 4 == 3 ? 't'
                    : x > W - 12 ? 'r'
                    : 's';
            // Any other name in the table gives plaster between beams: upright ones at both ends
            // and level ones at two heights.
            default:
                bool beam = x < 7 || x > W - 8 || v is 5 or 6 || v is 27 or 28;
                if (beam)
                    return x == 4 || v == 6 || v == 28 ? 's' : 'r';
                return x > W - 14 ? 'd' : 'e';
        }
    }

    static void Chimney(Picture p, int x, int y)
    {
        p.Fill(x, y, 11, 17, 'q').Fill(x - 1, y, 13, 4, 'q').Fill(x, y + 1, 11, 2, '4').Fill(x + 8, y + 1, 3, 2, '3');
        // Bricks are 6 pixels long in courses of 4 rows; the shift of 3 puts each joint over the
        // middle of a brick.
        for (int j = 4; j < 16; j++)
        for (int i = 1; i < 10; i++)
            p[x + i, y + j] =
                j % 4 == 3 || (i + j / 4 * 3) % 6 == 0 ? '1'
                : i > 6 ? '2'
                : '3';
    }

    /// <summary>Striped cloth over the front; its hem hangs in bows.</summary>
    void Awning(Picture p, int y, string cloth)
    {
        // Stripes are 6 pixels wide. The outer two columns of each are a row shorter, which makes
        // the bows, and the last row of every column is the dark hem.
        for (int x = 1; x < W - 1; x++)
        for (int j = 0; j < 10 + (x % 6 is 0 or 5 ? 0 : 1); j++)
            p[x, y + j] =
                j == 0 || x == 1 || x == W - 2 || j == 9 + (x % 6 is 0 or 5 ? 0 : 1) ? 'q'
                : x / 6 % 2 == 0 ? cloth[j < 7 ? 0 : 1]
                : j < 7 ? '5'
                : '4';
        for (int x = 3; x < W - 3; x++)
            p.Draw(new Picture(1, 3, '_'), x, y + 11);
    }

    void Dormer(Picture p, int x, int y)
    {
        // The gable widens by a pixel on each side per row. At j = 5 the distances 6 and 7 are
        // edge, 3 to 5 roof, and 0 to 2 wall.
        for (int j = 0; j < 10; j++)
        for (int i = -j - 2; i <= j + 2; i++)
            p[x + 8 + i, y + j] =
                Math.Abs(i) > j ? roof[0]
                : Math.Abs(i) > j - 3 ? roof[i < 0 ? 4 : 2]
                : 'e';
        p.Fill(x, y + 9, 17, 10, 'q')
            .Fill(x + 1, y + 9, 15, 9, 'e')
            .Fill(x + 4, y + 8, 9, 9, 'r')
            .Fill(x + 5, y + 9, 3, 7, 'z')
            .Fill(x + 9, y + 9, 3, 7, 'Z');
    }

    /// <summary>
    /// Rows added below the house, so a floating picture is higher than the one it was made from.
    /// </summary>
    const int Piles = 10;

    /// <summary>The same house over water: it stands on piles, with foam round them, and steps lead up to its door.</summary>
    public static Picture Afloat(Picture house, int doorCell)
    {
        // The lowest row of the walls; its outermost opaque pixels tell how wide the platform must
        // be. That row needs at least one opaque pixel, or the search runs off the picture.
        int foot = house.Height - 3,
            left = 0,
            right = house.Width - 1;
        while (Palette.Alpha(house[left, foot]) < 255)
            left++;
        while (Palette.Alpha(house[right, foot]) < 255)
            right--;
        // Half-transparent pixels are dropped, and with them the shadow the house cast on dry
        // ground.
        var p = new Picture(house.Width, house.Height + Piles).Draw(
            house.Map((_, _, c) => Palette.Alpha(c) < 255 ? Palette.Clear : c),
            0,
            0
        );
        int beam = foot + 1,
            water = p.Height - 1;
        p.Fill(left, beam, right - left + 1, 3, 'q').Fill(left + 1, beam + 1, right - left - 1, 1, 's');
        p.Fill(left + 1, beam + 3, right - left - 1, water - beam - 3, 'l'); // nobody has ever seen what is under there
        // Foam comes in pieces of three pixels; one in five is missing, and some lie a row higher.
        for (int x = left; x <= right; x++)
            if (Grounds.Hash(x / 3, 6) % 5 is var foam and < 4)
                p[x, water - (foam == 0 ? 1 : 0)] = foam < 2 ? 'p' : 'o';
        // The first pile stands at the left edge and the last ends at the right one. From 3 to 60
        // there are five, at 3, 16, 30, 43 and 57. The walls must be at least 14 pixels apart, or
        // this divides by zero.
        for (int i = 0, piles = (right - left) / 14; i <= piles; i++)
        {
            int x = left + (right - left - 3) * i / piles;
            p.Fill(x, beam + 3, 4, water - beam - 3, 'q')
                .Fill(x + 1, beam + 3, 1, water - beam - 4, 't')
                .Fill(x + 2, beam + 3, 1, water - beam - 4, 's');
            p.Fill(x - 1, water - 1, 6, 1, 'p');
        }
        // Steps are laid last, over beam and piles, 16 pixels wide around the middle of the door's
        // cell and 4 rows each.
        int door = doorCell * Size + Size / 2;
        for (int y = beam; y <= water; y++)
            p.Fill(
                    door - 8,
                    y,
                    16,
                    1,
                    ((y - beam) % 4) switch
                    {
                        0 => 'u',
                        3 => 'q',
                        _ => 't',
                    }
                )
                .Fill(door - 8, y, 1, 1, 'q')
                .Fill(door + 7, y, 1, 1, 'q');
        return p;
    }

    const int Size = 16;
}
