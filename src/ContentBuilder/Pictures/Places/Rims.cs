namespace ContentBuilder.Pictures.Places;

/// <summary>One ground with its rims: a picture for each way in which four cells can meet, in variants.</summary>
sealed class Rims
{
    readonly Board.Stamp[,] all;
    readonly int variants,
        period;

    /// <param name="variants">Of the full ground; rims have three.</param>
    /// <param name="paint">By mask, variant, frame.</param>
    /// <param name="period">The variants come again after so many cells, a power of two; moving ones soon, since each of their cells is many tiles.</param>
    public Rims(int variants, int frames, Func<int, int, int, Picture> paint, bool isWater = false, int period = 8)
    {
        (all, this.variants, this.period) = (new Board.Stamp[16, Math.Max(3, variants)], variants, period);
        for (int mask = 1; mask <= Rim.Full; mask++)
        for (int v = 0; v < (mask == Rim.Full ? variants : 3); v++)
            all[mask, v] = new([.. Enumerable.Range(0, frames).Select(f => paint(mask, v, f))]) { IsWater = isWater };
    }

    readonly Func<Border, int, Picture>? wanders;
    readonly double reach;
    readonly bool isWater;
    readonly int frames;

    /// <summary>A ground whose border wanders off the cells.</summary>
    /// <param name="reach">How far it strays at most, in cells.</param>
    /// <param name="paint">By border and frame.</param>
    public Rims(int variants, int frames, double reach, Func<Border, int, Picture> paint, bool isWater = false)
        : this(variants, frames, (m, v, f) => paint(new(m, v), f), isWater) =>
        (this.reach, wanders, this.frames, this.isWater) = (reach, paint, frames, isWater);

    /// <summary>Its border wanders and has no steps.</summary>
    public bool IsRounded { get; init; }

    /// <summary>Water that leaves a dry place for the feet on every cell of land.</summary>
    public bool SparesFeet { get; init; }

    /// <summary>Water is deep where no land is near: two cells in a bay, three off a cape, so that the line swings more softly than the coast.</summary>
    public static bool IsOffshore(Func<int, int, bool> isWet, int x, int y)
    {
        const int far = 3;
        double near = 6 + 3.4 * Math.Sin(x * .83 + y * .37) * Math.Cos(y * .61 - x * .22);
        for (int dy = -far; dy <= far; dy++)
        for (int dx = -far; dx <= far; dx++)
            if (dx * dx + dy * dy <= near && !isWet(x + dx, y + dy))
                return false;
        return true;
    }

    /// <summary>Lays this ground wherever "has" says so. Cells of null are hidden below something else: there the ground goes on as beside them.</summary>
    /// <param name="full">Where the full ground is wanted, if not everywhere.</param>
    /// <param name="columns">Lets two patterns take turns.</param>
    public void Lay(Board board, Func<int, int, bool?> has, Func<int, int, bool>? full = null, Func<int, bool>? columns = null)
    {
        int Mask(int x, int y) => Rim.Mask(has, x, y);
        double needs = isWater ? .57 : .5; // water leaves capes to those who walk there
        var firm = new Dictionary<(int X, int Y), double>();
        RoundedBorder Rounded(int x, int y) => new(has, Mask, x, y, reach, needs, firm);
        if (SparesFeet)
            Firm(board, has, Rounded, firm);
        for (int y = -1; y < board.Height; y++)
        for (int x = -1; x < board.Width; x++)
        {
            if (columns?.Invoke(x) == false)
                continue;
            int mask = Mask(x, y);
            if (wanders != null && Rim.Around.Any(o => Mask(x + o.X, y + o.Y) != mask))
            {
                var border = IsRounded ? Rounded(x, y) : new WanderingBorder(Mask, x, y, reach);
                board.Lay(Piece(border), x * 16 + 8, y * 16 + 8);
                continue;
            }
            if (mask == 0 || mask == Rim.Full && full?.Invoke(x, y) == false)
                continue;
            board.Lay(
                all[mask, Grounds.Hash(x & period - 1, y & period - 1, 1) % (mask == Rim.Full ? variants : 3)],
                x * 16 + 8,
                y * 16 + 8
            );
        }
    }

    /// <summary>Land whose feet would be wet counts for more and more, until the shore has moved away from them.</summary>
    static void Firm(Board board, Func<int, int, bool?> has, Func<int, int, Border> at, Dictionary<(int X, int Y), double> firm)
    {
        const int tries = 8,
            feet = 4; // below the middle of the cell, where its rim tile begins
        const double bank = -2;
        var shore = (
            from y in Enumerable.Range(0, board.Height)
            from x in Enumerable.Range(0, board.Width)
            where has(x, y) == false && Rim.Around.Any(o => has(x + o.X, y + o.Y) == true)
            select (X: x, Y: y)
        ).ToArray();
        for (int i = 0; i < tries; i++)
        {
            var wet = Array.FindAll(shore, c => at(c.X, c.Y).At(0, feet).Depth > bank);
            foreach (var cell in wet)
                firm[cell] = firm.GetValueOrDefault(cell, 1) * 1.4;
        }
    }

    Board.Stamp Piece(Border border) => new([.. Enumerable.Range(0, frames).Select(f => wanders!(border, f))]) { IsWater = isWater };
}
