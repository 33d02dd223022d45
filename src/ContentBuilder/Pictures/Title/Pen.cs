using System.Globalization;

namespace ContentBuilder.Pictures.Title;

/// <summary>
/// Draws letters the way a scribe does: a broad nib held at a fixed angle follows a path.
/// Thick and thin strokes, and slanted stroke ends, come from the nib alone.
/// </summary>
sealed class Pen
{
    readonly record struct Stroke(double Nib, (double X, double Y)[] Points);

    readonly Dictionary<char, (double Width, Stroke[] Strokes)> letters = [];
    const double Slant = 0.55;

    /// <summary>A line is "letter width | x,y x,y ... | ..."; "~" before a stroke halves the nib.</summary>
    public Pen(Source source)
    {
        foreach (string line in source.Lines.Where(l => l.Contains('|')))
        {
            string[] parts = line.Split('|', StringSplitOptions.TrimEntries);
            letters[line[0]] = (Number(parts[0][2..]), [.. parts.Skip(1).Select(ReadStroke)]);
        }
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    static Stroke ReadStroke(string text) =>
        new(
            text[0] == '~' ? 0.5 : 1,
            [.. text.TrimStart('~').Split(' ').Select(p => p.Split(',')).Select(p => (Number(p[0]), Number(p[1])))]
        );

    public double Measure(char letter, double scale) => letters[letter].Width * scale;

    public void Write(Picture target, char letter, double left, double top, double scale, double nib, char ink)
    {
        foreach (var stroke in letters[letter].Strokes)
        foreach (var (x, y) in Curve(stroke.Points))
            for (double t = -0.5; t <= 0.5; t += 0.05)
            {
                double reach = t * nib * stroke.Nib;
                double px = left + x * scale + reach * Math.Cos(Slant),
                    py = top + y * scale - reach * Math.Sin(Slant);
                target[(int)Math.Floor(px), (int)Math.Floor(py)] = ink;
                target[(int)Math.Floor(px), (int)Math.Floor(py + 0.8)] = ink;
            }
    }

    /// <summary>A smooth curve through all points (two points make a straight line).</summary>
    static IEnumerable<(double X, double Y)> Curve((double X, double Y)[] p)
    {
        for (int i = 0; i + 1 < p.Length; i++)
        {
            var (a, b, c, d) = (p[Math.Max(i - 1, 0)], p[i], p[i + 1], p[Math.Min(i + 2, p.Length - 1)]);
            for (double t = 0; t <= 1; t += 0.01)
                yield return (Spline(a.X, b.X, c.X, d.X, t), Spline(a.Y, b.Y, c.Y, d.Y, t));
        }
    }

    static double Spline(double a, double b, double c, double d, double t) =>
        0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
