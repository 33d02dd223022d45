/*
 * Chooses what goes on the plain cells of a map and puts it on a Board. The constructor marks the
 * cells to keep free and takes the entries marked Surface.Strewn out of surface.Things, so whoever
 * reads that list later no longer finds them. Lay(Board) then sets the patches of Farmland first
 * and fills the cells between them one by one. Choices come from Grounds.Hash and Swell with fixed
 * seeds, not from a random generator. One instance can lay several boards in turn but not at once,
 * as they share here and stamps.
 */
using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>
/// Lone trees, bushes, stones and flowers on open land. They stand in company: before woods and along mountains more than in the open. Nobody is stopped by them,
/// and they keep away from roads, entrances and whatever somebody is to find.
/// </summary>
sealed class Strewn
{
    readonly Surface surface;
    readonly bool[,] taken;
    /// <summary>
    /// Cells in wanted lean to a tree whatever chance says; those in occupied are the objects' own
    /// and stay bare even of tufts.
    /// </summary>
    readonly HashSet<(int X, int Y)> wanted = [],
        occupied;
    readonly Dictionary<(Picture, int), Board.Stamp> stamps = [];
    readonly Board.Stamp[] farmed = [.. Farmland.All.Select(p => new Board.Stamp(p))];
    readonly HashSet<(int X, int Y)> here = []; // what is farmed

    public Strewn(MapFile map, Surface surface)
    {
        this.surface = surface;
        taken = new bool[surface.Width, surface.Height];
        occupied = [.. map.Objects.Select(o => (o.X, o.Y))];
        foreach (var (x, y) in occupied)
            Keep(x, y, 1);
        // A thing keeps at least three cells of width free: with a Width of 1 at x = 10, i runs to
        // 2 and Keep takes columns 9 to 13.
        foreach (var (entry, x, y) in surface.Things)
            if (entry.Words.ContainsKey(Surface.Strewn))
                wanted.Add((x, y));
            else
                for (int i = 0; i < Math.Max(entry.Width, 3); i++)
                    Keep(x + i, y, 1);
        surface.Things.RemoveAll(t => t.Entry.Words.ContainsKey(Surface.Strewn));
    }

    /// <summary>What is higher than a cell hides the one behind it, so it stays away further in front.</summary>
    void Keep(int x, int y, int around)
    {
        // One row more below than above: around 1 at y = 5 takes rows 4 to 7.
        for (int dy = -around; dy <= around + 1; dy++)
        for (int dx = -around; dx <= around; dx++)
            if (x + dx >= 0 && y + dy >= 0 && x + dx < surface.Width && y + dy < surface.Height)
                taken[x + dx, y + dy] = true;
    }

    /// <summary>
    /// Count asks beyond the border too, x = -2 from x = 1 for instance, so the surface must answer
    /// there; null matches no name.
    /// </summary>
    bool Is(int x, int y, string name) => surface[x, y]?.Name == name;

    int Count(int x, int y, int far, string name)
    {
        int count = 0;
        for (int dy = -far; dy <= far; dy++)
        for (int dx = -far; dx <= far; dx++)
            if (Is(x + dx, y + dy, name))
                count++;
        return count;
    }

    bool IsOpen(int x, int y) => x >= 0 && y >= 0 && x < surface.Width && y < surface.Height && !taken[x, y] && Is(x, y, "plain");

    /// <summary>People have been here: a pasture, an orchard or a hedge wherever there is room for it.</summary>
    void Farm(Board board)
    {
        const int apart = 6,
            tries = 5;
        for (int y = 1; y < surface.Height; y += apart)
        for (int x = 1; x < surface.Width; x += apart)
        for (int i = 0; i < tries; i++)
        {
            // Each try has its own seed and so another stamp and shift. The shift of 0 to 5 cells
            // can carry a patch into the next square, which is why here is checked as well as
            // IsOpen.
            int chance = Grounds.Hash(x, y, 81 + i);
            var stamp = farmed[chance % farmed.Length];
            var cells = Below(stamp, x + chance / 64 % apart, y + chance / 512 % apart);
            if (!cells.TrueForAll(c => IsOpen(c.X, c.Y) && !here.Contains(c)))
                continue;
            board.Lay(stamp, cells[0].X * 16, cells[0].Y * 16);
            here.UnionWith(cells);
            break;
        }
    }

    static List<(int X, int Y)> Below(Board.Stamp stamp, int left, int top)
    {
        int width = stamp.Frames[0].Width / 16;
        // Row by row from the top left, so cells[0] is the corner: a stamp of 48 by 32 pixels has
        // 3 * 32 / 16 = 6 cells, and i = 4 is (left + 1, top + 1).
        return [.. Enumerable.Range(0, width * stamp.Frames[0].Height / 16).Select(i => (left + i % width, top + i / width))];
    }

