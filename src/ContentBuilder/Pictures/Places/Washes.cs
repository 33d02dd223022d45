namespace ContentBuilder.Pictures.Places;

/// <summary>Watercolour on paper floors: the first tries of a sea and of meadows, darker where a puddle has dried, with paper between the strokes.</summary>
static class Washes
{
    const double edge = .3, // where the colour begins
        rim = .035;

    public static Picture Paint(int width, int height) => Picture.Paint(width, height, (x, y) =>
        {
            double tone = Swell.At(x / 16.0, y / 16.0, 9, 91) + .18 * Swell.At(x / 16.0, y / 16.0, 2.2, 92),
                depth = Math.Abs(tone) - edge;
            if (depth < 0)
                return Palette.Clear;
            bool isSea = tone < 0;
            if (depth < rim)
                return (x + y) % 2 == 0 || depth < rim * .6
                    ? isSea
                        ? 'U'
                        : '9'
                    : Palette.Clear;
            // A dry brush leaves streaks, more of them where it was lifted.
            double streak = Swell.At(x / 40.0, y / 3.0 + x / 90.0, 1.6, 93);
            return streak > .34 - depth * .2 ? Palette.Clear
                : isSea ? 'p'
                : streak < -.3 ? 'j'
                : (x + y) % 2 == 0 ? '9'
                : 'e';
        });
}
