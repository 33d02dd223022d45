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

    /// <summary>Sand that the wind has carried over the first stones.</summary>
    public static Picture Drift(int variant, bool right) => Picture.Paint(16, 16, (column, y) =>
        {
            int x = right ? 15 - column : column;
            double reach = 6 + 2.5 * variant * Math.Sin(Math.PI * y / 16) + Math.Sin(Math.PI * y / 4);
            return x < reach - 1 ? 'u'
                : x < reach ? 'S'
                : x < reach + 5 && Grounds.Hash(x, y, variant) % 6 == 0 ? 'u'
                : '.';
        });
}
