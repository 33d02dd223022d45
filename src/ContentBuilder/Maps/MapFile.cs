using System.Text.RegularExpressions;
using ContentBuilder.Scripts;

namespace ContentBuilder.Maps;

/// <summary>Something that stands on a map: "B: person bram figure=sailor says "Mind the paint.""</summary>
sealed record MapObject(int Line, string Floor, int X, int Y, string Kind, string Name, int Id, IReadOnlyDictionary<string, string> Words)
{
    /// <summary>What it says once these flags are set, instead of what comes before: "after=queue_sorted "Mind the queue."".</summary>
    public IReadOnlyList<(string Flag, string Text)> Later { get; init; } = [];

    /// <summary>The part of the story in which it is there: "from=dusk until=morning". Null for what is always there.</summary>
    public string? Times =>
        (Words.GetValueOrDefault(MapFile.From), Words.GetValueOrDefault(MapFile.Until)) switch
        {
            (null, null) => null,
            var (from, until) => string.Join(
                '_',
                new[] { from is null ? null : $"from_{from}", until is null ? null : $"until_{until}" }.Where(t => t != null)
            ),
        };

    /// <summary>What is painted where it stands: "C: stands inn", "n: look as=sign says ...".</summary>
    public string? Looks => Kind == MapFile.Stands ? Name : Words.GetValueOrDefault(MapFile.As);
}

/// <summary>"scene breakfast from=morning until=fed": what whoever comes to the map meets first, in this part of the story.</summary>
sealed record MapScene(int Line, string Script, string? From, string? Until);

/// <summary>A grid of letters; what lies beyond its border goes on as at the border.</summary>
sealed record MapGrid(string Name, string[] Rows, int[] Lines)
{
    /// <summary>Where something stands that has no ground of its own: the ground around goes on below it.</summary>
    public const char Around = ' ';

    /// <summary>That of most rows.</summary>
    public int Width { get; } = Rows.GroupBy(r => r.Length).OrderByDescending(g => g.Count()).FirstOrDefault()?.Key ?? 0;
    public int Height => Rows.Length;
    public char this[int x, int y] => Rows[Math.Clamp(y, 0, Height - 1)] is var row ? row[Math.Clamp(x, 0, row.Length - 1)] : ' ';
}

/// <summary>
/// A map as text. First come settings, "look outdoors"; then grids, each below its name. Behind a row may stand what its letters mean there:
/// such a letter is a thing on the ground that surrounds it. What "things" tells below the grids counts for the whole map.
/// </summary>
sealed partial class MapFile
{
    /// <summary>What stands between semicolons, but for those in quotes.</summary>
    [GeneratedRegex("(?:[^;\"]|\"[^\"]*\")+")]
    private static partial Regex Parts();

    public static readonly string[] Floors = ["bottom", "ground", "upper", "ceil"];
    static readonly string[] overlays = ["walls", "encounters", "damage", "hidden"];
    const string Things = "things";

    /// <summary>The kind of what is only painted: "C: stands chart_house".</summary>
    public const string Stands = "stands";

    /// <summary>A place that scenes know by name: "p: mark pier".</summary>
    public const string Mark = "mark";

    /// <summary>The word for what something else looks like.</summary>
    public const string As = "as";

    /// <summary>The word for the ground below, where that around it is not meant.</summary>
    public const string On = "on";

    /// <summary>The flags with which something comes and goes.</summary>
    public const string From = "from",
        Until = "until";

    /// <summary>The flag with which somebody begins to say something else.</summary>
    const string After = "after=";

    public Source Source { get; }
    public Dictionary<string, string> Settings { get; } = [];
    public List<MapGrid> Grids { get; } = [];
    public List<MapObject> Objects { get; } = [];
    public List<MapScene> Scenes { get; } = [];

    public string Look => Settings.GetValueOrDefault("look") ?? "plain";

    /// <summary>The asset group of all maps in this folder.</summary>
    public string Group => Source.Folder[(Source.Folder.LastIndexOf('/') + 1)..];
    public MapGrid Ground => Grids.Find(g => g.Name == "ground") ?? Grids.First();

    public MapGrid? Grid(string name) => Grids.Find(g => g.Name == name);

