using System.Text.RegularExpressions;

namespace ContentBuilder.Scripts;

/// <summary>A line of a script with the deeper lines below it.</summary>
sealed record ScriptLine(int Number, int Indent, string Text, List<ScriptLine> Below)
{
    /// <summary>The key of the text that is spoken or chosen here.</summary>
    public string Key { get; set; } = "";
}

/// <summary>Something that players read, as it stands in a script or a map.</summary>
sealed record SpokenText(Source Source, int Line, string Key, string Speaker, string Text);

/// <summary>A scene as its writer sees it: one line a beat, deeper lines belong to the one above them.</summary>
sealed partial class ScriptFile
{
    /// <summary>"Bram: Sit down." or "Bram (top): Sit down."; without a name nobody is seen speaking.</summary>
    [GeneratedRegex(@"^(?<who>[\p{L}][\p{L}\w' -]{0,30}?)?(?: ?\((?<how>\w+)\))?: (?<text>.+)$")]
    private static partial Regex Talk();

    const string On = "map ";

    public Source Source { get; }

    /// <summary>"map saltmouth": where it plays, and whose figures it knows.</summary>
    public string? Map { get; }
    public List<ScriptLine> Lines { get; } = [];
    public List<SpokenText> Texts { get; } = [];

    public ScriptFile(Source source)
    {
        Source = source;
        var open = new Stack<ScriptLine>();
        string[] written = source.Lines;
        for (int i = 0; i < written.Length; i++)
        {
            string text = written[i].Trim();
            if (text.IndexOf(" # ", StringComparison.Ordinal) is > 0 and var remark)
                text = text[..remark].TrimEnd();
            if (text is "" or "#" || text.StartsWith("# "))
                continue;
            if (Lines.Count == 0 && text.StartsWith(On, StringComparison.Ordinal))
            {
                Map = text[On.Length..];
                continue;
            }
            var line = new ScriptLine(i + 1, written[i].Length - written[i].TrimStart().Length, text, []);
            while (open.Count > 0 && open.Peek().Indent >= line.Indent)
                open.Pop();
            (open.Count > 0 ? open.Peek().Below : Lines).Add(line);
            open.Push(line);
        }
        Find(Lines);
    }

    /// <summary>The parts of a spoken line; its deeper lines go on with it.</summary>
    public static (string Speaker, string How, string Text)? Spoken(ScriptLine line) =>
        Talk().Match(line.Text) is { Success: true } m
            ? (
                m.Groups["who"].Value,
                m.Groups["how"].Value,
                string.Join("\\n", line.Below.Select(l => l.Text).Prepend(m.Groups["text"].Value))
            )
            : null;

    void Find(List<ScriptLine> lines)
    {
        foreach (var line in lines)
        {
            if (Spoken(line) is { } spoken)
                Add(line, spoken.Speaker, spoken.Text);
            else
            {
                if (line.Text.Split(' ')[0] == "ask")
                    foreach (var choice in line.Below)
                        Add(choice, "", choice.Text);
                foreach (var choice in line.Text.Split(' ')[0] == "ask" ? line.Below : [line])
                    Find(choice.Below);
            }
        }
    }

    void Add(ScriptLine line, string speaker, string text)
    {
        line.Key = KeyOf(Source, $"{Texts.Count + 1}");
        Texts.Add(new(Source, line.Number, line.Key, speaker, text));
    }

    /// <summary>maps/town/ferry.script gives TOWN_FERRY_1.</summary>
    public static string KeyOf(Source source, string end)
    {
        string[] place = source.Place.Split('/');
        return string.Join('_', [.. place[^Math.Min(2, place.Length)..], end]).ToUpperInvariant().Replace(' ', '_').Replace('-', '_');
    }
}
