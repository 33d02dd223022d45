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
sealed class WanderingBorder(Func<int, int, int> masks, int left, int top, double reach)
    : Border(masks(left, top), Grounds.Hash(left & 7, top & 7, 1))
{
    const int seed = 71;
    readonly double bend = 16 * reach; // shorter ones would fold the border

    public override (double Depth, double Down, double Steepness) At(int x, int y)
    {
        double right = left + (x + .5) / 16,
            down = top + (y + .5) / 16,
            u = right + reach * Stray(right, down, seed),
            v = down + reach * Stray(right, down, seed + 1);
        int column = (int)Math.Floor(u),
            row = (int)Math.Floor(v),
            mask = masks(column, row);
        (u, v) = (u - column, v - row);
        return (Rim.At(mask, u, v, Rim.Even), Rim.Down(mask, u, v), Rim.Steepness(mask, u, v));
    }

    double Stray(double x, double y, int seed) =>
        Math.Clamp(1.5 * Swell.At(x, y, bend, seed) + .3 * Swell.At(x, y, bend / 3, seed + 2), -1, 1);
}
