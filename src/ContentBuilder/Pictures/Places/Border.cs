namespace ContentBuilder.Pictures.Places;

/// <summary>How a ground ends within one rim tile.</summary>
class Border(int mask, int variant)
{
    public int Variant => variant;
    public bool IsWhole => mask == Rim.Full;

    /// <summary>Pixels from the border, positive inside; whether it faces down (-1 up .. 1 down); how fast the depth grows.</summary>
    public virtual (double Depth, double Down, double Steepness) At(int x, int y) =>
        (Rim.Depth(mask, x, y, variant), Rim.Down(mask, x, y), Rim.Steepness(mask, x, y));
}

/// <summary>
/// A border that leaves the lines between cells for as much as a third of one: nobody has drawn paths and shores with a ruler. Each piece of it is a tile of its own,
/// so it is for places, not for the land from far.
/// </summary>
/// <param name="masks">Of all rim tiles.</param>
/// <param name="left">Which rim tile this is, in cells.</param>
/// <param name="reach">How far it strays at most, in cells.</param>
class WanderingBorder(Func<int, int, int> masks, int left, int top, double reach)
    : Border(masks(left, top), Grounds.Hash(left & 7, top & 7, 1))
{
    const int seed = 71;
    readonly double bend = 16 * reach; // shorter ones would fold the border

    public override (double Depth, double Down, double Steepness) At(int x, int y)
    {
        double right = left + (x + .5) / 16,
            down = top + (y + .5) / 16;
        return At(right + reach * Stray(right, down, seed), down + reach * Stray(right, down, seed + 1));
    }

    /// <summary>How much of the straying is short bends.</summary>
    protected virtual double Fine => .3;

    protected virtual (double Depth, double Down, double Steepness) At(double u, double v)
    {
        int column = (int)Math.Floor(u),
            row = (int)Math.Floor(v),
            mask = masks(column, row);
        (u, v) = (u - column, v - row);
        return (Rim.At(mask, u, v, Rim.Even), Rim.Down(mask, u, v), Rim.Steepness(mask, u, v));
    }

    double Stray(double x, double y, int seed) => Math.Tanh(1.5 * Swell.At(x, y, bend, seed) + Fine * Swell.At(x, y, bend / 3, seed + 2));
}

/// <summary>A wandering border that takes its bends softly, as feet and waves do: a step from one row of cells to the next becomes a curve.</summary>
/// <param name="has">Which cells have the ground; null where it is hidden.</param>
/// <param name="needs">How much of the ground around must be this one.</param>
/// <param name="firm">How much more than others a cell of the other ground counts.</param>
sealed class RoundedBorder(
    Func<int, int, bool?> has,
    Func<int, int, int> masks,
    int left,
    int top,
    double reach,
    double needs,
    IReadOnlyDictionary<(int X, int Y), double> firm
) : WanderingBorder(masks, left, top, reach)
{
    protected override double Fine => .1;

    protected override (double Depth, double Down, double Steepness) At(double u, double v)
    {
        const double step = 1 / 16.0;
        double here = Share(u, v),
            right = (Share(u + step, v) - Share(u - step, v)) / (2 * step),
            down = (Share(u, v + step) - Share(u, v - step)) / (2 * step),
            steepness = Math.Sqrt(right * right + down * down) + .01;
        return ((here - needs) / steepness * 16, -down / steepness, 1); // the depth is the way to the border itself
    }

    /// <summary>How much of the ground around a point is this one, 0 to 1; what is nearer counts more.</summary>
    double Share(double u, double v)
    {
        int column = (int)Math.Floor(u),
            row = (int)Math.Floor(v);
        double own = 0,
            all = 0;
        for (int y = row - 2; y <= row + 3; y++)
        for (int x = column - 2; x <= column + 3; x++)
        {
            if (has(x, y) is not { } isOwn)
                continue;
            double weight = Weight(u - x) * Weight(v - y);
            if (isOwn && IsNarrow(x, y))
                weight *= 3;
            else if (!isOwn && firm.TryGetValue((x, y), out double more))
                weight *= more;
            all += weight;
            own += isOwn ? weight : 0;
        }
        return all > 0 ? own / all : 0;
    }

    /// <summary>One cell between two banks, which would close over it.</summary>
    bool IsNarrow(int x, int y)
    {
        bool IsBank(int x, int y) => has(x, y) == false;
        return IsBank(x - 1, y) && IsBank(x + 1, y) || IsBank(x, y - 1) && IsBank(x, y + 1);
    }

    /// <summary>A soft hill, some three cells to each side.</summary>
    static double Weight(double away)
    {
        away = Math.Abs(away) / 1.4;
        return away >= 2 ? 0
            : away >= 1 ? Math.Pow(2 - away, 3) / 6
            : 2 / 3.0 - away * away + away * away * away / 2;
    }
}
