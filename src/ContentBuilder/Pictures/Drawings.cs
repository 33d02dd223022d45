using System.Globalization;

namespace ContentBuilder.Pictures;

/// <summary>
/// Pictures set by hand as text. A block begins with "= name"; rows of palette letters follow, "#" and a blank begin a remark.
/// "= name &lt; other CD no" is another drawing with its colours exchanged. More words behind a name are notes for whoever uses it.
/// </summary>
sealed class Drawings
{
    public sealed record Drawing(string Name, string[] Notes, Picture Picture)
    {
        /// <summary>What a note like "head=3,2" says; null without one.</summary>
        public (int X, int Y)? Place(string note) =>
            Array.Find(Notes, n => n.StartsWith(note + "=", StringComparison.Ordinal)) is { } found
            && found[(note.Length + 1)..].Split(',') is [var x, var y]
                ? (int.Parse(x, CultureInfo.InvariantCulture), int.Parse(y, CultureInfo.InvariantCulture))
                : null;
    }

    readonly Dictionary<string, Drawing> drawings = [];

    /// <summary>Later files may build on drawings of earlier ones.</summary>
    public Drawings(params IEnumerable<Source> sources)
    {
        foreach (var source in sources)
            Read(source);
    }

    void Read(Source source)
    {
        var rows = new List<string>();
        string[] head = [];
        string[] lines = source.Lines;
        for (int i = 0; i <= lines.Length; i++)
        {
            string line = i < lines.Length ? lines[i].TrimEnd() : "= ";
            if (!line.StartsWith("= "))
            {
                if (line != "" && !line.StartsWith("# "))
                    rows.Add(line);
                continue;
            }
            if (rows.Count > 0)
                Add(head, Picture.FromRows(rows));
            rows.Clear();
            head = line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1..];
            if (head is [var name, ..] && drawings.ContainsKey(name))
                throw new ProblemException(source.Path, i + 1, $"there is another drawing '{name}' already");
            int from = Array.IndexOf(head, "<");
            if (from < 0)
                continue;
            if (
                head.Length < from + 4
                || !drawings.TryGetValue(head[from + 1], out var other)
                || head[from + 2].Length != head[from + 3].Length
            )
                throw new ProblemException(
                    source.Path,
                    i + 1,
                    "after '<' come the name of a drawing above and two equally long runs of colours"
                );
            Add([.. head[..from], .. head[(from + 4)..]], other.Picture.Recolour(head[from + 2], head[from + 3]));
        }
    }

    void Add(string[] head, Picture picture) => drawings[head[0]] = new(head[0], head[1..], picture);

    public Picture this[string name] => drawings[name].Picture;

    public Drawing? Find(string name) => drawings.GetValueOrDefault(name);

    public IEnumerable<Drawing> All => drawings.Values;
}
