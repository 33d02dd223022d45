using System.Text.RegularExpressions;
using Engine;
using Vorn.Data.Parameters;
namespace Vorn.Management;

/// <summary>Breaks texts into lines and pages where a reader of the language would break them.</summary>
public static partial class MessageWindowUtility
{
    /// <summary>A line may end before its last words if at least this part of it stays.</summary>
    const float kFullEnough = .6f;

    /// <summary>Languages whose words are never cut.</summary>
    public static bool IsFIGS(Language language) => language is Language.En or Language.Fr or Language.It or Language.De or Language.Es or Language.Pt;

    /// <summary>
    /// The lines that a text has in an element, from a character on: where each begins and ends, its line feed left out. Phrases stay in one line if one has room for them.
    /// </summary>
    public static List<(int First, int End)> ConvertLineTextList(string message, Label target, Language language, int from = 0, IReadOnlyList<(int First, int End)>? phrases = null)
    {
        var together = Together(language)?.Matches(message).Select(m => (First: m.Index, End: m.Index + m.Length)).ToList() ?? [];
        together.AddRange(phrases ?? []);
        var lines = new List<(int, int)>();
        var room = Box.Of(target.Node).Measured;
        for (int at = from; at <= message.Length && (at < message.Length || at == from);)
        {
            int feed = message.IndexOf('\n', at), stop = feed < 0 ? message.Length : feed;
            var paragraph = Lines(room.X);
            for (float part = .95f; part > .6f && IsLonely(paragraph); part -= .05f)
                if (Lines(room.X * part) is var narrow && narrow.Count == paragraph.Count) paragraph = narrow;
                else break;
            lines.AddRange(paragraph);
            at = stop + 1;

            List<(int First, int End)> Lines(float width)
            {
                var lines = new List<(int, int)>();
                for (int first = at; first < stop || lines.Count == 0;)
                {
                    int end = target.Lay(message[first..stop], room with { X = width }).Lines is { Count: > 1 } laid ? Better(message, first, first + laid[0].End, stop, language, together) : stop;
                    lines.Add((first, end));
                    first = end;
                }
                return lines;
            }
        }
        return lines;
    }

    /// <summary>A word or two alone in the last line. Somewhat shorter lines before it look better.</summary>
    static bool IsLonely(List<(int First, int End)> lines) => lines.Count > 1 && 3 * (lines[^1].End - lines[^1].First) < lines[^2].End - lines[^2].First;

    /// <summary>Where a line ends that could go on to "end" at most.</summary>
    static int Better(string text, int first, int end, int stop, Language language, List<(int First, int End)> together)
    {
        if (IsFIGS(language)) while (end < stop && (text[end - 1] != ' ' || text[end] == ' ')) end++; // a word as long as a line
        else if (LastPhrase(text, first, end, BeginsPhrase) is > 0 and var phrase) end = phrase;
        else if (language == Language.Ja && LastPhrase(text, first, end, (before, after) => IsHiragana(before) && char.IsLetter(after) && !IsHiragana(after)) is > 0 and var word) end = word;
        for (int i = 0; i < together.Count; i++)
        {
            if (together[i].First <= first || together[i].First >= end || end >= together[i].End) continue;
            end = together[i].First;
            i = -1;
        }
        return end;
    }

    /// <summary>Where lines may end between any two letters, they better end between phrases, or at least words.</summary>
    static int LastPhrase(string text, int first, int end, Func<char, char, bool> begins)
    {
        for (int at = end; at - first >= (end - first) * kFullEnough; at--) if (begins(text[at - 1], text[at])) return at;
        return 0;
    }
    static bool BeginsPhrase(char before, char after) => before is ' ' or '　' || "、。，；：！？」』）”…—".Contains(before) && (char.IsLetterOrDigit(after) || "「『（“".Contains(after));
    /// <summary>In Japanese a word mostly begins where hiragana end.</summary>
    static bool IsHiragana(char c) => c is >= 'ぁ' and <= 'ゟ';

    /// <summary>
    /// Where a page of so many lines ends: with a sentence, or else a part of one, when that leaves at most its last line short.
    /// </summary>
    internal static int EndOfPage(string text, List<(int First, int End)> lines, int count, Language language)
    {
        if (lines.Count <= count) return text.Length;
        int end = lines[count - 1].End;
        if (text[end] == '\n' || count < 2) return end;
        foreach (var (ends, least) in new[] { (language == Language.Th ? ThaiSentence() : Sentence(), lines[count - 2].First), (Clause(), lines[count - 1].First) })
            if (ends.Matches(text, least).Select(m => m.Index + m.Length).LastOrDefault(e => e > least && e <= end) is > 0 and var best) return best;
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
            if (m.Index > at) Add(message[at..m.Index]);
            Add(m.Value);
            at = m.Index + m.Length;
        }
        if (at < message.Length) Add(message[at..]);
        End();
        return string.Join('\n', lines);

        void Add(string word)
        {
            if (line != "" && target.Lay(line + word).Lines.Count > 1) End();
            line += word;
        }
        void End()
        {
            if (line.Trim() is not "" and var full) lines.Add(full);
            line = "";
        }
    }

    static Regex? Together(Language language) => language switch { Language.Fr => French(), Language.De => German(), Language.Es => Spanish(), _ => null };

    [GeneratedRegex(@"(?:« )?[^ \n]+(?: [!?;:%»]+)*")] private static partial Regex French();
    [GeneratedRegex(@"[^ \n]+ \.\.\.")] private static partial Regex German();
    [GeneratedRegex(@"[^ \n]+ %")] private static partial Regex Spanish();
    [GeneratedRegex(@"[.!?…]+[”’""'»)]*(?: [!?»]+)* +(?!\p{Ll})|[。！？]+[」』）”’]*[ 　]*")] private static partial Regex Sentence();
    [GeneratedRegex(" +")] private static partial Regex ThaiSentence();
    [GeneratedRegex(@"[,;:] +|[–—] +|[、，；：—…]+[ 　]*")] private static partial Regex Clause();
    [GeneratedRegex(@"[\s\S]*? [+|-][0-9]*? ")] private static partial Regex Parameter();
}
