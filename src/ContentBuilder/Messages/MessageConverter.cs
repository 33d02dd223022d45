using System.Text;
namespace ContentBuilder.Messages;

/// <summary>
/// Texts that players read: a sheet a topic, a column a language. A sheet with a column "speaker" is talk; the column names the key of the speaker's name.
/// A text that is not translated yet appears in English.
/// </summary>
sealed class MessageConverter : IConverter
{
    static readonly string[] languages = ["ja", "en", "fr", "it", "de", "es", "ko", "zht", "zhc", "ru", "th", "pt"];

    public IEnumerable<Job> Plan(Sources sources)
    {
        Source[] files = [.. sources.Take(".tsv")];
        yield return new("messages", files, output =>
        {
            var sheets = Array.ConvertAll(files, f => new Sheet(f, '\t'));
            foreach (var sheet in sheets) Check(sheet, output);
            var rows = new Dictionary<string, Sheet.Row>();
            foreach (var row in sheets.SelectMany(s => s.Rows))
                if (!rows.TryAdd(row["key"], row)) output.Blame(row.Sheet.Source, row.Line, $"'{row["key"]}' stands already in {rows[row["key"]].Sheet.Source}, line {rows[row["key"]].Line}");
            foreach (var row in rows.Values)
                if (row["speaker"] is { Length: > 0 } speaker && !rows.ContainsKey(speaker)) output.Blame(row.Sheet.Source, row.Line, $"there is no speaker '{speaker}'{Near.Hint(speaker, rows.Keys)}");

            foreach (string language in languages)
            {
                void Write(string file, IEnumerable<(string Key, string Text)> lines) =>
                    output.Write($"message/{file}_{language}.tsv", lines.Aggregate(new StringBuilder(), (s, l) => s.Append(l.Key).Append('\t').Append(l.Text).Append("\r\n")).ToString());
                var talk = rows.Values.ToLookup(r => r.Sheet.Columns.Contains("speaker"));
                Write("system", talk[false].Select(r => (r["key"], Text(r, language))).Concat(ScreenTexts.Keys.Where(k => !rows.ContainsKey(k)).Select(k => (k, ScreenTexts.StandIn(k)))));
                Write("story_mes", talk[true].Select(r => (r["key"], Text(r, language))));
                Write("story_cha", talk[true].Where(r => rows.ContainsKey(r["speaker"])).Select(r => (r["key"], Text(rows[r["speaker"]], language))));
                Write("etc_text", []);
            }
        });
    }

    static string Text(Sheet.Row row, string language) => row[language] is { Length: > 0 } text ? text : row["en"];

    static void Check(Sheet sheet, Output output)
    {
        string[] known = ["key", "speaker", "note", .. languages];
        foreach (string column in sheet.Columns) if (!known.Contains(column)) output.Blame(sheet.Source, 1, $"there is no language '{column}'{Near.Hint(column, known)}");
        if (!sheet.Columns.Contains("key")) output.Blame(sheet.Source, 1, "the column 'key' is missing; columns are parted by tabs");
    }
}
