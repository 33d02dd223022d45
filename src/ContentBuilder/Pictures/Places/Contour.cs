namespace ContentBuilder.Pictures.Places;

/// <summary>
/// A ground in large soft shapes that know nothing of cells: shoals, longer grass. Each piece of its border is a picture of its own, so it is for grounds of one tone.
/// </summary>
/// <param name="inside">The ground where it is whole, in variants.</param>
/// <param name="outside">What lies beyond the border in its cells; Clear leaves what is there.</param>
sealed class Contour(Board.Stamp[] inside, char tone, char outside = Palette.Clear)
{
    const int Size = 16;

    /// <param name="depth">Of the corner of a cell; the ground is where it is above 0.</param>
    /// <param name="has">Cells that may show it.</param>
    public void Lay(Board board, Func<int, int, double> depth, Func<int, int, bool> has)
    {
        var corners = new double[board.Width + 1, board.Height + 1];
        for (int y = 0; y <= board.Height; y++)
        for (int x = 0; x <= board.Width; x++)
            corners[x, y] = depth(x, y);
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
        {
            double a = corners[x, y],
                b = corners[x + 1, y],
                c = corners[x, y + 1],
                d = corners[x + 1, y + 1];
            if (Math.Max(Math.Max(a, b), Math.Max(c, d)) <= 0 || !has(x, y))
                continue;
            var stamp =
                Math.Min(Math.Min(a, b), Math.Min(c, d)) > 0 ? inside[Grounds.Hash(x & 7, y & 7, 1) % inside.Length] : Piece(a, b, c, d);
            board.Lay(stamp, x * Size, y * Size);
        }
    }

    Board.Stamp Piece(double a, double b, double c, double d) => new(Picture.Paint(Size, Size, (x, y) =>
            {
                double u = (x + .5) / Size,
                    v = (y + .5) / Size;
                return (a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v > 0 ? tone : outside;
            })) { IsWater = inside[0].IsWater };
}
