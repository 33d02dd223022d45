namespace Engine;

/// Finding other nodes and components from a node. Nothing found is null, never an error.
partial class Node
{
    /// <summary>From its root down, with slashes; for log lines.</summary>
    public string PathName => Parent is { } p && p != World.Shelf ? $"{p.PathName}/{Name}" : Name;

    public bool IsBelow(Node other)
    {
        for (var up = Parent; up != null; up = up.Parent)
            if (up == other)
                return true;
        return false;
    }

    /// <summary>A node below by name or slash path, sleeping ones included.</summary>
    public Node? Find(ReadOnlySpan<char> path)
    {
        int cut = path.IndexOf('/');
        var head = cut < 0 ? path : path[..cut];
        foreach (var k in Children)
            if (head.SequenceEqual(k.Name) && (cut < 0 ? k : k.Find(path[(cut + 1)..])) is { } found)
                return found;
        return null;
    }

    /// <summary>The first component on this node that is, derives from or implements T.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var p in Parts)
            if (p is T t && !p.IsGone)
                return t;
        return null;
    }

    /// <summary>The UI rectangle; null for nodes of the world.</summary>
    public Box? Box => Get<Box>();

    /// <summary>The same here and below, in tree order; sleeping nodes only on request.</summary>
    public T? Below<T>(bool asleep = false)
        where T : class
    {
        if (!asleep && !IsShown)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var k in Children)
            if (k.Below<T>(asleep) is { } found)
                return found;
        return null;
    }

    /// <summary>The same here and upwards, sleeping nodes included.</summary>
    public T? Above<T>()
        where T : class
    {
        for (var up = this; up != null; up = up.Parent)
            if (up.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All of them here and below, added to a list that the caller reuses.</summary>
    public void Gather<T>(LiveList<T> into, bool asleep = false)
        where T : class
    {
        if (!asleep && !IsShown)
            return;
        foreach (var p in Parts)
            if (p is T t && !p.IsGone)
                into.Add(t);
        foreach (var k in Children)
            k.Gather(into, asleep);
    }

    public LiveList<T> Gather<T>(bool asleep = false)
        where T : class
    {
        var all = new LiveList<T>();
        Gather(all, asleep);
        return all;
    }
}
