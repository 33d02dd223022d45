using System.Text;
using ContentBuilder.Scripts;
namespace ContentBuilder.Messages;

/// <summary>Texts that players read, four files a language.</summary>
sealed class MessageConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] sheets = sources.Take(".tsv"), scenes = Spoken(sources);
        yield return new("messages", [.. sheets, .. scenes], output =>
        {
            var texts = Read(sheets, scenes, output);
            var talk = texts.All.Values.ToLookup(t => t.IsTalk);
            var missing = ScreenTexts.Keys.Where(k => !texts.All.ContainsKey(k)).Select(k => (k, ScreenTexts.StandIn(k))).ToArray();
            foreach (string language in Texts.Languages)
            {
                // The game splits at tabs and at CR LF, nowhere else.
                void Write(string file, IEnumerable<(string Key, string Text)> lines) =>
                    output.Write($"message/{file}_{language}.tsv", lines.Aggregate(new StringBuilder(), (s, l) => s.Append(l.Key).Append('\t').Append(l.Text).Append("\r\n")).ToString());
                IEnumerable<(string, string)> In(IEnumerable<GameText> all) => all.Select(t => (t.Key, t.In(language)));
                Write("system", In(talk[false]).Concat(missing));
                Write("story_mes", In(talk[true]));
                Write("story_cha", talk[true].Where(t => texts.All.ContainsKey(t.Speaker)).Select(t => (t.Key, texts.All[t.Speaker].In(language))));
                Write("etc_text", []);
            }
        });
    }

    public static Source[] Spoken(Sources sources) => [.. sources.Take(".script"), .. sources.Take(".map")];

    public static Texts Read(IEnumerable<Source> sheets, IEnumerable<Source> scenes, Output output) =>
        new(sheets, scenes.SelectMany(s => s.EndsWith(".script") ? new ScriptFile(s).Texts : Maps.MapFile.TextsOf(s)), output);
}
