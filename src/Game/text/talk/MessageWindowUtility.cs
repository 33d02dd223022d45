using System.Text.RegularExpressions;
using Engine;
using Vorn.Data.Parameters;

namespace Vorn.Management;

/// <summary>Breaks texts into lines and pages where a reader of the language would break them.</summary>
public static partial class MessageWindowUtility
{
    /// <summary>Key words are set by themselves, in their colour: a line with them may come out a little longer than it was measured.</summary>
    const float seam = 24;

    /// <summary>Languages whose words are never cut.</summary>
    public static bool IsFIGS(Language language) =>
        language is Language.En or Language.Fr or Language.It or Language.De or Language.Es or Language.Pt;

    /// <summary>
    /// The lines that a part of a text has in an element: where each begins and ends, its line feed left out. Phrases stay in one line if
    /// one has room for them.
    /// Filled lines take all that has room; otherwise they end where it reads best, in no more lines.
    /// </summary>
    public static List<(int First, int End)> ConvertLineTextList(
        string message,
        Label target,
        Language language,
        int from,
        int to,
        IReadOnlyList<(int First, int End)> phrases,
        bool isFilled = false
    )
    {
        var lines = new List<(int, int)>();
        float room = Box.Of(target.Node).Measured.X - (phrases.Count > 0 ? seam : 0);
        (int First, int End)[] together = [.. Together(language).Matches(message).Select(m => (m.Index, m.Index + m.Length)), .. phrases];
        for (int at = from; at <= to && (at < to || at == from); )
        {
            int feed = message.IndexOf('\n', at, to - at),
                stop = feed < 0 ? to : feed;
            var words = Words(message, target, language, at, stop, together, room);
            if (words.Count == 0)
                lines.Add((at, stop));
            int first = 0;
            foreach (int end in isFilled ? Filled(words, room) : Ends(message, words, room))
            {
                lines.Add((words[first].First, words[end - 1].End));
                first = end;
            }
            at = stop + 1;
        }
        return lines;
    }

    /// <summary>A whole text in the lines that read best.</summary>
    public static string Break(string message, Label target, Language language) =>
        string.Join(
            '\n',
            ConvertLineTextList(message, target, language, 0, message.Length, []).Select(l => message[l.First..l.End].TrimEnd(' ', '　'))
        );

    /// <summary>What no line may part. Only what is longer than a line is.</summary>
    static List<TextWord> Words(
        string message,
        Label target,
        Language language,
        int first,
        int stop,
        (int First, int End)[] together,
        float room
    )
    {
        var words = new List<TextWord>();
        foreach (var found in target.Lay(message[first..stop], new(float.PositiveInfinity)).Words())
        {
            var word = found with { First = found.First + first, End = found.End + first };
            if (
                words is [.., var before]
                && Array.Exists(together, t => t.First < word.First && word.First < t.End)
                && word.X + word.Width - before.X <= room
            )
                words[^1] = before with { End = word.End, Width = word.X + word.Width - before.X };
            else if (word.Width <= room || IsFIGS(language))
                words.Add(word);
            else
                foreach (var part in target.Lay(message[word.First..word.End], new(room, float.PositiveInfinity)).Lines)
                    words.Add(
                        new(
                            word.First + part.First,
                            word.First + part.End,
                            part.First == 0 ? word.X : words[^1].X + words[^1].Width,
                            part.Width
                        )
                    );
        }
        return words;
    }

    /// <summary>After which words lines end that take all that has room.</summary>
    static List<int> Filled(List<TextWord> words, float room)
    {
        var ends = new List<int>();
        for (int first = 0, end = 1; end <= words.Count; end++)
            if (end == words.Count || words[end].X + words[end].Width - words[first].X > room * (1 + 1e-4f))
                ends.Add(first = end);
        return ends;
    }

    /// <summary>The same for the lines that read best, of all ways that take no more of them.</summary>
    static List<int> Ends(string message, List<TextWord> words, float room)
    {
        const float kLine = 100; // outweighs all else
        var best = new (float Cost, int First)[words.Count + 1];
        for (int end = 1; end <= words.Count; end++)
        {
            best[end].Cost = float.PositiveInfinity;
            for (int first = end - 1; first >= 0; first--)
            {
                float width = (words[end - 1].X + words[end - 1].Width - words[first].X) / room;
                if (width > 1 + 1e-4f && first < end - 1)
                    break;
                float cost =
                    best[first].Cost
                    + kLine
                    + (end == words.Count ? Last(width) : MathF.Pow(Math.Max(0, 1 - width), 2) + Break(message, words, first, end));
                if (cost < best[end].Cost)
                    best[end] = (cost, first);
            }
        }
        var ends = new List<int>();
        for (int end = words.Count; end > 0; end = best[end].First)
            ends.Insert(0, end);
        return ends;

        float Last(float width) => words.Count > 1 ? 2 * MathF.Pow(Math.Max(0, .4f - width), 2) : 0; // a word alone
    }