    public MapFile(Source source, Output output)
    {
        Source = source;
        string[] lines = source.Lines;
        string name = "";
        var rows = new List<(string Cells, int Line)>();
        for (int i = 0; i <= lines.Length; i++)
        {
            string line = i < lines.Length ? lines[i].Trim() : "ground";
            if (i < lines.Length && (line == "" || line.StartsWith("# ")))
                continue;
            if (Floors.Contains(line) || overlays.Contains(line) || line == Things)
            {
                if (rows.Count > 0)
                    Grids.Add(new(name, [.. rows.Select(r => r.Cells)], [.. rows.Select(r => r.Line)]));
                rows.Clear();
                name = line;
            }
            else if (name == "" && Assembler.Words(line) is ["scene", var scene, .. var times])
            {
                string? Time(string word) =>
                    times.FirstOrDefault(t => t.StartsWith($"{word}=", StringComparison.Ordinal))?[(word.Length + 1)..];
                Scenes.Add(new(i + 1, scene, Time(From), Time(Until)));
            }
            else if (name == "")
                Settings[line.Split(' ')[0]] = line[(line.IndexOf(' ') + 1)..].Trim();
            else if (name == Things)
                Everywhere(line, i + 1, output);
            else
                rows.Add((Row(line, name, rows.Count, i + 1, output), i + 1));
        }
        if (Grids.Count == 0)
            throw new ProblemException(source.Path, 0, "there is no grid; write 'ground' and below it the rows of the map");
        foreach (var grid in Grids)
            if (grid.Width != Ground.Width || grid.Height != Ground.Height)
                output.Blame(
                    source,
                    grid.Lines[0],
                    $"'{grid.Name}' has {grid.Width} x {grid.Height} cells, 'ground' has {Ground.Width} x {Ground.Height}"
                );
            else
                for (int y = 0; y < grid.Height; y++)
                    if (grid.Rows[y].Length != grid.Width)
                        output.Blame(source, grid.Lines[y], $"this row has {grid.Rows[y].Length} cells in place of {grid.Width}");
    }

    /// <summary>One line of "things": its letter may stand anywhere.</summary>
    void Everywhere(string line, int number, Output output)
    {
        if (line is not [var letter, ':', ' ', ..])
        {
            output.Blame(Source, number, "a line of 'things' begins with a letter and a colon");
            return;
        }
        bool isUsed = false;
        foreach (var grid in Grids.Where(g => Floors.Contains(g.Name)))
            for (int y = 0; y < grid.Height; y++)
                if (grid.Rows[y].Contains(letter))
                {
                    grid.Rows[y] = Row($"{grid.Rows[y]} {line}", grid.Name, y, number, output, grid.Rows[y].Length);
                    isUsed = true;
                }
        if (!isUsed)
            output.Blame(Source, number, $"'{letter}' stands nowhere on the map", fails: false);
    }

    string Row(string line, string floor, int y, int number, Output output, int end = -1)
    {
        if (end < 0)
            end = line.IndexOf(' ');
        if (end < 0)
            return line;
        char[] cells = line[..end].ToCharArray();
        foreach (string thing in Parts().Matches(line[end..]).Select(m => m.Value.Trim()).Where(t => t != ""))
        {
            string[] words = Assembler.Words(thing);
            int x = words[0].Length == 2 && words[0][1] == ':' ? Array.IndexOf(cells, words[0][0]) : -1;
            if (x < 0 || words.Length < 2)
            {
                output.Blame(Source, number, $"'{thing}' has to begin with a letter of this row and a colon, then tell what it is");
                continue;
            }
            string name = words.Length > 2 && !words[2].Contains('=') && words[2] != "says" ? words[2] : "";
            var values = new Dictionary<string, string>();
            var later = new List<(string, string)>();
            string after = "";
            foreach (string word in words[(name == "" ? 2 : 3)..])
                if (word.StartsWith(After, StringComparison.Ordinal))
                    after = word[After.Length..];
                else if (word.StartsWith('"') && after != "")
                    later.Add((after, word.Trim('"')));
                else if (word.StartsWith('"'))
                    values["says"] = word.Trim('"');
                else if (word.Split('=', 2) is [var key, var value])
                    values[key] = value.Trim('"');
            if (later.Count > 0 && words[1] == "shop")
                output.Blame(Source, number, "a shop says one thing only: write a second one, with from= in place of after=");
            for (; x >= 0; x = Array.IndexOf(cells, words[0][0], x + 1))
                Objects.Add(new(number, floor, x, y, words[1], name, Objects.Count + 1, values) { Later = later });
        }
        foreach (var o in Objects.Where(o => o.Line == number && o.Y == y && o.Floor == floor))
            cells[o.X] = MapGrid.Around;
        return new(cells);
    }

    /// <summary>What people on the map say without a script.</summary>
    public static IEnumerable<SpokenText> TextsOf(Source source)
    {
        foreach (var o in new MapFile(source, new("")).Objects)
        {
            if (o.Words.TryGetValue("says", out string? said))
                yield return Spoken(KeyOf(source, o), said);
            foreach (var (flag, text) in o.Later)
                yield return Spoken(KeyOf(source, o, flag), text);

            SpokenText Spoken(string key, string said) =>
                said.Split(": ", 2) is [var who, var text] && who.Length < 24
                    ? new(source, o.Line, key, who, text)
                    : new(source, o.Line, key, "", said);
        }
    }

    /// <summary>By which texts know it.</summary>
    public static string NameOf(MapObject o) => o.Name != "" ? o.Name : $"{o.Id}";

    public static string KeyOf(Source source, MapObject o) => ScriptFile.KeyOf(source, NameOf(o));

    /// <summary>What it says after this flag.</summary>
    public static string KeyOf(Source source, MapObject o, string flag) => ScriptFile.KeyOf(source, $"{NameOf(o)}_{flag}");
}
