using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Small values that belong to this device, by key: texts, whole numbers and switches (1 and 0). What was set is on the disk a frame later.</summary>
public static class Preferences
{
    const string File = "preferences.json";
    static OrderedMap<string, string>? values;
    static bool isChanged;

    static Preferences() => Loop.Inner[1] += Save;

    public static string Get(string key, string rest) => Values.GetValueOrDefault(key, rest);

    public static int Get(string key, int rest) =>
        Values.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : rest;

    public static bool Get(string key, bool rest) => Get(key, rest ? 1 : 0) == 1;

    public static void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value)
            return;
        Values[key] = value;
        isChanged = true;
    }

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, bool value) => Set(key, value ? 1 : 0);

    /// <summary>Writes now what has changed.</summary>
    public static void Save()
    {
        if (!isChanged)
            return;
        isChanged = false;
        try
        {
            Files.Write(File, Encoding.UTF8.GetBytes(Json.WriteMap(Values)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences could not be written: {e.Message}");
        }
    }

    /// <summary>Forgets what is in memory, so that the next question reads the file.</summary>
    internal static void Reload() => (values, isChanged) = (null, false);

    static OrderedMap<string, string> Values => values ??= Load();

    static OrderedMap<string, string> Load()
    {
        try
        {
            return Json.ReadMap<string, string>(TextAsset.Decode(Files.Read(File))) ?? [];
        }
        catch (Exception e)
        {
            Log.Error($"The preferences cannot be read, so they begin anew: {e.Message}");
            return [];
        }
    }
}
