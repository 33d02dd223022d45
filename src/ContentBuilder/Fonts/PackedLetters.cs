using System.Globalization;

namespace ContentBuilder.Fonts;

/// <summary>
/// Letters that others drew, a line each: the character, how far the next one is, its ink from the left and above the line, and four digits
/// for the dots of each row.
/// </summary>
static class PackedLetters
{
    public static DotFont Read(Source source)
    {
        var letters = new SortedDictionary<char, DotLetter>();
        foreach (var (i, line) in source.Lines.Index())
        {
            if (line.StartsWith("# ") && letters.Count == 0 || line == "")
                continue;
            if (line[1..].Split(' ') is not ["", var advance, var left, var top, var dots] || dots.Length % 4 != 0)
                throw new ProblemException(source.Path, i + 1, "write a character, three numbers and four digits for each row of dots");
            var rows = new uint[dots.Length / 4];
            for (int row = 0; row < rows.Length; row++)
                rows[row] = Mirrored(ushort.Parse(dots.AsSpan(row * 4, 4), NumberStyles.HexNumber));
            letters[line[0]] = new(int.Parse(advance), int.Parse(left), int.Parse(top), rows);
        }
        return new(source.Name, letters);
    }

    static uint Mirrored(uint row)
    {
        uint mirrored = 0;
        for (int i = 0; i < 16; i++)
            mirrored |= (row >> i & 1) << 15 - i;
        return mirrored;
    }
}
