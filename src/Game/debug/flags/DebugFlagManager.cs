using Vorn;

namespace VornDebug;

/// <summary>Values that the makers' tools set while the game runs, by kind and name: one name may have a value of each kind.</summary>
public sealed class DebugFlagManager
{
    static readonly Kept<DebugFlagManager> own = new(static () => new());
    public static DebugFlagManager Instance => own.Value;

    readonly Dictionary<(Type Kind, string Name), object> values = [];

    public void Set<T>(string name, T value)
        where T : notnull => values[(typeof(T), name)] = value;

    /// <param name="otherwise">What holds until somebody sets it.</param>
    public T Get<T>(string name, T otherwise)
        where T : notnull => values.TryGetValue((typeof(T), name), out object? value) ? (T)value : otherwise;
}
