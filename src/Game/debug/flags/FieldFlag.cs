using System.Runtime.CompilerServices;

namespace VornDebug;

/// <summary>What the makers' tools change on maps. The field asks here; without the tools it hears what always holds.</summary>
public static class FieldFlag
{
    static T Get<T>(T otherwise, [CallerMemberName] string name = "")
        where T : notnull => DebugFlagManager.Instance.Get(name, otherwise);

    static void Set<T>(T value, [CallerMemberName] string name = "")
        where T : notnull => DebugFlagManager.Instance.Set(name, value);

    /// <summary>Monsters come.</summary>
    public static bool EncountEnable
    {
        get => Get(true);
        set => Set(value);
    }
}
