/*
 * Gathers the texts that players read into one table by key, with the languages of each. The
 * constructor does the work in an order that matters: sheets come first, then told texts, then
 * spoken ones, because a spoken line finds its speaker among the names already in the table. Gaps
 * are then filled from sheet rows without a key, matched by their English text, and last the
 * speakers are checked. Mistakes are reported to Output with their source and line.
 */
using ContentBuilder.Scripts;

namespace ContentBuilder.Messages;

/// <summary>A text that players read. Talk may have a speaker: the key of a name.</summary>
sealed record GameText(Source Source, int Line, string Key, bool IsTalk, string Speaker, IReadOnlyDictionary<string, string> Languages)
{
    /// <summary>Empty where it is not translated.</summary>
    public string this[string language] => Languages.GetValueOrDefault(language) ?? "";

    /// <summary>What is not translated yet appears in English.</summary>
    public string In(string language) => this[language] is { Length: > 0 } text ? text : this["en"];
}

/// <summary>All texts by key: those of the sheets, and what is spoken in scripts and maps.</summary>
sealed class Texts
{
    public const string Names = "SPEAKER_";
    public static readonly string[] Languages = ["ja", "en", "fr", "it", "de", "es", "ko", "zht", "zhc", "ru", "th", "pt"];

    readonly Dictionary<string, GameText> translations = []; // by the English text
    /// <summary>
    /// English texts whose keyless row has filled a gap; Unsaid is what remains of the translations
    /// without them.
    /// </summary>
    readonly HashSet<string> translated = [];
    public OrderedDictionary<string, GameText> All { get; } = [];

    public Texts(
        IEnumerable<Source> sheets,
        IEnumerable<(Sheet.Row Row, string Key, string Text)> told,
        IEnumerable<SpokenText> spoken,
        Output output
    )
    {
        string[] known = ["key", "speaker", "note", .. Languages];
        foreach (var sheet in sheets.Select(s => new Sheet(s, '\t', output)))
        {
            foreach (string column in sheet.Columns)
                if (!known.Contains(column))
                    output.Blame(sheet.Source, 1, $"there is no language '{column}'{Near.Hint(column, known)}");
            if (!sheet.Columns.Contains("en"))
                output.Blame(sheet.Source, 1, "the column 'en' is missing; columns are parted by tabs");
            foreach (var row in sheet.Rows)
            {
                // Empty cells are left out, so a count below Languages.Length tells later that a
                // text has gaps.
                var texts = Languages.Where(l => row[l] != "").ToDictionary(l => l, l => row[l]);
                // A speaker column makes each keyed row of its sheet talk, even where the speaker
                // cell is empty.
                if (row["key"] != "")
                    Add(new(sheet.Source, row.Line, row["key"], sheet.Columns.Contains("speaker"), row["speaker"], texts), output);
                else if (row["en"] != "" && !translations.TryAdd(row["en"], new(sheet.Source, row.Line, "", false, "", texts)))
                    output.Blame(
                        sheet.Source,
                        row.Line,
                        $"'{row["en"]}' is translated already in {translations[row["en"]].Source}, line {translations[row["en"]].Line}",
                        fails: false
                    );
            }
        }
        // TryAdd keeps whatever has the key already, so a sheet's text wins over a told one
        // without a report.
        foreach (var (row, key, text) in told)
            All.TryAdd(key, new(row.Sheet.Source, row.Line, key, false, "", new Dictionary<string, string> { ["en"] = text }));
        foreach (var s in spoken)
            Add(new(s.Source, s.Line, s.Key, true, Speaker(s, output), new Dictionary<string, string> { ["en"] = s.Text }), output);
        // The loop replaces entries of All, so it walks over a copy. A text's own languages win,
        // and only its empty ones come from the keyless row. What both lack is stored as "", which
        // In still turns into English.
        foreach (var text in All.Values.Where(t => t.Languages.Count < Languages.Length).ToArray())
            if (translations.TryGetValue(text["en"], out var other))
            {
                translated.Add(text["en"]);
                All[text.Key] = text with { Languages = Languages.ToDictionary(l => l, l => text[l] != "" ? text[l] : other[l]) };
            }
        // Checked only now, so that a sheet may name a speaker whose key comes from a later sheet.
        foreach (var text in All.Values)
            if (text.Speaker != "" && !All.ContainsKey(text.Speaker))
                output.Blame(text.Source, text.Line, $"there is no speaker '{text.Speaker}'{Near.Hint(text.Speaker, All.Keys)}");
    }

    /// <summary>Translations of what nobody says any more.</summary>
    public IEnumerable<GameText> Unsaid => translations.Where(t => !translated.Contains(t.Key)).Select(t => t.Value);

    /// <summary>
    /// The first text with a key stays and the later one is dropped; the report names both places.
    /// </summary>
    void Add(GameText text, Output output)
    {
        if (!All.TryAdd(text.Key, text))
            output.Blame(text.Source, text.Line, $"'{text.Key}' stands already in {All[text.Key].Source}, line {All[text.Key].Line}");
    }

    /// <summary>Scripts name a speaker as players see him; the game finds him by the key of that name.</summary>
    string Speaker(SpokenText spoken, Output output)
    {
        if (spoken.Speaker == "")
            return "";
        var speakers = All.Values.Where(t => t.Key.StartsWith(Names, StringComparison.Ordinal)).ToArray();
        // The English name must match exactly; if several do, the first in the order of All wins.
        if (speakers.FirstOrDefault(t => t["en"] == spoken.Speaker) is { } speaker)
            return speaker.Key;
        output.Blame(
            spoken.Source,
            spoken.Line,
            $"no text with a key {Names}... says '{spoken.Speaker}'{Near.Hint(spoken.Speaker, speakers.Select(t => t["en"]))}"
        );
        // Without a speaker the text is still added, and the check at the end of the constructor
        // does not report it again.
        return "";
    }

    /// <summary>
    /// Also true for keys that only ScreenTexts knows; for those All has no entry to read.
    /// </summary>
    public bool Has(string key) => All.ContainsKey(key) || ScreenTexts.Keys.Contains(key);
}
