namespace ContentBuilder.Pictures.Figures;

/// <summary>
/// What lies on the land below whoever flies: a shadow that shrinks with the height, within the corners of the place where one would land. Where one can't,
/// there is a red cross in it.
/// </summary>
static class FlightShadow
{
    const int width = 48,
        height = 32,
        heights = 10;
    const double low = 14,
        high = 8,
        flat = .6,
        room = 5;
    const char shade = 'k',
        gold = 'J',
        red = 'C',
        line = 'q';

    const string cannotLand = "_Red";

    static string Name(string kind, int i) => $"{kind}_{i:00}";

    static double Half(int i) => low + (high - low) * i / (heights - 1);

    public static IEnumerable<(string, Picture)> Sprites =>
        from i in Enumerable.Range(0, heights)
        from picture in new[]
        {
            (Name("Shadow", i), Paint(Half(i), (_, _) => false, gold)),
            (Name("Land", i), Paint(Half(i), (x, y) => IsCorner(x, y, Half(i)), gold)),
            (Name("Stay", i), Paint(Half(i), (x, y) => x < 8 && Math.Abs(x * flat - y) < 1.1, red)),
        }
        select picture;

    public static IEnumerable<AnimationFile.Play> Plays
    {
        get
        {
            string[] All(string kind) => [.. Enumerable.Range(0, heights).Select(i => Name(kind, i))];
            yield return new("ShadowLerp", AnimationFile.Once, All("Land"), Seconds: 1);
            yield return new("ShadowLerp" + cannotLand, AnimationFile.Once, All("Stay"), Seconds: 1);
            foreach (string end in new[] { "", cannotLand })
            {
                yield return new("Shadow" + end, AnimationFile.Once, All("Shadow"), Seconds: 1);
                yield return new("ShadowR" + end, AnimationFile.Once, All("Shadow").Reverse(), Seconds: 1);
            }
        }
    }

    static bool IsCorner(double x, double y, double half)
    {
        double right = half + room - x,
            top = half * flat + room - y;
        return right >= 0 && top >= 0 && (right < 6 && top < 2 || top < 5 && right < 2);
    }

    /// <summary>Marks are told for the upper right quarter; they have a dark line around them.</summary>
    static Picture Paint(double half, Func<double, double, bool> isMark, char tone) => Picture.Paint(width, height, (px, py) =>
        {
            bool Mark(int dx, int dy) => isMark(Math.Abs(px + dx + .5 - width / 2), Math.Abs(py + dy + .5 - height / 2));
            double x = px + .5 - width / 2,
                y = (py + .5 - height / 2) / flat;
            return Mark(0, 0) ? tone
                : Mark(1, 0) || Mark(-1, 0) || Mark(0, 1) || Mark(0, -1) ? line
                : x * x + y * y < half * half ? shade
                : Palette.Clear;
        });
}
