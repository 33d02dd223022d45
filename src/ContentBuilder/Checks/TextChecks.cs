/*
 * Walks the game's texts in their languages and reports lost placeholders, unknown or unclosed
 * marks, wrong speakers, absent translations, letters without a font, and names or descriptions
 * too long for their place. Each public method is a check of its own; they share no changing state
 * and can run in any order. Most report through At, which puts the key and the column before the
 * message. All problems here carry Fails: false. An empty text counts as not translated, so
 * Placeholders does not compare it with the English one.
 */
using System.Text.RegularExpressions;
using ContentBuilder.Messages;

namespace ContentBuilder.Checks;

/// <summary>Texts and their marks, in every language.</summary>
static partial class TextChecks
{
    [GeneratedRegex(@"\((\w+)\)")]
    private static partial Regex Placeholder();

    /// <summary>
    /// The lookahead leaves out marks that begin with IC_ or /IC_, so they are never judged. The
    /// group holds what stands between the brackets: &lt;C1&gt; gives "C1".
    /// </summary>
    [GeneratedRegex("<(?!/?IC_)([^<>]*)>")]
    private static partial Regex Mark();

    /// <summary>
    /// Anchored at both ends, so the whole mark must fit: "C1" and "C1K" do, "C4" does not. josa
    /// needs exactly two arguments, neither empty, as in josa(a,b).
    /// </summary>
    [GeneratedRegex(@"^(P|WAIT|PRESS|AUTO_P|CT|C[0-3]K?|josa\([^,()]+,[^,()]+\))$")]
    private static partial Regex KnownMark();

    /// <summary>
    /// Only candidates for the hint; whether a mark is accepted is decided by KnownMark.
    /// </summary>
    static readonly string[] marks = ["P", "WAIT", "PRESS", "AUTO_P", "CT", "C0", "C1", "C2", "C3"];

    /// <summary>Names in parentheses that code asks for in a text.</summary>
    static readonly (string KeyPart, string[] Names)[] required =
    [
        ("MENU_SHOP_ISOLATION_LEARNED", ["MAGC_N"]),
        ("MENU_SHOP_ISOLATION_FORGET", ["FG_MAGC_N", "LE_MAGC_N"]),
        ("MENU_SHOP_LEARNING_LIST", ["MAGC_L"]),
        ("MENU_TRUE_ABILITY_ABILITY_DETAIL", ["JOB_N", "MAGC_L"]),
        ("MENU_BATTLE_LEARN_ABILITY", ["CHA_N", "MAGC_N"]),
        ("MENU_BATTLE_MASTERING_ABILITY", ["CHA_N", "MAGC_N"]),
        ("MENU_BATTLE_SKILL_LEVEL_UP", ["CHA_N", "S_LV"]),
    ];

    public static IEnumerable<Problem> Placeholders(GameData data)
    {
        foreach (var text in data.Texts.All.Values)
        {
            string[] names = [.. Placeholders(text["en"])];
            // For a key that is not listed, FirstOrDefault gives a default tuple whose Names is
            // null, hence the empty list.
            foreach (string name in required.FirstOrDefault(r => r.KeyPart == text.Key).Names ?? [])
                if (!names.Contains(name))
                    yield return At(text, "en", $"({name}) is missing");
            // English sets what the others must repeat, but only names with a capital count:
            // (MAGC_N) has to come back unchanged, while (again) is ordinary wording and may be
            // translated.
            foreach (string language in Texts.Languages.Where(l => l != "en" && text[l] != ""))
            foreach (string name in names.Where(n => n.Any(char.IsUpper)).Except(Placeholders(text[language])))
                yield return At(text, language, $"({name}) is missing");
        }
    }

    static IEnumerable<string> Placeholders(string text) => Placeholder().Matches(text).Select(m => m.Groups[1].Value).Distinct();

