using System.Text;
using System.Text.RegularExpressions;
using ICU4N.Globalization;
using ICU4N.Text;

namespace ContentBuilder.Messages;

/// <summary>
/// Languages that write without spaces get a mark (U+200B) between their words, so that lines of every screen end there. Short texts stay
/// as they are: they stand in one line, and some are looked for by their letters.
/// </summary>
static partial class WordMarks
{
    public const char Mark = '\u200B';
    const int Shortest = 12;

    /// <summary>After these a Japanese phrase may end although the next letter looks the same.</summary>
    static readonly HashSet<string> particles = ["は", "が", "を", "に", "と", "も", "へ", "の", "から", "まで", "より", "ね", "よ", "か"];

    static readonly Dictionary<string, BreakIterator> dictionaries = [];

    public static string Add(string text, string language)
    {
        if (language is not ("th" or "ja" or "zht" or "zhc") || text.Length < Shortest || text.Contains(Mark))
            return text;
        if (!dictionaries.TryGetValue(language, out var words))
            dictionaries[language] = words = BreakIterator.GetWordInstance(
                new UCultureInfo(
                    language switch
                    {
                        "zht" => "zh_TW",
                        "zhc" => "zh",
                        _ => language,
                    }
                )
            );
        if (language == "ja" && text.Contains(' '))
            return text.Replace(" ", $" {Mark}"); // written for young readers, with all words parted
        return Run().Replace(text, run => Part(run.Value, words, language));
    }

    /// <summary>No line of a menu begins with a French question mark: its space does not break. What people say keeps them together itself.</summary>
    public static string KeepSigns(string text, string language) =>
        language == "fr" && text.Length >= Shortest ? FrenchSpace().Replace(text, "\u00A0") : text;

    [GeneratedRegex("(?<=«) | (?=[!?:;»%])")]
    private static partial Regex FrenchSpace();

    static string Part(string run, BreakIterator words, string language)
    {
        var all = new StringBuilder();
        words.SetText(run);
        string before = "";
        for (int first = words.First(), end = words.Next(); end != BreakIterator.Done; first = end, end = words.Next())
        {
            string word = run[first..end];
            if (
                before != ""
                && (
                    language switch
                    {
                        "ja" => BeginsPhrase(before, word),
                        "th" => true,
                        _ => BeginsWord(before, word),
                    }
                )
            )
                all.Append(Mark);
            all.Append(before = word);
        }
        return all.ToString();
    }

    /// <summary>Hiragana end a phrase, all else begins one.</summary>
    static bool BeginsPhrase(string before, string word) =>
        particles.Contains(before)
            ? !particles.Contains(word) && word.Length > 1 || !IsHiragana(word[0])
            : IsHiragana(before[^1]) && !IsHiragana(word[0]);

    static bool IsHiragana(char c) => c is >= 'ぁ' and <= 'ゟ';

    /// <summary>In Chinese a short word mostly belongs to the next one, a particle to the one before.</summary>
    static bool BeginsWord(string before, string word) =>
        !bound.Contains(word)
        && (before.Length > 1 || bound.Contains(before))
        && !"一二三四五六七八九十百千万萬两兩几幾".Contains(before[^1]);

    static readonly HashSet<string> bound =
    [
        "的",
        "了",
        "着",
        "著",
        "过",
        "過",
        "们",
        "們",
        "吗",
        "嗎",
        "呢",
        "吧",
        "啊",
        "里",
        "裡",
        "上",
        "下",
        "得",
        "地",
    ];

    /// <summary>Letters in a row; marks, names of values and punctuation part them anyway.</summary>
    [GeneratedRegex(@"(?<![<(][^>)]*)[\p{L}\p{M}\p{N}ー]+")]
    private static partial Regex Run();
}
