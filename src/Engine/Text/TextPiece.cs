namespace Engine;

/// <summary>Letters that stay together on a line, or a part of them; without any it begins a new line.</summary>
struct TextPiece
{
    internal FontFace? Face;
    internal GlyphRun? Run;

    /// <summary>Where its run begins in the text, and what this piece has of the text.</summary>
    internal int Start,
        First,
        End;

    /// <summary>What it has of the run's letters.</summary>
    internal int From,
        To;

    /// <summary>In parts of the text's size, as all of its letters.</summary>
    internal float X,
        Width;

    /// <summary>0 for the text's own.</summary>
    internal uint Color;

    /// <summary>A line may end before it.</summary>
    internal bool MayBreak;
    internal bool IsSpace;

    internal readonly ReadOnlySpan<Glyph> Glyphs => Run is null ? [] : Run.Glyphs.AsSpan(From, To - From);

    /// <summary>Cuts off what does not fit into a width; one letter always stays, and marks stay with theirs.</summary>
    internal bool Cut(float width, out TextPiece rest)
    {
        rest = this;
        var glyphs = Glyphs;
        float used = 0,
            kept = 0;
        int at = 0;
        for (int i = 0; i < glyphs.Length; i++)
        {
            if (i > 0 && glyphs[i].Char != glyphs[i - 1].Char && glyphs[i].Advance > 0)
            {
                if (at == 0 || used <= width)
                    (at, kept) = (i, used);
                if (used > width)
                    break;
            }
            used += glyphs[i].Advance;
        }
        if (at == 0)
            return false;
        int first = Start + glyphs[at].Char;
        (rest.From, rest.First, rest.Width) = (From + at, first, Width - kept);
        (To, End, Width) = (From + at, first, kept);
        return true;
    }
}
