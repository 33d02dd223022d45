/*
 * Paints an outdoor map onto a Board from the bottom up, so the order of the calls in Paint
 * decides what covers what. Grounds that cross cell borders come first: grass, beach, sea, deep
 * water, path. A pass cell by cell then adds quay walls, legs, decks and paving; the sky, the
 * furniture and the things of the upper grid follow. The local functions decide by the names of
 * cells, and the fields hold tiles that Paint reads but does not change.
 */
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>Towns and shores: grass, trodden paths, paving, sand, piers and the sea, with whatever stands there.</summary>
sealed class Outdoors : IPainter
{
    public string Look => "outdoors";

    static Board.Stamp[] Stamps(IEnumerable<Picture> pictures) => [.. pictures.Select(p => new Board.Stamp(p))];

    readonly Board.Stamp[] grass = Stamps(Grounds.Grass),
        pier = Stamps(Enumerable.Range(0, 8).Select(Grounds.Pier)),
        legs = Stamps(Enumerable.Range(0, 16).Select(Grounds.PierLegs));
    readonly Pattern slabs = new(Grounds.Paving);
    readonly Board.Stamp[] curbs = Stamps(Enumerable.Range(0, 16).Select(Grounds.Curb));
    readonly Board.Stamp quay = new([.. Enumerable.Range(0, 4).Select(Grounds.Wall)]),
        quayLeft = new([.. Enumerable.Range(0, 4).Select(f => QuayEnds.Side(f, right: false))]),
        quayRight = new([.. Enumerable.Range(0, 4).Select(f => QuayEnds.Side(f, right: true))]);
    readonly Rims path = new(5, 1, .42, (border, _) => Grounds.Path(border)) { IsRounded = true },
        beach = new(6, 1, .4, (border, _) => Grounds.Beach(border)) { IsRounded = true },
        sea = new(6, 4, .4, (border, frame) => Grounds.Sea(border, frame), isWater: true) { IsRounded = true, SparesFeet = true },
        deep = new(6, 4, .95, Grounds.Deep, isWater: true) { IsRounded = true };

