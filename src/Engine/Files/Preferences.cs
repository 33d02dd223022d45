using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Small values that belong to this device, by key: texts, whole numbers and switches (1 and 0). What was set is on the disk a frame later.</summary>
public static class Preferences
{
    const string File = "preferences.json";
    const int Patience = 10_000;
    static OrderedMap<string, string>? values;
    static bool isChanged,
        isDamaged;
    static long nextTry;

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
        if (isChanged && Environment.TickCount64 >= nextTry)
            Write();
    }

    /// <summary>What can't be written is tried again after a while, and when the program ends.</summary>
    internal static void Write()
    {
        if (!isChanged)
            return;
        try
        {
            Files.Write(File, Encoding.UTF8.GetBytes(Json.WriteMap(Values)), isDamaged ? File + ".damaged" : null);
            (isChanged, isDamaged, nextTry) = (false, false, 0);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            nextTry = Environment.TickCount64 + Patience;
            Log.Error($"The preferences could not be written: {e.Message}");
        }
    }

    /// <summary>Forgets what is in memory, so that the next question reads the file.</summary>
    internal static void Reload() => (values, isChanged, isDamaged, nextTry) = (null, false, false, 0);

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
            isDamaged = true; // they are put aside
            return [];
        }
    }
}
