namespace ContentBuilder.Pictures.Monsters.Effects;

/// <summary>Something that happens once, as a row of pictures.</summary>
/// <param name="Paint">Paints it at a moment from 0 to 1; 0, 0 is the middle of its foot, up is positive.</param>
sealed record Motion(string Name, int Width, int Height, int Count, Action<Canvas, double> Paint)
{
    public IEnumerable<(string Name, Picture Picture)> Frames =>
        Enumerable
            .Range(0, Count)
            .Select(i =>
            {
                var canvas = new Canvas(Width, Height);
                Paint(canvas, (i + .5) / Count);
                return ($"{Name}_{i}", canvas.Picture);
            });
}

/// <summary>A picture that is painted from the middle of its foot. No outlines: light has none.</summary>
sealed class Canvas(int width, int height)
{
    public Picture Picture { get; } = new(width, height);
    public int Width => width;
    public int Height => height;

    public void Dot(double x, double y, char tone) => Picture[(int)Math.Floor(x + width / 2.0), height - 1 - (int)Math.Floor(y)] = tone;

    /// <summary>Asks for every pixel.</summary>
    public void Each(Func<double, double, char> tone)
    {
        for (int j = 0; j < height; j++)
        for (int i = 0; i < width; i++)
            if (tone(i + .5 - width / 2.0, height - j - .5) is not Palette.Clear and var c)
                Picture[i, j] = c;
    }

    public void Disc(double x, double y, double r, char tone)
    {
        for (double j = -Math.Ceiling(r); j <= r + 1; j++)
        for (double i = -Math.Ceiling(r); i <= r + 1; i++)
            if (i * i + j * j <= r * r)
                Dot(x + i, y + j, tone);
    }

    public void Line(double x, double y, double toX, double toY, double r, char tone)
    {
        double steps = Math.Max(1, Math.Max(Math.Abs(toX - x), Math.Abs(toY - y)) * 2);
        for (int i = 0; i <= steps; i++)
            Disc(x + (toX - x) * i / steps, y + (toY - y) * i / steps, r, tone);
    }

    public void Shape(char tone, params (double X, double Y)[] corners)
    {
        bool[] mask = new Outline(width, height).Polygon([.. corners.Select(c => new[] { c.X + width / 2.0, height - c.Y })]);
        for (int i = 0; i < mask.Length; i++)
            if (mask[i])
                Picture[i % width, i / width] = tone;
    }
}
