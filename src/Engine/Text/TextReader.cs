/*
 * Walks once through a text and appends its pieces in order, for TextLayout to break into lines.
 * Colour tags only change the markup's state, line ends become pieces without a run, and the rest
 * is shaped in stretches of one face, one width and one colour. What shared punctuation counts as
 * depends on the letters before it, so characters must pass through TakesPlace in order.
 */
namespace Engine;

/// <summary>Takes a text apart: which letters stay together, who draws them, and in what colour.</summary>
sealed class TextReader
{
    /// <summary>
    /// Added only to a space behind hangul: 2 units at size 16.
    /// </summary>
    const float KoreanSpace = .125f; // wider than among narrow letters, by this part of the size

    readonly Markup markup = new();
    bool isAmongWide; // whether the last letter was an ideograph or the like; punctuation that all scripts share goes by it

    internal void Read(string text, in TextStyle style, List<TextPiece> into)
    {
        markup.Clear();
        // A single U+200B anywhere changes the breaking rules for the whole text.
        bool isMarked = text.Contains('\u200B');
        isAmongWide = false;
        // Punctuation at the very beginning has no letter before it, so it goes by the first
        // character that is not shared: the quote in “漢 counts as wide.
        foreach (char c in text)
            if (!Letters.IsShared(c))
            {
                TakesPlace(c);
                break;
            }

        // '\0' stands for the beginning of a line, where no break is allowed. Tags leave it alone,
        // so a break across one depends on the letters on both sides.
        char before = '\0';
        for (int at = 0; at < text.Length; )
        {
            char c = text[at];
            if (c == '<' && style.HasMarkup && markup.Read(text.AsSpan(at)) is > 0 and var tag)
            {
                at += tag;
                continue;
            }
            if (c is '\n' or '\r')
            {
                int next = at + (c == '\r' && at + 1 < text.Length && text[at + 1] == '\n' ? 2 : 1);
                into.Add(new() { First = at, End = next });
                (at, before) = (next, '\0');
                continue;
            }
            if (IsUnseen(c))
            {
                // Acts as a space would: a line may end before the next letter, though nothing is
                // drawn.
                if (c == '\u200B')
                    before = ' ';
                at++;
                continue;
            }
            var face = FaceAt(style.Font, text, at)!;
            bool isSpace = LineBreaks.IsSpace(c),
                isWide = TakesPlace(c);
            int end = at + 1;
            for (; end < text.Length; end++)
            {
                char next = text[end];
                // Any '<' ends the piece, as it may begin a tag. If it does not, "a<b" becomes two
                // pieces, but MayBreak is false for the second and they stay together.
                if (
                    next == '<'
                    || IsUnseen(next)
                    || LineBreaks.IsSpace(next) != isSpace
                    || LineBreaks.Allows(text[end - 1], next, isMarked)
                )
                    break;
                // Marks, low surrogates among them, stay with their letter whatever face they
                // would have themselves.
                if (!Letters.IsMark(next) && (TakesPlace(next) != isWide || FaceAt(style.Font, text, end) != face))
                    break;
            }
            var run = face.Shape(text.AsSpan(at, end - at), isWide);
            into.Add(
                new()
                {
                    Face = face,
                    Run = run,
                    Start = at,
                    First = at,
                    End = end,
                    To = run.Glyphs.Length,
                    Width = run.Width + (isSpace && Letters.IsHangul(before) ? KoreanSpace : 0),
                    Color = markup.Color,
                    IsSpace = isSpace,
                    MayBreak = before != '\0' && LineBreaks.Allows(before, c, isMarked),
                }
            );
            (at, before) = (end, text[end - 1]);
        }
    }

    /// <summary>
    /// Line ends are control characters too, so they end a piece, and Read must test for them
    /// before this.
    /// </summary>
    static bool IsUnseen(char c) => char.IsControl(c) || c is '\u200B' or '\uFEFF' or '\u2060';

    /// <summary>
    /// Whether a character is set as wide; hangul is not. Letters and wide characters also set the
    /// state for later punctuation, while digits and narrow spaces leave it: in "漢 …" the dots are
    /// wide. Asking twice for the same character changes nothing, which Read relies on when a piece
    /// ends.
    /// </summary>
    bool TakesPlace(char c)
    {
        if (Letters.IsShared(c))
            return isAmongWide;
        bool isWide = Letters.IsWide(c);
        if (isWide || char.IsLetter(c))
            isAmongWide = isWide && !Letters.IsHangul(c);
        return isWide && !Letters.IsHangul(c);
    }

    /// <summary>
    /// A surrogate pair is looked up as one code point, so the index must be that of its first
    /// half.
    /// </summary>
    static FontFace? FaceAt(Font font, string text, int at) =>
        char.IsHighSurrogate(text[at]) && at + 1 < text.Length && char.IsLowSurrogate(text[at + 1])
            ? font.FaceOf(char.ConvertToUtf32(text[at], text[at + 1]))
            : font.FaceOf(text[at]);
}
