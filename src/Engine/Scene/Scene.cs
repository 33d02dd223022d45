namespace Engine;

/// <summary>A loaded scene: root nodes that sleep until they are switched on.</summary>
public sealed class Scene(string name)
{
    internal static readonly List<Scene> loaded = [];

    public string Name { get; } = name;
    public LiveList<Node> Roots { get; } = new();
    /// <summary>Its name is compared by the game; new nodes without a parent belong to it.</summary>
    public static Scene? Active { get; set; }

    /// <summary>Any shown component of this kind in the loaded scenes.</summary>
    public static T? FindAnywhere<T>() where T : class
    {
        foreach (var scene in loaded) foreach (var root in scene.Roots) if (root.Below<T>() is { } found) return found;
        return null;
    }
}
