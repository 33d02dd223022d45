namespace ContentBuilder.Assets;

/// <summary>An asset that code asks for by name.</summary>
sealed record WantedAsset(string Group, string[] Keys, string Ending, string? Text, string? Component);

/// <summary>The lists of all such assets: wanted.txt, and resources.txt of the game's screens.</summary>
sealed class Wanted
{
    public const string EveryGroup = "*";

    public List<WantedAsset> All { get; } = [];
    readonly Dictionary<(string Group, string Tail), WantedAsset?> tails = []; // null for a tail of several keys

    public Wanted(IEnumerable<string> lines)
    {
        string[] head = [];
        foreach (string line in lines)
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is [] or ["#", ..])
                continue;
            if (line[0] != ' ')
            {
                head = words;
                continue;
            }
            string start = words[0][^1] is '/' or '_' ? words[0] : "";
            foreach (string word in words[(start == "" ? 0 : 1)..])
                Add(head[0], head[1], start, word);
        }
    }

    public static Wanted Read() => new([.. Embedded.Lines("wanted.txt"), .. Screens(Embedded.Lines("ui_resources.txt"))]);

    /// <summary>What the screens ask for has a list of its own in the game, which tells their names for it as well ("name=asset").</summary>
    static IEnumerable<string> Screens(IEnumerable<string> lines)
    {
        foreach (string line in lines)
            yield return line.Split(' ') switch
            {
                ["template", var group, ..] => group + " .tree",
                ["sprite", var group, ..] => group + " .png",
                ["atlas", var group, ..] => group + " .atlas",
                ["", ..] => string.Join(' ', line.Split(' ').Select(word => word[(word.IndexOf('=') + 1)..])),
                _ => "",
            };
    }

    void Add(string group, string ending, string start, string word)
    {
        string? text = null,
            component = null;
        if (word.IndexOf('=') is > 0 and var equals)
            (word, text) = (word[..equals], word[(equals + 1)..]);
        if (word.IndexOf(':') is > 0 and var colon)
            (word, component) = (word[..colon], word[(colon + 1)..]);
        var asset = new WantedAsset(group, [.. word.Split('|').Select(k => start + k)], ending, text, component);
        All.Add(asset);
        foreach (string key in asset.Keys)
            for (int at = 0; at >= 0; at = key.IndexOf('/', at) is >= 0 and var slash ? slash + 1 : -1)
                if (!tails.TryAdd((group, key[at..]), asset))
                    tails[(group, key[at..])] = null;
    }

    /// <summary>What code means that asks for an asset which lies at this place of the group: the whole key, or the end of just one.</summary>
    public WantedAsset? Find(string group, string place) =>
        All.Find(a => a.Group == group && a.Keys.Contains(place))
        ?? tails.GetValueOrDefault((group, place))
        ?? tails.GetValueOrDefault((EveryGroup, place));
}