    public void Lay(Board board)
    {
        here.Clear();
        // Has to come before the loop, which leaves out the cells that Farm enters in here.
        Farm(board);
        for (int y = 1; y < surface.Height - 1; y++)
        for (int x = 1; x < surface.Width - 1; x++)
        {
            if (here.Contains((x, y)) || !Is(x, y, "plain"))
                continue;
            if (!taken[x, y])
                Lay(board, x, y);
            else if (!occupied.Contains((x, y)) && Grounds.Hash(x, y, 46) % 5 < 2)
                Flat(board, Grounds.Hash(x, y, 47) % 4 == 0 ? Saplings.Flowers : Saplings.Tufts, x, y, Grounds.Hash(x, y, 42));
        }
    }

    void Lay(Board board, int x, int y)
    {
        int chance = Grounds.Hash(x, y, 41) % 1000,
            kind = Grounds.Hash(x, y, 42);
        bool isByRoad = Count(x, y, 1, "road") + Count(x, y, 1, "bridge") > 0,
            isByWater = Count(x, y, 1, "sea") + Count(x, y, 1, "river") > 0;
        int woods = Count(x, y, 2, "wood"),
            heights = Count(x, y, 3, "mountain") + Count(x, y, 2, "hills");
        double company = Swell.At(x, y, 13, 43);
        // Limits stacked on each other for a chance of 0 to 999. Far from woods and heights, with
        // both swells at 0, they are 12, 46, 58 and 98: 12 trees, 34 bushes, 12 stones and 40
        // flowers in a thousand cells. Eight cells of wood nearby lift trees to 188.
        int trees = (int)(12 + 150 * Math.Max(0, company - .1) + Math.Min(woods, 8) * 22 + Math.Min(heights, 6) * 8),
            bushes = trees + 34 + Math.Min(woods, 6) * 8,
            stones = bushes + 12 + Math.Min(heights, 8) * 12,
            flowers = stones + (int)(40 + 90 * Math.Max(0, Swell.At(x, y, 9, 44)));
        if (wanted.Contains((x, y)))
            chance = chance % Math.Max(trees, 1);
        Picture[] some;
        // A case that is refused falls through to the next: by a road, whatever lies below stones
        // becomes a stone, and by water only tufts are left.
        if (chance < trees && !isByRoad && !isByWater)
            some =
                heights > 2 || Swell.At(x, y, 30, 45) > .45 ? Saplings.Pines
                : kind % 4 == 0 ? Saplings.Slender
                : Saplings.Broad;
        else if (chance < bushes && !isByRoad && !isByWater)
            some = Saplings.Bushes;
        else if (chance < stones && !isByWater)
            some = kind % 9 == 0 && !isByRoad ? Saplings.Stumps : Saplings.Stones;
        else if (chance < flowers && !isByWater)
        {
            Flat(board, Saplings.Flowers, x, y, kind);
            return;
        }
        else
        {
            if (chance % 10 < (isByRoad ? 4 : 2))
                Flat(board, Saplings.Tufts, x, y, kind);
            return;
        }
        Stand(board, some[kind / 16 % some.Length], x, y, kind / 64 % 4);
    }

    /// <param name="place">One of a few within the cell, so that nothing stands in rows.</param>
    void Stand(Board board, Picture picture, int x, int y, int place)
    {
        // The shift is drawn into the stamp, so place belongs to its key. The frame is three cells
        // wide and laid from x - 1, which puts the plant's own cell in the middle.
        var (right, down) = new[] { (-3, -5), (3, 0), (1, -3), (-1, 2) }[place];
        if (!stamps.TryGetValue((picture, place), out var stamp))
            stamps[(picture, place)] = stamp = new(new Picture(48, 48).Draw(picture, 8 + right, 16 + down));
        board.Stand(stamp, x - 1, y, hides: false);
    }

    void Flat(Board board, Picture[] some, int x, int y, int kind)
    {
        var picture = some[kind / 16 % some.Length];
        // Shares the cache with Stand under place 0, so no picture may go through both: Stand's
        // stamps have a frame around them.
        if (!stamps.TryGetValue((picture, 0), out var stamp))
            stamps[(picture, 0)] = stamp = new(picture);
        // Moves by 0 or 4 pixels across and 1, 4 or 7 down; a kind of 200 gives 4 and 4.
        board.Lay(stamp, x * 16 + kind / 64 % 2 * 4, y * 16 + 1 + kind / 128 % 3 * 3);
    }
}
