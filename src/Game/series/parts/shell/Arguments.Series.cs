/*
 * Carries named strings and objects between scenes; setting a key again replaces its value.
 */
namespace Vorn.Scene;

partial class Arguments
{
    public void SetString(string key, string value) => strArgs[key] = value;

    public void SetObject(string key, object? value) => objArgs[key] = value;

    public string GetString(string key) => strArgs.GetValueOrDefault(key, "");

    public object? GetObject(string key) => objArgs.GetValueOrDefault(key);

    /// <summary>
    /// A missing key and a value of another type both give default.
    /// </summary>
    public T? GetObject<T>(string key) => GetObject(key) is T value ? value : default;
}