    public static IEnumerable<Problem> Marks(GameData data)
    {
        foreach (var text in data.Texts.All.Values)
        foreach (string language in Texts.Languages)
        {
            string written = text[language];
            if (!written.Contains('<'))
                continue;
            string[] found = [.. Mark().Matches(written).Select(m => m.Groups[1].Value)];
            foreach (string mark in found)
                if (!KnownMark().IsMatch(mark))
                    yield return At(text, language, $"<{mark}> would show as it stands{Near.Hint(mark, marks)}");
            // Follows the colours in their order and keeps the one still open at the end: C1, C0
            // leaves nothing, C1, C0, C2 leaves C2. A new colour replaces the one before it
            // without a C0 between them.
            string? open = null;
            foreach (string colour in found.Where(m => m.StartsWith('C') && m != "CT"))
                open = colour.StartsWith("C0") ? null : colour;
            if (open != null)
                yield return At(text, language, $"<{open}> is not closed by <C0>");
            // The two rules below concern coloured texts only.
            if (!found.Any(m => m.StartsWith('C') && m != "CT"))
                continue;
            if (found.Contains("CT"))
                yield return At(text, language, "a centred text (<CT>) cannot have colours");
            if (!text.IsTalk)
                yield return At(text, language, "only talk can have colours");
        }
    }

    /// <summary>Who speaks is found by the text of a name.</summary>
    public static IEnumerable<Problem> Speakers(GameData data)
    {
        foreach (var text in data.Texts.All.Values)
            if (text.Speaker != "" && !text.Speaker.Contains(Texts.Names))
                yield return At(text, "speaker", $"'{text.Speaker}' has to be a key that begins with {Texts.Names}");
    }

    /// <summary>One word a sheet about what is not translated yet.</summary>
    public static IEnumerable<Problem> Translations(GameData data)
    {
        foreach (var sheet in data.Texts.All.Values.Where(t => t.Source.EndsWith(".tsv")).GroupBy(t => t.Source.Path))
        {
            // One entry for each pair of text and empty language, in the order of the texts, so
            // the first entry tells which line to point to.
            var missing = sheet.SelectMany(t => Texts.Languages.Where(l => t[l] == "").Select(l => (Text: t, Language: l))).ToArray();
            if (missing is not [var (first, _), ..])
                continue;
            // Names the languages of the first text only, while the count in the message covers
            // the whole sheet: if one text lacks two languages and another lacks one, two are
            // named and 3 are counted.
            string languages = string.Join(", ", missing.Where(m => m.Text == first).Select(m => m.Language));
            yield return new(
                sheet.Key,
                first.Line,
                $"{first.Key} is not translated to {languages}{(missing.Length > 1 ? $"; {missing.Length} translations are missing here" : "")}",
                Fails: false
            );
        }
    }

    /// <summary>Translations go by the English words, so they are lost when those change.</summary>
    public static IEnumerable<Problem> Talk(GameData data)
    {
        // When English words change, the new line has no translation yet, so the hint looks for
        // the likely successor among the untranslated lines.
        foreach (var text in data.Texts.Unsaid)
            yield return new(
                text.Source.Path,
                text.Line,
                $"nobody says '{text["en"]}'{Near.Hint(text["en"], Untranslated(data).Select(t => t["en"]))}",
                Fails: false
            );
        if (Untranslated(data).ToArray() is { Length: > 0 } left)
            yield return new(
                left[0].Source.Path,
                left[0].Line,
                $"{left.Length} lines are not translated, the first is '{left[0]["en"]}'",
                Fails: false
            );
    }

    /// <summary>
    /// Leaves out texts from .tsv sheets, which Translations reports, so that no text is counted by
    /// both.
    /// </summary>
    static IEnumerable<GameText> Untranslated(GameData data) =>
        data.Texts.All.Values.Where(t => !t.Source.EndsWith(".tsv") && Texts.Languages.Any(l => t[l] == ""));

