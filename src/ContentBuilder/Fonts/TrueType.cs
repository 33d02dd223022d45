/*
 * Turns a font of dots into the bytes of a TrueType file. Each letter becomes an outline in glyf,
 * with its start in loca and its advance in hmtx; the other tables are built from the totals and
 * from the sorted characters. Glyph 0 is the box for unknown characters, so character i is glyph i
 * + 1, and the character map and kerning rely on that. Joining the tables comes last, since
 * offsets and checksums need their finished bytes.
 */
using System.Buffers.Binary;
using System.Text;

namespace ContentBuilder.Fonts;

/// <summary>
/// Writes letters of dots as a font file. Lines are as far apart in all of them, so that every screen keeps its shape whatever letters it
/// has.
/// </summary>
static class TrueType
{
    const int Dot = 8,
        Em = 16 * Dot,
        Above = 145,
        Below = 40, // a line: some 23 dots
        Highest = 15 * Dot,
        Lowest = 3 * Dot;

    /// <summary>
    /// Must stay the first glyph, because programs show glyph 0 for a character that the font
    /// lacks.
    /// </summary>
    static readonly DotLetter unknown = DotLetter.Of(["#######.", .. Enumerable.Repeat("#.....#.", 9), "#######."], 11);

    public static byte[] Write(DotFont font)
    {
        // Keys and values of a sorted dictionary come in the same order, which keeps characters
        // and glyphs in step.
        char[] characters = [.. font.Letters.Keys];
        DotLetter[] letters = [unknown, .. font.Letters.Values];
        int points = 0,
            contours = 0;
        BigEndian glyf = new(),
            loca = new(),
            hmtx = new();
        foreach (var letter in letters)
        {
            var outline = Outline.Of(letter);
            // A letter without ink adds nothing to glyf, so its start equals the next one's, which
            // marks it as empty.
            loca.U32((uint)glyf.Length);
            hmtx.U16(letter.Advance * Dot, letter.Left * Dot);
            (points, contours) = (Math.Max(points, outline.Sum(c => c.Count)), Math.Max(contours, outline.Count));
            if (outline.Count > 0)
                Write(glyf, letter, outline);
        }
        // One offset more than there are letters, since the length of a glyph is the distance to
        // the next start.
        loca.U32((uint)glyf.Length);

        int widest = letters.Max(l => l.Advance) * Dot;
        // The directory must be sorted by the bytes of the tags; ordinal order puts "OS/2" before
        // "cmap", as that demands.
        var tables = new SortedDictionary<string, BigEndian>(StringComparer.Ordinal)
        {
            ["head"] = new BigEndian()
                .U32(0x10000, 0x10000, 0, 0x5F0F3CF5)
                .U16(3, Em)
                .U32(0, 0, 0, 0)
                .U16(0, -Lowest, widest, Highest, 0, 8, 2, 1, 0),
            ["hhea"] = new BigEndian().U32(0x10000).U16(Above, -Below, 0, widest, 0, 0, widest, 1, 0, 0, 0, 0, 0, 0, 0, letters.Length),
            ["maxp"] = new BigEndian().U32(0x10000).U16(letters.Length, points, contours, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0),
            ["OS/2"] = new BigEndian()
                .U16(4, Em / 2, 400, 5, 0, Em / 2, Em / 2, 0, Em / 8, Em / 2, Em / 2, 0, Em / 2, 2 * Dot, 5 * Dot, 0)
                .Add(new byte[10])
                .U32(0, 0, 0, 0)
                .Add("SHOR"u8)
                .U16(0x40, characters[0], characters[^1], Above, -Below, 0, Above, Below)
                .U32(0, 0)
                .U16(8 * Dot, 11 * Dot, 0, ' ', 2),
            ["hmtx"] = hmtx,
            ["loca"] = loca,
            ["glyf"] = glyf,
            ["cmap"] = Characters(characters),
            ["name"] = Names(font.Name),
            ["post"] = new BigEndian().U32(0x30000, 0).U16(-Dot, Dot).U32(0, 0, 0, 0, 0),
        };
        // Kerning comes in dots and the table wants font units: -1 becomes -8.
        if (font.Kern is { } kern)
            tables["GPOS"] = KerningTable.Write(characters, (a, b) => kern(a, b) * Dot);
        return Join(tables);
    }

