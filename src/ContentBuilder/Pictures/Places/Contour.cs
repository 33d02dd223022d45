namespace ContentBuilder.Pictures.Places;

/// <summary>
/// A ground in large soft shapes that know nothing of cells: shoals, longer grass. Each piece of its border is a picture of its own, so it is for grounds of one tone.
/// </summary>
/// <param name="inside">The ground where it is whole, in variants.</param>
/// <param name="outside">What lies beyond the border in its cells; Clear leaves what is there.</param>
/// <param name="ragged">How far the border leaves its line, in the measure of the depth.</param>
/// <param name="soft">Over how much depth the ground gives way, dot by dot; 0 for a clear line.</param>
sealed class Contour(Board.Stamp[] inside, char tone, char outside = Palette.Clear, double ragged = 0, double soft = 0)
{
    const int Size = 16;

    /// <summary>In which order the dots of four by four go out.</summary>
    static readonly int[] order = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];

    /// <param name="depth">Of the corner of a cell; the ground is where it is above 0.</param>
    /// <param name="has">Cells that may show it.</param>
    public void Lay(Board board, Func<int, int, double> depth, Func<int, int, bool> has)
    {
        var corners = new double[board.Width + 1, board.Height + 1];
        for (int y = 0; y <= board.Height; y++)
        for (int x = 0; x <= board.Width; x++)
            corners[x, y] = soft > 0 ? Step(depth(x, y)) : depth(x, y);
        double unsure = ragged * 1.5 + soft / 2;
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
        {
            double a = corners[x, y],
                b = corners[x + 1, y],
                c = corners[x, y + 1],
                d = corners[x + 1, y + 1];
            if (Math.Max(Math.Max(a, b), Math.Max(c, d)) <= -unsure || !has(x, y))
                continue;
            bool isWhole = Math.Min(Math.Min(a, b), Math.Min(c, d)) > unsure;
            board.Lay(isWhole ? inside[Grounds.Hash(x & 7, y & 7, 1) % inside.Length] : Piece(x, y, a, b, c, d), x * Size, y * Size);
        }
    }

    /// <summary>A soft border has few steps at the corners of its cells, so that many cells are alike.</summary>
    double Step(double depth) => Math.Clamp(Math.Round(depth / soft * 3), -2, 2) * soft / 3;

    readonly Dictionary<(double, double, double, double), Board.Stamp> alike = [];

    Board.Stamp Piece(int left, int top, double a, double b, double c, double d)
    {
        char At(int x, int y)
        {
            double u = (x + .5) / Size,
                v = (y + .5) / Size,
                depth = (a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v;
            if (ragged > 0)
                depth += ragged * (Swell.At(left + u, top + v, 2.4, 65) + .5 * Swell.At(left + u, top + v, .8, 66));
            return depth > soft * (order[x % 4 + y % 4 * 4] / 15.0 - .5) ? tone : outside;
        }
        if (ragged == 0 && alike.TryGetValue((a, b, c, d), out var known))
            return known;
        var piece = new Board.Stamp(Picture.Paint(Size, Size, At)) { IsWater = inside[0].IsWater };
        if (ragged == 0)
            alike[(a, b, c, d)] = piece;
        return piece;
    }
}
