using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A scene file in use, always beside others. Its roots sleep until they are switched on; releasing the asset destroys them.</summary>
public sealed class Scene : Mortal
{
    internal readonly List<Node> Nodes = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>In the order of the file.</summary>
    public ReadOnlySpan<Node> Roots => CollectionsMarshal.AsSpan(Nodes);

    /// <summary>A root by name, or a node below one by slash path.</summary>
    public Node? Find(string path)
    {
        int cut = path.IndexOf('/');
        var head = cut < 0 ? path : path.AsSpan(0, cut);
        foreach (var r in Roots)
            if (head.SequenceEqual(r.Name) && (cut < 0 ? r : r.Find(path.AsSpan(cut + 1))) is { } found)
                return found;
        return null;
    }

    internal override void Leave() => Scenes.Release(this);
}
