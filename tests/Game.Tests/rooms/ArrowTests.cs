using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>Which folder of the game uses which, read from the sources and compared with src/Game/arrows.txt.</summary>
public partial class ArrowTests
{
    /// <summary>Types that stand by themselves, not inside others.</summary>
    [GeneratedRegex(@"^(?:[a-z]+ )*(?:class|struct|interface|enum|record|record struct|delegate \S+) ([A-Z]\w*)", RegexOptions.Multiline)]
    private static partial Regex Declared();

    /// <summary>Types inside others: within their room the name means them.</summary>
    [GeneratedRegex(@"^[ \t].*\b(?:class|struct|interface|enum|record) ([A-Z]\w*)", RegexOptions.Multiline)]
    private static partial Regex Inner();

    /// <summary>Remarks, texts, and lines of one word alone: members of enums.</summary>
    [GeneratedRegex(@"//.*|""(?:\\.|[^""\\\n])*""|^\s+\w+,?\r?$", RegexOptions.Multiline)]
    private static partial Regex NoCode();

    /// <summary>Where a type may be named: not after a dot, and not what is called, set or defined here.</summary>
    [GeneratedRegex(@"(?<=\bnew )[A-Z]\w+|(?<![\w.])[A-Z]\w+\b(?! =[^=]| =>|:|\()")]
    private static partial Regex Named();

    /// <summary>Members and variables that are called like a type.</summary>
    [GeneratedRegex(@"[\w>\]?)] ([A-Z]\w*)(?: =| \{|;|\(|,|\))")]
    private static partial Regex Member();

    static string Sources([CallerFilePath] string here = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../../src/Game"));

    [Fact]
    public void Folders_use_what_their_list_allows()
    {
        var allowed = File.ReadLines(Path.Combine(Sources(), "arrows.txt"))
            .Where(l => l is not ("" or ['#', ..]))
            .Select(l => l.Split(':', '|'))
            .ToDictionary(l => l[0].Trim(), l => string.Join(' ', l[1..]).Split(' ', StringSplitOptions.RemoveEmptyEntries).ToHashSet());
        var files = Directory
            .EnumerateFiles(Sources(), "*.cs", SearchOption.AllDirectories)
            .Select(f => (Path: Path.GetRelativePath(Sources(), f).Replace('\\', '/'), Text: NoCode().Replace(File.ReadAllText(f), "")))
            .Where(f => f.Path.Contains('/'))
            .Select(f => (f.Path, Room: RoomOf(f.Path), f.Text))
            .ToArray();
        var homes = files
            .SelectMany(f => Declared().Matches(f.Text).Select(m => (Type: m.Groups[1].Value, f.Room)))
            .Distinct()
            .ToLookup(t => t.Type, t => t.Room);
        var inner = files.SelectMany(f => Inner().Matches(f.Text).Select(m => (f.Room, m.Groups[1].Value))).ToHashSet();
        var found = new Dictionary<(string From, string To), string>();
        var members = files.ToLookup(f => ClassOf(f.Path), f => Member().Matches(f.Text).Select(m => m.Groups[1].Value).ToHashSet());
        foreach (var (path, room, text) in files)
        {
            foreach (string type in Named().Matches(text).Select(m => m.Value).Distinct())
                if (
                    homes[type].ToArray() is [var home]
                    && home != room
                    && !members[ClassOf(path)].Any(m => m.Contains(type))
                    && !inner.Contains((room, type))
                    && !IsElsewhere(type)
                )
                    found.TryAdd((room, home), $"{type} in {path}");
        }

        var news = found.Where(a => !allowed[a.Key.From].Contains(a.Key.To)).Select(a => $"{a.Key.From} uses {a.Key.To}: {a.Value}");
        var gone = allowed.SelectMany(a =>
            a.Value.Where(to => !found.ContainsKey((a.Key, to))).Select(to => $"{a.Key} no longer uses {to}")
        );
        string[] wrong = [.. news.Concat(gone).Order()];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));

        static string ClassOf(string path) => path[..path.IndexOf('.')]; // "API.cs" and "API.Music.cs" are parts of one

        string RoomOf(string path) =>
            allowed.Keys.Where(r => path.StartsWith(r + "/", StringComparison.Ordinal)).MaxBy(r => r.Length)
            ?? throw new InvalidOperationException($"arrows.txt has no line for {path}");
    }

    /// <summary>.NET or the engine has a type of this name, too, so nobody knows which is meant.</summary>
    static bool IsElsewhere(string type) =>
        typeof(object).Assembly.GetType("System." + type) != null || typeof(Engine.Node).Assembly.GetType("Engine." + type) != null;
}