    public IPaintedMap Paint(MapFile map, Legend legend, Things things)
    {
        var surface = new Surface(map, legend, "ground");
        var worn = Stamps(new[] { "weeds", "crack", "drain", "puddle", "crack", "weeds" }.Select(n => things.Find("paving_" + n)!));
        var board = new Board(surface.Width, surface.Height);
        var upper = map.Grid("upper") is null ? null : new Surface(map, legend, "upper");
        string At(int x, int y) => surface[x, y]?.Name ?? "";
        bool IsBridge(int x, int y) => upper?[x, y]?.Name == "pier"; // one walks below it, too
        (string From, string To, int Length) Deck(int x, int y, int right, int down) // what it lies between
        {
            int from = 0,
                to = 0;
            // Both walks count the cell itself, so Length is the run plus one: a lone pier cell
            // gives 1 + 1 = 2, a deck three cells wide gives 4. On a cell that is no pier both
            // stay 0.
            while (At(x - from * right, y - from * down) == "pier")
                from++;
            while (At(x + to * right, y + to * down) == "pier")
                to++;
            return (At(x - from * right, y - from * down), At(x + to * right, y + to * down), from + to);
        }
        bool IsOnLand(int x, int y) // where a jetty or a bridge begins
        {
            static bool IsDry(string ground) => ground is not ("sea" or "");
            var across = Deck(x, y, 1, 0);
            var along = Deck(x, y, 0, 1);
            // Either a deck at most three cells wide, dry on both sides and without sea above, or
            // one that runs up and down between sand or grass.
            return At(x, y - 1) != "sea" && IsDry(across.From) && IsDry(across.To) && across.Length <= 4
                || along is { From: "sand" or "grass", To: "sand" or "grass" };
        }
        // Sea goes on below the sky and below decks that are not on land, so that no shore forms
        // there.
        bool Wet(int x, int y) => At(x, y) is "sea" or "sky" || At(x, y) == "pier" && !IsOnLand(x, y);
        bool IsQuay(int x, int y) => At(x, y) == "paving" || At(x, y) == "sea" && At(x, y - 1) == "paving"; // with the wall below it
        // Null makes Rim.Mask take the corner from the cells beside it, so the ground runs on
        // under the slabs instead of ending at them.
        bool? Covered(int x, int y, bool has) => At(x, y) == "paving" ? null : has;

        var doors = surface
            .Things.Select(t => (t.X + things.DoorOf(t.Entry.Words.GetValueOrDefault("picture") ?? t.Entry.Name), t.Y))
            .ToHashSet();
        bool IsAtDoor(int x, int y) => doors.Contains((x, y)) && At(x, y + 1) == "path"; // it goes on below the house

        // Remainders below 40 take the first tile, the others pick from the whole set: 137 gives
        // tile 0, 141 gives 141 % grass.Length.
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            board.Lay(grass[Grounds.Hash(x, y) % 100 < 40 ? 0 : Grounds.Hash(x, y) % grass.Length], x * 16, y * 16);
        board.Lay(new(Grounds.LongGrass(board.Width * 16, board.Height * 16)), 0, 0);
        beach.Lay(board, (x, y) => Covered(x, y, At(x, y) is "sand" or "pier" || Wet(x, y)));
        sea.Lay(board, (x, y) => Covered(x, y, Wet(x, y)));
        deep.Lay(board, (x, y) => Rims.IsOffshore(Wet, x, y));
        path.Lay(board, (x, y) => At(x, y) == "pier" || IsBridge(x, y) ? null : Covered(x, y, At(x, y) == "path" || IsAtDoor(x, y)));
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
        {
            string name = At(x, y),
                above = At(x, y - 1);
            int Open(int px, int py, Func<string, bool> same) =>
                (same(At(px, py - 1)) ? 0 : 1)
                | (same(At(px + 1, py)) ? 0 : 2)
                | (same(At(px, py + 1)) ? 0 : 4)
                | (same(At(px - 1, py)) ? 0 : 8);
            bool IsDeck(int px, int py) => At(px, py) == "pier" || IsBridge(px, py);
            // Ends of the deck: 1 right, 2 below, 4 left. The cell above is not asked, hence eight
            // pier pictures.
            int Beams(int py) => (IsDeck(x + 1, py) ? 0 : 1) | (IsDeck(x, py + 1) ? 0 : 2) | (IsDeck(x - 1, py) ? 0 : 4);
            if (name == "sea" && above == "paving")
                board.Lay(quay, x * 16, y * 16);
            else if (name == "sea" && IsQuay(x + 1, y))
                board.Lay(quayLeft, x * 16, y * 16);
            else if (name == "sea" && IsQuay(x - 1, y))
                board.Lay(quayRight, x * 16, y * 16);
            // The deck above decides its legs. Bit 8 is added in columns 2, 6, 10 and so on if
            // deck lies on both sides: at x = 6, with no deck going on below, 2 | 8 = 10.
            if (name is "sea" or "sand" && above == "pier")
                board.Lay(legs[Beams(y - 1) | (x % 4 == 2 && (Beams(y - 1) & 5) == 0 ? 8 : 0)], x * 16, y * 16);
            if (name == "pier")
                board.Lay(pier[Beams(y)], x * 16, y * 16);
            if (IsBridge(x, y))
                board.Lay(pier[Beams(y)], x * 16, y * 16, "upper");
            else if (IsBridge(x, y - 1))
                board.Lay(legs[0], x * 16, y * 16);
            if (name != "paving")
                continue;
            slabs.Lay(board, x, y);
            if (Grounds.Hash(x, y, 12) % 19 == 0)
                board.Lay(worn[Grounds.Hash(x, y, 13) % worn.Length], x * 16, y * 16);
            // A bit is set for a side without paving, path or pier: sea to the right and below
            // gives 2 | 4 = 6, and 0 lays no curb.
            if (Open(x, y, n => n is "paving" or "path" or "pier") is > 0 and var edge)
                board.Lay(curbs[edge], x * 16, y * 16);
            if (QuayEnds.Drift((i, j) => At(i, j) == "path", x, y, "St", 2.5) is { } earth)
                board.Lay(new(earth), x * 16, y * 16);
            if (QuayEnds.Drift((i, j) => At(i, j) == "sand", x, y, "uS", 6) is { } sand)
                board.Lay(new(sand), x * 16, y * 16);
        }
        // The first column alone is counted, so sky has to begin at the upper left. Three rows
        // give 48: the sky picture ends at 48 - Horizon.Far, where the glow begins.
        int horizon = Enumerable.Range(0, board.Height).TakeWhile(y => At(0, y) == "sky").Count() * 16;
        if (horizon > 0)
        {
            var sky = Horizon.Sky(board.Width * 16);
            board.Lay(new(sky), 0, horizon - Horizon.Far - sky.Height);
            board.Lay(new(Horizon.Glow(board.Width * 16)), 0, horizon - Horizon.Far);
        }
        board.Furnish(surface, things);
        // Things stand on the lower edge of their cell: a picture 48 high in row 5 starts at 96 -
        // 48 = 48. Names without a picture are passed over.
        foreach (var (entry, x, y) in upper?.Things ?? [])
            if (things.Find(entry.Name) is { } picture)
                board.Lay(new(picture), x * 16, (y + 1) * 16 - picture.Height, "upper");
        return board;
    }
}
