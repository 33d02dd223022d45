namespace ContentBuilder.Fonts;

/// <summary>The lines around the ink of a letter, corner by corner, with the ink to their right; y up from the line that letters stand on.</summary>
static class Outline
{
    static readonly (int X, int Y)[] ways = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    public static List<List<(int X, int Y)>> Of(DotLetter letter)
    {
        var borders = new SortedSet<(int Y, int X, int Way)>(); // from where, and whereto: up, right, down, left
        for (int y = letter.Bottom; y < letter.Top; y++)
        for (int x = 0; x < letter.Width; x++)
        {
            if (!letter.Has(x, y))
                continue;
            if (!letter.Has(x - 1, y))
                borders.Add((y, x, 0));
            if (!letter.Has(x, y + 1))
                borders.Add((y + 1, x, 1));
            if (!letter.Has(x + 1, y))
                borders.Add((y + 1, x + 1, 2));
            if (!letter.Has(x, y - 1))
                borders.Add((y, x + 1, 3));
        }
        var contours = new List<List<(int, int)>>();
        while (borders.Count > 0)
        {
            var contour = new List<(int, int)>();
            var (y, x, way) = borders.Min; // goes up from the lowest corner at the left, so it begins with a turn
            int before = -1;
            while (borders.Remove((y, x, way)))
            {
                if (way != before)
                    contour.Add((x + letter.Left, y));
                (x, y, before) = (x + ways[way].X, y + ways[way].Y, way);
                // Where two dots only touch, the border keeps to the same one.
                int right = (before + 1) % 4;
                way =
                    borders.Contains((y, x, right)) ? right
                    : borders.Contains((y, x, before)) ? before
                    : (before + 3) % 4;
            }
            contours.Add(contour);
        }
        return contours;
    }
}
