namespace Vorn.Scene;

/// <summary>Named values that travel with a change of scene or state: numbers, texts and objects, each kind with names of its own.</summary>
public sealed partial class Arguments
{
    readonly Dictionary<string, int> intArgs = [];
    readonly Dictionary<string, string> strArgs = [];
    readonly Dictionary<string, object?> objArgs = [];

    public void SetInt(string key, int value) => intArgs[key] = value;

    public int GetInt(string key, int defaultValue = 0) => intArgs.GetValueOrDefault(key, defaultValue);

    public void Clear()
    {
        intArgs.Clear();
        strArgs.Clear();
        objArgs.Clear();
    }
}
