namespace ContentBuilder.Pictures.Interface;

/// <summary>Finishes the drawings of icons: things get an outline of their own family, conditions a common token.</summary>
static class Icons
{
    public const int Cell = 16;

    public static Picture Thing(Picture drawing) => drawing.Outlined().Within(Cell, Cell);

    /// <summary>The tone is the token's ground and rim: harm is warm or dark, help is bright.</summary>
    public static Picture Condition(Picture glyph, string tone)
    {
        var token = new Picture(13, 13).Map(
            (x, y, _) =>
            {
                int fromCorner = Math.Min(x, 12 - x) + Math.Min(y, 12 - y);
                if (fromCorner < 2)
                    return Palette.Clear;
                bool rim = x == 0 || y == 0 || fromCorner == 2;
                return rim && x + y < 13 ? tone[1] : tone[0];
            }
        );
        return token.Draw(glyph, 2, 2).Outlined('k').Within(Cell, Cell);
    }
}
