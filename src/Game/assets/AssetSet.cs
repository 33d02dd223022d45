using System.Runtime.CompilerServices;
using Engine;

namespace Vorn.Management;

/// <summary>Assets that are loaded together and released together.</summary>
public sealed class AssetSet
{
    readonly Dictionary<string, Func<bool>> loads = [];

    /// <summary>Begins to load an asset. False, and a line in the log unless it is optional, when there is none of this name.</summary>
    public bool Request<T>(string group, string name, bool optional = false, [CallerFilePath] string asker = "")
        where T : class
    {
        if (Assets.Table.Find(group, name) is { } address)
        {
            var loading = Assets.Load<T>(address, Path.GetFileNameWithoutExtension(asker));
            loads[address] = () => loading.IsDone;
            return true;
        }
        if (!optional)
            Log.Error($"There is no asset {group}/{name}");
        return false;
    }

    /// <summary>Now, to be released with the others; nothing when there is none.</summary>
    public T? Load<T>(string group, string name)
        where T : class => Request<T>(group, name, optional: true) ? Get<T>(group, name) : null;

    /// <summary>All are there, or were found to be broken.</summary>
    public bool IsLoaded => loads.Values.All(isDone => isDone());

    /// <summary>Loaded at once, if it was not yet.</summary>
    public static T? Get<T>(string group, string name)
        where T : class => Assets.Table.Find(group, name) is { } address ? Assets.Get<T>(address) : null;

    /// <summary>All but those that another set needs, too.</summary>
    public void Release(AssetSet? keep = null)
    {
        foreach (string address in loads.Keys)
            if (keep?.loads.ContainsKey(address) != true)
                Assets.Release(address);
        loads.Clear();
    }
}
