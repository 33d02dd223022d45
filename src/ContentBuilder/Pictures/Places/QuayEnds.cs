namespace ContentBuilder.Pictures.Places;

/// <summary>Where a quay ends to the left or right: a side of stone in the water, drifted sand on the beach.</summary>
static class QuayEnds
{
    /// <summary>A dark course of stones, and foam that breathes against it; lies on the water beside the paving.</summary>
    public static Picture Side(int frame, bool right) => Picture.Paint(16, 16, (column, y) =>
        {
            int x = right ? 15 - column : column,
                foam = 9 - (y / 4 + frame) % 4 / 2;
            return x < foam ? '.'
                : x == foam ? 'o'
                : x < 11 ? 'p'
                : x == 11 ? 'f'
                : x == 15 ? 'k'
                : y % 8 == 7 ? 'K'
                : x == 12 ? 'g'
                : '1';
        });

    /// <summary>What wind and feet carry over the first stones of a paved cell; null if nothing loose lies beside it.</summary>
    /// <param name="isLoose">Sand or earth lies there.</param>
    /// <param name="tones">Of the ground, and where it thins out.</param>
    /// <param name="reach">How far it comes, in pixels: up to twice as far here, not at all there.</param>
    public static Picture? Drift(Func<int, int, bool> isLoose, int left, int top, string tones, double reach)
    {
        bool north = isLoose(left, top - 1),
            east = isLoose(left + 1, top),
            south = isLoose(left, top + 1),
            west = isLoose(left - 1, top);
        if (!(north || east || south || west))
            return null;
        return Picture.Paint(16, 16, (x, y) =>
        {
            int off = Math.Min(Math.Min(north ? y : 16, east ? 15 - x : 16), Math.Min(south ? 15 - y : 16, west ? x : 16));
            double right = left + x / 16.0,
                down = top + y / 16.0,
                edge = reach * (1 + 1.3 * Swell.At(right, down, 4, 75) + .5 * Swell.At(right, down, .8, 76)) - off;
            return edge > 1 ? tones[0]
                : edge > 0 ? tones[1]
                : edge > -4 && off > 0 && Grounds.Hash(x, y, left & 3) % 7 == 0 ? tones[0]
                : '.';
        });
    }
}
