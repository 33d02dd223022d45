namespace ContentBuilder.Pictures.Title;

/// <summary>The game's name, written with the pen, lit like brass by a lamp; the last stroke runs out as a coast.</summary>
sealed class Logo(Pen pen)
{
    public Picture Draw()
    {
        var ink = new Picture(262, 106);
        Word(ink, "THE", 4, 4, 0.42, 2.6, 3);
        Word(ink, "UNWRITTEN", 4, 24, 1.12, 5.6, 3.5);
        Word(ink, "SHORE", 98, 67, 1.12, 5.6, 4.5);
        pen.Write(ink, '~', 5, 73, 1, 3, '#');
        return Lit(ink, y => y < 22 ? (y - 4) * 3
            : y < 63 ? y - 24
            : y - 67);
    }

    /// <summary>The same in one line, set into the middle of a picture of this size.</summary>
    public Picture DrawWide(int width, int height)
    {
        var ink = new Picture(width - 4, height - 4);
        Word(ink, "THE", 14, 4, 0.4, 2.6, 3);
        Word(ink, "UNWRITTEN", 14, 23, 0.95, 4.8, 2.6);
        Word(ink, "SHORE", 220, 23, 0.95, 4.8, 3.2);
        return Lit(ink, y => y < 21 ? (y - 4) * 3 : (y - 23) * 6 / 5);
    }

    static Picture Lit(Picture ink, Func<int, int> inLine) =>
        ink.Map((x, y, c) => c == Palette.Clear ? c : Light(ink, x, y, inLine(y))).Outlined('q').Outlined('k');

    void Word(Picture ink, string text, double x, double y, double scale, double nib, double gap)
    {
        foreach (char letter in text)
        {
            pen.Write(ink, letter, x, y, scale, nib, '#');
            x += pen.Measure(letter, scale) + gap;
        }
    }

    /// <summary>Cream above, gold below; a bright upper left edge and a dark lower right one.</summary>
    static char Light(Picture ink, int x, int y, int inLine)
    {
        int swell = (int)Math.Round(1.4 * Math.Sin(x * 0.22)); // the tones meet like water, not like a ruler
        bool open(int dx, int dy) => ink[x + dx, y + dy] == Palette.Clear;
        inLine += swell;
        if (open(1, 0) && !open(-1, 0) || open(0, 1) && !open(0, -1))
            return inLine < 12 ? 'I'
                : inLine < 22 ? 'H'
                : 'G';
        if (open(-1, 0) || open(0, -1))
            return inLine < 22 ? '5' : 'J';
        return inLine < 12 ? 'e'
            : inLine < 22 ? 'J'
            : 'I';
    }
}
