namespace ContentBuilder.Messages;

/// <summary>All texts that players read, by key.</summary>
sealed class Texts
{
    public static readonly string[] Languages = ["ja", "en", "fr", "it", "de", "es", "ko", "zht", "zhc", "ru", "th", "pt"];

    public OrderedDictionary<string, Sheet.Row> Rows { get; } = [];

    public Texts(IEnumerable<Source> sources, Output output)
    {
        string[] known = ["key", "speaker", "note", .. Languages];
        foreach (var sheet in sources.Select(s => new Sheet(s, '\t', output)))
        {
            foreach (string column in sheet.Columns) if (!known.Contains(column)) output.Blame(sheet.Source, 1, $"there is no language '{column}'{Near.Hint(column, known)}");
            if (!sheet.Columns.Contains("key")) output.Blame(sheet.Source, 1, "the column 'key' is missing; columns are parted by tabs");
            foreach (var row in sheet.Rows)
                if (!Rows.TryAdd(row["key"], row)) output.Blame(sheet.Source, row.Line, $"'{row["key"]}' stands already in {Rows[row["key"]].Sheet.Source}, line {Rows[row["key"]].Line}");
        }
        foreach (var row in Rows.Values)
            if (row["speaker"] is { Length: > 0 } speaker && !Rows.ContainsKey(speaker)) output.Blame(row.Sheet.Source, row.Line, $"there is no speaker '{speaker}'{Near.Hint(speaker, Rows.Keys)}");
    }

    /// <summary>What is not translated yet appears in English.</summary>
    public static string In(string language, Sheet.Row row) => row[language] is { Length: > 0 } text ? text : row["en"];

    public static bool IsTalk(Sheet.Row row) => row.Sheet.Columns.Contains("speaker");
    public bool Has(string key) => Rows.ContainsKey(key) || ScreenTexts.Keys.Contains(key);
}
