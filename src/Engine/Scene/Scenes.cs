namespace Engine;

/// <summary>All loaded scenes. One is loaded like any asset: <c>Assets.Load&lt;Scene&gt;(address)</c>.</summary>
public static class Scenes
{
    static readonly Scene lasting = new("");
    static readonly List<Scene> all = [lasting];
    internal static IReadOnlyList<Scene> All => all;

    /// <summary>Its name is compared by the game, and new nodes without a parent belong to it. A change starts the clock of the scene anew.</summary>
    public static Scene? Active
    {
        get => field.Live();
        set
        {
            field = value;
            Clock.Scene.Restart();
        }
    }
    internal static Scene Home => Active ?? lasting;

    /// <summary>A root of any loaded scene by name, or a node below one by slash path.</summary>
    public static Node? Find(string path)
    {
        foreach (var s in all)
            if (s.Find(path) is { } found)
                return found;
        return null;
    }

    /// <summary>Any shown component of a type in the loaded scenes.</summary>
    public static T? Any<T>()
        where T : class
    {
        foreach (var s in all)
        foreach (var r in s.Roots)
            if (r.Below<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All components of a type in the loaded scenes.</summary>
    public static void Gather<T>(LiveList<T> into, bool asleep = false)
        where T : class
    {
        foreach (var s in all)
        foreach (var r in s.Roots)
            r.Gather(into, asleep);
    }

    /// <summary>The nodes of a scene file, asleep.</summary>
    internal static Scene Open(Template file)
    {
        var scene = new Scene(file.Name);
        foreach (var root in file.Root.Children.ToArray())
        {
            root.Active = false;
            root.Origin ??= file;
            root.MoveTo(null);
            root.Settle(scene);
        }
        file.Root.DestroyNow(); // a scene is used once, so there is nothing to copy
        all.Add(scene);
        return scene;
    }

    /// <summary>Everything goes, the lasting roots too.</summary>
    internal static void Clear()
    {
        foreach (var s in all.ToArray())
        foreach (var r in s.Nodes.ToArray())
            r.DestroyNow();
        all.RemoveAll(static s => s != lasting);
        Active = null;
    }

    /// <summary>Roots that survive scenes move to the lasting ones; the rest is destroyed.</summary>
    internal static void Release(Scene scene)
    {
        all.Remove(scene);
        if (Active == scene)
            Active = null;
        foreach (var r in scene.Nodes.ToArray())
            if (r.SurvivesScenes)
                r.Settle(lasting);
            else
                r.Destroy();
    }
}
