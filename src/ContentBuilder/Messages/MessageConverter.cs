using System.Text;
namespace ContentBuilder.Messages;

/// <summary>
/// Texts that players read: a sheet a topic, a column a language. A sheet with a column "speaker" is talk; the column names the key of the speaker's name.
/// </summary>
sealed class MessageConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] sheets = [.. sources.Take(".tsv")];
        yield return new("messages", sheets, output =>
        {
            var texts = new Texts(sheets, output);
            var talk = texts.Rows.Values.ToLookup(Texts.IsTalk);
            var missing = ScreenTexts.Keys.Where(k => !texts.Rows.ContainsKey(k)).Select(k => (k, ScreenTexts.StandIn(k))).ToArray();
            foreach (string language in Texts.Languages)
            {
                // The game splits at tabs and at CR LF, nowhere else.
                void Write(string file, IEnumerable<(string Key, string Text)> lines) =>
                    output.Write($"message/{file}_{language}.tsv", lines.Aggregate(new StringBuilder(), (s, l) => s.Append(l.Key).Append('\t').Append(l.Text).Append("\r\n")).ToString());
                IEnumerable<(string, string)> In(IEnumerable<Sheet.Row> rows) => rows.Select(r => (r["key"], Texts.In(language, r)));
                Write("system", In(talk[false]).Concat(missing));
                Write("story_mes", In(talk[true]));
                Write("story_cha", talk[true].Where(r => texts.Rows.ContainsKey(r["speaker"])).Select(r => (r["key"], Texts.In(language, texts.Rows[r["speaker"]]))));
                Write("etc_text", []);
            }
        });
    }
}
