using System.Runtime.InteropServices;
namespace Engine;

/// <summary>A loaded scene beside others. Its roots sleep until they are switched on; everything in it goes when it is released.</summary>
public sealed class Scene
{
    internal readonly List<Node> Nodes = [];
    internal Scene(string name) => Name = name;

    public string Name { get; }
    /// <summary>True one frame after all its nodes are there; also when its file is missing, which the log tells.</summary>
    public bool IsReady { get; internal set; }
    /// <summary>In the order of the file.</summary>
    public ReadOnlySpan<Node> Roots => CollectionsMarshal.AsSpan(Nodes);
    /// <summary>A root by name, or a node below one by slash path.</summary>
    public Node? Find(string path)
    {
        int cut = path.IndexOf('/');
        var head = cut < 0 ? path : path.AsSpan(0, cut);
        foreach (var r in Roots)
            if (head.SequenceEqual(r.Name) && (cut < 0 ? r : r.Find(path.AsSpan(cut + 1))) is { } found) return found;
        return null;
    }
    /// <summary>Destroys its nodes. Roots that survive scenes move to the lasting ones.</summary>
    public void Release() => Scenes.Release(this);
}
