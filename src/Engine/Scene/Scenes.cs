namespace Engine;

/// <summary>All loaded scenes: they are always added beside what runs.</summary>
public static class Scenes
{
    static readonly Scene lasting = new("") { IsReady = true };
    static readonly List<Scene> all = [lasting];
    static readonly List<(Scene Scene, Loading<Template> File, int Since)> loading = [];

    /// <summary>Its name is compared by the game, and new nodes without a parent belong to it. A change starts the clock of the scene anew.</summary>
    public static Scene? Active
    {
        get;
        set { field = value; Clock.Scene.Restart(); }
    }
    internal static Scene Home => Active ?? lasting;

    /// <summary>Reads a scene file in the background. Poll <see cref="Scene.IsReady"/>; several may load at once.</summary>
    public static Scene Load(string address)
    {
        var scene = new Scene(Path.GetFileNameWithoutExtension(address));
        all.Add(scene);
        loading.Add((scene, Assets.Load<Template>(address), 0));
        return scene;
    }

    /// <summary>A root of any loaded scene by name, or a node below one by slash path.</summary>
    public static Node? Find(string path)
    {
        foreach (var s in all) if (s.Find(path) is { } found) return found;
        return null;
    }
    /// <summary>Any shown component of a type in the loaded scenes.</summary>
    public static T? Any<T>() where T : class
    {
        foreach (var s in all)
            foreach (var r in s.Roots) if (r.Below<T>() is { } found) return found;
        return null;
    }
    /// <summary>All components of a type in the loaded scenes.</summary>
    public static void Gather<T>(LiveList<T> into, bool asleep = false) where T : class
    {
        foreach (var s in all)
            foreach (var r in s.Roots) r.Gather(into, asleep);
    }

    /// <summary>In step 1: scenes whose file has come get their nodes, and are ready one frame later.</summary>
    internal static void Step()
    {
        for (int i = 0; i < loading.Count; i++)
        {
            var (scene, file, since) = loading[i];
            if (!file.IsDone || since == Clock.Frame) continue;
            if (since == 0)
            {
                file.Result?.CopyInto(scene);
                loading[i] = (scene, file, Clock.Frame);
                continue;
            }
            scene.IsReady = true;
            loading.RemoveAt(i--);
        }
    }

    internal static void Release(Scene scene)
    {
        if (!all.Remove(scene)) return;
        loading.RemoveAll(l => l.Scene == scene);
        foreach (var r in scene.Nodes.ToArray())
            if (r.SurvivesScenes) r.Settle(lasting);
            else r.Destroy();
        if (Active == scene) Active = null;
    }
}