    /// <summary>All points are corners, and each lies straight beside or above the one before, so one byte says how far.</summary>
    static void Write(BigEndian glyf, DotLetter letter, List<List<(int X, int Y)>> outline)
    {
        const int corner = 1,
            shortX = 2,
            shortY = 4,
            toRight = 16,
            up = 32; // without a short step the last two say that there is none
        glyf.U16(outline.Count, letter.Left * Dot, letter.Bottom * Dot, (letter.Left + letter.Width) * Dot, letter.Top * Dot);
        // The format wants the index of the last point of each contour, counted through the whole
        // letter: two contours of four corners give 3 and 7.
        int end = -1;
        foreach (var contour in outline)
            glyf.U16(end += contour.Count);
        glyf.U16(0);
        // The file holds all flags, then all steps across, then all steps up, so the steps wait in
        // buffers of their own.
        BigEndian across = new(),
            upwards = new();
        var (x, y) = (0, 0);
        foreach (var point in outline.SelectMany(c => c))
        {
            // Steps run on from one contour to the next and start at the origin, so the first
            // point of a contour may move both ways.
            var (dx, dy) = ((point.X - x) * Dot, (point.Y - y) * Dot);
            // Two dots to the right give 1 + 2 + 16 + 32 = 51 and the byte 16; one dot down gives
            // 1 + 16 + 4 = 21 and the byte 8.
            glyf.Add(
                (byte)(
                    corner
                    | (
                        dx == 0 ? toRight
                        : dx > 0 ? shortX | toRight
                        : shortX
                    )
                    | (
                        dy == 0 ? up
                        : dy > 0 ? shortY | up
                        : shortY
                    )
                )
            );
            // A byte holds steps of up to 31 dots, 248 units; a longer one throws instead of
            // bending the letter.
            if (dx != 0)
                across.Add(checked((byte)Math.Abs(dx)));
            if (dy != 0)
                upwards.Add(checked((byte)Math.Abs(dy)));
            (x, y) = point;
        }
        glyf.Add(across.ToArray()).Add(upwards.ToArray()).Pad();
    }

    /// <summary>A group for each row of characters without a gap.</summary>
    static BigEndian Characters(char[] characters)
    {
        var groups = new List<(char First, char Last, int Glyph)>();
        // Glyphs follow each other as the characters do, so a group needs only its first glyph:
        // space, A, B, C become (space, space, 1) and (A, C, 2).
        foreach (var (i, c) in characters.Index())
            if (i > 0 && c == characters[i - 1] + 1)
                groups[^1] = groups[^1] with { Last = c };
            else
                groups.Add((c, c, i + 1));
        var table = new BigEndian().U16(0, 1, 3, 10).U32(12).U16(12, 0).U32((uint)(16 + 12 * groups.Count), 0, (uint)groups.Count);
        foreach (var (first, last, glyph) in groups)
            table.U32(first, last, (uint)glyph);
        return table;
    }

    static BigEndian Names(string name)
    {
        (int Id, string Text)[] names = [(1, name), (2, "Regular"), (3, name), (4, name), (5, "Version 1.0"), (6, name)];
        // The texts begin behind 6 bytes of head and 12 for each record, so at 78 with six names.
        BigEndian table = new BigEndian().U16(0, names.Length, 6 + 12 * names.Length),
            text = new();
        foreach (var (id, value) in names)
        {
            // The length counts bytes, two for each UTF-16 unit, and text.Length is the offset
            // only as long as the value is not yet added.
            table.U16(3, 1, 0x409, id, value.Length * 2, text.Length);
            text.Add(Encoding.BigEndianUnicode.GetBytes(value));
        }
        return table.Add(text.ToArray());
    }

    static byte[] Join(SortedDictionary<string, BigEndian> tables)
    {
        // The head wants the largest power of two within the number of tables: 10 tables give
        // power 3, a search range of 128 and a rest of 32.
        int power = (int)Math.Log2(tables.Count),
            at = 12 + 16 * tables.Count,
            head = 0;
        BigEndian file = new BigEndian().U32(0x10000).U16(tables.Count, 16 << power, power, 16 * tables.Count - (16 << power)),
            content = new();
        foreach (var (tag, table) in tables)
        {
            if (tag == "head")
                head = at + content.Length;
            // Taken before the padding, because the directory states the length without it.
            int length = table.Length;
            byte[] bytes = table.Pad().ToArray();
            file.Add(Encoding.ASCII.GetBytes(tag)).U32(Sum(bytes), (uint)(at + content.Length), (uint)length);
            content.Add(bytes);
        }
        byte[] all = file.Add(content.ToArray()).ToArray();
        // Must be the last change: the field is still 0 while the sum is taken, and afterwards the
        // whole file adds up to 0xB1B0AFBA.
        BinaryPrimitives.WriteUInt32BigEndian(all.AsSpan(head + 8), 0xB1B0AFBA - Sum(all));
        return all;
    }

    static uint Sum(ReadOnlySpan<byte> bytes)
    {
        uint sum = 0;
        // Needs a length that is a multiple of four, or the last read throws. The sum is meant to
        // wrap at 32 bits.
        for (int i = 0; i < bytes.Length; i += 4)
            sum += BinaryPrimitives.ReadUInt32BigEndian(bytes[i..]);
        return sum;
    }
}
