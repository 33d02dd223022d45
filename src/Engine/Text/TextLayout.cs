using System.Numerics;

namespace Engine;

/// <summary>One line of a text: where it begins and ends in it, how wide it is, and how far below the top of the text its letters stand.</summary>
public readonly record struct TextLine(int First, int End, float Width, float Baseline)
{
    internal (int First, int End) Pieces { get; init; }
}

/// <summary>
/// What stays together when lines are broken: where it is in the text, with the spaces behind it, and in a line that is never broken; its
/// width leaves the spaces out.
/// </summary>
public readonly record struct TextWord(int First, int End, float X, float Width);

/// <summary>A text that has been set: its lines, its size and its letters. Can be used again for another text.</summary>
public sealed partial class TextLayout
{
    internal const float Standing = .875f; // this part of a letter's height lies above the line that it stands on
    const float Hair = .01f; // what rounding may add to a width

    readonly TextReader reader = new();
    readonly List<TextPiece> pieces = [];
    readonly List<TextLine> lines = [];
    float size;
    public float LetterHeight => size;

    public IReadOnlyList<TextLine> Lines => lines;
    public Vector2 Size { get; private set; }

    /// <summary>A word is wider than the room, and goes on in the next line.</summary>
    public bool BreaksWords { get; private set; }

    /// <summary>The room that it was set into; none when it is no longer what it should be.</summary>
    internal Vector2? Room { get; set; }

    /// <summary>Sets a text into a room; a side of the room may be endless.</summary>
    public void Set(string text, in TextStyle style, Vector2 room)
    {
        (size, Size, Room, BreaksWords) = (style.Size, default, room, false);
        pieces.Clear();
        lines.Clear();
        if (style.Font.First is null || size <= 0)
            return;
        reader.Read(text, style, pieces);
        Break(text.Length, style.Wraps ? (room.X + Hair) / size : float.PositiveInfinity);
        float height = style.Font.LineHeight * size * style.LineSpacing,
            width = 0;
        if (style.Cuts)
            Keep((room.Y + Hair - size) / height + 1);
        for (int i = 0; i < lines.Count; i++)
        {
            lines[i] = lines[i] with { Baseline = Standing * size + i * height };
            width = Math.Max(width, lines[i].Width);
        }
        Size = new(width, size + (lines.Count - 1) * height);
    }

    void Keep(float most)
    {
        while (lines.Count > 1 && lines.Count > most)
            lines.RemoveAt(lines.Count - 1);
    }

    void Break(int length, float room)
    {
        int first = 0,
            last = -1; // the pieces with which the line begins, and before which it may end at the latest
        float x = 0;
        for (int i = 0; i < pieces.Count; i++)
        {
            var piece = pieces[i];
            if (piece.Run is null)
            {
                End(first, i, piece.First);
                (first, last, x) = (i + 1, -1, 0);
                continue;
            }
            if (piece.MayBreak && i > first)
                last = i;
            if (!piece.IsSpace && x + piece.Width > room)
            {
                bool isWithinWord = last < 0;
                if (last < 0 && i > first)
                    last = i;
                else if (last < 0 && piece.Cut(room, out var rest))
                {
                    pieces[i] = piece;
                    pieces.Insert(last = i + 1, rest);
                }
                if (last >= 0)
                {
                    BreaksWords |= isWithinWord;
                    End(first, last, pieces[last].First);
                    (first, i, last, x) = (last, last - 1, -1, 0);
                    continue;
                }
            }
            pieces[i] = piece with { X = x };
            x += piece.Width;
        }
        End(first, pieces.Count, length);
    }

    /// <summary>Spaces at the end hang over the edge.</summary>
    void End(int first, int end, int endOfText)
    {
        int begin = lines.Count == 0 ? 0
            : pieces[first - 1].Run is null ? pieces[first - 1].End
            : lines[^1].End,
            seen = end;
        while (seen > first && pieces[seen - 1].IsSpace)
            seen--;
        float width = seen > first ? (pieces[seen - 1].X + pieces[seen - 1].Width) * size : 0;
        lines.Add(new(begin, endOfText, width, 0) { Pieces = (first, end) });
    }

    /// <summary>The words of a text that was set without breaking lines, for whoever breaks them himself.</summary>
    public List<TextWord> Words()
    {
        var words = new List<TextWord>();
        foreach (var piece in pieces)
        {
            var (x, end) = (piece.X * size, (piece.X + piece.Width) * size);
            if (words.Count == 0 || piece.MayBreak)
                words.Add(new(piece.First, piece.End, x, piece.IsSpace ? 0 : end - x));
            else
                words[^1] = words[^1] with { End = piece.End, Width = piece.IsSpace ? words[^1].Width : end - words[^1].X };
        }
        return words;
    }

    /// <summary>The line that a character stands on, and how far from its beginning.</summary>
    internal (int Line, float X) Find(int character)
    {
        int at = lines.Count - 1;
        while (at > 0 && lines[at].First > character)
            at--;
        float x = 0;
        for (int i = at < 0 ? 0 : lines[at].Pieces.First; at >= 0 && i < lines[at].Pieces.End && pieces[i].First < character; i++)
        {
            x = pieces[i].X;
            foreach (var glyph in pieces[i].Glyphs)
                if (pieces[i].Start + glyph.Char < character)
                    x += glyph.Advance;
        }
        return (at, x * size);
    }
}
