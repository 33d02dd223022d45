namespace Engine;

/// <summary>Where templates find each other, their styles and assets: in the asset tree, or in texts that a test gives.</summary>
public sealed class TemplateLibrary(Func<string, string?>? read = null)
{
    /// <summary>That of the game.</summary>
    public static readonly TemplateLibrary Shared = new();

    readonly Dictionary<string, Template?> templates = [];
    readonly Dictionary<string, Dictionary<string, TemplateLine[]>> styles = []; // by folder; "" holds those of the whole tree

    /// <summary>A template by "group/key", by address, or by the name of a file in the same folder.</summary>
    public Template? Find(string name, string folder = "")
    {
        if (read is null)
            return Locate(typeof(Template), name, folder) is { } address ? Assets.Get<Template>(address) : null;
        if (!templates.TryGetValue(name, out var t))
            templates[name] = t = read(name) is { } text ? new Template(name, text, this) : null;
        return t;
    }

    /// <summary>The address of an asset that a template in this folder names.</summary>
    internal string? Locate(Type kind, string name, string folder)
    {
        if (Assets.Table.Find(name) is { } known)
            return known;
        foreach (string ending in Assets.Endings(kind))
        {
            if (Assets.Exists(folder + name + ending))
                return folder + name + ending;
            if (folder != "" && Assets.Exists(name + ending))
                return name + ending;
        }
        return Assets.Exists(name) ? name : null;
    }

    /// <summary>Known names, for hints.</summary>
    internal IEnumerable<string> Names =>
        read is null
            ? Assets.Table.Groups.SelectMany(g => Assets.Table.Keys(g).Select(k => $"{g}/{k}"))
            : templates.Where(t => t.Value != null).Select(t => t.Key);

    /// <summary>Reads a file of styles. A line is a name and the words that it stands for; deeper lines belong to it.</summary>
    public void AddStyles(string text, string folder = "")
    {
        if (!styles.TryGetValue(folder, out var here))
            styles[folder] = here = [];
        var lines = TemplateText.Read(text);
        for (int i = 0, end; i < lines.Length; i = end)
        {
            for (end = i + 1; end < lines.Length && lines[end].Indent > lines[i].Indent; end++) { }
            here[lines[i].Words[0].TrimStart('.')] = lines[i..end];
        }
    }

    /// <summary>From the style files of the folder, or of the nearest one above that has the name.</summary>
    internal TemplateLine[]? Style(string name, string folder)
    {
        for (string? f = folder; f != null; f = Above(f))
            if (StylesOf(f).TryGetValue(name, out var lines))
                return lines;
        return null;
    }

    internal IEnumerable<string> StyleNames(string folder)
    {
        for (string? f = folder; f != null; f = Above(f))
            foreach (string name in StylesOf(f).Keys)
                yield return name;
    }

    Dictionary<string, TemplateLine[]> StylesOf(string folder)
    {
        if (styles.TryGetValue(folder, out var known))
            return known;
        styles[folder] = [];
        string path = Path.Combine(Assets.Folder, folder);
        if (read is null && Directory.Exists(path))
            foreach (string file in Directory.GetFiles(path, "*.style").Order(StringComparer.Ordinal))
                AddStyles(File.ReadAllText(file), folder);
        return styles[folder];
    }

    static string? Above(string folder) => folder == "" ? null : folder[..(folder.TrimEnd('/').LastIndexOf('/') + 1)];

    /// <summary>Forgets what was read, since files changed.</summary>
    internal void Forget() => styles.Clear();
}
