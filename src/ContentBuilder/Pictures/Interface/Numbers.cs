namespace ContentBuilder.Pictures.Interface;

/// <summary>Big digits for blows and healing: lit from above by rows of one ramp, closed with a thick dark line.</summary>
static class Numbers
{
    public const string Blow = "5555554444",
        Miss = "4444433333";

    public static Picture Set(Drawings digits, string text, string rows)
    {
        var result = new Picture(text.Sum(c => digits[c.ToString()].Width + 1) - 1, 10);
        int x = 0;
        foreach (char c in text)
        {
            var digit = digits[c.ToString()];
            result.Draw(digit.Map((_, y, dot) => dot == '#' ? rows[y] : dot), x, 0);
            x += digit.Width + 1;
        }
        var closed = result.Outlined('k');
        return new Picture(closed.Width, closed.Height + 1)
            .Draw(closed.Map((_, _, c) => c == Palette.Clear ? c : 'k'), 0, 1)
            .Draw(closed, 0, 0);
    }
}
