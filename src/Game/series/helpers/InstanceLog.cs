using System.Runtime.CompilerServices;
using Engine;
using Vorn;

namespace System.Logger;

/// <summary>For whoever looks for objects that are made too often or never go: writes down each one that comes and goes, numbered by its type.</summary>
public sealed class InstanceLog
{
    readonly Dictionary<string, int> rollNumbers = [];
    string currentTag = "";

    static readonly Kept<InstanceLog> own = new(static () => new());
    public static InstanceLog Instance => own.Value;

    /// <summary>Stands in the names given from now on; gives the former one back.</summary>
    public string SetCurrentTag(string tag)
    {
        string before = currentTag;
        currentTag = tag;
        return before;
    }

    public static string GetObjectInstanceName(object? obj) =>
        obj switch
        {
            null => "",
            Component { IsGone: true } => $"({Number(obj)})/(no gameObject)",
            Component c => $"({Number(c)})/{c.Node.Name}({Number(c.Node)})",
            _ => $"({Number(obj)})",
        };

    static string Number(object obj) => RuntimeHelpers.GetHashCode(obj).ToString("X8");

    public static string GetHierarchicalPath(Node node) => node.PathName;

    public string Compose(string tag, object? obj, object? src, Func<string>? append = null) => Compose(tag, "", obj, src, append);

    /// <summary>The same with the object's number among those of its type, which is handed back.</summary>
    public string Compose(out int num, string tag, object? obj, object? src, Func<string>? append = null)
    {
        string type = obj?.GetType().Name ?? "null";
        num = rollNumbers.GetValueOrDefault(type);
        rollNumbers[type] = num + 1;
        return Compose(tag, $"{num}", obj, src, append);
    }

    static string Compose(string tag, string num, object? obj, object? src, Func<string>? append) =>
        $"INSTANCE:{tag}:{obj?.GetType().Name ?? "null"}#{num} {GetObjectInstanceName(obj)} in [{src?.GetType().Name ?? "(unknown)"}{GetObjectInstanceName(src)}]{append?.Invoke()}";

    public int Put(bool num, string tag, object? obj, object? src, Func<string>? append = null)
    {
        int number = 0;
        Log.Info(num ? Compose(out number, tag, obj, src, append) : Compose(tag, obj, src, append));
        return number;
    }

    public void PutNew(Node node, object? src, Func<string>? append = null) =>
        node.Name = InstanceNumberTag(node.Name, src, Put(true, "new", node, src, append));

    public void PutNew(Mesh mesh, object? src, Func<string>? append = null) =>
        mesh.Name = InstanceNumberTag(mesh.Name, src, Put(true, "new", mesh, src, append));

    /// <summary>Materials go by the name of their shader, which others share; so only the log knows the number.</summary>
    public int PutNew(Material material, object? src, Func<string>? append = null) => Put(true, "new", material, src, append);

    /// <summary>With a component of the node as the one that made it.</summary>
    public void PutNew<T>(Node node, Func<string>? append = null)
        where T : class => PutNew(node, node.Get<T>(), append);

    public void PutDel(object? obj, object? src, Func<string>? append = null) => Put(false, "del", obj, src, append);

    public string InstanceNumberTag(string org, object? src, int num) => $"{org}<{currentTag}:{src?.GetType().Name}>#{num}";
}
