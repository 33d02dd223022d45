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
        foreach (var row in data.Texts.Rows.Values)
        {
            string[] names = [.. Names(row["en"])];
            foreach (string name in required.FirstOrDefault(r => r.KeyPart == row["key"]).Names ?? [])
                if (!names.Contains(name)) yield return At(row, "en", $"({name}) is missing");
            foreach (string language in Texts.Languages.Where(l => l != "en" && row[l] != ""))
                foreach (string name in names.Where(n => n.Any(char.IsUpper)).Except(Names(row[language]))) yield return At(row, language, $"({name}) is missing");
        }
    }

    static IEnumerable<string> Names(string text) => Placeholder().Matches(text).Select(m => m.Groups[1].Value).Distinct();

    public static IEnumerable<Problem> Marks(GameData data)
    {
        foreach (var row in data.Texts.Rows.Values)
            foreach (string language in Texts.Languages)
            {
                string text = row[language];
                if (!text.Contains('<')) continue;
                string[] found = [.. Mark().Matches(text).Select(m => m.Groups[1].Value)];
                foreach (string mark in found) if (!KnownMark().IsMatch(mark)) yield return At(row, language, $"<{mark}> would show as it stands{Near.Hint(mark, marks)}");
                string? open = null;
                foreach (string colour in found.Where(m => m.StartsWith('C') && m != "CT")) open = colour.StartsWith("C0") ? null : colour;
                if (open != null) yield return At(row, language, $"<{open}> is not closed by <C0>");
                if (!found.Any(m => m.StartsWith('C') && m != "CT")) continue;
                if (found.Contains("CT")) yield return At(row, language, "a centred text (<CT>) cannot have colours");
                if (!Texts.IsTalk(row)) yield return At(row, language, "only talk can have colours");
            }
    }

    /// <summary>Who speaks is found by the text of a name.</summary>
    public static IEnumerable<Problem> Speakers(GameData data)
    {
        foreach (var row in data.Texts.Rows.Values)
            if (row["speaker"] is { Length: > 0 } speaker && !speaker.Contains("SPEAKER_")) yield return At(row, "speaker", $"'{speaker}' has to be a key that begins with SPEAKER_");
    }

    static Problem At(Sheet.Row row, string column, string text) => new(row.Sheet.Source.Path, row.Line, $"{row["key"]}, {column}: {text}", Fails: false);
}
