using System.Text;

namespace ContentBuilder;

/// <summary>A file that assets are made from.</summary>
public sealed class Source(string root, string path)
{
    /// <summary>Seen from the project's folder, with slashes.</summary>
    public string Path { get; } = path;
    public string FullPath { get; } = System.IO.Path.Combine(root, path);
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);
    public string Folder => Path[..Path.LastIndexOf('/')];

    /// <summary>Where its asset lies in the asset tree, without an ending.</summary>
    public string Place => Path[(Sources.Content.Length + 1)..^System.IO.Path.GetExtension(Path).Length];

    public byte[] Bytes => File.ReadAllBytes(FullPath);
    public string Text => File.ReadAllText(FullPath);
    public string[] Lines => File.ReadAllLines(FullPath, Encoding.UTF8);

    public bool EndsWith(string ending) => Path.EndsWith(ending, StringComparison.Ordinal);

    public override string ToString() => Path;
}

/// <summary>All files of a project that assets are made from: its content, and the code that makes pictures and sounds.</summary>
public sealed class Sources
{
    public const string Content = "content";

    readonly Source[] content;
    readonly HashSet<Source> used = [];

    public Sources(string root)
    {
        Root = root;
        content = Under(Content);
    }

    public string Root { get; }

    /// <summary>
    /// The content files with this ending, in the order of their names; "master/*.csv" only those in this folder and below. Whoever asks
    /// for them reads them.
    /// </summary>
    public Source[] Take(string pattern)
    {
        int star = pattern.IndexOf('*');
        var found = content
            .Where(s =>
                s.EndsWith(pattern[(star + 1)..])
                && (star < 0 || s.Path.StartsWith($"{Content}/{pattern[..star]}", StringComparison.Ordinal))
            )
            .ToArray();
        used.UnionWith(found);
        return found;
    }

    /// <summary>Content that nobody reads.</summary>
    public IEnumerable<Source> Unused => content.Where(s => !used.Contains(s) && !s.EndsWith(".md"));

    /// <summary>Any file by its path from the project's folder.</summary>
    public Source File(string path) => new(Root, path);

    /// <summary>All files of a folder of the project and those below it.</summary>
    public Source[] Under(string folder, string pattern = "*", bool deep = true)
    {
        string full = System.IO.Path.Combine(Root, folder);
        if (!Directory.Exists(full))
            return [];
        var files = Directory.GetFiles(full, pattern, deep ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly);
        var paths = files
            .Select(f => System.IO.Path.GetRelativePath(Root, f).Replace('\\', '/'))
            .Where(p => !p.Contains("/.") && !p.EndsWith('~'));
        return [.. paths.Order(StringComparer.Ordinal).Select(p => new Source(Root, p))];
    }

    /// <summary>The code of a converter, with its lists: everything in the folder of its namespace, and the files beside and above that folder.</summary>
    public IEnumerable<Source> CodeOf(IConverter converter)
    {
        string folder = "src";
        string[] names = converter.GetType().Namespace!.Split('.');
        for (int i = 0; i < names.Length; i++)
        {
            folder += "/" + names[i];
            foreach (string ending in (string[])["*.cs", "*.txt"])
            foreach (var source in Under(folder, ending, deep: i > 0 && i == names.Length - 1))
                yield return source;
        }
    }
}
