using System.Collections.Concurrent;

namespace Engine;

/// <summary>While developing: shows a saved template, style, controller or shader in the running game at once.</summary>
public static class Reload
{
    static readonly ConcurrentQueue<string> saved = [];
    static FileSystemWatcher? watcher;
    static string folder = "";

    /// <summary>The address of a saved file, once what lives of it has changed.</summary>
    public static event Action<string>? Saved;

    /// <summary>The game is being made here. Other folders may be named "content", too, but none has the page about templates in it.</summary>
    public static bool HasSources => File.Exists(Path.Combine(Assets.Nearest("content"), "TEMPLATES.md"));

    internal static void WatchSources()
    {
        if (!HasSources)
            return;
        try
        {
            Watch(Assets.Nearest("content"));
        }
        catch (IOException e)
        {
            Log.Warn($"Saved files are not shown at once: {e.Message}");
        }
    }

    /// <summary>Looks after a folder whose files have the same relative paths as in the asset tree.</summary>
    public static void Watch(string where)
    {
        folder = Path.GetFullPath(where);
        watcher?.Dispose();
        watcher = new(folder) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += (_, e) => saved.Enqueue(e.FullPath);
        watcher.Created += (_, e) => saved.Enqueue(e.FullPath);
        watcher.Renamed += (_, e) => saved.Enqueue(e.FullPath); // many editors write beside the file and rename
        Loop.Inner[1] -= Step;
        Loop.Inner[1] += Step;
    }

    static void Step()
    {
        if (saved.IsEmpty)
            return;
        var paths = new HashSet<string>();
        while (saved.TryDequeue(out string? path))
            paths.Add(path);
        foreach (string path in paths)
            try
            {
                Take(Path.GetRelativePath(folder, path).Replace('\\', '/'), File.ReadAllText(path));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (File.Exists(path)) // it may be a folder, or an editor's own file that is gone again
                    saved.Enqueue(path); // still being written
            }
    }

    /// <summary>A file has this text from now on: in the templates, and in all that lives of them.</summary>
    public static void Take(string address, string text)
    {
        Change(address, text);
        Saved?.Invoke(address);
    }

    static void Change(string address, string text)
    {
        if (address.EndsWith(".anim"))
        {
            var controller = new Controller(address, text);
            Assets.Put(address, controller);
            foreach (var root in World.Roots())
            foreach (var a in root.Gather<Animator>(asleep: true))
                if (a.Controller?.Address == address)
                    a.Controller = controller;
        }
        else if (address.EndsWith(".style"))
        {
            var before = Origins(t => address.StartsWith(t.Folder) || t.Folder.StartsWith(address[..(address.LastIndexOf('/') + 1)]))
                .ConvertAll(t => (t, t.Build(t.Text)));
            TemplateLibrary.Shared.Forget();
            TemplateLibrary.Shared.AddStyles(text, address[..(address.LastIndexOf('/') + 1)]);
            foreach (var (template, old) in before)
                Change(template, old, template.Text);
        }
        else if (address.EndsWith(".shader") || address.EndsWith(".glsl"))
            Shader.Renew(address, text);
        else if (address.EndsWith(".tree") || address.EndsWith(".scene"))
        {
            var living = Origins(t => t.Address == address);
            foreach (var template in living)
                if (template.Text != text)
                    Change(template, template.Build(template.Text), text);
            if (living.Count == 0 && address.EndsWith(".tree") && Assets.Exists(address))
                Assets.Get<Template>(address)?.Become(text, null); // for whoever needs it later
        }
    }

    /// <summary>The templates of all that is there, asleep or not.</summary>
    static List<Template> Origins(Predicate<Template> test)
    {
        var found = new HashSet<Template>();
        foreach (var root in World.Roots())
            Each(root, n =>
            {
                if (n.Origin is { } t && test(t))
                    found.Add(t);
            });
        return [.. found];
    }

    static void Each(Node node, Action<Node> call)
    {
        call(node);
        foreach (var k in node.Children.ToArray())
            Each(k, call);
    }

    static void Change(Template template, TemplateBuilder was, string text)
    {
        var now = template.Build(text);
        var patch = new TemplatePatch(was, now);
        foreach (var root in World.Roots())
            Each(root, n =>
            {
                if (n.Origin != template || n == was.Root || n == now.Root)
                    return;
                if (!template.IsScene)
                    patch.Apply(was.Root, now.Root, n);
                else if (was.Root.Find(n.Name) is { } old && now.Root.Find(n.Name) is { } made)
                    patch.Apply(old, made, n);
            });
        was.Root.DestroyNow();
        template.Become(text, now);
        Log.Warn($"{template.Address} was saved and is shown");
    }
}