    /// <summary>How much it disturbs that a line ends here, as a share of a line that stays empty, squared.</summary>
    static float Break(string message, List<TextWord> words, int first, int end)
    {
        char last = LastLetter(message, words[end - 1]);
        if (IsSentenceEnd(last))
            return 0;
        if (IsClauseEnd(last) || IsPhraseEnd(message, words[end - 1].End))
            return .03f;
        bool isAlone = end - 2 >= first && IsSentenceEnd(LastLetter(message, words[end - 2]));
        return .12f
            + (isAlone ? .1f : 0)
            + (IsSmall(message.AsSpan(words[end - 1].First, words[end - 1].End - words[end - 1].First)) ? .1f : 0);
    }

    /// <summary>Articles, prepositions and the like belong to the next word; a Korean syllable is as much as two or three letters.</summary>
    static bool IsSmall(ReadOnlySpan<char> word) =>
        word is [.., var last, ' '] && char.IsLetter(last) && word.Length <= (last >= '가' ? 2 : 4);

    static char LastLetter(string message, TextWord word) =>
        message.AsSpan(word.First, word.End - word.First).TrimEnd(" 　\u200B\"'”’»)）」』") is [.., var last] ? last : ' ';

    /// <summary>Where words are marked (U+200B), spaces part whole phrases.</summary>
    static bool IsPhraseEnd(string message, int end) => message[end - 1] == ' ' && message.Contains('\u200B');

    static bool IsSentenceEnd(char c) => ".!?…。！？".Contains(c);

    static bool IsClauseEnd(char c) => ",;:–—、，；：".Contains(c);

    /// <summary>
    /// Where a page of so many filled lines ends: with a sentence, or else a part of one, when that leaves at most its last line short.
    /// </summary>
    internal static int EndOfPage(string text, List<(int First, int End)> lines, int count, Language language)
    {
        if (lines.Count <= count)
            return lines[^1].End;
        int end = lines[count - 1].End;
        if (text[end] == '\n' || count < 2)
            return end;
        foreach (
            var (ends, least) in new[]
            {
                (language == Language.Th ? ThaiSentence() : Sentence(), lines[count - 2].First),
                (Clause(), lines[count - 1].First),
            }
        )
            if (ends.Matches(text, least).Select(m => m.Index + m.Length).LastOrDefault(e => e > least && e <= end) is > 0 and var best)
                return best;
        return end;
    }

    /// <summary>Puts names of values and the values, "Strength +5 ", into lines without ever parting them.</summary>
    public static string ConvertParameterText(string message, Label target)
    {
        List<string> lines = [];
        string line = "";
        int at = 0;
        foreach (Match m in Parameter().Matches(message))
        {
            if (m.Index > at)
                Add(message[at..m.Index]);
            Add(m.Value);
            at = m.Index + m.Length;
        }
        if (at < message.Length)
            Add(message[at..]);
        End();
        return string.Join('\n', lines);

        void Add(string word)
        {
            if (line != "" && target.Lay(line + word).Lines.Count > 1)
                End();
            line += word;
        }
        void End()
        {
            if (line.Trim() is not "" and var full)
                lines.Add(full);
            line = "";
        }
    }

    /// <summary>A dash and a number's word stay with what stands before them; some languages have spaces inside their punctuation.</summary>
    static Regex Together(Language language) =>
        language switch
        {
            Language.Fr => French(),
            Language.De => German(),
            Language.Es => Spanish(),
            _ => Others(),
        };

    const string Everywhere = @"[^ \n]+ [–—](?= )|\d+ [^ \n]+";

    [GeneratedRegex(Everywhere)]
    private static partial Regex Others();

    [GeneratedRegex(@"(?:« )?[^ \n]+(?: [!?;:%»]+)+|« [^ \n]+|" + Everywhere)]
    private static partial Regex French();

    [GeneratedRegex(@"[^ \n]+ \.\.\.|" + Everywhere)]
    private static partial Regex German();

    [GeneratedRegex(@"[^ \n]+ %|" + Everywhere)]
    private static partial Regex Spanish();

    [GeneratedRegex(@"[.!?…]+[”’""'»)]*(?: [!?»]+)* +(?!\p{Ll})|[。！？]+[」』）”’]*[ 　]*")]
    private static partial Regex Sentence();

    [GeneratedRegex(" +")]
    private static partial Regex ThaiSentence();

    [GeneratedRegex(@"[,;:] +|[–—] +|[、，；：—…]+[ 　]*")]
    private static partial Regex Clause();

    [GeneratedRegex(@"[\s\S]*? [+|-][0-9]*? ")]
    private static partial Regex Parameter();
}
