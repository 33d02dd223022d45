using System.Text.RegularExpressions;
using ContentBuilder.Messages;
namespace ContentBuilder.Checks;

/// <summary>Texts and their marks, in every language.</summary>
static partial class TextChecks
{
    [GeneratedRegex(@"\((\w+)\)")] private static partial Regex Placeholder();
    [GeneratedRegex("<(?!/?IC_)([^<>]*)>")] private static partial Regex Mark();
    [GeneratedRegex(@"^(P|WAIT|PRESS|AUTO_P|CT|C[0-3]K?|josa\([^,()]+,[^,()]+\))$")] private static partial Regex KnownMark();
    static readonly string[] marks = ["P", "WAIT", "PRESS", "AUTO_P", "CT", "C0", "C1", "C2", "C3"];

    /// <summary>Names in parentheses that code asks for in a text.</summary>
    static readonly (string KeyPart, string[] Names)[] required =
    [
        ("MENU_SHOP_ISOLATION_LEARNED", ["MAGC_N"]), ("MENU_SHOP_ISOLATION_FORGET", ["FG_MAGC_N", "LE_MAGC_N"]), ("MENU_SHOP_LEARNING_LIST", ["MAGC_L"]),
        ("MENU_TRUE_ABILITY_ABILITY_DETAIL", ["JOB_N", "MAGC_L"]), ("MENU_BATTLE_LEARN_ABILITY", ["CHA_N", "MAGC_N"]), ("MENU_BATTLE_MASTERING_ABILITY", ["CHA_N", "MAGC_N"]), ("MENU_BATTLE_SKILL_LEVEL_UP", ["CHA_N", "S_LV"]),
    ];

    public static IEnumerable<Problem> Placeholders(GameData data)
    {
        foreach (var text in data.Texts.All.Values)
        {
            string[] names = [.. Names(text["en"])];
            foreach (string name in required.FirstOrDefault(r => r.KeyPart == text.Key).Names ?? [])
                if (!names.Contains(name)) yield return At(text, "en", $"({name}) is missing");
            foreach (string language in Texts.Languages.Where(l => l != "en" && text[l] != ""))
                foreach (string name in names.Where(n => n.Any(char.IsUpper)).Except(Names(text[language]))) yield return At(text, language, $"({name}) is missing");
        }
    }

    static IEnumerable<string> Names(string text) => Placeholder().Matches(text).Select(m => m.Groups[1].Value).Distinct();

    public static IEnumerable<Problem> Marks(GameData data)
    {
        foreach (var text in data.Texts.All.Values)
            foreach (string language in Texts.Languages)
            {
                string written = text[language];
                if (!written.Contains('<')) continue;
                string[] found = [.. Mark().Matches(written).Select(m => m.Groups[1].Value)];
                foreach (string mark in found) if (!KnownMark().IsMatch(mark)) yield return At(text, language, $"<{mark}> would show as it stands{Near.Hint(mark, marks)}");
                string? open = null;
                foreach (string colour in found.Where(m => m.StartsWith('C') && m != "CT")) open = colour.StartsWith("C0") ? null : colour;
                if (open != null) yield return At(text, language, $"<{open}> is not closed by <C0>");
                if (!found.Any(m => m.StartsWith('C') && m != "CT")) continue;
                if (found.Contains("CT")) yield return At(text, language, "a centred text (<CT>) cannot have colours");
                if (!text.IsTalk) yield return At(text, language, "only talk can have colours");
            }
    }

    /// <summary>Who speaks is found by the text of a name.</summary>
    public static IEnumerable<Problem> Speakers(GameData data)
    {
        foreach (var text in data.Texts.All.Values)
            if (text.Speaker != "" && !text.Speaker.Contains(Texts.Names)) yield return At(text, "speaker", $"'{text.Speaker}' has to be a key that begins with {Texts.Names}");
    }

    static Problem At(GameText text, string column, string problem) => new(text.Source.Path, text.Line, $"{text.Key}, {column}: {problem}", Fails: false);
}
