namespace Vorn.Scene;

/// <summary>Named values that travel with a change of scene or state: numbers, texts and objects, each kind with names of its own.</summary>
public sealed class Arguments
{
    readonly Dictionary<string, int> intArgs = [];
    readonly Dictionary<string, string> strArgs = [];
    readonly Dictionary<string, object?> objArgs = [];

    public void SetInt(string key, int value) => intArgs[key] = value;

    public void SetString(string key, string value) => strArgs[key] = value;

    public void SetObject(string key, object? value) => objArgs[key] = value;

    public int GetInt(string key, int defaultValue = 0) => intArgs.GetValueOrDefault(key, defaultValue);

    public string GetString(string key) => strArgs.GetValueOrDefault(key, "");

    public object? GetObject(string key) => objArgs.GetValueOrDefault(key);

    public T? GetObject<T>(string key) => GetObject(key) is T value ? value : default;

    public void Clear()
    {
        intArgs.Clear();
        strArgs.Clear();
        objArgs.Clear();
    }
}
