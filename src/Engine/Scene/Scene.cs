namespace Engine;

/// <summary>A loaded scene: root nodes that sleep until they are switched on.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;
    public LiveList<Node> Roots { get; } = new();
    /// <summary>Its name is compared by the game; new nodes without a parent belong to it.</summary>
    public static Scene? Active { get; set; }
}
