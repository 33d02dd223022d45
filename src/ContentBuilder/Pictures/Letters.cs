/*
 * Sets text as a picture from one glyph per character. Set advances by the same steps that Measure
 * adds up, so the two must change together.
 */
namespace ContentBuilder.Pictures;

/// <summary>Capitals and digits five pixels high for signs: "A .##. #..# ..." per line of the file.</summary>
sealed class Letters(Source source)
{
    readonly Dictionary<char, Picture> glyphs = source
        .Lines.Where(l => l.Length > 2)
        .ToDictionary(l => l[0], l => Picture.FromRows(l[2..].Split(' ')));

    /// <summary>
    /// The -1 drops the gap after the last glyph: two glyphs four wide give 5 + 5 - 1 = 9.
    /// </summary>
    public int Measure(string text) => text.Sum(c => c == ' ' ? 3 : glyphs[c].Width + 1) - 1;

    public Picture Set(string text, char colour)
    {
        var result = new Picture(Measure(text), 5);
        int x = 0;
        foreach (char c in text)
        {
            if (c == ' ')
            {
                x += 3;
                continue;
            }
            result.Draw(glyphs[c].Recolour("#", colour.ToString()), x, 0);
            x += glyphs[c].Width + 1;
        }
        return result;
    }
}
