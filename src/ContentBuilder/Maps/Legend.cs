namespace ContentBuilder.Maps;

/// <summary>
/// What the letters of a look mean: ". grass kind=1"; "#" needs quotes, since it begins a remark. "blocked" may stand with a size,
/// "blocked=5x2", for things that are wider than their letter; one walks below what "hangs=3x1".
/// A "thing" stands on the ground around it, or "on=paving"; with "-" for a letter it is only set by name. Other words are for whoever paints it.
/// </summary>
sealed class Legend
{
    public sealed record Entry(
        int Line,
        char Letter,
        string Name,
        bool IsBlocked,
        int Width,
        int Height,
        int Kind,
        IReadOnlyDictionary<string, string> Words
    )
    {
        public bool IsThing => Words.ContainsKey("thing");
        public string? On => Words.GetValueOrDefault("on");
    }

    readonly Dictionary<char, Entry> entries = [];
    readonly Dictionary<string, Entry> names = [];
    public Source Source { get; }

    public Legend(Source source, Output output)
    {
        Source = source;
        string[] lines = source.Lines;
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || lines[i].StartsWith("# "))
                continue;
            if (words[0] is ['\'', _, '\''])
                words[0] = words[0][1..2];
            if (words[0].Length != 1 || words.Length < 2)
            {
                output.Blame(source, i + 1, "a line begins with one letter and its name");
                continue;
            }
            var values = words[2..].Select(w => w.Split('=', 2)).ToDictionary(w => w[0], w => w.ElementAtOrDefault(1) ?? "");
            int[] size = (values.GetValueOrDefault("blocked") ?? values.GetValueOrDefault("hangs")) is { Length: > 0 } written
                ? Array.ConvertAll(written.Split('x'), int.Parse)
                : [1, 1];
            var entry = names[words[1]] = new(
                i + 1,
                words[0][0],
                words[1],
                values.ContainsKey("blocked"),
                size[0],
                size[1],
                int.Parse(values.GetValueOrDefault("kind") ?? "1"),
                values
            );
            if (entry.Letter != '-')
                entries[entry.Letter] = entry;
        }
    }

    public Entry? this[char letter] => entries.GetValueOrDefault(letter);

    public Entry? Find(string name) => names.GetValueOrDefault(name);

    public IEnumerable<Entry> All => names.Values;
}