    /// <summary>Every letter is in one of the fonts.</summary>
    public static IEnumerable<Problem> Letters(GameData data)
    {
        if (!data.Assets.Has("font"))
            yield break;
        var font = Engine.Font.Default;
        // Remembers the answer for each code point, so a letter is looked up once and reported
        // only at the first text that has it.
        var known = new Dictionary<int, bool>();
        foreach (var text in data.Texts.All.Values)
        foreach (string language in Texts.Languages)
        foreach (var letter in text[language].EnumerateRunes())
        {
            if (known.TryGetValue(letter.Value, out bool has))
                continue;
            // Control characters below 32, such as line feeds, need no glyph and count as present.
            known[letter.Value] = has = letter.Value < 32 || font.Has(letter.Value);
            if (!has)
                yield return At(text, language, $"no font has '{letter}' (U+{letter.Value:X4})");
        }
    }

    /// <summary>Names stand in narrow columns; a Chinese or Japanese letter takes the place of two others.</summary>
    const int LongestName = 15,
        WidestName = 20;

    /// <summary>Descriptions stand in two lines below a list.</summary>
    const int LongestAbout = 96;

    /// <summary>What players see in lists has a name, and the name has room there.</summary>
    public static IEnumerable<Problem> Names(GameData data)
    {
        // Holds the keys of names and descriptions already measured, since several rows can lead
        // to the same text.
        var seen = new HashSet<string>();
        // In these tables a row without a readable name is a problem; in ability and condition,
        // added below, names are only measured if there are any.
        string[] needed = ["item", "weapon", "armor", "command", "job", "monster"];
        foreach (string table in needed.Concat(["ability", "condition"]))
        foreach (var row in data.Tables[table].Where(r => r.Name != ""))
        {
            // Takes the first possible key that has a text. Without one the pattern fails, and
            // nothing is added to seen.
            if (
                Tables.RowTexts.Keys(table, row.Name, "mes_id_description").FirstOrDefault(data.Texts.All.ContainsKey) is { } about
                && seen.Add(about)
            )
                foreach (string language in Texts.Languages)
                    if (Width(data.Texts.All[about][language], out _) > LongestAbout)
                        yield return At(
                            data.Texts.All[about],
                            language,
                            "a description has room for 96 letters, or half as many wide ones"
                        );
            string? key = Tables.RowTexts.Keys(table, row.Name).FirstOrDefault(data.Texts.All.ContainsKey);
            // 'is null or ""' is one pattern, so both cases depend on the conditions before it. A
            // row that fills in mes_id_name is not reported here.
            if (key is null && needed.Contains(table) && row.Values.GetValueOrDefault("mes_id_name") is null or "")
                yield return data.Wrong(
                    table,
                    row.Id,
                    $"nobody can read its name; write the text {Tables.RowTexts.Keys(table, row.Name).First()}",
                    fails: false
                );
            if (key is null || !seen.Add(key))
                continue;
            var text = data.Texts.All[key];
            // One wide letter raises the limit for the whole text from 15 to 20: sixteen narrow
            // letters are too long, ten wide ones (20) just fit, and eleven (22) do not.
            foreach (string language in Texts.Languages)
                if (Width(text[language], out bool isWide) is var width && width > (isWide ? WidestName : LongestName))
                    yield return At(text, language, $"'{text[language]}' is too long for a list");
        }
    }

    static int Width(string text, out bool isWide)
    {
        int width = 0;
        isWide = false;
        foreach (char letter in text)
        {
            // A combining mark sits on the letter before it and takes no room: "e" followed by
            // U+0301 counts 1.
            if (char.GetUnicodeCategory(letter) is System.Globalization.UnicodeCategory.NonSpacingMark)
                continue;
            // The range also takes in Hangul syllables, so Korean is measured as wide. The middle
            // dot is excepted and counts 1.
            bool wide = letter is >= '\u2E80' and < '\uFFA0' and not '・';
            isWide |= wide;
            width += wide ? 2 : 1;
        }
        return width;
    }

    static Problem At(GameText text, string column, string problem) =>
        new(text.Source.Path, text.Line, $"{text.Key}, {column}: {problem}", Fails: false);
}
