/*
 * Plans one piece of work that reads all texts and writes them out for each language. Read joins
 * the sheets, the names in tables and the lines of scripts and maps into one Texts. Its talk lines
 * go to story_mes and story_cha, all others to system.
 */
using System.Text;
using ContentBuilder.Scripts;
using ContentBuilder.Tables;

namespace ContentBuilder.Messages;

/// <summary>Texts that players read, four files a language.</summary>
sealed class MessageConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources)
    {
        // Of the tables, only "icon" and those whose rows have names are taken, judged by the part
        // of the file name before the first dot.
        Source[] sheets = sources.Take(".tsv"),
            scenes = Spoken(sources),
            tables = [.. sources.Take("master/*.csv").Where(s => s.Name == "icon" || RowTexts.HasName(s.Name.Split('.')[0]))];
        yield return new("messages", [.. sheets, .. scenes, .. tables, sources.File(ScreenTexts.File)], output =>
        {
            var texts = Read([.. sheets, .. tables], scenes, output);
            var icons = RowTexts.Icons(tables, texts.All.Keys.ToHashSet());
            var names = new NameTags(tables, texts);
            var talk = texts.All.Values.ToLookup(t => t.IsTalk);
            var missing = ScreenTexts.Keys.Where(k => !texts.All.ContainsKey(k)).Select(k => (k, ScreenTexts.StandIn(k))).ToArray();
            foreach (string language in Texts.Languages)
            {
                // The game splits at tabs and at CR LF, nowhere else. In a sheet nobody sees a space that stands alone: it is written as "_".
                void Write(string file, IEnumerable<(string Key, string Text)> lines) =>
                    output.Write(
                        $"message/{file}_{language}.tsv",
                        lines
                            .Aggregate(new StringBuilder(), (s, l) =>
                                s.Append(l.Key).Append('\t').Append(l.Text == "_" ? " " : l.Text).Append("\r\n")
                            )
                            .ToString()
                    );
                // Marks go in before the name tags; NameTags allows for a mark between any two
                // letters of a name, so it still finds them.
                string Marked(GameText text) => names.Add(text.Key, WordMarks.Add(text.In(language), language), language);
                // The icon is put in front last, so neither marks nor tags can touch it.
                IEnumerable<(string, string)> In(IEnumerable<GameText> all) =>
                    all.Select(t => (t.Key, icons.GetValueOrDefault(t.Key) + Marked(t)));
                Write(
                    "system",
                    In(talk[false]).Select(t => (t.Item1, WordMarks.KeepSigns(t.Item2, language))).Concat(names.Defaults).Concat(missing)
                );
                Write("story_mes", In(talk[true]));
                // Each line appears under its own key with the name of its speaker; lines whose
                // speaker has no text are left out.
                Write(
                    "story_cha",
                    talk[true].Where(t => texts.All.ContainsKey(t.Speaker)).Select(t => (t.Key, Marked(texts.All[t.Speaker])))
                );
                // This file has no lines but is written all the same.
                Write("etc_text", []);
            }
        });
    }

    public static Source[] Spoken(Sources sources) => [.. sources.Take(".script"), .. sources.Take(".map")];

    /// <param name="sheets">Those of texts, and tables that name their rows themselves.</param>
    public static Texts Read(IEnumerable<Source> sheets, IEnumerable<Source> scenes, Output output) =>
        new(
            [.. sheets.Where(s => s.EndsWith(".tsv"))],
            RowTexts.Told(sheets.Where(s => s.EndsWith(".csv"))),
            scenes.SelectMany(s => s.EndsWith(".script") ? new ScriptFile(s).Texts : Maps.MapFile.TextsOf(s)),
            output
        );
}
